#pragma once

#include "map/merge/merge_rules.h"

/// Gives the merge rules access to the current board.
class BoardField final : public MergeField {
public:
    BoardField();

    static MergePiece PieceOf(const MapObject& object);
    static MergeSearch& Search();  ///< shared by all checks to avoid allocations

    Point Size() const override;
    MapGridState StateAt(Point point) const override;
    MergePiece PieceAt(Point point) const override;
    const MergeEventData* MergeRow(int id) const override;

    bool sparesTheHand = false;  ///< true if the object in the player's hand must not join a group
};
