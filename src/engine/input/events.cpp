#include "engine/input/events.h"

#include <algorithm>
#include <utility>

#include "engine/base/clock.h"
#include "engine/input/devices.h"
#include "engine/input/pointer.h"
#include "engine/scene/frame.h"
#include "engine/ui/glance.h"

using Kind = InputEvent::Kind;

namespace {
struct InputState {
    std::vector<InputEvent> waiting, present;
    std::vector<Touch> touches;
    std::vector<Key> held, pressed, released;
    Vec2 primary;
    std::int64_t lastRead = 0;
};
InputState& Present() {
    static auto* state = new InputState;
    return *state;
}

std::int64_t Now() {
    static Stopwatch sinceFirst;
    sinceFirst.Start();
    return sinceFirst.Milliseconds();
}

/// Converts a device's time stamp into our own time. `gap` is the difference between the two clocks plus the event's
/// delay, so the smallest gap so far is the best estimate of that difference.
std::int64_t ToOurTime(std::uint32_t stamp, std::int64_t now) {
    const std::uint32_t gap = static_cast<std::uint32_t>(now) - stamp;
    static std::uint32_t least = gap;
    if (static_cast<std::int32_t>(gap - least) < 0) least = gap;
    return now - (gap - least);
}

template <class List, class T>
bool Has(const List& list, const T& value) {
    return std::find(list.begin(), list.end(), value) != list.end();
}

Touch* FindTouch(int finger) {
    auto& touches = Present().touches;
    const auto found = std::find_if(touches.begin(), touches.end(), [&](const Touch& t) { return t.finger == finger; });
    return found == touches.end() ? nullptr : &*found;
}

/// Returns true if the event must wait for the next frame. Code that checks once a frame would miss a press and a
/// release in the same frame.
bool MustWait(const InputEvent& event) {
    const Touch* touch = FindTouch(event.finger);
    if (event.kind == Kind::Release) return touch && touch->phase == TouchPhase::Began;
    return event.kind == Kind::Press && touch && touch->phase == TouchPhase::Ended;
}

void MoveTouch(Touch& touch, Vec2 point) {
    touch.movement += point - touch.position;
    touch.position = point;
    if (touch.phase == TouchPhase::Held && touch.movement != Vec2()) touch.phase = TouchPhase::Moved;
}

void TakeIn(const InputEvent& event) {
    InputState& state = Present();
    Touch* touch = FindTouch(event.finger);
    if (event.finger == 0 && event.kind <= Kind::Wheel) state.primary = event.point;
    switch (event.kind) {
        case Kind::Press:
            if (!touch) state.touches.push_back({event.finger, event.point, {}, TouchPhase::Began});
            break;
        case Kind::Move:
            if (touch && touch->phase != TouchPhase::Ended) MoveTouch(*touch, event.point);
            break;
        case Kind::Release:
            if (!touch) break;
            MoveTouch(*touch, event.point);
            touch->phase = TouchPhase::Ended;
            break;
        case Kind::KeyDown:
            state.pressed.push_back(event.key);
            [[fallthrough]];
        case Kind::KeyRepeat:  // also the first press of a key whose release was missed
            if (!Has(state.held, event.key)) state.held.push_back(event.key);
            break;
        case Kind::KeyUp:
            state.released.push_back(event.key);
            std::erase(state.held, event.key);
            break;
        default:
            break;
    }
}

void BeginFrame() {
    InputState& state = Present();
    state.pressed.clear();
    state.released.clear();
    std::erase_if(state.touches, [](const Touch& touch) { return touch.phase == TouchPhase::Ended; });
    for (Touch& touch : state.touches) {
        touch.phase = TouchPhase::Held;
        touch.movement = {};
    }
    ReadDevices();
    state.lastRead = Now();

    state.present.clear();
    std::size_t taken = 0;
    while (taken < state.waiting.size() && !MustWait(state.waiting[taken])) {
        InputEvent& event = state.waiting[taken];
        TakeIn(event);
        event.withShift = Keys::IsHeld(Key::LeftShift) || Keys::IsHeld(Key::RightShift);
        event.withControl = Keys::IsHeld(Key::LeftControl) || Keys::IsHeld(Key::RightControl);
        state.present.push_back(std::move(state.waiting[taken++]));
    }
    state.waiting.erase(state.waiting.begin(), state.waiting.begin() + static_cast<std::ptrdiff_t>(taken));
}
const FrameSystem input{Phase::Input, &BeginFrame};

/// Sets `seen` for all new events, including those that wait for a later frame. `seen` is never earlier than the
/// previous frame, whose picture was on the screen when the event happened.
void DateNewEvents() {
    static double before = 0;
    InputState& state = Present();
    for (std::vector<InputEvent>* events : {&state.present, &state.waiting}) {
        for (InputEvent& event : *events) {
            const double age = event.stamp ? static_cast<double>(state.lastRead - event.time) / 1000 : 0;
            if (!event.seen) event.seen = std::max(before, Glance::Time() - age);
        }
    }
    before = Glance::Time();
}
const FrameSystem dating{Phase::Clocks, &DateNewEvents, 2};
}  // namespace

void InputEvents::Add(InputEvent event) {
    auto& waiting = Present().waiting;
    // A fast mouse moves several times in a frame. Only the last position counts.
    if (event.kind == Kind::Move && !waiting.empty() && waiting.back().kind == Kind::Move &&
        waiting.back().finger == event.finger) {
        waiting.pop_back();
    }
    event.earliest = Present().lastRead;
    event.time = Now();
    if (event.stamp) event.earliest = event.time = std::max(event.earliest, ToOurTime(*event.stamp, event.time));
    waiting.push_back(std::move(event));
}

const std::vector<InputEvent>& InputEvents::OfThisFrame() {
    return Present().present;
}

std::span<const Touch> Touches() {
    return Present().touches;
}

int TouchCount() {
    return static_cast<int>(
        std::ranges::count_if(Touches(), [](const Touch& t) { return t.phase != TouchPhase::Ended; }));
}

Vec2 PrimaryPointer::Position() {
    return Present().primary;
}
bool PrimaryPointer::IsHeld() {
    const Touch* touch = FindTouch(0);
    return touch && touch->phase != TouchPhase::Ended;
}
bool PrimaryPointer::WasPressed() {
    const Touch* touch = FindTouch(0);
    return touch && touch->phase == TouchPhase::Began;
}
bool PrimaryPointer::WasReleased() {
    const Touch* touch = FindTouch(0);
    return touch && touch->phase == TouchPhase::Ended;
}

bool Keys::IsHeld(Key key) {
    return Has(Present().held, key);
}
bool Keys::WasPressed(Key key) {
    return Has(Present().pressed, key);
}
bool Keys::WasReleased(Key key) {
    return Has(Present().released, key);
}
