#pragma once

#include <cstdint>

#include "core/time/owned_timer.h"
#include "core/time/timer_data.h"

/// A countdown to a fixed moment of the server clock.
struct TimeFormData {
    std::int64_t overTimeStamp = 0;  ///< end of the countdown, in milliseconds of the server clock
    OwnedTimer needTimer;

    void Init(float time);     ///< sets the end: in `time` seconds, or in half a second if `time` is negative
    float RemainTime() const;  ///< seconds, never below 0
    bool TimeArrive() const;
    bool IsOpen() const;
    /// Runs the callback at the end, or almost at once if the end has passed.
    void StartTiming(TimerCallBack callBack);
    void RecoverTiming(TimerCallBack callBack) { StartTiming(std::move(callBack)); }
    void StopTiming() { needTimer = {}; }
    void Clear() { *this = {}; }
};
