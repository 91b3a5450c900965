// Plays the closing animation of a won chapter: cures all dead cells, transforms some objects, and adds new ones.

#include <cmath>

#include "assets/sound/sound_mgr.h"
#include "config/rows/chapter_rows.h"
#include "config/rows/loot_rows.h"
#include "config/rows/map_rows.h"
#include "core/app/is_in.h"
#include "engine/scene/task.h"
#include "features/chapters/chapter_model.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "ui/effects/vfx_mgr.h"

namespace {

// The list is fixed before the animation starts, and its shared pointers keep the cells alive
// while the animation waits between them.
MapGridList CellsWhere(bool (*holds)(const MapGrid&)) {
    MapGridList cells;
    for (int x = 0; x < MapMgr::mapWidth; ++x) {
        for (int y = 0; y < MapMgr::mapHeight; ++y) {
            MapGrid* cell = MapMgr::GetMapGridData(x, y);
            if (cell && holds(*cell)) cells.push_back(cell->shared_from_this());
        }
    }
    return cells;
}

bool IsDead(const MapGrid& cell) {
    return cell.deadLandData != nullptr;
}

// `isLevelComplete` is more than a flag: `Bloom` uses it as the id of the object that replaces
// this one.
bool HoldsWhatBlooms(const MapGrid& cell) {
    return cell.entity && cell.entity->BasicData() && cell.entity->BasicData()->isLevelComplete > 0;
}

bool IsFree(const MapGrid& cell) {
    return cell.vegetation && !cell.entity;
}

void Cure(MapGrid& cell) {
    // Checked again because time passes between the collection of the cells and this call. The
    // score must be read before `SetStatus` changes the cell.
    if (!IsDead(cell)) return;
    if (IsIn(GameState::LevelModel)) ChapterModel::AddChapterScore(cell.deadLandData->exp);
    VFXMgr::PlayDeadLandCuredVFX(cell);
    cell.SetStatus(MapGridState::UnlockAndCured);
}

void Bloom(MapGrid& cell) {
    if (!HoldsWhatBlooms(cell)) return;
    // The id is read first, because the entity is removed from the board before its successor is
    // added.
    const int id = cell.entity->BasicData()->isLevelComplete;
    SoundMgr::PlayUnsealTree();
    MapMgr::RemoveMapObjectEntity(*cell.entity);
    MapMgr::AddMapObjectOnGrid(cell.point, id);
}

void Spawn(MapGrid& cell) {
    const auto row = ChapterModel::CurrentLevelData();
    if (!IsFree(cell) || !row || !row->levelSpawn) return;
    SoundMgr::PlayUnsealTree();
    if (const auto object = row->levelSpawn->GetOutputResult()) MapMgr::AddMapObjectOnGrid(cell.point, object->id);
    VFXMgr::PlaySynthesisVFX(cell.point);
}

// Compares with the highest threshold first. For 10 free cells, the three levels give 10 - 3 = 7,
// 10 - 5 = 5 and 10 / 3 = 3, and a lower score gives 0.
std::size_t SpawnCount(int score, std::size_t freeCells) {
    const auto row = ChapterModel::CurrentLevelData();
    if (!row) return 0;
    if (score >= row->normalLevel3) return freeCells - freeCells / 3;
    if (score >= row->normalLevel2) return freeCells - freeCells / 2;
    return score >= row->normalLevel1 ? freeCells / 3 : 0;
}

/// Returns the seconds to wait after changing each of `count` cells. The more cells there are, the shorter the wait.
float SecondsForEach(std::size_t count) {
    return count == 0 ? 0 : 1 / std::sqrt(static_cast<float>(count));
}

// Takes the list by value, since the coroutine goes on using it after each wait.
Task OneByOne(MapGridList cells, float seconds, void (*change)(MapGrid&)) {
    for (const auto& cell : cells) {
        change(*cell);
        co_await WaitSeconds(seconds);
    }
}

}  // namespace

Task ChapterModel::ChapterScenePurificationAllDead(std::function<void()> callback) {
    // Read before the first pass, because curing cells adds to the score. The number of new
    // objects thus depends on the score the player reached alone.
    const int score = ChapterScore();
    float elapsed = 0;
    const auto pass = [&elapsed](MapGridList cells, std::size_t count, void (*change)(MapGrid&)) {
        const float seconds = SecondsForEach(count);
        // Adds the planned duration in advance. For 16 cells, each wait is 1 / 4 second and the
        // pass takes 4 seconds.
        elapsed += seconds * static_cast<float>(cells.size());
        return OneByOne(std::move(cells), seconds, change);
    };

    const MapGridList dead = CellsWhere(&IsDead);
    co_await pass(dead, dead.size(), &Cure);
    // Collected only now, after the cells have been cured. The free cells are likewise collected
    // after the blooming.
    const MapGridList blooming = CellsWhere(&HoldsWhatBlooms);
    co_await pass(blooming, blooming.size(), &Bloom);
    MapGridList free = CellsWhere(&IsFree);
    if (const std::size_t count = SpawnCount(score, free.size()); count > 0) {
        free.resize(std::min(count + 1, free.size()));
        co_await pass(free, count, &Spawn);
    }
    // A short animation gets the longer pause: after one cured cell, `elapsed` is 1, so 2 more
    // seconds follow.
    co_await WaitSeconds(elapsed < 2 ? 2 : 1);
    if (callback) callback();
}
