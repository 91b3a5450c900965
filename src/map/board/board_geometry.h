#pragma once

#include "core/basics/point.h"
#include "map/board/map_grid_list.h"

class MapObject;
struct MapObjectData;

/// Converts between cells and world positions. The position of a cell is the lower corner of its diamond.
class BoardGeometry {
public:
    static Vec3 GetWorldPosByPoint(Point point);  ///< same as the next function, but with twice the z
    static Vec3 GetWorldPosByPoint(int x, int y);
    static Vec3 GetWorldPosByPointCenter(Point point);
    static Vec3 GetWorldPosCenterByPointCenter(const MapGridList& cells);
    static Point GetPointByWorldPos(Vec3 position);
    /// Returns the visual centre of an object, for effects and tips.
    static Vec3 GetSpatialPostion(const MapObject& mapObject);
    static Vec3 GetSpatialPostion(Vec3 postion, Point area);
    /// Width and height in cells; 1 x 1 if the row gives no size.
    static Point AreaOf(const MapObjectData& row);

    static bool IsInBouds(Point point);
    /// Returns null outside the map, or if no map is loaded.
    static MapGrid* GetMapGridData(Point point);
    static MapGrid* GetMapGridData(int x, int y) { return GetMapGridData(Point(x, y)); }
    static MapGrid* GetMapGridData(Vec3 position);
    /// Both functions return the cells of the area that are on the map. The first one logs an error if any are missing.
    static MapGridList GetMapGridDatas(Point point, Point area);
    static MapGridList GetContainMapGridDatas(Point point, Point area);
};
