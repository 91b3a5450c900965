/*
 * Applies to the save what the client reports about creatures, their work and their rest. A
 * handler typically finds a creature by its `only_id` and skips it if it is unknown, while the
 * changes to the map still take place. `GoToRest` and `WakeUp` work on the same data of a
 * building, its timestamp and its list of sleepers, which they reach through `RestHouse`.
 * `FinishBuilding` and `WakeUp` take the diamonds before they change anything else.
 */
#include "protocol/messages.h"
#include "server/feature.h"

// Handles the client's reports about the creatures of the home map.

namespace Server {
namespace {

void ChangeMonsters(Call& call, const GameProto::Update_monster_event& event) {
    const Board board(call.player.Camp());
    // Removals come before additions, so a creature named in both lists is taken out and then
    // added with its new data.
    for (const auto& removed : event.remove()) RemoveMonster(call.player, removed.identity().only_id());
    for (const auto& monster : event.add_monster()) AddMonster(call.player, monster);
    board.PutAll(event.add_object());
    board.floating.MergeFrom(event.add_floating());
}

void RenameMonster(Call& call, const GameProto::Monster_rename_event& event) {
    if (GameProto::Monster_data* monster = FindMonster(call.player, event.identity().only_id()))
        monster->set_name(event.name());
}

void Harvest(Call& call, const GameProto::Monster_collect_event& event) {
    const Board board(call.player.Camp());
    if (GameProto::Monster_data* monster = FindMonster(call.player, event.identity().only_id())) {
        // The energy is unsigned, so no more than what is left may be subtracted. With 3 left and
        // 5 to remove, this takes 3 and leaves 0 instead of wrapping round to a huge number.
        monster->set_ap(monster->ap() - std::min(monster->ap(), event.remove_ap()));
        monster->set_mount_id(event.mount_id());
    }
    // Cells are cleared before the new objects are put down, because an object may land on a cell
    // that has just become free. In the other order it would be wiped out again.
    for (const GameProto::Coord& coord : event.remove_coord()) board.Clear(coord);
    board.PutAll(event.target_object());
}

void LayDown(Call& call, const GameProto::Monster_lay_down_event& event) {
    const Board board(call.player.Camp());
    if (GameProto::Monster_data* monster = FindMonster(call.player, event.identity().only_id()))
        monster->set_mount_id(0);
    board.PutAll(event.add_object());
    board.floating.MergeFrom(event.add_floating());
}

void FinishBuilding(Call& call, const GameProto::Monster_built_event& event) {
    Pay(call, kDiamond, event.diamond_count());
    // The new building replaces the whole entity, including any building data of the old one.
    // Coordinates without a cell are skipped.
    if (auto* cell = Board(call.player.Camp()).Cell(event.coord())) *cell->mutable_entity() = event.new_building();
    for (const auto& builder : event.monster_list()) {
        if (GameProto::Monster_data* monster = FindMonster(call.player, builder.identity().only_id())) {
            // Here `ap` is a change and may be negative. The sum is signed, so it can be cut off
            // at zero: 2 and -5 give -3, which is stored as 0.
            monster->set_ap(static_cast<unsigned>(std::max(static_cast<int>(monster->ap()) + builder.ap(), 0)));
        }
    }
}

// Returns null if there is no such cell or nothing stands on it. If the object has no building
// data yet, an empty one is created.
GameProto::Resting_building_data* RestHouse(Call& call, const GameProto::Coord& coord) {
    auto* cell = Board(call.player.Camp()).Cell(coord);
    return cell && cell->has_entity() ? cell->mutable_entity()->mutable_building_data() : nullptr;
}

void GoToRest(Call& call, const GameProto::Monster_enter_home_event& event) {
    if (auto* house = RestHouse(call, event.coord())) {
        house->set_timestamp(event.timestamp());
        // This appends to the list, so creatures that are already inside stay there.
        house->mutable_monster_list()->MergeFrom(event.monster_list());
    }
}

void WakeUp(Call& call, const GameProto::Monster_exit_home_event& event) {
    Pay(call, kDiamond, event.diamond_count());
    auto* house = RestHouse(call, event.coord());
    // A timestamp of 0 leaves the saved one as it is.
    if (house && event.timestamp() != 0) house->set_timestamp(event.timestamp());
    for (const auto& sleeper : event.monster_list()) {
        if (GameProto::Monster_data* monster = FindMonster(call.player, sleeper.identity().only_id())) {
            // Unlike in `FinishBuilding`, `ap` is the new value here and not a change.
            monster->set_ap(static_cast<unsigned>(std::max(sleeper.ap(), 0)));
        }
        // Without the flag, a creature gets its new energy but stays in the list of sleepers.
        if (!house || !sleeper.flag()) continue;
        auto& inside = *house->mutable_monster_list();
        // `remove_if` only moves the remaining sleepers to the front and returns the rest of the
        // range, which `erase` then cuts off.
        const auto gone = std::ranges::remove_if(
            inside, [&](const auto& each) { return each.only_id() == sleeper.identity().only_id(); });
        inside.erase(gone.begin(), gone.end());
    }
}

void RegisterCreatures(Registry& on) {
    on.Command(CmdProto::UpdateMonster, ChangeMonsters);
    on.Command(CmdProto::RenameMonster, RenameMonster);
    on.Command(CmdProto::MonsterCollect, Harvest);
    on.Command(CmdProto::MonsterLayDown, LayDown);
    on.Command(CmdProto::MonsterBuild, FinishBuilding);
    on.Command(CmdProto::MonsterEnterHome, GoToRest);
    on.Command(CmdProto::MonsterExitHome, WakeUp);
}
const Feature creaturesPart(Feature::kBasics, RegisterCreatures);

}  // namespace
}  // namespace Server
