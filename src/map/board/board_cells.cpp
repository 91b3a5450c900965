/*
 * Keeps two records in step: the `entity` of each cell and the `StaticMapGridList` of each object.
 * Placing, lifting and removing go through `Cover` and `Uncover`, and changes of saved objects are
 * passed on to `SaveInTime` and sometimes to `LocalCache`. A move is a lift followed by a
 * placement. A new object on the grid starts as a tile: the tile is set first, and the object is
 * then read from the cell. The functions at the end only test places and leave the board as it is.
 */
#include "map/board/board_cells.h"

#include "config/rows/map_rows.h"
#include "core/app/game_state.h"
#include "core/app/global_variable.h"
#include "core/app/is_in.h"
#include "engine/base/debug.h"
#include "map/board/map_grid.h"
#include "map/board/map_kind.h"
#include "map/board/map_mgr.h"
#include "map/creatures/focus_collect.h"
#include "map/creatures/monster_mgr.h"
#include "map/objects/map_object.h"
#include "map/saves/save_in_time.h"
#include "map/tilemap/tile_map.h"
#include "map/tilemap/tile_scene_object_renderer.h"
#include "storage/local_cache.h"
#include "ui/animations/anim_mgr.h"

constinit int BoardCells::mapWidth = MapMgr::MAP_WIDTH, BoardCells::mapHeight = MapMgr::MAP_HEIGHT;
constinit Event<void(MapObject&)> BoardCells::Event_AddEntityToMap;

namespace {
constexpr std::string_view kNoSuchCell = "格子内并不包含这个需要移除的物体";

// Enters the object into the cells from its anchor towards higher x and y: anchor (4, 7) with area
// 2 x 1 takes (4, 7) and (5, 7). Cells off the map are logged and skipped, so the object's list
// can be shorter than its area. The list is only appended to, so the caller must empty it first.
void Cover(MapObject& entity, Point anchor) {
    const Point area = entity.Area();
    for (int i = 0; i < area.x; ++i) {
        for (int j = 0; j < area.y; ++j) {
            MapGrid* cell = MapMgr::GetMapGridData(anchor + Point(i, j));
            if (!cell) {
                Debug::LogErrorFormat("你所给出的格子并不再地图范围内 ---- 》》》》》出现问题了{0}--{1}",
                                      MapMgr::mapWidth, MapMgr::mapHeight);
                continue;
            }
            cell->entity = &entity;
            entity.StaticMapGridList().push_back(cell->shared_from_this());
            MapMgr::entityRenderer->ChangeTileMap(cell->point.x, cell->point.y, &entity.Object());
        }
    }
}

/// Frees the object's cells, except those that other objects have taken since it was lifted.
void Uncover(MapObject& entity) {
    for (const auto& cell : entity.StaticMapGridList()) {
        if (cell->entity != &entity) continue;
        cell->entity = nullptr;
        if (MapMgr::entityRenderer) MapMgr::entityRenderer->ChangeTileMap(cell->point.x, cell->point.y, nullptr);
    }
}

/// Saves that the object has left its cell, unless another object is anchored there by now.
void SaveDeparture(const MapObject& entity, bool alsoInCache) {
    const Point anchor = entity.StaticPos();
    const MapGrid* cell = MapMgr::GetMapGridData(anchor);
    const MapObject* holder = cell ? cell->entity : nullptr;
    // It is not enough that another object covers this cell. If that object is anchored elsewhere,
    // its record is kept under its own anchor, and the record here must still be emptied.
    if (!entity.BasicData() || (holder && holder != &entity && holder->StaticPos() == anchor)) return;
    SaveInTime::UpdateMapObjectTable(anchor, nullptr);
    if (alsoInCache) LocalCache::RecordDirtyMapObject(anchor, nullptr);
}
}  // namespace

Array2D<std::shared_ptr<MapGrid>>& BoardCells::MapGrids() {
    // Created on first use and never destroyed, so no cell is torn down when the program exits.
    static auto* grids = new Array2D<std::shared_ptr<MapGrid>>;
    return *grids;
}

