#pragma once

#include <string_view>

/// The timers of the calendar and the firework, on the server's clock.
namespace ActivityTimers {

void RunUntilMidnight(int& timer, void (*action)());

/// The activity has ended: its window goes with all that it has opened, for the server takes any later request for
/// wrong data.
void Leave(std::string_view window);

}  // namespace ActivityTimers
