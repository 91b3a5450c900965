#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "core/time/timer_mgr.h"
#include "engine/base/event.h"

namespace ConfProto {
class Fireworks_Consumption_Item;
class Fireworks_Reward_Item;
class Fireworks_Sing_In_Item;
}  // namespace ConfProto

namespace GameProto {
class Fireworks_activity_config;
class Fireworks_activity_reward_config;
class Fireworks_activity_user_data;
class Get_fireworks_activity_data_response;
class Server_send_purchase_reward;
enum Sign_in_fireworks_activity_type : int;
}  // namespace GameProto

/// `VipSignIn` is a past day that can still be made up.
enum class FireworkAttendanceState : int { AlreadyReceived, TimeOut, VipSignIn, CanReceived, WaitReceived };
enum class FireworkConsumptionState : int { AlreadyReceived, CanReceived, WaitReceived };
enum class FireworkDraw : int { One = 1, Ten };

/// One pool of prizes. Ten draws fill it and open the next.
struct FireworkSingleData {
    static constexpr int kFull = 10;

    int CostOneTicket() const;
    int CostTenCount() const { return lotteryCount < kFull ? kFull - lotteryCount : kFull; }
    int CostTenTicket() const;

    int index = 0;
    bool unLock = false;
    int lotteryCount = 0;
    std::shared_ptr<const ConfProto::Fireworks_Reward_Item> rewardItem;
    int bothWeight = 0;  ///< of all its prizes
};

/// One day on the free or on the paid track.
struct FireAttendanceUserData {
    int index = 0;
    FireworkAttendanceState state = FireworkAttendanceState::WaitReceived;
    std::int64_t rewardReceiveTimeStamp = 0;  ///< when the day begins, in milliseconds
};

struct FireworkAttendanceData {
    int index = 0;
    std::shared_ptr<const ConfProto::Fireworks_Sing_In_Item> serverItem;
    FireAttendanceUserData userfree, userPay;
};

/// A reward for having spent so many tickets.
struct FireworksConsumptionData {
    int index = 0;
    FireworkConsumptionState state = FireworkConsumptionState::WaitReceived;
    std::shared_ptr<const ConfProto::Fireworks_Consumption_Item> data;
};

/// The firework lottery: tickets, pools, daily attendance and rewards for spending. The server draws and keeps
/// everything; each claim is followed by a request for the data, from which the lists are made anew.
class FireworkActivityModel {
public:
    using Pool = std::shared_ptr<const FireworkSingleData>;

    static constinit inline Event<void()> Event_RefreshData;  ///< data has come, or the activity has begun or ended
    static constinit inline Event<void()> Event_OneDayOver;

    static void Initialize();
    static void Event_Fireworks_activity_configHandler(const GameProto::Fireworks_activity_config& config);
    static void GetActivityData_Server();
    static void RequestGetActivityDataCallBack(const GameProto::Get_fireworks_activity_data_response& response);
    static void Clear();  ///< closes the timers; the lists stay
    static void Forget();

    /// Free draws go first. The caller has seen that the player can pay.
    static void Lottery(const Pool& pool, FireworkDraw type);
    static void BuyTicket(int count);
    static void Attendance(const FireworkAttendanceData& day, GameProto::Sign_in_fireworks_activity_type type);
    static void RepairAttendance(const FireworkAttendanceData& day, GameProto::Sign_in_fireworks_activity_type type);
    static void CumulateCostReward(int index);
    /// Starts the purchase of the paid track.
    static void Buy();
    static void PurchaseSucceedCallBack(const GameProto::Server_send_purchase_reward& purchase);

    static int FireworkIcon();  ///< tickets held
    static void SetFireworkIcon(int count);
    static int TicketPrice();          ///< in gems
    static int ActivationProductId();  ///< row of ProductIdData

    static bool IsOpen() { return TimerMgr::IsTimerOpen(waitTimer) || TimerMgr::IsTimerOpen(overTimer); }
    static bool IsStart() { return !TimerMgr::IsTimerOpen(waitTimer) && TimerMgr::IsTimerOpen(overTimer); }

    static GameProto::Fireworks_activity_reward_config& serverConfig();
    static GameProto::Fireworks_activity_user_data& userServerData();
    static GameProto::Fireworks_activity_config& serverTimeConfig();

    static constinit inline int freefireworkIcon = 0;  ///< free draws left
    static constinit inline int waitTimer = 0, overTimer = 0, dayOverTimer = 0;
    /// One null before the pools and three after them: the blank cells of the carousel.
    static constinit inline std::vector<Pool> allRewardReceiveStateList;
    static constinit inline std::vector<FireworkAttendanceData> allRewardAttendanceList;
    static constinit inline std::vector<FireworksConsumptionData> allRewardConsumptionList;
    static constinit inline bool showSignRedDot = false, showConsumptionRedDot = false;
    static constinit inline int lotteryRewardTagertIndex = 0;  ///< the last open pool

private:
    static void InitFromServer();
    static void InitTime();
    static void DayOverCallBack();
    static void TimerOverCallBack();
};
