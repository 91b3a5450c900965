#pragma once

#include <span>
#include <vector>

#include "engine/scene/component.h"
#include "ui/rewards/item_cell.h"

/// One `ItemCell` for each line of a reward. The cells are as high as the row, and smaller when they would not fit.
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
    /// Id, count, id, count, as tables have them.
    void ShowPairs(std::span<const int> idsAndCounts);

    void SetReceived(bool isReceived);
    /// The cells that are shown.
    std::vector<ItemCell*> Cells() const;

    Ref<ItemCell> rewardCell;  ///< the first, and the pattern of the others

    BOOST_DESCRIBE_CLASS(RewardRow, (Component), (rewardCell), (), ())
};
