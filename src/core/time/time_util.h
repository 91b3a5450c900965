#pragma once

#include <cstdint>
#include <string>

#include "engine/scene/clock.h"

struct TimeZone;

/// Times as texts, and dates of a zone.
class TimeUtil {
public:
    static constexpr std::int64_t ONE_DAY_MILLIONSECONDS = 86'400'000;

    /// The server clock has reached this moment, in milliseconds.
    static bool IsNewDay(std::int64_t timestamp);
    /// End of the UTC day in milliseconds, which is 08:00 where the server stands.
    static std::int64_t GetTodayEndTimestamp();

    /// "01:02:03"; below an hour only "02:03" on request.
    static std::string ConvertSecondsToDateTimeString(int seconds, bool trimZeroHour);
    /// "01h02m03s", "02m03s" or "03s"
    static std::string ConvertSecondsToCountDown(int seconds);

    static std::int64_t ConverDateTimeToTimestamp_Second(const CalendarTime& date, const TimeZone& timeZone);
    static std::int64_t ConverDateTimeToTimestamp_Millsecond(const CalendarTime& date, const TimeZone& timeZone);
    static CalendarTime ConvertTimestampToDateTime(std::int64_t timeStamp, const TimeZone& timeZone);  ///< of seconds
};
