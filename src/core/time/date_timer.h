#pragma once

#include "core/time/timer_data.h"

/// Opens a timer that ends at a fixed second of the server clock. Unlike other timers, it is not extended after a
/// pause. Returns its id for `TimerMgr`, or 0 if that second has passed.
int OpenOneTimerUntil(std::int64_t second, TimerCallBack callBack = nullptr);

/// Like `OpenOneTimerUntil`, but for a time in milliseconds. If this time has passed, the timer is due at once.
int OpenOneTimerUntilMillisecond(std::int64_t millisecond, TimerCallBack callBack);

/// Closes the timer and opens a new one that ends at this second. `timer` then holds the new id.
void RestartTimerUntil(int& timer, std::int64_t second, TimerCallBack callBack);

// Call both when a correction moves the server clock by `milliseconds`, so that running countdowns and delays take as
// long as before. Timers that end at a fixed date do not move.
void MoveCountdowns(std::int64_t milliseconds);
void MoveDelays(std::int64_t milliseconds);

/// Returns the second at which the next UTC day begins. Check-ins, raids and offers are renewed then.
std::int64_t EndOfUtcDaySecond();
