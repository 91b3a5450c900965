#pragma once

/// The timers of the calendar and the firework, on the server's clock.
namespace ActivityTimers {

void RunUntilMidnight(int& timer, void (*action)());

}  // namespace ActivityTimers
