#pragma once

#include <vector>

#include "engine/base/event.h"
#include "engine/base/math.h"

class MapGrid;
class MapObject;

/// Lets an object be dragged: shows what would happen if it were dropped on a cell, and carries out the drop. A
/// `MapGrid` parameter is the cell where the object's anchor would be.
class Draggable {
public:
    // --- dragged over a cell
    /// Moves the objects that would merge a little towards the cell, and pushes objects in the way aside.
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
    /// Moves the object to a cell that the player has tapped instead of dragging the object there. Merges if possible.
    void MoveEnd(MapGrid& grid);
    void MoveEnd_NoMergeForGuid(MapGrid& grid);
    /// Puts the object on its new cells without merging, and reports the move. Objects that find no room go into trophy
    /// balls.
    void SetMapObjectEntityEnterGrid(MapGrid& lastEffectiveArea, bool canPutInto);
    /// Checks whether the objects in the way would find room on the board or in trophy balls. If not, moves all objects
    /// back, tells the player and returns false.
    bool CanPushTrophyBall(MapGrid& lastEffectiveArea);

    /// Stops the object where it is. Its tweens count as completed, so their callbacks run at once.
    void Halt();
    /// True if all cells of the object are cured, or if it floats.
    bool JugeObjectMapGridStateCanOperate() const;
    /// True if a creature attacks the object or is on its way to do so.
    bool IsUnderAttack() const;
    /// True if the cell can be one of those that this object will cover: the cell is cured, and any object on it can be
    /// pushed aside.
    bool MayTake(const MapGrid& cell) const;
    /// True if the object can be pushed aside by another one.
    bool GivesWay() const;

    /// Call this when `object` leaves the board while this one is dragged over it.
    void ForgetNudged(const MapObject& object) { std::erase(DragOffsetList, &object); }
    void PutAway() { DragOffsetList.clear(); }

    Event<void(MapObject&)> Event_MoveEnd;

private:
    void EnterCells(MapGrid& anchor);
    void EnterNearestCells();

    std::vector<MapObject*> DragOffsetList;  ///< objects nudged aside while this one is dragged over them
};
