#pragma once

#include <vector>

#include "config/row.h"
#include "engine/base/ref.h"

class PrizeItemLine;
struct HappinessReward;

/// The shape of a node: how many rewards lead to it, and how many follow it.
enum class HFUIType : int {
    Left_0_right_3,
    Left_1_right_1,
    Left_1_right_2,
    Left_2_right_1,
    Left_2_right_2,
    Left_1_right_0,
    Left_2_right_0
};

/// A reward on the happiness board. Model and windows share it by `std::shared_ptr`; the model cuts its links when it
/// gives the chain up.
struct HappyForwardData {
    void SetNextLink(HappyForwardData& node) { nextList.push_back(&node); }
    void SetLastLink(HappyForwardData& node) { lastList.push_back(&node); }

    /// One taken predecessor is enough.
    bool LastHasReceived() const;
    bool CanReceived() const;
    /// A shape that has no name reads as a dead end.
    HFUIType Type() const;
    bool IsJoin() const;
    bool IsDeadEnd() const { return Type() == HFUIType::Left_1_right_0; }

    RowPtr<HappinessReward> data;
    std::vector<HappyForwardData*> lastList, nextList;
    Ref<PrizeItemLine> prizeItem;  ///< none until the board is built, and for a node that it cannot place
    bool get = false;              ///< it has been taken
};
