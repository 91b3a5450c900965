#include "engine/ui/scroll_view.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/camera.h"
#include "engine/input/keys.h"
#include "engine/motion/ease.h"
#include "engine/motion/tween.h"
#include "engine/scene/frame.h"
#include "engine/scene/register.h"
#include "engine/ui/hit.h"

namespace {
/// Returns how far the content really moves when the finger pulls it `beyond` units past its end. The resistance grows,
/// so the result stays below the viewport's length.
float Resist(float beyond, float viewLength) {
    if (viewLength <= 0) return 0;
    return std::copysign((1 - 1 / (std::abs(beyond) * 0.55f / viewLength + 1)) * viewLength, beyond);
}

/// Returns how far the content must move on one axis to fill the viewport again. Content that is smaller than the
/// viewport is aligned by its pivot.
float WayBack(float low, float high, float viewLow, float viewHigh, float pivot) {
    const float spare = (viewHigh - viewLow) - (high - low);
    const float way = spare >= 0      ? viewLow + spare * pivot - low
                      : low > viewLow ? viewLow - low
                                      : std::max(viewHigh - high, 0.0f);
    return std::abs(way) < 0.01f ? 0 : way;  // ignore rounding errors, which could keep the list moving
}
}  // namespace

template class RegisterClass<ScrollView>;

std::vector<ScrollView*> ScrollView::AllAt(Vec2 screenPoint) {
    std::vector<ScrollView*> lists;
    for (const SceneObject* object = FirstWindowHit(screenPoint).object; object; object = object->Parent()) {
        auto* list = object->Get<ScrollView>();
        if (list && list->PointerUses() != TakesNothing) lists.push_back(list);
    }
    return lists;
}

const Rectangle& ScrollView::Viewport() const {
    return viewport ? *viewport : *Object().GetRectangle();
}

/// The content's bounding box in the viewport's coordinates.
Rect ScrollView::ContentBox() const {
    return content->BoxIn(Viewport().Object());
}

Vec2 ScrollView::WayBack() const {
    const Rect box = ContentBox(), view = Viewport().Local();
    const Vec2 pivot = content->Pivot();
    return {horizontal ? ::WayBack(box.x, box.Max().x, view.x, view.Max().x, pivot.x) : 0,
            vertical ? ::WayBack(box.y, box.Max().y, view.y, view.Max().y, pivot.y) : 0};
}

void ScrollView::SetAxes(bool newHorizontal, bool newVertical) {
    horizontal = newHorizontal, vertical = newVertical;
    dragging &= horizontal || vertical;  // without an axis, `DragEnds` is no longer called, so end the drag here
}

Vec2 ScrollView::ContentPosition() const {
    return content ? content->AnchoredPosition() : Vec2{};
}

void ScrollView::SetContentPosition(Vec2 anchored) {
    if (content) content->SetAnchoredPosition(anchored);
}

Vec2 ScrollView::NormalizedPosition() const {
    if (!content) return {};
    const Rect box = ContentBox(), view = Viewport().Local();
    const Vec2 hidden = box.Size() - view.Size();
    return {hidden.x > 0 ? (view.x - box.x) / hidden.x : 0, hidden.y > 0 ? (view.y - box.y) / hidden.y : 0};
}

void ScrollView::SetNormalizedPosition(Vec2 position) {
    if (!content) return;
    const Rect box = ContentBox(), view = Viewport().Local();
    const Vec2 hidden = box.Size() - view.Size();
    Vec2 place = ContentPosition();
    if (hidden.x > 0) place.x += view.x - position.x * hidden.x - box.x;
    if (hidden.y > 0) place.y += view.y - position.y * hidden.y - box.y;
    SetContentPosition(place);
}

bool ScrollView::IsGliding() const {
    constexpr float kHardlyMoves = 30;  // canvas units a second
    return Length(velocity) > kHardlyMoves;
}

void ScrollView::TurnWheel(float steps, float stepsToRight) {
    if (!content || dragging) return;
    Stop();
    KillTweens(*content);  // such as a glide to a row, which would undo the player's scrolling
    const Vec2 way = vertical ? Vec2{0, -steps} : Vec2{steps - stepsToRight, 0};
    SetContentPosition(ContentPosition() + way * wheelStep);
    SetContentPosition(ContentPosition() + WayBack());
}

