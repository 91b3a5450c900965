#pragma once

#include <vector>

#include "engine/base/event.h"
#include "engine/base/math.h"

class MapGrid;
class MapObject;

/// What an object shows while it is held over a cell, and what it does when it is let go: merge, or settle and push
/// aside what stands there. A cell given here is where its anchor would be.
class Draggable {
public:
    // --- held over a cell
    /// Those that would merge lean towards it; those in its way lean aside.
    void DragStartChangePosition(MapGrid& grid);
    /// Takes that back, whatever the cell.
    void DragEndChangePosition(MapGrid* grid = nullptr);
    void DragTagertLeftOffset(MapGrid& grid);
    void DragTagertLeftOffsetToNormol();
    void CancelMoveAnimation();

    // --- let go
    /// Unless it can be put there, it settles on the nearest free cells.
    void DragEnd(MapGrid& targetGrid, MapGrid& lastEffectiveArea, bool canPutInto);
    /// For what floats.
    void DragEnd(Vec3 worldPosition);
    /// Sent there by a tap.
    void MoveEnd(MapGrid& grid);
    void MoveEnd_NoMergeForGuid(MapGrid& grid);
    /// Settles without merging, and reports it. What it pushes aside and finds no room for goes into a trophy ball.
    void SetMapObjectEntityEnterGrid(MapGrid& lastEffectiveArea, bool canPutInto);
    /// False when that would take a ball that the map has no room for; then the move is undone and the player told.
    bool CanPushTrophyBall(MapGrid& lastEffectiveArea);

    /// True when a miracle stands there and takes it as food.
    bool MSDragEnd(MapGrid& grid);
    void MSDragFloatingEnd(Vec3 worldPosition);

    /// Finishes whatever moves it, and leaves it where it is seen.
    void Halt();
    /// All its cells are cured.
    bool JugeObjectMapGridStateCanOperate() const;
    /// A creature attacks it or is on its way to.
    bool IsUnderAttack() const;
    /// The object may be dropped there: the cell is cured, and whatever stands on it can be pushed aside.
    bool MayTake(const MapGrid& cell) const;
    /// Another object may be put where it stands.
    bool GivesWay() const;

    Event<void(MapObject&)> Event_MoveEnd;
    std::vector<MapObject*> DragOffsetList;  ///< who leans aside for it
    std::vector<MapObject*> moveMapObject;   ///< whom it has pushed aside

private:
    void EnterCells(MapGrid& anchor);
    void EnterNearestCells();
};
