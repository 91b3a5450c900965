/*
 * Checks when timers of TimerMgr and delays of Timer call back, and what happens if they are
 * closed, cleared, paused or extended, also from within a callback. With frames of 1 ms, the
 * number of frames run equals the milliseconds passed, so a test can stop one frame before a
 * deadline and look. Most tests open timers with the shared counting callback, run frames and
 * compare the number of calls. Errors are logged rather than thrown, and the tests collect them
 * with TakeLoggedFailures.
 */
#include "core/time/timer_mgr.h"

#include <gmock/gmock.h>

#include "core/time/date_timer.h"
#include "core/time/time_form_data.h"
#include "core/time/timer.h"
#include "engine/base/log.h"
#include "engine/scene/frame.h"
#include "engine/scene/object.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {
/// One frame lasts 1 ms; the server clock starts at 0.
class Timers : public testing::Test {
protected:
    void SetUp() override {
        ClockControl::UseFixedStep(0.001, 0);
        SceneObject& root = SceneObject::Create("managers");
        root.Add<TimerMgr>();
    }
    static void RunMilliseconds(int count) {
        for (int i = 0; i < count; ++i) RunFrame();
    }
    // Returns the new timer's id, or 0 if the time is refused.
    static int Open(int milliseconds, TimerCallBack callBack = nullptr, bool loop = false) {
        return TimerMgr::OpenOneTimerWithMillisecond(milliseconds, std::move(callBack), {}, loop);
    }
    int calls = 0;
    // Can be handed to several timers at once; all of them raise the same counter.
    const TimerCallBack count = [this] { ++calls; };
};
}  // namespace

TEST_F(Timers, CallBackOnceAtTheDeadlineWithTheirData) {
    int got = 0;
    const int id = TimerMgr::OpenOneTimerWithSecond(
        0.02f, [&](const std::any& data) { got = std::any_cast<int>(data), ++calls; }, 7);
    // 0.02 seconds are 20 frames: after 19 the timer is still open, and the next one calls back
    // with the 7 that was given as data.
    RunMilliseconds(19);
    EXPECT_TRUE(TimerMgr::IsTimerOpen(id));
    EXPECT_EQ(calls, 0);
    RunFrame();
    EXPECT_EQ(got, 7);
    RunMilliseconds(50);
    EXPECT_EQ(calls, 1);
    EXPECT_FALSE(TimerMgr::IsTimerOpen(id));
}

TEST_F(Timers, ReturnTheLargestNumberForATimeBeyondIt) {
    // In milliseconds this time exceeds even 64 bits, so the result must stop at the largest int
    // instead of wrapping around.
    const int id = TimerMgr::OpenOneTimerWithSecond(9e18f, count);
    EXPECT_EQ(TimerMgr::GetRemainTimeToInt(id), std::numeric_limits<int>::max());
}

TEST_F(Timers, RefuseATimeOfZeroOrLess) {
    const int before = Open(1);
    EXPECT_EQ(TimerMgr::OpenOneTimerWithSecond(0, count), 0);
    EXPECT_EQ(Open(-5, count), 0);
    EXPECT_THAT(TakeLoggedFailures(),
                ElementsAre(HasSubstr("计时器的计时时间存在问题：0"), HasSubstr("计时器的计时时间存在问题：-5")));
    EXPECT_EQ(Open(1), before + 1) << "a refused timer takes no id";
    // 0.0004 seconds are 0.4 ms, which leaves no whole millisecond to wait for.
    EXPECT_FALSE(TimerMgr::IsTimerOpen(TimerMgr::OpenOneTimerWithSecond(0.0004f, count)));
    RunMilliseconds(3);
    EXPECT_EQ(calls, 0) << "less than a millisecond never runs";
}

TEST_F(Timers, CallbacksMayOpenAndCloseTimers) {
    int second = 0, opened = 0;
    // Reads `second` by reference, because that id is known only after the first timer has been
    // opened with this callback.
    const auto openAnother = [&] {
        ++calls;
        TimerMgr::CloseOneTimer(second);
        opened = Open(5, count);
    };
    Open(10, openAnother);
    second = Open(10, openAnother);
    // Both timers are due in the same frame. The update must therefore check, before each call,
    // whether an earlier callback has closed the timer.
    RunMilliseconds(10);
    EXPECT_EQ(calls, 1) << "the first callback closed the second timer, which was due as well";
    EXPECT_TRUE(TimerMgr::IsTimerOpen(opened));
    EXPECT_EQ(opened, second + 1) << "ids count up";
    RunMilliseconds(5);
    EXPECT_EQ(calls, 2);
}

