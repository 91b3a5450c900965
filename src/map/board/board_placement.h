#pragma once

#include <vector>

#include "core/basics/array_2d.h"
#include "map/board/map_grid_list.h"

struct MapObjectData;
enum class PurificationPowerSourceType : int;

/// Finds free cells by searching outwards from a cell in a square spiral.
class BoardPlacement {
public:
    /// Appends the cell at `point` and the unsealed cells around the area to `placedGridList`. A negative radius covers
    /// the whole map.
    static void SpiralOrder(const Array2D<std::shared_ptr<MapGrid>>& map, Point point, Point area, int width,
                            int height, int radius);
    static MapGridList& placedGridList();

    /// Finds the nearest cured cells with room for an object, and puts them into `mapList`, the anchor first. Cells in
    /// `ignoreList` are not used. Cells in `_mapGridList` count as free. If `toTheSame` is true, the search starts at
    /// the nearest object of the same kind.
    static bool GetPlacableGrids(Point point, const MapObjectData& mapObjectData, const MapGridList* ignoreList,
                                 MapGridList& mapList, bool toTheSame = false, bool isDuringMerge = false,
                                 const MapGridList* _mapGridList = nullptr);
    static bool GetPlacableGrids(Vec3 targetPos, const MapObjectData& gridData, const MapGridList* ignoreList,
                                 MapGridList& mapList, bool toTheSame = false);
    /// Finds room for a new object within `radius` of the object that produces it.
    static bool GetDerivativedArea(Point point, Point selfArea, Point area, int radius, MapGridList& mapList);
    /// Returns up to three dead cells, those nearest to `point` first.
    static MapGridList GetUnLockButDeadMapGrids(Point point);

    /// Creates an object near a position. Returns true if there is no room, and false on success. If the object stands
    /// on cells, it is stored in `DataConvert::currentAddMapObject`.
    static bool OutPutOneMapObject(Vec3 worldPostion, const MapObjectData& data, int remainAmount,
                                   PurificationPowerSourceType type);

    static bool HasEmptyPlot();
    static int GetEmptyPlotCount();
    static std::vector<Point> GetEnptyPlotList();
};
