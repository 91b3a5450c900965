/*
 * Turns single input events into reports of fingers, drags, pinches and long presses.
 * `Recogniser::Take` passes an event to its handler, which updates the one shared `GestureState`
 * and raises the matching gesture at once. The number of fingers in that state decides what a
 * movement means: a single finger drags, while the first two of several pinch. The wheel imitates
 * a pinch and shares `pinchMiddle` and `pinchGap` with it, so the two must not run at the same
 * time. `Recogniser::Wait` adds what no event can tell: that a finger has rested long enough, or
 * that the wheel has stopped.
 */
#include "engine/input/gestures.h"

#include <algorithm>
#include <cstdint>
#include <optional>
#include <utility>
#include <vector>

#include "engine/base/log.h"
#include "engine/draw/camera.h"
#include "engine/draw/window.h"
#include "engine/input/picking.h"
#include "engine/input/recogniser.h"
#include "engine/scene/frame.h"
#include "engine/scene/object.h"

using Kind = InputEvent::Kind;
using GestureEvent = Event<void(const Gesture&)>;

namespace {
/// A drag ends as a flick if the finger is lifted within this many frames after its last movement.
constexpr std::int64_t kFlickFrames = 2;
/// A pinch by the mouse wheel ends after this many seconds without a step.
constexpr float kWheelPause = 0.25f;

struct Finger {
    int number = 0;
    // `reported` stays behind `point` until a drag begins, so the first report covers the whole
    // way since the press.
    Vec2 point{}, reported{}, pressPoint{};
    Ref<SceneObject> selection{};
    Vec2 lastMovement{};
    std::int64_t lastMoved = 0;  ///< frame of the last movement
    float heldFor = 0;
    bool isResting = true;  ///< true while a long press is still possible
};

struct GestureState {
    // In the order of their presses, which decides the two that pinch.
    std::vector<Finger> fingers;
    std::optional<int> dragging;
    bool isPinching = false;
    Vec2 pinchMiddle;
    float pinchGap = 0;
    // Seconds since the last wheel step; nullopt while no wheel pinch is running. `isPinching`
    // covers fingers only.
    std::optional<float> wheelPause;

