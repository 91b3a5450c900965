#pragma once

#include <cstdint>

/// Timers towards moments that the server names, which may lie anywhere.
namespace LeagueTimers {

/// Closes the timer and opens it anew. A length below one second leaves it closed, with the id 0.
void Restart(int& timer, std::int64_t seconds, void (*whenOver)() = nullptr);
void Close(int& timer);
/// From now to this second of the server's clock.
std::int64_t SecondsUntil(std::int64_t serverSecond);

}  // namespace LeagueTimers
