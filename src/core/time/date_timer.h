#pragma once

#include "core/time/timer_data.h"

/// For what happens at this second of the server clock whether the game waits or not: `TimerMgr::Resume` puts it off no
/// further. The id is one of `TimerMgr`; 0 when that second has come.
int OpenOneTimerUntil(std::int64_t second, TimerCallBack callBack = nullptr);

/// Opens a timer until this millisecond; one that has come already is due at once.
int OpenOneTimerUntilMillisecond(std::int64_t millisecond, TimerCallBack callBack);

/// Sets a timer that is kept to this second: whatever it waited for before is forgotten.
void RestartTimerUntil(int& timer, std::int64_t second, TimerCallBack callBack);

// What waits for a length of time, not for a date, moves with a clock that is set.
void MoveCountdowns(std::int64_t milliseconds);
void MoveDelays(std::int64_t milliseconds);

/// Where the next day begins in UTC, as it does for check-ins, raids and offers.
std::int64_t EndOfUtcDaySecond();
