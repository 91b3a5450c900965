#pragma once

#include <string_view>

#include "engine/base/event.h"
#include "engine/base/math.h"
#include "ui/currency_bars/fly_in_bar.h"

class Button;

/// Shows how many gems the player has.
class GemBar : public FlyInBar {
public:
    Event<void()> Event_OnClick;

    void RefreshValueWithoutAnimation() override;
    void RefreshValueWithAnimation() override;
    /// The more gems, the more icons burst apart before they fly.
    void PlayFlyInAnimationFromUIElement(const Image& uiElement, int changeCount) override;
    void PlayFlyInAnimation(Vec3 position, std::string_view iconName, int changeCount);
    void FirstStep() override;

    Ref<Button> button;
    Ref<Label> text;

private:
    Label& Number() override;
    void PlayArrivalSound() override;

    BOOST_DESCRIBE_CLASS(GemBar, (FlyInBar), (button, text), (), ())
};
