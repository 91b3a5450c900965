/*
 * Splits seconds into padded fields and converts dates by adding or subtracting a zone's offset
 * around the UTC calendar functions.
 */
#include "core/time/time_util.h"

#include <cstdlib>

#include "core/time/timer_mgr.h"
#include "engine/base/format.h"

bool TimeUtil::IsNewDay(std::int64_t timestamp) {
    return TimerMgr::MServerTimestampLong() >= timestamp;
}

std::int64_t TimeUtil::GetTodayEndTimestamp() {
    const std::int64_t now = TimerMgr::MServerTimestampLong();
    // UTC days begin at multiples of 86,400,000, so 90,000,000 gives 172,800,000. Exactly at
    // midnight, the result is the next midnight, a full day ahead.
    return now - now % ONE_DAY_MILLIONSECONDS + ONE_DAY_MILLIONSECONDS;
}

std::string TimeUtil::ConvertSecondsToDateTimeString(int seconds, bool trimZeroHour) {
    // 3,725 seconds give 1 hour, 62 - 60 = 2 minutes and 5 seconds.
    const int hours = seconds / 3600, minutes = seconds / 60 - hours * 60;
    if (trimZeroHour && std::abs(seconds) < 3600) return Format("{0:D2}:{1:D2}", minutes, seconds % 60);
    // two short patterns, because `Format` allocates memory for a long one
    return Format("{0:D2}:", hours) + Format("{0:D2}:{1:D2}", minutes, seconds % 60);
}

std::string TimeUtil::ConvertSecondsToCountDown(int seconds) {
    const int hours = seconds / 3600, minutes = seconds / 60 - hours * 60;
    // Hours do not roll over into days: 90,000 seconds give "25h00m00s".
    if (seconds >= 3600) return Format("{0:D2}h{1:D2}m{2:D2}s", hours, minutes, seconds % 60);
    if (minutes > 0) return Format("{0:D2}m{1:D2}s", minutes, seconds % 60);
    return Format("{0:D2}s", seconds % 60);
}

std::int64_t TimeUtil::ConverDateTimeToTimestamp_Second(const CalendarTime& date, const TimeZone& timeZone) {
    // `FromCalendar` reads the date as UTC, so the zone's offset has to come off: 08:00 at UTC+8
    // is 00:00 UTC. The division drops the milliseconds.
    return (FromCalendar(date) - timeZone.offset) / 1000;
}
std::int64_t TimeUtil::ConverDateTimeToTimestamp_Millsecond(const CalendarTime& date, const TimeZone& timeZone) {
    // Goes through whole seconds, so the result is always a multiple of 1000.
    return ConverDateTimeToTimestamp_Second(date, timeZone) * 1000;
}
CalendarTime TimeUtil::ConvertTimestampToDateTime(std::int64_t timeStamp, const TimeZone& timeZone) {
    return ToCalendar(timeStamp * 1000 + timeZone.offset);
}