TEST_F(Timers, RunDespiteAnErrorInAnotherCallback) {
    // The exception ends at the timer that threw it. The other timer is due in the same frame and
    // still runs.
    Open(1, [] { throw std::runtime_error("bad luck"); });
    Open(1, count);
    RunMilliseconds(5);
    EXPECT_EQ(calls, 1);
    EXPECT_THAT(TakeLoggedFailures(), ElementsAre(HasSubstr("bad luck")));
}

TEST_F(Timers, CloseImmediatelyButKnowTheirTimeUntilTheNextFrame) {
    const int id = Open(10, count);
    TimerMgr::CloseOneTimer(id);
    EXPECT_FALSE(TimerMgr::IsTimerOpen(id));
    // A closed timer no longer counts as open, but its entry stays until the next frame, so its
    // full 10 ms can still be read.
    EXPECT_EQ(TimerMgr::GetRemainTimeToLong(id), 10);
    RunFrame();
    // Closing an id that is gone or never existed is silent, whereas asking for its remaining time
    // logs a failure and returns 0.
    TimerMgr::CloseOneTimer(id);
    TimerMgr::CloseOneTimer(-1);
    EXPECT_TRUE(TakeLoggedFailures().empty());
    EXPECT_EQ(TimerMgr::GetRemainTimeToInt(id), 0);
    EXPECT_THAT(TakeLoggedFailures(), ElementsAre(HasSubstr("计时器已经结束，还在获取剩余时间")));
    RunMilliseconds(20);
    EXPECT_EQ(calls, 0);
}

TEST_F(Timers, LoopUntilTheirCallbackClosesThem) {
    // Declared ahead of the timer, because the callback closes the timer through this variable. It
    // is assigned before the first frame can call back.
    int id = 0;
    id = Open(
        10,
        [&] {
            if (++calls == 3) TimerMgr::CloseOneTimer(id);
        },
        true);
    // Ten rounds would fit into this time; the third, after 30 ms, is the last.
    RunMilliseconds(100);
    EXPECT_EQ(calls, 3);
}

TEST_F(Timers, MayAllBeClearedFromAnyCallback) {
    // The callback removes its own timer while the update is going through them, and the second
    // timer, due in the same frame, must not run any more. The second half repeats this with a
    // timer that does not loop and one that is due later.
    const int looping = Open(5, &TimerMgr::ClearAllTimer, true);
    Open(5, count);
    RunMilliseconds(20);
    EXPECT_FALSE(TimerMgr::IsTimerOpen(looping));
    Open(5, &TimerMgr::ClearAllTimer);
    Open(5, count);
    Open(50, count);
    RunMilliseconds(100);
    EXPECT_EQ(calls, 0);
}

TEST_F(Timers, CloseWithTheirOwner) {
    OwnedTimer timer = Open(5, count);
    // Assigning a new id closes the timer held before, so the first one never calls back.
    timer = Open(10, [&] {
        ++calls;
        // Here the handle is replaced while its own timer is calling back.
        timer = Open(5, count);
    });
    {
        // Closes its timer at the end of the block, before any frame has run.
        const OwnedTimer forgotten = Open(5, count);
    }
    RunMilliseconds(10);
    EXPECT_EQ(calls, 1);
    RunMilliseconds(5);
    EXPECT_EQ(calls, 2) << "a callback may replace its own timer";
    timer = Open(5, count);
    TimerMgr::ClearAllTimer();
    const int next = Open(5, count);
    // The handle still holds an id from before the clearing. Closing it must not hit the new
    // timer, so ids may not start again after ClearAllTimer.
    timer = {};
    EXPECT_TRUE(TimerMgr::IsTimerOpen(next));
}

TEST_F(Timers, CanBeExtendedResetAndPaused) {
    const int id = Open(10, count);
    TimerMgr::AppendTime(id, 0.005f);
    EXPECT_EQ(TimerMgr::GetRemainTimeToLong(id), 15);
    RunMilliseconds(5);
    // Starts the original 10 ms anew; the 5 ms that were appended are gone.
    TimerMgr::Reset(id);
    EXPECT_EQ(TimerMgr::GetRemainTimeToLong(id), 10);
    TimerMgr::TimerPause(id);
    RunMilliseconds(30);
    EXPECT_EQ(calls, 0);
    // 10 ms minus the 30 that passed is -20. The pause only holds back the callback, which
    // therefore runs in the first frame after TimerContinue.
    EXPECT_LT(TimerMgr::GetRemainTimeToLong(id), 0) << "the time keeps running during the pause";
    TimerMgr::TimerContinue(id);
    RunFrame();
    EXPECT_EQ(calls, 1);
}

