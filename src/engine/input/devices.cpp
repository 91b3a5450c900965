#include "engine/input/devices.h"

#include <SDL.h>

#include <algorithm>
#include <atomic>
#include <optional>
#include <utility>
#include <vector>

#include "engine/audio/mixer.h"
#include "engine/base/log.h"
#include "engine/device/device.h"
#include "engine/draw/window.h"
#include "engine/input/desktop/desktop_message.h"
#include "engine/input/events.h"
#include "engine/input/pointer.h"
#include "engine/scene/life.h"
#include "engine/ui/pointer_events.h"

using Kind = InputEvent::Kind;

static_assert(static_cast<int>(Key::F1) == SDLK_F1 && static_cast<int>(Key::Home) == SDLK_HOME &&
              static_cast<int>(Key::End) == SDLK_END && static_cast<int>(Key::Up) == SDLK_UP &&
              static_cast<int>(Key::LeftAlt) == SDLK_LALT && static_cast<int>(Key::RightAlt) == SDLK_RALT);

namespace {
constinit std::atomic<bool> wantsToQuit = false;

/// The system's ids of the fingers on the screen. A finger's index in this list is its `InputEvent::finger`.
std::vector<SDL_FingerID>& FingerIds() {
    static auto* ids = new std::vector<SDL_FingerID>;
    return *ids;
}
constexpr SDL_FingerID kFree = -1;

int FingerNumber(SDL_FingerID id, bool isDown) {
    auto& ids = FingerIds();
    auto found = std::find(ids.begin(), ids.end(), id);
    if (found == ids.end() && isDown) {
        found = std::find(ids.begin(), ids.end(), kFree);
        if (found == ids.end()) found = ids.insert(found, kFree);
        *found = id;
    }
    return found == ids.end() ? -1 : static_cast<int>(found - ids.begin());
}

/// Converts a mouse position from SDL into window pixels, counted from the bottom-left corner. Returns the centre of
/// the pixel.
Vec2 MousePoint(int x, int y) {
    int width = 1, height = 1;
    SDL_GetWindowSize(GameWindow::Handle(), &width, &height);
    const Vec2 size = GameWindow::Size();
    return {(static_cast<float>(x) + 0.5f) * size.x / static_cast<float>(width),
            size.y - (static_cast<float>(y) + 0.5f) * size.y / static_cast<float>(height)};
}

/// The desktop's time stamp of the next mouse event. SDL delivers it in a message of its own, just before the event.
constinit std::optional<std::uint32_t> mouseStamp;
constinit bool isLeftButtonDown = false;  ///< according to SDL's events

void TakeMouse(const SDL_Event& event) {
    if (event.type == SDL_MOUSEMOTION) {
        InputEvents::Add(
            {.kind = Kind::Move, .point = MousePoint(event.motion.x, event.motion.y), .stamp = mouseStamp});
    } else if (event.type == SDL_MOUSEWHEEL) {
        int x = 0, y = 0;
        SDL_GetMouseState(&x, &y);
        const Vec2 steps{event.wheel.preciseX, event.wheel.preciseY};
        InputEvents::Add({.kind = Kind::Wheel, .point = MousePoint(x, y), .wheel = steps});
    } else if (event.button.button == SDL_BUTTON_LEFT) {
        isLeftButtonDown = event.type == SDL_MOUSEBUTTONDOWN;
        InputEvents::Add({.kind = event.type == SDL_MOUSEBUTTONDOWN ? Kind::Press : Kind::Release,
                          .point = MousePoint(event.button.x, event.button.y),
                          .stamp = mouseStamp});
    } else if (event.button.button == SDL_BUTTON_RIGHT) {
        InputEvents::Add(
            {.kind = event.type == SDL_MOUSEBUTTONDOWN ? Kind::KeyDown : Kind::KeyUp, .key = Key::RightMouseButton});
    }
}

void TakeFinger(const SDL_TouchFingerEvent& event) {
    const int finger = FingerNumber(event.fingerId, event.type == SDL_FINGERDOWN);
    if (finger < 0) return;
    const Vec2 point = Vec2{event.x, 1 - event.y} * GameWindow::Size();
    const Kind kind = event.type == SDL_FINGERDOWN ? Kind::Press
                      : event.type == SDL_FINGERUP ? Kind::Release
                                                   : Kind::Move;
    InputEvents::Add({.kind = kind, .finger = finger, .isMouse = false, .point = point});
    if (kind == Kind::Release) FingerIds()[static_cast<std::size_t>(finger)] = kFree;
}

/// Returns the key's code. A letter that is not Latin, such as a Cyrillic one, becomes the Latin letter at the same
/// place of an American keyboard, so that Control+C works on every layout.
SDL_Keycode CodeOf(const SDL_Keysym& key) {
    if (key.sym == SDLK_AC_BACK) return SDLK_ESCAPE;
    if (key.sym == SDLK_KP_ENTER) return SDLK_RETURN;
    constexpr SDL_Keycode kFirstGreekLetter = 0x370;  // the alphabets before it are Latin
    const bool isCharacter = (key.sym & SDLK_SCANCODE_MASK) == 0;
    const bool isLetterKey = key.scancode >= SDL_SCANCODE_A && key.scancode <= SDL_SCANCODE_Z;
    if (key.sym < kFirstGreekLetter || !isCharacter || !isLetterKey) return key.sym;
    return SDLK_a + (key.scancode - SDL_SCANCODE_A);
}

void TakeKey(const SDL_KeyboardEvent& event) {
    const Kind kind = event.type == SDL_KEYUP ? Kind::KeyUp : event.repeat ? Kind::KeyRepeat : Kind::KeyDown;
    InputEvents::Add({.kind = kind, .key = static_cast<Key>(CodeOf(event.keysym))});
}

/// Releases Shift and Control if the desktop says that they are up. SDL does not notice it when an input method keeps
/// the release to itself, for example because Shift has finished a word.
void ReleaseModifiers(const SDL_SysWMmsg& message) {
    constexpr std::pair<Key, unsigned> kModifiers[] = {{Key::LeftShift, KMOD_LSHIFT},
                                                       {Key::RightShift, KMOD_RSHIFT},
                                                       {Key::LeftControl, KMOD_LCTRL},
                                                       {Key::RightControl, KMOD_RCTRL}};
    const auto held = HeldModifiersOf(message);
    if (!held) return;
    for (const auto& [key, bit] : kModifiers) {
        if (!Keys::IsHeld(key) || (*held & bit) != 0) continue;
        SDL_SetModState(static_cast<SDL_Keymod>(SDL_GetModState() & ~bit));  // the input method is told of this state
        InputEvents::Add({.kind = Kind::KeyUp, .key = key});
    }
}

/// Adds a press that SDL ignores, because it has missed the previous release: the button was lifted over another window
/// that had taken the focus.
void TakeIgnoredPress(const SDL_SysWMmsg& message) {
    const auto place = LeftPressOf(message);
    if (!place || !isLeftButtonDown) return;
    InputEvents::Add({.kind = Kind::Press, .point = MousePoint(place->x, place->y), .stamp = mouseStamp});
}

/// Releases all fingers when another window takes the focus, without clicking any buttons.
void LetGo() {
    WindowPointers::Cancel();
    for (const Touch& touch : Touches()) {
        if (touch.phase == TouchPhase::Ended) continue;
        InputEvents::Add({.kind = Kind::Release, .finger = touch.finger, .point = touch.position});
    }
}

/// Ignores repeated events. For example, SDL also sends RESTORED when a window stops being maximised.
void Pause(bool paused) {
    if (paused == GameWindow::IsHidden()) return;
    GameWindow::SetHidden(paused);
    Device::KeepAwake(!paused);
    Life::AppPaused(paused);
}

void TakeWindow(const SDL_WindowEvent& event) {
    switch (event.event) {
        case SDL_WINDOWEVENT_SIZE_CHANGED:
            return GameWindow::SizeMayHaveChanged();
        case SDL_WINDOWEVENT_MINIMIZED:
        case SDL_WINDOWEVENT_HIDDEN:
            return Pause(true);
        case SDL_WINDOWEVENT_RESTORED:
        case SDL_WINDOWEVENT_SHOWN:
        case SDL_WINDOWEVENT_MAXIMIZED:  // SDL sends no other event when a maximised window is shown again
            return Pause(false);
        case SDL_WINDOWEVENT_FOCUS_GAINED:
            SDL_GL_SetSwapInterval(1);
            return Life::AppFocused(true);
        case SDL_WINDOWEVENT_FOCUS_LOST:
            // Don't wait for the screen: Wayland desktops refresh a covered window only once a second.
            SDL_GL_SetSwapInterval(0);
            Life::AppFocused(false);  // first, so that drags can be cancelled before `LetGo` ends them
            return LetGo();
        default:
            return;
    }
}

void Take(const SDL_Event& event) {
    switch (event.type) {
        case SDL_QUIT:
            return SystemEvents::Quit();
        case SDL_WINDOWEVENT:
            return TakeWindow(event.window);
        case SDL_MOUSEMOTION:
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
        case SDL_MOUSEWHEEL:
            // ignore the mouse events that SDL creates from touches: `TakeFinger` handles the touches themselves
            if (event.motion.which != SDL_TOUCH_MOUSEID) TakeMouse(event);
            return;
        case SDL_SYSWMEVENT:
            mouseStamp = MouseStampOf(*event.syswm.msg);
            ReleaseModifiers(*event.syswm.msg);
            return TakeIgnoredPress(*event.syswm.msg);
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP:
            return TakeFinger(event.tfinger);
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            return TakeKey(event.key);
        case SDL_AUDIODEVICEREMOVED:
            if (event.adevice.which != 0) Mixer::DeviceLost();  // 0 stands for devices that the game doesn't use
            return;
        case SDL_TEXTINPUT:
            return InputEvents::Add({.kind = Kind::Text, .text = event.text.text});
        default:
            return;
    }
}
}  // namespace

bool SystemEvents::WantsToQuit() {
    return wantsToQuit;
}
void SystemEvents::Quit() {
    wantsToQuit = true;
}

void ReadDevices() {
    if (!SDL_WasInit(SDL_INIT_EVENTS)) return;
    SDL_EventState(SDL_SYSWMEVENT, SDL_ENABLE);  // enables the messages of the desktop itself
    SDL_Event event;
    while (SDL_PollEvent(&event)) Take(event);
}

bool Keys::HasKeyboard() {
    return !SDL_HasScreenKeyboardSupport();
}

Key Keys::ByName(std::string_view name) {
    return static_cast<Key>(SDL_GetKeyFromName(std::string(name).c_str()));
}
