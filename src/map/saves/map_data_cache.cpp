/*
 * Derives a cell's state from its saved numbers and prepares a loaded list of cells for lookup by
 * position. `Init` drops null entries, replaces an impossible size, drops cells outside the board
 * and only then fills the grid.
 */
#include "map/saves/map_data_cache.h"

#include <algorithm>

#include "engine/base/debug.h"
#include "map/board/map_grid.h"

namespace {
/// Corrects an impossible map size: sets it to the area that the cells cover.
void MendSize(MapDataCache& map) {
    Debug::LogErrorFormat("A map cannot measure {0} by {1} cells", map.width, map.height);
    // Grows from 1 by 1: cells at (0, 0) and (4, 2) give 5 by 3.
    map.width = map.height = 1;
    for (const auto& cell : map.playerDataList) {
        if (std::min(cell->x, cell->y) < 0 || std::max(cell->x, cell->y) >= MapDataCache::kLongestSide) continue;
        map.width = std::max(map.width, cell->x + 1);
        map.height = std::max(map.height, cell->y + 1);
    }
}
}  // namespace

MapGridState StateOf(int sealLockId, int terrain, int deadLevel) {
    // The seal is tested first, so a cell that is both sealed and dead counts as locked.
    if (sealLockId != 0 || terrain == 0) return MapGridState::Locked;
    if (deadLevel != 0) return MapGridState::UnlockButDead;
    // bridges are locked, because nothing can stand on them
    return terrain == kBridge ? MapGridState::Locked : MapGridState::UnlockAndCured;
}

void MapDataCache::Init() {
    std::erase(playerDataList, nullptr);
    if (playerDataList.empty()) return;
    if (!HasSoundSize()) MendSize(*this);
    mapDataArray = {width, height};
    std::erase_if(playerDataList, [this](const auto& cell) {
        const Point point(cell->x, cell->y);
        const bool isOutside = !mapDataArray.Contains(point);
        if (isOutside) Debug::LogError("A saved cell lies outside its map: " + point.ToString());
        return isOutside;
    });
    // If two cells share a position, the later one in the list wins.
    for (const auto& cell : playerDataList) mapDataArray[{cell->x, cell->y}] = cell;
}
