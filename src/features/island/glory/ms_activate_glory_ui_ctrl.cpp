/*
 * Fills the offer for the glory pass each time the window is shown: reward icons from a configured
 * list, the pass's worth in gems, and its price. The buy button only starts the purchase and
 * leaves the window open.
 */
#include "features/island/glory/ms_activate_glory_ui_ctrl.h"

#include "config/rows/player_rows.h"
#include "config/rows/shop_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/const_value_mgr.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "features/island/glory/ms_glory_reward_sub_item.h"
#include "features/island/island_tools.h"
#include "features/island/ms_glory_model.h"
#include "features/island/ms_model.h"
#include "ui/lists/copies.h"

template class RegisterClass<MSActivateGloryUICtrl>;

namespace {
std::vector<Article> BestRewards() {
    const auto row = TableDataMgr::GetSingleConstValue(ConstValues::DavidivPassPreview);
    const auto lists = MSModel::ParseFindList(row ? row->array : "");
    std::vector<Article> rewards;
    // The first list holds ids and counts in turn, so {5, 1, 9, 20} becomes 5 with count 1 and 9
    // with count 20. An id without a count at the end is dropped. Writing `i + 1 < size` also
    // avoids the unsigned wrap that `size - 1` would have on an empty list.
    for (std::size_t i = 0; !lists.empty() && i + 1 < lists[0].size(); i += 2)
        rewards.push_back({lists[0][i], lists[0][i + 1]});
    MSModel::RewardOrder(rewards);
    return rewards;
}
}  // namespace

void MSActivateGloryUICtrl::OnCreate() {
    buyButton->clicked.Add(this, &MSActivateGloryUICtrl::OnBuyButtonClick);
}

void MSActivateGloryUICtrl::OnShow() {
    UIBase::OnShow();
    const std::vector<Article> rewards = BestRewards();
    const auto icons = ShowCopies(*itemList, rewards.size());
    // The counts are set but stay hidden, because RefreshUI of the icon hides its label.
    for (std::size_t i = 0; i < icons.size(); ++i) icons[i]->RefreshUI(rewards[i].id, rewards[i].count, false);
    gemCountText->SetText(TextOf(ConstValueMgr::ValueOf(ConstValues::DavidivPassWorthInGems)));
    const auto pass = TableDataMgr::GetSinglePurchaseData(MSGloryModel::kPassProduct);
    buyButtonText->SetText(pass ? L10NMgr::GetText(pass->priceText) : "");
}

void MSActivateGloryUICtrl::OnBuyButtonClick() {
    MSModel::MS_StartPur(TableDataMgr::GetSinglePurchaseData(MSGloryModel::kPassProduct));
}
