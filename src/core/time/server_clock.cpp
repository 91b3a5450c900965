// The part of `TimerMgr` that keeps the server's time and turns it into dates.

#include <utility>

#include "core/text/l10n_mgr.h"
#include "core/time/date_timer.h"
#include "core/time/time_util.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"

namespace {
// UTC+8, with the offset in milliseconds: 28,800,000.
constexpr TimeZone kServerZone{"Server TimeZone", "服务器时区", "服务器时区", 8 * 3'600'000};

// Both clocks are a stored base plus the time on this stopwatch.
constinit Stopwatch stopwatch;
constinit std::int64_t mServerTimestampLong = 0;  // the server's time at its last reply
constinit std::int64_t mLocalTimestampLong = 0;
// In milliseconds. They are 0 until the first server time arrives, and `Coming` returns that 0 as
// it is.
constinit std::int64_t endOfDay = 0, endOfWeek = 0, endOfMonth = 0;
constinit const TimeZone* currentTimeZone = nullptr;

// Works out the next midnights in the server's zone that end the current day, week and month. The
// code counts days and months past the end of their range and leaves it to the conversion to carry
// them over.
void UpdateSpecifyTimestamp() {
    CalendarTime date = TimeUtil::ConvertTimestampToDateTime(TimerMgr::MServerTimestampLong() / 1000, kServerZone);
    date.hour = date.minute = date.second = 0;
    const auto endAfter = [&date](int days) {
        CalendarTime end = date;
        end.day += days;
        return TimeUtil::ConverDateTimeToTimestamp_Millsecond(end, kServerZone);
    };
    endOfDay = endAfter(1);
    // With Sunday as 0, the week ends at the midnight after Sunday: Wednesday (3) gives 5 days,
    // Monday (1) gives 7 and Sunday gives 1.
    endOfWeek = endAfter(date.weekday == 0 ? 1 : 8 - date.weekday);
    // This has to come after the day and the week, because `endAfter` refers to `date` itself and
    // would see the changed month.
    date.month += 1;
    date.day = 1;
    endOfMonth = endAfter(0);
}

/// Returns `boundary`, which is `endOfDay`, `endOfWeek` or `endOfMonth`. If this time has passed, updates all three
/// first.
std::int64_t Coming(const std::int64_t& boundary) {
    // `boundary` is a reference, so the return below reads the value that the update has just
    // written.
    if (boundary != 0 && TimerMgr::MServerTimestampLong() >= boundary) UpdateSpecifyTimestamp();
    return boundary;
}

// Shifts the time by the device's offset at that very moment, so a date in summer gets the summer
// offset even if it is shown in winter.
CalendarTime ToLocal(std::int64_t utcMilliseconds) {
    return ToCalendar(utcMilliseconds + WallClock::LocalOffset(utcMilliseconds));
}
}  // namespace

void TimerMgr::Created() {
    stopwatch.Start();
}

std::int64_t TimerMgr::MServerTimestampLong() {
    return mServerTimestampLong + stopwatch.Milliseconds();
}
void TimerMgr::MServerTimestampLong(std::int64_t timestamp) {
    mServerTimestampLong = timestamp;
}
std::int64_t TimerMgr::MLocalTimestampLong() {
    return mLocalTimestampLong + stopwatch.Milliseconds();
}
void TimerMgr::MLocalTimestampLong(std::int64_t timestamp) {
    mLocalTimestampLong = timestamp;
}
int TimerMgr::GetSeconds() {
    return static_cast<int>(MServerTimestampLong() / 1000);
}

std::int64_t TimerMgr::EndOfDayTimestampMillsecond() {
    return Coming(endOfDay);
}
std::int64_t TimerMgr::EndOfWeekTimestampMillsecond() {
    return Coming(endOfWeek);
}
std::int64_t TimerMgr::EndOfMonthTimestampMillisecond() {
    return Coming(endOfMonth);
}
const TimeZone* TimerMgr::CurrentTimeZone() {
    return currentTimeZone;
}

void TimerMgr::SetServerTime(std::int64_t time) {
    Debug::Log("", "TimerMgr", Format("获得服务器时间戳：{0}", time));
    // This must be read before the base and the stopwatch change, since it is what the old values
    // predict for now.
    const std::int64_t expected = MServerTimestampLong();
    Debug::Log("", "TimerMgr",
               Format("本地计算的时间戳：{0},服务器时间戳：{1},误差：{2}", expected, time, time - expected));
    mServerTimestampLong = time;
    currentTimeZone = &kServerZone;
    // Base and stopwatch change together, so the clock now reads exactly `time`.
    stopwatch.Restart();
    // Move the countdowns only if the local clock was ahead of the server. If it was behind, the device may have been
    // asleep, and countdowns go on during sleep.
    if (time < expected) {
        // The difference is negative here: with 10,000 expected and 9,400 received, the ends move
        // 600 milliseconds earlier, just as the clock did.
        MoveCountdowns(time - expected);
        MoveDelays(time - expected);
    }
    // Comes last because it reads the new server time.
    UpdateSpecifyTimestamp();
}

// --- dates

CalendarTime TimerMgr::GetDateTime(std::int64_t timeStamp) {
    return ToLocal(timeStamp * 1000);
}
CalendarTime TimerMgr::GetDateTime() {
    return ToLocal(MServerTimestampLong());
}
std::int64_t TimerMgr::GetTime(const CalendarTime& dateTime) {
    const std::int64_t local = FromCalendar(dateTime);
    // The offset depends on the UTC moment that is being sought. The inner call estimates it from
    // the local value, and the outer one takes the offset at the estimated moment, which matters
    // near a daylight saving change.
    return (local - WallClock::LocalOffset(local - WallClock::LocalOffset(local))) / 1000;
}
CalendarTime TimerMgr::ConvertUTCTimestampToDateTime(std::int64_t utcTimestamp) {
    return ToCalendar(utcTimestamp * 1000);
}
CalendarTime TimerMgr::GetServerDateTime() {
    // This date is in UTC, without the eight hours of `kServerZone`.
    return ToCalendar(MServerTimestampLong());
}
int TimerMgr::ConverDateTimeToTimestamp(const CalendarTime& dateTime) {
    // Reads the date as UTC, whereas `GetTime` reads it as the device's local time.
    return static_cast<int>(FromCalendar(dateTime) / 1000);
}

std::string TimerMgr::GetTimeString(int time) {
    constexpr int kNow = 25100005, kJustNow = 26800003, kMinutes = 26800004, kHalfAnHour = 26800005, kHours = 26800006,
                  kDays = 26800007;
    // A time of 0 is a special value with its own text, not a moment in 1970.
    if (time == 0) return L10NMgr::GetText(kNow);
    // The limits must be tested from the longest down. 5,400 seconds give 1 hour, 2,000 give the
    // half-hour text and 150 give 2 minutes. Less than a minute, or a time in the future, gives
    // the last text.
    const int ago = GetSeconds() - time;
    if (ago >= 86'400) return Format(L10NMgr::GetText(kDays), ago / 86'400);
    if (ago >= 3'600) return Format(L10NMgr::GetText(kHours), ago / 3'600);
    if (ago >= 1'800) return L10NMgr::GetText(kHalfAnHour);
    if (ago >= 60) return Format(L10NMgr::GetText(kMinutes), ago / 60);
    return L10NMgr::GetText(kJustNow);
}
