#pragma once

#include "config/row.h"
#include "engine/motion/tween.h"
#include "ui/windows/ui_base.h"

class Button;
class Label;
class Slider;
struct GreenHillMapUnlockData;

/// Offers an area of the island for money; its row is the parameter. A slider draws the clouds from its picture, and
/// sways by itself to show that it can.
class MSUnlockHighAreaUICtrl : public UIBase {
public:
    static constexpr float Slider_Animation_Range = 0.1f, Slider_Animation_Time = 0.5f;

    void OnCreate() override;
    void OnShow(const std::any& param1) override;
    void OnHide() override;
    void CloseImageDown();  ///< a finger takes the slider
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
    int autoPreviewSliderCooldownTimer = -1;

    BOOST_DESCRIBE_CLASS(MSUnlockHighAreaUICtrl, (UIBase),
                         (refreshText, lockButtonText, closeButton, lockButton, slider), (), ())
};
