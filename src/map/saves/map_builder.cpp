/*
 * Builds the board from a saved layout in steps that the caller runs by index into `records`. The
 * constructor checks the cells and stores their tiles; the `Draw` functions then make ground,
 * seals and objects appear. `SetState` reads the vegetation and entity of a cell, so drawing has
 * to come first, and `ApplyCureCounts` in turn needs the status that `SetState` gives. Saved
 * object data is shared through `savedObjects`, from which `NoteClash` removes objects that have
 * no room. `RepairClashes` comes after all objects are drawn and puts the noted ones into trophy
 * balls.
 */
#include "map/saves/map_builder.h"

#include "config/rows/creature_row.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/game_state.h"
#include "core/app/global_variable.h"
#include "core/app/is_in.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/debug.h"
#include "engine/base/log.h"
#include "map/board/map_grid.h"
#include "map/board/map_kind.h"
#include "map/board/map_mgr.h"
#include "map/creatures/monster_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "map/reports/data_convert.h"
#include "map/saves/bad_data_dialog.h"
#include "map/saves/map_data_cache.h"
#include "map/tilemap/custom_rule_tile.h"
#include "map/tilemap/tile_map.h"
#include "map/tilemap/tile_scene_object_renderer.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "storage/entity_and_monster_data_cache.h"
#include "storage/map_mode.h"

namespace {
constexpr int kPlainTurf = 1, kLowestDeadLevel = 1;

// Also sets the offset of the vegetation renderer: none on the anniversary map, half a cell's
// height on the others.
TilePtr ChooseTurf() {
    const bool isAnniversary = IsIn(GameState::AnniversaryScene);
    MapMgr::vegetationRenderer->SetParentOffset({0, isAnniversary ? 0 : MapMgr::MAP_GRID_HEIGHT / 2});
    if (isAnniversary) return MapMgr::vegetationTileForAnniversary;
    return IsIn(GameState::MountainsSeas) ? MapMgr::vegetationTileForMountainsSeas : MapMgr::vegetationTile;
}

// The area grows from the anchor towards higher x and y: 2 by 2 at (4, 7) covers (4, 7), (4, 8),
// (5, 7) and (5, 8). A missing cell counts as occupied, so no object can reach over the edge of
// the map.
bool IsAreaFree(Point anchor, Point area) {
    for (int i = 0; i < area.x; ++i) {
        for (int j = 0; j < area.y; ++j) {
            const Point point = anchor + Point(i, j);
            const MapGrid* cell = MapMgr::GetMapGridData(point);
            // a bridge that is not drawn yet has a tile but no `entity`, so check both
            if (!cell || cell->entity || MapMgr::entityMap->GetTileAt(point)) return false;
        }
    }
    return true;
}
}  // namespace

// `savedObjects` stays shared with whoever else holds it, and entries are removed from it while
// the map is built. `hasRock` is false on the anniversary map and the island, where no bridge or
// wall tiles are stored.
MapBuilder::MapBuilder(const MapDataCache& layout, std::shared_ptr<EntityAndMonsterDataTempCache> savedObjects)
    : savedObjects(std::move(savedObjects)), hasRock(!IsIn(GameState::AnniversaryScene, GameState::MountainsSeas)) {
    // The first record of each cell, which wins over later ones.
    Array2D<const MapGridGameData*> seen(MapMgr::mapWidth, MapMgr::mapHeight);
    records.reserve(layout.playerDataList.size());
    for (const auto& saved : layout.playerDataList) {
        if (!saved) continue;
        const Point point(saved->x, saved->y);
        if (!seen.Contains(point)) {
            Debug::LogError("A saved cell lies outside its map: " + point.ToString());
        } else if (seen[point]) {
            Debug::LogError("A cell is saved twice: " + point.ToString());
            // If a cell is saved with object 120 and then again with 121, the 121 is noted as a
            // clash. A second 120 counts as the same object, and a 0 as none.
            if (saved->entityId != 0 && saved->entityId != seen[point]->entityId) NoteClash(point, saved->entityId);
        } else {
            seen[point] = saved.get();
            AddRecord(*saved);
        }
    }
    const TilePtr turfTile = ChooseTurf();
    // Every tile is stored before any is drawn. `IsAreaFree` depends on this, since it must see
    // bridges that come later in `records`.
    for (const Record& record : records) StoreTiles(record, turfTile);
}

