#pragma once

#include <cstdint>
#include <optional>

struct SDL_SysWMmsg;

/// Returns when the mouse was moved or clicked, in milliseconds on the desktop's own clock; nullopt for other messages,
/// and always without X11. This is more exact than the time stamps of SDL's own events, which only say when the program
/// read them.
std::optional<std::uint32_t> MouseStampOf(const SDL_SysWMmsg& message);
