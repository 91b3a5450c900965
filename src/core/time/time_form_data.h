#pragma once

#include <cstdint>

#include "core/time/timer_data.h"

/// A countdown to a fixed moment of the server clock.
struct TimeFormData {
    std::int64_t overTimeStamp = 0;  ///< the end in milliseconds
    int needTimer = 0;

    void Init(float time);     ///< ends this many seconds from now; below 0, in half a second
    float RemainTime() const;  ///< seconds, never below 0
    bool TimeArrive() const;
    bool IsOpen() const;
    /// Calls back at the end, or very soon if that has passed.
    void StartTiming(TimerCallBack callBack);
    void RecoverTiming(TimerCallBack callBack) { StartTiming(std::move(callBack)); }
    void StopTiming();
    void Clear();
};
