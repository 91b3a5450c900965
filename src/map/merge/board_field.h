#pragma once

#include "map/merge/merge_rules.h"

/// The present board as the rules of merging see it.
class BoardField final : public MergeField {
public:
    BoardField();

    static MergePiece PieceOf(const MapObject& object);
    static MergeSearch& Search();  ///< the one whose lists all checks share

    Point Size() const override;
    MapGridState StateAt(Point point) const override;
    MergePiece PieceAt(Point point) const override;
    const MergeEventData* MergeRow(int id) const override;

    bool sparesTheHand = false;  ///< what the player is dragging counts as taken
};
