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

/// A reward on the happiness board. The model and the windows share it by `std::shared_ptr`. The model clears the links
/// between the rewards when it drops the chain.
struct HappyForwardData {
    void SetNextLink(HappyForwardData& node) { nextList.push_back(&node); }
    void SetLastLink(HappyForwardData& node) { lastList.push_back(&node); }

    /// True if at least one previous reward has been taken, or if no reward comes before this one.
    bool LastHasReceived() const;
    bool CanReceived() const;
    /// Returns `Left_1_right_0`, a dead end, for shapes that the enum does not contain.
    HFUIType Type() const;
    bool IsJoin() const;
    bool IsDeadEnd() const { return Type() == HFUIType::Left_1_right_0; }

    RowPtr<HappinessReward> data;
    std::vector<HappyForwardData*> lastList, nextList;
    Ref<PrizeItemLine> prizeItem;  ///< null until the board is built, or if the board has no place for this reward
    bool get = false;              ///< true if the reward has been taken
};
