/*
 * Stores only the end of the countdown and compares it with the server clock at each call, so the
 * remaining time is known even when no timer is open.
 */
#include "core/time/time_form_data.h"

#include <algorithm>

#include "core/time/date_timer.h"
#include "core/time/timer_mgr.h"

void TimeFormData::Init(float time) {
    overTimeStamp = TimerMgr::MServerTimestampLong() + (time < 0 ? 500 : ToMilliseconds(time));
}

float TimeFormData::RemainTime() const {
    // The subtraction is done in whole milliseconds, because a float cannot hold a current
    // timestamp exactly.
    return std::max(static_cast<float>(overTimeStamp - TimerMgr::MServerTimestampLong()) / 1000, 0.0f);
}

bool TimeFormData::TimeArrive() const {
    return overTimeStamp - TimerMgr::MServerTimestampLong() < 1;
}

bool TimeFormData::IsOpen() const {
    return TimerMgr::IsTimerOpen(needTimer);
}

void TimeFormData::StartTiming(TimerCallBack callBack) {
    const std::int64_t soon = TimerMgr::MServerTimestampLong() + 100;
    // The assignment also closes a timer that this object had opened before.
    needTimer = OpenOneTimerUntilMillisecond(TimeArrive() ? soon : overTimeStamp, std::move(callBack));
}