/// Returns how far the content moves for each unit that the pointer moves. The result is negative if the drag has begun
/// on the scroll bar. On a phone it never does, because a finger can't aim at anything so narrow.
float ScrollView::PullOf(const PointerEvent& event) const {
    constexpr float kMargin = 4;  // beside the bar, at each edge
    const SceneObject* handle = thumb && Keys::HasKeyboard() ? &thumb->Object() : nullptr;
    const Rectangle* bar = handle && handle->IsActive() ? handle->Parent()->GetRectangle() : nullptr;
    const auto press = bar ? bar->ScreenToLocal(event.pressPoint, event.camera.Get()) : std::nullopt;
    if (!press) return 1;
    const Rect box = bar->Local();
    const Rect reach(box.x - kMargin, box.y - kMargin, box.width + 2 * kMargin, box.height + 2 * kMargin);
    if (!reach.Contains(*press)) return 1;
    return vertical ? -ContentBox().height / box.height : -ContentBox().width / box.width;
}

void ScrollView::DragBegins(const PointerEvent& event) {
    if (!content) return;
    const auto point = Viewport().ScreenToLocal(event.screenPoint, event.camera.Get());
    if (!point) return;
    KillTweens(*content);
    dragging = true;
    velocity = {};
    dragStart = *point;
    contentStart = ContentPosition();
    pull = PullOf(event);
}

void ScrollView::Dragged(const PointerEvent& event) {
    const auto point =
        dragging && content ? Viewport().ScreenToLocal(event.screenPoint, event.camera.Get()) : std::nullopt;
    if (!point) return;
    const Vec2 way = (*point - dragStart) * pull;
    Vec2 place = ContentPosition();
    if (horizontal) place.x = contentStart.x + way.x;
    if (vertical) place.y = contentStart.y + way.y;
    SetContentPosition(place);
    const Vec2 back = WayBack(), view = Viewport().Size();
    place += back;
    if (pull < 0) return SetContentPosition(place);
    SetContentPosition(place - Vec2{Resist(back.x, view.x), Resist(back.y, view.y)});
}

void ScrollView::DragEnds(const PointerEvent&) {
    dragging = false;
    if (pull < 0) Stop();
}

void ScrollView::TurnedOn() {
    reported = ContentPosition();
}

void ScrollView::TurnedOff() {
    dragging = false;
    velocity = {};
}

void ScrollView::LateStep(float) {
    if (!content) return;
    // Real time, because a list in a window keeps scrolling while the game behind it is paused.
    const float seconds = FrameClock::UnscaledSeconds();
    const Vec2 place = ContentPosition();
    if (dragging) {
        if (seconds > 0) velocity = Lerp(velocity, (place - reported) / seconds, std::min(1.0f, seconds * 10));
    } else if (!Glide(seconds)) {
        velocity = {};
    }
    if (thumb) MoveThumb();
    const Vec2 now = ContentPosition();
    if (now == reported) return;
    reported = now;
    moved(NormalizedPosition());
}

void ScrollView::MoveThumb() {
    const Rect box = ContentBox(), view = Viewport().Local();
    // Hide the thumb if all of the content is visible.
    thumb->Object().SetActive(vertical ? box.height > view.height : box.width > view.width);
    Vec2 low = thumb->AnchorMin(), high = thumb->AnchorMax();
    const auto cover = [](float& from, float& to, float start, float length, float shown) {
        from = length > 0 ? Clamp01(start / length) : 0;
        to = length > 0 ? Clamp01((start + shown) / length) : 1;
    };
    if (vertical) {
        cover(low.y, high.y, view.y - box.y, box.height, view.height);
    } else {
        cover(low.x, high.x, view.x - box.x, box.width, view.width);
    }
    thumb->SetAnchors(low, high);
}

/// Lets the content glide on, or spring back if it was pulled past its end. Returns false if the content is at rest.
bool ScrollView::Glide(float seconds) {
    const Vec2 back = WayBack();
    if (back == Vec2{} && velocity == Vec2{}) return false;
    Vec2 place = ContentPosition();
    GlideAxis(place.x, velocity.x, back.x, seconds);
    GlideAxis(place.y, velocity.y, back.y, seconds);
    SetContentPosition(place);
    return true;
}

void ScrollView::GlideAxis(float& place, float& speed, float back, float seconds) const {
    constexpr float kRest = 1;            // canvas units a second; too slow to be noticed
    constexpr float kElasticity = 0.1f;   // seconds to spring back about 60 % of the way
    constexpr float kSpeedLeft = 0.135f;  // fraction of the speed that is left after a second
    if (back != 0) {
        const float target = place + back;
        place = SmoothTowards(place, target, speed, kElasticity, seconds);
        if (std::abs(speed) < kRest && std::abs(target - place) < 0.1f) place = target, speed = 0;
    } else if (inertia) {
        speed *= std::pow(kSpeedLeft, seconds);
        if (std::abs(speed) < kRest) speed = 0;
        place += speed * seconds;
    } else {
        speed = 0;
    }
}
