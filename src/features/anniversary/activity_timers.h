#pragma once

#include <string_view>

/// The timers of the sign-in calendar and the firework lottery. They use the server's clock.
namespace ActivityTimers {

void RunUntilMidnight(int& timer, void (*action)());

/// Closes the activity's window and all windows that were opened from there. Call this when the activity has ended,
/// because the server would treat any later request as wrong data.
void Leave(std::string_view window);

}  // namespace ActivityTimers
