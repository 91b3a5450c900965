/*
 * Checks that actions queued from other threads run in RunFrame() in the order of their queueing,
 * once a ThreadUtil exists in the scene. Before that they are dropped with a logged failure.
 */
#include "net/line/thread_util.h"

#include <gmock/gmock.h>

#include <thread>

#include "engine/base/log.h"
#include "engine/scene/frame.h"
#include "engine/scene/object.h"

TEST(ThreadUtil, RunsActionsOfOtherThreadsInTheNextFrame) {
    ThreadUtil::QueueActionToMainThread([] { FAIL() << "an action queued before the start must be dropped"; });
    EXPECT_EQ(TakeLoggedFailures().size(), 1u);
    SceneObject::Create("managers").Add<ThreadUtil>();

    std::string order;
    std::thread([&] {
        ThreadUtil::QueueActionToMainThread(nullptr);
        ThreadUtil::QueueActionToMainThread([&] {
            order += "one ";
            // Queued while the queue is being run, it still runs in the same frame, but after "two
            // ".
            ThreadUtil::QueueActionToMainThread([&] { order += "three "; });
        });
    }).join();
    std::thread([&] { ThreadUtil::QueueActionToMainThread([&] { order += "two "; }); }).join();
    EXPECT_EQ(order, "");
    RunFrame();
    EXPECT_EQ(order, "one two three ");

    // The exception ends the run of this frame; the action behind it stays queued for the next.
    ThreadUtil::QueueActionToMainThread([] { throw std::runtime_error("bad luck"); });
    ThreadUtil::QueueActionToMainThread([&] { order += "four"; });
    RunFrame();
    EXPECT_EQ(order, "one two three ");
    RunFrame();
    EXPECT_EQ(order, "one two three four");
    EXPECT_THAT(TakeLoggedFailures(), testing::ElementsAre(testing::HasSubstr("bad luck")));
}
