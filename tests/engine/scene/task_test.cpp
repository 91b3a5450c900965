/*
 * Tests coroutines that run in pieces from frame to frame. StartTask runs a task up to its first
 * wait, and RunFrame continues the waiting ones. The tasks write to the recorders' list of hooks,
 * so TakeHeard shows how far they came in each frame. CountTasks and the `done` callbacks tell
 * whether a task has ended, and whether it ended normally.
 */
#include "engine/scene/task.h"

#include <gmock/gmock.h>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/scene/recorder.h"
#include "frames.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {
// The name is taken by value, so it is kept with the coroutine and outlives the caller's argument.
// Count("t", 2) writes t0 when started, t1 in the first frame and tdone in the second.
Task Count(std::string name, int frames) {
    for (int i = 0; i < frames; ++i) {
        heard.push_back(name + std::to_string(i));
        co_await NextFrame();
    }
    heard.push_back(name + "done");
}

struct Owner {
    SceneObject& object = SceneObject::Create("owner");
    Recorder& component = object.Add<Recorder>();
    Owner() {
        component.SetEnabled(false);  // tasks belong to the object, so a disabled component does not stop them
        // Drops the hooks from the setup, so that a test sees only what its tasks write.
        TakeHeard();
    }
};
}  // namespace

TEST(Task, RunsItsFirstPartImmediatelyAndTheRestFrameByFrame) {
    Owner owner;
    int done = 0;
    const TaskHandle handle = StartTask(owner.component, Count("t", 2), [&] { ++done; });
    EXPECT_THAT(TakeHeard(), ElementsAre("t0"));
    RunFrame();
    EXPECT_THAT(TakeHeard(), ElementsAre("t1"));
    EXPECT_EQ(done, 0);
    EXPECT_EQ(CountTasks(), 1);
    RunFrame();
    EXPECT_THAT(TakeHeard(), ElementsAre("tdone"));
    EXPECT_EQ(done, 1);
    EXPECT_FALSE(handle.IsRunning());
    EXPECT_EQ(CountTasks(), 0);
}

TEST(Task, EndsForGoodWhenItsObjectIsDeactivated) {
    Owner owner;
    int done = 0;
    const auto trace = std::make_shared<int>();
    // The pointer is a parameter and not a capture: the lambda is gone after this statement, while
    // parameters live as long as the coroutine. A use count of 1 at the end thus proves that the
    // coroutine was destroyed.
    StartTask(owner.component, [](std::shared_ptr<int>) -> Task { co_await NextFrame(); }(trace), [&] { ++done; });
    TaskHandle stopped = StartTask(owner.component, Count("s", 5), [&] { ++done; });
    // Started without a component, so deactivating the object does not end it.
    StartTask(Count("shared", 2));
    stopped.Stop();
    // Stopping a task a second time must do no harm.
    stopped.Stop();
    owner.object.SetActive(false);
    // Activating the object again before the next frame must not revive its tasks.
    owner.object.SetActive(true);
    TakeHeard();
    RunFrame();
    EXPECT_THAT(TakeHeard(), ElementsAre("shared1"));
    EXPECT_EQ(trace.use_count(), 1);
    // Neither a stopped task nor one that ended with its object calls its callback.
    EXPECT_EQ(done, 0);
}

namespace {
Task HideSelf(SceneObject* object) {
    // This ends the task that is running right now. It cannot be cut off in the middle, so it goes
    // on to its next wait and is not continued from there.
    object->SetActive(false);
    heard.push_back("still here");
    co_await NextFrame();
    heard.push_back("never");
}
}  // namespace

TEST(Task, EndsAtItsNextWaitAfterDeactivatingItsObject) {
    Owner owner;
    StartTask(owner.component, HideSelf(&owner.object));
    EXPECT_THAT(TakeHeard(), ElementsAre("still here"));
    RunFrames(3);
    EXPECT_THAT(TakeHeard(), IsEmpty());
    EXPECT_EQ(CountTasks(), 0);
}

