/*
 * Gives 0 for a timer that is not open, and also where the remaining time is negative.
 */
#include "core/time/seconds_left.h"

#include <algorithm>

#include "core/time/timer_mgr.h"

int SecondsLeftOn(int timer) {
    return TimerMgr::IsTimerOpen(timer) ? std::max(TimerMgr::GetRemainTimeToInt(timer), 0) : 0;
}
