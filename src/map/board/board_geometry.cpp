/*
 * Converts between the cells of a diamond grid and world positions, and collects the cells of an
 * area. While a tile layer is bound, it does the basic conversion in both directions; otherwise
 * the formulas here do. The centre functions add offsets to that result. Lookups of cells end in
 * `GetMapGridData`, so a place off the map becomes null or is left out.
 */
#include "map/board/board_geometry.h"

#include <algorithm>

#include "config/rows/map_rows.h"
#include "engine/base/debug.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "map/tilemap/tile_map.h"

namespace {
constexpr float kHalfWidth = MapMgr::MAP_GRID_WIDTH / 2, kHalfHeight = MapMgr::MAP_GRID_HEIGHT / 2;
constexpr float kDepthPerStep = 0.01f;
}  // namespace

// The next two functions also work while no board is loaded.

Vec3 BoardGeometry::GetWorldPosByPoint(int x, int y) {
    if (const TileMap* layer = MapMgr::entityMap.Get()) return layer->Coordinate2WorldPosition(Point(x, y));
    // Cell (3, 1) lies two half widths to the right and four half heights up, with a z of 0.04.
    const auto across = static_cast<float>(x - y), up = static_cast<float>(x + y);
    return {across * kHalfWidth, up * kHalfHeight, up * kDepthPerStep};
}

Point BoardGeometry::GetPointByWorldPos(Vec3 position) {
    if (const TileMap* layer = MapMgr::entityMap.Get()) return layer->WorldPosition2Coordinate(position);
    // Reverses the formula above. The corner of cell (3, 1) gives `across` 1 and `up` 2, hence (3,
    // 1) again. Rounding down assigns the places inside a diamond to its cell.
    const float across = position.x / MapMgr::MAP_GRID_WIDTH, up = position.y / MapMgr::MAP_GRID_HEIGHT;
    return Point::Floor(Vec2{up + across, up - across});
}

Vec3 BoardGeometry::GetWorldPosByPoint(Point point) {
    return GetWorldPosByPoint(point.x, point.y) + Vec3(0, 0, static_cast<float>(point.x + point.y) * kDepthPerStep);
}

Vec3 BoardGeometry::GetWorldPosByPointCenter(Point point) {
    return GetWorldPosByPoint(point) + Vec3(0, kHalfHeight);
}

Vec3 BoardGeometry::GetWorldPosCenterByPointCenter(const MapGridList& cells) {
    Vec3 sum;
    for (const auto& cell : cells) sum += GetWorldPosByPointCenter(cell->point);
    // An empty list gives the origin instead of a division by zero.
    return cells.empty() ? sum : sum / static_cast<float>(cells.size());
}

Vec3 BoardGeometry::GetSpatialPostion(Vec3 postion, Point area) {
    constexpr std::pair<Point, Vec3> kMiddles[] = {
        {{1, 1}, {0, 0.75f}}, {{2, 1}, {0.75f, 1.2f}}, {{1, 2}, {-1.46f, 0.75f}}, {{2, 2}, {0, 1.5f}}};
    for (const auto& [size, middle] : kMiddles) {
        if (size == area) return postion + middle;
    }
    // Other sizes get no offset.
    return postion;
}

Vec3 BoardGeometry::GetSpatialPostion(const MapObject& mapObject) {
    const Vec3 place = mapObject.Object().Position();
    if (!mapObject.BasicData() || mapObject.BasicData()->area.size() < 2) return place;
    const Point area(mapObject.BasicData()->area[0], mapObject.BasicData()->area[1]);
    // The offset for 3 x 3 exists only here; the overload that takes a size would return the place
    // unchanged.
    return area == Point(3, 3) ? place + Vec3(0, 2.14f) : GetSpatialPostion(place, area);
}

Point BoardGeometry::AreaOf(const MapObjectData& row) {
    // Sizes below 1 count as 1, so an area is never empty: a row with 0 and 2 gives 1 x 2.
    return row.area.size() < 2 ? Point::one : Point(std::max(row.area[0], 1), std::max(row.area[1], 1));
}

// --- cells

bool BoardGeometry::IsInBouds(Point point) {
    return point.x >= 0 && point.y >= 0 && point.x < MapMgr::mapWidth && point.y < MapMgr::mapHeight;
}

MapGrid* BoardGeometry::GetMapGridData(Point point) {
    const auto& cells = MapMgr::MapGrids();
    // Asks the array itself rather than the map's width and height, so that the empty array of an
    // unloaded map gives null.
    return cells.Contains(point) ? cells[point].get() : nullptr;
}

MapGrid* BoardGeometry::GetMapGridData(Vec3 position) {
    return GetMapGridData(GetPointByWorldPos(position));
}

MapGridList BoardGeometry::GetContainMapGridDatas(Point point, Point area) {
    MapGridList list;
    for (int i = 0; i < area.x; ++i) {
        for (int j = 0; j < area.y; ++j) {
            if (GetMapGridData(point + Point(i, j))) list.push_back(MapMgr::MapGrids()[point + Point(i, j)]);
        }
    }
    return list;
}

MapGridList BoardGeometry::GetMapGridDatas(Point point, Point area) {
    MapGridList list = GetContainMapGridDatas(point, area);
    // Logs once for each missing cell: a 2 x 2 area with three cells on the map gives one error.
    for (auto missing = area.x * area.y - std::ssize(list); missing > 0; --missing) {
        Debug::LogErrorFormat("A cell of the area at x:{0} y:{1} lies off the map", point.x, point.y);
    }
    return list;
}
