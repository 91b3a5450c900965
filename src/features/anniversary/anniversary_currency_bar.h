#pragma once

#include "engine/base/event.h"
#include "ui/currency_bars/fly_in_bar.h"

class Button;

/// Shows how much anniversary currency the player has. A gain shows when its icon lands.
class AnniversaryCurrencyBar : public FlyInBar {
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

    BOOST_DESCRIBE_CLASS(AnniversaryCurrencyBar, (FlyInBar), (button, text), (), ())
};
