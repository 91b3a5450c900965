/*
 * Finds room on the board by walking outwards from a cell, ring by ring, and puts new objects
 * there. `WalkSpiral` hands cells to a callback, which either collects them or lets `Fits` test
 * whether an object anchored there has room, so the first hit lies in the nearest ring.
 * `OutPutOneMapObject` builds on this: the object's row decides whether it needs cells, floats
 * freely or becomes a purification power. `SpiralOrder` and `GetDerivativedArea` share
 * `placedGridList`, which the walk appends to without clearing. The counts of empty plots skip the
 * spiral and scan the cell array directly.
 */
#include "map/board/board_placement.h"

#include <algorithm>
#include <optional>

#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/game_state.h"
#include "core/app/is_in.h"
#include "core/player/com_util.h"
#include "engine/base/random.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/land/next_seal.h"
#include "map/objects/map_object.h"
#include "map/reports/data_convert.h"
#include "protocol/messages.h"
#include "ui/animations/anim_mgr.h"
#include "ui/effects/vfx_mgr.h"

namespace {
constexpr int kOneCellObject = 10108;

/// Calls `take` for the cell `at`, then for the unsealed cells around the area, ring by ring. Stops and returns true as
/// soon as `take` returns true.
template <class Take>
bool WalkSpiral(const Array2D<std::shared_ptr<MapGrid>>& map, Point at, Point area, Point size, int radius, Take take) {
    // The start cell is offered even if it is sealed, unlike the cells of the rings, so `take` has
    // to check its state itself.
    if (map.Contains(at) && take(map[at])) return true;
    // A negative radius gives as many rings as the longer side, which reaches the whole board from
    // any start on it: on a 30 by 20 board, 30 rings around (0,0) go past x = 29.
    const int rings = radius >= 0 ? radius : std::max(size.x, size.y);
    for (int k = 0; k < rings; ++k) {
        // Each ring starts one step west of where the last one ended, at its south-west corner.
        // For a 1x1 area, ring 0 takes 1+1+2+2+2 = 8 steps and ring 1 takes 1+3+4+4+4 = 16. For a
        // 2x2 area, ring 0 takes 1+2+3+3+3 = 12.
        const std::pair<Point, int> legs[] = {{Point::west, 1},
                                              {Point::north, 2 * k + area.y},
                                              {Point::east, 2 * k + 1 + area.x},
                                              {Point::south, 2 * k + 1 + area.y},
                                              {Point::west, 2 * k + 1 + area.x}};
        for (const auto& [direction, steps] : legs) {
            for (int step = 0; step < steps; ++step) {
                at = at + direction;
                // Steps outside the map still move `at`, or the ring would lose its shape.
                // `Contains` has to come before the access to `map[at]`.
                const bool isOnMap = map.Contains(at) && at.x < size.x && at.y < size.y;
                if (isOnMap && !map[at]->sealLock && take(map[at])) return true;
            }
        }
    }
    return false;
}

template <class Take>
bool WalkWholeBoard(Point from, Point area, Take take) {
    return WalkSpiral(MapMgr::MapGrids(), from, area, {MapMgr::mapWidth, MapMgr::mapHeight}, -1, take);
}

// Compares coordinates, not pointers. A null list contains nothing, and null entries are skipped.
bool Lists(const MapGridList* list, const MapGrid& cell) {
    return list && std::ranges::any_of(*list, [&](const auto& other) { return other && other->point == cell.point; });
}

using KeyPlace = NextSeal::KeyPlace;

/// Returns true if all cells of an area are cured, have ground, lie outside `reserved` and satisfy `isFree`. Fills
/// `cells` with them.
template <class IsFree>
bool Fits(Point anchor, Point area, const KeyPlace& reserved, MapGridList& cells, IsFree isFree) {
    // The list is reused for one anchor after another, so leftovers of a failed try must go. After
    // a false result it may hold part of an area. After success the anchor is first, which callers
    // rely on when they take `front()`.
    cells.clear();
    for (int i = 0; i < area.x; ++i) {
        for (int j = 0; j < area.y; ++j) {
            MapGrid* cell = MapMgr::GetMapGridData(anchor + Point(i, j));
            if (!cell || !cell->vegetation || !cell->IsCured()) return false;
            if (reserved.Overlaps(cell->point, {1, 1}) || !isFree(*cell)) return false;
            cells.push_back(cell->shared_from_this());
        }
    }
    return true;
}

/// Returns the cell of the nearest object on cured land with the same id, or else of any with the same type. Returns
/// `start` or (0,0) if there is none.
Point StartAtEqual(Point start, const MapObjectData& row) {
    const MapMgr::Objects* equals = MapMgr::GetMapObjectEntityListByID(row.id);
    if (equals && !equals->empty()) {
        std::optional<Point> nearest;
        const auto distance = [&](Point to) {
            return Distance(MapMgr::GetWorldPosByPoint(start), MapMgr::GetWorldPosByPoint(to));
        };
        for (const MapObject* equal : *equals) {
            const MapGridList& cells = equal->StaticMapGridList();
            if (cells.empty() || !cells.front()->IsCured()) continue;
            if (!nearest || distance(cells.front()->point) < distance(*nearest)) nearest = cells.front()->point;
        }
        if (nearest) return *nearest;
        // Objects with this id exist, but none on cured land. The start is dropped for (0,0),
        // which is returned unless an object of the same type turns up. With no object of this id
        // at all, the original start is kept as the fallback.
        start = Point::zero;
    }
    const MapObject* relative = MapMgr::GetMapObjectEntityByType(row.objectType);
    return relative ? relative->StaticPos() : start;
}

// Returns true on success, the opposite of `OutPutOneMapObject`.
bool OutPutOnCells(Vec3 from, const MapObjectData& data, int remainAmount) {
    MapGridList cells;
    if (!MapMgr::GetPlacableGrids(from, data, nullptr, cells)) return false;
    MapObject* object = MapMgr::AddMapObjectOnGrid(cells.front()->point, data.id);
    if (!object) return false;
    if (data.id == MapObject::OBJECT_ID_SPILLING_COIN || data.id == MapObject::OBJECT_ID_SPILLING_STONE) {
        object->SetRemain_amount(remainAmount);
        object->ShowMapObjectTip(SenceTipEnum::TextAndIcon);
    }
    VFXMgr::PlaySynthesisVFX(from + kMiddleOfObject);
    AnimMgr::PlayMoveAnimation(*object, from, object->Object().Position(), 0.3f);
    DataConvert::currentAddMapObject = object;
    return true;
}

void OutPutFloating(Vec3 at, int id) {
    constexpr float kJitter = 0.1f;
    MapObject& object = MapMgr::CreateMapObject(id, -1);
    object.Object().SetName("object" + std::to_string(id));
    // The random offset of up to 0.1 on both axes keeps objects from the same source from lying
    // exactly on top of each other.
    object.Object().SetPosition(at + Vec3(RandomFloat(-kJitter, kJitter), RandomFloat(-kJitter, kJitter)));
    if (object.IsMonster() && IsIn(GameState::MainSceneMode)) {
        DataConvert::AddMonsterToServer(object);
    }
}

bool IsEmptyPlot(const MapGrid& cell) {
    return cell.IsCured() && !cell.entity;
}
}  // namespace

