#pragma once

#include "config/row.h"
#include "core/time/owned_timer.h"
#include "engine/motion/tween.h"
#include "ui/windows/ui_base.h"

class Button;
class Label;
class Slider;
struct GreenHillMapUnlockData;

/// Offers an area of the island for money. `OnShow` takes the area's row. The player can move a slider to clear the
/// clouds from a preview picture.
class MSUnlockHighAreaUICtrl : public UIBase {
public:
    static constexpr float Slider_Animation_Range = 0.1f, Slider_Animation_Time = 0.5f;

    void OnCreate() override;
    void OnShow(const std::any& param1) override;
    void OnHide() override;
    void CloseImageDown();  ///< stops the slider's animation, for example when a finger touches it
    void CloseImageUp();

    Ref<Label> refreshText, lockButtonText;
    Ref<Button> closeButton, lockButton;
    Ref<Slider> slider;

private:
    void SetupPreviewSliderAnimation();
    void AutoPreviewSliderCooldownTimerFinish() { SetupPreviewSliderAnimation(); }
    void OnLockButtonClick();
    void OnCloseButtonClick();

    RowPtr<GreenHillMapUnlockData> data;
    Tween previewSliderTween;
    OwnedTimer autoPreviewSliderCooldownTimer;

    BOOST_DESCRIBE_CLASS(MSUnlockHighAreaUICtrl, (UIBase),
                         (refreshText, lockButtonText, closeButton, lockButton, slider), (), ())
};
