/*
 * Keeps the state of a chain of steps that must be taken in order. A new config is stored and
 * leads to a request for the steps; `InitFromServer` rebuilds the list from the answer, and
 * `FindNext` derives the unlocked step, the red dot and `isAllBuy` from it. A claim or a purchase
 * first marks its step locally and then requests the list again, so the server's data replaces the
 * local guess. Windows follow all this through `Event_RefreshData`.
 */
#include "features/activities/chain_gift/marathon_activity_model.h"

#include "config/rows/shop_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/player/com_util.h"
#include "core/player/player_state.h"
#include "core/time/date_timer.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "features/activities/activity_goods.h"
#include "features/activities/get_opened_activity_model.h"
#include "features/player/payment/purchase_mgr.h"
#include "net/bookings/booking_order.h"
#include "net/requests/overtaken.h"
#include "net/requests/reload_after_reconnect.h"
#include "net/requests/request.h"
#include "protocol/messages.h"

using namespace GameProto;
using Model = MarathonActivityModel;
using StepItem = std::shared_ptr<const ConfProto::Chain_Package_Item>;

namespace {

auto& marathonServerData = PlayerState<std::optional<Chain_package_activity_config>>();
// The step last passed to `Buy`. `FindStep` falls back on it if the list does not contain the id,
// and the shared pointer keeps the item alive when the list is cleared.
auto& currentOperation = PlayerState<StepItem>();
constinit Request<Game_common_reward_response> freeClaim;

/// Finds the first step that has not been taken, and updates everything that depends on it.
void FindNext() {
    Model::isAllBuy = true;
    Model::showRedDot = false;
    for (MarathonActivityRewardData& step : Model::allActivityList) {
        // `exchange` runs only for steps that are not taken, and returns true just once. With the
        // steps taken, open, open, the second gets `isNext` and clears `isAllBuy`; the third gets
        // false and stays locked. An empty list leaves `isAllBuy` true.
        const bool isNext = !step.buyState && std::exchange(Model::isAllBuy, false);
        step.unLock = step.buyState || isNext;
        if (!isNext) continue;
        // Keeps its old value if every step is taken.
        Model::moveIndex = step.selfIndex;
        Model::showRedDot = step.item->purchase_id() == 0;
    }
    Model::Event_RefreshData();
}

auto FindInList(unsigned id) {
    return std::ranges::find(Model::allActivityList, id, [](const auto& step) { return step.item->id(); });
}

StepItem FindStep(unsigned id) {
    const auto found = FindInList(id);
    return found == Model::allActivityList.end() ? currentOperation : found->item;
}

/// Marks the step as taken at once, so that the player cannot take it again before the server's new data arrives.
void MarkTaken(unsigned id) {
    const auto taken = FindInList(id);
    if (taken == Model::allActivityList.end()) return;
    taken->buyState = true;
    FindNext();
}

void GrantPaidStep(unsigned id) {
    const StepItem step = FindStep(id);
    if (!step) return Debug::LogErrorFormat("the paid step {0} of the chain gift is unknown", id);
    PurchaseMgr::CountSpendingOn(static_cast<int>(step->purchase_id()));
    ComUtil::AddPlayerData(ActivityGoods::From(step->reward()), true, false);
    MarkTaken(id);
}

}  // namespace

void MarathonActivityModel::Initialize() {
    auto& opened = GetOpenedActivityModel::Event_Chain_package_activity_config;
    // Removing the handler first keeps it registered only once if `Initialize` runs again.
    opened.Remove(&Event_Chain_package_activity_configHandler);
    opened.Add(&Event_Chain_package_activity_configHandler);
}

void MarathonActivityModel::Event_Chain_package_activity_configHandler(const Chain_package_activity_config& config) {
    // Must be stored before the answer arrives, because `InitTime` reads the start and end from
    // it.
    marathonServerData = config;
    RequestActivityData();
}

void MarathonActivityModel::RequestActivityData() {
    Ask<Get_chain_gift_activity_data_response>(CmdProto::GetChainGiftActivityData, [](const auto& answer) {
        // After a failed request the present list stays as it is.
        if (answer) InitFromServer(*answer);
    });
}

