#pragma once

#include <vector>

#include "config/row.h"
#include "engine/base/ref.h"

class PrizeItemLine;
struct HappinessReward;

/// The links of a reward on the happiness board: how many rewards come directly before it (`Left`) and after it
/// (`right`).
enum class HFUIType : int {
    Left_0_right_3,
    Left_1_right_1,
    Left_1_right_2,
    Left_2_right_1,
    Left_2_right_2,
    Left_1_right_0,
    Left_2_right_0
};

/// A reward on the happiness board, linked to the rewards before and after it. The model clears the links before it
/// drops the rewards, so the pointers never dangle.
struct HappyForwardData {
    void SetNextLink(HappyForwardData& node) { nextList.push_back(&node); }
    void SetLastLink(HappyForwardData& node) { lastList.push_back(&node); }

    /// True if at least one previous reward has been taken, or if no reward comes before this one.
    bool LastHasReceived() const;
    bool CanReceived() const;
    /// Returns the value for the reward's links, or `Left_1_right_0` (a dead end) if no value fits them.
    HFUIType Type() const;
    bool IsJoin() const;
    bool IsDeadEnd() const { return Type() == HFUIType::Left_1_right_0; }

    RowPtr<HappinessReward> data;
    std::vector<HappyForwardData*> lastList, nextList;
    Ref<PrizeItemLine> prizeItem;  ///< null if the board does not show this reward
    bool get = false;              ///< true if the reward has been taken
};
