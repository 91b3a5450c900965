#pragma once

#include <vector>

#include "core/basics/array_2d.h"
#include "map/board/map_grid_list.h"

struct MapObjectData;
enum class PurificationPowerSourceType : int;

/// Finds room on the board, walking outwards from a cell in a square spiral.
class BoardPlacement {
public:
    /// Appends the unsealed cells around an area to `placedGridList`; a radius below 0 covers the map.
    static void SpiralOrder(const Array2D<std::shared_ptr<MapGrid>>& map, Point point, Point area, int width,
                            int height, int radius);
    static MapGridList& placedGridList();

    /// The nearest free cured cells for an object, its anchor first. `toTheSame` starts at the nearest of its kind;
    /// the cells of `_mapGridList` are about to be vacated and count as free.
    static bool GetPlacableGrids(Point point, const MapObjectData& mapObjectData, const MapGridList* ignoreList,
                                 MapGridList& mapList, bool toTheSame = false, bool isDuringMerge = false,
                                 const MapGridList* _mapGridList = nullptr);
    static bool GetPlacableGrids(Vec3 targetPos, const MapObjectData& gridData, const MapGridList* ignoreList,
                                 MapGridList& mapList, bool toTheSame = false);
    /// Room that lies wholly within a radius around a spawner.
    static bool GetDerivativedArea(Point point, Point selfArea, Point area, int radius, MapGridList& mapList);
    /// The dead cells nearest to a point, at most three.
    static MapGridList GetUnLockButDeadMapGrids(Point point);

    /// True: there was no room and nothing was made. An object on cells is left in `DataConvert::currentAddMapObject`.
    static bool OutPutOneMapObject(Vec3 worldPostion, const MapObjectData& data, int remainAmount,
                                   PurificationPowerSourceType type);

    static bool HasEmptyPlot();
    static int GetEmptyPlotCount();
    static std::vector<Point> GetEnptyPlotList();
};
