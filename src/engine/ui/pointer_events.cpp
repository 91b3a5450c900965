/*
 * Turns presses, moves and lifts of fingers and the mouse into events for the components of window
 * objects. Each pointer has a `Finger` record that remembers which objects it is over, may click
 * and may drag. Down chooses these objects, Move starts and continues a drag, and Up sends the
 * release, then a possible click, then the end of the drag. Handlers can call back into this code,
 * so records are mostly updated first and handlers get a copy of the event. One selected object is
 * shared by all pointers.
 */
#include "engine/ui/pointer_events.h"

#include <algorithm>
#include <deque>
#include <utility>

#include "engine/base/log.h"
#include "engine/draw/camera.h"
#include "engine/input/gestures.h"
#include "engine/scene/component.h"
#include "engine/scene/frame.h"
#include "engine/scene/object.h"
#include "engine/ui/glance.h"
#include "engine/ui/hit.h"

namespace {
/// One finger, or the mouse.
struct Finger {
    // Kept between calls: LookUnder needs the last point for the movement, and Move needs the
    // press point for the drag threshold.
    PointerEvent event{};
    Ref<SceneObject> over{};   ///< gets `PointerExit` when the finger leaves it
    Ref<SceneObject> click{};  ///< gets the click if the finger is lifted over it
    Ref<SceneObject> drag{};   ///< gets the drag events if a drag begins
    bool isDown = false;
    // `Glance::Time()` at the press; Click asks for changes since then.
    double downSince = 0;
};

/// The fingers and the mouse. A deque, so that references stay valid if a handler adds another finger.
std::deque<Finger>& Fingers() {
    // Never deleted, so the list still exists while static objects are destroyed at exit.
    static auto* fingers = new std::deque<Finger>;
    return *fingers;
}
// Adds a record when a number is first used. Cancel and Up reset records but do not remove them.
Finger& FingerOf(int number) {
    for (Finger& finger : Fingers()) {
        if (finger.event.finger == number) return finger;
    }
    Finger& added = Fingers().emplace_back();
    added.event.finger = number;
    return added;
}

constinit Ref<SceneObject> selected;

// `use` may combine several flags; one match is enough. A component that is off takes nothing, so
// FindTaker goes on to the parents.
bool Takes(const Component& component, const PointerHandler& handler, unsigned use) {
    return component.IsOn() && (handler.PointerUses() & use) != 0;
}
}  // namespace

SceneObject* FindTaker(SceneObject* object, unsigned use) {
    for (; object; object = object->Parent()) {
        for (const auto& component : object->Components()) {
            const auto* handler = As<PointerHandler>(*component);
            if (handler && Takes(*component, *handler, use)) return object;
        }
    }
    return nullptr;
}

