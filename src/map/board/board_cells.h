#pragma once

#include "core/basics/array_2d.h"
#include "engine/base/event.h"
#include "map/board/map_grid_list.h"

class MapObject;

/// The cells of the board, and the functions that put objects on them and take them off. Each function updates the
/// cell, the object and the drawn layer together. Telling the server is up to the caller.
class BoardCells {
public:
    /// All cells of the current map; none of them is null. Empty while no map is loaded.
    static Array2D<std::shared_ptr<MapGrid>>& MapGrids();
    static constinit int mapWidth, mapHeight;

    static constinit Event<void(MapObject&)> Event_AddEntityToMap;

    /// Puts an object on the board with its anchor at `point`. Remove or lift any object that stands there first.
    static MapObject& SetMapObjectEntity(Point point, MapObject& entity);
    static MapObject& SetMapObjectEntity(int x, int y, MapObject& entity) { return SetMapObjectEntity({x, y}, entity); }
    /// Sets the object's anchor, position and drawing order, but does not enter it into any cell.
    static void SetMapObjectToNormolPostion(MapObject& entity, Point point);
    /// Lifts an object off the board: frees its cells and draws it above the others. The object keeps its list of these
    /// cells.
    static void TakeOutMapObjectEntity(MapObject& entity);
    static void TakeOutMapObjectEntity(MapGrid& mapGrid);
    /// Takes an object off the board and returns it to its pool.
    static void RemoveMapObjectEntity(MapObject& entity);
    static void RemoveMapObjectEntity(Point point);
    static void RemoveMapObjectEntity(int x, int y) { RemoveMapObjectEntity(Point(x, y)); }
    /// Moves an object to other cells. The cells change at once; only the picture takes time to glide there.
    static MapObject& MoveMapObject(Point point, MapObject& entity);

    /// Creates an object with its anchor at `point`. The caller must know that its cells are free. Returns null if
    /// there is no such cell or object id.
    static MapObject* AddMapObjectOnGrid(Point point, int entityId);
    static MapObject* AddMapObjectOnGrid(Point point, const MapObject& mapObject);
    /// Creates an object at a position without putting it on a cell.
    static MapObject& AddMapObjectOnPosition(Point point, int entityId);
    static MapObject& AddMapObjectOnPosition(Vec3 pos, int entityId);

    /// Returns true if every cell of the area has ground and is not locked; the cells may be dead or occupied. Appends
    /// the cells to `list` until one of them fails.
    static bool IsLegalMovement(Point point, Point area, MapGridList& list);
    /// Finds the next place for an area that the player drags from `stayChange` towards `inputPoint`. Tries one step
    /// along x, then one step along y, then `stayChange` itself. Fills `list` with the cells of the first legal place;
    /// returns false if there is none.
    static bool IsLegalMovementOptimization(Point inputPoint, Point stayChange, Point area, MapGridList& list);
    /// Returns true if the area's corner opposite to `point` lies on the map. Does not check `point` itself.
    static bool CheckAreaIntheBoundary(Point point, Point area);
};
