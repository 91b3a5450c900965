#pragma once

#include "ui/windows/ui_base.h"

class Label;
class ProgressBar;

/// Shows how much power the creatures need to open an area. The parameter is the area's `MapUnlockData` row.
class MonsterPowerUnlockTipUICtrl : public UIBase {
public:
    void OnShow(const std::any& param1) override;

    Ref<Label> desText1, sliderText;
    Ref<ProgressBar> powerBar;

    BOOST_DESCRIBE_CLASS(MonsterPowerUnlockTipUICtrl, (UIBase), (desText1, sliderText, powerBar), (), ())
};
