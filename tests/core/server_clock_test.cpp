/*
 * Feeds replies of the time server to TimerMgr and checks the clock, the timers and the texts that
 * depend on it. Replies are passed in directly as strings of milliseconds, and ClockControl moves
 * the game's time, so no test waits or uses a network. Three time zones play a part: UTC for
 * timestamps, the server's for the ends of day, week and month, and the player's for displayed
 * dates. Most effects, such as callbacks and replaced label texts, appear only after the next
 * RunFrame.
 */
#include <gmock/gmock.h>

#include "core/text/l10n_mgr.h"
#include "core/time/add_data_time_cs.h"
#include "core/time/date_timer.h"
#include "core/time/time_util.h"
#include "core/time/timer.h"
#include "core/time/timer_mgr.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/scene/frame.h"
#include "engine/scene/object.h"
#include "engine/text/label.h"

namespace {
constexpr std::int64_t kHour = 3'600'000;

/// Frames last 100 ms; the player lives in UTC+2.
class ServerClock : public testing::Test {
protected:
    void SetUp() override {
        ClockControl::UseFixedStep(0.1, 0);
        ClockControl::SetLocalOffset(2 * kHour);
        SceneObject& root = SceneObject::Create("managers");
        root.Add<TimerMgr>();
    }
    /// Answers a request for the time. `serverTime` is given in the server's own time zone.
    static void Answer(const CalendarTime& serverTime) {
        // The server's zone is UTC+8, so 23:59:59 there is sent as 15:59:59 UTC.
        TimerMgr::RequestServerStampCallback(std::to_string(FromCalendar(serverTime) - 8 * kHour));
    }
    static CalendarTime InServerZone(std::int64_t seconds) {
        return TimeUtil::ConvertTimestampToDateTime(seconds, *TimerMgr::CurrentTimeZone());
    }
};
}  // namespace

TEST_F(ServerClock, StartsAtTheServersTimeAndContinues) {
    TimerMgr::RequestServerStampCallback("1700000000000");
    RunFrame();
    // The reply sets the clock and the one frame adds its 100 ms.
    EXPECT_EQ(TimerMgr::GetMillisecond(), 1'700'000'000'100);
    // Empty, no number, a number with a rest, and one too large for 64 bits: each logs a failure
    // and leaves the clock as it was.
    for (const char* wrong : {"", "soon", "17x", "99999999999999999999"}) TimerMgr::RequestServerStampCallback(wrong);
    EXPECT_EQ(TimerMgr::GetMillisecond(), 1'700'000'000'100);
    EXPECT_EQ(TakeLoggedFailures().size(), 4u);
}

TEST_F(ServerClock, CallsBackAfterEveryReplyUntilTheNextRequest) {
    int calls = 0;
    TimerMgr::RequestTimeStamp([&] { ++calls; });
    TimerMgr::RequestServerStampCallback("1000");
    TimerMgr::RequestServerStampCallback("2000");
    // Replies only take note of the call; the next frame makes it, once for each of the two
    // replies.
    EXPECT_EQ(calls, 0);
    RunFrame();
    EXPECT_EQ(calls, 2);
    // Enough seconds for the next regular request to be due. The first request has been answered
    // by then, so its callback is dropped.
    ClockControl::Jump(1024);
    RunFrame();  // requests the time again, without a callback
    TimerMgr::RequestServerStampCallback("3000");
    RunFrame();
    EXPECT_EQ(calls, 2);
}

TEST_F(ServerClock, TheNextSyncKeepsTheCallbackOfAWaitingLogin) {
    TimerMgr::RequestServerStampCallback("1000");
    int calls = 0;
    ClockControl::Jump(1023);
    // This request is still unanswered when the regular one becomes due two seconds later, so its
    // callback must survive and run once.
    TimerMgr::RequestTimeStamp([&] { ++calls; });
    ClockControl::Jump(2);
    RunFrame();
    TimerMgr::RequestServerStampCallback("2000");
    RunFrame();
    EXPECT_EQ(calls, 1);
}

