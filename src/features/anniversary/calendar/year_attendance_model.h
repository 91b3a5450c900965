#pragma once

#include <array>
#include <memory>
#include <utility>
#include <vector>

#include "core/player/player_state.h"
#include "core/time/owned_timer.h"
#include "core/time/timer_mgr.h"
#include "engine/base/event.h"

namespace ConfProto {
class Sign_In_Reward_Item;
}

namespace GameProto {
class Server_send_purchase_reward;
class Sign_in_activity_config;
class Sign_in_activity_reward_config;
class Sign_in_activity_user_data;
}  // namespace GameProto

/// The free package of a day, or one of its paid packages.
struct YearAttendanceSingleData {
    int dayIndex = 0;
    bool receiveState = false;  ///< claimed or bought
    std::shared_ptr<const ConfProto::Sign_In_Reward_Item> purchaseData;
};

/// A day of the calendar. A paid package is null if the server does not offer it.
struct YearAttendanceRewardData {
    using Package = std::shared_ptr<YearAttendanceSingleData>;

    static bool IsTaken(const Package& package) { return package && package->receiveState; }
    std::array<Package, 3> Paid() const { return {aReward, bReward, cReward}; }
    bool hasNormolReward() const { return IsTaken(normolReward); }
    bool hasReward() const { return hasNormolReward() || IsTaken(aReward) || IsTaken(bReward) || IsTaken(cReward); }

    int dayIndex = 0;
    Package normolReward, aReward, bReward, cReward;
};

/// The data of a day's tab.
struct YearAttendanceTagData {
    void Refresh() { Event_RedDotChange(data->hasNormolReward() ? 1 : 0); }

    Event<void(int)> Event_RedDotChange;
    std::shared_ptr<YearAttendanceRewardData> data;
};

/// The sign-in calendar of the anniversary. Each day has one free package and three paid ones. There are further
/// rewards for the number of packages bought.
class YearAttendanceModel {
public:
    /// raised when data arrives, and when the activity begins or ends
    static constinit inline Event<void()> Event_RefreshData;
    static constinit inline Event<void()> Event_OneDayOver;
    static constinit inline Event<void()> Event_SignInSuccessful, Event_RechargeSuccessful;
    /// raised when the player has closed the reward popup
    static constinit inline Event<void()> Event_SignInUIShowOverSuccessful, Event_RechargeShowOverSuccessful;

    static void Initialize();
    static void Event_Sign_in_activity_configHandler(const GameProto::Sign_in_activity_config& config);
    static void GetSignInActivityData_Server();
    static void InitFromServer();
    static void InitTime();
    static void Clear();  ///< closes the activity: stops its timers, but keeps its data

    /// Signs in for a day. `cost` is the price in gems for a past day.
    static void ReceiveReward(int dayIndex, int cost = 0);
    static bool SignIn_Server(int dayIndex, int cost = 0);
    /// Signs in for a past day at the price `FillSignInCost()`.
    static void MakeUpReceiveReward(int dayIndex);
    static bool MakeUpSignIn_Server(int dayIndex);
    static bool IsSigning();

    static void StartPur(const YearAttendanceRewardData::Package& package);
    static void ActivityRechargeSuccess(const GameProto::Server_send_purchase_reward& purchase);
    static void PurChaseResultHandle(const ConfProto::Sign_In_Reward_Item& package);

    static bool IsOpen() { return TimerMgr::IsTimerOpen(waitTimer) || TimerMgr::IsTimerOpen(overTimer); }
    static bool IsStart() { return !TimerMgr::IsTimerOpen(waitTimer) && TimerMgr::IsTimerOpen(overTimer); }
    /// The index of today; out of range before and after the activity.
    static int dayIndex() { return currentDay - 1; }
    static std::shared_ptr<YearAttendanceRewardData> Day(int index);  ///< null if there is no such day
    static std::pair<int, int> RewardReceiveProgress();  ///< packages bought, and the total (3 for each day)
    static int FillSignInCost();

    static GameProto::Sign_in_activity_reward_config& serverConfig();
    static GameProto::Sign_in_activity_user_data& userServerData();
    static GameProto::Sign_in_activity_config& serverTimeConfig();

    static constinit inline OwnedTimer waitTimer, overTimer, dayOverTimer;
    static inline auto& tagList = PlayerState<std::vector<std::shared_ptr<YearAttendanceTagData>>>();
    static inline auto& allRewardReceiveStateList =
        PlayerState<std::vector<std::shared_ptr<YearAttendanceRewardData>>>();
    static inline auto& totalDay = PlayerState<int>();
    static inline auto& currentDay = PlayerState<int>();
};
