/*
 * Tells the server and the analytics what happened to an islander's orders. The create, expire and
 * refresh reports start from a message stamped with the islander's id and the server time.
 * Creating and refreshing also copy the order out of the slot, so the slot must already hold its
 * new contents. The finish report receives a filled event instead, and may go on to request new
 * special offers.
 */
#include "features/island/orders/order_reports.h"

#include "account/analytics/tdga_model.h"
#include "core/time/timer_mgr.h"
#include "features/activities/activity_task_ui_model.h"
#include "features/island/island_tools.h"
#include "features/island/ms_model.h"
#include "features/island/orders/ms_npc_data.h"
#include "net/requests/reload_after_reconnect.h"
#include "protocol/messages.h"

namespace order_reports {

namespace {
// The event classes only share the names of these two setters, so a template fills them in without
// a common base.
template <class Message>
Message About(const MSNpcData& npc) {
    Message event;
    event.set_role_id(npc.npcId);
    event.set_cur_time(TimerMgr::MServerTimestampLong());
    return event;
}

GameProto::Order_item OrderIn(const NPCOrderData& slot) {
    GameProto::Order_item order;
    order.set_id(slot.id);
    // Assigning by key keeps only the last count of a repeated id, so `needList` must have one
    // entry for each kind.
    for (const auto& [id, count] : slot.needList) (*order.mutable_need_item())[id] = count;
    // Other orders leave the expiry unset, because they do not run out.
    if (slot.State() == OrderState::LimitOrder) order.set_expire_time(slot.orderForm.overTimeStamp);
    return order;
}

}  // namespace

void MS_CreateOrder_Server(const MSNpcData& npc, const NPCOrderData& slot) {
    auto event = About<GameProto::Davidiv_create_order_event>(npc);
    *event.mutable_new_order() = OrderIn(slot);
    island::Report(CmdProto::CreateOrder, event, slot.State() == OrderState::LimitOrder ? "发布限时订单" : "发布订单");
}

// Sends the slot's index instead of an order. The timestamp that `OrderIn` sends as an expiry goes
// out here as the refresh time, so the slot's timer must already be set for it.
void MS_PublishOrder_Server(const MSNpcData& npc, const NPCOrderData& slot) {
    auto event = About<GameProto::Davidiv_order_expired_event>(npc);
    event.set_order_index(slot.index);
    event.set_refresh_time(slot.orderForm.overTimeStamp);
    island::Report(CmdProto::OrderExpired, event, "青丘删除刷新过期的限时订单");
}

void MS_RefreshOrder_Server(const MSNpcData& npc, const NPCOrderData& slot, int gems) {
    auto event = About<GameProto::Davidiv_refresh_order_event>(npc);
    event.set_order_index(slot.index);
    event.set_cost_diamond(gems);
    *event.mutable_new_order() = OrderIn(slot);
    island::Report(CmdProto::RefreshOrder, event, "青丘跳过订单刷新时间");
}

void MS_FinishOrder_Server(int orderId, const GameProto::Davidiv_finish_order_event& event) {
    // An order finished with gems is counted twice, here and in the general count below.
    if (event.cost_diamond() != 0)
        TDGAModel::UserRightEvent(SelfEvent::MS_GemCompleteOrderCount, "统计玩家使用钻石完成订单的数据", orderId);
    TDGAModel::UserRightEvent(SelfEvent::MS_CompleteOrderCount, "统计玩家完成该订单的次数", orderId);
    island::Report(CmdProto::FinishOrder, event, "完成订单");
    // Only spending gems or an upgrade leads to the request. An event with cost 0 and no upgrade
    // ends here, after it has been reported.
    if (!island::IsPlayed() || (event.cost_diamond() == 0 && !event.upgrade())) return;
    // Ask for new special offers. Because of `questions`, the request is sent again if its answer is lost.
    const LoadQuestions questions;
    // Stored before the request, because the answer may change the size of the list.
    MSModel::sendOldCount = static_cast<int>(MSModel::allMSActivityData.size());
    ActivityTaskUIModel::SendServerToGetAllActivityData();
}

}  // namespace order_reports
