/*
 * Does the arithmetic of one countdown: it stores an end on the server clock and derives the
 * remaining time from it at each call. `running` is a stored state that changes only when it is
 * refreshed, and nothing here calls the callback.
 */
#include "core/time/timer_data.h"

#include <algorithm>

#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"

/// the longest possible time in milliseconds
static constexpr float kForEver = 1e15f;

std::int64_t ToMilliseconds(float seconds) {
    // The limit comes before the cast, because casting a float outside the integer's range is
    // undefined. It also leaves room to add the current timestamp.
    return static_cast<std::int64_t>(std::clamp(seconds * 1000, -kForEver, kForEver));
}

void TimerData::InitializeWithSecond(int id, float seconds, TimerCallBack action, std::any param, bool isLoop) {
    InitializeWithMillisecond(id, ToMilliseconds(seconds), std::move(action), std::move(param), isLoop);
}

void TimerData::InitializeWithMillisecond(int id, std::int64_t milliseconds, TimerCallBack action, std::any param,
                                          bool isLoop) {
    onlyID = id;
    loop = isLoop;
    pause = false;
    totalTime = milliseconds;
    data = std::move(param);
    callBack = std::move(action);
    // Needs the new `totalTime`, and `pause` must be false by now, or `running` would keep its old
    // value.
    Reset();
}

void TimerData::RefreshRuning() {
    // A paused timer keeps its state even past its end, until a refresh after the pause.
    if (!pause) running = TimerMgr::MServerTimestampLong() < endTimestamp;
}

void TimerData::Reset() {
    startTimestamp = TimerMgr::MServerTimestampLong();
    // The new period counts from now, not from the previous end, so a late restart is not made up
    // for.
    endTimestamp = startTimestamp + totalTime;
    RefreshRuning();
}

void TimerData::IncreaseTime(std::int64_t milliseconds) {
    if (running) {
        endTimestamp += milliseconds;
    } else {
        Debug::LogError("已经计时结束，不能添加计时");
    }
}

std::int64_t TimerData::GetRemainTimeToLong() const {
    // Negative once the end has passed.
    return endTimestamp - TimerMgr::MServerTimestampLong();
}

float TimerData::GetRemainTimeToFloat() const {
    return static_cast<float>(GetRemainTimeToLong()) / 1000;
}
