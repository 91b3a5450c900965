#pragma once

#include <string_view>

/// The timers of the sign-in calendar and the firework lottery. They use the server's clock.
namespace ActivityTimers {

void RunUntilMidnight(int& timer, void (*action)());

/// Closes the activity's window and all windows that were opened from it. Call this when the activity has ended,
/// because the server refuses all later requests.
void Leave(std::string_view window);

}  // namespace ActivityTimers
