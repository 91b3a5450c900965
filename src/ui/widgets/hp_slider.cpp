/*
 * Shows hit points as a fill, a text and dividers. `InitializeHpSlider` sets all three and is
 * needed again for a new total, because `SetValueWithAniamtion` leaves the dividers alone. Both
 * hand the slider a fraction from `PartOf`.
 */
#include "ui/widgets/hp_slider.h"

#include <cmath>

#include "core/app/global_variable.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/rectangle.h"
#include "ui/widgets/qel_slider.h"

template class RegisterClass<HPSlider>;

/// Returns the filled fraction of the bar, at most 1: a boss may have more hit points than `total`.
static float PartOf(float current, float total) {
    return total > 0 ? std::min(current / total, 1.0f) : 0;
}

int HPSlider::GetLineCount(float totalCount) {
    const auto segments = [totalCount](float size) { return static_cast<int>(std::ceil(totalCount / size)); };
    if (totalCount > 200'000) return 10;
    if (totalCount > 100'000) return segments(20'000);
    // Tries sizes 10, 100, 1,000 and so on until ten segments or fewer are enough: for 2,500
    // points they give 250, 25 and, rounded up, 3.
    float size = 10;
    while (segments(size) > 10) size *= 10;
    return segments(size);
}

void HPSlider::InitializeHpSlider(float currentValue, float totalValue) {
    slider->SetValueWithOutAnimation(PartOf(currentValue, totalValue));
    const int segments = GetLineCount(totalValue);
    const float width = rect->Width() / static_cast<float>(std::max(segments, 1));
    for (int i = 0; i < static_cast<int>(line.size()); ++i) {
        Rectangle& divider = *line[static_cast<std::size_t>(i)];
        // Three segments need two dividers: on a bar 300 wide they stand at 100 and 200, and the
        // rest are hidden.
        divider.Object().SetActive(i < segments - 1);
        divider.SetAnchoredX(width * static_cast<float>(i + 1));
    }
    ShowNumbers(currentValue, totalValue);
}

void HPSlider::SetValueWithAniamtion(float currentValue, float totalValue) {
    slider->SetValue(PartOf(currentValue, totalValue));
    ShowNumbers(currentValue, totalValue);
}

void HPSlider::ShowNumbers(float currentValue, float totalValue) {
    bloodText->SetText(GlobalVariable::IntToString(currentValue) + "/" + GlobalVariable::IntToString(totalValue));
}
