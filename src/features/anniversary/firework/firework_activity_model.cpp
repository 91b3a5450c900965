/*
 * Holds the firework activity's data and turns each server answer into the lists the windows
 * display. A time configuration starts a data request; the answer replaces the stored messages,
 * and `InitFromServer` rebuilds timers, pools, sign-in days and consumption tiers before it raises
 * `Event_RefreshData`. Draws and claims do not edit those lists: they send a request and, on
 * success, ask for the data again. Ticket purchases and the paid track are the exceptions, since
 * they change local data as soon as they succeed.
 */
#include "features/anniversary/firework/firework_activity_model.h"

#include "config/rows/player_rows.h"
#include "config/rows/shop_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/const_value_mgr.h"
#include "core/app/global_variable.h"
#include "core/app/player_wait.h"
#include "core/basics/saturated.h"
#include "core/player/com_util.h"
#include "core/player/currency.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/player/player_state.h"
#include "core/player/unanswered/reserved.h"
#include "core/time/date_timer.h"
#include "engine/base/debug.h"
#include "features/activities/get_opened_activity_model.h"
#include "features/anniversary/activity_timers.h"
#include "features/player/payment/purchase_mgr.h"
#include "features/social/mail_model.h"
#include "net/requests/overtaken.h"
#include "net/requests/request.h"
#include "net/requests/waiting_requests.h"
#include "protocol/messages.h"
#include "ui/rewards/get_object_ui_ctrl.h"

using namespace GameProto;
using Model = FireworkActivityModel;

