#pragma once

struct MSNpcData;
struct NPCOrderData;

namespace GameProto {
class Davidiv_finish_order_event;
}

/// Reports the changes of an order slot. Call these functions after changing the slot.
namespace order_reports {

void MS_CreateOrder_Server(const MSNpcData& npc, const NPCOrderData& slot);
/// Reports that a timed order has expired.
void MS_PublishOrder_Server(const MSNpcData& npc, const NPCOrderData& slot);
void MS_RefreshOrder_Server(const MSNpcData& npc, const NPCOrderData& slot, int gems);
void MS_FinishOrder_Server(int orderId, const GameProto::Davidiv_finish_order_event& event);

}  // namespace order_reports
