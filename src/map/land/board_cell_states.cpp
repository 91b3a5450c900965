// The second part of `BoardPurification`: reacts when a cell is cured, opened or dies, searches the cells, and tidies
// the board.

#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "engine/base/debug.h"
#include "engine/base/random.h"
#include "map/board/board_events.h"
#include "map/board/map_grid.h"
#include "map/board/map_kind.h"
#include "map/board/map_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "map/reports/data_convert.h"
#include "map/saves/save_in_time.h"
#include "protocol/messages.h"
#include "storage/local_cache.h"

namespace {

using enum MapGridState;

bool IsAnyCellCured() {
    return std::ranges::any_of(MapMgr::MapGrids(),
                               [](const auto& cell) { return cell->Status() == MapGridState::UnlockAndCured; });
}

/// Returns the cells in this state, ordered by x, then y.
MapGridList CellsThatAre(MapGridState state) {
    MapGridList found;
    const auto& cells = MapMgr::MapGrids();
    for (int x = 0; x < cells.Width(); ++x) {
        for (int y = 0; y < cells.Height(); ++y) {
            if (cells[Point(x, y)]->Status() == state) found.push_back(cells[Point(x, y)]);
        }
    }
    return found;
}

bool IsWaitingPurifier(const MapObject* object) {
    return object && object->IsPurifier() && !object->PurifierIsStart();
}

// Starts the purifier on the cured cell, then those around it. A neighbour on dead land is cured
// first, without experience, because the change that is sent leaves exp at 0.
void StartPurifiersAround(MapGrid& cured) {
    if (IsWaitingPurifier(cured.Entity())) cured.Entity()->PurifierStart();
    for (const Point point : cured.point.Surrounded()) {
        MapGrid* cell = MapMgr::GetMapGridData(point);
        if (!cell || !IsWaitingPurifier(cell->Entity())) continue;
        MapObject& purifier = *cell->Entity();
        if (cell->Status() == UnlockButDead) {
            cell->SetStatus(UnlockAndCured);
            // Report the cell here, or it would be dead again after the next login.
            MapMgr::SetPurificationPowerGridAllChangeList(
                {.point = point, .state = GameProto::GRID_STATE_UNLOCK_AND_CURED});
        }
        purifier.PurifierStart();
    }
}

// Does nothing for an object that cannot spawn, has no spawn row, or has fewer than two interval
// numbers. Otherwise the first delay is drawn at random from that interval.
void StartSpawning(MapObject& entity) {
    const auto spawn = entity.BasicData()->canSpawn ? TableDataMgr::GetSingleSpawnEventData(entity.Id()) : nullptr;
    if (!spawn || spawn->interval.size() < 2) return;
    entity.StartDerivativeTurnOnTheTimer(*spawn, static_cast<float>(RandomInt(spawn->interval[0], spawn->interval[1])));
}

// A lifetime needs exactly two numbers. With any other count the object does not age.
void StartAgeing(MapObject& entity) {
    const auto& life = entity.BasicData()->liveTime;
    if (life.size() == 2) entity.StartSurvivalTurnOnTheTimer(static_cast<float>(RandomInt(life[0], life[1] + 1)));
}

// Tapping and harvesting are independent, so an object with both rows gets both timers, each set
// to its full cooldown.
void StartRefilling(MapObject& entity) {
    const MapObjectData& row = *entity.BasicData();
    if (const auto tap = row.canClick ? TableDataMgr::GetSingleTapEventData(row.id) : nullptr) {
        entity.StartClickOutPutTurnOnTheTimer(*tap, static_cast<float>(tap->cooldown));
    }
    if (const auto harvest = row.canHarvest ? TableDataMgr::GetSingleHarvestEventData(row.id) : nullptr) {
        entity.StartCollectTurnOnTheTimer(*harvest, static_cast<float>(harvest->cooldown));
    }
}

/// Returns the object on the cell if all cells below the object are cured. Returns null for bridges.
MapObject* LivingEntityOf(const MapGrid& cell) {
    MapObject* entity = cell.Entity();
    return entity && entity->BasicData() && entity->IsPurified() ? entity : nullptr;
}

/// Updates the list of cured turf and the tasks that count cured land. Call this whenever a cell becomes cured or is no
/// longer cured.
void CountGreenLand(const MapGrid& cell) {
    // Erasing first prevents a second entry when a cured cell is counted again. For a cell that is
    // no longer cured, the erasing is all that is needed.
    std::erase(MapMgr::unlockAndCuredTerrainList(), cell.Vegetation());
    if (cell.IsCured() && cell.Vegetation()) MapMgr::unlockAndCuredTerrainList().push_back(cell.Vegetation());
    for (const TaskType task : {TaskType::PurifyAllTerrain, TaskType::HavePurifiedTerrain}) {
        BoardEvents::taskDeed(task, 0, 1);
    }
}

// Wakes what stands on a cell that was dead. The map's own rules come first: if SetsUp returns
// true, the timers, the tip and the save are left out. An object that still has a dead cell below
// it gets no timers yet.
void OnCured(MapGrid& cell) {
    StartPurifiersAround(cell);
    const MapKind& map = MapKind::Current();
    MapObject* living = LivingEntityOf(cell);
    if (!living || !map.SetsUp(*living, nullptr)) {
        if (living) {
            StartSpawning(*living);
            StartAgeing(*living);
            StartRefilling(*living);
            living->ShowMapObjectTip(SenceTipEnum::TextAndIcon);
        }
        // Saves the cell even if it is empty or its object is still partly on dead land, so Entity
        // can be null here.
        SaveInTime::UpdateMapObjectTable(cell.point, cell.Entity());
        if (map.IsGarden()) LocalCache::RecordDirtyMapObject(cell.point, cell.Entity());
    }
    BoardEvents::taskDeed(TaskType::PurifyTerrain, 0, 1);
}

// Land that was locked and opens as cured starts spawning and ageing, but gets no tap or harvest
// timers here and does not count as purified.
void OnOpenedAlive(const MapGrid& cell) {
    MapObject* living = LivingEntityOf(cell);
    if (!living) return;
    StartSpawning(*living);
    living->DerivativeInit();
    StartAgeing(*living);
}

void OnEntityLostCell(MapObject& entity, const MapGrid& lost) {
    MapMgr::RecordMapObjectWhenGameProcess(entity);
    entity.StopDerivativeTimer();
    entity.StopCollectTimer();
    entity.StopClickOutPutTimer();
    // Subtract the object from the tasks only once, when the first of its cells dies.
    if (std::ranges::all_of(entity.StaticMapGridList(),
                            [&](const auto& cell) { return cell.get() == &lost || cell->IsCured(); })) {
        // For a 2 by 2 object, the first death finds the other three cells cured and subtracts 1.
        // The second finds another dead cell and subtracts nothing.
        BoardEvents::taskDeed(TaskType::Have, entity.Id(), -1);
    }
}

}  // namespace