// --- putting objects on cells, and taking them off

MapObject& BoardCells::SetMapObjectEntity(Point point, MapObject& entity) {
    // Free the old cells before taking the new ones, because the two areas may overlap. The list
    // is cleared only afterwards, since `Uncover` reads it.
    Uncover(entity);
    entity.StaticMapGridList().clear();
    // Only the anchor is tested here; `Cover` deals with the other cells of the area.
    if (MapMgr::GetMapGridData(point)) {
        Cover(entity, point);
    } else {
        entity.Object().SetParent(nullptr, Keep::World);
        Debug::Log("There is no cell " + point.ToString() + " to put an object on");
    }
    SetMapObjectToNormolPostion(entity, point);
    if (!entity.BasicData()) return entity;  // bridges have no row in the object table, and are not saved
    entity.Object().SetName(TileSceneObjectRenderer::NameOfCellObject(point, std::to_string(entity.Id())));
    SaveInTime::UpdateMapObjectTable(point, &entity);
    if (IsIn(GameState::MainSceneMode)) LocalCache::RecordDirtyMapObject(point, &entity);
    if (!MapMgr::isMapInitializeLoading) MapKind::Current().Placed(entity);
    return entity;
}

void BoardCells::SetMapObjectToNormolPostion(MapObject& entity, Point point) {
    entity.SetStaticPos(point);
    entity.Object().SetLocalPosition(MapMgr::GetWorldPosByPoint(point.x, point.y));
    // The drawing order follows the centre of the object, not its anchor, which matters for
    // objects larger than one cell.
    const Vec2 center = entity.CenterPos();
    MapMgr::entityRenderer->ReOrder(center.x, center.y, entity.Object());
}

void BoardCells::TakeOutMapObjectEntity(MapObject& entity) {
    if (!MapMgr::GetMapGridData(entity.StaticPos())) return Debug::Log(kNoSuchCell);
    SaveDeparture(entity, IsIn(GameState::MainSceneMode));
    MapMgr::entityRenderer->SetSortingMethodOrder(entity.Object(), "ObjectEffect");
    Uncover(entity);
}

void BoardCells::TakeOutMapObjectEntity(MapGrid& mapGrid) {
    if (!mapGrid.entity) return Debug::Log(kNoSuchCell);
    TakeOutMapObjectEntity(*mapGrid.entity);
}

void BoardCells::RemoveMapObjectEntity(MapObject& entity) {
    // This register is keyed by the object, so its entry must go before the object returns to a
    // pool.
    if (FocusCollect::showCollectingSpriteDict().contains(&entity)) {
        FocusCollect::Event_RemoveOneCollectingSprite(entity);
    }
    entity.Object().SetLocalScale({1, 1, 1});
    // Saving needs the anchor and freeing needs the cell list, so both happen before the object is
    // given back.
    SaveDeparture(entity, MapKind::Current().IsGarden());
    Uncover(entity);
    entity.StaticMapGridList().clear();
    if (!entity.BasicData()) return MapMgr::RecyleTerrainFurlToPool(entity);
    if (entity.IsMonster()) MonsterMgr::RemoveMonsterLineUpdateData(entity);
    MapMgr::RecycleEntityMapObject(entity);
}

void BoardCells::RemoveMapObjectEntity(Point point) {
    const MapGrid* cell = MapMgr::GetMapGridData(point);
    if (!cell || !cell->entity) return Debug::Log("There is nothing to remove at " + point.ToString());
    RemoveMapObjectEntity(*cell->entity);
}

MapObject& BoardCells::MoveMapObject(Point point, MapObject& entity) {
    // Read this before the placement overwrites it, because the slide starts here.
    const Vec3 from = entity.Object().Position();
    // The lift is needed for saving: `SetMapObjectEntity` frees the old cells by itself, but does
    // not record that the old anchor is now empty.
    TakeOutMapObjectEntity(entity);
    SetMapObjectEntity(point, entity);
    AnimMgr::PlayMoveAnimation(entity, from, entity.Object().Position(), 0.3f);
    return entity;
}

