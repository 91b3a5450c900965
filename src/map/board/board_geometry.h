#pragma once

#include "core/basics/point.h"
#include "map/board/map_grid_list.h"

class MapObject;
struct MapObjectData;

/// Between cells and places in the world. A cell's place is the lower corner of its diamond.
class BoardGeometry {
public:
    static Vec3 GetWorldPosByPoint(Point point);  ///< twice as far back as the next
    static Vec3 GetWorldPosByPoint(int x, int y);
    static Vec3 GetWorldPosByPointCenter(Point point);
    static Vec3 GetWorldPosCenterByPointCenter(const MapGridList& cells);
    static Point GetPointByWorldPos(Vec3 position);
    /// The middle of an object as the player sees it, for effects and tips.
    static Vec3 GetSpatialPostion(const MapObject& mapObject);
    static Vec3 GetSpatialPostion(Vec3 postion, Point area);
    /// Width and height in cells; one cell for a row that names none.
    static Point AreaOf(const MapObjectData& row);

    static bool IsInBouds(Point point);
    /// Null off the map and while there is none.
    static MapGrid* GetMapGridData(Point point);
    static MapGrid* GetMapGridData(int x, int y) { return GetMapGridData(Point(x, y)); }
    static MapGrid* GetMapGridData(Vec3 position);
    /// The cells of an area that lie on the map; the first takes any other for an error.
    static MapGridList GetMapGridDatas(Point point, Point area);
    static MapGridList GetContainMapGridDatas(Point point, Point area);
};
