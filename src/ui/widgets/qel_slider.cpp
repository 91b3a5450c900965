/*
 * Draws a value as a fill inside a track, with an optional handle at its end. `Created` prepares
 * the anchors and the handle. After that, `SetValue` either redraws at once or starts an
 * animation, which `Step` advances until it reaches the value. On an interactive slider, presses
 * and drags go through `FollowPointer` to `SetValue`. Both ways end in `SetForegroundSize`, which
 * changes the fill amount of a filled image and the rectangle of any other.
 */
#include "ui/widgets/qel_slider.h"

#include <cmath>

#include "engine/draw/camera.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"

template class RegisterClass<QelSlider>;

namespace {
struct Side {
    Edge start;
    Vec2 anchorMin, anchorMax, pivot;  ///< anchors and pivot of the fill
};
// Indexed by `QelDirection`, so the rows must keep the order of that enum. The anchors pin the
// fill to its starting edge and stretch it across the track, so only its length has to be set.
constexpr Side kSides[] = {
    {Edge::Left, {0, 0}, {0, 1}, {0, 0.5f}},
    {Edge::Right, {1, 0}, {1, 1}, {1, 0.5f}},
    {Edge::Bottom, {0, 0}, {1, 0}, {0.5f, 0}},
    {Edge::Top, {0, 1}, {1, 1}, {0.5f, 1}},
};
const Side& SideOf(QelDirection direction) {
    return kSides[static_cast<std::size_t>(direction)];
}
}  // namespace

void QelSlider::InitializeQelSlider() {
    if (!foreground || !foreArea) return;
    SetDirectionValue();
    // `PlaceHandle` anchors the handle to the end of the fill, which only works if the fill is its
    // parent.
    if (handleImage) handleImage->Object().SetParent(&foreground->Object(), Keep::World);
    SetValueWithOutAnimation(value);
}

void QelSlider::SetDirectionValue() {
    const Side& side = SideOf(direction);
    if (foreground->Shape() == ImageShape::Filled) return foreground->SetFillStart(side.start);
    Rectangle& fill = *foreground->Object().GetRectangle();
    fill.SetAnchors(side.anchorMin, side.anchorMax);
    fill.SetPivot(side.pivot);
    fill.SetAnchoredPosition({});
}

void QelSlider::SetDirection(QelDirection newDirection) {
    direction = newDirection;
    SetDirectionValue();
    Object().GetRectangle()->SetSize(IsHorizontal(direction) ? Vec2{300, 40} : Vec2{40, 300});
    SetValueWithOutAnimation(value);
}

// --- the value

float QelSlider::LimitPercent(float value) {
    // Exactly 1 stays 1, so a full bar does not look empty; 2.25 gives 0.25, and -0.5 gives 0.
    return value > 1 ? value - std::trunc(value) : std::max(value, 0.0f);
}

void QelSlider::SetValue(float newValue) {
    value = newValue;
    // An interactive slider skips the animation, so it stays under the finger.
    if (isDynamic && !isInteraction) return CalculateAnimationTime();
    SetForegroundSize(LimitPercent(value));
    currentValue = value;
    if (isInteraction) Event_OnValueChanged(value);
}

void QelSlider::SetValueWithOutAnimation(float newValue) {
    value = currentValue = lastValue = newValue;
    SetForegroundSize(value);
}

void QelSlider::SetForegroundSize(float fraction) {
    if (!foreground || !foreArea) return;
    if (foreground->Shape() == ImageShape::Filled) {
        foreground->SetFillAmount(fraction);
    } else {
        const Vec2 track = foreArea->Size();
        foreground->Object().GetRectangle()->SetSizeDelta(IsHorizontal(direction) ? Vec2{fraction * track.x, 0}
                                                                                  : Vec2{0, fraction * track.y});
    }
    // A filled image keeps its whole rectangle, so the handle goes to the fraction; otherwise the
    // rectangle itself has the right length, and its end is at 1.
    if (handleImage) PlaceHandle(foreground->Shape() == ImageShape::Filled ? fraction : 1);
}

