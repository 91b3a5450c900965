#pragma once

#include <algorithm>
#include <cstdint>

#include "core/time/timer_data.h"

/// For what happens at this second of the server clock whether the game waits or not: `TimerMgr::Resume` puts it off no
/// further. The id is one of `TimerMgr`; 0 when that second has come.
int OpenOneTimerUntil(std::int64_t second, TimerCallBack callBack = nullptr);

/// The same for a timer that is kept: whatever it waited for before is forgotten.
void RestartTimerUntil(int& timer, std::int64_t second, TimerCallBack callBack);

/// A second as the server names it, which may be any number, as one that can be added to.
constexpr std::int64_t SecondFromServer(std::uint64_t second) {
    return static_cast<std::int64_t>(std::min<std::uint64_t>(second, 1'000'000'000'000));
}
constexpr std::int64_t SecondFromServer(std::int64_t second) {
    return SecondFromServer(static_cast<std::uint64_t>(std::max<std::int64_t>(second, 0)));
}

/// Where the next day begins in UTC, as it does for check-ins, raids and offers.
std::int64_t EndOfUtcDaySecond();