namespace {

constexpr std::int64_t kDaySeconds = 86'400;
constexpr std::size_t kBlanksAtTheEnd = 3;

struct State {
    Fireworks_activity_reward_config serverConfig;
    Fireworks_activity_user_data userServerData;
    Fireworks_activity_config serverTimeConfig;
};

State& Held() {
    static auto& state = PlayerState<State>();
    return state;
}

auto& fireworkIcon = PlayerState<int>();
// One request object serves sign-in, make-up sign-in and tier rewards, all of which are sent
// through `Claim`.
constinit Request<Game_common_reward_response> claim;

// Registers tickets as a currency, so that general code can read and change their number. A change
// goes through `SetFireworkIcon`, which also raises the event.
const RegisterCurrency tickets{DMDataID::FireWorkTicket,
                               {.icon = "fire_icon_big", .count = Model::FireworkIcon, .change = [](int n) {
                                    Model::SetFireworkIcon(Model::FireworkIcon() + n);
                                }}};

// Rebuilds the pools from the configuration and the player's `process`, a map from pool id to the
// number of draws made there. A pool counts as unlocked once its id is in that map.
void BuildPools() {
    const auto& process = Model::userServerData().process();
    std::int64_t draws = 0;
    for (const auto& entry : process) draws += entry.second;
    // Free draws are shared by all the pools. If 5 were granted and the pools have seen 2 and 4
    // draws, 5 - 6 gives -1, which is raised to 0.
    Model::freefireworkIcon = Saturated(std::max<std::int64_t>(AgreedValues::FreeFireworks - draws, 0));

    auto& pools = Model::allRewardReceiveStateList;
    // The list starts with one null entry and ends with three, so five pools make nine entries and
    // the pool with index 0 is at position 1. Code that walks the list must expect nulls.
    pools.assign(1, nullptr);
    Model::lotteryRewardTagertIndex = 0;
    for (int index = 0; const auto& item : Model::serverConfig().lottery_reward()) {
        FireworkSingleData pool{.index = index++, .unLock = process.contains(item.id())};
        pool.rewardItem = std::make_shared<ConfProto::Fireworks_Reward_Item>(item);
        if (pool.unLock) {
            pool.lotteryCount = Saturated(process.at(item.id()));
            // Overwritten by each unlocked pool, so the last unlocked one in configuration order
            // remains; without any, the target stays 0.
            Model::lotteryRewardTagertIndex = pool.index;
        }
        // Added in 64 bits and then limited, so that a large sum of weights cannot overflow the
        // int.
        for (const auto& prize : item.output())
            pool.bothWeight = Saturated(std::int64_t{pool.bothWeight} + prize.weight());
        pools.push_back(std::make_shared<FireworkSingleData>(std::move(pool)));
    }
    pools.resize(pools.size() + kBlanksAtTheEnd);
}

// Works out the state of one day on the free or the paid track, and raises the red dot when
// something can be claimed.
FireAttendanceUserData TrackOf(int index, bool isPaid) {
    using enum FireworkAttendanceState;
    const Fireworks_activity_user_data& user = Model::userServerData();
    // Days are steps of 86,400 seconds from the start of the activity, converted to milliseconds
    // to match the clock. With a start at 1,000,000, index 2 begins at 1,172,800 seconds, or
    // 1,172,800,000 milliseconds.
    const std::int64_t start = (Model::serverTimeConfig().start_time() + index * kDaySeconds) * 1000;
    const std::int64_t now = TimerMgr::GetMillisecond();
    FireAttendanceUserData track{index, WaitReceived, start};
    // The server counts days from 1, the lists from 0. This check comes first, so a claimed day
    // stays claimed after it has passed.
    if ((isPaid ? user.sign_in().pay() : user.sign_in().free()).contains(index + 1)) {
        track.state = AlreadyReceived;
    } else if (now >= start + kDaySeconds * 1000) {
        // The day is over and unclaimed. On the paid track it is `VipSignIn` in any case; on the
        // free track only if the paid track is active, otherwise `TimeOut`.
        track.state = isPaid || user.activate() ? VipSignIn : TimeOut;
    } else if (start < now && (!isPaid || user.activate())) {
        // The current day. A paid reward without activation does not get here and keeps
        // `WaitReceived`, like a day that has yet to begin.
        track.state = CanReceived;
        Model::showSignRedDot = true;
    }
    return track;
}

void BuildDays() {
    Model::allRewardAttendanceList.clear();
    // Must be cleared before the loop, because `TrackOf` only ever sets it.
    Model::showSignRedDot = false;
    for (int index = 0; index < Model::serverConfig().sign_in_reward_size(); ++index) {
        auto item = std::make_shared<ConfProto::Fireworks_Sing_In_Item>(Model::serverConfig().sign_in_reward(index));
        Model::allRewardAttendanceList.push_back({index, std::move(item), TrackOf(index, false), TrackOf(index, true)});
    }
}

void BuildTiers() {
    Model::allRewardConsumptionList.clear();
    Model::showConsumptionRedDot = false;
    for (int index = 0; const auto& item : Model::serverConfig().cumulate_reward()) {
        FireworksConsumptionData tier{.index = index++,
                                      .data = std::make_shared<ConfProto::Fireworks_Consumption_Item>(item)};
        // Tiers are recorded by their index from 0, unlike the sign-in days. A claimed tier is
        // tested first, since its cost is normally still covered by the tickets spent.
        if (Model::userServerData().cumulate_reward().contains(tier.index)) {
            tier.state = FireworkConsumptionState::AlreadyReceived;
        } else if (Model::userServerData().cost_ticket() >= item.cost()) {
            tier.state = FireworkConsumptionState::CanReceived;
            Model::showConsumptionRedDot = true;
        }
        Model::allRewardConsumptionList.push_back(std::move(tier));
    }
}

bool IsDrawWaiting() {
    return IsAnyRequestWaiting([](int cmd) { return cmd == CmdProto::FiringFireworksActivity; });
}

bool IsDataWaiting() {
    return IsAnyRequestWaiting([](int cmd) { return cmd == CmdProto::GetFireworksActivityData; });
}

// Common ending of draws and claims: a success hands out the reward and reloads the data, which
// brings the new states. `split` is passed on and is true only for draws.
void TakeReward(const Answer<Game_common_reward_response>& answer, bool split) {
    if (answer) {
        GlobalVariable::AddServerGameCommonReward(*answer, split);
        Model::GetActivityData_Server();
    }
    SayIfOvertaken(answer, &Model::GetActivityData_Server);
}

void Claim(int cmd, const google::protobuf::Message& event) {
    // Until the new data arrives, a claimed reward still looks unclaimed.
    if (IsDataWaiting()) return;
    claim.Send(cmd, event, [](const auto& answer) { TakeReward(answer, false); });
}

}  // namespace

int FireworkSingleData::CostOneTicket() const {
    return Saturated(rewardItem->cost());
}
int FireworkSingleData::CostTenTicket() const {
    // Widened before the multiplication, so the product is limited by `Saturated` instead of
    // overflowing.
    return Saturated(std::int64_t{rewardItem->cost()} * CostTenCount());
}

