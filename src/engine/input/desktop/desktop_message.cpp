// This file has a folder of its own because unity builds compile all files of a folder together, and the X11 headers
// define names that clash with ours, such as None and Drawable.

#include "engine/input/desktop/desktop_message.h"

#include <SDL_keyboard.h>
#include <SDL_rect.h>
#include <SDL_syswm.h>

std::optional<std::uint32_t> MouseStampOf(const SDL_SysWMmsg& message) {
#ifdef SDL_VIDEO_DRIVER_X11
    const XEvent& event = message.msg.x11.event;
    if (message.subsystem != SDL_SYSWM_X11) return {};
    if (event.type == ButtonPress || event.type == ButtonRelease) return static_cast<std::uint32_t>(event.xbutton.time);
    if (event.type == MotionNotify) return static_cast<std::uint32_t>(event.xmotion.time);
#endif
    return {};
}

std::optional<unsigned> HeldModifiersOf(const SDL_SysWMmsg& message) {
#ifdef SDL_VIDEO_DRIVER_X11
    const XEvent& event = message.msg.x11.event;
    if (message.subsystem == SDL_SYSWM_X11 && (event.type == KeyPress || event.type == ButtonPress)) {
        const unsigned state = event.type == KeyPress ? event.xkey.state : event.xbutton.state;
        return ((state & ShiftMask) != 0 ? KMOD_SHIFT : 0u) | ((state & ControlMask) != 0 ? KMOD_CTRL : 0u);
    }
#endif
    return {};
}

std::optional<SDL_Point> LeftPressOf(const SDL_SysWMmsg& message) {
#ifdef SDL_VIDEO_DRIVER_X11
    const XButtonEvent& event = message.msg.x11.event.xbutton;
    if (message.subsystem == SDL_SYSWM_X11 && event.type == ButtonPress && event.button == Button1) {
        return SDL_Point{event.x, event.y};
    }
#endif
    return {};
}
