/*
 * Checks three independent helpers: a map that remembers the order of insertion, random numbers
 * with a seed, and jobs whose results arrive from worker threads.
 */
#include <gmock/gmock.h>

#include <thread>

#include "engine/base/log.h"
#include "engine/base/ordered_map.h"
#include "engine/base/random.h"
#include "engine/base/worker.h"

using testing::ElementsAre;
using testing::Pair;

TEST(OrderedMap, KeepsTheOrderOfInsertion) {
    OrderedMap<std::string, int> map{{"c", 1}, {"a", 2}, {"b", 3}};
    // The reference must stay valid while 100 entries come and go and an earlier one is erased,
    // because it is written through below.
    int& kept = map["b"];
    for (int i = 0; i < 100; ++i) map[std::to_string(i)] = i;
    for (int i = 0; i < 100; ++i) EXPECT_EQ(map.erase(std::to_string(i)), 1u);
    map["a"] = 5;
    EXPECT_EQ(map.erase("c"), 1u);
    EXPECT_EQ(map.erase("c"), 0u);
    map["c"] = 6;
    kept = 7;
    // Assigning to "a" kept its place, but "c" was erased and inserted again, so it is last.
    EXPECT_THAT(map, ElementsAre(Pair("a", 5), Pair("b", 7), Pair("c", 6)));
    EXPECT_EQ(map.At(1).first, "b");
    EXPECT_THROW(map.At(3), std::out_of_range);
    EXPECT_EQ(map.find("x"), map.end());

    const auto copy = map;
    map.clear();
    EXPECT_EQ(copy.at("c"), 6);
}

TEST(Random, StaysInItsRangeAndFollowsItsSeed) {
    EXPECT_EQ(RandomInt(5, 5), 5);
    // The upper limit of whole numbers is excluded, and an empty or reversed range gives the lower
    // one.
    EXPECT_EQ(RandomInt(5, 2), 5);
    SeedRandom(3);
    bool lowest = false, highest = false;
    for (int i = 0; i < 1000; ++i) {
        const int number = RandomInt(0, 3);
        ASSERT_TRUE(number >= 0 && number < 3);
        lowest |= number == 0, highest |= number == 2;
        ASSERT_LE(Length(RandomInDisc()), 1);
        const float share = RandomFloat(-2, 4);
        ASSERT_TRUE(share >= -2 && share <= 4);
    }
    EXPECT_TRUE(lowest && highest);
    SeedRandom(9);
    const float first = RandomFloat(0, 1);
    SeedRandom(9);
    EXPECT_EQ(RandomFloat(0, 1), first);
}

TEST(Worker, FinishesAllJobsDespiteErrors) {
    std::vector<Pending<int>> results;
    for (int i = 0; i < 50; ++i) {
        results.push_back(Pending<int>::Start([i] {
            if (i % 10 == 0) throw std::runtime_error("expected");
            return i;
        }));
    }
    for (int i = 0; i < 50; ++i) {
        while (!results[static_cast<std::size_t>(i)].IsDone()) std::this_thread::yield();
        // A job that throws still gets done, and its result is then 0. This happens for 0, 10, 20,
        // 30 and 40, hence the five logged failures.
        EXPECT_EQ(results[static_cast<std::size_t>(i)].Result(), i % 10 == 0 ? 0 : i);
    }
    StopWorkers();
    EXPECT_EQ(TakeLoggedFailures().size(), 5u);
    Pending<int>::Start([] { return 1; }).Wait();  // must return, although the job was dropped
}