// Scratch list shared by all searches. Whoever fills it through `SpiralOrder` has to clear it
// first, and the next `GetDerivativedArea` overwrites it.
MapGridList& BoardPlacement::placedGridList() {
    static auto* list = new MapGridList;
    return *list;
}

void BoardPlacement::SpiralOrder(const Array2D<std::shared_ptr<MapGrid>>& map, Point point, Point area, int width,
                                 int height, int radius) {
    WalkSpiral(map, point, area, {width, height}, radius, [](const auto& cell) {
        placedGridList().push_back(cell);
        return false;
    });
}

bool BoardPlacement::GetPlacableGrids(Point point, const MapObjectData& mapObjectData, const MapGridList* ignoreList,
                                      MapGridList& mapList, bool toTheSame, bool, const MapGridList* _mapGridList) {
    // The number of rings is measured from a start on the board. From (80,0) on a 30 by 30 board,
    // 30 rings would end at x = 50 and miss every cell.
    if (!MapMgr::IsInBouds(point)) point = Point::zero;
    if (toTheSame) point = StartAtEqual(point, mapObjectData);
    const Point area = MapMgr::AreaOf(mapObjectData);
    const KeyPlace reserved = NextSeal::CurrentKeyPlace();
    const auto isFree = [&](const MapGrid& cell) {
        // `ignoreList` wins over `_mapGridList`: a cell in both is not free.
        return (!cell.entity || Lists(_mapGridList, cell)) && !Lists(ignoreList, cell);
    };
    const auto fits = [&](const auto& anchor) { return Fits(anchor->point, area, reserved, mapList, isFree); };
    return WalkWholeBoard(point, area, fits);
}