Fireworks_activity_reward_config& FireworkActivityModel::serverConfig() {
    return Held().serverConfig;
}
Fireworks_activity_user_data& FireworkActivityModel::userServerData() {
    return Held().userServerData;
}
Fireworks_activity_config& FireworkActivityModel::serverTimeConfig() {
    return Held().serverTimeConfig;
}

int FireworkActivityModel::TicketPrice() {
    return ConstValueMgr::ValueOf(ConstValues::FireworksActivityTicketPriceDiamond);
}
int FireworkActivityModel::ActivationProductId() {
    return ConstValueMgr::ValueOf(ConstValues::FireworksActivitySigInPayProductId);
}

int FireworkActivityModel::FireworkIcon() {
    return fireworkIcon;
}
void FireworkActivityModel::SetFireworkIcon(int count) {
    // Taken before the assignment, because listeners receive the difference and not the new total:
    // going from 7 to 4 sends -3.
    const int change = count - fireworkIcon;
    fireworkIcon = count;
    PlayerModel::Data().Event_FireworkChange(change);
}

// --- loading

void FireworkActivityModel::Initialize() {
    GetOpenedActivityModel::Event_Fireworks_activity_config.Set(&Event_Fireworks_activity_configHandler);
    GetOpenedActivityModel::Event_FireworksClosed.Set(&Clear);
}

void FireworkActivityModel::Event_Fireworks_activity_configHandler(const Fireworks_activity_config& config) {
    // Stored before the request, since `InitTime` and `TrackOf` need the start time when the
    // answer is processed.
    serverTimeConfig() = config;
    GetActivityData_Server();
}

void FireworkActivityModel::GetActivityData_Server() {
    Ask<Get_fireworks_activity_data_response>(CmdProto::GetFireworksActivityData, [](const auto& answer) {
        // The data may lack a draw that is still unanswered. The answer to the draw asks again.
        if (answer && !IsDrawWaiting()) RequestGetActivityDataCallBack(*answer);
    });
}

void FireworkActivityModel::RequestGetActivityDataCallBack(const Get_fireworks_activity_data_response& response) {
    // A refused request leaves the previous data and lists in place.
    if (response.status() != GAME_COMMON_STATUS_SUCCESS) return;
    serverConfig() = response.config();
    userServerData() = response.data();
    InitFromServer();
}

// Expects the stored messages to be replaced already. The event comes last, so that listeners find
// lists, red dots and ticket count from the same answer.
void FireworkActivityModel::InitFromServer() {
    InitTime();
    BuildPools();
    BuildDays();
    BuildTiers();
    SetFireworkIcon(Saturated(userServerData().ticket()));
    Event_RefreshData();
}

// Called with every new set of data and at midnight; each assignment puts a new timer in place of
// the former one.
void FireworkActivityModel::InitTime() {
    ActivityTimers::RunUntilMidnight(dayOverTimer, DayOverCallBack);
    waitTimer = OpenOneTimerUntil(serverTimeConfig().start_time(), TimerOverCallBack);
    overTimer = OpenOneTimerUntil(serverTimeConfig().end_time(), TimerOverCallBack);
}

void FireworkActivityModel::TimerOverCallBack() {
    // Serves both the start and the end timer: at the start the activity is open and only the
    // refresh happens, at the end the window is left first.
    if (!IsOpen()) ActivityTimers::Leave("FireworkActivityUI");
    Event_RefreshData();
}

void FireworkActivityModel::DayOverCallBack() {
    // Sets the timer for the next midnight, as the one that led here has run out.
    InitTime();
    if (!IsOpen()) return TimerOverCallBack();  // the day that has just ended was the last one of the activity
    Event_OneDayOver();
    // Request new data, which unlocks the new day.
    GetActivityData_Server();
}

void FireworkActivityModel::Clear() {
    for (OwnedTimer* timer : {&waitTimer, &overTimer, &dayOverTimer}) *timer = {};
}

// --- requests