namespace {

/// Calls `method` on each component of `target` that takes events of the kind `use`. Handlers may add components or
/// destroy the object.
template <class... Args>
void Deliver(const Ref<SceneObject>& target, unsigned use, void (PointerHandler::*method)(Args...),
             std::type_identity_t<Args>... args) {
    const SceneObject* object = target.Get();
    // Goes by index and reads the size each time, because a component added by a handler can move
    // the list's storage.
    for (std::size_t i = 0; object && i < object->Components().size(); ++i) {
        Component& component = *object->Components()[i];
        auto* handler = As<PointerHandler>(component);
        if (handler && Takes(component, *handler, use)) Guarded([&] { (handler->*method)(args...); }, &component);
    }
}

/// Finds the object under the finger, and sends the events for entering and leaving objects.
void LookUnder(Finger& finger, Vec2 screenPoint) {
    // Has to come before the new point is stored, or the movement would always be zero.
    finger.event.movement = screenPoint - finger.event.screenPoint;
    finger.event.screenPoint = screenPoint;
    const WindowHit hit = FirstWindowHit(screenPoint);
    finger.event.hit = hit.object;
    // During a drag the camera stays the one from before, even if the finger passes over another
    // canvas or over nothing.
    if (!finger.isDown || !finger.event.isDrag) finger.event.camera = const_cast<Camera*>(hit.camera);
    const Ref<SceneObject> over = FindTaker(hit.object, TakesHover);
    if (over == finger.over) return;
    const PointerEvent event = finger.event;
    // `over` is replaced before the handlers run, so that a nested call does not send the same
    // exit again. The old object hears of the exit before the new one hears of the entry.
    Deliver(std::exchange(finger.over, over), TakesHover, &PointerHandler::PointerExit, event);
    Deliver(over, TakesHover, &PointerHandler::PointerEnter, event);
}

/// Takes an object away from all other fingers, so that two fingers cannot click it twice or drag it to two places.
void TakeFromOthers(int finger, Ref<SceneObject> Finger::* hold, const Ref<SceneObject>& object) {
    for (Finger& other : Fingers()) {
        if (other.event.finger != finger && other.*hold == object) other.*hold = nullptr;
    }
}

void BeginDrag(Finger& finger) {
    finger.event.isDrag = true;
    // A finger that drags no longer clicks, even if it returns to where it was pressed.
    finger.click = nullptr;
    Glance::Dragged();
    // Copied before `press` is cleared, so that PointerUp and DragBegins still name the pressed
    // object.
    const PointerEvent event = finger.event;
    const Ref<SceneObject> drag = finger.drag;
    // Release the pressed object if another one takes the drag, such as the list around a button.
    if (event.press != drag) {
        // Cleared so that Up does not send a second PointerUp.
        finger.event.press = nullptr;
        Deliver(event.press, TakesPress, &PointerHandler::PointerUp, event);
    }
    TakeFromOthers(event.finger, &Finger::drag, drag);
    Deliver(drag, TakesDrag, &PointerHandler::DragBegins, event);
}

void Click(const Finger& finger) {
    // A text that is not empty means that the click is logged as ignored instead of delivered.
    const std::string change = Glance::ChangeSince(*finger.click, finger.downSince);
    if (!change.empty()) return Glance::LogIgnored(*finger.click, change);
    // If two fingers hold the same button, the first one lifted clicks it and the other one loses
    // its click.
    TakeFromOthers(finger.event.finger, &Finger::click, finger.click);
    const Glance::Telling telling(finger.click);
    Deliver(finger.click, TakesClick, &PointerHandler::PointerClick, finger.event);
}
}  // namespace

void WindowPointers::Down(int number, Vec2 screenPoint) {
    Finger& finger = FingerOf(number);
    // A second press without a lift ends the first one properly, including its release and drag
    // events.
    if (finger.isDown) Up(number, screenPoint);
    // Setting the point before LookUnder makes the movement zero, so a touch in a new place does
    // not look like a jump.
    finger.event.screenPoint = finger.event.pressPoint = screenPoint;
    LookUnder(finger, screenPoint);
    finger.isDown = true;
    finger.downSince = Glance::Time();
    SceneObject* hit = finger.event.hit.Get();
    // The takers are searched for separately and may differ: on a button inside a list, the button
    // can get the click and the list the drag.
    finger.click = FindTaker(hit, TakesClick);
    finger.drag = FindTaker(hit, TakesDrag);
    finger.event.press = FindTaker(hit, TakesPress);
    const PointerEvent event = finger.event;
    // Null if nothing here takes selection, so pressing an empty place deselects the current
    // object.
    Select(FindTaker(hit, TakesSelect));
    const Glance::Telling telling(event.press);
    Deliver(event.press, TakesPress, &PointerHandler::PointerDown, event);
}

void WindowPointers::Move(int number, Vec2 screenPoint) {
    Finger& finger = FingerOf(number);
    if (finger.event.screenPoint == screenPoint) return;
    LookUnder(finger, screenPoint);
    if (!finger.isDown || !finger.drag) return;
    if (!finger.event.isDrag) {
        // Measured from the press point, not from the last move, so many small steps add up to a
        // drag. Once it has begun, the threshold no longer matters.
        if (Distance(screenPoint, finger.event.pressPoint) < Gestures::PixelsOf(kDragThreshold)) return;
        BeginDrag(finger);
    }
    const PointerEvent event = finger.event;
    Deliver(finger.drag, TakesDrag, &PointerHandler::Dragged, event);
}