std::vector<MapObject*>& BoardPurification::unlockAndCuredTerrainList() {
    static auto* turf = new std::vector<MapObject*>;
    return *turf;
}

// Expects the cell to hold nextState already, because the counts below read its status. A cell
// that was dead gets the full set-up, a locked one only a part. An equal pair is logged but still
// handled; if both are cured, just the cured event goes out.
void BoardPurification::EventMapGridStatusChange(MapGrid& gridInfo, MapGridState lastState, MapGridState nextState) {
    if (lastState == nextState) Debug::LogError("A cell was given the state that it has: " + gridInfo.point.ToString());
    const bool wasCured = lastState == UnlockAndCured;
    if (nextState == UnlockAndCured) {
        if (lastState == UnlockButDead) OnCured(gridInfo);
        if (lastState == Locked) OnOpenedAlive(gridInfo);
        if (!wasCured && gridInfo.Entity()) MapMgr::RecordMapObjectWhenGameProcess(*gridInfo.Entity());
        if (!wasCured) CountGreenLand(gridInfo);
        return BoardEvents::cured(gridInfo.point);
    }
    if (nextState == UnlockButDead) {
        MapObject* entity = gridInfo.Entity() && gridInfo.Entity()->BasicData() ? gridInfo.Entity() : nullptr;
        if (entity && wasCured) OnEntityLostCell(*entity, gridInfo);
        if (entity && !entity->IsDraged()) {
            MapMgr::SetMapObjectToNormolPostion(*entity, entity->StaticMapGridList().at(0)->point);
        }
        if (wasCured && !IsAnyCellCured()) BoardEvents::allLandDied();
    }
    // The cured branch has returned by now, so this call only takes the turf off the list and
    // updates the tasks.
    if (wasCured) CountGreenLand(gridInfo);
}

