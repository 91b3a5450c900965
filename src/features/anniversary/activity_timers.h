#pragma once

#include <string_view>

/// The timers of the sign-in calendar and the firework lottery. They use the server's clock.
namespace ActivityTimers {

void RunUntilMidnight(int& timer, void (*action)());

/// Call this when the activity has ended. Closes its window and all windows that were opened from there, so that they
/// send no more requests: the server would treat them as wrong data.
void Leave(std::string_view window);

}  // namespace ActivityTimers