void MarathonActivityModel::InitFromServer(const Get_chain_gift_activity_data_response& response) {
    // The timers come before `FindNext`, because that raises `Event_RefreshData` and listeners
    // then ask `IsOpen`.
    InitTime();
    allActivityList.clear();
    const auto& items = response.config().data();
    for (int index = 0; index < items.size(); ++index) {
        // `maxIndex` is the index of the last step, so it is 4 for five steps. Each step gets its
        // own copy of the item, which therefore outlives `response`.
        allActivityList.push_back({.selfIndex = index,
                                   .maxIndex = items.size() - 1,
                                   .buyState = response.data().data().contains(items[index].id()),
                                   .item = std::make_shared<ConfProto::Chain_Package_Item>(items[index])});
    }
    FindNext();
}

void MarathonActivityModel::InitTime() {
    waitTimer = OpenOneTimerUntil(Config().start_time(), [] { Event_RefreshData(); });
    overTimer = OpenOneTimerUntil(Config().end_time(), [] { Event_RefreshData(); });
}

void MarathonActivityModel::Clear() {
    marathonServerData.reset();
    currentOperation = nullptr;
    allActivityList.clear();
    // `FindNext` would not do here, because it reports an empty list as all taken.
    isAllBuy = showRedDot = false;
    // `Config()` now returns the default instance with both times 0, so this replaces the timers
    // of the closed activity.
    InitTime();
    Event_RefreshData();
}

void MarathonActivityModel::Buy(const MarathonActivityRewardData& step) {
    const auto productId = static_cast<int>(step.item->purchase_id());
    const auto product = TableDataMgr::GetSingleProductIdData(productId);
    if (!product) return Debug::LogErrorFormat("step {0} of the chain gift names no product", step.item->id());
    // Set only once the product is known, so that a step that cannot be bought does not replace
    // the one being paid for.
    currentOperation = step.item;
    PurchaseMgr::currentItem().prcie = TextOf(product->priceCN);
    PurchaseMgr::currentItem().describe = step.item->description();
    PurchaseMgr::StartPurchase(RechargeProto::RECHARGE_TYPE_CHAIN_PACKAGE, static_cast<int>(step.item->id()), productId,
                               "链式付费");
}

void MarathonActivityModel::FreeRecharge(const MarathonActivityRewardData& step) {
    Get_reward_chain_gift_activity_event event;
    event.set_id(step.item->id());
    // The callback copies the id, because a refresh may rebuild the list before the answer arrives
    // and `step` is only a reference.
    freeClaim.Send(CmdProto::GetRewardChainGiftActivity, event, [id = step.item->id()](const auto& answer) {
        if (!answer) return SayIfOvertaken(answer, &RequestActivityData);
        GlobalVariable::AddServerGameCommonReward(*answer, false);
        MarkTaken(id);
        RequestActivityData();
    });
}

void MarathonActivityModel::PurchaseSucceedCallBack(const Server_send_purchase_reward& purchase) {
    Debug::Log("展示服务端下发的奖励");
    // In spite of its name, this is looked up as the id of a step, which `Buy` passes to
    // `StartPurchase` next to the shop's product id.
    const unsigned id = purchase.product_id();
    if (!allActivityList.empty()) {
        GrantPaidStep(id);
        return RequestActivityData();
    }
    // The steps are not loaded yet, so request them first.
    const auto grant = [id](const Answer<Get_chain_gift_activity_data_response>& answer) {
        // If the answer is lost, reload the game data. It includes the paid goods, which the server has already
        // granted.
        if (answer.IsLost()) return ReloadAfterReconnect();
        // Fills the list first, so that `GrantPaidStep` can find the step. If the request was
        // refused, only `currentOperation` can still supply it.
        if (answer) InitFromServer(*answer);
        GrantPaidStep(id);
    };
    Ask<Get_chain_gift_activity_data_response>(CmdProto::GetChainGiftActivityData, BookingOrder::AsOfNow(grant));
}

bool MarathonActivityModel::IsOpen() {
    return TimerMgr::IsTimerOpen(waitTimer) || TimerMgr::IsTimerOpen(overTimer);
}

bool MarathonActivityModel::IsStart() {
    // With a start at 100 and an end at 200, time 50 is open but not started, because `waitTimer`
    // still runs. At 150 only `overTimer` runs, so both questions are answered with true; at 250
    // both are false.
    return !TimerMgr::IsTimerOpen(waitTimer) && TimerMgr::IsTimerOpen(overTimer);
}

const Chain_package_activity_config& MarathonActivityModel::Config() {
    // The default instance is static, so callers get a valid reference even without an activity. A
    // reference to the stored config lasts only until `Clear`.
    return marathonServerData ? *marathonServerData : Chain_package_activity_config::default_instance();
}
