#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"

class Button;
class Label;
class QelSlider;

/// The bar over a foundation on which creatures build.
class BuildSlider : public Component {
public:
    Event<void()> Event_OnSkipButtonClick;

    void SetTotalTime(float seconds);  ///< that the next move takes
    void ShowSliderWithAnimation(float value);
    void ShowSliderWithOutAnimation(float value);
    float GetSliderValue() const;

    void Created() override;

    Ref<QelSlider> slider;
    Ref<Label> describeText;
    Ref<Button> skipButton;

    BOOST_DESCRIBE_CLASS(BuildSlider, (Component), (slider, describeText, skipButton), (), ())
};
