/*
 * Ties an activity's timer to the end of the server's day and closes an activity's window by its
 * name.
 */
#include "features/anniversary/activity_timers.h"

#include "core/app/global_variable.h"
#include "core/time/date_timer.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "ui/windows/close_windows.h"

void ActivityTimers::RunUntilMidnight(OwnedTimer& timer, void (*action)()) {
    // Read once, so that the timer and the logged time left refer to the same midnight.
    const std::int64_t midnight = TimerMgr::EndOfDayTimestampSecond();
    timer = OpenOneTimerUntil(midnight, action);
    const auto left = static_cast<float>(midnight - TimerMgr::GetSeconds());
    Debug::Log("当天剩余时间:" + GlobalVariable::GetTimeStr(left), LogFontSize::General, "red");
}

void ActivityTimers::Leave(std::string_view window) {
    CloseWindows({&window, 1});
}