    Ref<SceneObject> preferred;
};
GestureState& Current() {
    static auto* state = new GestureState;
    return *state;
}

// The pointer is valid only until `fingers` grows or shrinks.
Finger* Find(int number) {
    auto& fingers = Current().fingers;
    const auto found = std::ranges::find(fingers, number, &Finger::number);
    return found == fingers.end() ? nullptr : &*found;
}

/// Returns the object under a point, as seen by the camera that draws first.
SceneObject* Select(Vec2 point) {
    const auto& cameras = Camera::All();
    // Only the first camera counts: while it is off, nothing is selected, even if another one is
    // on.
    if (cameras.empty() || !cameras.front()->IsOn()) return nullptr;
    const Camera& camera = *cameras.front();
    SceneObject* preferred = Current().preferred.Get();
    if (preferred && std::ranges::count(PickAllAt(camera, point), preferred) > 0) return preferred;
    return PickAt(camera, point);
}

void Report(GestureEvent& event, const Gesture& gesture) {
    Guarded([&] { event(gesture); });
}

// --- drag

void ReportDrag(const Finger& finger, GesturePhase phase, Vec2 movement) {
    const Gesture gesture{.finger = finger.number,
                          .phase = phase,
                          .position = finger.point,
                          .movement = movement,
                          .selection = finger.selection};
    Report(Gestures::Drag(), gesture);
}

void EndDrag(const Finger& finger) {
    if (Current().dragging != finger.number) return;
    Current().dragging.reset();
    // If the last movement was in frame 100, a release in frame 102 is still a flick, but one in
    // frame 103 is not and reports no movement.
    const bool isFlick = FrameClock::Count() - finger.lastMoved <= kFlickFrames;
    ReportDrag(finger, GesturePhase::Ended, isFlick ? finger.lastMovement : Vec2());
}

// The threshold holds back only the start of a drag. In a window 750 pixels high, a finger that
// pressed no object at x = 100 reports nothing at 106, `Started` with a movement of 12 at 112, and
// `Updated` with 3 at 115.
void MoveSingle(Finger& finger) {
    const bool isDragging = Current().dragging == finger.number;
    const float threshold = finger.selection ? Gestures::kDragObjectThreshold : Gestures::kDragThreshold;
    if (!isDragging && Distance(finger.point, finger.pressPoint) < Gestures::PixelsOf(threshold)) return;
    finger.isResting = false;
    Current().dragging = finger.number;
    finger.lastMovement = finger.point - std::exchange(finger.reported, finger.point);
    finger.lastMoved = FrameClock::Count();
    ReportDrag(finger, isDragging ? GesturePhase::Updated : GesturePhase::Started, finger.lastMovement);
}

// --- pinch

struct Pair {
    Vec2 middle;
    float gap;
};
// Needs at least two fingers.
Pair FirstTwo() {
    const auto& fingers = Current().fingers;
    return {(fingers[0].point + fingers[1].point) / 2, Distance(fingers[0].point, fingers[1].point)};
}

void ReportPinch(GesturePhase phase, const Pair& now) {
    GestureState& state = Current();
    // The changes are taken against the last reported values, so this has to come before those are
    // overwritten below.
    const Gesture gesture{.phase = phase,
                          .position = now.middle,
                          .movement = now.middle - state.pinchMiddle,
                          .gapChange = now.gap - state.pinchGap,
                          .selection = Select(now.middle)};
    state.pinchMiddle = now.middle;
    state.pinchGap = now.gap;
    Report(Gestures::Pinch(), gesture);
}

// Below the threshold the stored gap and middle stay as they are, so slow changes add up. In a
// window 750 pixels high, a gap that grows from 200 to 206 reports nothing; at 211 the pinch
// starts with a `gapChange` of 11.
void MovePair() {
    GestureState& state = Current();
    const Pair now = FirstTwo();
    if (state.isPinching) return ReportPinch(GesturePhase::Updated, now);
    const float moved = std::max(std::abs(now.gap - state.pinchGap), Distance(now.middle, state.pinchMiddle));
    if (moved < Gestures::PixelsOf(Gestures::kPinchThreshold)) return;
    state.isPinching = true;
    ReportPinch(GesturePhase::Started, now);
}

void EndPinch() {
    GestureState& state = Current();
    if (!std::exchange(state.isPinching, false)) return;
    // Passing the stored values makes both changes 0, so the end moves nothing.
    ReportPinch(GesturePhase::Ended, {state.pinchMiddle, state.pinchGap});
}

void TurnWheel(Vec2 point, float steps) {
    GestureState& state = Current();
    // a pinch would turn the drag that the finger may begin into one of the map
    if (!state.fingers.empty() && !state.dragging) return;
    const bool isNew = !state.wheelPause;
    state.wheelPause = 0;
    state.pinchMiddle = point;  // the mouse may have moved since the last step, which must not drag the map
    if (isNew) {
        // Only changes of the gap are reported, so it can start anywhere, but a value left by an
        // earlier pinch would appear as a jump. Two steps in a window 750 pixels high give
        // `Started` with 0 and then `Updated` with 120.
        state.pinchGap = 0;
        ReportPinch(GesturePhase::Started, {point, 0});
    }
    ReportPinch(GesturePhase::Updated, {point, state.pinchGap + steps * Gestures::PixelsOf(Gestures::kWheelStep)});
}

void EndWheel() {
    GestureState& state = Current();
    if (!state.wheelPause) return;
    state.wheelPause.reset();
    ReportPinch(GesturePhase::Ended, {state.pinchMiddle, state.pinchGap});
}

// --- fingers

void Press(const InputEvent& event) {
    const int number = event.finger;
    const Vec2 point = event.point;
    GestureState& state = Current();
    // A second press of a finger that is already down is ignored, which keeps the numbers in
    // `fingers` unique.
    if (Find(number)) return;
    EndWheel();  // first, because a pinch that ended later would turn the finger's drag into one of the map
    Finger finger{.number = number, .point = point, .reported = point, .pressPoint = point, .selection = Select(point)};
    state.fingers.push_back(finger);
    Report(Gestures::FingerDown(), {.finger = number,
                                    .position = point,
                                    .selection = finger.selection,
                                    .earliest = event.earliest,
                                    .time = event.time});
    // A third finger changes nothing here: the first two go on with their pinch.
    if (state.fingers.size() != 2) return;
    // The second finger turns a drag into a pinch.
    EndDrag(state.fingers.front());
    const Pair pair = FirstTwo();
    state.pinchMiddle = pair.middle;
    state.pinchGap = pair.gap;
}

void Move(int number, Vec2 point) {
    Finger* finger = Find(number);
    // A mouse that moves without a pressed button has no entry here. An unchanged point is dropped
    // too, so it doesn't count as a recent movement when a flick is judged.
    if (!finger || finger->point == point) return;
    finger->point = point;
    // Fingers after the second only have their position stored. The pointer comparison works
    // because `finger` points into the same vector.
    if (Current().fingers.size() == 1) {
        MoveSingle(*finger);
    } else if (finger <= &Current().fingers[1]) {
        MovePair();
    }
}

void Release(int number, Vec2 point) {
    // Comes first so that the way to the release point still belongs to the drag or pinch, and can
    // make it a flick.
    Move(number, point);
    const Finger* found = Find(number);
    if (!found) return;
    const Finger finger = *found;
    GestureState& state = Current();
    Report(Gestures::FingerUp(), {.finger = number, .position = point, .selection = Select(point)});
    EndDrag(finger);
    // Lifting any finger ends the pinch, even a third one. If two are left, they must pass the
    // threshold again to start a new one.
    EndPinch();
    std::erase_if(state.fingers, [&](const Finger& other) { return other.number == number; });
    // The next drag of a remaining finger begins at its current position.
    for (Finger& left : state.fingers) {
        // Without this, the way covered during the pinch would count towards the threshold and
        // appear as a jump in the first report.
        left.pressPoint = left.reported = left.point;
        left.isResting = false;
    }
}
}  // namespace

