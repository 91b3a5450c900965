#pragma once

#include <cstdint>

/// A date and time, to the millisecond.
struct CalendarTime {
    int year = 1970, month = 1, day = 1;
    int hour = 0, minute = 0, second = 0, millisecond = 0;
    int weekday = 4;  ///< 0 is Sunday

    friend bool operator==(const CalendarTime&, const CalendarTime&) = default;
};
CalendarTime ToCalendar(std::int64_t millisecondsSince1970);
/// Returns milliseconds since 1970. Ignores the weekday. Months and days may be out of range: month 13 is January of
/// the next year.
std::int64_t FromCalendar(const CalendarTime& time);

/// The date, in milliseconds since 1970, as UTC and in the device's time zone. The user can change it at any time, so
/// never measure durations with it.
class WallClock {
public:
    static std::int64_t Utc();
    static std::int64_t Local();  ///< in the device's time zone
    /// Offset of the device's time zone at the time `utc`, in milliseconds.
    static std::int64_t LocalOffset(std::int64_t utc);
};

/// Measures real time, independent of the date and the time scale.
class Stopwatch {
public:
    void Start();    ///< no effect if it is running already
    void Stop();     ///< keeps the reading
    void Reset();    ///< stops at 0
    void Restart();  ///< starts again from 0
    bool IsRunning() const { return running; }
    std::int64_t Milliseconds() const { return Ticks() / 10'000; }
    std::int64_t Ticks() const;  ///< one tick is 100 ns

private:
    std::int64_t kept = 0;
    std::int64_t startedAt = 0;
    bool running = false;
};

/// The game's time. The time scale affects steps, tasks, tweens, skeletons, clips and particles.
class FrameClock {
public:
    static float Seconds();          ///< scaled length of this frame
    static float UnscaledSeconds();  ///< real length of this frame
    static double Time();            ///< scaled time since start; a `float` would lose milliseconds within hours
    static double RealTime();        ///< unscaled time since start
    static std::int64_t Count();     ///< frames since start
    static float TimeScale();
    static void SetTimeScale(float scale);  ///< from the next frame on
    static int TargetFrameRate();
    static void SetTargetFrameRate(int framesPerSecond);

    /// Begins a frame, of length 0 if the game `isBack` from a pause. While it `isWaiting`, scaled time stands still.
    static void Advance(bool isBack, bool isWaiting);
};

/// Puts all clocks under the control of a test or a script.
class ClockControl {
public:
    /// Sets the date to `utcMilliseconds`. From then on, each frame advances all clocks, including the date, by exactly
    /// `seconds`, and they stand still between frames.
    static void UseFixedStep(double seconds, std::int64_t utcMilliseconds);
    static void UseRealTime();
    static bool IsFixed();
    /// Moves every clock ahead without running frames. The next frame has its usual length.
    static void Jump(double seconds);
    /// Sets the date alone, as a user would in the settings of the device.
    static void SetDate(std::int64_t utcMilliseconds);
    /// Replaces the offset of the device's time zone, for tests that must not depend on it.
    static void SetLocalOffset(std::int64_t milliseconds);
};