// Turns cured land into dead land of the given level. The row and the value of 0 are set before
// the status, so that code reacting to the status finds the new land. A cell that is not cured
// keeps its status and logs an error, but its row and value have changed by then.
void BoardPurification::ChangeMapGridStatusToDead(Point point, int purificationLevel) {
    MapGrid* cell = MapMgr::GetMapGridData(point);
    if (!cell) return Debug::LogError("No cell can die at " + point.ToString());
    cell->deadLandData = TableDataMgr::GetSingleDeadLandData(purificationLevel);
    cell->SetCurPurificationValue(0);
    if (cell->IsCured()) return cell->SetStatus(UnlockButDead);
    Debug::LogError("存储的净化地形有误，请排查");
}

std::vector<Point> BoardPurification::GetAllUnlockAnNoCureList() {
    std::vector<Point> points;
    for (const auto& cell : CellsThatAre(UnlockButDead)) points.push_back(cell->point);
    return points;
}

// --- tidying

static std::vector<MapObject*> LiftMovableObjects(const MapGridList& cells) {
    std::vector<MapObject*> lifted;
    for (const auto& cell : cells) {
        MapObject* entity = cell->Entity();
        if (!entity || !entity->BasicData() || !entity->BasicData()->canDrag || entity->AwaitsAnswer() ||
            entity->ObjectType() == MapObject::SleepBuilding_ObjectType) {
            continue;
        }
        // Recorded before the object is taken out, while StaticPos still tells where it stood.
        DataConvert::removeList().push_back(DataConvert::GetCoordData(entity->Id(), entity->StaticPos()));
        lifted.push_back(entity);
        MapMgr::TakeOutMapObjectEntity(*entity);
    }
    // Brings equal ids together for SortOutAllGrid. The sort is stable, so objects with one id
    // keep their order by x, then y.
    std::ranges::stable_sort(lifted, {}, &MapObject::Id);
    return lifted;
}

/// Puts the object on the free cells nearest to `point`. Returns false if there is no room.
static bool PutDownNear(Point point, MapObject& entity) {
    MapGridList place;
    if (!MapMgr::GetPlacableGrids(point, *entity.BasicData(), nullptr, place)) return false;
    DataConvert::addList().push_back(&MapMgr::SetMapObjectEntity(place.front()->point, entity));
    return true;
}

// If no cell is cured, nothing is lifted either, so the loop never dereferences centre.
void BoardPurification::SortOutAllGrid() {
    DataConvert::ClearAllList();
    const MapGridList cells = CellsThatAre(UnlockAndCured);
    const std::vector<MapObject*> lifted = LiftMovableObjects(cells);
    // Put objects with the same id next to each other, around the first free cell.
    auto centre = cells.begin();
    for (int kind = 0; MapObject * entity : lifted) {
        // exchange returns the previous id, so a new centre is sought only when the id changes.
        // For the ids 7, 7, 9 it compares 0 with 7, 7 with 7 and 7 with 9, and searches for the
        // first and the third object. If no cell is free, the last centre stays.
        if (std::exchange(kind, entity->Id()) != entity->Id()) {
            const auto free = std::ranges::find(cells, nullptr, &MapGrid::Entity);
            if (free != cells.end()) centre = free;
        }
        if (!PutDownNear((*centre)->point, *entity)) {
            // Put objects for which there is no room into trophy balls, so that they are not lost.
            DataConvert::ListBall(TrophyBallMgr::AddTrophyBall(entity->Object().Position(), *entity));
            // Recycled last, because the ball is made from the object and its position.
            MapMgr::RecycleEntityMapObject(*entity);
        }
    }
    // Must come last, when the lists hold each lifted object, each new place and each ball.
    DataConvert::ConverUpdateObjectToSendServer(GameProto::OBJECT_ACT_TYPE_MOVE);
}
