/*
 * Tests that queued actions run in order, whether they are added by a running action or by other
 * threads, and that an error leaves later actions in the queue.
 */
#include "engine/scene/queue.h"

#include <gmock/gmock.h>

#include <thread>

#include "engine/base/log.h"
#include "frames.h"

using testing::ElementsAre;

TEST(ActionQueue, RunsActionsAddedMeanwhileAndStopsAtAnError) {
    ActionQueue queue;
    std::vector<int> ran;
    queue.Add([&] {
        ran.push_back(1);
        queue.Add([&] { ran.push_back(3); });  // must not block, although the queue is running an action
    });
    queue.Add([&] {
        ran.push_back(2);
        throw std::runtime_error("broken");
    });
    EXPECT_THROW(queue.Drain(), std::runtime_error);
    EXPECT_THAT(ran, ElementsAre(1, 2));
    // The action that threw is gone from the queue, so draining goes on with the one added
    // meanwhile.
    queue.Drain();
    EXPECT_THAT(ran, ElementsAre(1, 2, 3));
    EXPECT_TRUE(queue.IsEmpty());
}

TEST(ActionQueue, KeepsTheOrderOfEachThread) {
    // Needs no lock, because the threads only add actions and the main thread runs them.
    std::vector<int> last(4, -1);
    std::vector<std::thread> threads;
    for (int thread = 0; thread < 4; ++thread) {
        threads.emplace_back([&last, thread] {
            for (int i = 0; i < 1000; ++i) {
                RunOnMainThread([&last, thread, i] {
                    EXPECT_EQ(last[thread], i - 1);
                    last[thread] = i;
                });
            }
        });
    }
    RunFrames(100);
    for (auto& thread : threads) thread.join();
    // The threads may still have been adding during the frames above; once they are joined, this
    // runs what is left.
    RunFrame();
    EXPECT_THAT(last, testing::Each(999));
}
