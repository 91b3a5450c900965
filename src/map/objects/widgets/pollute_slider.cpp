/*
 * Empties the bar at once, then lets it fill, with `totalTime` set beforehand as its duration.
 */
#include "map/objects/widgets/pollute_slider.h"

#include "engine/scene/register.h"
#include "ui/widgets/qel_slider.h"

template class RegisterClass<PolluteSlider>;

void PolluteSlider::InitializeSlider(int totalTime) {
    slider->SetTotalTime(static_cast<float>(totalTime));
    slider->SetValueWithOutAnimation(0);
    slider->SetValue(1);
}
