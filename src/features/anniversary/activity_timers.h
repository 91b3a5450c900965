#pragma once

#include <string_view>

#include "core/time/owned_timer.h"

/// Functions that the sign-in calendar and the firework lottery share. Midnight is the end of the server's day.
namespace ActivityTimers {

void RunUntilMidnight(OwnedTimer& timer, void (*action)());

/// Closes the activity's window and the windows that cover it. Windows about other matters stay open, for example those
/// about a payment or the connection. Call this when the activity has ended.
void Leave(std::string_view window);

}  // namespace ActivityTimers
