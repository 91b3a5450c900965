#pragma once

#include <span>
#include <vector>

#include "engine/scene/component.h"
#include "ui/rewards/item_cell.h"

/// Shows one `ItemCell` for each entry of a reward. The cells are as high as the row, or smaller if they would not fit.
class RewardRow : public Component {
public:
    void Show(const std::vector<CommonRewardData>& rewards);
    /// Shows `Article`s, or the items of a message.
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
    /// Takes id, count, id, count, … as tables contain them.
    void ShowPairs(std::span<const int> idsAndCounts);

    void SetReceived(bool isReceived);
    /// The cells that are shown.
    std::vector<ItemCell*> Cells() const;

    Ref<ItemCell> rewardCell;  ///< the first cell; the others are copies of it

    BOOST_DESCRIBE_CLASS(RewardRow, (Component), (rewardCell), (), ())
};
