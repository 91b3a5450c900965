/*
 * Fills the windows that inform about the lottery: rewards for spent tickets, the rules, and the
 * chances of a pool. The reward list is filled from the model whenever it is shown or data
 * arrives, and a tap on a claim button sends the tier's `index` to the model. The chance list is
 * built once per opening, from the pool passed as the window's parameter. The rules need no code
 * here beyond their registration.
 */
#include "features/anniversary/firework/firework_info_windows.h"

#include <cmath>

#include "core/text/hex_color.h"
#include "core/text/l10n_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/image.h"
#include "protocol/messages.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/rewards/item_cell.h"
#include "ui/rewards/reward_row.h"

template class RegisterClass<FireworkTotalRewardArrayItem>;
template class RegisterClass<FireworkTotalRewardlUICtrl>;
template class RegisterClass<FireworkRuleUICtrl>;
template class RegisterClass<FireProbabilityDetailItem>;
template class RegisterClass<FireProbabilityDetailUICtrl>;

using Model = FireworkActivityModel;

namespace {
constexpr int kNotYetClaimedText = 35503003, kClaimedText = 35503005;
constexpr Color kClaimable = HexColor(0xF5CE82), kResting = HexColor(0xD1CCB7);
}  // namespace

// --- rewards for spent tickets

void FireworkTotalRewardArrayItem::Show(const FireworksConsumptionData& data) {
    const bool isClaimable = data.state == FireworkConsumptionState::CanReceived;
    const bool isClaimed = data.state == FireworkConsumptionState::AlreadyReceived;
    rewards->Show(data.data->reward());
    // A row is filled again on each refresh, so the gray is set both ways; otherwise a reused cell
    // could keep it from an earlier tier.
    for (ItemCell* cell : rewards->Cells()) cell->SetGray(isClaimed);
    plate->SetColor(isClaimable ? kClaimable : kResting);
    claimButton->Object().SetActive(isClaimable);
    stateText->Object().SetActive(!isClaimable);
    stateText->SetText(L10NMgr::GetText(isClaimed ? kClaimedText : kNotYetClaimedText));
    costText->SetText(Format("x{0}", data.data->cost()));
}

void FireworkTotalRewardlUICtrl::OnCreate() {
    Model::Event_RefreshData.Add(this, &FireworkTotalRewardlUICtrl::RefreshUI);
    tiers.OnClick(&FireworkTotalRewardArrayItem::claimButton,
                  [](const FireworksConsumptionData& tier) { Model::CumulateCostReward(tier.index); });
    tiers.Bind(*tierList);
}

void FireworkTotalRewardlUICtrl::OnShow() {
    UIBase::OnShow();
    RefreshUI();
}

void FireworkTotalRewardlUICtrl::RefreshUI() {
    totalText->SetText(Format("x{0}", Model::userServerData().cost_ticket()));
    tiers.Show(Model::allRewardConsumptionList);
    tiers.ScrollTo(0);
}

// --- chances

std::string FireProbabilityDetailItem::ChanceText(unsigned weight, int maxWeight) {
    if (maxWeight <= 0) return "0%";
    // Rounds to whole parts of 10,000, which leaves two decimals. A weight of 1 out of 3 becomes
    // 3333 parts, or 33.33%, so three such prizes add up to 99.99%. A weight of 1 out of 30,000
    // becomes 0.
    const float parts = std::nearbyint(static_cast<float>(weight) / static_cast<float>(maxWeight) * 10'000);
    return Format("{0}%", parts / 10'000 * 100);
}

void FireProbabilityDetailItem::Show(const Prize& prize) {
    cell->Show(prize.id);
    percentText->SetText(ChanceText(prize.weight, prize.maxWeight));
}

void FireProbabilityDetailUICtrl::OnCreate() {
    prizes.Bind(*prizeList);
}

void FireProbabilityDetailUICtrl::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    // The parameter must hold exactly this pointer type, or the cast throws. It must not be null
    // either; the gift button keeps to that, as blank cells hide it.
    const auto pool = std::any_cast<Model::Pool>(param1);
    std::vector<FireProbabilityDetailItem::Prize> list;
    for (const auto& prize : pool->rewardItem->output())
        list.push_back({static_cast<int>(prize.id()), prize.weight(), pool->bothWeight});
    prizes.Show(std::move(list));
    prizes.ScrollTo(0);
}