bool BoardPlacement::GetPlacableGrids(Vec3 targetPos, const MapObjectData& gridData, const MapGridList* ignoreList,
                                      MapGridList& mapList, bool toTheSame) {
    return GetPlacableGrids(MapMgr::GetPointByWorldPos(targetPos), gridData, ignoreList, mapList, toTheSame);
}

// The whole new object must lie within reach, not just its anchor. Around a 1x1 producer, radius 1
// gives a 3x3 block in which any 2x2 area would cover the occupied centre, so a 2x2 object needs
// radius 2. `mapList` must not be `placedGridList`, because `Fits` clears it while that list is
// being iterated.
bool BoardPlacement::GetDerivativedArea(Point point, Point selfArea, Point area, int radius, MapGridList& mapList) {
    MapGridList& inReach = placedGridList();
    inReach.clear();
    SpiralOrder(MapMgr::MapGrids(), point, selfArea, MapMgr::mapWidth, MapMgr::mapHeight, radius);
    const KeyPlace reserved = NextSeal::CurrentKeyPlace();
    const auto isFree = [&](const MapGrid& cell) { return !cell.entity && Lists(&inReach, cell); };
    return std::ranges::any_of(
        inReach, [&](const auto& anchor) { return Fits(anchor->point, area, reserved, mapList, isFree); });
}

MapGridList BoardPlacement::GetUnLockButDeadMapGrids(Point point) {
    MapGridList dead;
    WalkWholeBoard(point, Point::one, [&](const auto& cell) {
        if (cell->Status() == MapGridState::UnlockButDead) dead.push_back(cell);
        // Ends the walk at the third dead cell; with fewer on the board, the walk runs to its end.
        return dead.size() == 3;
    });
    return dead;
}

bool BoardPlacement::OutPutOneMapObject(Vec3 worldPostion, const MapObjectData& data, int remainAmount,
                                        PurificationPowerSourceType type) {
    // Reset first, so that after a floating object or a failure the caller does not find the
    // object of an earlier call.
    DataConvert::currentAddMapObject = nullptr;
    if (!data.detachGrid) return !OutPutOnCells(worldPostion, data, remainAmount);
    if (data.objectType != ComUtil::Item_Type_LifeEffect) {
        OutPutFloating(worldPostion, data.id);
    } else if (const auto power = TableDataMgr::GetSingleLifePowerData(data.id)) {
        MapMgr::CreatPurificationPowerLogic(MapMgr::GetPointByWorldPos(worldPostion), worldPostion, data.id,
                                            GameProto::MATERIAL_EXP, GameProto::ECMT_CLICK_THE_BALL_OF_LIFE, type,
                                            power->value);
    }
    return false;
}

// Runs the real search, so cells without ground or within the reserved key place do not count. It
// can therefore return false while `GetEmptyPlotCount` is above 0.
bool BoardPlacement::HasEmptyPlot() {
    const auto probe = TableDataMgr::GetSingleMapObjectData(kOneCellObject);
    MapGridList cells;
    return probe && GetPlacableGrids(Vec3(), *probe, nullptr, cells);
}

int BoardPlacement::GetEmptyPlotCount() {
    const bool needsGround = IsIn(GameState::MountainsSeas);
    return static_cast<int>(std::ranges::count_if(MapMgr::MapGrids(), [&](const auto& cell) {
        return IsEmptyPlot(*cell) && (cell->vegetation || !needsGround);
    }));
}

// Does not look at the ground in any mode, so in `MountainsSeas` the list can be longer than
// `GetEmptyPlotCount`.
std::vector<Point> BoardPlacement::GetEnptyPlotList() {
    std::vector<Point> points;
    for (const auto& cell : MapMgr::MapGrids()) {
        if (IsEmptyPlot(*cell)) points.push_back(cell->point);
    }
    return points;
}