namespace {
Task WaitForEndOfFrame() {
    co_await EndOfFrame();
    heard.push_back("end of frame " + std::to_string(FrameClock::Count()));
    // A wait that begins at the end of a frame lasts until the end of the next one.
    co_await EndOfFrame();
    heard.push_back("end of frame " + std::to_string(FrameClock::Count()));
    co_await NextFrame();
    heard.push_back("frame " + std::to_string(FrameClock::Count()));
    // This wait begins during frame 3, so it ends in the same frame.
    co_await EndOfFrame();
    heard.push_back("end of frame " + std::to_string(FrameClock::Count()));
}
}  // namespace

TEST(Task, CanWaitForTheEndOfTheFrame) {
    StartTask(WaitForEndOfFrame());
    RunFrames(4);
    EXPECT_THAT(TakeHeard(), ElementsAre("end of frame 1", "end of frame 2", "frame 3", "end of frame 3"));
}

namespace {
Task WaitScaled() {
    co_await WaitSeconds(1);
    heard.push_back("a second at frame " + std::to_string(FrameClock::Count()));
}
}  // namespace

TEST(Task, WaitsForScaledSeconds) {
    ClockControl::UseFixedStep(0.25, 0);
    // Each frame adds 0.25 * 0.5 = 0.125 scaled seconds, so one second is full after 8 frames.
    // These numbers are exact in binary, so rounding cannot shift the result.
    FrameClock::SetTimeScale(0.5f);
    StartTask(WaitScaled());
    RunFrames(10);
    EXPECT_THAT(TakeHeard(), ElementsAre("a second at frame 8"));
}

namespace {
Task Add(int* sum, int value) {
    *sum += value;
    co_return;
}
Task Fail() {
    co_await NextFrame();
    throw std::runtime_error("part failed");
}
/// Awaits many tasks that finish immediately. This must not overflow the stack.
Task UseParts(int* sum) {
    for (int i = 0; i < 100'000; ++i) co_await Add(sum, 1);
    try {
        co_await Fail();
    } catch (const std::runtime_error& error) {
        heard.push_back(error.what());
    }
    // This error is not caught, so it ends the whole task. The first frame brings the caught error
    // and starts this part; the second brings this error, which is logged, and `done` is not
    // called.
    co_await Fail();
}
}  // namespace

TEST(Task, CanAwaitPartsAndCatchTheirErrors) {
    int sum = 0, done = 0;
    StartTask(UseParts(&sum), [&] { ++done; });
    // No part has waited so far, so the whole sum is ready when StartTask returns.
    EXPECT_EQ(sum, 100'000);
    RunFrame();
    EXPECT_THAT(TakeHeard(), ElementsAre("part failed"));
    TakeLoggedFailures();
    RunFrame();
    EXPECT_THAT(TakeLoggedFailures(), ElementsAre("std::runtime_error: part failed"));
    EXPECT_EQ(done, 0);
    EXPECT_EQ(CountTasks(), 0);
}

namespace {
// Waiting for a shared pointer to this ends in the first frame after IsDone becomes true.
struct Request {
    bool done = false;
    bool IsDone() const { return done; }
};
Task WaitForOthers(TaskHandle other, std::shared_ptr<Request> request) {
    co_await other;
    heard.push_back("other ended");
    co_await request;
    heard.push_back("request done");
}
}  // namespace

TEST(Task, WaitsForTasksAndRequests) {
    // Would run for 100 frames, so within this test it can end only by being stopped. The waiting
    // task must continue then as well.
    TaskHandle other = StartTask(Count("x", 100));
    const auto request = std::make_shared<Request>();
    StartTask(WaitForOthers(other, request));
    RunFrame();
    TakeHeard();
    other.Stop();
    RunFrame();
    EXPECT_THAT(TakeHeard(), ElementsAre("other ended"));
    request->done = true;
    RunFrame();
    EXPECT_THAT(TakeHeard(), ElementsAre("request done"));
}

TEST(Task, DoesNotStartOnAnInactiveObject) {
    Owner owner;
    owner.object.SetActive(false);
    // Not even the part before the first wait is run: "t0" is not heard.
    EXPECT_FALSE(StartTask(owner.component, Count("t", 2)).IsRunning());
    EXPECT_THAT(TakeHeard(), IsEmpty());
}
