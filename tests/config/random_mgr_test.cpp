/*
 * Pins down the number sequence of the generator and the records that RandomMgr keeps of its
 * draws, including how each treats its bounds.
 */
#include "config/random_mgr.h"

#include <gmock/gmock.h>

#include "protocol/messages.h"

TEST(SimpleRandom, FollowsItsFormula) {
    SimpleRandom random(0);
    EXPECT_EQ(random.Next(), 1013904223u);
    // The product is computed in 64 bits and cut to the low 32, as the generator wraps around.
    EXPECT_EQ(random.Next(), static_cast<std::uint32_t>(1013904223ull * 1664525 + 1013904223));
    const auto before = random.Previous();
    EXPECT_EQ(random.Next(5, 5), 5u);
    EXPECT_EQ(random.Previous(), before) << "equal bounds take no number";
    for (int i = 0; i < 100; ++i) EXPECT_THAT(random.Next(7, 3), testing::AllOf(testing::Ge(3u), testing::Le(7u)));
    // The full range holds 2^32 numbers, a count that does not fit into 32 bits, so the raw number
    // must come through unchanged.
    const auto any = random.Next(0, 0xFFFFFFFF);
    EXPECT_EQ(any, random.Previous());
}

TEST(RandomMgr, RecordsDrawsWithTheirBounds) {
    using namespace GameProto;
    RandomMgr::SetSetPrevious(1989);
    RandomMgr::StartRandom();
    std::set<int> counts, others;
    for (int i = 0; i < 100; ++i) counts.insert(RandomMgr::RandMount(2, 3, RANDOM_ACTION_COLLECT));
    for (int i = 0; i < 100; ++i) {
        others.insert(RandomMgr::RandomRange(5, 5, RANDOM_ACTION_WIND_PRODUCT, RANDOM_RESULT_OBJECT_ID));
    }
    EXPECT_THAT(counts, testing::ElementsAre(2, 3));
    EXPECT_THAT(others, testing::ElementsAre(5, 6)) << "a range ends one above its bound";
    ASSERT_EQ(RandomMgr::GetResult().size(), 200u);
    const Random_data& last = RandomMgr::GetResult().back();
    EXPECT_EQ(last.random_min_value(), 5u);
    // The record keeps the bound as passed, even where the drawn number is 6.
    EXPECT_EQ(last.random_max_value(), 5u);
    EXPECT_EQ(last.random_action(), RANDOM_ACTION_WIND_PRODUCT);
    EXPECT_EQ(RandomMgr::GetResult().front().random_result(), RANDOM_RESULT_OBJECT_COUNT);
}
