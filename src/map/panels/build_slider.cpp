/*
 * Wraps a slider whose value is set either at once or by an animation, and passes clicks on the
 * skip button on to its event. Set the total time before starting an animation.
 */
#include "map/panels/build_slider.h"

#include "engine/scene/register.h"
#include "engine/ui/button.h"
#include "ui/widgets/qel_slider.h"

template class RegisterClass<BuildSlider>;

void BuildSlider::Created() {
    skipButton->clicked.Add(this, [this] { Event_OnSkipButtonClick(); });
}

void BuildSlider::SetTotalTime(float seconds) {
    slider->SetTotalTime(seconds);
}
void BuildSlider::ShowSliderWithAnimation(float value) {
    slider->SetValue(value);
}
void BuildSlider::ShowSliderWithOutAnimation(float value) {
    slider->SetValueWithOutAnimation(value);
}
float BuildSlider::GetSliderValue() const {
    return slider->GetCurrentValue();
}