void WindowPointers::Up(int number, Vec2 screenPoint) {
    // After Cancel the finger counts as lifted, so a late lift sends nothing.
    if (!FingerOf(number).isDown) return;
    // The way to the last point still counts and may begin a drag, which rules out the click.
    Move(number, screenPoint);
    // Move does nothing if the point is the same, but the objects there may have changed, so look
    // again before deciding on the click.
    LookUnder(FingerOf(number), screenPoint);
    const Finger finger = FingerOf(number);
    // Reset before the events go out, so that handlers find the finger lifted. `over` stays,
    // because a mouse still hovers after its button is released.
    FingerOf(number) = {.event = {.finger = number, .screenPoint = screenPoint, .hit = finger.event.hit},
                        .over = finger.over};
    Deliver(finger.event.press, TakesPress, &PointerHandler::PointerUp, finger.event);
    // Compares takers, not hit objects: pressing a button's label and lifting over its icon is
    // still a click.
    if (finger.click && FindTaker(finger.event.hit.Get(), TakesClick) == finger.click.Get()) Click(finger);
    if (finger.event.isDrag) Deliver(finger.drag, TakesDrag, &PointerHandler::DragEnds, finger.event);
}

// Ends only the hovering; a press or drag goes on.
void WindowPointers::Leave(int number) {
    Finger& finger = FingerOf(number);
    const PointerEvent event = finger.event;
    Deliver(std::exchange(finger.over, nullptr), TakesHover, &PointerHandler::PointerExit, event);
}

void WindowPointers::Cancel() {
    // By index, because a handler may add a finger, which invalidates a deque's iterators.
    for (std::size_t i = 0; i < Fingers().size(); ++i) {
        const Finger finger = Fingers()[i];
        // Forgets `click` and `over` too. The copy serves to send the release, the drag's end and
        // the exit, but no click.
        Fingers()[i] = {.event = {.finger = finger.event.finger, .screenPoint = finger.event.screenPoint}};
        if (finger.isDown) Deliver(finger.event.press, TakesPress, &PointerHandler::PointerUp, finger.event);
        if (finger.event.isDrag) Deliver(finger.drag, TakesDrag, &PointerHandler::DragEnds, finger.event);
        Deliver(finger.over, TakesHover, &PointerHandler::PointerExit, finger.event);
    }
}

SceneObject* WindowPointers::Selected() {
    return selected.Get();
}

void WindowPointers::Select(SceneObject* object) {
    if (selected.Get() == object) return;
    // Replaced before Deselected is sent, so a handler that asks for the selection already gets
    // the new one.
    const Ref<SceneObject> old = std::exchange(selected, object);
    Deliver(old, TakesSelect, &PointerHandler::Deselected);
    Deliver(selected, TakesSelect, &PointerHandler::Selected);
}

bool DeliverClick(SceneObject& object, Vec2 screenPoint) {
    const Ref<SceneObject> taker = FindTaker(&object, TakesClick);
    // A parent that takes clicks does not count: for a label inside a button this returns false.
    if (taker.Get() != &object) return false;
    const PointerEvent event{.screenPoint = screenPoint, .pressPoint = screenPoint, .hit = &object, .press = &object};
    Deliver(taker, TakesClick, &PointerHandler::PointerClick, event);
    return true;
}

namespace {
// Runs as a frame system in the pointer phase, and sends nothing while no object is selected.
void TellSelected() {
    if (selected) Deliver(selected, TakesSelect, &PointerHandler::StaysSelected);
}
const FrameSystem selection{Phase::Pointers, &TellSelected, 100};
}  // namespace
