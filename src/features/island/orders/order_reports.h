#pragma once

struct MSNpcData;
struct NPCOrderData;

namespace GameProto {
class Davidiv_finish_order_event;
}

/// Tells the server what has happened to a slot; each is called after the slot has changed.
namespace order_reports {

void MS_CreateOrder_Server(const MSNpcData& npc, const NPCOrderData& slot);
/// A timed order has run out.
void MS_PublishOrder_Server(const MSNpcData& npc, const NPCOrderData& slot);
void MS_RefreshOrder_Server(const MSNpcData& npc, const NPCOrderData& slot, int gems);
void MS_FinishOrder_Server(int orderId, const GameProto::Davidiv_finish_order_event& event);

}  // namespace order_reports
