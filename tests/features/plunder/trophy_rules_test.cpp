/*
 * Checks how many trophies a fight brings or costs, which tier a rank belongs to, and through
 * which segments the trophy slider runs. The fixture makes the table loader read the JSON files of
 * the content folder, so the expected numbers hold for those tables. Part of the input goes
 * through static fields of the model, which keep their last values after the test.
 */
#include <gmock/gmock.h>

#include "config/table_data_mgr.h"
#include "engine/base/files.h"
#include "features/plunder/arena/segment_change_ui_model.h"
#include "features/plunder/plunder_in_progress_model.h"
#include "features/plunder/settlement/segment_progress.h"

using testing::ElementsAre;

namespace {

class TrophyRules : public testing::Test {
protected:
    TrophyRules() {
        TableDataMgr::Event_LoadTable.Set(
            [](const std::string& name) { return ReadFile(SOURCE_DIR "/content/tables/" + name + ".json"); });
    }
};

TEST_F(TrophyRules, TrophiesChangeByTheExpectedResult) {
    struct Case {
        int own, enemy, stars, streak;
        bool wins, attacks;
        int change;
    };
    constexpr Case kCases[] = {
        {50, 50, 3, 2, true, true, 24 + 4}, {50, 50, 0, 2, false, true, -12}, {90, 0, 0, 0, true, false, 8},
        {0, 90, 0, 0, true, false, 12},     {9000, 0, 1, 3, true, true, 7},   {-5, 9000, 0, 0, false, true, 0},
    };
    for (const Case& each : kCases) {
        // GetCupNumber takes the stars and the streak from these fields and not from its
        // arguments, so they must be set before each call.
        PlunderInProgressModel::StarMount = each.stars;
        PlunderInProgressModel::winnings = each.streak;
        EXPECT_EQ(PlunderInProgressModel::GetCupNumber(each.own, each.enemy, each.wins, each.attacks), each.change);
    }
}

TEST_F(TrophyRules, TheTierBarRunsThroughAllPassedTiers) {
    const std::pair<int, Tier> ranks[] = {{0, {0, 1}}, {5, {0, 5}}, {6, {1, 1}}, {35, {6, 5}}, {40, {6, 5}}};
    for (const auto& [rank, tier] : ranks) EXPECT_EQ(Tier::OfRank(rank), tier) << rank;
    EXPECT_FALSE(SegmentChangeUIModel::CanPlayAnimation(-1, 99));
    EXPECT_TRUE(SegmentChangeUIModel::CanPlayAnimation(99, 100));

    // The third, fourth and fifth rank begin at 210, 330 and 460 trophies.
    using Run = SegmentSliderAnimation;
    // A run holds its start, its end and the length of the rank, all counted from the beginning of
    // the rank. Thus 250 starts at 250 - 210 = 40 of 330 - 210 = 120, and 500 ends at 500 - 460 =
    // 40.
    EXPECT_THAT(SegmentProgress::StartPlayTropyChangeAnimation(250, 500),
                ElementsAre(Run{40, 120, 120}, Run{0, 130, 130}, Run{0, 40, 140}));
    EXPECT_THAT(SegmentProgress::StartPlayTropyChangeAnimation(340, 320),
                ElementsAre(Run{10, 0, 130}, Run{0, 110, 120}));
    EXPECT_THAT(SegmentProgress::StartPlayTropyChangeAnimation(340, 335), ElementsAre(Run{10, 5, 130}));
}

}  // namespace
