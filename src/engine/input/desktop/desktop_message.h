#pragma once

#include <cstdint>
#include <optional>

struct SDL_Point;
struct SDL_SysWMmsg;

// Read what SDL leaves out of its own events. All return nullopt for other messages, and always without X11.

/// Returns when the mouse was moved or clicked, in milliseconds on the desktop's own clock. This is more exact than the
/// time stamps of SDL's own events, which only say when the program read them.
std::optional<std::uint32_t> MouseStampOf(const SDL_SysWMmsg& message);
/// Returns which of Shift and Control were held when a key or a mouse button was pressed, as bits of `SDL_Keymod`.
std::optional<unsigned> HeldModifiersOf(const SDL_SysWMmsg& message);
/// Returns where the left mouse button was pressed, counted like SDL's mouse positions.
std::optional<SDL_Point> LeftPressOf(const SDL_SysWMmsg& message);
