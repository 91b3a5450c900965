/*
 * Shows a reward as a row of square cells. All forms of Show and ShowPairs end in the one that
 * takes CommonRewardData, which sizes the cells to the row, while SetReceived works on the cells
 * that are active at that moment.
 */
#include "ui/rewards/reward_row.h"

#include <algorithm>

#include "engine/scene/register.h"
#include "engine/ui/layout.h"
#include "engine/ui/rectangle.h"
#include "ui/lists/copies.h"
#include "ui/rewards/reward_pairs.h"

template class RegisterClass<RewardRow>;

void RewardRow::Show(const std::vector<CommonRewardData>& rewards) {
    constexpr float kLeastSide = 24;
    const std::vector<ItemCell*> cells = ShowCopies(*rewardCell, rewards.size());
    // Also keeps the division by the number of cells from dividing by zero.
    if (cells.empty()) return;
    const Vec2 room = Object().GetRectangle()->Size();
    const float gap = Object().Get<AutoLayout>()->Spacing().x;
    // n cells have n - 1 gaps, hence one gap is added first. 5 cells in a width of 500 with gaps
    // of 10 get 510 / 5 - 10 = 92 each.
    const float share = (room.x + gap) / static_cast<float>(cells.size()) - gap;
    const float side = std::max(std::min(room.y, share), kLeastSide);
    for (std::size_t i = 0; i < cells.size(); ++i) {
        cells[i]->Object().GetRectangle()->SetSize({side, side});
        cells[i]->Show(rewards[i]);
    }
}

void RewardRow::ShowPairs(std::span<const int> idsAndCounts) {
    Show(RewardsOfPairs(idsAndCounts));
}

void RewardRow::SetReceived(bool isReceived) {
    for (ItemCell* cell : Cells()) cell->SetReceived(isReceived);
}

std::vector<ItemCell*> RewardRow::Cells() const {
    std::vector<ItemCell*> cells;
    for (const SceneObject* child : Object().Children()) {
        ItemCell* cell = child->Get<ItemCell>();
        if (cell && child->IsActive()) cells.push_back(cell);
    }
    return cells;
}
