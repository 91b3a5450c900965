#pragma once

#include <cstdint>

/// Timers that end at a time given by the server, which may also be in the past.
namespace LeagueTimers {

/// Closes the timer and starts it again. If `seconds` is below 1, the timer stays closed and its id becomes 0.
void Restart(int& timer, std::int64_t seconds, void (*whenOver)() = nullptr);
void Close(int& timer);
/// Returns the seconds from now to this time of the server's clock.
std::int64_t SecondsUntil(std::int64_t serverSecond);

}  // namespace LeagueTimers
