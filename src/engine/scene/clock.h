#pragma once

#include <cstdint>

/// A moment of the calendar, to the millisecond.
struct CalendarTime {
    int year = 1970, month = 1, day = 1;
    int hour = 0, minute = 0, second = 0, millisecond = 0;
    int weekday = 4;  ///< 0 is Sunday

    friend bool operator==(const CalendarTime&, const CalendarTime&) = default;
};
CalendarTime ToCalendar(std::int64_t millisecondsSince1970);
/// The weekday is ignored; months and days out of range carry over.
std::int64_t FromCalendar(const CalendarTime& time);

/// The date, as milliseconds since 1970, in two zones. The user can change it at any time, so nothing is measured
/// with it.
class WallClock {
public:
    static std::int64_t Utc();
    static std::int64_t Local();  ///< in the device's zone
    /// Offset of the device's zone at that moment.
    static std::int64_t LocalOffset(std::int64_t utc);
};

/// Measures real time, whatever the date and the time scale do.
class Stopwatch {
public:
    void Start();    ///< a running one goes on
    void Stop();     ///< keeps the reading
    void Reset();    ///< stops at 0
    void Restart();  ///< from 0
    bool IsRunning() const { return running; }
    std::int64_t Milliseconds() const { return Ticks() / 10'000; }
    std::int64_t Ticks() const;  ///< of 100 ns

private:
    std::int64_t kept = 0;
    std::int64_t startedAt = 0;
    bool running = false;
};

/// Puts all clocks under the control of a test or a script.
class ClockControl {
public:
    /// From now on each frame advances every clock by the same step, the date included, and nothing else does.
    static void UseFixedStep(double seconds, std::int64_t utcMilliseconds);
    static void UseRealTime();
    static bool IsFixed();
    /// Moves every clock ahead without frames between; the next frame is as long as any other.
    static void Jump(double seconds);
    /// Sets the date alone, as a user would in the settings of the device.
    static void SetDate(std::int64_t utcMilliseconds);
    /// For tests that must not depend on the zone of their machine; by default the device's own.
    static void SetLocalOffset(std::int64_t milliseconds);
};
