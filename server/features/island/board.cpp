/*
 * Applies the changes that the client reports for the island's board. The handlers wrap the call
 * in an Island, which refers to the player's saved data, so edits need no separate store. Objects
 * are named by cell and id, and removing one whose id doesn't match does nothing. Putting an
 * object down may extend the handbook, which in turn decides which chips are spare, so the order
 * of steps inside a merge matters.
 */
#include "server/features/island/island.h"

// Changes to the island's board: moving, merging, collecting, opening areas, and the balls that float above it.

using namespace GameProto;

namespace Server {
namespace {

using Moves = google::protobuf::RepeatedPtrField<MoveObject>;
using Counts = google::protobuf::Map<std::uint32_t, std::uint32_t>;

/// Removes all moved objects and returns them with their new cells. Place them only afterwards, because one object may
/// move to the old cell of another.
std::vector<std::pair<Coord, Object_item>> Lift(Island& island, const Moves& moves) {
    std::vector<std::pair<Coord, Object_item>> lifted;
    for (const MoveObject& move : moves) {
        // Copy the object, since Remove clears the very message that the pointer refers to.
        if (const Object_item* object = island.Find(move.before())) lifted.emplace_back(move.after().coord(), *object);
        island.Remove(move.before());
    }
    return lifted;
}

void Move(Call& call, const Davidiv_move_object_event& event) {
    Island island(call);
    for (const auto& [coord, object] : Lift(island, event.list())) island.Put(coord, object);
}

void Delete(Call& call, const Davidiv_delete_object_event& event) {
    Island island(call);
    for (const Coord_data& place : event.list()) island.Remove(place);
}

void DebugAdd(Call& call, const Davidiv_debug_add_object_event& event) {
    Island island(call);
    for (const auto& added : event.add_list()) island.Put(added.coord(), island.Make(added.object().id()));
}

// --- merges

void TurnIntoStones(Island& island, const Island::Places& chips) {
    for (const Coord_data& chip : chips) island.Put(chip.coord(), island.Make(Island::StoneFor(chip.id())));
}

void TurnIntoStones(Island& island, Counts& held) {
    // Loop over a copy, because the body erases and inserts in held. Chips with the same stone add
    // up: 2 of one and 3 of another leave 5 stones.
    for (const auto& [id, count] : Counts(held)) {
        if (!island.IsSpareChip(id)) continue;
        held.erase(id);
        held[Island::StoneFor(id)] += count;
    }
}

// Call this after the islander was put down: IsSpareChip looks at the handbook, and Put may just
// have added the islander there. Roles compare without the last two digits, so 50101 and 50103
// count as one islander.
void Welcome(Island& island, unsigned islander) {
    auto& roles = *island.data.mutable_role_data()->mutable_list();
    if (!FindIf(roles, [&](const Role_item& role) { return role.id() / 100 == islander / 100; }))
        roles.Add()->set_id(islander);
    for (auto& ball : *island.board.mutable_floating()) TurnIntoStones(island, *ball.mutable_content());
    EraseIf(*island.board.mutable_special_offer(), [&](const auto& offer) { return island.IsSpareChip(offer.id()); });
}

void Merge(Call& call, const Davidiv_merge_object_event& event) {
    Island island(call);
    for (const Coord_data& place : event.remove_list()) {
        island.Remove(place);
        // Cure after Remove, or the object that is being merged away would be entered in the
        // handbook.
        island.Cure(place.coord());
    }
    for (const auto& [coord, object] : Lift(island, event.move_list())) island.Put(coord, object);
    // Add the new offers before the loop, so that Welcome also withdraws those that have just
    // become spare.
    island.board.mutable_special_offer()->MergeFrom(event.special_offer_list());
    for (const Coord_stock_data& added : event.add_list()) {
        const unsigned id = added.coord().id();
        island.Put(added.coord().coord(), island.Make(id));
        if (island.KindOf(id) == IslandKind::Islander) Welcome(island, id);
    }
    island.Gain(event.reward_list());
    TurnIntoStones(island, event.grid_change_list());
    for (const Coord_data& place : event.stock_change_list()) {
        if (Object_item* holder = island.Find(place)) TurnIntoStones(island, *holder->mutable_stock());
    }
}

void Unlock(Call& call, const Davidiv_unlock_map_event& event) {
    Island island(call);
    // Swap the chips first: OpenArea enters what stands in the opened cells in the handbook, and
    // that is then the stones.
    TurnIntoStones(island, event.grid_change_list());
    island.OpenArea(event.id());
}

// --- collecting

void CollectFruit(Call& call, const Davidiv_collect_fruit_event& event) {
    Island island(call);
    for (const Coord_data& place : event.list()) {
        island.Remove(place);
        ++(*island.data.mutable_warehouse()->mutable_warehouse())[place.id()];
    }
}

void CollectStone(Call& call, const Davidiv_collect_stone_event& event) {
    Island(call).Remove(event.stone());
    Grant(call, kSpiritStone, event.count());
}

void PutOutOf(Island& island, Counts& held, const Island::Places& places) {
    for (const Coord_data& place : places) {
        // Erase at 1 instead of storing 0, because Release takes an empty map as the sign that the
        // stock is used up. The lookup inserts a missing id as 0, and it is erased again here.
        if (held[place.id()] <= 1) {
            held.erase(place.id());
        } else {
            --held[place.id()];
        }
        island.PutOut(place);
    }
}

// Puts out part of an object's stock and, once none is left, decides what becomes of the object. A
// chest goes away. A crop or miracle gets its next finish time. With no uses left, a factory needs
// repair, while a crop and some ruins give way to their remains; a miracle stays.
void Release(Call& call, const Davidiv_release_event& event) {
    Island island(call);
    // The pointer stays valid while objects are put out, since Put fills existing cells and adds
    // none to the map.
    Object_item* holder = island.Find(event.coord());
    if (!holder) return;
    PutOutOf(island, *holder->mutable_stock(), event.add_list());
    Grant(call, kGlory, event.renown_exp());
    for (const Coord_data& cured : event.unlock_list()) island.Cure(cured.coord());
    if (!holder->stock().empty()) return;

    const IslandKind kind = island.KindOf(holder->id());
    if (kind == IslandKind::Chest) return island.Remove(event.coord());
    if (kind == IslandKind::Crop || kind == IslandKind::Miracle) holder->set_finish_time(event.finish_time());
    if (holder->available_count() > 0) return;
    if (kind == IslandKind::Factory) return holder->set_state(OBJECT_STATE_NEED_REPAIR);
    const bool falls =
        kind == IslandKind::Ruin && call.tables.Find("GreenHillDataTable", holder->id()).Number("noCountDestroy");
    if (falls || kind == IslandKind::Crop) island.ReplaceByRemains(event.coord());
}

void OpenChest(Call& call, const Davidiv_open_treasure_box_event& event) {
    Island island(call);
    island.PutOut(event.add_list());
    // The event carries what is still in the chest afterwards; nothing left means the chest goes.
    if (event.stock().empty()) return island.Remove(event.coord());
    if (Object_item* chest = island.Find(event.coord())) *chest->mutable_stock() = event.stock();
}

// --- balls; requests name them by their index

template <class Ball>
Ball* At(google::protobuf::RepeatedPtrField<Ball>* balls, unsigned index) {
    // With 3 balls, index 3 yields null and the callers leave the balls alone.
    return index < static_cast<unsigned>(balls->size()) ? balls->Mutable(static_cast<int>(index)) : nullptr;
}

template <class Ball>
void Drop(google::protobuf::RepeatedPtrField<Ball>* balls, unsigned index) {
    // Later balls move down by one, so an index is good only until the next removal.
    if (At(balls, index)) balls->DeleteSubrange(static_cast<int>(index), 1);
}

void MoveLoot(Call& call, const Davidiv_move_floating_event& event) {
    // The Island is a temporary, but the ball lies in the saved data and outlives it.
    if (auto* ball = At(Island(call).board.mutable_floating(), event.index()))
        *ball->mutable_position() = event.position();
}

void OpenLoot(Call& call, const Davidiv_update_floating_event& event) {
    Island island(call);
    if (auto* ball = At(island.board.mutable_floating(), event.index()))
        PutOutOf(island, *ball->mutable_content(), event.add_object_list());
    if (event.release_all()) Drop(island.board.mutable_floating(), event.index());
}

void MoveOffer(Call& call, const Davidiv_move_special_offer_event& event) {
    if (auto* ball = At(Island(call).board.mutable_special_offer(), event.index()))
        *ball->mutable_position() = event.position();
}

void BuyOffer(Call& call, const Davidiv_unlock_special_offer_event& event) {
    Island island(call);
    Pay(call, kDiamond, event.cost_diamond());
    // PutOut makes a bought building usable at once, even if its table row says that it starts
    // locked.
    island.PutOut(event.coord());
    Drop(island.board.mutable_special_offer(), event.index());
}

void DeleteOffer(Call& call, const Davidiv_delete_special_offer_event& event) {
    Drop(Island(call).board.mutable_special_offer(), event.index());
}

void RegisterBoard(Registry& on) {
    on.Command(CmdProto::MoveObject, Move);
    on.Command(CmdProto::DeleteObject, Delete);
    on.Command(CmdProto::DebugAddObject, DebugAdd);
    on.Command(CmdProto::MergeObject, Merge);
    on.Command(CmdProto::UnlockMap, Unlock);
    on.Command(CmdProto::CollectFruit, CollectFruit);
    on.Command(CmdProto::CollectStone, CollectStone);
    on.Command(CmdProto::Release, Release);
    on.Command(CmdProto::OpenTreasureBox, OpenChest);
    on.Command(CmdProto::MoveFloating, MoveLoot);
    on.Command(CmdProto::UpdateFloating, OpenLoot);
    on.Command(CmdProto::MoveSpecialOffer, MoveOffer);
    on.Command(CmdProto::UnlockSpecialOffer, BuyOffer);
    on.Command(CmdProto::DeleteSpecialOffer, DeleteOffer);
}
const Feature boardPart("island board", RegisterBoard);

}  // namespace
}  // namespace Server