/// Puts the handle at the moving end of the fill. `fraction` is the visible part of the fill's image, from 0 to 1.
void QelSlider::PlaceHandle(float fraction) {
    const float along = IsForward(direction) ? fraction : 1 - fraction;
    const Vec2 end = IsHorizontal(direction) ? Vec2{along, 0.5f} : Vec2{0.5f, along};
    Rectangle& handle = *handleImage->Object().GetRectangle();
    handle.SetAnchors(end, end);
    handle.SetAnchoredPosition({});
}

// --- moving to a new value

void QelSlider::CalculateAnimationTime() {
    // Starts from the value shown now, so a change during an animation causes no jump.
    lastValue = currentValue;
    // With a `totalTime` of 2, going from 0.5 to 1.25 takes 1.5 seconds in `AllAnimationTime` and
    // 2 seconds in `OnceAnimationTime`.
    animationTime = timeType == TimeType::OnceAnimationTime ? totalTime : std::abs(value - currentValue) * totalTime;
    isPlaying = true;
    isPaused = false;
    timer = 0;
}

void QelSlider::Pause() {
    isPaused = isPlaying;
    isPlaying = false;
}

// Resumes only what `Pause` interrupted, so calling it on a finished bar starts nothing.
void QelSlider::Play() {
    isPlaying |= std::exchange(isPaused, false);
}

void QelSlider::Step(float seconds) {
    if (!isPlaying) return;
    timer += seconds;
    PlaySliderAnimation();
}

void QelSlider::PlaySliderAnimation() {
    // An unchanged value can give a duration of 0, which ends here and never reaches the easing.
    // The state is settled before the event, so a handler may call `SetValue` to start the next
    // animation.
    if (timer > animationTime || animationTime <= 0) {
        isPlaying = false;
        timer = 0;
        SetForegroundSize(LimitPercent(value));
        currentValue = value;
        return Event_OnAnimationCompleted();
    }
    const float now = EaseUtil::EasingMethod(timer, lastValue, value - lastValue, animationTime, easeType);
    SetForegroundSize(LimitPercent(now));
    // Compares the whole parts: a step from 0.95 to 1.05 changes them from 0 to 1, so the bar has
    // just been full.
    const bool passedFull = std::trunc(now) != std::trunc(currentValue);
    currentValue = now;
    if (passedFull) Event_OnValueReachMax(now);
}

// --- touch

unsigned QelSlider::PointerUses() const {
    return isInteraction ? TakesPress | TakesDrag : TakesNothing;
}

void QelSlider::PointerDown(const PointerEvent& event) {
    if (foreArea->ContainsScreenPoint(event.screenPoint, event.camera.Get())) FollowPointer(event);
}

/// Follows a finger on the track. If the finger was put down on the handle, follows it outside the track, too.
void QelSlider::Dragged(const PointerEvent& event) {
    const SceneObject* pressed = event.press.Get();
    const bool hasHandle = handleImage && pressed && pressed->IsBelow(handleImage->Object());
    if (hasHandle || foreArea->ContainsScreenPoint(event.screenPoint, event.camera.Get())) FollowPointer(event);
}

void QelSlider::FollowPointer(const PointerEvent& event) {
    if (const auto point = foreArea->ScreenToLocal(event.screenPoint, event.camera.Get())) {
        SetValue(Clamp01(CalculatePercentByPosition(*point)));
    }
}

float QelSlider::CalculatePercentByPosition(Vec2 point) const {
    const Rect track = foreArea->Local();
    // On a track from -150 to 150, x = 75 gives 225 / 300 = 0.75, or 0.25 if the direction runs
    // backwards.
    const float along =
        IsHorizontal(direction) ? (point.x - track.x) / track.width : (point.y - track.y) / track.height;
    return IsForward(direction) ? along : 1 - along;
}
