#pragma once

#include "engine/base/event.h"
#include "ui/fly_in_bar.h"

class Button;
class QelSlider;

/// Shows how much gold the player has and how much his stores hold. A gain counts here only when its icons have
/// arrived.
class GoldBar : public FlyInBar {
public:
    Event<void()> Event_OnClick;

    void RefreshValueWithoutAnimation() override;
    void RefreshValueWithAnimation() override;
    void FirstStep() override;

    Ref<Button> button;
    Ref<QelSlider> slider;
    Ref<Label> text;

private:
    Label& Number() override;
    void PlayArrivalSound() override;
    void Response_GoldChange(int change);

    BOOST_DESCRIBE_CLASS(GoldBar, (FlyInBar), (button, slider, text), (), ())
};
