#pragma once

#include <cstdint>
#include <string>

#include "engine/base/clock.h"

struct TimeZone;

/// Formats times as texts, and converts between timestamps and dates in a time zone.
class TimeUtil {
public:
    static constexpr std::int64_t ONE_DAY_MILLIONSECONDS = 86'400'000;

    /// True if the day that ends at `timestamp` is over. `timestamp` is in milliseconds of the server clock.
    static bool IsNewDay(std::int64_t timestamp);
    /// Returns the end of the UTC day (08:00 in the server's time zone) in milliseconds.
    static std::int64_t GetTodayEndTimestamp();

    /// Returns "01:02:03", or "02:03" if `trimZeroHour` is set and less than an hour is left.
    static std::string ConvertSecondsToDateTimeString(int seconds, bool trimZeroHour);
    /// "01h02m03s", "02m03s" or "03s"
    static std::string ConvertSecondsToCountDown(int seconds);

    static std::int64_t ConverDateTimeToTimestamp_Second(const CalendarTime& date, const TimeZone& timeZone);
    static std::int64_t ConverDateTimeToTimestamp_Millsecond(const CalendarTime& date, const TimeZone& timeZone);
    static CalendarTime ConvertTimestampToDateTime(std::int64_t timeStamp, const TimeZone& timeZone);  ///< from seconds
};
