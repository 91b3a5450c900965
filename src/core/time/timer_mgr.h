#pragma once

#include <any>
#include <cstdint>
#include <functional>
#include <string_view>

#include "core/time/timer_data.h"
#include "engine/scene/clock.h"
#include "engine/scene/component.h"

/// A zone that is the same distance from UTC all year.
struct TimeZone {
    std::string_view id, displayName, standardName;
    std::int64_t offset = 0;  ///< milliseconds to add to UTC
};

/// The server clock, and every countdown of the game, which run on it. The component drives them each frame; everybody
/// else calls the static functions, from the main thread.
///
/// A timer is known by its id: it counts up from 1 and is never used again, so an id may be passed to any function at
/// any time, also after the timer has ended. Whoever holds none keeps -1.
class TimerMgr : public Component {
public:
    // --- timers

    /// Returns 0 and logs an error when the time is not above 0. Without a callback it is a plain countdown.
    static int OpenOneTimerWithSecond(float totalTime, TimerCallBack callBack = nullptr, std::any param = {},
                                      bool loop = false);
    static int OpenOneTimerWithMillisecond(std::int64_t totalTime, TimerCallBack callBack = nullptr,
                                           std::any param = {}, bool loop = false);
    static bool IsTimerOpen(int onlyID);
    /// The timer's callback will not run, not even when it is already due.
    static void CloseOneTimer(int onlyID);
    static std::int64_t GetRemainTimeToLong(int id);  ///< milliseconds; below 0 when the deadline has passed
    static float GetRemainTimeToFloat(int id);        ///< seconds
    static int GetRemainTimeToInt(int id);            ///< whole seconds
    static void Reset(int onlyID);                    ///< the present period begins anew
    static void AppendTime(int onlyID, float delayTime);
    static void TimerPause(int onlyID);
    static void TimerContinue(int onlyID);
    static bool TimerIsPause(int onlyID);
    static void ClearAllTimer();

    /// Holds every timer; `Resume` gives them the lost time back.
    static void Pause();
    static void Resume();
    static bool IsPaused();

    // --- clock

    /// The server's time in milliseconds since 1970. Before its first answer: since the manager started.
    static std::int64_t MServerTimestampLong();
    static void MServerTimestampLong(std::int64_t timestamp);
    /// Milliseconds since the server's last answer.
    static std::int64_t MLocalTimestampLong();
    static void MLocalTimestampLong(std::int64_t timestamp);
    static std::int64_t GetMillisecond() { return MServerTimestampLong(); }
    static int GetSeconds();

    /// Asks the server; the callback runs after each answer until the next request replaces it.
    static void RequestTimeStamp(std::function<void()> callback = nullptr);
    static void RequestServerStampCallback(std::string_view timeStamp);

    /// Ends of the server's day, week (Sunday) and month; 0 before its first answer.
    static std::int64_t EndOfDayTimestampMillsecond();
    static std::int64_t EndOfWeekTimestampMillsecond();
    static std::int64_t EndOfMonthTimestampMillisecond();
    static std::int64_t EndOfDayTimestampSecond() { return EndOfDayTimestampMillsecond() / 1000; }
    static std::int64_t EndOfWeekTimestampSecond() { return EndOfWeekTimestampMillsecond() / 1000; }
    static std::int64_t EndOfMonthTimestampSecond() { return EndOfMonthTimestampMillisecond() / 1000; }
    /// Where the server stands; null before its first answer.
    static const TimeZone* CurrentTimeZone();

    // --- dates

    static CalendarTime GetDateTime(std::int64_t timeStamp);    ///< seconds, as the device's date
    static CalendarTime GetDateTime();                          ///< of the server clock, as the device's date
    static std::int64_t GetTime(const CalendarTime& dateTime);  ///< seconds of a date of the device
    static CalendarTime ConvertUTCTimestampToDateTime(std::int64_t utcTimestamp);  ///< seconds, as a UTC date
    static CalendarTime GetServerDateTime();                                       ///< of the server clock, UTC
    static int ConverDateTimeToTimestamp(const CalendarTime& dateTime);            ///< seconds of a UTC date
    /// How long ago the server's second was, in words.
    static std::string GetTimeString(int time);

    void Created() override;
    void Step(float seconds) override;

private:
    BOOST_DESCRIBE_CLASS(TimerMgr, (Component), (), (), ())
};
