/*
 * Runs the two timers of a festival, one towards its start and one towards its end, from times
 * given by the server. When a timer runs out, the given callback receives the festival's type.
 * Changes of the running flag are passed on to `MonthlyActivityModel`, which tells the listeners.
 */
#include "features/festival/monthly_activity_base_data.h"

#include "core/basics/saturated.h"
#include "core/time/date_timer.h"
#include "core/time/seconds_left.h"
#include "core/time/timer_mgr.h"
#include "features/festival/monthly_activity_model.h"

namespace {
/// Seconds between the announced start and the request for the festival's data.
constexpr std::int64_t kStartMargin = 70;

int Open(std::int64_t seconds, TimerCallBack callback, MonthlyActivityType type) {
    // if the time has already passed, this only logs an error and opens no timer
    if (seconds <= 0) return TimerMgr::OpenOneTimerWithSecond(static_cast<float>(seconds));
    return OpenOneTimerUntil(TimerMgr::GetSeconds() + seconds,
                             [callback = std::move(callback), type] { callback(type); });
}
}  // namespace

// The record must already be in the model's dictionary, because the state change at the end logs
// an error for an unlisted type. `type` is set first, since that call passes it on.
void MonthlyActivityBaseData::Init(MonthlyActivityType newType) {
    type = newType;
    openLevel = 0;
    waitMonthlyActivityTimerIndex = {};
    MonthlyActivityTimerIndex = {};
    SetIsHaveFestivals(false);
}

void MonthlyActivityBaseData::OpenWaitTimer(std::int64_t startTime, TimerCallBack MajorFestivalsStart) {
    startTimeStamp = startTime;
    waitMonthlyActivityTimerIndex = {};
    const std::int64_t now = TimerMgr::GetSeconds();
    // With neither a start time nor a clock there is nothing to count from.
    if (startTime == 0 && now == 0) return;
    // A start in the past counts as now. At time 1030, a start at 1100 gives 70 + 70 = 140
    // seconds, and a start at 1000 gives 0 + 70 = 70.
    const std::int64_t ahead = std::max<std::int64_t>(Saturated(startTime), now) - now;
    waitMonthlyActivityTimerIndex = Open(ahead + kStartMargin, std::move(MajorFestivalsStart), type);
}

void MonthlyActivityBaseData::OpenTimer(std::int64_t overTime, TimerCallBack MajorFestivalsStart,
                                        MonthlyActivityType timerType) {
    endTimeStamp = overTime;
    MonthlyActivityTimerIndex = {};
    // Listeners are told before the new timer opens, so they can't read the remaining time yet.
    SetIsHaveFestivals(true);
    const std::int64_t left = std::int64_t{Saturated(overTime)} - TimerMgr::GetSeconds();
    MonthlyActivityTimerIndex = Open(left, std::move(MajorFestivalsStart), timerType);
}

int MonthlyActivityBaseData::GetRemainTime() const {
    return SecondsLeftOn(MonthlyActivityTimerIndex);
}

int MonthlyActivityBaseData::GetWaitRemainTime() const {
    return SecondsLeftOn(waitMonthlyActivityTimerIndex);
}

bool MonthlyActivityBaseData::IsWaiting() const {
    return TimerMgr::IsTimerOpen(waitMonthlyActivityTimerIndex);
}

void MonthlyActivityBaseData::SetIsHaveFestivals(bool runs) {
    // The flag is set before the notice, so that listeners who ask `GetState` get the new value.
    isHaveFestivals = runs;
    MonthlyActivityModel::MonthlyActivityStateChange(type, runs);
}
