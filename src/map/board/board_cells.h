#pragma once

#include "core/basics/array_2d.h"
#include "engine/base/event.h"
#include "map/board/map_grid_list.h"

class MapObject;

/// The cells of the board, and the functions that put objects on them and take them off. The caller must report the
/// changes to the server.
class BoardCells {
public:
    /// All cells of the current map; none of them is null. Empty while no map is loaded.
    static Array2D<std::shared_ptr<MapGrid>>& MapGrids();
    static constinit int mapWidth, mapHeight;

    static constinit Event<void(MapObject&)> Event_AddEntityToMap;

    /// Puts an object on the board. `point` becomes its anchor, which is its cell with the lowest x and y. Before
    /// calling this, remove or lift all other objects on the cells that it will cover.
    static MapObject& SetMapObjectEntity(Point point, MapObject& entity);
    static MapObject& SetMapObjectEntity(int x, int y, MapObject& entity) { return SetMapObjectEntity({x, y}, entity); }
    /// Sets the object's anchor, position and drawing order, but does not enter it into any cell.
    static void SetMapObjectToNormolPostion(MapObject& entity, Point point);
    /// Lifts an object off the board: frees its cells and draws it above the others. Its `StaticMapGridList` still
    /// contains these cells.
    static void TakeOutMapObjectEntity(MapObject& entity);
    static void TakeOutMapObjectEntity(MapGrid& mapGrid);
    /// Takes an object off the board and returns it to its pool.
    static void RemoveMapObjectEntity(MapObject& entity);
    static void RemoveMapObjectEntity(Point point);
    static void RemoveMapObjectEntity(int x, int y) { RemoveMapObjectEntity(Point(x, y)); }
    /// Moves an object's anchor to `point`. The cells change at once, while the object slides to its new position.
    static MapObject& MoveMapObject(Point point, MapObject& entity);

    /// Creates an object with its anchor at `point`. The cells must be free. Returns null if there is no such cell or
    /// object id.
    static MapObject* AddMapObjectOnGrid(Point point, int entityId);
    static MapObject* AddMapObjectOnGrid(Point point, const MapObject& mapObject);
    /// Creates an object at a position without putting it on a cell.
    static MapObject& AddMapObjectOnPosition(Point point, int entityId);
    static MapObject& AddMapObjectOnPosition(Vec3 pos, int entityId);

    /// True if the area has ground everywhere and is not locked. Its cells may be dead or occupied. Appends them to
    /// `list`, which is incomplete if the result is false.
    static bool IsLegalMovement(Point point, Point area, MapGridList& list);
    /// Finds a legal place for the area: one cell from `stayChange` towards `inputPoint`, or else `stayChange` itself.
    /// If both points have the same x, `stayChange` is tried first. Fills `list` with the area's cells. Returns false
    /// if no place is legal.
    static bool IsLegalMovementOptimization(Point inputPoint, Point stayChange, Point area, MapGridList& list);
    /// Returns true if the area's corner opposite to `point` lies on the map. Does not check `point` itself.
    static bool CheckAreaIntheBoundary(Point point, Point area);
};
