#pragma once

#include <array>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/event.h"
#include "features/activities/activity_rewards.h"
#include "features/activities/activity_task_data.h"

namespace GameProto {
class Activity_base_data;
class Get_all_activity_data_response;
}  // namespace GameProto

/// The activities that the server offers, with their red dots. They are requested again after every map load.
class ActivityTaskUIModel : public ActivityRewards {
public:
    using Activity = std::shared_ptr<ActivityTaskData>;
    using Activities = std::vector<Activity>;
    /// Ids of the list entries that the client adds by itself.
    static constexpr int REDEEM_ACTIVITY_ID = 9996, BIND_MOBILE_ACTIVITY_ID = 9995;

    // The next three events pass the activity's id and the list that shows it.
    static constinit inline Event<void(int, ActivityUIType)> Event_OneActivityDataChange;
    static constinit inline Event<void(int, ActivityUIType)> Event_OneActivityTimeOver;
    static constinit inline Event<void(int, ActivityUIType)> Event_StopActivity;  ///< raised if nothing is left to buy
    /// Raised after a full refresh. All earlier `ActivityTaskData` objects are now out of date, and their timers are
    /// closed.
    static constinit inline Event<void()> Event_ActivitiesReplaced;
    static constinit inline Event<void(const Activity&)> Event_DaviDivActivityAppear, Event_DaviDivActivityRemove;
    static constinit inline Event<void(bool)> Event_RefreshResidentRedPoint;
    static constinit inline Event<void()> Event_RefreshMianUIRedDot;

    static void Init();
    static void InitActivityRed();
    static void Forget();

    static void SendServerToGetAllActivityData();
    static void RequestCallBack(GameProto::Get_all_activity_data_response response);
    static void RequestOneActivityData(int activityId);
    /// Applies the server's new record of an activity. Notifies the windows if `triggeringBehavior` is true.
    static void CheckActivityReplyData(const GameProto::Activity_base_data& data, bool triggeringBehavior);
    static void ActivityTimeOver(int onlyId);
    static void RemoveOneActivity(int activityId);
    /// Removes the first offer for an area that is already open.
    static void CheckRechargeArea();
    static void Event_UnLockHighArea(int areaId);
    static void MakeSureBindMobileActivityBeLast();
    static void SyncPersonalActivityTimer();

    static bool HasActivityData();  ///< true if the player's list has arrived
    static Activity GetOneActivity(int activityId);
    static ActivityUIType GetActivityUIType(const GameProto::Activity_base_data& data);
    static bool CheckActivityMaxMountAchieve(const GameProto::Activity_base_data& data);
    /// Returns the name and the description in the game's language.
    static std::array<std::string, 2> GetString(const ActivityTaskData& activity);

    // --- red dots
    static int GetActivityShowMount();
    static bool ResidentTagRedDot();  ///< returns `showLottryRedDot`, and updates the hub
    static void RemoveResidentActivityDot(int onlyId);
    static bool ResidentActivityRedDotState(int onlyId);

    // Random delays in seconds that are added to the timers. They stay the same until the game is restarted.
    static int MarketActivityRandTime();
    static int RouletteActivityRandTime();

    static constinit inline Activities allActivityData;
    static constinit inline Activities residentActivityData;  ///< markets and roulettes
    static constinit inline Activities untimedActivityData;   ///< the entries of the activity list
    static constinit inline Activities removeActivityData;    ///< ended, but kept because a payment may still arrive
    static constinit inline Activities residentActivityDotDic;
    static constinit inline Activity marketActivityData;  ///< null if there is no market
    static constinit inline std::vector<PersonalityActivity> allPersonalityData;

    /// true if the list has new red dots since the player last opened it
    static constinit inline bool HaveActivity = false;
    static constinit inline std::vector<int> redDotList;  ///< ids whose dot the player has dismissed
    /// red dot of the consumption page, which appears again each day
    static constinit inline bool showLottryRedDot = true;
    static constinit inline int showLottryTime = 0;
    static constinit inline bool residentTagRedDot = false;

private:
    static void Event_MapInitialzeLoadFinish() { SendServerToGetAllActivityData(); }
    static void SplitActivityData();
};
