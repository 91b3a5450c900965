#pragma once

#include "core/basics/array_2d.h"
#include "engine/base/event.h"
#include "map/board/map_grid_list.h"

class MapObject;

/// The cells, and how objects get on and off them: cell, object and layer always agree afterwards. Telling the server
/// is up to the caller.
class BoardCells {
public:
    /// Empty before the first map and between two of them; otherwise every entry is a cell.
    static Array2D<std::shared_ptr<MapGrid>>& MapGrids();
    static constinit int mapWidth, mapHeight;

    static constinit Event<void(MapObject&)> Event_AddEntityToMap;

    /// Whatever stood there must have been lifted or removed.
    static MapObject& SetMapObjectEntity(Point point, MapObject& entity);
    static MapObject& SetMapObjectEntity(int x, int y, MapObject& entity) { return SetMapObjectEntity({x, y}, entity); }
    /// Anchor, place and drawing order, but no cells.
    static void SetMapObjectToNormolPostion(MapObject& entity, Point point);
    /// Frees its cells and draws it above the board; it still lists them.
    static void TakeOutMapObjectEntity(MapObject& entity);
    static void TakeOutMapObjectEntity(MapGrid& mapGrid);
    /// For good.
    static void RemoveMapObjectEntity(MapObject& entity);
    static void RemoveMapObjectEntity(Point point);
    static void RemoveMapObjectEntity(int x, int y) { RemoveMapObjectEntity(Point(x, y)); }
    /// The object is there at once and is seen to glide.
    static MapObject& MoveMapObject(Point point, MapObject& entity);

    /// A new object where the caller has found room for it; null without such a cell or id.
    static MapObject* AddMapObjectOnGrid(Point point, int entityId);
    static MapObject* AddMapObjectOnGrid(Point point, const MapObject& mapObject);
    /// A new object on no cell.
    static MapObject& AddMapObjectOnPosition(Point point, int entityId);
    static MapObject& AddMapObjectOnPosition(Vec3 pos, int entityId);

    /// All cells have ground and none is locked; they may be dead or taken. Those that pass are appended.
    static bool IsLegalMovement(Point point, Point area, MapGridList& list);
    /// The cells of a legal place one step from `stayChange` towards `inputPoint`, else those of `stayChange`.
    static bool IsLegalMovementOptimization(Point inputPoint, Point stayChange, Point area, MapGridList& list);
    /// Only the far corner is tested.
    static bool CheckAreaIntheBoundary(Point point, Point area);
};
