/*
 * Checks how chapters are unlocked, priced, paused, won, saved and rewarded. The models are
 * reached through static calls, so a test prepares shared state, triggers one event and reads the
 * same state back. The usual order is a login, which provides the chapter records, then the
 * current chapter index, which the model's calls for the current chapter depend on, then a board
 * if the rule needs one. Time passes only as far as a test moves it, with RunSeconds, Skip or the
 * chapter's own timer. Messages to the server are taken from a queue and counted.
 */
#include <gmock/gmock.h>

#include "config/rows/chapter_rows.h"
#include "config/rows/loot_rows.h"
#include "config/rows/map_rows.h"
#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/const_value_mgr.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/device/preferences.h"
#include "engine/scene/task.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "features/chapters/chapter_chest_model.h"
#include "features/chapters/chapter_flow.h"
#include "features/chapters/chapter_model.h"
#include "features/chapters/settlement/chapter_billing_page_ui_ctrl.h"
#include "features/chapters/settlement/chapter_billing_panels.h"
#include "features/chapters/settlement/chapter_billing_select_reward_interface.h"
#include "features/chapters/settlement/chapter_reward_cards.h"
#include "features/tasks/task_model.h"
#include "game/alliance_task.h"
#include "map/board/map_index.h"
#include "map/board_scene.h"
#include "map/merge/trophy_ball_mgr.h"
#include "protocol/messages.h"
#include "storage/local_cache.h"
#include "storage/player_profile.h"
#include "ui/windows/ui_mgr.h"
#include "windows/window_scene.h"

using enum ChapterState;
using testing::ElementsAre;

namespace {

struct ChapterRules : testing::Test, BoardScene {
    // Logs in without any chapter progress from the server, so that the records exist before a
    // test body touches them.
    ChapterRules() { LogIn({}); }

