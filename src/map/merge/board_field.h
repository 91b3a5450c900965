#pragma once

#include "map/merge/merge_rules.h"

/// The current board, as the merge rules see it.
class BoardField final : public MergeField {
public:
    BoardField();

    static MergePiece PieceOf(const MapObject& object);
    static MergeSearch& Search();  ///< shared by all checks, so that its lists keep their memory

    Point Size() const override;
    MapGridState StateAt(Point point) const override;
    MergePiece PieceAt(Point point) const override;
    const MergeEventData* MergeRow(int id) const override;

    bool sparesTheHand = false;  ///< true if the object in the player's hand must not join a group
};