TEST_F(ServerClock, OnlyTimersForADateFollowAClockThatIsSetBack) {
    TimerMgr::RequestServerStampCallback("1700000000000");
    std::vector<std::string> due;
    const auto note = [&due](const char* what) { return [&due, what] { due.emplace_back(what); }; };
    TimerMgr::OpenOneTimerWithSecond(10, note("countdown"));
    Timer::AddDelayFunc(10, note("delay"));
    const DelayAction removed = Timer::AddDelayFunc(10, note("removed"));
    OpenOneTimerUntil(1'700'000'010, note("date"));
    // Sets the server's clock back by exactly one hour. The countdown and the delay still have 10
    // seconds to go, while the date is now 3610 seconds away.
    TimerMgr::RequestServerStampCallback("1699996400000");
    Timer::Remove(removed);
    ClockControl::Jump(9);
    // 9.1 seconds have passed, counting the frame, so nothing is due yet.
    RunFrame();
    EXPECT_THAT(due, testing::IsEmpty());
    ClockControl::Jump(2);
    // After 11.2 seconds the countdown and the delay are over; the date needs almost another hour.
    RunFrame();
    EXPECT_THAT(due, testing::UnorderedElementsAre("countdown", "delay"));
    ClockControl::Jump(3600);
    RunFrame();
    EXPECT_EQ(due.back(), "date");

    // If the device has slept, the game's clock is behind until the server sends its time. All timers that are overdue
    // by then must end.
    TimerMgr::OpenOneTimerWithSecond(3600, note("slept"));
    // The server's clock stood at about 1700000011, so this reply moves it ahead by nearly two
    // hours, past the end of the timer of one hour.
    TimerMgr::RequestServerStampCallback("1700007200000");
    RunFrame();
    EXPECT_EQ(due.back(), "slept");
}

TEST_F(ServerClock, KnowsWhenTheDayWeekAndMonthEnd) {
    const struct {
        // The expected ends are the first moment of the next day, week and month; a week ends as
        // Monday begins. On Sunday, 29 December, day and week therefore end together, and the
        // month ends in the next year. The last case is timestamp 0 as the server's zone shows it.
        CalendarTime now, day, week, month;
    } cases[] = {
        {{2024, 5, 15, 23, 59, 59}, {2024, 5, 16}, {2024, 5, 20}, {2024, 6, 1}},  // Wednesday
        {{2024, 12, 29, 10}, {2024, 12, 30}, {2024, 12, 30}, {2025, 1, 1}},       // Sunday
        {{2024, 5, 13}, {2024, 5, 14}, {2024, 5, 20}, {2024, 6, 1}},              // Monday
        {{1970, 1, 1, 8}, {1970, 1, 2}, {1970, 1, 5}, {1970, 2, 1}},
    };
    for (const auto& each : cases) {
        Answer(each.now);
        const auto same = [](std::int64_t seconds, const CalendarTime& expected) {
            return FromCalendar(InServerZone(seconds)) == FromCalendar(expected);
        };
        EXPECT_TRUE(same(TimerMgr::EndOfDayTimestampSecond(), each.day)) << each.now.day;
        EXPECT_TRUE(same(TimerMgr::EndOfWeekTimestampSecond(), each.week)) << each.now.day;
        EXPECT_TRUE(same(TimerMgr::EndOfMonthTimestampSecond(), each.month)) << each.now.day;
    }
    Answer({2024, 5, 15, 9});
    // This function, which returns milliseconds, ends the day at midnight UTC, which is 08:00 in
    // the server's zone, and not at midnight of the server or the player.
    EXPECT_EQ(InServerZone(TimeUtil::GetTodayEndTimestamp() / 1000), ToCalendar(FromCalendar({2024, 5, 16, 8})));
}

TEST_F(ServerClock, ShowsDatesInThePlayersTimeZone) {
    EXPECT_EQ(TimerMgr::GetDateTime(0).hour, 2);
    EXPECT_EQ(TimerMgr::GetTime(TimerMgr::GetDateTime(1'700'000'000)), 1'700'000'000);
    // A tag whose value is not a number stays in the text unchanged.
    EXPECT_EQ(AddDataTimeCS::JudgingAttributesString("[time#0] - [time#3600], [time#x]"),
              "1970-01-01 02:00 - 1970-01-01 03:00, [time#x]");

    SceneObject& object = SceneObject::Create("note");
    Label& label = object.Add<Label>();
    label.SetText("at [time#0]");
    object.Add<AddDataTimeCS>();
    RunFrame();
    EXPECT_EQ(label.Text(), "at 1970-01-01 02:00");
    // The component also has to notice a text that is set after its first replacement.
    label.SetText("[time#60]");
    RunFrame();
    EXPECT_EQ(label.Text(), "1970-01-01 02:01");
}

TEST_F(ServerClock, TellsHowLongAgoSomethingWas) {
    Folders::content = SOURCE_DIR "/content";
    // The expected words come from the content folder, so it must be set before the texts are
    // loaded.
    L10NMgr::Init();
    TimerMgr::RequestServerStampCallback("1700000000000");
    // The cases sit at the borders between units. Values are rounded down: 1799 seconds are 29
    // minutes and 86399 seconds are 23 hours. A moment in the future counts as just now.
    const std::pair<int, const char*> cases[] = {{-5, "刚刚"},         {59, "刚刚"},       {60, "1分钟前"},
                                                 {1799, "29分钟前"},   {1800, "半小时前"}, {3600, "1小时前"},
                                                 {86'399, "23小时前"}, {172'800, "2天前"}};
    for (const auto& [ago, text] : cases) EXPECT_EQ(TimerMgr::GetTimeString(1'700'000'000 - ago), text) << ago;
    EXPECT_EQ(TimerMgr::GetTimeString(0), "现在");
}

// The flag leaves out the hours while they are zero. Hours are not turned into days, so 360000
// seconds give 100:00:00. The countdown form drops leading units that are zero but keeps the lower
// ones, as in 01m00s.
TEST(TimeUtil, WritesCountdowns) {
    EXPECT_EQ(TimeUtil::ConvertSecondsToDateTimeString(3599, true), "59:59");
    EXPECT_EQ(TimeUtil::ConvertSecondsToDateTimeString(3600, true), "01:00:00");
    EXPECT_EQ(TimeUtil::ConvertSecondsToDateTimeString(59, false), "00:00:59");
    EXPECT_EQ(TimeUtil::ConvertSecondsToDateTimeString(360'000, false), "100:00:00");
    EXPECT_EQ(TimeUtil::ConvertSecondsToCountDown(0), "00s");
    EXPECT_EQ(TimeUtil::ConvertSecondsToCountDown(60), "01m00s");
    EXPECT_EQ(TimeUtil::ConvertSecondsToCountDown(3661), "01h01m01s");
}
