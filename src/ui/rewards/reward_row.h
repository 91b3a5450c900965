#pragma once

#include <span>
#include <vector>

#include "engine/scene/component.h"
#include "ui/rewards/item_cell.h"

/// Shows one `ItemCell` for each entry of a reward. The cells are as high as the row, or smaller if they would not fit
/// side by side.
class RewardRow : public Component {
public:
    void Show(const std::vector<CommonRewardData>& rewards);
    /// Also accepts lists of other types: items from a server message, or anything with an `id` and a `count`.
    template <class Lines>
    void Show(const Lines& lines) {
        std::vector<CommonRewardData> rewards;
        for (const auto& line : lines) {
            if constexpr (requires { CommonRewardData(line); }) {
                rewards.emplace_back(line);
            } else {
                rewards.emplace_back(line.id, line.count);
            }
        }
        Show(rewards);
    }
    /// Shows a reward of the form id, count, id, count, …, as in the config tables.
    void ShowPairs(std::span<const int> idsAndCounts);

    void SetReceived(bool isReceived);
    /// The cells that are shown.
    std::vector<ItemCell*> Cells() const;

    Ref<ItemCell> rewardCell;  ///< the first cell; the others are copies of it

    BOOST_DESCRIBE_CLASS(RewardRow, (Component), (rewardCell), (), ())
};