void MapBuilder::AddRecord(const MapGridGameData& saved) {
    Record record{{saved.x, saved.y}, saved.hasTerrain,        saved.hasVegetation,
                  saved.entityId,     saved.purificationLevel, saved.sealLockId};
    // 0 means no turf and is kept. An unknown turf is replaced, so the cell still gets a tile.
    if (record.turf != 0 && !TableDataMgr::GetSingleVegetationData(record.turf)) {
        Debug::LogError("致命错误 === 没有这种草皮！！!" + std::to_string(record.turf));
        record.turf = kPlainTurf;
    }
    if (record.level != 0 && !TableDataMgr::GetSingleDeadLandData(record.level)) {
        Debug::LogErrorFormat("The cell {0} has the unknown dead level {1}", record.point.ToString(), record.level);
        // a cell with an unknown level could never be cured
        record.level = kLowestDeadLevel;
    }
    records.push_back(record);
}

// Only stores the tiles; the `Draw` functions update them later. Bridges go into `entityMap`, the
// same map as the objects, and therefore block them.
void MapBuilder::StoreTiles(const Record& record, const TilePtr& turfTile) {
    if (hasRock && record.terrain == kBridge) MapMgr::entityMap->StoreTileAt(record.point, MapMgr::bridgeTile);
    if (hasRock && record.terrain == kLand) MapMgr::wallMap->StoreTileAt(record.point, MapMgr::wallTile);
    if (record.turf != 0) MapMgr::vegetationMap->StoreTileAt(record.point, turfTile);
    if (record.sealLockId < kFirstSeal) return;
    MapMgr::sealLockMap->StoreTileAt(record.point, MapMgr::SealTileFor(record.sealLockId));
}

// --- layers

std::set<std::string> MapBuilder::PicturesToPrepare() const {
    // Sets, so that each id is looked up and named once however many cells use it. 0 stands for
    // "none" and is taken out.
    std::set<int> turfs, objects;
    for (const Record& record : records) turfs.insert(record.turf), objects.insert(record.entityId);
    turfs.erase(0), objects.erase(0);
    std::set<std::string> names;
    for (const int id : objects) names.insert(std::to_string(id));
    for (const int turf : turfs) {
        // Maps without rock ask for no turf pictures, because `row` stays null for them.
        const auto row = hasRock ? TableDataMgr::GetSingleVegetationData(turf) : nullptr;
        if (!row) continue;
        // The names are made from the row's type, not from the turf's id: type 3 gives "3_b",
        // "3_d", "3_left", "3_right" and "3_rim".
        for (const char* part : {"_b", "_d", "_left", "_right", "_rim"}) names.insert(std::to_string(row->type) + part);
    }
    const auto isHighEnd = [](const Record& record) { return record.sealLockId >= kFirstHighEndSeal; };
    // These two pictures are requested only on the home map, and only if at least one cell has a
    // high-end seal.
    if (IsIn(GameState::MainSceneMode) && std::ranges::any_of(records, isHighEnd)) {
        names.insert({"button_unlock_vip_grid", "button_cost_diamond_total"});
    }
    return names;
}

void MapBuilder::DrawGround(std::size_t index) {
    const Record& record = records[index];
    const auto& cell = MapMgr::MapGrids()[record.point];
    if (hasRock && record.terrain == kBridge) MapMgr::entityMap->UpdateTileAt(record.point);
    if (hasRock && record.terrain == kLand) {
        MapMgr::wallMap->UpdateTileAt(record.point);
        // Counts up with every call, so each index must be drawn only once.
        ++MapMgr::effectiveBlocksCount;
    }
    if (record.turf != 0) {
        const auto row = TableDataMgr::GetSingleVegetationData(record.turf);
        cell->vegetationHue = row ? row->hueValue : 0;
        cell->vegetationId = record.turf;
        MapMgr::vegetationMap->UpdateTileAt(record.point);
        if (!hasRock) FitTurfToNeighbours(*cell);
    }
}

// Does nothing if the cell has no vegetation object or if that object has no `CustomRuleTile`.
void MapBuilder::FitTurfToNeighbours(const MapGrid& cell) {
    auto* rules = cell.vegetation ? cell.vegetation->Object().Get<CustomRuleTile>() : nullptr;
    if (rules) rules->Refresh(*MapMgr::vegetationMap, cell.point);
}

