#pragma once

#include "ui/currency_bars/fly_in_bar.h"

class Button;

/// Shows how many spirit stones the player has.
class MSCurrencyBar : public FlyInBar {
public:
    Event<void()> Event_OnClick;

    void RefreshValueWithoutAnimation() override;
    void RefreshValueWithAnimation() override;
    void FirstStep() override;

    Ref<Button> button;
    Ref<Label> text;

private:
    Label& Number() override;
    void PlayArrivalSound() override;

    BOOST_DESCRIBE_CLASS(MSCurrencyBar, (FlyInBar), (button, text), (), ())
};
