#pragma once

#include <cstdint>
#include <optional>

struct SDL_SysWMmsg;

/// When the mouse was moved or pressed, in milliseconds of the desktop's own clock; none if this is about something
/// else. SDL itself only knows when it was asked for the event.
std::optional<std::uint32_t> MouseStampOf(const SDL_SysWMmsg& message);
