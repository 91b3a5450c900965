#pragma once

#include <any>
#include <cstdint>
#include <functional>
#include <string_view>

#include "core/time/timer_data.h"
#include "engine/scene/clock.h"
#include "engine/scene/component.h"

/// A time zone without daylight saving time.
struct TimeZone {
    std::string_view id, displayName, standardName;
    std::int64_t offset = 0;  ///< milliseconds to add to UTC
};

/// The server clock, and all countdowns of the game, which run on it. The component updates them each frame. Call the
/// static functions on the main thread only.
///
/// A timer is identified by its id. Ids count up from 1 and are never used again, so that any function accepts the id
/// of a timer that has ended. Use -1 for no timer.
class TimerMgr : public Component {
public:
    // --- timers

    /// Opens a timer and returns its id. Returns 0 and logs an error unless the time is positive. Without a callback
    /// the timer is a plain countdown.
    static int OpenOneTimerWithSecond(float totalTime, TimerCallBack callBack = nullptr, std::any param = {},
                                      bool loop = false);
    static int OpenOneTimerWithMillisecond(std::int64_t totalTime, TimerCallBack callBack = nullptr,
                                           std::any param = {}, bool loop = false);
    static bool IsTimerOpen(int onlyID);
    /// Closes the timer. Its callback will not run, not even if the timer is already due.
    static void CloseOneTimer(int onlyID);
    static std::int64_t GetRemainTimeToLong(int id);  ///< milliseconds; negative after the end
    static float GetRemainTimeToFloat(int id);        ///< seconds
    static int GetRemainTimeToInt(int id);            ///< whole seconds
    static void Reset(int onlyID);                    ///< starts the current period again
    static void AppendTime(int onlyID, float delayTime);
    static void TimerPause(int onlyID);
    static void TimerContinue(int onlyID);
    static bool TimerIsPause(int onlyID);
    static void ClearAllTimer();

    /// Pauses all timers. `Resume` extends them by the length of the pause, except for those with a fixed date.
    static void Pause();
    static void Resume();
    static bool IsPaused();

    // --- clock

    /// The server's time in milliseconds since 1970. Before the server's first reply: milliseconds since the manager
    /// started.
    static std::int64_t MServerTimestampLong();
    static void MServerTimestampLong(std::int64_t timestamp);
    /// Milliseconds since the server's last reply.
    static std::int64_t MLocalTimestampLong();
    static void MLocalTimestampLong(std::int64_t timestamp);
    static std::int64_t GetMillisecond() { return MServerTimestampLong(); }
    static int GetSeconds();

    /// Asks the server for the time. The callback runs after each reply until the next call replaces it.
    static void RequestTimeStamp(std::function<void()> callback = nullptr);
    static void RequestServerStampCallback(std::string_view timeStamp);

    /// The end of the server's current day, week (which ends on Sunday) and month. They are 0 before the server's first
    /// reply.
    static std::int64_t EndOfDayTimestampMillsecond();
    static std::int64_t EndOfWeekTimestampMillsecond();
    static std::int64_t EndOfMonthTimestampMillisecond();
    static std::int64_t EndOfDayTimestampSecond() { return EndOfDayTimestampMillsecond() / 1000; }
    static std::int64_t EndOfWeekTimestampSecond() { return EndOfWeekTimestampMillsecond() / 1000; }
    static std::int64_t EndOfMonthTimestampSecond() { return EndOfMonthTimestampMillisecond() / 1000; }
    /// The server's time zone; null before the server's first reply.
    static const TimeZone* CurrentTimeZone();

    // --- dates

    static CalendarTime GetDateTime(std::int64_t timeStamp);  ///< from seconds, in the device's time zone
    static CalendarTime GetDateTime();  ///< current date by the server clock, in the device's time zone
    static std::int64_t GetTime(const CalendarTime& dateTime);  ///< seconds of a date in the device's time zone
    static CalendarTime ConvertUTCTimestampToDateTime(std::int64_t utcTimestamp);  ///< from seconds, in UTC
    static CalendarTime GetServerDateTime();                             ///< current date by the server clock, in UTC
    static int ConverDateTimeToTimestamp(const CalendarTime& dateTime);  ///< seconds of a date in UTC
    /// Returns how long ago `time` was, in words. `time` is in seconds of the server clock.
    static std::string GetTimeString(int time);

    void Created() override;
    void Step(float seconds) override;

private:
    BOOST_DESCRIBE_CLASS(TimerMgr, (Component), (), (), ())
};
