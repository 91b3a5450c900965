#pragma once

#include <cstdint>

#include "core/time/owned_timer.h"
#include "core/time/timer_data.h"
#include "protocol/messages.h"

enum class MonthlyActivityType : int;

/// The times and settings of one kind of festival, as sent by the server. Times are in seconds of server time.
class MonthlyActivityBaseData {
public:
    /// Stops both timers and marks the festival as not running. Does not change `requesting`.
    void Init(MonthlyActivityType newType);
    void OpenWaitTimer(std::int64_t startTime, TimerCallBack MajorFestivalsStart);
    void OpenTimer(std::int64_t overTime, TimerCallBack MajorFestivalsStart, MonthlyActivityType timerType);
    int GetRemainTime() const;
    int GetWaitRemainTime() const;
    bool IsWaiting() const;

    bool IsHaveFestivals() const { return isHaveFestivals; }
    void SetIsHaveFestivals(bool runs);  ///< raises `Event_MonthlyActivityStatueChange` even if the value is unchanged

    MonthlyActivityType type{};
    int openLevel = 0;
    bool requesting = false;  ///< true while the data of a festival that has just started is being loaded
    int RedMount = 0;         ///< number on the badge of the festival's button; set by the festival's own model
    GameProto::Festival_exchange_data exchange;
    GameProto::Festival_merge_data merge;
    GameProto::Festival_md_data md;
    GameProto::Festival_happiness_data happiness;
    std::int64_t startTimeStamp = 0, endTimeStamp = 0;

private:
    bool isHaveFestivals = false;
    OwnedTimer waitMonthlyActivityTimerIndex, MonthlyActivityTimerIndex;
};
