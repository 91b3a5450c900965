#pragma once

#include <vector>

#include "engine/base/event.h"
#include "engine/base/math.h"

class MapGrid;
class MapObject;

/// Lets an object be dragged: shows what a drop would do while the object is held over a cell, and carries out the
/// drop. The object merges, or settles and pushes others aside. `MapGrid` parameters are cells for the object's anchor.
class Draggable {
public:
    // --- held over a cell
    /// Makes the objects that would merge lean towards the cell, and those in the way move aside.
    void DragStartChangePosition(MapGrid& grid);
    /// Undoes `DragStartChangePosition`. `grid` is not used.
    void DragEndChangePosition(MapGrid* grid = nullptr);
    void DragTagertLeftOffset(MapGrid& grid);
    void DragTagertLeftOffsetToNormol();
    void CancelMoveAnimation();

    // --- dropped
    /// Merges at `targetGrid` if possible. Otherwise the object settles on `lastEffectiveArea`, or on the nearest free
    /// cells if `canPutInto` is false.
    void DragEnd(MapGrid& targetGrid, MapGrid& lastEffectiveArea, bool canPutInto);
    /// Drops a floating object.
    void DragEnd(Vec3 worldPosition);
    /// Puts the object down on the cell to which a tap has sent it.
    void MoveEnd(MapGrid& grid);
    void MoveEnd_NoMergeForGuid(MapGrid& grid);
    /// Puts the object on its new cells without merging, and reports the move. Objects that find no room go into trophy
    /// balls.
    void SetMapObjectEntityEnterGrid(MapGrid& lastEffectiveArea, bool canPutInto);
    /// Returns false if the drop needs a trophy ball that the map does not allow. In this case, also moves all objects
    /// back and tells the player.
    bool CanPushTrophyBall(MapGrid& lastEffectiveArea);

    /// Feeds the object to the miracle on the cell. Returns false if the cell has no miracle, or if the miracle does
    /// not take the object.
    bool MSDragEnd(MapGrid& grid);
    void MSDragFloatingEnd(Vec3 worldPosition);

    /// Stops the object at its current position. Its tweens are completed, so their callbacks still run.
    void Halt();
    /// True if all cells of the object are cured.
    bool JugeObjectMapGridStateCanOperate() const;
    /// True if a creature attacks the object or is on its way to do so.
    bool IsUnderAttack() const;
    /// True if the object may be dropped on the cell: it is cured, and whatever stands on it can be pushed aside.
    bool MayTake(const MapGrid& cell) const;
    /// True if the object can be pushed aside by another one.
    bool GivesWay() const;

    Event<void(MapObject&)> Event_MoveEnd;
    std::vector<MapObject*> DragOffsetList;  ///< objects that lean aside for this one
    std::vector<MapObject*> moveMapObject;   ///< objects that this one has pushed aside

private:
    void EnterCells(MapGrid& anchor);
    void EnterNearestCells();
};
