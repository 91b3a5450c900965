#include "core/timer_mgr.h"

#include <gtest/gtest.h>

#include "core/time_form_data.h"
#include "core/timer.h"
#include "engine/base/log.h"
#include "engine/scene/frame.h"
#include "engine/scene/object.h"
#include "net/thread_util.h"

namespace {
/// One frame lasts 1 ms; the server clock starts at 0.
class Timers : public testing::Test {
protected:
    void SetUp() override {
        ClockControl::UseFixedStep(0.001, 0);
        SceneObject& root = SceneObject::Create("managers");
        root.Add<TimerMgr>();
        root.Add<ThreadUtil>();
    }
    static void RunMilliseconds(int count) {
        for (int i = 0; i < count; ++i) RunFrame();
    }
};
}  // namespace

TEST_F(Timers, CallsBackOnceWithItsDataAtTheDeadline) {
    int got = 0, calls = 0;
    const int id = TimerMgr::OpenOneTimerWithSecond(
        0.02f, [&](const std::any& data) { got = std::any_cast<int>(data), ++calls; }, 7);
    RunMilliseconds(19);
    EXPECT_TRUE(TimerMgr::IsTimerOpen(id));
    EXPECT_EQ(calls, 0);
    RunFrame();
    EXPECT_EQ(got, 7);
    RunMilliseconds(50);
    EXPECT_EQ(calls, 1);
    EXPECT_FALSE(TimerMgr::IsTimerOpen(id));
}

TEST_F(Timers, CallbacksMayOpenAndCloseTimers) {
    int second = 0, opened = 0, calls = 0;
    const auto openAnother = [&] {
        ++calls;
        TimerMgr::CloseOneTimer(second);
        opened = TimerMgr::OpenOneTimerWithMillisecond(5, [&] { ++calls; });
    };
    TimerMgr::OpenOneTimerWithMillisecond(10, openAnother);
    second = TimerMgr::OpenOneTimerWithMillisecond(10, openAnother);
    RunMilliseconds(10);
    EXPECT_EQ(calls, 1) << "the first callback closed the second timer, which was due as well";
    EXPECT_TRUE(TimerMgr::IsTimerOpen(opened));
    EXPECT_EQ(opened, second + 1) << "ids count up";
    RunMilliseconds(5);
    EXPECT_EQ(calls, 2);
}
