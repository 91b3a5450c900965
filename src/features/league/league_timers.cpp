#include "features/league/league_timers.h"

#include "core/time/timer_mgr.h"

namespace {
constexpr std::int64_t kLongest = std::numeric_limits<int>::max();
}

void LeagueTimers::Restart(int& timer, std::int64_t seconds, void (*whenOver)()) {
    Close(timer);
    if (seconds < 1) return;
    timer = TimerMgr::OpenOneTimerWithMillisecond(std::min(seconds, kLongest) * 1000, [whenOver](const std::any&) {
        if (whenOver) whenOver();
    });
}

void LeagueTimers::Close(int& timer) {
    TimerMgr::CloseOneTimer(std::exchange(timer, 0));
}

std::int64_t LeagueTimers::SecondsUntil(std::int64_t serverSecond) {
    return std::max<std::int64_t>(serverSecond, 0) - TimerMgr::GetSeconds();
}
