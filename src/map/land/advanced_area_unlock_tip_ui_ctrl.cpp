/*
 * Shows how an area of the map can be unlocked, beside a preview in which a slider blends between
 * forest and objects. `InitData` fills the panel from the area's row and then lets the slider sway
 * by itself. Pressing the slider stops the swaying, and releasing it starts a timer. The buy
 * button does not buy anything itself: it raises events of the board, either for the shop or for
 * the area's product.
 */
#include "map/land/advanced_area_unlock_tip_ui_ctrl.h"

#include "account/analytics/tdga_model.h"
#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/map_rows.h"
#include "config/rows/row_values.h"
#include "config/rows/shop_rows.h"
#include "config/table_data_mgr.h"
#include "core/text/l10n_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/slider.h"
#include "map/board/board_events.h"
#include "map/board/map_mgr.h"
#include "map/panels/map_unlock_slider.h"
#include "map/reports/high_end_events.h"

template class RegisterClass<AdvancedAreaUnlockTipUICtrl>;

void AdvancedAreaUnlockTipUICtrl::OnCreate() {
    buyButton->clicked.Add(this, &AdvancedAreaUnlockTipUICtrl::OnBuyButtonClick);
    closeButton->clicked.Add(this, &AdvancedAreaUnlockTipUICtrl::OnCloseButtonClick);
    treePreviewSlider->changed.Add(this, &AdvancedAreaUnlockTipUICtrl::OnTreePreviewSliderValueChanged);
    // The tween moves the slider too, so a change of its value does not show that the player
    // touched it. A button on the same object reports the press and the release.
    Button& touch = treePreviewSlider->Object().GetOrAdd<Button>();
    touch.pressed.Add(this, &AdvancedAreaUnlockTipUICtrl::OnSliderPointerDown);
    touch.released.Add(this, &AdvancedAreaUnlockTipUICtrl::OnSliderPointerUp);
}

void AdvancedAreaUnlockTipUICtrl::OnHide() {
    UIBase::OnHide();
    // The swaying loops without end, so it would go on in a hidden panel.
    StopSwaying();
}

void AdvancedAreaUnlockTipUICtrl::InitData(const MapUnlockSlider& mapUnlockSlider) {
    InitData(mapUnlockSlider.MapUnlockData());
}

void AdvancedAreaUnlockTipUICtrl::InitData(RowPtr<MapUnlockData> row) {
    area = std::move(row);
    // Only areas of type `RechargeUnlock` look up a product. Without this reset, the product of
    // the area shown before would stay and the buy button would offer it.
    purchaseData = nullptr;
    ShowPictures();
    treePreviewSlider->SetValue(1);
    // Called directly so that the pictures fit the value even if the slider already stood at 1 and
    // reports no change.
    OnTreePreviewSliderValueChanged(1);
    ShowCondition();
    // Comes after the slider is set, because the swaying starts from its current value.
    SetupPreviewSliderAnimation();
}

void AdvancedAreaUnlockTipUICtrl::ShowPictures() {
    // Areas without a picture of their own use the common one.
    const auto picture = [id = area->id](std::string_view kind) {
        // For area 7 this looks for "terrain_preview_7" and then falls back to "terrain_preview".
        auto own = UISpriteAtlasMgr::FindSprite(Format("{0}_{1}", kind, id), "");
        return own ? own : UISpriteAtlasMgr::LoadSprite(kind, "");
    };
    terrainPreviewImage->SetPicture(picture("terrain_preview"));
    treePreviewImage->SetPicture(picture("terrain_cover"));
    objectPreviewImage->SetPicture(picture("item_preview"));
}

