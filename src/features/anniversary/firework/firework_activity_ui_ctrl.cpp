/*
 * Runs the window where a player picks a prize pool from a carousel and draws from it. `LateStep`
 * scales the cells by their distance from the selected position, and the pool that reaches it
 * becomes `currentPool` and sets the buttons. A tap on a draw button checks the tickets, then
 * starts a chain: `PlayYanHuaAnimation`, `timer1`, `Burst`, `timer2`, `SendDraw`, which asks the
 * model for the prizes. While `isPlayAnimation` is set, the selection is frozen and refreshes are
 * put off until `SendDraw`. Hiding the window breaks the chain without a draw.
 */
#include "features/anniversary/firework/firework_activity_ui_ctrl.h"

#include "assets/sound/sound_mgr.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/random.h"
#include "engine/motion/particles.h"
#include "engine/motion/skeleton.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "features/anniversary/firework/buy_fire_ui_ctrl.h"
#include "features/shop/shop_ui_ctrl.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<FireworkActivityUICtrl>;

using Model = FireworkActivityModel;

namespace {
constexpr int kOneDrawText = 35501001, kDrawsText = 35501002;
// A cell counts as chosen within 76 units of the selected position, since 1 - 76 / 800 = 0.905.
// From 80 units on, the scale stays at 0.9. `kChosenScale` must not drop below that, or every cell
// with a pool would count as chosen.
constexpr float kShrinkDistance = 800, kLeastScale = 0.9f, kChosenScale = 0.905f;
constexpr float kBurstLead = 0.2f, kBurstSeconds = 2;
constexpr int kCellsInView = 5;
}  // namespace

void FireworkActivityUICtrl::OnCreate() {
    helpButton->clicked.Add([] { UIMgr::ShowUI("FireworkRuleUI"); });
    signButton->clicked.Add([] { UIMgr::ShowUI("FireworkDailyattendanceUI"); });
    totalButton->clicked.Add([] { UIMgr::ShowUI("FireworkTotalRewardlUI"); });
    for (const auto& button : {oneButton, freeOneButton})
        button->clicked.Add([this] { OnDrawClick(FireworkDraw::One); });
    for (const auto& button : {tenButton, freeTenButton})
        button->clicked.Add([this] { OnDrawClick(FireworkDraw::Ten); });
    maskButton->clicked.Add(this, &FireworkActivityUICtrl::SendDraw);
    fireworkBar->Event_OnClick.Add([] { UIMgr::ShowUI("BuyFireUI", 1); });
    gemBar->Event_OnClick.Add([] { ShopUICtrl::ShowTag(ShopTag::PaidGoodsShop); });
    BuyFireUICtrl::Event_BuyFireOver.Add({this, [](int count) { Model::BuyTicket(count); }});
    Model::Event_RefreshData.Add(this, &FireworkActivityUICtrl::Refresh);
    pools.Bind(*poolList, [](FireworkActivityItem& cell, const Model::Pool& pool) { cell.SetData(pool); });
}

void FireworkActivityUICtrl::OnShow() {
    UIBase::OnShow();
    newestPool = -1;  // makes the list begin at the newest pool
    fireworkBar->RefreshValueWithoutAnimation();
    gemBar->RefreshValueWithoutAnimation();
    Refresh();
}

void FireworkActivityUICtrl::OnHide() {
    EndSequence();
    HideEffects();
    UIBase::OnHide();
}

void FireworkActivityUICtrl::Refresh() {
    isRefreshDue = isPlayAnimation;
    // Wait for the end of the animation: a refresh would move the list away from the pool that the player has chosen.
    if (isRefreshDue) return;
    signRedDot->SetActive(Model::showSignRedDot);
    totalRedDot->SetActive(Model::showConsumptionRedDot);
    // The model may hold new pool objects by now, and `StepCell` compares pointers. The null makes
    // the next `LateStep` select again and redraw the buttons, even if the list stays in place.
    currentPool = nullptr;
    pools.Show(Model::allRewardReceiveStateList);
    // Stay at the chosen pool unless a new one has been unlocked: the next tap would pay for the other pool.
    if (newestPool != Model::lotteryRewardTagertIndex) chosenPool = newestPool = Model::lotteryRewardTagertIndex;
    // The list begins with a blank, so scrolling to entry `chosenPool` puts that pool second in
    // view, at the selected position.
    poolList->MoveToTargetPosition(chosenPool, true);
}

// --- the carousel

void FireworkActivityUICtrl::LateStep(float) {
    for (int index = 0; index < pools.Count(); ++index) {
        if (auto* cell = poolList->GetItem(index)) StepCell(static_cast<FireworkActivityItem&>(*cell));
    }
}

