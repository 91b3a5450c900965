#pragma once

#include "engine/base/event.h"
#include "ui/currency_bars/fly_in_bar.h"

class Button;

/// Shows how much the player has of one resource, and can be tapped.
class CurrencyBar : public FlyInBar {
public:
    Event<void()> Event_OnClick;

    void RefreshValueWithoutAnimation() override;
    void RefreshValueWithAnimation() override;
    void FirstStep() override;

    Ref<Button> button;
    Ref<Label> text;

protected:
    virtual int Amount() const = 0;
    void RollToAmount(float seconds);

private:
    Label& Number() override;
    void PlayArrivalSound() override;

    BOOST_DESCRIBE_CLASS(CurrencyBar, (FlyInBar), (button, text), (), ())
};