void Recogniser::Take(const InputEvent& event) {
    switch (event.kind) {
        case Kind::Press:
            return Press(event);
        case Kind::Move:
            return Move(event.finger, event.point);
        case Kind::Release:
            return Release(event.finger, event.point);
        case Kind::Wheel:
            return TurnWheel(event.point, event.wheel.y);
        default:
            return;
    }
}

void Recogniser::Wait(float seconds) {
    GestureState& state = Current();
    // Each step sets the pause back to 0, so quick steps form one pinch.
    if (state.wheelPause && (*state.wheelPause += seconds) > kWheelPause) EndWheel();
    // While a second finger is down, the time does not count; after either is lifted, `isResting`
    // is false for the other.
    if (state.fingers.size() != 1 || !state.fingers[0].isResting) return;
    Finger& finger = state.fingers[0];
    finger.heldFor += seconds;
    if (finger.heldFor < Gestures::kLongPressSeconds) return;
    // Prevents a second long press. The finger can still begin a drag, because `MoveSingle` does
    // not ask for this flag.
    finger.isResting = false;
    Report(Gestures::LongPress(), {.finger = finger.number, .position = finger.point, .selection = finger.selection});
}

float Gestures::PixelsOf(float distance) {
    constexpr float kHeight = 750;
    // A distance of 10 becomes 20 in a window 1500 pixels high, but stays 10 in one 600 pixels
    // high.
    return distance * std::max(GameWindow::Size().y / kHeight, 1.0f);
}

void Gestures::Prefer(SceneObject* object) {
    Current().preferred = object;
}

// Each number has its own static event, so two gestures with the same number would share their
// handlers.
template <int which>
static GestureEvent& EventNumber() {
    static auto* event = new GestureEvent;
    return *event;
}
GestureEvent& Gestures::FingerDown() {
    return EventNumber<0>();
}
GestureEvent& Gestures::FingerUp() {
    return EventNumber<1>();
}
GestureEvent& Gestures::Drag() {
    return EventNumber<2>();
}
GestureEvent& Gestures::Pinch() {
    return EventNumber<3>();
}
GestureEvent& Gestures::LongPress() {
    return EventNumber<4>();
}
