/*
 * Turns the weights of the prize pool into a sorted list of items with their chances. `OnShow`
 * gathers the lines and their total weight, and the cell callback bound in `OnCreate` divides one
 * by the other.
 */
#include "features/festival/happiness/personal_prize_detail_ui_ctrl.h"

#include "core/player/com_util.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "features/festival/happiness/happy_forward_model.h"
#include "features/festival/happiness/prize_item.h"
#include "features/festival/monthly_activity_base_data.h"
#include "protocol/messages.h"
#include "ui/lists/qel_wrap_content.h"

using Odds = PersonalPrizeDetailUICtrl;

template class RegisterClass<Odds>;

namespace {

/// Returns one line for each item. The rarest items come first; those of equal rarity are sorted by ascending chance.
std::vector<Odds::Line> LinesOf(const GameProto::Festival_happiness_prize_pool_data& pool) {
    std::vector<Odds::Line> lines;
    for (const auto& prize : pool.list()) {
        const int id = static_cast<int>(prize.id());
        auto line = std::ranges::find(lines, id, &Odds::Line::id);
        // Uses the iterator that `insert` returns, because growing the vector may invalidate the
        // old one.
        if (line == lines.end()) line = lines.insert(line, {id, ComUtil::GetRarityID(id)});
        line->weight += prize.weight();
    }
    std::ranges::stable_sort(lines, {}, [](const Odds::Line& line) { return std::pair(-line.rarity, line.weight); });
    return lines;
}

}  // namespace

void Odds::OnCreate() {
    lotteryDrawDataList.Bind(*lineList, [this](PrizeItem& cell, const Line& line) {
        cell.RefreshUI(line.id, 0, false);
        cell.targetScoreText->Object().SetActive(true);
        // Weights 1 and 3 give 25% and 75%. A total of 0 shows 0% instead of dividing by zero.
        cell.targetScoreText->SetText(Format("{0:P}", totalRate > 0 ? line.weight / totalRate : 0));
    });
}

void Odds::OnShow() {
    UIBase::OnShow();
    const auto& festival = HappyForwardModel::happyData;
    std::vector<Line> lines = festival ? LinesOf(festival->happiness.prize_pool()) : std::vector<Line>();
    totalRate = 0;
    // The total must be complete before the list is shown, because the cells read it.
    for (const Line& line : lines) totalRate += line.weight;
    lotteryDrawDataList.Show(std::move(lines));
}