void MapBuilder::DrawSeal(std::size_t index) {
    const Record& record = records[index];
    if (record.sealLockId < kFirstSeal) return;
    const auto& cell = MapMgr::MapGrids()[record.point];
    MapMgr::sealLockMap->UpdateTileAt(record.point);
    // The lists are only added to, so a second call for the same index would enter the cell twice.
    // Each sealed cell goes into the full list and into exactly one of the other two.
    MapMgr::allLockMapGridList().push_back(cell);
    const bool isHighEnd = record.sealLockId >= kFirstHighEndSeal;
    (isHighEnd ? MapMgr::seallockAdvanceMapGridList() : MapMgr::seallockNormalMapGridList()).push_back(cell);
}

void MapBuilder::DrawObject(std::size_t index) {
    Record& record = records[index];
    // The id is taken out of the record and put back only after the object has been placed. A
    // record with an id therefore has an object on the board, which `RestoreObjectOnCell` relies
    // on.
    const int entityId = std::exchange(record.entityId, 0);
    if (entityId != 0 && PlaceObject(record.point, entityId)) record.entityId = entityId;
}

bool MapBuilder::PlaceObject(Point point, int id) {
    const auto row = TableDataMgr::GetSingleMapObjectData(id);
    if (!row) {
        Debug::LogError("entityId不存在于数据表");
        // One dialog for each builder, however many unknown ids the layout has; the others are
        // only logged.
        if (!std::exchange(hasShownDialog, true)) {
            BadDataDialog::Show(Format(L10NMgr::GetText(BadDataDialog::kUnknownObject), id));
        }
        return false;
    }
    // Objects that are detached from the grid are made by `CreateFloatingObject` and must not take
    // up a cell.
    if (row->detachGrid) {
        Debug::LogErrorFormat("坐标{0}, {1}处出现了异常物体{2}", point.x, point.y, id);
        return false;
    }
    if (!IsAreaFree(point, MapMgr::AreaOf(*row))) {
        NoteClash(point, id);
        return false;
    }
    // `IsAreaFree` has just found this cell, so the pointer isn't null.
    MapGrid& cell = *MapMgr::GetMapGridData(point);
    cell.entityId = id;
    MapMgr::entityMap->StoreTileAt(point, MapMgr::ObjectTile(id));
    MapMgr::entityMap->UpdateTileAt(point);
    if (cell.entity) MapMgr::AddAutoMergeEntity(*cell.entity);
    // Updating the tile is what should give the cell its entity, so success is judged by that and
    // not by the stored id.
    return cell.entity != nullptr;
}

// The saved data is removed, so `SavedObjects` no longer returns this object. Only known objects
// on the home map are kept for `RepairClashes`; in other cases the object is just logged and
// dropped.
void MapBuilder::NoteClash(Point point, int id) {
    savedObjects->dict.erase({point.x, point.y, id, 0});
    Debug::LogError("纠错代码启动:格子上已经有建筑了，不能继续往这里放东西 转移到战利品球中！！！！");
    if (IsIn(GameState::MainSceneMode) && TableDataMgr::GetSingleMapObjectData(id)) clashes.emplace_back(point, id);
}

// --- states

void MapBuilder::SetState(std::size_t index) {
    const Record& record = records[index];
    MapGrid& cell = *MapMgr::GetMapGridData(record.point);
    // The dead land and the seal are in place before the status is set.
    if (record.level != 0) cell.deadLandData = TableDataMgr::GetSingleDeadLandData(record.level);
    cell.sealLockId = record.sealLockId;
    Guarded([&] { cell.SetStatus(StateOf(record.sealLockId, record.terrain, record.level)); });
    // Has to follow `SetStatus`, because whether the cell is cured depends on the state set there.
    if (cell.IsCured() && cell.vegetation) MapMgr::unlockAndCuredTerrainList().push_back(cell.vegetation);
    if (cell.entity) MapMgr::RecordMapObjectWhenLoadMap(*cell.entity);
    // Attached last, so that the cell's first status isn't reported through this callback.
    cell.Event_GameRuningMapGridStatusChanged = &MapMgr::EventMapGridStatusChange;
}

void MapBuilder::ApplyCureCounts(const MapGridPurificationDataCache& counts) {
    for (const PurificationData& count : counts.purificationList) {
        // Counts below 1 change nothing, so cells without progress are passed over.
        if (count.value < 1) continue;
        MapGrid* cell = MapMgr::GetMapGridData(count.x, count.y);
        if (!cell) {
            Debug::LogErrorFormat("A cure count belongs to no cell: {0}, {1}", count.x, count.y);
        } else if (cell->Status() == MapGridState::Locked) {
            cell->curPurificationValue = count.value;  // a locked cell keeps the count, but is not cured by it
        } else {
            Guarded([&] { cell->SetCurPurificationValue(count.value); });
        }
    }
}

