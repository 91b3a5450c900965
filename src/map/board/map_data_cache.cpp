/*
 * Places the saved cells in a grid by their own coordinates. If two records name the same place,
 * the later one wins.
 */
#include "map/board/map_data_cache.h"

#include "core/debug.h"

void MapDataCache::Init() {
    if (playerDataList.empty()) return;
    mapDataArray = {width, height};
    for (const auto& cell : playerDataList) {
        const Point point(cell->x, cell->y);
        if (mapDataArray.Contains(point)) {
            mapDataArray[point] = cell;
        } else {
            Debug::LogError("A saved cell lies outside its map: " + point.ToString());
        }
    }
}