// --- new objects

MapObject* BoardCells::AddMapObjectOnGrid(Point point, int entityId) {
    // The cell and the tile are both checked before anything is changed, so these failures leave
    // the board as it was.
    MapGrid* cell = MapMgr::GetMapGridData(point);
    if (!cell) {
        Debug::Log(kNoSuchCell);
        return nullptr;
    }
    TilePtr tile = MapMgr::ObjectTile(entityId);
    if (!tile) {
        Debug::LogError("需要制作预设以及simpleTile" + std::to_string(entityId));
        return nullptr;
    }
    cell->entityId = entityId;
    // Pass `false` to redraw only this cell. Redrawing equal neighbours would replace their objects.
    MapMgr::entityMap->SetTileAt(point.x, point.y, std::move(tile), false);
    // The object comes into being through the tile, so it is picked up from the cell. If the cell
    // is still empty, the steps below are skipped and no event is raised.
    MapObject* entity = cell->entity;
    if (!entity) return nullptr;
    if (!entity->IsFloatingObject()) entity->InitializeExtraGameData();
    MapKind::Current().ObjectAdded();
    MapMgr::AddAutoMergeEntity(*entity);
    MapMgr::RecordMapObjectWhenGameProcess(*entity);
    // Raised last, so that listeners meet an object that is already registered for merging and
    // recorded.
    Event_AddEntityToMap(*entity);
    return entity;
}

MapObject* BoardCells::AddMapObjectOnGrid(Point point, const MapObject& mapObject) {
    return AddMapObjectOnGrid(point, mapObject.Id());
}

MapObject& BoardCells::AddMapObjectOnPosition(Point point, int entityId) {
    return AddMapObjectOnPosition(MapMgr::GetWorldPosByPoint(point.x, point.y), entityId);
}

MapObject& BoardCells::AddMapObjectOnPosition(Vec3 pos, int entityId) {
    MapObject& object = MapMgr::CreateMapObject(entityId, -1);
    object.Object().SetLocalPosition(pos);
    Event_AddEntityToMap(object);
    return object;
}

// --- where a dragged object may be

bool BoardCells::IsLegalMovement(Point point, Point area, MapGridList& list) {
    for (int i = 0; i < area.x; ++i) {
        for (int j = 0; j < area.y; ++j) {
            MapGrid* cell = MapMgr::GetMapGridData(point + Point(i, j));
            if (!cell || cell->Status() == MapGridState::Locked || cell->sealLock || !cell->vegetation) return false;
            list.push_back(cell->shared_from_this());
        }
    }
    return true;
}

bool BoardCells::IsLegalMovementOptimization(Point inputPoint, Point stayChange, Point area, MapGridList& list) {
    // Gives the sign of the difference: 1, 0 or -1. With `stayChange` (5, 5) and `inputPoint` (8,
    // 3) the places tried are (6, 5), (5, 4) and (5, 5), so x goes before y and the area never
    // moves diagonally.
    const auto towards = [](int to, int from) { return (to > from) - (to < from); };
    const Point alongX(towards(inputPoint.x, stayChange.x), 0), alongY(0, towards(inputPoint.y, stayChange.y));
    for (const Point step : {alongX, alongY, Point::zero}) {
        // `IsLegalMovement` appends, and a failed try leaves some cells behind, so each try starts
        // with an empty list.
        list.clear();
        if (IsLegalMovement(stayChange + step, area, list)) return true;
    }
    return false;
}

bool BoardCells::CheckAreaIntheBoundary(Point point, Point area) {
    // The area includes its anchor cell, hence the subtraction: `point` (3, 3) with area 2 x 2
    // tests (4, 4).
    return MapMgr::IsInBouds(point + area - Point::one);
}
