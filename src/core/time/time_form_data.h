#pragma once

#include <cstdint>

#include "core/time/timer_data.h"

/// A countdown to a fixed moment of the server clock.
struct TimeFormData {
    std::int64_t overTimeStamp = 0;  ///< the end in milliseconds
    int needTimer = 0;

    void Init(float time);     ///< ends in this many seconds, or in half a second if negative
    float RemainTime() const;  ///< seconds, never below 0
    bool TimeArrive() const;
    bool IsOpen() const;
    /// Runs the callback at the end, or almost at once if the end has passed.
    void StartTiming(TimerCallBack callBack);
    void RecoverTiming(TimerCallBack callBack) { StartTiming(std::move(callBack)); }
    void StopTiming();
    void Clear();
};
