/*
 * Places one reward cell at the end of each stage's part of the bar and fills the bar up to the
 * score. Show stores the score and the stages first, because FilledShare, IsClaimable and later
 * taps read them.
 */
#include "ui/rewards/stage_bar.h"

#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/rectangle.h"
#include "ui/lists/copies.h"
#include "ui/rewards/item_cell.h"
#include "ui/widgets/progress_bar.h"

template class RegisterClass<StageBar>;

void StageBar::Show(int score, std::vector<RewardStage> newStages) {
    reached = score;
    stages = std::move(newStages);
    stageProgress->Fill(FilledShare());
    const std::vector<ItemCell*> cells = ShowCopies(*stageCell, stages.size());
    for (std::size_t i = 0; i < cells.size(); ++i) {
        ItemCell* cell = cells[i];
        // With 4 stages the cells stand at 0.25, 0.5, 0.75 and 1, so the last one is at the right
        // end.
        const Vec2 place{static_cast<float>(i + 1) / static_cast<float>(cells.size()), 1};
        cell->Object().GetRectangle()->SetAnchors(place, place);
        cell->Object().Child("stageNeed")->Get<Label>()->SetText(TextOf(stages[i].need));
        cell->Show(stages[i].reward);
        cell->SetReceived(stages[i].isReceived);
        cell->SetClaimable(IsClaimable(stages[i]));
        cell->clicked.Set({this, [this, i, cell] { Tapped(i, *cell); }});
    }
}

/// Returns how much of the bar is filled. Each stage takes an equal part of the bar, however many points it needs.
float StageBar::FilledShare() const {
    // With needs of 100 and 300, a score of 200 fills 1 + 100 / 200 = 1.5 of 2 pieces, which is
    // 0.75.
    double pieces = 0, from = 0;
    for (const RewardStage& stage : stages) {
        if (reached < stage.need) {
            // Leaves out a negative score, and ensures that the divisor is above zero.
            if (reached > from) pieces += (reached - from) / (stage.need - from);
            break;
        }
        pieces += 1;
        from = stage.need;
    }
    return stages.empty() ? 0 : static_cast<float>(pieces) / static_cast<float>(stages.size());
}

void StageBar::Tapped(std::size_t index, const ItemCell& cell) {
    // Without a handler, even a claimable reward shows its description.
    if (IsClaimable(stages[index]) && claimed.HasHandlers()) return claimed(static_cast<int>(index));
    cell.ShowDescription();
}
