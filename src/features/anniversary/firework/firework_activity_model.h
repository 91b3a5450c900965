#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "config/agreed_values.h"
#include "core/player/player_state.h"
#include "core/time/owned_timer.h"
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

/// `VipSignIn` is a past day whose reward can still be claimed by players who have bought the paid track.
enum class FireworkAttendanceState : int { AlreadyReceived, TimeOut, VipSignIn, CanReceived, WaitReceived };
enum class FireworkConsumptionState : int { AlreadyReceived, CanReceived, WaitReceived };
enum class FireworkDraw : int { One = 1, Ten };

/// A pool of prizes. Ten draws from it unlock the next pool.
struct FireworkSingleData {
    static constexpr int kFull = AgreedValues::FireworksInBox;

    int CostOneTicket() const;
    int CostTenCount() const { return lotteryCount < kFull ? kFull - lotteryCount : kFull; }
    int CostTenTicket() const;

    int index = 0;
    bool unLock = false;
    int lotteryCount = 0;
    std::shared_ptr<const ConfProto::Fireworks_Reward_Item> rewardItem;
    int bothWeight = 0;  ///< the sum of the weights of all prizes in the pool
};

/// The state of a day on the free or the paid track.
struct FireAttendanceUserData {
    int index = 0;
    FireworkAttendanceState state = FireworkAttendanceState::WaitReceived;
    std::int64_t rewardReceiveTimeStamp = 0;  ///< start of the day, in milliseconds
};

struct FireworkAttendanceData {
    int index = 0;
    std::shared_ptr<const ConfProto::Fireworks_Sing_In_Item> serverItem;
    FireAttendanceUserData userfree, userPay;
};

/// The reward for spending a certain number of tickets in total.
struct FireworksConsumptionData {
    int index = 0;
    FireworkConsumptionState state = FireworkConsumptionState::WaitReceived;
    std::shared_ptr<const ConfProto::Fireworks_Consumption_Item> data;
};

/// The firework lottery: tickets, prize pools, daily attendance, and rewards for spending tickets. The server picks the
/// prizes.
class FireworkActivityModel {
public:
    using Pool = std::shared_ptr<const FireworkSingleData>;

    /// raised when data arrives, and when the activity begins or ends
    static constinit inline Event<void()> Event_RefreshData;
    static constinit inline Event<void()> Event_OneDayOver;

    static void Initialize();
    static void Event_Fireworks_activity_configHandler(const GameProto::Fireworks_activity_config& config);
    static void GetActivityData_Server();
    static void RequestGetActivityDataCallBack(const GameProto::Get_fireworks_activity_data_response& response);
    static void Clear();  ///< closes the activity: stops its timers, but keeps its data

    /// Draws prizes from the pool. If free draws are left, makes only free ones: one, or all of them for `Ten`.
    /// Otherwise, the caller must have checked that the player can pay.
    static void Lottery(const Pool& pool, FireworkDraw type);
    static void BuyTicket(int count);
    static void Attendance(const FireworkAttendanceData& day, GameProto::Sign_in_fireworks_activity_type type);
    static void RepairAttendance(const FireworkAttendanceData& day, GameProto::Sign_in_fireworks_activity_type type);
    static void CumulateCostReward(int index);
    /// Starts the purchase of the paid track.
    static void Buy();
    static void PurchaseSucceedCallBack(const GameProto::Server_send_purchase_reward& purchase);

    static int FireworkIcon();  ///< the player's tickets
    static void SetFireworkIcon(int count);
    static int TicketPrice();          ///< in gems
    static int ActivationProductId();  ///< id of the paid track in `ProductIdData`

    static bool IsOpen() { return TimerMgr::IsTimerOpen(waitTimer) || TimerMgr::IsTimerOpen(overTimer); }
    static bool IsStart() { return !TimerMgr::IsTimerOpen(waitTimer) && TimerMgr::IsTimerOpen(overTimer); }

    static GameProto::Fireworks_activity_reward_config& serverConfig();
    static GameProto::Fireworks_activity_user_data& userServerData();
    static GameProto::Fireworks_activity_config& serverTimeConfig();

    static inline auto& freefireworkIcon = PlayerState<int>();  ///< remaining free draws
    static constinit inline OwnedTimer waitTimer, overTimer, dayOverTimer;
    /// The pools in the carousel. The first entry and the last three are null: their cells are blank.
    static inline auto& allRewardReceiveStateList = PlayerState<std::vector<Pool>>();
    static inline auto& allRewardAttendanceList = PlayerState<std::vector<FireworkAttendanceData>>();
    static inline auto& allRewardConsumptionList = PlayerState<std::vector<FireworksConsumptionData>>();
    static inline auto& showSignRedDot = PlayerState<bool>();
    static inline auto& showConsumptionRedDot = PlayerState<bool>();
    static inline auto& lotteryRewardTagertIndex = PlayerState<int>();  ///< `index` field of the last unlocked pool

private:
    static void InitFromServer();
    static void InitTime();
    static void DayOverCallBack();
    static void TimerOverCallBack();
};
