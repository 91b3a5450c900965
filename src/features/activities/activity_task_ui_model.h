#pragma once

#include <array>
#include <memory>
#include <string>
#include <vector>

#include "core/player/player_state.h"
#include "engine/base/event.h"
#include "features/activities/activity_rewards.h"
#include "features/activities/activity_task_data.h"

namespace GameProto {
class Activity_base_data;
class Get_all_activity_data_response;
}  // namespace GameProto

/// The activities in the hub's activity list and on its consumption page, with their red dots. They are requested again
/// after every map load.
class ActivityTaskUIModel : public ActivityRewards {
public:
    using Activity = std::shared_ptr<ActivityTaskData>;
    using Activities = std::vector<Activity>;
    /// Ids of the entries that the client itself adds to the activity list.
    static constexpr int REDEEM_ACTIVITY_ID = 9996, BIND_MOBILE_ACTIVITY_ID = 9995;

    // The next three events pass the activity's id and the part of the hub that shows the activity.
    static constinit inline Event<void(int, ActivityUIType)> Event_OneActivityDataChange;
    static constinit inline Event<void(int, ActivityUIType)> Event_OneActivityTimeOver;
    /// raised if nothing is left to buy in an activity
    static constinit inline Event<void(int, ActivityUIType)> Event_StopActivity;
    /// Raised when a full refresh has filled the lists, but before `Event_ActivitiesReplaced`. Features can now add
    /// entries of their own.
    static constinit inline Event<void()> Event_ListArrived;
    /// Raised after a full refresh, at sign-out, and when the brick-breaker's entry in the activity list is replaced.
    /// Code that keeps an `ActivityTaskData` object must then look it up again.
    static constinit inline Event<void()> Event_ActivitiesReplaced;
    /// Raised after `Event_ActivitiesReplaced`, but only after a full refresh.
    static constinit inline Event<void()> Event_ListLoaded;
    static constinit inline Event<void(const Activity&)> Event_DaviDivActivityAppear, Event_DaviDivActivityRemove;
    static constinit inline Event<void(bool)> Event_RefreshResidentRedPoint;
    static constinit inline Event<void()> Event_RefreshMianUIRedDot;

    static void Init();
    static void InitActivityRed();

    static void SendServerToGetAllActivityData();
    static void RequestCallBack(GameProto::Get_all_activity_data_response response);
    static void RequestOneActivityData(int activityId);
    /// Updates an activity with new data from the server, or removes the activity if nothing is left to buy. If
    /// `triggeringBehavior` is true, an update raises `Event_OneActivityDataChange`.
    static void CheckActivityReplyData(const GameProto::Activity_base_data& data, bool triggeringBehavior);
    static void ActivityTimeOver(int onlyId);
    static void RemoveOneActivity(int activityId);
    /// Removes the first offer for an area that is already open.
    static void CheckRechargeArea();
    static void Event_UnLockHighArea(int areaId);
    static void MakeSureBindMobileActivityBeLast();
    static void SyncPersonalActivityTimer();

    static bool HasActivityData();  ///< true once the activities have been received
    static Activity GetOneActivity(int activityId);
    static ActivityUIType GetActivityUIType(const GameProto::Activity_base_data& data);
    static bool CheckActivityMaxMountAchieve(const GameProto::Activity_base_data& data);
    /// Returns the name and the description in the game's language.
    static std::array<std::string, 2> GetString(const ActivityTaskData& activity);

    // --- red dots
    static int GetActivityShowMount();
    /// Returns `showLottryRedDot`, and shows or hides the red dot on the hub's tab for the consumption page.
    static bool ResidentTagRedDot();
    static void RemoveResidentActivityDot(int onlyId);
    static bool ResidentActivityRedDotState(int onlyId);

    // Random delays in seconds, so that not all players send their requests at once.
    static int MarketActivityRandTime();
    static int RouletteActivityRandTime();

    static inline auto& allActivityData = PlayerState<Activities>();
    static inline auto& residentActivityData = PlayerState<Activities>();  ///< markets and roulettes
    static inline auto& untimedActivityData = PlayerState<Activities>();   ///< the entries of the activity list
    /// ended activities, kept because a payment for them may still arrive
    static inline auto& removeActivityData = PlayerState<Activities>();
    static inline auto& residentActivityDotDic = PlayerState<Activities>();
    static inline auto& marketActivityData = PlayerState<Activity>();  ///< null if there is no market
    static inline auto& allPersonalityData = PlayerState<std::vector<PersonalityActivity>>();

    /// true if the activity list has red dots and the player has not opened the list since the last full refresh
    static inline auto& HaveActivity = PlayerState<bool>();
    /// ids of activities whose red dot the player has dismissed
    static inline auto& redDotList = PlayerState<std::vector<int>>();
    /// true if the tab of the consumption page has a red dot; becomes true again when the game is first loaded on a new
    /// day
    static inline auto& showLottryRedDot = PlayerState<bool, true>();
    static inline auto& showLottryTime = PlayerState<int>();
    static inline auto& residentTagRedDot = PlayerState<bool>();

private:
    static void Event_MapInitialzeLoadFinish() { SendServerToGetAllActivityData(); }
    static void SplitActivityData();
};
