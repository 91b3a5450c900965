/*
 * Checks the rules of the lottery, the pass and the chapters in the client's models alone, with
 * the real tables and hand-made server messages in place of a running game. The models are static
 * and keep their values between tests, so each test loads the state that it needs first.
 */
#include <gmock/gmock.h>

#include "config/rows/activity_rows.h"
#include "config/rows/chapter_rows.h"
#include "config/table_data_mgr.h"
#include "core/resources/res_mgr.h"
#include "core/resources/table_data_event_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/base/files.h"
#include "engine/scene/object.h"
#include "features/festival/major_festival_glory_model.h"
#include "features/festival/major_festivals_chapter_model.h"
#include "features/festival/major_festivals_lottery_model.h"
#include "features/festival/major_festivals_model.h"
#include "features/plunder/daily_stages/plunder_daily_reward_item.h"
#include "protocol/messages.h"

namespace {

using Pass = MajorFestivalGloryModel;
using Lottery = MajorFestivalsLotteryModel;
using Chapters = MajorFestivalsChapterModel;

class GloryRules : public testing::Test {
    // The content folder is set before ResMgr::Init, so that the tables can be found there.
    void SetUp() override {
        Folders::content = SOURCE_DIR "/content";
        ResMgr::Init();
        TableDataEventMgr::BindAllEvent();
        SceneObject::Create("timers").Add<TimerMgr>();
    }
};

TEST_F(GloryRules, ADrawReachesOneLuckStageAtMostAndTheStagesStartOver) {
    const auto row = TableDataMgr::GetSingleLotteryData(1);  // its luck stages need 10, 25, 40 and 60 points
    const struct {
        unsigned luck, stage;
        int added, luckAfter, stageAfter;
    } cases[] = {{8, 0, 1, 9, 0}, {9, 0, 1, 10, 1}, {5, 0, 40, 45, 1}, {55, 3, 8, 3, 0}, {5, 99, 1, 6, 99}};
    for (const auto& c : cases) {
        GameProto::Large_festival_event_data data;
        data.set_lottery_ticket_count(3);
        data.set_play_lottery_count(c.luck);
        data.set_lottery_stage_reward_index(c.stage);
        Lottery::InitData(data);
        Lottery::Lottery(1, c.added, *row);
        EXPECT_EQ(Lottery::LotteryCount(), c.luckAfter) << c.luck;
        EXPECT_EQ(Lottery::StageReceivedCount(), c.stageAfter) << c.luck;
        // Each draw costs the one ticket passed as the first argument: 3 - 1 = 2.
        EXPECT_EQ(Lottery::TicketMount(), 2);
    }
}

TEST_F(GloryRules, FreeTicketsCountByTheUtcDay) {
    constexpr std::int64_t kMidnight = 20'000LL * 86'400;
    // The clock takes milliseconds, here five seconds past midnight, while the message below
    // carries seconds.
    TimerMgr::MServerTimestampLong((kMidnight + 5) * 1000);
    // Three tickets found at midnight belong to today and leave 10 - 3 = 7. Found one second
    // earlier, they belong to yesterday and all 10 are left.
    for (const auto& [foundAt, left] : {std::pair{kMidnight, 7}, {kMidnight - 1, 10}}) {
        GameProto::Get_glory_medal_limit_info limit;
        limit.set_first_update_time(foundAt);
        limit.set_get_count(3);
        Lottery::RefreshTicketGetTime(&limit);
        EXPECT_EQ(Lottery::RemainMount(), left);
    }
}

TEST_F(GloryRules, ThePassShowsRowsOfThreeRewardsWithTheServersStates) {
    using enum PlunderRewardState;
    GameProto::Reward_get_record claimed;
    claimed.set_normal_index(4);
    Pass::LoadGameDataFromServer(5, GameProto::NOT_HAS_GLORY_MEDAL, claimed);
    // The cells of level 5: two free rewards, three that need the glory medal, and an empty one.
    std::vector<MajorGloryRewardData> fifth;
    for (const auto& cell : Pass::showRewardList()) {
        // The condition groups as (glory or above 5) first. Without the medal every glory cell is
        // locked, while free cells are claimed up to level 4, waiting at 5 and locked above.
        EXPECT_EQ(cell.state, cell.gloryReward || cell.day > 5 ? lOCK : cell.day == 5 ? WAIT_RECEIVE : RECEIVE);
        if (cell.day == 5) fifth.push_back(cell);
        if (cell.day == 75) EXPECT_FALSE(cell.showLine);
    }
    ASSERT_EQ(fifth.size(), 6u);
    // Six cells make two rows of three. The first row carries the level's number and the second
    // the line that closes the level.
    EXPECT_TRUE(fifth[0].showDay && !fifth[0].showLine && !fifth[3].showDay && fifth[3].showLine);
    EXPECT_NE(fifth[4].rewardID, 0);
    EXPECT_EQ(fifth[5].rewardID, 0);
    EXPECT_EQ(Pass::GetCurrentSpecialReward(5)->id, 110);
    // Level 80 lies beyond the last level, 75, and must still yield a reward instead of null.
    EXPECT_EQ(Pass::GetCurrentSpecialReward(80)->id, 175);
}

TEST_F(GloryRules, EveryMonthHasItsTableRowsEvenInAGameLeftRunning) {
    for (int month = 1; month <= 12; ++month) {
        MajorFestivalsModel::SetGloryMonth(month);
        // Chapter ids hold the month in the hundreds: March runs from 10301 to 10303, so 10302
        // follows the first and nothing follows the third.
        Chapters::LoadGameDataFromServer(10001 + month * 100, {}, {});
        ASSERT_TRUE(Chapters::CurrentLevelData() && Chapters::NextLevelData()) << month;
        EXPECT_EQ(Chapters::NextLevelData()->id, 10002 + month * 100);
        Chapters::SetCurrentChapterIndex(10003 + month * 100);
        EXPECT_FALSE(Chapters::NextLevelData());
        EXPECT_TRUE(TableDataMgr::GetSingleLotteryData(month));
        Pass::InitializeTableData();
        EXPECT_EQ(Pass::showRewardList().back().day, 75);
    }
}

}  // namespace
