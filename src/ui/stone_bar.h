#pragma once

#include "engine/base/event.h"
#include "ui/fly_in_bar.h"

class Button;
class QelSlider;

/// Shows how much stone the player has and how much his stores hold. A gain counts here only when its icons have
/// arrived.
class StoneBar : public FlyInBar {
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
    void Response_StoneChange(int change);

    BOOST_DESCRIBE_CLASS(StoneBar, (FlyInBar), (button, slider, text), (), ())
};
