/*
 * Opens sealed areas of the map in two stages: `Open` changes a cell's status, while its seal
 * stays until `Uncover` takes the tile away and shows the object below. `LiftSeals` goes through
 * an area's cells over time as a task, and `RunAnimation` keeps a handle to such a task so that
 * `StopAnimations` can end it early.
 */
#include "map/land/sealed_area.h"

#include "assets/sound/sound_mgr.h"
#include "core/app/is_in.h"
#include "core/time/frame_task_util.h"
#include "engine/base/debug.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "map/tilemap/tile_map.h"

namespace sealed_area {

static constinit std::vector<TaskHandle> animations;

/// Cells without land are also `Locked`, so this checks the turf as well.
static bool IsSealedLand(const MapGrid& cell) {
    return cell.Status() == MapGridState::Locked && cell.Vegetation();
}

std::vector<MapGrid*> CellsOf(const RowList<int>& area) {
    std::vector<MapGrid*> cells;
    for (std::size_t i = 0; i + 1 < area.size(); i += 2) {
        if (MapGrid* cell = MapMgr::GetMapGridData(area[i], area[i + 1])) {
            cells.push_back(cell);
        } else {
            Debug::LogErrorFormat("A sealed area reaches beyond the map, to {0}, {1}", area[i], area[i + 1]);
        }
    }
    return cells;
}

// An empty area, or one whose first cell is not on the map, counts as open.
bool IsLocked(const RowList<int>& area) {
    const MapGrid* first = area.size() >= 2 ? MapMgr::GetMapGridData(area[0], area[1]) : nullptr;
    return first && IsSealedLand(*first);
}

Point WidgetPlace(const RowList<int>& area, const RowList<int>& barPos) {
    if (barPos.size() >= 2) return {barPos[0], barPos[1]};
    return {area[area.size() / 4], area[area.size() / 4 + 1]};
}

void Open(MapGrid& cell) {
    // The id is cleared even if the cell has no turf; only the status change below needs sealed
    // land.
    cell.sealLockId = 0;
    if (!IsSealedLand(cell)) return;
    cell.SetStatus(cell.deadLandData ? MapGridState::UnlockButDead : MapGridState::UnlockAndCured);
}

bool IsStillCovered(const MapObject& object) {
    return std::ranges::any_of(object.StaticMapGridList(), [](const auto& cell) {
        return cell->sealLock && cell->Status() != MapGridState::Locked;
    });
}

void Uncover(MapGrid& cell) {
    MapMgr::sealLockMap->SetTileAt(cell.point.x, cell.point.y, nullptr, false);
    MapObject* entity = cell.Entity();
    if (!entity || IsStillCovered(*entity)) return;
    entity->Object().SetActive(true);
    entity->SetAwaitsAnswer(false);
}

// Takes the list by value, so that the copy lives in the coroutine across its waits.
Task LiftSeals(RowList<int> area) {
    const bool isFestival = IsIn(GameState::EventTemplate);
    for (std::size_t i = 0; i + 1 < area.size(); i += 2) {
        MapMgr::UnlockMapGrid(area[i], area[i + 1]);
        SoundMgr::PlayUnsealTree();
        // `area.size()` counts two numbers per cell, so a festival area takes about half a second
        // whatever its size: 10 cells wait 1/20 second each. Otherwise 10 cells take a full
        // second.
        co_await WaitSeconds(isFestival ? 1 / static_cast<float>(area.size()) : 0.1f);
    }
}

void RunAnimation(Task task) {
    std::erase_if(animations, [](const TaskHandle& each) { return !each.IsRunning(); });
    const TaskHandle started = FrameTaskUtil::DoFrameTask(std::move(task));
    animations.push_back(started);
}

void StopAnimations() {
    // Empties the list before the first task stops, so a change to `animations` meanwhile cannot
    // disturb the loop.
    for (TaskHandle& each : std::exchange(animations, {})) each.Stop();
}

}  // namespace sealed_area
