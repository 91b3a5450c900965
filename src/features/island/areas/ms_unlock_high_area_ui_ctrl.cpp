/*
 * Presents a purchase offer for a sealed area, with a preview slider that sways by itself until
 * the player touches it. OnShow stores the row that the buy button reads later, fills in the texts
 * and starts the sway. A press stops the sway, a release starts a rest timer, and the end of that
 * timer starts the sway again from wherever the slider was left. Hiding the window stops both the
 * tween and the timer.
 */
#include "features/island/areas/ms_unlock_high_area_ui_ctrl.h"

#include "config/rows/island_rows.h"
#include "config/rows/shop_rows.h"
#include "config/table_data_mgr.h"
#include "core/text/l10n_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/slider.h"
#include "features/island/ms_model.h"

template class RegisterClass<MSUnlockHighAreaUICtrl>;

namespace {
constexpr int kCells = 34100030;
constexpr float kRestSeconds = 3;
}  // namespace

void MSUnlockHighAreaUICtrl::OnCreate() {
    closeButton->clicked.Add(this, &MSUnlockHighAreaUICtrl::OnCloseButtonClick);
    lockButton->clicked.Add(this, &MSUnlockHighAreaUICtrl::OnLockButtonClick);
    Button& touch = slider->Object().GetOrAdd<Button>();
    touch.pressed.Add(this, &MSUnlockHighAreaUICtrl::CloseImageDown);
    touch.released.Add(this, &MSUnlockHighAreaUICtrl::CloseImageUp);
}

void MSUnlockHighAreaUICtrl::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    data = std::any_cast<RowPtr<GreenHillMapUnlockData>>(param1);
    // The area list has two entries per counted cell, so 12 entries are shown as 6.
    refreshText->SetText(Format(L10NMgr::GetText(kCells), static_cast<int>(data->area.size() / 2)));
    const auto product = TableDataMgr::GetSinglePurchaseData(data->purchaseID);
    lockButtonText->SetText(product ? L10NMgr::GetText(product->priceText) : "");
    slider->SetValue(0.9f);
    SetupPreviewSliderAnimation();
}

void MSUnlockHighAreaUICtrl::OnHide() {
    CloseImageDown();
    UIBase::OnHide();
}

void MSUnlockHighAreaUICtrl::SetupPreviewSliderAnimation() {
    // Two running tweens would both set the slider, so the old one ends first. From 0.9 the slider
    // sways to 0.8 and back; from 0.05 the lower end is clamped to 0.
    previewSliderTween.Kill();
    const float from = slider->Value();
    previewSliderTween = TweenValue(from, std::max(from - Slider_Animation_Range, 0.0f), Slider_Animation_Time,
                                    [this](float value) { slider->SetValue(value); })
                             .SetEase(Ease::Linear)
                             .SetLoops(-1, LoopType::Yoyo);
}

void MSUnlockHighAreaUICtrl::CloseImageDown() {
    previewSliderTween.Kill();
    // A pending restart has to go as well, or the slider would start to move under the finger.
    autoPreviewSliderCooldownTimer = {};
}

void MSUnlockHighAreaUICtrl::CloseImageUp() {
    autoPreviewSliderCooldownTimer = TimerMgr::OpenOneTimerWithSecond(
        kRestSeconds, {this, &MSUnlockHighAreaUICtrl::AutoPreviewSliderCooldownTimerFinish});
}

void MSUnlockHighAreaUICtrl::OnLockButtonClick() {
    MSModel::MS_StartPur(TableDataMgr::GetSinglePurchaseData(data->purchaseID));
}

void MSUnlockHighAreaUICtrl::OnCloseButtonClick() {
    Hide();
}