void FireworkActivityModel::Lottery(const Pool& pool, FireworkDraw type) {
    // The pool list contains null entries, and one of them may be passed in.
    if (!pool) return;
    const bool isTen = type == FireworkDraw::Ten;
    // Free draws are used before tickets and never mixed with paid ones. With 4 left, a ten-draw
    // fires 4 at cost 0 and a single draw fires 1; with none left, the ten-draw fires
    // `CostTenCount` for the full price.
    const int freeDraws = isTen ? freefireworkIcon : std::min(freefireworkIcon, 1);
    const int paidDraws = isTen ? pool->CostTenCount() : 1;
    const int price = isTen ? pool->CostTenTicket() : pool->CostOneTicket();
    const int cost = freeDraws > 0 ? 0 : price;
    Firing_fireworks_activity_event event;
    event.set_pool_id(pool->rewardItem->id());
    event.set_firing_count(freeDraws > 0 ? freeDraws : paidDraws);
    event.set_cost_ticket(cost);

    // Taken off before the answer, so that a second tap cannot use the same free draws. A failure
    // gives them back in the callback below.
    freefireworkIcon -= freeDraws;
    const auto drawn = [freeDraws](const auto& answer) {
        if (!answer) freefireworkIcon += freeDraws;
        TakeReward(answer, true);
    };
    Ask<Game_common_reward_response>(CmdProto::FiringFireworksActivity, event,
                                     Awaited(Paying(DMDataID::FireWorkTicket, cost, drawn)));
}

void FireworkActivityModel::BuyTicket(int count) {
    const int cost = count * TicketPrice();
    Buy_ticket_fireworks_activity_event event;
    event.set_buy_count(count);
    event.set_cost_diamond(cost);
    const auto bought = [count](const auto& answer) {
        if (!answer) return SayIfOvertaken(answer, &GetActivityData_Server);
        // The tickets are added locally on success, without a reload of the activity's data.
        ComUtil::ChangeDirectModificationData(DMDataID::FireWorkTicket, count);
        ComUtil::ShowObtained({{static_cast<int>(DMDataID::FireWorkTicket), count}});
    };
    Ask<Game_common_response>(CmdProto::BuyTicketFireworksActivity, event,
                              Awaited(Paying(DMDataID::Gem, cost, bought)));
}

// The day is not used: the event carries only the track type. Making up a missed day needs
// `RepairAttendance`, which sends the day as well.
void FireworkActivityModel::Attendance(const FireworkAttendanceData&, Sign_in_fireworks_activity_type type) {
    Sign_in_fireworks_activity_event event;
    event.set_type(type);
    Claim(CmdProto::SignInFireworksActivity, event);
}

void FireworkActivityModel::RepairAttendance(const FireworkAttendanceData& day, Sign_in_fireworks_activity_type type) {
    Make_up_sign_in_fireworks_activity_event event;
    event.set_type(type);
    // Converted to the server's count from 1, so index 0 is sent as day 1.
    event.set_day(day.index + 1);
    Claim(CmdProto::MakeUpSignInFireworksActivity, event);
}

void FireworkActivityModel::CumulateCostReward(int index) {
    Cumulate_const_reward_fireworks_activity_event event;
    // Sent unchanged, because tiers are counted from 0 on both sides.
    event.set_index(index);
    Claim(CmdProto::CumulateCostRewardFireworksActivity, event);
}

void FireworkActivityModel::Buy() {
    // The product id comes from the constants table and may have no row in the product table; then
    // the purchase is not started.
    const auto product = TableDataMgr::GetSingleProductIdData(ActivationProductId());
    if (!product) return Debug::LogErrorFormat("no such product: {0}", ActivationProductId());
    PurchaseMgr::currentItem().prcie = TextOf(product->priceCN);
    PurchaseMgr::currentItem().describe = "烟花活动";
    PurchaseMgr::StartPurchase(RechargeProto::RECHARGE_TYPE_FIREWORKS, 0, product->id, "烟花签到付费");
}

void FireworkActivityModel::PurchaseSucceedCallBack(const Server_send_purchase_reward&) {
    PurchaseMgr::CountSpendingOn(ActivationProductId());
    // Open the paid track at once, so that the player cannot buy it again before the server's new data arrives.
    userServerData().set_activate(true);
    // Has to follow the activation, which `TrackOf` reads: a missed free day turns from `TimeOut`
    // into `VipSignIn`, and today's paid reward becomes claimable.
    BuildDays();
    Event_RefreshData();
    GetActivityData_Server();
    // After the end of the activity, the rewards of the paid track come by mail.
    if (!IsOpen()) MailModel::RequestMailList();
}
