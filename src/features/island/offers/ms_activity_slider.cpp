/*
 * Shows the position in the list of offers as a highlighted dot and as a number. `MoveIndex`
 * glides the highlight of the current dot to the target, then lets `InitIndex` set up the final
 * state and reports it through `Event_MoveEnd`.
 */
#include "features/island/offers/ms_activity_slider.h"

#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "ui/lists/copies.h"

template class RegisterClass<MSActivitySlider>;
template class RegisterClass<MSActivitySliderItem>;

void MSActivitySlider::InitIndex(int newCount, int index) {
    // Stops the glide without its callback, which would call `InitIndex` again with the old
    // target.
    glide.Kill();
    count = newCount;
    currentIndex = index;
    dots = ShowCopies(*dot, count);
    for (int place = 0; place < count; ++place) {
        SceneObject& highlight = dots[place]->highlight->Object();
        highlight.SetActive(place == index);
        highlight.GetRectangle()->SetAnchoredX(0);
    }
    sliderText->Object().SetActive(count > kMostDots);
    ShowNumber(index);
}

void MSActivitySlider::MoveIndex(int step) {
    constexpr float kSeconds = 0.2f;
    if (count == 0) return;
    // Finishing the previous glide updates `currentIndex` first, so two quick steps add up.
    glide.Complete();
    const int target = (currentIndex + step + count) % count;
    ShowNumber(target);
    SceneObject& highlight = dots[currentIndex]->highlight->Object();
    glide = TweenPosition(highlight, Axis::X, dots[target]->Object().Position().x, kSeconds).OnComplete([this, target] {
        InitIndex(count, target);
        Event_MoveEnd(target);
    });
}

void MSActivitySlider::ShowNumber(int index) {
    sliderText->SetText(Format("{0}/{1}", index + 1, count));
}
