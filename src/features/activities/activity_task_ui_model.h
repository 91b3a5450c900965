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

/// The activities that the server offers, fetched anew after every map load, and their red dots.
class ActivityTaskUIModel : public ActivityRewards {
public:
    using Activity = std::shared_ptr<ActivityTaskData>;
    using Activities = std::vector<Activity>;
    static constexpr int REDEEM_ACTIVITY_ID = 9996, BIND_MOBILE_ACTIVITY_ID = 9995;  ///< entries of the client's own

    // With the activity's id and its list.
    static constinit inline Event<void(int, ActivityUIType)> Event_OneActivityDataChange;
    static constinit inline Event<void(int, ActivityUIType)> Event_OneActivityTimeOver;
    static constinit inline Event<void(int, ActivityUIType)> Event_StopActivity;  ///< sold out
    /// After a full refresh: every `ActivityTaskData` from before is out of date, and its timers are closed.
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
    /// Takes the server's new record of an activity; with the flag, the windows hear of it.
    static void CheckActivityReplyData(const GameProto::Activity_base_data& data, bool triggeringBehavior);
    static void ActivityTimeOver(int onlyId);
    static void RemoveOneActivity(int activityId);
    /// Drops an offer of an area that is open already.
    static void CheckRechargeArea();
    static void Event_UnLockHighArea(int areaId);
    static void MakeSureBindMobileActivityBeLast();
    static void SyncPersonalActivityTimer();

    static bool HasActivityData();  ///< the player's list has arrived
    static Activity GetOneActivity(int activityId);
    static ActivityUIType GetActivityUIType(const GameProto::Activity_base_data& data);
    static bool CheckActivityMaxMountAchieve(const GameProto::Activity_base_data& data);
    /// Name and description in the game's language.
    static std::array<std::string, 2> GetString(const ActivityTaskData& activity);

    // --- red dots
    static int GetActivityShowMount();
    static bool ResidentTagRedDot();  ///< also tells the hub
    static void RemoveResidentActivityDot(int onlyId);
    static bool ResidentActivityRedDotState(int onlyId);

    // Seconds that are added to the timers, drawn once in a run.
    static int MarketActivityRandTime();
    static int RouletteActivityRandTime();

    static constinit inline Activities allActivityData;
    static constinit inline Activities residentActivityData;  ///< markets and roulettes
    static constinit inline Activities untimedActivityData;   ///< what the activity list shows
    static constinit inline Activities removeActivityData;    ///< ended, and kept for a payment that is on its way
    static constinit inline Activities residentActivityDotDic;
    static constinit inline Activity marketActivityData;  ///< none while there is no market
    static constinit inline std::vector<PersonalityActivity> allPersonalityData;

    static constinit inline bool HaveActivity = false;     ///< marked ones, since the list was last opened
    static constinit inline std::vector<int> redDotList;   ///< ids whose dot the player has dismissed
    static constinit inline bool showLottryRedDot = true;  ///< of the consumption page; it returns each day
    static constinit inline int showLottryTime = 0;
    static constinit inline bool residentTagRedDot = false;

private:
    static void Event_MapInitialzeLoadFinish() { SendServerToGetAllActivityData(); }
    static void SplitActivityData();
};
