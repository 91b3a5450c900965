#pragma once

#include "core/time/timer_data.h"

/// Opens a timer that ends at this second of the server clock. Pauses do not move its end. Returns its id, or 0 if the
/// second has passed.
int OpenOneTimerUntil(std::int64_t second, TimerCallBack callBack = nullptr);

/// Like `OpenOneTimerUntil`, but for a time in milliseconds. If this time has passed, the timer is due at once.
int OpenOneTimerUntilMillisecond(std::int64_t millisecond, TimerCallBack callBack);

// `MoveCountdowns` moves the ends of all `TimerMgr` timers except those with a fixed date, and `MoveDelays` those of
// all `Timer` delays. Call both when the server clock is set back, so that the remaining times stay the same.
void MoveCountdowns(std::int64_t milliseconds);
void MoveDelays(std::int64_t milliseconds);

/// Returns the second at which the next UTC day begins. Check-ins, raids and offers are renewed then.
std::int64_t EndOfUtcDaySecond();
