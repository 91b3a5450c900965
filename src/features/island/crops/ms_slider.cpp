/*
 * Draws a bar of segments by cloning a hidden preset, then fills, empties or hides each clone.
 * Clones are kept and set up again at each `Init`.
 */
#include "features/island/crops/ms_slider.h"

#include "engine/scene/register.h"
#include "engine/ui/image.h"

template class RegisterClass<MSSlider>;
template class RegisterClass<MSSliderSubItem>;

void MSSliderSubItem::Init(bool show, bool playAnimation) {
    // Stop the old blink before the colour is reset, or it would keep changing the alpha.
    tween.Kill();
    fImage->Object().SetActive(show);
    hImage->Object().SetActive(show);
    fImage->SetColor({1, 1, 1, 1});
    if (show && playAnimation) tween = TweenAlpha(*fImage, 0, 1).SetLoops(-1, LoopType::Yoyo);
}

void MSSlider::Init(int currentValue, int maxValue) {
    preset->Object().SetActive(false);
    while (std::ssize(list) < maxValue) list.emplace_back(preset->Object().Clone().Get<MSSliderSubItem>());
    for (int number = 1; number <= std::ssize(list); ++number) {
        MSSliderSubItem& segment = *list[number - 1];
        segment.Object().SetActive(number <= maxValue);
        // With 3 of 5, segments 1 to 3 are filled and 3 blinks.
        segment.Init(currentValue >= number || number > maxValue, currentValue == number && number <= maxValue);
    }
}
