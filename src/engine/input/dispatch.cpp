// Passes the input of each frame on to everything that handles it. Gestures on the board are handled before windows.
// Otherwise, a press that closes a window would also hit the board, because the window would no longer cover it.

#include <SDL.h>

#include <algorithm>
#include <optional>
#include <utility>
#include <vector>

#include "engine/base/log.h"
#include "engine/draw/camera.h"
#include "engine/input/events.h"
#include "engine/input/gestures.h"
#include "engine/input/picking.h"
#include "engine/input/recogniser.h"
#include "engine/scene/component.h"
#include "engine/scene/frame.h"
#include "engine/scene/object.h"
#include "engine/ui/glance.h"
#include "engine/ui/hit.h"
#include "engine/ui/pointer_events.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text_input.h"

using Kind = InputEvent::Kind;

namespace {
/// A finger that was put down on an object with a `TouchTaker`. That component gets all movements of the finger.
struct Taken {
    int finger = 0;
    Ref<Component> taker;
    Ref<Camera> camera;
};
std::vector<Taken>& TakenFingers() {
    static auto* fingers = new std::vector<Taken>;
    return *fingers;
}

std::optional<Taken> FindTaker(int finger, Vec2 point) {
    const auto& cameras = Camera::All();
    for (auto camera = cameras.rbegin(); camera != cameras.rend(); ++camera) {
        for (const SceneObject* object : PickAllAt(**camera, point)) {
            for (const auto& component : object->Components()) {
                if (component->IsOn() && dynamic_cast<TouchTaker*>(component.get()))
                    return Taken{finger, component.get(), *camera};
            }
        }
    }
    return std::nullopt;
}

void Tell(const Taken& taken, void (TouchTaker::*hook)(Vec3), Vec2 point) {
    if (!taken.taker || !taken.camera) return;
    const Vec3 world = taken.camera->ScreenToWorld(point);
    Guarded([&] { (dynamic_cast<TouchTaker&>(*taken.taker).*hook)(world); }, taken.taker.Get());
}

void TellTakers(const InputEvent& event) {
    auto& fingers = TakenFingers();
    if (event.kind == Kind::Press) {
        if (const auto taken = FindTaker(event.finger, event.point)) {
            fingers.push_back(*taken);
            Tell(*taken, &TouchTaker::TouchPressed, event.point);
        }
        return;
    }
    for (std::size_t i = 0; i < fingers.size(); ++i) {
        if (fingers[i].finger != event.finger) continue;
        const Taken taken = fingers[i];
        if (event.kind == Kind::Move) return Tell(taken, &TouchTaker::TouchDragged, event.point);
        fingers.erase(fingers.begin() + static_cast<std::ptrdiff_t>(i));
        return Tell(taken, &TouchTaker::TouchReleased, event.point);
    }
}

void TellWindows(const InputEvent& event) {
    switch (event.kind) {
        case Kind::Press:
            return WindowPointers::Down(event.finger, event.point);
        case Kind::Move:
            return WindowPointers::Move(event.finger, event.point);
        case Kind::Release:
            WindowPointers::Up(event.finger, event.point);
            if (!event.isMouse) WindowPointers::Leave(event.finger);
            return;
        default:
            return;
    }
}

/// A key that edits the focused text. Keys that type a letter do so only together with Control.
struct KeyUse {
    Key key{};
    bool needsControl = false;
    EditKey edit{};
};
constexpr KeyUse kEditKeys[] = {
    {Key::Left, false, EditKey::Left},
    {Key::Right, false, EditKey::Right},
    {Key::Up, false, EditKey::Up},
    {Key::Down, false, EditKey::Down},
    {Key::Home, false, EditKey::Home},
    {Key::End, false, EditKey::End},
    {Key::Backspace, false, EditKey::Backspace},
    {Key::Delete, false, EditKey::Delete},
    {Key::Enter, false, EditKey::Enter},
    {Key::Tab, false, EditKey::Tab},
    {Key('a'), true, EditKey::SelectAll},
    {Key('c'), true, EditKey::Copy},
    {Key('x'), true, EditKey::Cut},
    {Key('v'), true, EditKey::Paste},
    {Key('z'), true, EditKey::Undo},
};

/// Returns true if a key typed this text together with Control, such as the 1 of Control+1. Text without a key comes
/// from an input method, which may finish a word when Control and another key switch it off.
bool IsTypedWithControl(const InputEvent& text) {
    const auto& events = InputEvents::OfThisFrame();
    if (!text.withControl || &text == &events.front()) return false;
    const InputEvent& before = events[static_cast<std::size_t>(&text - events.data()) - 1];
    const bool isKey = before.kind == Kind::KeyDown || before.kind == Kind::KeyRepeat;
    return isKey && (before.key < Key::LeftControl || before.key > Key::RightAlt);
}

void TellTextInput(const InputEvent& event) {
    TextInput* input = TextInput::Focused();
    if (!input) return;
    if (!TapPointOf(input->Object())) return input->EndEdit();  // the player cannot see what a window covers
    if (event.kind == Kind::Text) {
        if (!IsTypedWithControl(event)) input->Type(event.text);
        return;
    }
    for (const auto& [key, needsControl, edit] : kEditKeys) {
        if (key != event.key || (needsControl && !event.withControl)) continue;
        // holding Enter confirms only once
        const bool isHeld = event.kind == Kind::KeyRepeat && edit == EditKey::Enter && !input->BreaksLines();
        if (!isHeld) input->Press(edit, event.withShift, event.withControl);
        return;
    }
}

/// A press that was ignored because the player had no time to see what is under the finger.
struct HastyPress {
    InputEvent event;
    Ref<SceneObject> button;
    std::string obstacle;  ///< why the press was ignored
};
std::vector<HastyPress>& HastyPresses() {
    static auto* presses = new std::vector<HastyPress>;
    return *presses;
}

void TellBoardAndWindows(const InputEvent& event) {
    if (event.kind == Kind::Press) Glance::Pressed(event.point, *event.seen);
    if (event.kind == Kind::Release) Glance::Released(*event.seen);
    Recogniser::Take(event);
    Guarded([&] { TellWindows(event); });
}

/// Returns true if the event must be ignored, because the player had no time to see what is under the finger when it
/// was pressed. If the finger then drags the board or a part of a window that can be dragged, the ignored press is
/// handled after all, so that the drag can begin.
bool IsHasty(const InputEvent& event) {
    auto& presses = HastyPresses();
    const auto isSameFinger = [&](const HastyPress& press) { return press.event.finger == event.finger; };
    if (event.kind == Kind::Press) {
        std::erase_if(presses, isSameFinger);
        const std::string obstacle = Glance::ObstacleAt(event.point, *event.seen);
        Glance::CameDown(event.point, *event.seen);
        for (ScrollView* list : ScrollView::AllAt(event.point)) list->Stop();
        if (obstacle.empty()) return false;
        presses.push_back({event, FindTaker(FirstWindowHit(event.point).object, TakesPress | TakesClick), obstacle});
        return true;
    }
    const auto found = std::ranges::find_if(presses, isSameFinger);
    if (found == presses.end()) return false;
    const auto [press, button, obstacle] = *found;
    if (event.kind == Kind::Move) {
        SceneObject* hit = FirstWindowHit(press.point).object;
        const bool isDrag = Distance(event.point, press.point) >= Gestures::PixelsOf(WindowPointers::kDragThreshold);
        if (!isDrag || (hit && !FindTaker(hit, TakesDrag))) return true;
    }
    presses.erase(found);
    if (event.kind == Kind::Release) {
        if (button) Glance::LogIgnored(*button, obstacle);
        return true;
    }
    TellBoardAndWindows(press);
    return false;
}

void Dispatch(const InputEvent& event) {
    switch (event.kind) {
        case Kind::Press:
        case Kind::Move:
        case Kind::Release:
            TellTakers(event);
            if (!IsHasty(event)) TellBoardAndWindows(event);
            return;
        case Kind::Wheel:
            if (const auto lists = ScrollView::AllAt(event.point); !lists.empty()) {
                return lists.front()->TurnWheel(event.wheel.y, event.wheel.x);
            }
            return Recogniser::Take(event);
        case Kind::KeyDown:
        case Kind::KeyRepeat:
        case Kind::Text:
            Guarded([&] { TellTextInput(event); });
            return;
        case Kind::KeyUp:
            return;
    }
}

void DispatchAll() {
    for (const InputEvent& event : InputEvents::OfThisFrame()) Dispatch(event);
    Recogniser::Wait(FrameClock::UnscaledSeconds());
}
const FrameSystem dispatch{Phase::Pointers, &DispatchAll};
}  // namespace
