/*
 * Checks the calendar conversion, the frame clock, the wall clock and the stopwatch. Apart from
 * the conversion, the tests set a fixed step first, so that a frame has a known length and the
 * expected readings follow from the number of frames. Jumps, pauses and time scales are then
 * applied between frames to see which clocks follow them.
 */
#include "engine/base/clock.h"

#include <gtest/gtest.h>

#include <thread>

#include "engine/scene/life.h"
#include "frames.h"

constexpr std::int64_t kDate = 1'600'000'000'000;  // 2020-09-13 12:26:40

TEST(Clock, ConvertsToAndFromTheCalendar) {
    struct Case {
        std::int64_t milliseconds;
        CalendarTime time;
    };
    // The last number is the weekday, with Sunday as 0. Times before 1970 are rounded down: -1 is
    // the last millisecond of 1969.
    const Case kCases[] = {
        {0, {1970, 1, 1, 0, 0, 0, 0, 4}},
        {kDate + 7, {2020, 9, 13, 12, 26, 40, 7, 0}},
        {951'782'400'000, {2000, 2, 29, 0, 0, 0, 0, 2}},
        {-1, {1969, 12, 31, 23, 59, 59, 999, 3}},
    };
    for (const auto& [milliseconds, time] : kCases) {
        EXPECT_EQ(ToCalendar(milliseconds), time);
        EXPECT_EQ(FromCalendar(time), milliseconds);
    }
    // month 14 and day 0 carry over to 2022-01-31
    EXPECT_EQ(ToCalendar(FromCalendar({.year = 2021, .month = 14, .day = 0})).day, 31);
}

TEST(Clock, AFixedStepMovesEveryClock) {
    ClockControl::UseFixedStep(0.02, kDate);
    ClockControl::SetLocalOffset(3'600'000);
    Stopwatch watch;
    watch.Start();
    FrameClock::SetTimeScale(0.5f);
    // This real delay must not show in any reading below.
    std::this_thread::sleep_for(std::chrono::milliseconds(5));
    // 50 frames of 0.02 s make 1 s, or 0.5 s at half speed. A tick is 100 ns, so 1 s has
    // 10,000,000 of them.
    RunFrames(50);
    EXPECT_FLOAT_EQ(FrameClock::Seconds(), 0.01f);
    EXPECT_FLOAT_EQ(FrameClock::UnscaledSeconds(), 0.02f);
    EXPECT_DOUBLE_EQ(FrameClock::Time(), 0.5);
    EXPECT_DOUBLE_EQ(FrameClock::RealTime(), 1);
    EXPECT_EQ(FrameClock::Count(), 50);
    EXPECT_EQ(watch.Milliseconds(), 1000);
    EXPECT_EQ(watch.Ticks(), 10'000'000);
    EXPECT_EQ(WallClock::Utc(), kDate + 1000);
    EXPECT_EQ(WallClock::Local(), kDate + 1000 + 3'600'000);

    // The stopwatch and the wall clock follow a jump at once, the frame clock only in the next
    // frame: 1 + 3600 + 0.02 = 3601.02. The length of that frame leaves the jump out.
    ClockControl::Jump(3600);
    EXPECT_EQ(watch.Milliseconds(), 3'601'000);
    EXPECT_EQ(WallClock::Utc(), kDate + 3'601'000);
    RunFrame();
    EXPECT_FLOAT_EQ(FrameClock::UnscaledSeconds(), 0.02f);
    EXPECT_DOUBLE_EQ(FrameClock::RealTime(), 3601.02);

    // A new date moves the wall clock alone, or running stopwatches would jump with it.
    ClockControl::SetDate(kDate);
    EXPECT_EQ(WallClock::Utc(), kDate);
    EXPECT_EQ(watch.Milliseconds(), 3'601'020);
}

TEST(Clock, AFrameKeepsItsLengthAfterWeeks) {
    ClockControl::UseFixedStep(0.02, kDate);
    // After 30 days, or 2,592,000 s, neighbouring float values are 0.25 apart. A sum kept as float
    // would lose steps of 0.02.
    ClockControl::Jump(30 * 86'400);
    const double real = FrameClock::RealTime(), scaled = FrameClock::Time();
    RunFrame();
    EXPECT_NEAR(FrameClock::RealTime() - real, 0.02, 1e-6);
    EXPECT_NEAR(FrameClock::Time() - scaled, 0.02, 1e-6);
}

TEST(Clock, ATimeScaleAppliesFromTheNextFrame) {
    ClockControl::UseFixedStep(0.1, kDate);
    RunFrame();
    FrameClock::SetTimeScale(0);
    EXPECT_FLOAT_EQ(FrameClock::Seconds(), 0.1f);
    RunFrame();
    EXPECT_FLOAT_EQ(FrameClock::Seconds(), 0);
    EXPECT_FLOAT_EQ(FrameClock::UnscaledSeconds(), 0.1f);
}

TEST(Clock, APausedGameKeepsRunningFramesUnlessItWaits) {
    ClockControl::UseFixedStep(0.1, kDate);
    Life::AppPaused(true);
    RunFrames(3);  // frames continue, as in a minimised window
    EXPECT_FLOAT_EQ(FrameClock::Seconds(), 0.1f);
    Life::WaitForReturn();
    RunFrames(3);
    EXPECT_FLOAT_EQ(FrameClock::Seconds(), 0);
    EXPECT_FLOAT_EQ(FrameClock::UnscaledSeconds(), 0.1f);
    Life::AppPaused(false);
    RunFrames(2);
    EXPECT_FLOAT_EQ(FrameClock::Seconds(), 0.1f);

    // as on a phone, where no frame runs during a pause
    const double real = FrameClock::RealTime();
    // The long step stands for the time that passes while the app is away.
    ClockControl::UseFixedStep(20, kDate);
    Life::AppPaused(true);
    Life::AppPaused(false);
    RunFrame();
    // The first frame after a return counts as 0 s. That leaves 0.3 from the first three frames, 0
    // while waiting, 0.1 from the second of the two frames after the return, and 0 from this last
    // one.
    EXPECT_FLOAT_EQ(FrameClock::Time(), 0.4f);
    EXPECT_EQ(FrameClock::RealTime(), real) << "nothing that waits may give up at once";
}

TEST(Stopwatch, KeepsItsReadingWhileStopped) {
    ClockControl::UseFixedStep(1, kDate);
    Stopwatch watch;
    RunFrame();
    EXPECT_EQ(watch.Milliseconds(), 0);
    watch.Start();
    RunFrame();
    // A second start must not reset a running watch, so the two frames before the stop give 2000.
    watch.Start();
    RunFrame();
    watch.Stop();
    RunFrame();
    EXPECT_EQ(watch.Milliseconds(), 2000);
    watch.Start();
    RunFrame();
    EXPECT_EQ(watch.Milliseconds(), 3000);
    watch.Restart();
    EXPECT_TRUE(watch.IsRunning());
    EXPECT_EQ(watch.Milliseconds(), 0);
}