    static void LogIn(const GameProto::Game_data& data) { ChapterModel::LoadDataFromServer(data.chapter_data()); }
    // Dereferences the result unchecked, so the chapter must have a record. It returns a reference
    // because the tests change records in place; they call it again after a login instead of
    // holding on to the reference.
    static LocalChapterInfo& Record(int chapter) { return *ChapterModel::FindChapterInfo(chapter); }
    // The final 1 is a fixed suffix and not part of the chapter: user 7 and chapter 3 give
    // "KeyOrdinaryChapter7CacheData31".
    static std::string Key(int chapter) {
        return Format("KeyOrdinaryChapter{0}CacheData{1}1", PlayerModel::Data().UserID(), chapter);
    }
    // The timer has to be set first, because the change to ChapterSuccess records the win together
    // with the time that the timer shows.
    static void Win(int seconds) {
        ChapterModel::SetTimerCount(seconds);
        ChapterModel::SetChapterStatus(ChapterSuccess);
    }
    // The index is set before the board is loaded, so that the board belongs to this chapter. The
    // object 60601 in column 1, row 2 is what the save tests look for later.
    static void EnterChapter(int chapter) {
        MapIndex::CurrentChapterIndex = chapter;
        Load(TestMap::Lawn(3, 3).With({1, 2}, 60601), GameState::LevelModel);
    }
};

TEST_F(ChapterRules, TheTotalOfStarsIsTheSumOfAllChapters) {
    int stars = 0;
    for (const auto& row : ChapterModel::ChapterTableDataList()) {
        MapIndex::CurrentChapterIndex = row->id;
        // A reference, because the loop below has to raise the stored count: IsChallengeChaper
        // reads it and turns false once all stages are won. Ordinary chapters skip the loop and
        // add only their tasks.
        int& stagesWon = Record(row->id).str_count;
        while (ChapterModel::IsChallengeChaper()) ++stagesWon;
        stars += stagesWon + static_cast<int>(row->taskList.size());
    }
    EXPECT_EQ(ChapterModel::ChapterTotalStartCount(), stars);
}

TEST_F(ChapterRules, PassedChaptersUnlockOthersWithoutRequiringTheChallenge) {
    // In each row, cleared equals firstLocked minus 2, so it is no plain count of passes. With
    // chapters 1 to 4 passed, chapter 5 is open but not required, so chapter 6 opens too: the
    // first locked one is 7 and the clearance is 5, although only four chapters were passed.
    const struct {
        std::vector<int> passed;
        int firstLocked, cleared;
    } cases[] = {{{}, 2, 0},
                 {{1}, 3, 1},
                 {{1, 2, 3}, 5, 3},
                 {{1, 2, 3, 4}, 7, 5},
                 {{1, 2, 3, 4, 6}, 8, 6},
                 {{1, 2, 3, 4, 6, 7, 8, 9, 10, 11, 12}, 13, 11}};
    for (const auto& [passed, firstLocked, cleared] : cases) {
        LogIn({});
        for (const int chapter : passed) Record(chapter).pass_count = 1;
        EXPECT_EQ(ChapterModel::LockedChaterStartIndex(), firstLocked);
        EXPECT_EQ(ChapterModel::MaximumClearanceCount(), cleared);
        // The last chapter is 12, so 13 stands for "nothing is locked".
        EXPECT_EQ(ChapterModel::IsAllUnlock(), firstLocked == 13);
    }
    // Without records there is no chapter to name, which gives -1 and not 13.
    ChapterModel::ChapterDBDataDict().clear();
    EXPECT_EQ(ChapterModel::LockedChaterStartIndex(), -1);
}

TEST_F(ChapterRules, OtherMapsAreNoChapters) {
    // 0 and 13 are the direct neighbours of the valid range 1 to 12; the others lie far outside.
    for (const int index : {0, 13, 900, 4000, 5000}) {
        MapIndex::CurrentChapterIndex = index;
        EXPECT_FALSE(ChapterModel::CurrentLevelData() || ChapterModel::IsChallengeChaper() || ChapterModel::IsCache() ||
                     ChapterModel::PriorityLoadChapter() || ChapterModel::SetLevelInfoForDB());
    }
}

TEST_F(ChapterRules, PricesRiseUpToTheirCapsAndLimitsFollowTheStage) {
    // The caps come from these constants, so they must be loaded before a price is asked for.
    ConstValueMgr::Response_InitializeConstValue();
    MapIndex::CurrentChapterIndex = 5;
    std::vector<int> energy, gems, limits;
    for (const int count : {0, 1, 2, 9}) {
        // One number drives all three counters: earlier runs for the energy, bought time for the
        // gems and stages won for the time limit.
        Record(5).continuous_cache_count = Record(5).add_time_count = Record(5).str_count = count;
        energy.push_back(ChapterModel::CurrentChapterNeedAp());
        gems.push_back(ChapterModel::CurrentChapterAddTimePrice());
        // The 0 is put in by the test itself for a challenge that has no stage left, as with 9
        // stages won.
        limits.push_back(ChapterModel::IsChallengeChaper() ? ChapterModel::TotalTimeCount() : 0);
    }
    // Energy starts at 5 and grows by 1 per run, so a count of 9 would give 14 but stops at 10.
    // Gems grow by 20 from 20, so 9 would give 200 but stops at 100.
    EXPECT_THAT(energy, ElementsAre(5, 6, 7, 10));
    EXPECT_THAT(gems, ElementsAre(20, 40, 60, 100));
    EXPECT_THAT(limits, ElementsAre(90, 45, 25, 0));
    for (const auto& row : ChapterModel::ChapterTableDataList()) EXPECT_LE(row->needAP, ConstValueMgr::ChapterMaxAp());
}

TEST_F(ChapterRules, ClosingAPanelRestoresTheInterruptedState) {
    using enum ChapterSignal;
    // A second Cover must not overwrite the remembered state. A banner or countdown that ends
    // under a panel leaves the pause alone but moves on the state that Uncover returns to:
    // ChapterRun becomes ChallengeCountDown, and ChallengeCountDown becomes ChapterStart. Chapters
    // that have ended ignore the signals.
    const struct {
        ChapterState from;
        std::vector<ChapterSignal> signals;
        ChapterState to;
    } cases[] = {
        {InChapterScene, {Cover, Uncover}, ChapterRun},
        {ChallengeCountDown, {Cover, Cover, Uncover}, ChallengeCountDown},
        {ChapterRun, {Cover, BannerOver}, ChapterPause},
        {ChapterRun, {Cover, BannerOver, Uncover}, ChallengeCountDown},
        {ChallengeCountDown, {Cover, CountDownOver, Uncover}, ChapterStart},
        {ChallengeCountDown, {Cover, Uncover, GiveUp}, ChapterFailed},
        {ChapterSuccess, {Cover, Uncover, GiveUp, BannerOver}, ChapterSuccess},
        {ChapterScelet, {Uncover, CountDownOver}, ChapterScelet},
    };
    for (const auto& [from, signals, to] : cases) {
        // The third case ends while still covered, so the next one relies on this call to start
        // afresh.
        ChapterModel::SetChapterStatus(from);
        for (const ChapterSignal signal : signals) ChapterFlow::Take(signal);
        EXPECT_EQ(ChapterModel::ChapterStatus(), to) << static_cast<int>(from);
    }
}

TEST_F(ChapterRules, AGoalReachedInAPauseWinsOnceAfterThePause) {
    constexpr int kGoal = 60603;
    EnterChapter(1);
    ChapterModel::SetChapterStatus(ChapterRun);
    ChapterFlow::Take(ChapterSignal::Cover);
    // Far above the 10 gold expected below, so that the ceiling cannot be what limits the sum.
    PlayerModel::Data().SetGoldCeiling(100);
    MapMgr::AddMapObjectOnGrid({0, 0}, kGoal);
    // Completes a task during the pause. Its reward has to be paid without a tap, since the panel
    // covers the board.
    TaskModel::RecordOperateWithTaskTag(TaskType::Merge, 60602, 1);
    RunSeconds(1);
    EXPECT_EQ(ChapterModel::ChapterStatus(), ChapterPause);
    EXPECT_EQ(PlayerModel::Data().CurrentGold(), 10) << "the player can no longer tap the task's reward";

    ChapterFlow::Take(ChapterSignal::Uncover);
    // Giving up comes too late here: the goal was reached during the pause, so Uncover has already
    // led to the win.
    ChapterFlow::Take(ChapterSignal::GiveUp);
    // A second goal object and another pause try to trigger the win again. One pass and one
    // message show that it was counted once.
    MapMgr::AddMapObjectOnGrid({2, 0}, kGoal);
    ChapterFlow::Take(ChapterSignal::Cover);
    RunSeconds(1);
    ChapterFlow::Take(ChapterSignal::Uncover);
    EXPECT_EQ(ChapterModel::ChapterStatus(), ChapterSuccess);
    EXPECT_EQ(Record(1).pass_count, 1);
    EXPECT_THAT(TakeSent<GameProto::Finish_level_event>(CmdProto::FinishLevel), testing::SizeIs(1));
}

TEST_F(ChapterRules, AWinWaitsForSparksAndCollectsTheCoins) {
    constexpr int kCrystal = 10101, kCoins = 10201;
    MapIndex::CurrentChapterIndex = 1;
    // The digit 1 marks dead land, so the coins at column 0, row 2 lie on a cell that is not cured
    // and must be left out.
    Load(TestMap({"..1", "...", "1.."}).With({0, 0}, kCrystal).With({0, 2}, kCoins), GameState::LevelModel);
    ChapterModel::SetChapterStatus(ChapterRun);
    PlayerModel::Data().SetGoldCeiling(100);
    for (const Point cell : {Point(1, 0), {1, 1}}) Put(cell, kCoins);
    TrophyBallMgr::AddTrophyBall(Point(2, 2), kCoins);

    // Releases a spark that is still flying when the goal object lands on the next line, which is
    // why the win is held back at first.
    At(0, 0)->ClickOutPut();
    Put({2, 2}, ChapterModel::CurrentLevelData()->finishCondition);
    RunSeconds(0.4);
    EXPECT_EQ(ChapterModel::ChapterStatus(), ChapterRun) << "the spark may still complete a task";
    RunSeconds(3);
    EXPECT_EQ(ChapterModel::ChapterStatus(), ChapterSuccess);
    // Three coins count at 10 gold each: the two put on free cells and the one that was still in a
    // trophy ball.
    EXPECT_EQ(PlayerModel::Data().CurrentGold(), 30) << "all but those on dead land";
}

TEST_F(ChapterRules, WinsKeepTheShortestTimeAndEarnStageChests) {
    EnterChapter(1);
    const auto& allianceTask = BeginAllianceTask(TaskType::AnyChapterPass, 50);
    std::vector<int> passesWithAChest;
    for (int pass = 1; pass <= 33; ++pass) {
        // Only the second pass is fast, so the slower ones after it would show if a worse time
        // replaced the best one.
        Win(pass == 2 ? 60 : 80);
        // Taking the messages also removes them. Otherwise every pass after the third would seem
        // to earn a chest.
        if (!TakeSent<GameProto::Update_floating_event>(CmdProto::GameSerUpdateFloating).empty()) {
            passesWithAChest.push_back(pass);
        }
    }
    // The chests cost 3, 5, 7 and 9 wins, and the last cost repeats: 3, 3+5=8, 8+7=15, 15+9=24,
    // 24+9=33. The stage therefore stays at 4 after the fifth chest.
    EXPECT_THAT(passesWithAChest, ElementsAre(3, 8, 15, 24, 33));
    EXPECT_EQ(Record(1).chest_stage, 4);
    EXPECT_EQ(Record(1).fastest_pass_time, 60);
    EXPECT_EQ(allianceTask.CurrentCount(), 33) << "the alliance's task counts every win";
}

TEST_F(ChapterRules, TheClosingOfAWonChapterCuresTheRestForPointsAndTurnsBonesIntoFlowers) {
    constexpr int kBones = 71311, kFlower = 20103;
    MapIndex::CurrentChapterIndex = 1;
    Load(TestMap({"...", ".11", "..."}).With({0, 0}, kBones), GameState::LevelModel);
    ChapterModel::ResetChapterScore(0);
    bool isOver = false;
    // The callback writes to a local variable, so the task has to end within the seconds run
    // below.
    StartTask(ChapterModel::ChapterScenePurificationAllDead([&] { isOver = true; }));
    RunSeconds(8);
    EXPECT_TRUE(isOver);
    EXPECT_TRUE(MapMgr::GetMapGridData(1, 1)->IsCured() && MapMgr::GetMapGridData(2, 1)->IsCured());
    // Two cells of dead land type 1 are cured, and the score started at 0, so it is exactly twice
    // the experience of that type.
    EXPECT_EQ(ChapterModel::ChapterScore(), 2 * TableDataMgr::GetSingleDeadLandData(1)->exp);
    ASSERT_TRUE(At(0, 0));
    EXPECT_EQ(At(0, 0)->Id(), kFlower);
}

TEST_F(ChapterRules, ASaveKeepsTheRunUnlessItHasEnded) {
    EnterChapter(2);
    // The order of the rows matters. None decides nothing and keeps what the row before it saved,
    // so it is tried once after a running chapter and once after a failed one.
    const std::pair<ChapterState, int> cases[] = {{ChallengeCountDown, Cache_InProgress},
                                                  {None, Cache_InProgress},
                                                  {ChapterFailed, Cache_NO},
                                                  {None, Cache_NO},
                                                  {ChapterStart, Cache_InProgress},
                                                  {ChapterScelet, Cache_NO},
                                                  {ChapterPause, Cache_InProgress}};
    for (const auto& [state, saved] : cases) {
        ChapterModel::SetChapterStatus(state);
        LocalCache::SaveChapterData(true);
        EXPECT_EQ(Record(2).has_cache, saved) << static_cast<int>(state);
    }
}

TEST_F(ChapterRules, ProgressComesFromTheServerAndTheRunFromTheDevice) {
    EnterChapter(2);
    // Differs from the 4 sent by the server, to show which side wins.
    Record(2).pass_count = 6;
    ChapterModel::SetTimerCount(17);
    ChapterModel::SetChapterStatus(ChapterRun);
    MapMgr::TakeOutMapObjectEntity(*At(1, 2));  // as if a finger was dragging the object
    LocalCache::SaveChapterData(true);
    // Text that breaks off in the middle of the JSON. The login has to get past it and delete the
    // entry.
    Preferences::SetText(Key(3), "{\"pass_count\": ");

    GameProto::Game_data data;
    // 77 is no chapter, so its progress must be dropped and the number of records stays at 12.
    for (const unsigned level : {2u, 77u}) {
        GameProto::Chapter_data& chapter = *data.add_chapter_data();
        chapter.set_level(level);
        chapter.mutable_info()->set_finish_count(4);
        chapter.mutable_info()->set_box_stage(1);
        chapter.mutable_info()->set_stage_count(3);
        chapter.mutable_info()->set_star_count(2);
        chapter.mutable_info()->set_fastest_time(70);
        chapter.mutable_info()->set_highest_score(15);
    }
    LogIn(data);
    EXPECT_TRUE(ChapterModel::PriorityLoadChapter());
    EXPECT_EQ(ChapterModel::ChapterDBDataDict().size(), 12u);
    EXPECT_EQ(Record(2).pass_count, 4);
    EXPECT_EQ(std::pair(Record(2).chest_stage, Record(2).chest_stage_count), std::pair(1, 3));
    EXPECT_EQ(Record(2).str_count, 2);
    EXPECT_EQ(Record(2).fastest_pass_time, 70);
    // The server's highest score is kept in the field maximum_pass_count.
    EXPECT_EQ(Record(2).maximum_pass_count, 15);
    EXPECT_EQ(Record(2).cache_time, 17);
    // Cells are stored column by column: column 1 of a board 3 cells high, row 2, gives index 5.
    // The object is saved although it was off the board at that moment.
    EXPECT_EQ(Record(2).map_data->playerDataList.at(1 * 3 + 2)->entityId, 60601);
    EXPECT_FALSE(Preferences::Has(Key(3))) << "the record was damaged";
}

TEST_F(ChapterRules, ALeftRunIsForgottenIfAnUpdateHasChangedTheGoal) {
    constexpr int kPresent = 60602, kEarlier = 60601, kUnknown = 0;
    EnterChapter(2);
    // Each row holds the saved state, the goal saved with it and the state expected after the
    // login. Another goal discards a Cache_Have run, and 0 counts as another goal. A
    // Cache_InProgress run keeps its state, but GoesOn still refuses it.
    const std::tuple<int, int, int> cases[] = {{Cache_Have, kEarlier, Cache_NO},
                                               {Cache_Have, kPresent, Cache_Have},
                                               {Cache_Have, kUnknown, Cache_NO},
                                               {Cache_InProgress, kEarlier, Cache_InProgress}};
    for (const auto& [saved, goal, loaded] : cases) {
        MapIndex::CurrentChapterIndex = 2;
        Record(2).has_cache = saved;
        Record(2).cache_goal = goal;
        Record(2).map_data = std::make_shared<MapDataCache>();
        // With false, unlike the true in other tests, the state set above reaches the storage
        // unchanged; the second row reads Cache_Have back.
        LocalCache::SaveChapterData(false);
        LogIn({});
        EXPECT_EQ(Record(2).has_cache, loaded) << "saved as " << saved << " for " << goal;
        EXPECT_EQ(Record(2).GoesOn(), goal == kPresent) << "the board lacks what the new goal needs";
    }
}

TEST_F(ChapterRules, RecordsOfTheOlderTableAreImported) {
    EnterChapter(2);
    ChapterModel::SetChapterStatus(ChapterRun);
    // Fills map_data from the live board, which gives the old row below a board that can really be
    // parsed.
    ASSERT_TRUE(ChapterModel::SetLevelInfoForDB());
    const std::string board = ToJson(*Record(2).map_data);
    LocalCache::RewriteTable(ChapterModel::Chapter_Table_Nmae, [&](Command& write) {
        // The values go by position, so both rows need all 18 of them. The checks below rely on
        // the 4 as passes, the 17 as the time of the run and the board.
        write(2, 4, 3, 80, 500, 1, 2, 1, Cache_InProgress, board, 17, 9, 0, "", 1, 0, "", 0);
        write(77, 1, 0, 0, 0, 0, 0, 0, Cache_NO, "", 0, 0, 0, "", 0, 0, "", 0);
    });
    LogIn({});
    EXPECT_EQ(ChapterModel::ChapterDBDataDict().size(), 12u);
    EXPECT_EQ(Record(1).pass_count, 0);
    EXPECT_EQ(Record(2).pass_count, 4);
    EXPECT_EQ(Record(2).cache_time, 17);
    EXPECT_EQ(Record(2).map_data->playerDataList.size(), 9u);
    EXPECT_EQ(Record(2).entity_data->chapterIndex, 2);
    EXPECT_TRUE(ChapterModel::PriorityLoadChapter());
}

TEST_F(ChapterRules, ChestsFromTheServerAreCheckedAndGoOnUnlocking) {
    using namespace GameProto;
    Level_treasure_box_info saved;
    // Returns the new box so that a caller can set further fields, as the first call does with
    // is_empty.
    const auto add = [&](unsigned id, int status, int secondsLeft) -> Treasure_box_info& {
        Treasure_box_info& box = *saved.add_box_list();
        box.set_config_index(id);
        box.set_status(static_cast<Treasure_box_status>(status));
        box.set_finish_time(TimerMgr::GetSeconds() + secondsLeft);
        return box;
    };
    add(1, TREASURE_BOX_STATUS_WAIT, 50).set_is_empty(true);
    add(1, TREASURE_BOX_STATUS_WAIT, 50);
    add(2, TREASURE_BOX_STATUS_WAIT, 0);
    add(77, TREASURE_BOX_STATUS_LOCK, 0);
    add(1, -3, 0);
    add(1, TREASURE_BOX_STATUS_LOCK, 0);  // there is no slot left for this chest
    // Writes one digit per slot: 0 is free, 1 is a locked chest, 2 is one being unlocked and 3 is
    // one ready to open.
    const auto states = [] {
        std::string text;
        for (const auto& [pos, slot] : ChapterChestModel::ChapterChestDic())
            text += TextOf(static_cast<int>(slot.state));
        return text;
    };
    ChapterChestModel::InitDataFromServer(saved);
    // The empty box, the unknown chest 77 and the invalid status -3 leave their slots free. A
    // waiting chest with no time left is ready at once, hence 2 for the second slot and 3 for the
    // third.
    EXPECT_EQ(states(), "02300");
    // One second more than the 50 that the second chest still needed.
    Skip(51);
    EXPECT_EQ(states(), "03300");
    EXPECT_TRUE(ChapterChestModel::CreateNewChest(1));
    EXPECT_FALSE(ChapterChestModel::CreateNewChest(1)) << "the last two slots are for VIPs";
    LocalCache::SaveChestData();
    ChapterChestModel::InitDataFromCache();
    EXPECT_EQ(states(), "13300");

    GameProto::Player_data vip;
    // Takes the id of the last VIP row, so the test does not depend on how many levels the table
    // has.
    vip.set_vip_level(TableDataMgr::GetAllVIPDatas()[TableDataMgr::GetAllVIPDatas().size() - 1]->id);
    PlayerModel::LoadGameDataFromServer(0, 0, vip, {}, {}, 0);
    EXPECT_TRUE(ChapterChestModel::CreateNewChest(1) && ChapterChestModel::CreateNewChest(1));
    EXPECT_EQ(states(), "13311");
}

TEST(ChallengeSettlement, ShowsThePriceOfEachStageAfterADoubledReward) {
    // Declared first, so that the windows exist until the end of the test.
    const WindowScene scene;
    ChapterModel::LoadDataFromServer({});
    MapIndex::CurrentChapterIndex = 5;
    PlayerModel::Data().SetCurrentGem(100);
    auto& panel = *UIMgr::ShowUI<ChapterBillingPageUICtrl>("ChapterBillingPageUI")->challengeInterface;
    panel.OpenInterface();
    EXPECT_EQ(panel.priceText->Text(), "10");
    panel.doubleRewaredButton->clicked();
    EXPECT_EQ(PlayerModel::Data().CurrentGem(), 90);
    // Pretends that the first stage is won. Reopening the panel must then show the price of the
    // next stage and free the button that was used up by the click.
    ChapterModel::CurrentChapterInfo().str_count = 1;
    panel.OpenInterface();
    EXPECT_EQ(panel.priceText->Text(), "30");
    EXPECT_TRUE(panel.doubleRewaredButton->IsInteractable());
}

TEST_F(ChapterRules, ChestsAreDrawnByWeightAndRareCardsAreLimited) {
    const RowPtr<TimedChestData> chests[] = {TableDataMgr::GetSingleTimedChestData(1),
                                             TableDataMgr::GetSingleTimedChestData(2)};
    // Tests both sides of the border: 50 still belongs to the first chest and 51 is the first
    // number of the second.
    for (const auto& [drawn, id] : {std::pair{0, 1}, {50, 1}, {51, 2}, {79, 2}}) {
        EXPECT_EQ(ChapterBillingSelectRewardInterface::ChestAt(chests, drawn)->id, id);
    }

    // The clock is in milliseconds and starts on a full hour, so the 60 picks, one second apart,
    // stay within the same hour whenever the test is run.
    TimerMgr::MServerTimestampLong(1'748'750'400'000);
    const auto halfRare = ChapterModel::FindLevelData(1)->payReward4;
    int rare = 0;
    for (int pick = 0; pick < 60; ++pick) {
        rare += ChapterRwardSelectItem::GetDiamondBuyRange(halfRare, true)->rarity == 4;
        Skip(1);
    }
    // Exactly 3 means that the limit was reached and then held for the rest of the picks.
    EXPECT_EQ(rare, 3);

    // Offers nothing but a rare card after the limit is used up. The draw then has to give in and
    // return it instead of searching on.
    const auto onlyRare = std::make_shared<OutputData>();
    onlyRare->defaultLoot = halfRare->rateLootList[0];
    EXPECT_EQ(ChapterRwardSelectItem::GetDiamondBuyRange(onlyRare, true)->rarity, 4)
        << "the search for a card must end";
}

}  // namespace
