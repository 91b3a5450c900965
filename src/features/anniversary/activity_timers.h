#pragma once

#include <cstdint>

/// The timers of the calendar and the firework, on the server's clock. Each call closes what the timer was before.
namespace ActivityTimers {

/// Leaves it closed when that second has come.
void RunUntil(int& timer, std::int64_t second, void (*action)());
void RunUntilMidnight(int& timer, void (*action)());

}  // namespace ActivityTimers