TEST_F(Timers, AreExtendedByAPauseEvenIfItWasRequestedTwice) {
    const int id = Open(10, count);
    TimerMgr::Pause();
    RunMilliseconds(30);
    // A second request must not move the start of the pause, or only 30 of the 60 ms would be
    // added on resuming. A second Resume adds nothing either.
    TimerMgr::Pause();
    RunMilliseconds(30);
    TimerMgr::Resume();
    EXPECT_EQ(TimerMgr::GetRemainTimeToLong(id), 10);
    TimerMgr::Resume();
    EXPECT_EQ(TimerMgr::GetRemainTimeToLong(id), 10);
    RunMilliseconds(9);
    EXPECT_EQ(calls, 0);
    RunFrame();
    EXPECT_EQ(calls, 1);
}

TEST_F(Timers, ForADateAreNotExtendedByAPause) {
    TimerMgr::MServerTimestampLong(5000);
    // One takes a date in seconds, the other a duration in milliseconds. On a server clock of 5000
    // ms, second 6 is 1000 ms away, so both start with the same time left.
    const int date = OpenOneTimerUntil(6, count), countdown = Open(1000, count);
    EXPECT_EQ(OpenOneTimerUntil(5, count), 0) << "this moment has already passed";
    TimeFormData form{.overTimeStamp = 7000};
    form.StartTiming(nullptr);
    TimerMgr::Pause();
    RunMilliseconds(600);
    TimerMgr::Resume();
    // The pause of 600 ms counts for both dates, 1000 - 600 and 2000 - 600, but not for the
    // countdown, which keeps its full 1000.
    EXPECT_EQ(TimerMgr::GetRemainTimeToLong(date), 400);
    EXPECT_EQ(TimerMgr::GetRemainTimeToLong(form.needTimer), 1400);
    EXPECT_EQ(TimerMgr::GetRemainTimeToLong(countdown), 1000);
    TimerMgr::Pause();
    RunMilliseconds(600);
    // The date passes during this second pause, but its callback waits for the frame after Resume.
    EXPECT_EQ(calls, 0);
    TimerMgr::Resume();
    RunFrame();
    EXPECT_EQ(calls, 1);
}

TEST_F(Timers, CountDownToAFixedMoment) {
    TimeFormData countdown;
    countdown.Init(-1);
    // A negative duration still leaves half a second.
    EXPECT_EQ(countdown.RemainTime(), 0.5f);
    countdown.overTimeStamp = TimerMgr::GetMillisecond() - 1000;
    EXPECT_TRUE(countdown.TimeArrive());
    countdown.StartTiming(count);
    // The call does not come from within StartTiming, even though the moment has passed; it comes
    // with a later frame.
    EXPECT_EQ(calls, 0);
    RunMilliseconds(100);
    EXPECT_EQ(calls, 1) << "a timer for a past moment still calls back";
    countdown.StopTiming();
    EXPECT_FALSE(countdown.IsOpen());
}

TEST_F(Timers, DelaysRunInOrderAndNeverInTheUpdateThatAddedThem) {
    std::string order;
    Timer::AddDelayFunc(0.01f, [&] { order += "late "; });
    Timer::AddDelayFunc(0.005f, [&] {
        order += "first ";
        // Even a negative delay waits for the next update. So "done" follows at once, then
        // "second", which is due in the current update, and only then "nested".
        Timer::AddDelayFunc(-1, [&] { order += "nested "; });
        order += "done ";
    });
    Timer::AddDelayFunc(0.005f, [&] { order += "second "; });
    Timer::Remove(Timer::AddDelayFunc(0.005f, [&] { order += "removed "; }));
    RunMilliseconds(5);
    EXPECT_EQ(order, "") << "a delay ends only after its time has passed";
    RunMilliseconds(15);
    EXPECT_EQ(order, "first done second nested late ");
}

TEST_F(Timers, ADelayCanRemoveAnotherDelayThatIsAlsoDue) {
    DelayAction second;
    // Captured by reference, because the second delay does not exist yet. Both are due in the same
    // update, so the removal must count while that update is still running.
    Timer::AddDelayFunc(0.001f, [&] { Timer::Remove(second); });
    second = Timer::AddDelayFunc(0.001f, [this] { ++calls; });
    RunMilliseconds(10);
    EXPECT_EQ(calls, 0);
}
