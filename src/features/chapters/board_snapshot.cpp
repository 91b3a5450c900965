/*
 * Copies the live board into records that can be saved. `Take` first finishes cures in progress,
 * then writes one record for each cell, together with the object anchored there, and finally adds
 * the creatures and floating objects, which have no anchor cell in the records. Taking a snapshot
 * can therefore change the board itself.
 */
#include "features/chapters/board_snapshot.h"

#include <algorithm>
#include <unordered_map>

#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/land/released_powers.h"
#include "map/objects/map_object.h"
#include "map/reports/data_convert.h"
#include "map/saves/map_data_cache.h"
#include "storage/entity_and_monster_data_cache.h"

namespace {

// Goes through the map column by column, and skips positions that have no cell. The lists of cells
// in the snapshot follow this order.
std::vector<MapGrid*> AllCells() {
    std::vector<MapGrid*> cells;
    for (int x = 0; x < MapMgr::mapWidth; ++x) {
        for (int y = 0; y < MapMgr::mapHeight; ++y) {
            if (MapGrid* cell = MapMgr::GetMapGridData(x, y)) cells.push_back(cell);
        }
    }
    return cells;
}

/// Returns the objects, with their anchor cells as keys. An object that is lifted by a drag or a merge is listed under
/// the cell that it came from.
std::unordered_map<Point, const MapObject*> ObjectsByAnchor(const std::vector<MapGrid*>& cells) {
    std::unordered_map<Point, const MapObject*> objects;
    for (const MapGrid* cell : cells) {
        // An object can cover several cells, but only its anchor matches `StaticPos`. One that
        // covers four cells is thus listed once.
        if (cell->entity && cell->entity->StaticPos() == cell->point) objects.emplace(cell->point, cell->entity);
    }
    for (const auto& [id, group] : MapMgr::entityMapObjectDic()) {
        for (const MapObject* object : group) {
            const MapGridList& own = object->StaticMapGridList();
            // Lifted objects still know their cells, but none of these cells holds an entity. The
            // first of them serves as the anchor.
            const bool isLifted =
                !own.empty() && std::ranges::none_of(own, [](const auto& cell) { return cell->entity; });
            if (isLifted && !object->IsFloatingObject()) objects.emplace(own.front()->point, object);
        }
    }
    return objects;
}

std::shared_ptr<MapGridGameData> RecordOf(const MapGrid& cell) {
    auto record = std::make_shared<MapGridGameData>();
    record->x = cell.point.x;
    record->y = cell.point.y;
    record->hasTerrain = cell.vegetation ? 1 : 0;
    record->hasVegetation = cell.vegetationId;
    // The purification level and the hue are filled in only for dead land. Other cells keep the
    // defaults of the record.
    if (!cell.deadLandData) return record;
    record->purificationLevel = cell.deadLandData->id;
    if (const auto turf = TableDataMgr::GetSingleVegetationData(cell.vegetationId)) {
        record->vegetationHue = turf->hueValue;
    }
    return record;
}

/// Adds copies of the creatures, and of the floating objects whose position is saved. Each copied creature gets a new
/// `only_id`.
void AddFloating(EntityAndMonsterDataCache& objects, BoardSnapshot::CreatureNumbers numbers) {
    // With `ForEachKind` the numbers restart at 0 for each group, otherwise they run on from 1.
    // Two groups of two creatures get 0, 1, 0, 1 or 1, 2, 3, 4.
    int serial = 1;
    for (const auto& [id, group] : MapMgr::entityMapObjectDic()) {
        if (group.empty()) continue;
        // The first object decides for its whole group, so the objects under one id must be of the
        // same sort.
        const MapObject& first = *group.front();
        const bool areCreatures = first.IsMonster() || first.IsZombies();
        if (!areCreatures && !(first.IsFloatingObject() && first.SavePosition())) continue;
        if (numbers == BoardSnapshot::CreatureNumbers::ForEachKind) serial = 0;
        for (const MapObject* object : group) {
            const auto saved = DataConvert::ToMapObjectGameData(*object);
            if (areCreatures) saved->only_id = serial++;
            objects.entityList.push_back(saved);
        }
    }
}

}  // namespace

BoardSnapshot BoardSnapshot::Take(int chapterIndex, CreatureNumbers numbers) {
    const std::vector<MapGrid*> cells = AllCells();
    // This has to come before any cell is recorded, so that the records show the board after the
    // cures were triggered.
    for (const MapGrid* cell : cells) {  // trigger purifiers at once, because a cure in progress cannot be saved
        const bool isCuring = cell->entity && !cell->deadLandData && cell->entity->IsPurifier();
        if (isCuring) cell->entity->ImmediatelyTriggerPurifier();
    }

    BoardSnapshot board;
    board.cells = std::make_shared<MapDataCache>(MapDataCache{MapMgr::mapWidth, MapMgr::mapHeight});
    board.purification = std::make_shared<MapGridPurificationDataCache>();
    board.objects = std::make_shared<EntityAndMonsterDataCache>();
    board.objects->chapterIndex = chapterIndex;
    const auto objects = ObjectsByAnchor(cells);
    for (const MapGrid* cell : cells) {
        const auto record = RecordOf(*cell);
        board.cells->playerDataList.push_back(record);
        // Every cell gets an entry here and in `playerDataList`, so both lists have the same
        // length and order.
        board.purification->purificationList.push_back({record->x, record->y, cell->CurPurificationValue()});
        const auto anchored = objects.find(cell->point);
        if (anchored == objects.end()) continue;
        const auto saved = DataConvert::ToMapObjectGameData(*anchored->second);
        record->entityId = saved->id;
        // Use the anchor's position rather than the object's own, so that an object in the middle
        // of a drag is saved where it came from.
        saved->x = record->x;
        saved->y = record->y;
        board.objects->entityList.push_back(saved);
    }
    AddFloating(*board.objects, numbers);
    // Powers that are still in the air belong to no cell, so they are saved separately.
    board.purification->released = ReleasedPowers::InTheAir();
    return board;
}
