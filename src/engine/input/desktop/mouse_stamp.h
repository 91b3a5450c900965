#pragma once

#include <cstdint>
#include <optional>

struct SDL_SysWMmsg;

/// Returns when the mouse was moved or pressed, in milliseconds of the desktop's own clock; nullopt for other messages.
/// SDL's own events do not say this, but only when the program asked for them.
std::optional<std::uint32_t> MouseStampOf(const SDL_SysWMmsg& message);