void AdvancedAreaUnlockTipUICtrl::ShowCondition() {
    // Sets the parts that the types have in common. Progress in gems and the buy button exclude
    // each other.
    const auto show = [this](bool countsGems, int title, const std::string& description) {
        gemProgressGroup->SetActive(countsGems);
        buyButton->Object().SetActive(!countsGems);
        vipGroup->SetActive(purchaseData != nullptr);
        titleText->SetText(L10NMgr::GetText(title));
        desText->SetText(description);
    };
    // The list holds two numbers for each cell, so 10 numbers make 5 cells.
    const std::size_t cells = area->area.size() / 2;
    switch (static_cast<MapUnlockDataType>(area->type)) {
        case MapUnlockDataType::ConsumeDiamondUnlock:
            show(true, 30800002, Format(L10NMgr::GetText(30800003), area->consume, cells));
            sliderText->SetText(Format("{0} / {1}", MapMgr::CostDiamondTotal(), area->consume));
            // The lower limit of 1 avoids a division by 0 for an area that costs nothing.
            sliderValue->SetFillAmount(static_cast<float>(MapMgr::CostDiamondTotal()) /
                                       static_cast<float>(std::max(area->consume, 1)));
            break;
        case MapUnlockDataType::RechargeUnlock:
            // Has to come before `show`, which reads `purchaseData` to decide whether the VIP
            // group is visible.
            purchaseData = TableDataMgr::GetSinglePurchaseData(area->purchaseID);
            show(false, 23800001, Format(L10NMgr::GetText(23800002), cells));
            // `show` has just turned the button on. Without a product there is nothing to buy, so
            // it goes off again.
            buyButton->Object().SetActive(purchaseData != nullptr);
            if (!purchaseData) return Debug::LogErrorFormat("Area {0} has no product", area->id);
            buyButtonText->SetText(L10NMgr::GetText(purchaseData->priceText));
            // Shows ten points for each unit of `priceCN`, so a price of 30 gives 300.
            vipExpText->SetText(TextOf(purchaseData->priceCN * 10));
            break;
        case MapUnlockDataType::WhateverRechargeOrReachLevel:
            // Here `purchaseID` is a number for the description and is not looked up as a product.
            // `purchaseData` stays null, so the button leads to the shop.
            show(false, 23800001, Format(L10NMgr::GetText(23800024), cells, area->purchaseID));
            buyButtonText->SetText(L10NMgr::GetText(23800025));
            break;
        default:
            break;
    }
}

void AdvancedAreaUnlockTipUICtrl::OnBuyButtonClick() {
    if (!area) return;
    TDGAModel::UserRightEvent(TDGAModel::Event_Click_Advanced_Area_Goto_Recharge, "高端地ID", area->id);
    // If the area has no product of its own, any purchase in the shop opens it.
    if (!purchaseData || area->id == HighEndEvents::kFirstArea) return BoardEvents::gemsWanted();
    Debug::LogFormat("购买高端地：{0}, {1}", purchaseData->id, purchaseData->productId);
    BoardEvents::areaWanted(*purchaseData);
    HighEndEvents::PurchaseStarted(area->id);
}

// --- the preview slider

/// Shows more forest and fewer objects the higher `value` is. The forest never covers the whole preview.
void AdvancedAreaUnlockTipUICtrl::OnTreePreviewSliderValueChanged(float value) {
    constexpr float kMostForest = 0.55f;
    objectPreviewSlider->SetValue(1 - value);
    // The two fill amounts add up to 1, so the pictures meet without a gap: a value of 1 gives
    // 0.55 and 0.45, and a value of 0.5 gives 0.275 and 0.725.
    treePreviewImage->SetFillAmount(kMostForest * value);
    objectPreviewImage->SetFillAmount(1 - kMostForest * value);
}

void AdvancedAreaUnlockTipUICtrl::SetupPreviewSliderAnimation() {
    // Two tweens would pull the slider to different values, so the old one ends first.
    previewSliderTween.Kill();
    const float from = treePreviewSlider->Value();
    // Sways upwards unless that would pass the slider's end at 1. With a range of 0.3, a start at
    // 0.5 sways to 0.8, but a start at 0.9 sways down to 0.6.
    const float to = 1 - from < Slider_Animation_Range ? from - Slider_Animation_Range : from + Slider_Animation_Range;
    previewSliderTween =
        TweenValue(from, to, Slider_Animation_Time, [this](float value) { treePreviewSlider->SetValue(value); })
            .SetTarget(*this)
            .SetEase(Ease::Linear)
            .SetLoops(-1, LoopType::Yoyo);
}

void AdvancedAreaUnlockTipUICtrl::OnSliderPointerDown() {
    StopSwaying();
}

void AdvancedAreaUnlockTipUICtrl::StopSwaying() {
    previewSliderTween.Kill();
    // The timer has to go as well, or it could fire while the player still holds the slider.
    autoPreviewSliderCooldownTimer = {};
}

void AdvancedAreaUnlockTipUICtrl::OnSliderPointerUp() {
    autoPreviewSliderCooldownTimer = {};
    // The release can arrive after the panel was hidden, and then no timer may start.
    if (!IsOn()) return;
    // Each release starts the three seconds anew, so several short touches in a row do not bring
    // the timer forward.
    autoPreviewSliderCooldownTimer =
        TimerMgr::OpenOneTimerWithSecond(3, {this, &AdvancedAreaUnlockTipUICtrl::AutoPreviewSliderCooldownTimerFinish});
}