// --- objects

void MapBuilder::RestoreObjectOnCell(std::size_t index) const {
    const Record& record = records[index];
    // The id is 0 for cells without an object and for those whose object could not be placed.
    MapObject* entity = record.entityId != 0 ? MapMgr::GetMapGridData(record.point)->entity : nullptr;
    if (!entity) return;
    const auto saved = savedObjects->dict.find({record.point.x, record.point.y, record.entityId, 0});
    Guarded([&] {
        // An object without saved data, for example one that comes from the layout, is set up
        // without it.
        if (saved == savedObjects->dict.end()) return entity->InitializeExtraGameData();
        entity->InitializeGameData(*saved->second, true);
    });
}

// Returns a separate list, so the caller can go through it even if entries leave `savedObjects`
// meanwhile. The data itself is shared, not copied. Objects on cells are included too;
// `CreateFloatingObject` passes over them.
std::vector<std::shared_ptr<MapObjectGameData>> MapBuilder::SavedObjects() const {
    std::vector<std::shared_ptr<MapObjectGameData>> all;
    for (const auto& entry : savedObjects->dict) all.push_back(entry.second);
    return all;
}

void MapBuilder::CreateFloatingObject(const MapObjectGameData& saved) {
    const auto row = TableDataMgr::GetSingleMapObjectData(saved.id);
    if (!row) return;
    // On chapter maps these monsters are created with -1 in place of their saved `only_id`. This
    // comes before the `detachGrid` test, so it applies whatever that flag says.
    if (row->objectType == MapObject::OBJECT_TYPE_EVIL_MONSTER && MapKind::Current().IsChapter()) {
        return MapMgr::CreateMapObject(saved.id, -1).InitializeGameData(saved, true);
    }
    if (!row->detachGrid) return;
    const bool isCreature = IsCreature(*row);
    const bool idsAreUnique = MapKind::Current().IsGarden();
    // Only the garden insists on unique ids for creatures. The second creature with an id is left
    // out there, and the player is told.
    if (isCreature && idsAreUnique && MonsterMgr::HasMonster(saved.only_id)) {
        Debug::LogError("生物OnlyId重复" + std::to_string(saved.only_id));
        return BadDataDialog::Show(L10NMgr::GetText(BadDataDialog::kCreatureTwice));
    }
    MapObject& object = MapMgr::CreateMapObject(saved.id, saved.only_id);
    // Creatures and other floating objects have separate start ids, so the saved id is reserved
    // with the one for its kind.
    MapMgr::Reserve(isCreature ? MapMgr::monsterOnlyStartId : MapMgr::skyObjOnlyStartId, saved.only_id);
    // Saved positions are in thousandths: 2500 stands for 2.5. Creatures don't get a position from
    // this line.
    if (!isCreature) object.Object().SetPosition(Vec3(Point(saved.x, saved.y)) / 1000);
    object.InitializeGameData(saved, true);
}

void MapBuilder::RepairClashes() const {
    if (clashes.empty()) return;
    std::vector<MapObject*> balls;
    // Makes and reports all balls before any is opened. `clashes` isn't emptied, so a second call
    // would create the balls again.
    for (const auto& [point, id] : clashes) {
        MapObject* ball = TrophyBallMgr::AddTrophyBall(point, id);
        if (!ball) continue;
        balls.push_back(ball);
        // One event for each ball, which removes the object from its cell and adds the ball, so
        // the server gets both halves of the move together.
        GameProto::Update_object_event event;
        *event.add_remove_coord() = DataConvert::GetCoordData(id, point);
        *event.add_add_floating() = DataConvert::GetMapObjectData(*ball);
        NetMgr::CacheSend(CmdProto::UpdateObject, event, MapMode::Normol);
    }
    Debug::LogError("纠错代码启动:部分通过纠错逻辑放入战利品球中的物品  自动解锁放置到场上！！");
    for (MapObject* ball : balls) {
        // Remove balls that could not be opened, because `InitTrophyBalls` creates them again from their records.
        if (!ball->OnTrophyBallClick()) MapMgr::RemoveMapObjectEntity(*ball);
    }
}
