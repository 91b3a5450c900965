#pragma once

#include <functional>
#include <vector>

#include "core/time/owned_timer.h"
#include "engine/motion/tween.h"
#include "ui/windows/ui_base.h"

class AlphaGroup;
class Image;
class Label;

/// Celebrates the purchase of a month card, and closes by itself. `OnShow` expects true for the senior card. Nothing
/// opens this window at present.
class MonthlyRewardActivationUICtrl : public UIBase {
public:
    void OnShow() override { OnShow(false); }
    void OnShow(const std::any& param1) override;
    void OnHide() override;

    Ref<SceneObject> panel, monthlyIconTranform, passChapter;
    Ref<Image> iconImage;
    Ref<AlphaGroup> textParent;
    Ref<Label> desText, desNormolText;

private:
    void Stop();
    void Play();
    void After(float seconds, std::function<void()> action);

    Sequence mySequence, mySequence2;
    std::vector<OwnedTimer> timers;

    BOOST_DESCRIBE_CLASS(MonthlyRewardActivationUICtrl, (UIBase),
                         (panel, monthlyIconTranform, passChapter, iconImage, textParent, desText, desNormolText), (),
                         ())
};
