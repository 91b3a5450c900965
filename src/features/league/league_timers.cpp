#include "features/league/league_timers.h"

#include "core/time/date_timer.h"
#include "core/time/timer_mgr.h"

void LeagueTimers::Restart(int& timer, std::int64_t seconds, void (*whenOver)()) {
    RestartTimerUntil(timer, TimerMgr::GetSeconds() + seconds, whenOver);
}

void LeagueTimers::Close(int& timer) {
    TimerMgr::CloseOneTimer(std::exchange(timer, 0));
}

std::int64_t LeagueTimers::SecondsUntil(std::int64_t serverSecond) {
    return std::max<std::int64_t>(serverSecond, 0) - TimerMgr::GetSeconds();
}
