#pragma once

#include <cstdint>

#include "core/time/owned_timer.h"

namespace LeagueTimers {

/// Closes the timer and starts it again. If `seconds` is below 1, the timer stays closed and its id becomes 0.
void Restart(OwnedTimer& timer, std::int64_t seconds, void (*whenOver)() = nullptr);
/// Returns the seconds from now until `serverSecond`, a time of the server's clock. Negative if this time has passed.
std::int64_t SecondsUntil(std::int64_t serverSecond);

}  // namespace LeagueTimers
