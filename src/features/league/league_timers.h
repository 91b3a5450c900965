#pragma once

#include <cstdint>

namespace LeagueTimers {

/// Closes the timer and starts it again. If `seconds` is below 1, the timer stays closed and its id becomes 0.
void Restart(int& timer, std::int64_t seconds, void (*whenOver)() = nullptr);
void Close(int& timer);
/// Returns the seconds from now until `serverSecond`, a time of the server's clock. Negative if this time has passed.
std::int64_t SecondsUntil(std::int64_t serverSecond);

}  // namespace LeagueTimers
