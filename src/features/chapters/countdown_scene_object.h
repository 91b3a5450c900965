#pragma once

#include "engine/base/event.h"
#include "ui/currency_bars/fly_in_bar.h"

class Button;

/// Shows the time that is left in a timed chapter. Icons fly to the clock when the player gets more time.
class CountdownSceneObject : public FlyInBar {
public:
    Event<void()> Event_OnClick;

    void RefreshValueWithoutAnimation() override;
    void RefreshValueWithAnimation() override {}
    void FirstStep() override;

    Ref<Button> button;
    Ref<Label> timeText;
    Ref<Image> sliderValue;

private:
    void Response_ChapterTimeChanged(int added, int left);
    Label& Number() override { return *timeText; }

    BOOST_DESCRIBE_CLASS(CountdownSceneObject, (FlyInBar), (button, timeText, sliderValue), (), ())
};
