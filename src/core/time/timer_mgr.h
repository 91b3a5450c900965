#pragma once

#include <any>
#include <cstdint>
#include <functional>
#include <string_view>

#include "core/time/timer_data.h"
#include "engine/base/clock.h"
#include "engine/scene/component.h"

/// A time zone without daylight saving time.
struct TimeZone {
    std::string_view id, displayName, standardName;
    std::int64_t offset = 0;  ///< milliseconds to add to UTC
};

/// The server clock, and the countdowns that run on it. Call the static functions on the main thread only.
///
/// Every timer has its own id, which is never reused. 0 and -1 mean no timer.
class TimerMgr : public Component {
public:
    // --- timers

    /// Opens a timer and returns its id, or 0 if `totalTime` is not positive. `param` is passed to the callback.
    static int OpenOneTimerWithSecond(float totalTime, TimerCallBack callBack = nullptr, std::any param = {},
                                      bool loop = false);
    static int OpenOneTimerWithMillisecond(std::int64_t totalTime, TimerCallBack callBack = nullptr,
                                           std::any param = {}, bool loop = false);
    static bool IsTimerOpen(int onlyID);
    /// Closes the timer. Its callback will not run, not even if the timer is already due.
    static void CloseOneTimer(int onlyID);
    static std::int64_t GetRemainTimeToLong(int id);  ///< milliseconds; negative while the timer is overdue
    static float GetRemainTimeToFloat(int id);        ///< seconds
    static int GetRemainTimeToInt(int id);            ///< whole seconds
    static void Reset(int onlyID);                    ///< starts the current period again
    static void AppendTime(int onlyID, float delayTime);
    static void TimerPause(int onlyID);
    static void TimerContinue(int onlyID);
    static bool TimerIsPause(int onlyID);
    static void ClearAllTimer();

    /// Pauses all timers. `Resume` extends them by the length of the pause, except for those that end at a fixed date
    /// (`OpenOneTimerUntil`).
    static void Pause();
    static void Resume();
    static bool IsPaused();

    // --- clock

    /// The server's time in milliseconds since 1970. Until the server has sent its time: milliseconds since the manager
    /// started.
    static std::int64_t MServerTimestampLong();
    static void MServerTimestampLong(std::int64_t timestamp);
    /// Milliseconds since the server last sent its time. Until it has sent any: milliseconds since the manager started.
    static std::int64_t MLocalTimestampLong();
    static void MLocalTimestampLong(std::int64_t timestamp);
    static std::int64_t GetMillisecond() { return MServerTimestampLong(); }
    static int GetSeconds();

    /// Asks the server for the time. The callback runs after each reply until the next call replaces it.
    static void RequestTimeStamp(std::function<void()> callback = nullptr);
    static void RequestServerStampCallback(std::string_view timeStamp);
    /// Sets the clock to the time that the server has sent.
    static void SetServerTime(std::int64_t time);

    /// The end of the server's current day, week (which ends on Sunday) and month. They are 0 until the server has sent
    /// its time.
    static std::int64_t EndOfDayTimestampMillsecond();
    static std::int64_t EndOfWeekTimestampMillsecond();
    static std::int64_t EndOfMonthTimestampMillisecond();
    static std::int64_t EndOfDayTimestampSecond() { return EndOfDayTimestampMillsecond() / 1000; }
    static std::int64_t EndOfWeekTimestampSecond() { return EndOfWeekTimestampMillsecond() / 1000; }
    static std::int64_t EndOfMonthTimestampSecond() { return EndOfMonthTimestampMillisecond() / 1000; }
    /// The server's time zone; null until the server has sent its time.
    static const TimeZone* CurrentTimeZone();

    // --- dates

    static CalendarTime GetDateTime(std::int64_t timeStamp);  ///< converts seconds to a date in the device's time zone
    static CalendarTime GetDateTime();  ///< current date by the server clock, in the device's time zone
    static std::int64_t GetTime(const CalendarTime& dateTime);  ///< converts a date from `GetDateTime` back to seconds
    static CalendarTime ConvertUTCTimestampToDateTime(std::int64_t utcTimestamp);  ///< converts seconds to a UTC date
    static CalendarTime GetServerDateTime();                             ///< current date by the server clock, in UTC
    static int ConverDateTimeToTimestamp(const CalendarTime& dateTime);  ///< converts a UTC date to seconds
    /// Returns how long ago `time` was, in words, or "Now" if `time` is 0. `time` is in seconds of the server clock.
    static std::string GetTimeString(int time);

    void Created() override;
    void Step(float seconds) override;

private:
    BOOST_DESCRIBE_CLASS(TimerMgr, (Component), (), (), ())
};
