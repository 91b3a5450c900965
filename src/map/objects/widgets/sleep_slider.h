#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"

class Button;
class CountdownLabel;
class Label;
class QelSlider;

/// A panel over a house. It shows how many creatures sleep there and for how long, and has a button that wakes them.
class SleepSlider : public Component {
public:
    Event<void()> Event_OnSkipSleepButtonClick;

    void Initialize(int timerID, int totalTime, float initializeValue, int sleepingCount);
    void RefreshCount(int count);
    void Created() override;

    Ref<Label> sleepingCountText;
    Ref<CountdownLabel> sleepingTimeText;
    Ref<QelSlider> slider;
    Ref<Button> skipButton;

    BOOST_DESCRIBE_CLASS(SleepSlider, (Component), (sleepingTimeText, sleepingCountText, slider, skipButton), (), ())
};
