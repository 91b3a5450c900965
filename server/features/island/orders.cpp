/*
 * Each handler opens the island, finds the islander's role through RoleOf and the order through
 * SlotOf, then changes the saved list in place. An order that ends is blanked, not removed, so the
 * indexes that the client holds for the others stay right. Finish does the most: it settles price
 * and goods, grants the rewards, and lastly updates the islander on the map.
 */
#include "server/features/island/island.h"

// The islanders' orders. The client picks them at random and keeps their timers; a request names an order by its index.

using namespace GameProto;

namespace Server {
namespace {

// Compares ids without their last two digits, so a request for 1203 finds the role saved as 1201
// and leaves its id alone.
Role_item& RoleOf(Island& island, unsigned id) {
    auto& roles = *island.data.mutable_role_data()->mutable_list();
    if (Role_item* known = FindIf(roles, [&](const Role_item& role) { return role.id() / 100 == id / 100; }))
        return *known;
    Role_item& added = *roles.Add();
    added.set_id(id);
    return added;
}

Order_item* SlotOf(Role_item& role, unsigned index) {
    return index < static_cast<unsigned>(role.list_size()) ? role.mutable_list(static_cast<int>(index)) : nullptr;
}

// Clear also resets the id to 0, by which Finish knows an empty slot. It must run before the time
// is set.
void Empty(Order_item& slot, std::int64_t refreshTime) {
    slot.Clear();
    slot.set_refresh_time(refreshTime);
}

void AddExp(Call& call, Role_item& role, unsigned gained) {
    role.set_exp(role.exp() + gained);
    while (true) {
        // With needs of 10 and 20, 35 experience raises the role two levels and leaves 5. A need
        // of 0 must end the loop, or it would raise the id for nothing.
        const unsigned needed = call.tables.Find("CharacterDateTable", role.id()).Number("needExp");
        if (needed == 0 || role.exp() < needed) return;
        role.set_exp(role.exp() - needed);
        role.set_id(role.id() + 1);
    }
}

void Create(Call& call, const Davidiv_create_order_event& event) {
    Island island(call);
    *RoleOf(island, event.role_id()).add_list() = event.new_order();
}

void Expire(Call& call, const Davidiv_order_expired_event& event) {
    Island island(call);
    if (Order_item* slot = SlotOf(RoleOf(island, event.role_id()), event.order_index()))
        Empty(*slot, event.refresh_time());
}

void Refresh(Call& call, const Davidiv_refresh_order_event& event) {
    Island island(call);
    Order_item* slot = SlotOf(RoleOf(island, event.role_id()), event.order_index());
    if (!slot) return;
    Pay(call, kDiamond, event.cost_diamond());
    *slot = event.new_order();
}

void Finish(Call& call, const Davidiv_finish_order_event& event) {
    Island island(call);
    Role_item& role = RoleOf(island, event.role_id());
    Order_item* slot = SlotOf(role, event.order_index());
    // A repeated request stops here and neither charges nor grants twice.
    if (!slot || slot->id() == 0) return;
    Pay(call, kDiamond, event.cost_diamond());
    Empty(*slot, event.refresh_time());
    auto& backpack = *island.data.mutable_warehouse()->mutable_warehouse();
    for (const auto& [id, count] : event.consume()) backpack[id] -= std::min(count, backpack[id]);

    Grant(call, kGlory, event.renown_exp());
    AddExp(call, role, event.role_exp());
    for (const auto& [currency, count] : event.upgrade_reward()) {
        if (count > 0) island.Gain(currency, count, event.cur_time());
    }
    island.PutOut(event.add_list());
    Object_item* islander = island.Find(event.role_position());
    if (!islander) return;
    for (const auto& [id, count] : event.stock()) (*islander->mutable_stock())[id] += count;
    // Comes after AddExp, which may have raised the role's id.
    islander->set_id(role.id());
}

void RegisterOrders(Registry& on) {
    on.Command(CmdProto::CreateOrder, Create);
    on.Command(CmdProto::OrderExpired, Expire);
    on.Command(CmdProto::RefreshOrder, Refresh);
    on.Command(CmdProto::FinishOrder, Finish);
}
const Feature ordersPart("island orders", RegisterOrders);

}  // namespace
}  // namespace Server
