// The part of `GlobalVariable` that finds targets on the board.

#include <algorithm>
#include <cmath>

#include "config/rows/map_rows.h"
#include "core/app/global_variable.h"
#include "engine/base/random.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"

MapObject* GlobalVariable::FindMonsterAttack() {
    return MapMgr::GetEnemyInstance();
}

// Draws a random unlocked but dead cell, favouring near cells and low land ids; null if there are
// none.
std::shared_ptr<MapGrid> GlobalVariable::FindDeadLandGrid(Point startPoint) {
    const auto cells = MapMgr::GetUnLockButDeadMapGrids(startPoint);
    if (cells.empty()) return nullptr;
    const Vec2 start = MapMgr::GetWorldPosByPoint(startPoint).XY();
    std::vector<float> distances, weights;
    for (const auto& cell : cells) distances.push_back(Distance(MapMgr::GetWorldPosByPoint(cell->point).XY(), start));
    // Rounding lowers the greatest distance by at most 0.5, so adding 1 keeps every weight
    // positive, even that of the farthest cell.
    const float reach = std::nearbyint(std::ranges::max(distances)) + 1;
    float sum = 0;
    for (std::size_t i = 0; i < cells.size(); ++i) {
        // Cells without land data count as level 1, and ids below 1 are raised to avoid dividing
        // by zero. With reach 4, distance 1 and id 2, the weight is 3 / 4 = 0.75.
        const float level = cells[i]->deadLandData ? static_cast<float>(std::max(cells[i]->deadLandData->id, 1)) : 1;
        sum += weights.emplace_back((reach - distances[i]) / (level * level));
    }
    const float draw = RandomFloat(0, sum);
    float passed = 0;
    for (std::size_t i = 0; i < cells.size(); ++i) {
        if ((passed += weights[i]) >= draw) return cells[i];
    }
    return cells.front();
}
