/*
 * Changes the objects on a map and the creatures a player owns, and builds new maps and objects
 * from the content tables. Board works directly on the cells and floating objects of the map it
 * was made from, so its changes need no copying back. Changes reported by the client go through
 * ChangeObjects and ChangeMaterial, while ReadMap fills a fresh map with objects from MakeObject.
 */
#include "server/frame/board.h"

#include "protocol/messages.h"
#include "server/frame/goods.h"
#include "server/frame/lists.h"

using GameProto::Monster_data;

namespace Server {

namespace {
// Takes the last number of the column as the limit: 3, 5 gives 5, and an empty column gives 0. A
// last number of -1 means no limit and becomes a count that still fits in an int.
int Charges(Tables& tables, std::string_view table, unsigned id, std::string_view column) {
    constexpr int kWithoutEnd = 2'100'000'000;
    const std::vector<int> range = tables.Find(table, id).Numbers(column);
    if (range.empty()) return 0;
    return range.back() == -1 ? kWithoutEnd : range.back();
}
}  // namespace

// Returns null if the map has no cell at these coordinates.
GameProto::Grid_data* Board::Cell(const GameProto::Coord& coord) const {
    return FindIf(cells,
                  [&](const auto& cell) { return cell.coord().x() == coord.x() && cell.coord().y() == coord.y(); });
}

void Board::Clear(const GameProto::Coord& coord) const {
    if (auto* cell = Cell(coord)) cell->clear_entity();
}

// An object already in the cell is replaced. If the coordinates match no cell, the object is
// dropped rather than added to the floating ones.
void Board::Put(const GameProto::Add_object_info& added) const {
    if (!added.has_coord()) {
        if (added.has_object()) *floating.Add() = added.object();
    } else if (auto* cell = Cell(added.coord())) {
        *cell->mutable_entity() = added.object();
    }
}

void Board::PutAll(const google::protobuf::RepeatedPtrField<GameProto::Add_object_info>& added) const {
    for (const auto& object : added) Put(object);
}

// Areas open in ascending order of their id, and 0 marks an open cell: cells with 0, 4, 2 and 4
// give 2.
unsigned Board::NextArea() const {
    unsigned next = 0;
    for (const auto& cell : cells) {
        if (cell.seallock_id() != 0 && (next == 0 || cell.seallock_id() < next)) next = cell.seallock_id();
    }
    return next;
}

bool Board::OpenArea(unsigned id) const {
    bool wasSealed = false;
    for (auto& cell : cells) {
        // Without the test for 0, the cells that are already open would match and the result would
        // be true.
        if (id == 0 || cell.seallock_id() != id) continue;
        cell.set_seallock_id(0);
        wasSealed = true;
    }
    return wasSealed;
}

void ChangeObjects(Call& call, const GameProto::Update_object_event& event, const Board& board) {
    // Remove first, then add: an object that was moved or changed is in both lists.
    for (const auto& removed : event.remove_coord()) board.Clear(removed.coord());
    board.PutAll(event.add_object());
    // MergeFrom appends to a repeated field, so the floating objects already there are kept.
    board.floating.MergeFrom(event.add_floating());
    for (const auto& monster : event.add_monster()) AddMonster(call.player, monster);
    // The sky belongs to the home camp, even when the board is that of another map.
    auto& sky = *call.player.Camp().mutable_sky();
    for (const unsigned id : event.remove_sky()) sky.erase(id);
    for (const auto& object : event.add_sky()) sky[object.only_id()] = object;
}

void ChangeMaterial(Call& call, const GameProto::Update_material& change) {
    const auto id = static_cast<unsigned>(change.data_type());
    // ignore other currencies: the client reports only gold, stone, diamonds and experience in this way
    if (id > kExp) return;
    // Pay takes a positive amount, so -30 becomes a payment of 30. The count is widened before the
    // sign changes, because the lowest int has no positive counterpart.
    if (change.count() < 0) return Pay(call, id, -std::int64_t{change.count()});
    Grant(call, id, change.count());
}

GameProto::Map_object_data MakeObject(Tables& tables, unsigned id) {
    GameProto::Map_object_data object;
    object.set_id(id);
    const bool isLocked = tables.Find("MapObjectDataTable", id).Number("initLock") != 0;
    object.set_status(isLocked ? GameProto::MAP_OBJECT_STATUS_LOCK : GameProto::MAP_OBJECT_STATUS_NORMAl);
    object.set_dead_time(Charges(tables, "MapObjectDataTable", id, "liveTime"));
    object.set_tap_max_mount(Charges(tables, "TapEventDataTable", id, "clickTimes"));
    // Each count of what is left starts equal to its maximum; keep the pairs together when adding
    // another kind of use.
    object.set_left_tap_count(object.tap_max_mount());
    object.set_collect_max_count(Charges(tables, "HarvestEventDataTable", id, "count"));
    object.set_left_collect_count(object.collect_max_count());
    object.set_spawn_max_count(Charges(tables, "SpawnEventDataTable", id, "cooldown"));
    object.set_left_spawn_count(object.spawn_max_count());
    return object;
}

GameProto::Camp_data ReadMap(Tables& tables, const std::string& layout) {
    const Row file = tables.File("maps/" + layout + ".json");
    GameProto::Camp_data map;
    map.mutable_map_size()->set_width(file.Number("width"));
    map.mutable_map_size()->set_height(file.Number("height"));
    for (const Row& cell : file.Children("playerDataList")) {
        GameProto::Grid_data& grid = *map.add_grid();
        grid.mutable_coord()->set_x(cell.Number("x"));
        grid.mutable_coord()->set_y(cell.Number("y"));
        if (const unsigned kind = cell.Number("hasTerrain")) grid.mutable_terrain()->set_id(kind);
        // An entity id of 0 leaves the cell without an object, just as a terrain of 0 leaves it
        // without terrain.
        if (const unsigned id = cell.Number("entityId")) *grid.mutable_entity() = MakeObject(tables, id);
        grid.set_dead_level(cell.Number("purificationLevel"));
        grid.set_seallock_id(cell.Number("sealLockId"));
    }
    return map;
}

// Searches all kinds, because the caller knows only the creature's own id. The result points into
// the player's data, so changes made through it take effect there; don't keep it while creatures
// are added or removed.
Monster_data* FindMonster(Player& player, unsigned onlyId) {
    for (auto& kind : *player.Game().mutable_monster_list()) {
        for (Monster_data& monster : *kind.mutable_list()) {
            if (monster.identity().only_id() == onlyId) return &monster;
        }
    }
    return nullptr;
}

// Creatures are grouped by kind, and the first one of a kind creates its group.
void AddMonster(Player& player, const Monster_data& monster) {
    auto& kinds = *player.Game().mutable_monster_list();
    const unsigned id = monster.identity().monster_id();
    auto* kind = FindIf(kinds, [&](const auto& each) { return each.monster_id() == id; });
    if (!kind) kind = kinds.Add();
    kind->set_monster_id(id);
    *kind->add_list() = monster;
}

// The group stays even when its last creature is gone, so a kind in the list may have no
// creatures.
void RemoveMonster(Player& player, unsigned onlyId) {
    for (auto& kind : *player.Game().mutable_monster_list()) {
        EraseIf(*kind.mutable_list(), [&](const Monster_data& each) { return each.identity().only_id() == onlyId; });
    }
}

Monster_data AddNewMonster(Call& call, unsigned id) {
    // Takes the lowest number that no creature of any kind has: with 1, 2 and 4 in use, the new
    // one gets 3.
    unsigned onlyId = 1;
    while (FindMonster(call.player, onlyId)) ++onlyId;
    Monster_data creature;
    creature.mutable_identity()->set_only_id(onlyId);
    creature.mutable_identity()->set_monster_id(id);
    creature.set_ap(call.tables.Find("MonsterAttributesDataTable", id).Number("ap"));
    // The player's data receives a copy, so changing the returned creature later doesn't change
    // the stored one.
    AddMonster(call.player, creature);
    return creature;
}

}  // namespace Server