void FireworkActivityUICtrl::StepCell(FireworkActivityItem& cell) {
    const float scale = std::max(1 - std::abs(snap->DistanceOf(cell.Index())) / kShrinkDistance, kLeastScale);
    cell.root->SetLocalScale({scale, scale, 1});
    const Model::Pool& pool = cell.Data();
    const bool isChosen = pool && scale > kChosenScale;
    cell.highlight->SetActive(isChosen && pool->unLock);
    // Hides the line of the last pool. The list has four blanks, so 8 pools numbered from 0 make
    // 12 entries, and the last pool gives 7 + 5 = 12.
    cell.line->SetActive(pool && pools.Count() != pool->index + kCellsInView);
    if (!isChosen || pool == currentPool || isPlayAnimation) return;
    currentPool = pool;
    chosenPool = pool->index;
    RefreshButtons();
}

void FireworkActivityUICtrl::RefreshButtons() {
    const bool isFree = Model::freefireworkIcon >= 1;
    for (const auto& button : {freeOneButton, freeTenButton}) button->Object().SetActive(currentPool->unLock && isFree);
    for (const auto& button : {oneButton, tenButton}) button->Object().SetActive(currentPool->unLock && !isFree);
    if (isFree) return freeTenText->SetText(Format(L10NMgr::GetText(kDrawsText), Model::freefireworkIcon));

    // If `kFull` is 10, a pool with 3 draws made offers the 7 that complete it, and a completed
    // pool offers 10 again.
    tenText->SetText(Format(L10NMgr::GetText(kDrawsText), currentPool->CostTenCount()));
    tenCostText->SetText(Format("x{0}", currentPool->CostTenTicket()));
    oneText->SetText(L10NMgr::GetText(kOneDrawText));
    oneCostText->SetText(Format("x{0}", currentPool->CostOneTicket()));
    for (const auto& label : {tenText, tenCostText, oneText, oneCostText})
        Sequence::Start().Append(TweenScale(label->Object(), 1.15f, 0.1f)).Append(TweenScale(label->Object(), 1, 0.2f));
}

// --- a draw

void FireworkActivityUICtrl::OnDrawClick(FireworkDraw type) {
    if (!currentPool || !currentPool->unLock || isPlayAnimation) return;
    const int cost = type == FireworkDraw::Ten ? currentPool->CostTenTicket() : currentPool->CostOneTicket();
    // With a cost of 10 and 4 tickets, 6 are missing, and `BuyFireUI` opens with that number. A
    // free draw makes the ticket count irrelevant.
    const int missing = cost - Model::FireworkIcon();
    if (missing <= 0 || Model::freefireworkIcon >= 1) return PlayYanHuaAnimation(type);
    UIMgr::ShowUI("BuyFireUI", missing);
}

void FireworkActivityUICtrl::PlayYanHuaAnimation(FireworkDraw type) {
    currentLotteryType = type;
    isPlayAnimation = true;
    const auto effect = yanhuaList.at(static_cast<std::size_t>(RandomInt(0, static_cast<int>(yanhuaList.size()))));
    // An earlier effect may still be showing: a tap on the mask drops `timer2`, which would have
    // hidden it.
    HideEffects();
    maskButton->Object().SetActive(true);
    maskGroup->SetAlpha(0);
    firecracker->Play(0, "idle2", false);
    // Read after `Play`, since it belongs to the animation just started. If it is 1.5 s, the burst
    // begins at 1.3 s, and the draw follows 2 s later, at 3.3 s.
    const float seconds = firecracker->TrackEnd(0);
    tweener = TweenAlpha(*maskGroup, 0.75f, seconds);
    SoundMgr::PlaySFX_Firework();
    timer1 = TimerMgr::OpenOneTimerWithSecond(seconds - kBurstLead, [this, effect] { Burst(*effect); });
}

void FireworkActivityUICtrl::Burst(ParticleEmitter& effect) {
    effect.Object().SetPosition(firecracker->Object().Position());
    effect.Object().SetActive(true);
    effect.Play();
    timer2 = TimerMgr::OpenOneTimerWithSecond(kBurstSeconds, [this] {
        HideEffects();
        SendDraw();
    });
}

void FireworkActivityUICtrl::SendDraw() {
    const bool wasPlaying = isPlayAnimation;
    // Comes before `Lottery`, so that a refresh raised during that call runs at once instead of
    // being put off. Such a refresh clears `currentPool`, hence the null check below.
    EndSequence();
    if (wasPlaying) {
        Model::Lottery(currentPool, currentLotteryType);
        if (currentPool) RefreshButtons();  // the free draws may be used up
    }
    if (isRefreshDue) Refresh();
}

void FireworkActivityUICtrl::EndSequence() {
    isPlayAnimation = false;
    timer1 = {};
    timer2 = {};
    tweener.Kill();
    firecracker->Play(0, "idle", false);
    maskButton->Object().SetActive(false);
    maskGroup->SetAlpha(0);
}

void FireworkActivityUICtrl::HideEffects() {
    for (const auto& effect : yanhuaList) {
        effect->Stop();
        effect->Object().SetActive(false);
    }
}
