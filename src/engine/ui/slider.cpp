/*
 * Maps a value between `min` and `max` to a fraction of the track and back. `Follow` turns a press
 * or drag into a value and hands it to `SetValue`, which clamps it, moves the parts and only then
 * calls `changed`, so handlers find the parts already in place. Both directions use `start` to
 * pick the axis and whether it is reversed.
 */
#include "engine/ui/slider.h"

#include <cmath>

#include "engine/draw/camera.h"
#include "engine/scene/register.h"
#include "engine/ui/alpha_group.h"

template class RegisterClass<Slider>;

void Slider::Created() {
    MoveParts();
}

float Slider::Fraction() const {
    return max == min ? 0 : (value - min) / (max - min);
}

void Slider::SetValue(float newValue) {
    newValue = Clamp(newValue, min, max);
    if (value == newValue) return;
    value = newValue;
    MoveParts();
    changed(value);
}

void Slider::SetRange(float newMin, float newMax) {
    min = newMin, max = std::fmax(newMin, newMax);
    SetValue(value);
    // `SetValue` returns early if the value still fits, but its fraction may differ: 5 is halfway
    // from 0 to 10, but a quarter of the way from 0 to 20.
    MoveParts();
}

void Slider::MoveParts() {
    const bool isUpright = start == Edge::Bottom || start == Edge::Top;
    const bool isReversed = start == Edge::Right || start == Edge::Top;
    const float at = isReversed ? 1 - Fraction() : Fraction();
    const auto stretch = [&](Rectangle& part, float from, float to) {
        Vec2 low = part.AnchorMin(), high = part.AnchorMax();
        (isUpright ? low.y : low.x) = from;
        (isUpright ? high.y : high.x) = to;
        part.SetAnchors(low, high);
    };
    Image* const cut = fill ? fill->Object().Get<Image>() : nullptr;
    if (cut && cut->Shape() == ImageShape::Filled) {
        cut->SetFillStart(start);
        cut->SetFillAmount(Fraction());
    } else if (fill) {
        // With `start` at the right and a fraction of 0.3, the fill spans 0.7 to 1.
        stretch(*fill, isReversed ? at : 0, isReversed ? 1 : at);
    }
    if (handle) stretch(*handle, at, at);
}

void Slider::PointerDown(const PointerEvent& event) {
    Follow(event);
}

void Slider::Dragged(const PointerEvent& event) {
    Follow(event);
}

void Slider::Follow(const PointerEvent& event) {
    // Measures against the parent, because the part's own rectangle changes with the value.
    const Ref<Rectangle>& part = handle ? handle : fill;
    const SceneObject* parent = part ? part->Object().Parent() : nullptr;
    const Rectangle* track = parent ? parent->GetRectangle() : nullptr;
    if (!track || !interactable || !IsInteractableInTree(Object())) return;
    const auto point = track->ScreenToLocal(event.screenPoint, event.camera.Get());
    const Rect area = track->Local();
    if (!point || area.width <= 0 || area.height <= 0) return;
    const Vec2 at{(point->x - area.x) / area.width, (point->y - area.y) / area.height};
    const float along = start == Edge::Bottom || start == Edge::Top ? at.y : at.x;
    const float fraction = Clamp01(start == Edge::Right || start == Edge::Top ? 1 - along : along);
    SetValue(Lerp(min, max, fraction));
}
