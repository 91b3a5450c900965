#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"

class Button;
class QelSlider;

/// The progress bar over a foundation while creatures build on it.
class BuildSlider : public Component {
public:
    Event<void()> Event_OnSkipButtonClick;

    void SetTotalTime(float seconds);  ///< sets the duration of `ShowSliderWithAnimation`
    void ShowSliderWithAnimation(float value);
    void ShowSliderWithOutAnimation(float value);
    float GetSliderValue() const;

    void Created() override;

    Ref<QelSlider> slider;
    Ref<Button> skipButton;

    BOOST_DESCRIBE_CLASS(BuildSlider, (Component), (slider, skipButton), (), ())
};
