#pragma once

#include "ui/windows/ui_base.h"

class Label;
class ProgressBar;

/// Tells how much power the creatures need to open an area, whose `MapUnlockData` row is the parameter.
class MonsterPowerUnlockTipUICtrl : public UIBase {
public:
    void OnShow(const std::any& param1) override;

    Ref<Label> sliderText;
    Ref<ProgressBar> powerBar;

    BOOST_DESCRIBE_CLASS(MonsterPowerUnlockTipUICtrl, (UIBase), (sliderText, powerBar), (), ())
};
