/*
 * Converts between remaining seconds and end times on the `TimerMgr` clock.
 */
#include "features/league/league_timers.h"

#include "core/time/date_timer.h"
#include "core/time/timer_mgr.h"

void LeagueTimers::Restart(OwnedTimer& timer, std::int64_t seconds, void (*whenOver)()) {
    timer = OpenOneTimerUntil(TimerMgr::GetSeconds() + seconds, whenOver);
}

std::int64_t LeagueTimers::SecondsUntil(std::int64_t serverSecond) {
    // Negative input counts as 0, so -5 and 0 give the same result.
    return std::max<std::int64_t>(serverSecond, 0) - TimerMgr::GetSeconds();
}
