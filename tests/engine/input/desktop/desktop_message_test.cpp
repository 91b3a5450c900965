/*
 * Checks how raw X11 button messages correct the keys and touches that SDL's own events leave
 * behind. One helper pushes an event and runs a frame, so expectations see its effect at once; the
 * other wraps a button press together with its modifier keys. The tests mix these messages with
 * ordinary SDL events in a set order.
 */
#include <SDL.h>
#include <gtest/gtest.h>

#include "engine/input/keys.h"
#include "engine/input/pointer.h"
#include "engine/scene/frame.h"
// The X11 headers come last, because they define names that clash with others.
#include <SDL_syswm.h>

#ifdef SDL_VIDEO_DRIVER_X11
namespace {
void Send(SDL_Event event) {
    SDL_PushEvent(&event);
    RunFrame();
}

/// Sends the desktop's own message, without the event that SDL usually makes of it.
void PressMouseOnDesktop(unsigned modifiers = 0) {
    SDL_SysWMmsg message{.subsystem = SDL_SYSWM_X11};
    message.msg.x11.event.xbutton = {.type = ButtonPress, .state = modifiers, .button = Button1};
    // SDL copies the event but not the message behind its pointer, so the frame has to run before
    // this local goes out of scope.
    Send({.syswm = {.type = SDL_SYSWMEVENT, .msg = &message}});
}
}  // namespace

TEST(DesktopMessage, ReleasesShiftAfterAnInputMethodHasKeptTheReleaseToItself) {
    SDL_InitSubSystem(SDL_INIT_EVENTS);
    const auto pressShift = [](Uint8 repeat) {
        Send({.key = {.type = SDL_KEYDOWN, .repeat = repeat, .keysym = {.sym = SDLK_LSHIFT}}});
    };
    pressShift(0);
    PressMouseOnDesktop(ShiftMask);
    EXPECT_TRUE(Keys::IsHeld(Key::LeftShift));
    // Without ShiftMask the message shows that Shift is up, although no SDL_KEYUP has come.
    PressMouseOnDesktop();
    EXPECT_FALSE(Keys::IsHeld(Key::LeftShift));
    pressShift(1);
    EXPECT_TRUE(Keys::IsHeld(Key::LeftShift)) << "SDL takes the next press for a repeated one";
}

TEST(DesktopMessage, PressesAgainAfterAReleaseOverAnotherWindow) {
    SDL_InitSubSystem(SDL_INIT_EVENTS);
    PressMouseOnDesktop();
    EXPECT_EQ(TouchCount(), 0) << "SDL is about to send this press itself";
    Send({.button = {.type = SDL_MOUSEBUTTONDOWN, .button = SDL_BUTTON_LEFT}});
    EXPECT_EQ(TouchCount(), 1);
    Send({.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_FOCUS_LOST}});
    EXPECT_EQ(TouchCount(), 0);
    PressMouseOnDesktop();
    EXPECT_EQ(TouchCount(), 1);
}
#endif
