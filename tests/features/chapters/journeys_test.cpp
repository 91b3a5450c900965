/*
 * Plays chapters from the gallery to the rewards as a player would, and compares what the windows
 * show with the models and with the messages sent to the server. Many tests disturb this path:
 * they hold or lose replies, cut the connection, restart or kill the game, and then expect the
 * same run, rewards and prices. Marks set by PassAllBefore() exist on the device alone, so tests
 * set them again after a restart. Tests with Kill() begin with a branch for the time after the
 * kill, which compares the state with a note and returns.
 */
#include "config/rows/chapter_rows.h"
#include "config/rows/map_rows.h"
#include "config/rows/row_values.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/app/player_wait.h"
#include "core/text/l10n_mgr.h"
#include "engine/draw/camera.h"
#include "engine/draw/window.h"
#include "engine/input/picking.h"
#include "engine/input/simulate.h"
#include "engine/scene/life.h"
#include "engine/text/label.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "features/activities/qitianle_model.h"
#include "features/chapters/chapter_chest_model.h"
#include "features/chapters/chapter_game.h"
#include "features/chapters/chapter_panel.h"
#include "features/chapters/scene/chapter_scene_ui_ctrl.h"
#include "features/chapters/scene/chapter_tip_hand_object.h"
#include "features/chapters/select/chapter_select_ui_ctrl.h"
#include "features/chapters/settlement/chapter_reward_cards.h"
#include "features/chapters/solution.h"
#include "features/chapters/unanswered_start.h"
#include "features/shop/common_shop_game_data.h"
#include "features/shop/shop_ui_model.h"
#include "features/tasks/task_game_data.h"
#include "features/tasks/task_model.h"
#include "game/music.h"
#include "game/relay.h"
#include "game/shown_look.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "map/removal/object_removal.h"
#include "map/touch/click_to_collect_tip.h"
#include "net/reports/other_device.h"
#include "net/requests/reload_after_reconnect.h"
#include "net/requests/request.h"
#include "protocol/messages.h"
#include "server/game_server.h"
#include "storage/player_profile.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/lists/qel_wrap_content_item.h"
#include "ui/pools/component_pool.h"
#include "ui/windows/ui_mgr.h"

using enum ChapterState;
using GameProto::Finish_level_event;
using testing::Contains;
using testing::ElementsAre;
using testing::SizeIs;
using testing::UnorderedElementsAre;

namespace {

class Chapters : public ChapterGame {
protected:
    // Slots count from 0, while the pictures of the slots in the windows count from 1: slot 0 is
    // shown by slotImage1. A slot that does not exist throws.
    static ChapterChestState Slot(int pos) { return ChapterChestModel::ChapterChestDic().at(pos).state; }
    // Needs the gallery to be loaded already, because the window is used without a check. The row
    // is computed as in OpenPanel().
    static const SceneObject& CardOf(int chapter) {
        const auto& gallery = *UIMgr::GetUI<ChapterSelectUICtrl>("ChapterSelectUI");
        return gallery.selectContent->GetItem(chapter + ChapterSelectUICtrl::CHAPTER_START_INDEX - 1)->Object();
    }
    // Returns as soon as the solution has been played. The caller goes on with GoToCards(), which
    // waits for the settlement.
    static void WinTheFirst() {
        Play(1);
        EXPECT_EQ(Text("ChapterSceneUI/scoreValueText"), "0") << "each run counts from 0";
        PlaySolution(1);
    }
    /// Returns the state, the object and the curing progress of each cell, and the number of creatures 50302.
    static std::string Board() {
        std::string text;
        for (const auto& cell : MapMgr::MapGrids()) {
            // A cured cell is written with progress 0, so a leftover value can't make two equal
            // boards look different. An empty cell has object 0.
            text += Format("{0}:{1}+{2} ", static_cast<int>(cell->Status()), cell->entity ? cell->entity->Id() : 0,
                           cell->IsCured() ? 0 : cell->CurPurificationValue());
        }
        return text + TextOf(MapMgr::entityMapObjectDic()[50302].size());
    }
    static ChapterTipHandObject* Hand() { return UIMgr::GetUI<ChapterSceneUICtrl>("ChapterSceneUI")->TipHand(); }
    // The hand's cell must hold an object, since that object is dragged to the hand's goal. The
    // wait at the end gives the merge time to finish before the next look at the board.
    static void FollowTheHand() {
        WaitFor("the hand", [] { return Hand() != nullptr; }, 25);
        Drag(*MapMgr::GetMapGridData(Hand()->From())->entity, Hand()->To());
        Wait(1.5);
    }
};

TEST_F(Chapters, AWonChapterIsSettledAndOpensTheNext) {
    const int energy = Player().CurrentAP(), gems = Player().CurrentGem(), stars = Player().TaskStar();
    std::vector<ChapterState> states;
    // Registered before the panel opens, so that the first state of the sequence checked below is
    // caught, too. The listener writes to a local vector.
    ChapterModel::Event_ChapterStateChangeNotice.Add([&](ChapterState state) { states.push_back(state); });
    OpenPanel(1);
    Picture("chapter-panel");
    // Read twice: before the first win there are dashes and 0/3, afterwards the score, the time
    // and 1/3.
    const auto records = [] {
        return std::vector{Text("generalChapterInterface/scoreText"), Text("generalChapterInterface/timeText"),
                           Text("boxSliderText")};
    };
    EXPECT_EQ(Text("staminaCountText"), TextOf(energy));
    EXPECT_THAT(records(), ElementsAre("-", "-", "0/3"));
    const std::string name = L10NMgr::GetText(ChapterModel::FindLevelData(1)->name);
    EXPECT_EQ(Text("titilText"), name);
    EXPECT_EQ(Text("generalChapterInterface/needApCountText"), "x3");
    EXPECT_EQ(PictureOf(Find("boxIcon")), "72501");
    EXPECT_EQ(PictureOf(Find("storeRewardsIconImage2")), "20103");
    Press("boxButton");
    Wait(0.5);
    Picture("chapter-chest-tip");
    EXPECT_FALSE(IsShown("chestRewardSceneObject")) << "it would cover the tip";
    Press("chapterStageRewardInterface/closeButton");
    EXPECT_TRUE(IsShown("chestRewardSceneObject"));
    Press("timeButton");
    Wait(0.5);
    Picture("chapter-time-tip");
    Press("scoreAndTimeTipInterface/closeButton");

    // While the reply is held, the energy must stay as it was. The double press must not start the
    // chapter twice: near the end of this test, a single EnterLevel has been sent.
    HoldReplies(CmdProto::EnterLevel);
    PressTwice("startButton");
    EXPECT_EQ(Player().CurrentAP(), energy);
    ReleaseReplies();
    WaitForStatus(ChapterRun);
    EXPECT_EQ(Player().CurrentAP(), energy - 3);
    EXPECT_EQ(Text("ChapterSceneUI/apText"), TextOf(energy - 3));
    WaitFor("the chapter's name", [&] { return IsShown("startInfoText") && Text("startInfoText") == name; }, 3);
    const int gold = Player().CurrentGold();
    PlaySolution(1);
    EXPECT_EQ(Player().CurrentGold(), gold + 30) << "the merge that wins the chapter also completes the third task";
    EXPECT_THAT(states, ElementsAre(ChapterScelet, InChapterScene, ChapterStart, ChapterRun, ChapterSuccess));
    const auto& tasks = QitianleModel::GetTaskListByDay(1);
    EXPECT_EQ(std::ranges::find(tasks, Qitianle_TaskType::LevelFinish, &QitianleUI_TaskItemData::type)->curCount, 1)
        << "the victory also counts for the seven-day event";

    WaitForWindow("ChapterBillingPageUI");
    Wait(4);
    Picture("chapter-won");
    const std::string score = TextOf(ChapterModel::ChapterScore());
    EXPECT_NE(score, "0");
    EXPECT_EQ(Text("generalInterface/scoreValueText"), score);
    EXPECT_EQ(Text("generalInterface/baseScoreValueText"), score);
    GoToCards();
    // Cards 1 and 2 use up the two free picks. Card 3 then stays closed although it is pressed,
    // and card 5 is paid with 10 gems. So three rewards are picked by four presses.
    for (const char* card : {"card1", "card2", "card3", "card5"}) Press(Find(card), "bgImage");
    Wait(1);
    Picture("chapter-cards");
    std::vector<std::string> picked;
    for (const int id : ChapterModel::SelectedRewards()) picked.push_back(NameOfObject(id));
    EXPECT_THAT(picked, UnorderedElementsAre(Text("card1/nameText"), Text("card2/nameText"), Text("card5/nameText")));
    for (const std::string card : {"card1", "card5"}) {
        const MapObjectData& reward = *Find(card).Get<ChapterRwardSelectItem>()->Data();
        EXPECT_EQ(PictureOf(Find(card + "/iconImage")), TextOf(reward.id));
        EXPECT_EQ(PictureOf(Find(card + "/qualityImage")),
                  GlobalVariable::GetMapobjectQualityIcon(reward.rarity)->Name());
        EXPECT_THAT(Text(card + "/levelText"), testing::HasSubstr(TextOf(reward.level)));
        // Card 6 has not been picked, so it serves as the example of a closed card.
        EXPECT_NE(PictureOf(Find(card + "/bgImage")), PictureOf(Find("card6/bgImage")))
            << "opened cards show their face";
    }
    EXPECT_EQ(PictureOf(Find("eggItem/iconImage")), "72501");
    EXPECT_EQ(Text("eggItem/nameText"), NameOfObject(72501));
    EXPECT_TRUE(IsShown("eggItem/purchasedImage")) << "the chest is stamped";
    EXPECT_TRUE(Find("selectRewardInterface/slotImage1").Get<Image>()->IsEnabled()) << "the chest lies in its slot";
    EXPECT_EQ(Text("card6/diamondCountText"), "20") << "each paid card costs more than the last";
    EXPECT_EQ(Text("selectRewardInterface/gemBar/text"), TextOf(gems - 10));
    EXPECT_TRUE(Text("desText2").ends_with("0/2")) << "no free card is left";
    Press("card6/helpButton");
    Wait(0.5);
    Picture("chapter-chances");
    EXPECT_THAT(Texts(Find("rewardProbability")), testing::IsSupersetOf({"10%", "0%", "60%", "20%"}))
        << "the chances of the second and the third paid card";
    Press("rewardProbability/closeButton");
    Press("selectRewardInterface/continueButton");
    Wait(1);
    Picture("chapter-cards-revealed");
    WaitForWindow("ChapterSelectUI");

    const auto reports = Sent<Finish_level_event>(CmdProto::FinishLevel);
    // One win sends two reports. The second one carries the cards: the 10 gems spent and the three
    // picked objects.
    ASSERT_THAT(reports, SizeIs(2));
    EXPECT_EQ(reports[1].spend_diamond(), 10u);
    EXPECT_THAT(reports[1].floating_list(0).include_objects(), SizeIs(3)) << "the third free card stays closed";
    EXPECT_EQ(Player().CurrentGem(), gems - 10);
    EXPECT_EQ(Player().TaskStar(), stars + 3);
    EXPECT_EQ(Slot(0), ChapterChestState::Lock);
    EXPECT_FALSE(CanPress("backBaseCampButton")) << "the second chapter is being unlocked";
    EXPECT_EQ(Text("staminaCountText"), TextOf(Player().CurrentAP()));
    EXPECT_EQ(Text("strCountText"), TextOf(stars + 3));
    EXPECT_TRUE(Find("ChapterSelectUI/slotImage1").Get<Image>()->IsEnabled()) << "the won chest";
    OpenPanel(2);
    EXPECT_EQ(Text("titilText"), L10NMgr::GetText(ChapterModel::FindLevelData(2)->name));
    // Pictures are compared between cards instead of with fixed names, so the test needs to know
    // just which cards must look alike.
    const auto pictureOn = [](int chapter, const char* part) { return PictureOf(Find(CardOf(chapter), part)); };
    EXPECT_NE(pictureOn(1, "star3"), pictureOn(2, "star3")) << "only the first chapter has its stars";
    const auto isLocked = [](int chapter) { return Find(CardOf(chapter), "lockedLogo").Get<Image>()->IsEnabled(); };
    EXPECT_TRUE(!isLocked(2) && isLocked(3));
    EXPECT_EQ(pictureOn(2, "itemButton"), pictureOn(1, "itemButton")) << "the new chapter is open";
    EXPECT_NE(pictureOn(3, "itemButton"), pictureOn(1, "itemButton"));
    EXPECT_FALSE(pictureOn(1, "icon").empty() || pictureOn(2, "icon").empty());
    EXPECT_NE(pictureOn(1, "icon"), pictureOn(2, "icon"));
    Press("closeButton");
    EXPECT_FALSE(CanPress("startButton"));
    OpenPanel(1);
    EXPECT_THAT(records(), ElementsAre(score, TimeOfDayText(Record(1).fastest_pass_time), "1/3"));
    EXPECT_NEAR(Find("boxSliderValue").Get<Image>()->FillAmount(), 1 / 3.0f, 0.01f);
    const auto outlineOf = [](int chapter) { return Find(CardOf(chapter), "outline").Get<Image>()->IsEnabled(); };
    EXPECT_TRUE(outlineOf(1) && !outlineOf(2)) << "only the chosen card is framed";
    const std::tuple<const char*, const char*, std::string> tips[] = {
        {"scoreButton", "scoreAndTimeTipInterface", score},
        {"boxButton", "chapterStageRewardInterface", "2"},  // wins until the chest
        {"storeRewardsIconImage2", "chapterItemTipInterface", NameOfObject(20103)}};
    for (const auto& [button, tip, content] : tips) {
        Press(button);
        EXPECT_THAT(Texts(Find(tip)), Contains(testing::HasSubstr(content)));
        Press(Format("{0}/closeButton", tip));
    }
    Press("closeButton");
    // OpenPanel() can't be used here, because it would wait for a panel that must not open.
    Press(Row(3 + ChapterSelectUICtrl::CHAPTER_START_INDEX - 1), "itemButton");
    Wait(1);
    EXPECT_FALSE(IsShown("generalChapterInterface")) << "the third chapter is still locked";
    Press("checkStrButton");
    WaitForWindow("TaskStarUI");
    EXPECT_THAT(Texts(), Contains(testing::HasSubstr(TextOf(stars + 3))));
    Press("TaskStarUI/confirmButton");
    Press("goLastChapterButton");
    Wait(1);
    Picture("chapter-gallery");
    // The second chapter's card must lie in the middle at both sizes: near 840 at a width of 1680,
    // and near 512 at 1024.
    for (const auto& [width, height] : {std::pair{1680, 720}, {1024, 768}}) {
        GameWindow::Resize(width, height);
        Wait(0.5);
        Picture(Format("chapter-gallery-{0}", width));
        EXPECT_NEAR(Simulated::ScreenPointOf(CardOf(2))->x, static_cast<float>(width) / 2, 20);
    }
    // Five drags of 800 pixels would carry the cards far out of the window. It still has its last
    // width of 1024, so a centred card is expected at 512.
    for (int i = 0; i < 5; ++i) Pan({100, 400}, {900, 400});
    Wait(3);
    EXPECT_NEAR(Simulated::ScreenPointOf(CardOf(1))->x, 512, 20) << "the cards return after they were dragged away";
    GoHome();
    Press("chapterButton");
    WaitForWindow("ChapterSelectUI");
    // The short limit matters: an unlocking that was shown again would keep the button blocked for
    // longer.
    WaitFor("the gallery, without another unlocking", [] { return CanPress("backBaseCampButton"); }, 1.5);
    EXPECT_NE(MusicTitle(), kMusicAtHome);
    GoHome();
    WaitFor("the garden's music", [] { return MusicTitle() == kMusicAtHome; }, 1);
    EXPECT_EQ(CountSent(CmdProto::EnterLevel), 1);
    EXPECT_THAT(InBalls(), SizeIs(3)) << "the cards wait at home";
    const auto& firstDay = QitianleModel::GetTaskListByDay(1);
    const auto wins = std::ranges::find(firstDay, Qitianle_TaskType::LevelFinish, &QitianleUI_TaskItemData::type);
    ASSERT_NE(wins, firstDay.end());
    EXPECT_EQ(wins->curCount, 1) << "the win counts for the seven days";
    ExpectSameAfterRestart();
    // The listener refers to the vector `states` of this function, so it must be gone before the
    // function returns.
    ChapterModel::Event_ChapterStateChangeNotice.Clear();
}

// Goes through the windows that can cover a running chapter. Most of them are checked for pausing
// the chapter and for letting it go on afterwards. At the end, the winning object appears while
// such a panel is still open.
TEST_F(Chapters, AMergeThatEndsBehindAPanelWinsTheChapter) {
    Play(1);
    const auto expectPauseUntil = [](const std::string& panel, const std::string& wayOut) {
        EXPECT_EQ(Status(), ChapterPause);
        Press(panel + "/" + wayOut);
        EXPECT_FALSE(IsShown(panel));
        EXPECT_EQ(Status(), ChapterRun);
    };
    const MapObject& statue = *MapMgr::GetMapGridData(3, 3)->entity;
    Tap(statue);
    Wait(0.3);
    EXPECT_THAT(Texts(Find("mapObjectDetail")), Contains(testing::HasSubstr(NameOfObject(statue.Id()))));
    Press("mapObjectDetail/handbookButton");
    WaitForWindow("BaseCampHandBookUI");
    EXPECT_TRUE(IsShown(Format("entry{0}", statue.Id()))) << "the handbook opens at the tapped object";
    EXPECT_EQ(Status(), ChapterPause);
    Press("BaseCampHandBookUI/closeButton");
    EXPECT_EQ(Status(), ChapterRun);
    // The first press folds the sheet away and the second brings it back, so the expected values
    // are false, then true.
    for (const bool isOpen : {false, true}) {
        Press("mapObjectDetail/backButton");
        Wait(0.6);
        EXPECT_EQ(IsShown("mapObjectDetail/content"), isOpen) << "the sheet folds away and back";
    }
    Press("ChapterSceneUI/taskButton");
    WaitForWindow("TaskUI");
    EXPECT_EQ(Text("card1/taskdescribe"), TaskModel::CurrentTaskList().at(0)->TaskDes());
    EXPECT_TRUE(IsShown("card1/skipButton"));
    Press("TaskUI/closeButton");
    // Pretends for a moment that the chapter has given its three stars. The old number is kept,
    // and put back before the chapter is won, because the win works with this record.
    const int stars = std::exchange(ChapterModel::CurrentChapterInfo().str_count, 3);
    Press("ChapterSceneUI/taskButton");
    EXPECT_FALSE(IsShown("card1/skipButton")) << "nobody pays for a star that the chapter has already given";
    ChapterModel::CurrentChapterInfo().str_count = stars;
    Press("TaskUI/closeButton");
    Press("ChapterSceneUI/gemBar/button");
    WaitForWindow("ShopUI");
    EXPECT_EQ(Status(), ChapterPause);
    Press("ShopUI/closeButton");
    EXPECT_EQ(Status(), ChapterRun);
    Press("ChapterSceneUI/goldBar/button");
    Visit("ItemInfoUI", "closeBtn");
    Press("addApButton");
    Press("APNotFullUI/diamondButton");
    EXPECT_EQ(Text("ChapterSceneUI/apText"), TextOf(Player().APCeiling())) << "the chapter shows the purchase";
    EXPECT_FALSE(IsShown("ChapterSceneUI/chapterCountDown")) << "only challenges have a time limit";
    Press("passTaskButton");
    const int goal = ChapterModel::CurrentLevelData()->finishCondition;
    EXPECT_EQ(Text("checkTaskInterface_Gener/needCountText"), "x1");
    EXPECT_THAT(Text("checkTaskInterface_Gener/desText"), testing::HasSubstr(NameOfObject(goal)));
    EXPECT_EQ(PictureOf(Find("checkTaskInterface_Gener/iconImage")), TextOf(goal));
    expectPauseUntil("checkTaskInterface_Gener", "closeButton");
    Press("backBaseCampButton");
    expectPauseUntil("exitInterface", "cancelButton");
    Press("backBaseCampButton");
    Press("resetChapterButton");
    expectPauseUntil("resetInterface", "cancelButton");
    // The panel is opened first and stays open, so the winning object arrives during the pause.
    Press("backBaseCampButton");
    EXPECT_EQ(Status(), ChapterPause);
    const LevelData& level = *ChapterModel::CurrentLevelData();
    MapGridList room;
    // Asks for cells that have room for the goal object. If there are none, `at(0)` below throws
    // instead of writing to a wrong place.
    MapMgr::GetPlacableGrids(Point::zero, *TableDataMgr::GetSingleMapObjectData(level.finishCondition), nullptr, room);
    // Just one object is added, which can win the chapter only if one is enough.
    ASSERT_EQ(level.needCount, 1);
    MapMgr::AddMapObjectOnGrid(room.at(0)->point, level.finishCondition);
    WaitForStatus(ChapterSuccess);
    GoToCards();
    LeaveCards();
    GoHome();
    ExpectSameAfterRestart();
}

constexpr int kFirstTasksObject = 50301;  // the first task of chapter 9 asks for this object

// One run is brought back in three ways: by a plain reconnect, by a reconnect that loads
// everything, and by a restart. Then it is left and continued, given up and begun anew, and
// finally replaced because its goal has changed.
TEST_F(Chapters, ARunIsRestoredAfterReconnectsAndRestarts) {
    PassAllBefore(9);
    Order("say Chinese hello");
    Play(9);
    EXPECT_EQ(Text("ChapterSceneUI/chatUnReadCountText"), "1");
    EXPECT_THAT(MusicTitle(), testing::AnyOf("sfx_bgm4", "sfx_bgm5")) << "the music of a chapter with enemies";
    Drag(*MapMgr::GetMapGridData(2, 0)->entity, {1, 1});
    // Records the merge directly instead of playing it. It completes the first task, so the run
    // has one star to remember.
    TaskModel::RecordOperateWithTaskTag(TaskType::Merge, kFirstTasksObject, 1);
    Wait(5);
    ChapterModel::AddChapterScore(7);
    // As if the player had found all diamonds of the chapter.
    ChapterModel::CurrentChapterInfo().get_diamond_count = 14;
    // Taken after all the changes above, because every later comparison refers to these values.
    const int energy = Player().CurrentAP(), seconds = ChapterModel::TimerCount(), score = ChapterModel::ChapterScore();
    const std::string board = Board();
    const auto expectTheSameRun = [&] {
        WaitForStatus(ChapterRun);
        EXPECT_EQ(Board(), board);
        EXPECT_EQ(ChapterModel::ChapterScore(), score);
        WaitFor("the score", [&] { return Text("ChapterSceneUI/scoreValueText") == TextOf(score); }, 1);
        EXPECT_EQ(ChapterModel::CurrentChapterInfo().get_diamond_count, 14);
        EXPECT_EQ(TaskModel::ChapterGetStarCount(), 1);
        // One star has been earned: the first picture must differ from the second, and the second
        // must equal the third.
        EXPECT_NE(PictureOf(Find("ChapterSceneUI/taskStar1")), PictureOf(Find("ChapterSceneUI/taskStar2")));
        EXPECT_EQ(PictureOf(Find("ChapterSceneUI/taskStar2")), PictureOf(Find("ChapterSceneUI/taskStar3")));
        EXPECT_GE(ChapterModel::TimerCount(), seconds);
        EXPECT_LE(ChapterModel::TimerCount(), seconds + 2)
            << "the clock stands still behind the window of a lost connection";
    };

    CutConnection();
    Reconnect();
    expectTheSameRun();
    ReloadAfterReconnect();  // makes the next reconnect load the whole game again
    CutConnection();
    EXPECT_TRUE(Reconnect());
    expectTheSameRun();
    Restart();
    expectTheSameRun();
    const Vec3 spirit = MapMgr::activeMonsterList().at(0)->Object().Position();
    EXPECT_TRUE(MapMgr::GetMapGridData(spirit)->Vegetation()) << "above the land, not in the air below";
    Picture("chapter-resumed");
    // Restoring the run three times has cost no energy. Continuing it from the gallery does cost
    // some, as the next steps show.
    EXPECT_EQ(Player().CurrentAP(), energy);

    Press("backBaseCampButton");
    Wait(0.5);
    Picture("chapter-exit");
    EXPECT_THAT(Text("exitInterface/desText"), testing::HasSubstr("要花7点体力"));
    Press("worldMapButton");
    // The marks from the beginning were lost in the restart, and without them chapter 9 would be
    // locked.
    PassAllBefore(9);
    OpenPanel(9);
    EXPECT_TRUE(IsShown("runingText"));
    EXPECT_EQ(Text("needApCountText"), "x7");
    Press("startButton");
    expectTheSameRun();
    // Continuing costs the 7 points that the exit panel has announced. After the reset below, a
    // new run costs 6.
    EXPECT_EQ(Player().CurrentAP(), energy - 7);

    Press("backBaseCampButton");
    Press("resetChapterButton");
    EXPECT_FALSE(IsShown("exitInterface"));
    Press("resetButton");
    OpenPanel(9);
    EXPECT_FALSE(IsShown("runingText"));
    EXPECT_EQ(Text("needApCountText"), "x6");
    EXPECT_EQ(Record(9).has_cache, Cache_NO);

    Press("startButton");
    WaitForStatus(ChapterRun);
    // A fresh board for comparison, taken before the guardians are removed. The last line of this
    // test expects it again.
    const std::string newBoard = Board();
    while (MapObject* guardian = MapMgr::GetMapObjectEntityByID(60602)) ObjectRemoval::Remove(*guardian);
    const std::string withoutGuardians = Board();
    Restart();
    WaitForStatus(ChapterRun);
    EXPECT_EQ(Board(), withoutGuardians) << "the shop still sells what wins the chapter";
    Press("backBaseCampButton");
    Press("worldMapButton");
    // Changes the loaded table row itself. The saved board has lost its objects 60602, which are
    // now the goal, so this run must not be continued.
    const_cast<LevelData&>(*ChapterModel::FindLevelData(9)).finishCondition = 60602;  // as an update would
    // A continued run would begin at 100 s or later. A smaller count therefore proves that the
    // clock began anew.
    Record(9).cache_time = 100;
    Enter(9);
    WaitForStatus(ChapterRun);
    EXPECT_LT(ChapterModel::TimerCount(), 100) << "a new board begins with a new clock";
    EXPECT_EQ(Board(), newBoard) << "the old board may lack objects that the new goal needs";
}

// Kills the game twice, once soon after entering the first chapter and once right after purchases
// in a challenge. After a kill, the test takes the first branch, where the state must equal the
// note.
TEST_F(Chapters, AKillKeepsTheRunAndItsPurchases) {
    // Puts everything that must survive into one text: energy, gold, board, number of balls and
    // total time. The total time shows whether bought seconds were kept.
    const auto run = [] {
        return Format("{0} {1} {2}, {3} balls, {4} s", Player().CurrentAP(), Player().CurrentGold(), Board(),
                      MapMgr::GetBothMapObjectEntityByObjectType().size(), ChapterModel::TotalTimeCount());
    };
    if (IsAfterKill()) {
        EXPECT_EQ(run(), NoteBeforeKill());
        EXPECT_FALSE(IsShown("chatButton")) << "the first chapters have no chat";
        return;
    }
    Enter(1);
    Kill(run());
    WaitForStatus(ChapterRun);
    Press("backBaseCampButton");
    Press("worldMapButton");

    PassAllBefore(kChallenge);
    Play(kChallenge);
    Press("shopButton");
    Press("ShopUI/closeButton");
    const int seconds = ChapterModel::TotalTimeCount();
    Press("ChapterSceneUI/chapterCountDown");
    EXPECT_EQ(Text("addTimeInterface/DesText"), L10NMgr::GetText(22000002));
    Press("addTimeInterface/buyButton");
    // The bought seconds extend the total time, which is part of the text that is compared after
    // the kill.
    EXPECT_EQ(ChapterModel::TotalTimeCount(), seconds + 30);
    TrophyBallMgr::AddTrophyBall(TrophyBallMgr::MiddleOfView(), kFirstTasksObject);
    const std::string before = run();
    ShopUIModel::BuyGoods(*ShopUIModel::CommonShopDic().at(1011));
    // If the purchase changed nothing in this text, the comparison after the kill could not show
    // that it was kept.
    EXPECT_NE(run(), before);
    Kill(run());
}

TEST_F(Chapters, AKillKeepsTheCountsOfTasks) {
    const auto stars = [] { return TextOf(TaskModel::ChapterGetStarCount()); };
    if (IsAfterKill()) {
        EXPECT_EQ(stars(), NoteBeforeKill());
        return;
    }
    PassAllBefore(9);
    Play(9);
    TaskModel::RecordOperateWithTaskTag(TaskType::Merge, kFirstTasksObject, 1);
    // Very short compared with the 5 seconds in other tests, so the count must survive even if the
    // kill follows almost at once.
    Wait(0.1);
    // Makes sure that there is a star to lose. With a note of 0, the check after the kill would
    // prove little.
    ASSERT_EQ(stars(), "1");
    Kill(stars());
}

TEST_F(Chapters, ARefusedRequestLeavesTheRunUnchanged) {
    PassAllBefore(9);
    Play(9);
    const std::string atFirst = Board();
    Drag(*MapMgr::GetMapGridData(2, 0)->entity, {1, 1});
    Wait(5);
    const std::string board = Board();
    // Without this check, a drag that failed would leave the first board, and a restored first
    // board would look like success.
    ASSERT_NE(board, atFirst);
    // The request itself does not matter. It is made to fail, and the game must answer the refusal
    // with a reconnect that keeps the board.
    FailNext(CmdProto::BuySpecialShopItem, GameProto::GAME_COMMON_STATUS_FAILED);
    Ask(CmdProto::BuySpecialShopItem, nullptr);
    EXPECT_TRUE(Reconnect());
    WaitForStatus(ChapterRun);
    EXPECT_EQ(Board(), board) << "only the device knows the board";
}

TEST_F(Chapters, TheGloomBreaksALamp) {
    constexpr int kLamp = 60801;
    PassAllBefore(9);
    Play(9);
    const std::size_t lamps = MapMgr::entityMapObjectDic()[kLamp].size();
    // The number of lamps is counted before the wait, and one fewer is enough. The long limit
    // leaves the gloom time to reach a lamp.
    WaitFor("a broken lamp", [=] { return MapMgr::entityMapObjectDic()[kLamp].size() < lamps; }, 400);
    Picture("chapter-broken-lamp");
}

// The connection ends at the very request that starts the chapter. Neither energy may be missing
// afterwards, nor may anything block the buttons, which the following Play() would notice.
TEST_F(Chapters, AStartWithoutAReplyCostsNothingAndLeavesNoMask) {
    const int energy = Player().CurrentAP();
    OpenPanel(1);
    CutAtNext(CmdProto::EnterLevel);
    Press("startButton");
    EXPECT_TRUE(Reconnect()) << "the server may have booked the request";
    EXPECT_EQ(Player().CurrentAP(), energy);

    Play(1);
    Press("backBaseCampButton");
    Press("returnCmapButton");
    UntilPlaying();
    ExpectSameAfterRestart();
    SignOut();
    SignInAsNewPlayer();
    // The player before has left a run of chapter 1. It must not appear in the records of the next
    // one who signs in on this device.
    EXPECT_EQ(Record(1).has_cache, Cache_NO);
}

TEST_F(Chapters, ABookedStartStaysPaidAfterEnergyHasReturned) {
    OpenPanel(1);
    HoldReplies(CmdProto::EnterLevel);
    Press("startButton");
    // Restarts a day later, when the energy has returned. The start must still be free, so the
    // game can't conclude from missing energy that it was paid.
    Restart(24h);
    OpenPanel(1);
    EXPECT_EQ(Text("needApCountText"), "x0");
}

TEST_F(Chapters, ABookedStartIsNotPaidTwice) {
    const int energy = Player().CurrentAP();
    OpenPanel(1);
    HoldReplies(CmdProto::EnterLevel);
    Press("startButton");
    Wait(1.5);
    Picture("chapter_waits");
    EXPECT_EQ(Top(), "LinkServerUI") << "the player sees that the game waits";
    // The server has handled the request, but its reply never arrives. So the 3 points are gone
    // after the reconnect, though no chapter has begun.
    LoseReplies();
    EXPECT_TRUE(Reconnect());
    EXPECT_EQ(Player().CurrentAP(), energy - 3);

    OpenPanel(1);
    EXPECT_EQ(Text("needApCountText"), "x0");
    // This start uses up the payment: the energy stays at 3 below the first value, and after
    // leaving, the chapter is no longer marked as paid.
    Press("startButton");
    WaitForStatus(ChapterRun);
    EXPECT_EQ(Player().CurrentAP(), energy - 3);
    Press("backBaseCampButton");
    Press("returnCmapButton");
    UntilPlaying();
    EXPECT_FALSE(UnansweredStart::IsPaid(1)) << "the next start costs as always";
    ExpectSameAfterRestart();
}

TEST_F(Chapters, BuyingMissingEnergyStartsTheChapter) {
    // The call takes a difference, so this sets the energy to 1. The chapter costs 3, and the
    // offer must therefore name the missing 2.
    PlayerModel::ChangePlayerData(PlayerDataType::CurrentPhysicalStrength, 1 - Player().CurrentAP());
    OpenPanel(1);
    Press("startButton");
    WaitForWindow("APNotEnoughUI");
    const std::string offer = Text("diamondButton");
    // The price is the number behind the last space of the button's text. It is read before the
    // purchase, because the gems are compared with it afterwards.
    const int gems = Player().CurrentGem(), price = std::stoi(offer.substr(offer.rfind(' ')));
    EXPECT_GT(price, 0);
    EXPECT_EQ(Text("APNotEnoughUI/countText"), "2");
    EXPECT_EQ(CountSent(CmdProto::EnterLevel), 0);
    // Holding the reply keeps the purchase open long enough to check that no other chapter can be
    // chosen meanwhile.
    HoldReplies(CmdProto::ActAp);
    Press("diamondButton");
    EXPECT_FALSE(CanPress("startButton") || CanPress("itemButton")) << "the energy is for the chosen chapter";
    ReleaseReplies();
    WaitForStatus(ChapterRun);
    EXPECT_EQ(CountSent(CmdProto::EnterLevel), 1);
    EXPECT_FALSE(IsOpen("APNotEnoughUI") || IsOpen("APEnoughUI"));
    EXPECT_EQ(Player().CurrentGem(), gems - price);
    // The one point left and the two bought ones are exactly the price of 3.
    EXPECT_EQ(Player().CurrentAP(), 0);
}

TEST_F(Chapters, EnergyThatReturnsDuringTheOfferIsEnoughToStart) {
    const auto setEnergy = [](int points) {
        PlayerModel::ChangePlayerData(PlayerDataType::CurrentPhysicalStrength, points - Player().CurrentAP());
    };
    // Two points below the ceiling leave something to buy, so the first part can check that the
    // gallery shows the new energy.
    setEnergy(Player().APCeiling() - 2);
    Press("chapterButton");
    WaitFor("the gallery", [] { return CanPress("checkStaminaButton"); });
    Press("checkStaminaButton");
    Press("APNotFullUI/diamondButton");
    EXPECT_EQ(Text("ChapterSelectUI/staminaCountText"), TextOf(Player().APCeiling()))
        << "the gallery shows the purchase";
    // One point too few for the price of 3, so the start leads to the offer.
    setEnergy(2);
    const int gems = Player().CurrentGem();
    OpenPanel(1);
    Press("startButton");
    WaitForWindow("APNotEnoughUI");
    // An hour brings enough energy while the offer is open. It must turn into a window that starts
    // the chapter without taking gems.
    Skip(1h);
    Wait(0.5);
    Picture("chapter-energy-returned");
    EXPECT_FALSE(CanPress("goLastChapterButton")) << "the gallery lies behind a shade";
    EXPECT_EQ(Text("staminaCountText"), TextOf(Player().CurrentAP()));
    Press("APEnoughUI/startButton");
    WaitForStatus(ChapterRun);
    EXPECT_EQ(Player().CurrentGem(), gems);
}

TEST_F(Chapters, AChallengeSellsTimeAndFailsWithoutIt) {
    PassAllBefore(kChallenge);
    // Exactly the price of the first extra time. After buying it nothing is left, so the second
    // offer, for 40, can't be paid.
    SetGems(20);
    OpenPanel(kChallenge);
    Picture("challenge-panel");
    EXPECT_EQ(Text("challengeChapterInterface/needApCountText"), "x5");
    EXPECT_THAT(Text("challengeChapterInterface/titleText"), testing::HasSubstr(TextOf(kChallenge)));
    EXPECT_EQ(PictureOf(Find("stage1/stageButton")), "10103");
    EXPECT_EQ(Text("stage1/needTimeText"), "01:30");
    EXPECT_EQ(Find(CardOf(kChallenge), "sliderValue").Get<Image>()->FillAmount(), 0);
    Press("stage1/stageButton");
    WaitForWindow("MapObjectMsgUI");
    EXPECT_THAT(Text("MapObjectMsgUI/titleText"), testing::StartsWith(NameOfObject(10103)));
    Press("MapObjectMsgUI/closeButton");
    Press("startButton");
    WaitForWindow("AncientGodGuideUI");
    Wait(3);
    Picture("challenge-god");
    EXPECT_EQ(PictureOf(Find("AncientGodGuideUI/icon")), ChapterModel::CurChapterTips()->icon[0]);
    // Waits until the button can be pressed, and reads the text before it turns the page. So the
    // result is the page that is left, not the one that appears.
    const auto turnPage = [](const std::string& button) {
        WaitFor("a whole page", [&] { return CanPress("AncientGodGuideUI/" + button); }, 6);
        const std::string page = Text("megText");
        Press("AncientGodGuideUI/" + button);
        return page;
    };
    // The first call leaves page one, the second leaves page two and goes back, and the third
    // finds page one again.
    const std::string first = turnPage("rightButton");
    EXPECT_NE(turnPage("leftButton"), first);
    EXPECT_EQ(turnPage("rightButton"), first) << "the player has turned back";
    ListenToTheGod();
    Picture("challenge-goal");
    EXPECT_EQ(Text("checkTaskInterface_Chall/timeText"), "00:01:30");
    Press("checkTaskInterface_Chall/closeButton");
    WaitForStatus(ChallengeCountDown);
    // Looking at the goal again during the countdown must neither start the clock nor stop the
    // countdown for good.
    Press("passTaskButton");
    Press("checkTaskInterface_Chall/closeButton");
    EXPECT_EQ(Status(), ChallengeCountDown);
    const int early = ChapterModel::TimerCount();
    Life::AppPaused(true);  // minimises the game before the clock starts
    Wait(5);
    Life::AppPaused(false);
    EXPECT_EQ(Status(), ChallengeCountDown);
    EXPECT_EQ(ChapterModel::TimerCount(), early);
    // The countdown has to go on after the pause, and in the right order: first 2, then 1.
    for (const char* second : {"2", "1"}) WaitFor(second, [=] { return Text("startInfoText") == second; }, 3);
    WaitForStatus(ChapterRun);
    EXPECT_FALSE(IsShown("startInfo"));

    Press("backBaseCampButton");
    Press("addItemButton");
    WaitForWindow("ShopUI");
    Press("eggTab/lockIcon");
    EXPECT_EQ(Tip(), "回到花园就能打开");
    Wait(0.5);
    Picture("challenge-shop");
    EXPECT_EQ(Status(), ChapterPause);
    UIMgr::HideUI("ShopUI");
    EXPECT_EQ(Status(), ChapterRun);
    const int before = ChapterModel::TimerCount();
    {
        // Counts as waiting for an answer as long as it exists, which is until the end of this
        // block. The clock must stand still for these 3 seconds.
        const PlayerWait wait;
        Wait(3);
    }
    EXPECT_EQ(ChapterModel::TimerCount(), before) << "the player can't act while an answer is missing";
    Life::AppPaused(true);  // minimises the game
    Wait(5);
    EXPECT_EQ(Status(), ChapterPause) << "the board must not recharge meanwhile";
    Life::AppPaused(false);
    EXPECT_EQ(Status(), ChapterRun);
    EXPECT_EQ(ChapterModel::TimerCount(), before);

    Press("backBaseCampButton");
    // Read while the exit panel is open. The same value 3 seconds later shows that the panel stops
    // the clock.
    const int seconds = ChapterModel::TimerCount();
    Wait(3);
    Picture("challenge-ask-exit");
    EXPECT_EQ(ChapterModel::TimerCount(), seconds);
    Press("addTimeButton");
    Wait(0.5);
    Picture("challenge-time");
    EXPECT_EQ(Text("addTimeInterface/DesText"), L10NMgr::GetText(21900002));
    Press("addTimeInterface/buyButton");
    EXPECT_EQ(Player().CurrentGem(), 0);
    // The purchase adds 30 seconds to the limit of 90.
    EXPECT_EQ(ChapterModel::TotalTimeCount(), 120);
    Wait(1.5);
    EXPECT_EQ(Text("ChapterSceneUI/gemBar/text"), "0");
    // Of 120 seconds, 60 are written as the minute, and the rest is 60 minus the elapsed time:
    // after 10 seconds the text is 1m50s. This holds as long as the run is less than a minute old.
    EXPECT_EQ(Text("ChapterSceneUI/chapterCountDown"), Format("1m{0}s", 60 - ChapterModel::TimerCount()));
    Press("backBaseCampButton");
    Press("stuckExitButton");
    Press("exitInterface/cancelButton");
    EXPECT_EQ(Status(), ChapterRun) << "the player has decided to stay";

    // One second before the limit of 120, so that the test need not wait for the whole time.
    ChapterModel::SetTimerCount(119);
    WaitForStatus(ChapterPause);
    EXPECT_EQ(Text("addTimeInterface/price"), "40");
    Press("addTimeInterface/buyButton");
    // With no gems left, the purchase leads to the shop. Closing the shop must bring back the
    // offer, and refusing the offer loses the chapter.
    WaitForWindow("ShopUI");
    UIMgr::HideUI("ShopUI");
    EXPECT_EQ(Status(), ChapterPause) << "the panel is still there";
    Press("addTimeInterface/closeButton");
    WaitFor("the result", [] { return CanPress("generalInterface/continueButton"); });
    EXPECT_TRUE(IsShown("loseTitle"));
    EXPECT_FALSE(IsShown("winTitle"));
    Press("generalInterface/continueButton");
    WaitForWindow("ChapterSelectUI");
    EXPECT_EQ(Sent<Finish_level_event>(CmdProto::FinishLevel).at(0).chapter_info().finish_count(), 0u);
    // The bought time belonged to this run. Its count must be back at 0 for the next one.
    EXPECT_EQ(Record(kChallenge).add_time_count, 0);
}

TEST_F(Chapters, AWonChallengeGivesAStarAndDoublesItsRewardForGems) {
    PassAllBefore(kChallenge);
    Record(kChallenge).str_count = 2;  // the next win earns the third star, which has the shortest time limit
    SetGems(60);
    const int stars = Player().TaskStar();
    Play(kChallenge);
    PlaySolution(kChallenge);
    WaitForWindow("ChapterBillingPageUI");
    WaitFor("the stage's reward", [] { return CanPress("doubleRewaredButton"); });
    EXPECT_EQ(Text("rewardObjectNameText"), NameOfObject(71701));
    EXPECT_EQ(Text("doubleRewaredButton/priceText"), "60");
    EXPECT_EQ(Find("challengeInterface/continueButton").Position().x, Find("settlementContent").Position().x)
        << "where other chapters have this button, no habitual tap must pay";
    Press("challengeInterface/gemBar/button");
    WaitForWindow("ShopUI");
    EXPECT_FALSE(CanPress("buildingTab/tabButton")) << "goods would land on a board that is about to be cleared";
    UIMgr::HideUI("ShopUI");
    // Pressed twice on purpose: the price of 60 is paid once, and the reward lies in exactly two
    // balls, not in more.
    PressTwice("doubleRewaredButton");
    Wait(1);
    Picture("challenge-won");
    EXPECT_TRUE(IsShown("rewardDouble"));
    EXPECT_EQ(Text("challengeInterface/gemBar/text"), "0");
    Press("challengeInterface/continueButton");
    EXPECT_EQ(Player().CurrentGem(), 0);
    EXPECT_EQ(Player().TaskStar(), stars + 1);
    EXPECT_THAT(InBalls(), Contains(71701).Times(2));
    EXPECT_EQ(Sent<Finish_level_event>(CmdProto::FinishLevel).back().chapter_info().star_count(), 3u);
    OpenPanel(kChallenge);
    EXPECT_TRUE(IsShown("generalChapterInterface")) << "the challenge is mastered";
    EXPECT_EQ(Find(CardOf(kChallenge), "sliderValue").Get<Image>()->FillAmount(), 1);
}

TEST_F(Chapters, RewardsOfAWinAreBookedEvenIfTheGameEndsBeforeTheyAreTaken) {
    PassAllBefore(kChallenge);
    Record(kChallenge).str_count = 2;  // the next win earns the third star, which has the shortest time limit
    Play(kChallenge);
    PlaySolution(kChallenge);
    Press("doubleRewaredButton");
    // The settlement was not left with its button, so the star and both rewards must have been
    // booked before.
    Restart();
    EXPECT_EQ(Record(kChallenge).str_count, 3);
    EXPECT_THAT(InBalls(), ElementsAre(71701, 71701)) << "doubled for diamonds";

    WinTheFirst();
    GoToCards();
    // Turns one of the two free cards and one paid card. The other free card is left, and has to
    // be given without being turned.
    Press(Find("card1"), "bgImage");
    Press(Find("card8"), "bgImage");
    const int gems = Player().CurrentGem();
    Restart();
    EXPECT_EQ(Slot(0), ChapterChestState::Lock);
    EXPECT_EQ(Player().CurrentGem(), gems);
    EXPECT_THAT(InBalls(), SizeIs(2 + 3)) << "both free cards, also the one that was not turned, and the paid one";
    ExpectSameAfterRestart();
    // A settlement that stayed pending after it was booked would give its rewards again at this
    // second start.
    Restart();
    EXPECT_THAT(InBalls(), SizeIs(2 + 3)) << "once";
}

TEST_F(Chapters, AKillInTheSettlementKeepsThePickedRewards) {
    const auto state = [](const std::vector<int>& balls) {
        return Format("{0} {1} {2}", Player().CurrentGem(), Record(1).maximum_pass_count,
                      testing::PrintToString(balls));
    };
    if (IsAfterKill()) {
        EXPECT_EQ(state(InBalls()), NoteBeforeKill());
        return;
    }
    WinTheFirst();
    GoToCards();
    for (const char* card : {"card1", "card2", "card8"}) Press(Find(card), "bgImage");
    // The picked rewards do not lie in balls yet, so the note appends them to the present ones.
    // The lists are compared as text, hence the picks must come last and in the order in which
    // they were picked.
    std::vector<int> all = InBalls();
    for (const int id : ChapterModel::SelectedRewards()) all.push_back(id);
    Kill(state(all));
}

TEST_F(Chapters, AWinIsSettledAfterTheNextLoginIfTheConnectionEnds) {
    const auto refuse = [] {
        FailNext(CmdProto::BuySpecialShopItem, GameProto::GAME_COMMON_STATUS_FAILED);
        Ask(CmdProto::BuySpecialShopItem, nullptr);
    };
    // Three ways to lose the connection: a login elsewhere, a refused request, and a reload that
    // the game itself begins.
    const std::function<void()> ends[] = {[] { Order("elsewhere"); }, refuse, [] { ReloadNow("a lost booking"); }};
    for (int win = 0; win < std::ssize(ends); ++win) {
        WinTheFirst();
        GoToCards();
        for (const char* free : {"card2", "card1"}) Press(Find(free), "bgImage");
        // Counted after the cards were picked but before they are handed over, so exactly the two
        // cards must be added later.
        const auto balls = InBalls().size();
        Press("selectRewardInterface/continueButton");
        // Comes directly after the button that ends the settlement, before anything waits for its
        // reply.
        ends[win]();
        EXPECT_TRUE(Reconnect());
        // The number of the win is also the number of the slot, because the chests of the earlier
        // wins still lie in the slots before it.
        EXPECT_EQ(Slot(win), ChapterChestState::Lock);
        EXPECT_EQ(InBalls().size(), balls + 2);
    }
}

TEST_F(Chapters, AWinKeepsAllItsRewardsEvenIfAnotherDeviceContinued) {
    const int stars = Player().TaskStar();
    Play(1);
    // The server keeps a mark of the last device that changed the garden. Send this device's mark now, or it would
    // later overwrite the mark of the other device.
    OtherDevice::LeaveMark();
    CatchUp();
    // The order matters: the relay stalls before the win, and the other device takes over before
    // the replies are lost. So the win meets a garden that has been changed elsewhere.
    TheRelay().Stall();
    PlaySolution(1);
    WaitForWindow("ChapterBillingPageUI");
    Server().Control("other-device");
    LoseReplies();
    Reconnect();
    EXPECT_EQ(Slot(0), ChapterChestState::Lock);
    EXPECT_EQ(Record(1).pass_count, 1);
    EXPECT_EQ(Player().TaskStar(), stars + 3);
    Press("ConfirmUI/yesButton");  // closes the message about lost progress
    ExpectSameAfterRestart();
}

TEST_F(Chapters, AllSixPaidCardsAndAChestWithoutASlotCanBeBought) {
    // Fills the three slots, so the chest of the next win finds none and is offered for diamonds.
    for (int slot = 0; slot < 3; ++slot) ChapterChestModel::CreateNewChest(1);
    WinTheFirst();
    GoToCards();
    Wait(0.5);
    Picture("chapter-chest-without-slot");
    EXPECT_THAT(Texts(Find("eggItem")), Contains(L10NMgr::GetText(92400015))) << "why it costs diamonds";
    const int chestPrice = std::stoi(Text("eggItem/diamondCountText"));
    // Exactly what the chest and the cards cost together. A double charge for the chest, which is
    // pressed twice, would leave too little for the cards.
    SetGems(100 + chestPrice);
    PressTwice("eggItem");
    for (const char* card : {"card8", "card7", "card6", "card5", "card4", "card3"}) Press(Find(card), "bgImage");
    // No button is pressed here: once six cards and the chest are taken, the settlement closes by
    // itself. These make up the seven objects in the report.
    WaitForWindow("ChapterSelectUI");
    const Finish_level_event report = Sent<Finish_level_event>(CmdProto::FinishLevel).back();
    EXPECT_EQ(Player().CurrentGem(), 0);
    EXPECT_EQ(report.spend_diamond(), 100u + chestPrice);
    EXPECT_EQ(report.config_index(), 0u);
    EXPECT_THAT(report.floating_list(0).include_objects(), SizeIs(7));
}

TEST_F(Chapters, TheShopIsNotLeftOpenOverTheGallery) {
    WinTheFirst();
    GoToCards();
    // Without gems, the paid card 5 can't be picked, and the shop opens in its place.
    SetGems(0);
    Press(Find("card5"), "bgImage");
    WaitForWindow("ShopUI");
    EXPECT_EQ(PlayerProfile::LoadChapterGetDiamondBuyRewaredCount(), 0)
        << "a refused pick must not use up the better odds";
    UIMgr::HideUI("ShopUI");
    Press("selectRewardInterface/continueButton");
    // The settlement is already about to close when the shop opens. It has to wait until the shop
    // is gone, and then go on to the gallery by itself.
    Press("selectRewardInterface/gemBar/button");
    WaitForWindow("ShopUI");
    Wait(5);
    EXPECT_TRUE(UIMgr::IsOpen("ChapterBillingPageUI")) << "goods from the shop would have no board";
    UIMgr::HideUI("ShopUI");
    WaitForWindow("ChapterSelectUI");
    const Finish_level_event report = Sent<Finish_level_event>(CmdProto::FinishLevel).back();
    EXPECT_THAT(report.floating_list(0).include_objects(), SizeIs(2))
        << "forgotten free cards are opened automatically";
    WaitFor("the gallery", [] { return CanPress("ChapterSelectUI/gemBar/button"); });
    Press("ChapterSelectUI/gemBar/button");
    WaitForWindow("ShopUI");
}

// Checks two places: the chat opened at home, which the gallery closes, and the chat opened in a
// chapter, which the exit panel closes.
TEST_F(Chapters, TheChatClosesWhenTheGalleryOrAPanelOpens) {
    OpenChat();
    Press("chapterButton");
    WaitForWindow("ChapterSelectUI");
    EXPECT_FALSE(IsOpen("ChatUI"));

    PassAllBefore(9);  // unlocks chapter 9, because the first chapters have no chat
    Play(9);
    OpenChat();
    Press("backBaseCampButton");
    EXPECT_FALSE(IsOpen("ChatUI"));
}

TEST_F(Chapters, ChestsUnlockOneAtATimeAndABoughtOneLeavesNoTimer) {
    const int stars = Player().TaskStar();
    Record(1).str_count = 1;  // as if an earlier win had earned one of the three stars
    // Keeps the total in line with the record. The first win then adds just the two missing stars
    // and the later wins none, so the total is `stars + 3` after each of them.
    PlayerModel::Data().SetTaskStar(stars + 1);
    std::set<int> scores;
    for (int chest = 0; chest < 3; ++chest) {
        WinTheFirst();
        scores.insert(ChapterModel::ChapterScore());
        EXPECT_EQ(Player().TaskStar(), stars + 3);
        if (chest == 2) {
            Wait(0.8);
            Picture("chapter-stage-chest");
            EXPECT_THAT(Text("SecondLevelTipUI"), testing::HasSubstr(NameOfObject(72501)))
                << "the third win also brings a stage chest";
        }
        GoToCards();
        EXPECT_EQ(Text("card1/nameText"), L10NMgr::GetText(21500006)) << "the cards of the last run are closed again";
        LeaveCards();
        const Finish_level_event report = Sent<Finish_level_event>(CmdProto::FinishLevel).back();
        ASSERT_THAT(report.floating_list(), SizeIs(1)) << "each win brings free cards";
        EXPECT_THAT(report.floating_list(0).include_objects(), SizeIs(2));
    }
    // If the score went on counting from run to run, the later ones would reach at least twice the
    // first.
    EXPECT_LT(*scores.rbegin(), 2 * *scores.begin()) << "each run counts from 0";
    EXPECT_THAT(InBalls(), Contains(72501)) << "the stage chest of the third win";
    WaitFor("the gallery", [] { return CanPress("chapterChest"); });
    Press("chapterChest");
    Wait(0.5);
    Picture("chapter-chests");
    Press("tabLocked");
    EXPECT_EQ(Tip(), "回到花园就能打开");
    const auto textIn = [](int pos, const char* label) {
        return Find(Row(pos, "scrollComponent"), label).Get<Label>()->Text();
    };
    const auto pressSlot = [](int pos) { Press(Row(pos, "scrollComponent"), "multiFunctionBtn"); };
    const auto priceOf = [](int pos) { return ChapterChestModel::ChapterChestDic().at(pos).Data()->skipNeedDiamond; };
    // Exactly enough for the chests in slots 1 and 2 at their full price. Both are bought below,
    // and the balance must end at 0.
    SetGems(priceOf(1) + priceOf(2));
    EXPECT_EQ(textIn(1, "des"), NameOfObject(72501));
    EXPECT_THAT(textIn(1, "time"), testing::HasSubstr("00:02:00"));
    EXPECT_NE(textIn(3, "tipText"), textIn(4, "tipText")) << "the last slots name the VIP levels that open them";

    pressSlot(0);
    const auto isCounting = [](int pos) {
        return Find(Row(pos, "scrollComponent"), "prgress").Get<Label>()->IsEnabled();
    };
    EXPECT_TRUE(isCounting(0) && !isCounting(1));
    // The first chest is still unlocking, so this press does not start the second one, but asks
    // whether to buy it.
    pressSlot(1);
    Wait(0.5);
    Picture("chapter-chest-question");
    EXPECT_EQ(Text("needGemCount"), TextOf(priceOf(1)));
    EXPECT_THAT(Texts(Find("ensurePanel")), testing::IsSupersetOf({NameOfObject(72501), std::string("00:02:00")}));
    EXPECT_EQ(PictureOf(Find("ensurePanel/chestImage")), "72501");
    Press("closeBtn");
    EXPECT_FALSE(IsShown("buyBtn"));
    pressSlot(1);
    UIMgr::HideUI("AllActivityUI");
    Press("chapterChest");
    EXPECT_FALSE(IsShown("buyBtn")) << "the question has closed with its window";
    pressSlot(1);
    // Four hours pass while the question is open. The first chest becomes ready, and the second
    // may then unlock for nothing.
    Skip(4h);
    EXPECT_FALSE(IsShown("buyBtn")) << "the first chest is ready, so nothing keeps this one waiting";
    const std::string open = textIn(0, "btnText");
    EXPECT_NE(open, textIn(1, "btnText"));
    pressSlot(1);
    EXPECT_EQ(Slot(1), ChapterChestState::Unlocking);
    EXPECT_EQ(textIn(1, "btnText"), "");
    EXPECT_TRUE(textIn(1, "gemText").ends_with(TextOf(priceOf(1))));
    const std::string wait = textIn(1, "time");
    Wait(2);
    EXPECT_NE(textIn(1, "time"), wait) << "the clock runs";
    pressSlot(2);
    Press("buyBtn");
    WaitFor("the chest's way home", [] { return Tip().ends_with("奖励泡泡里等你"); });
    Wait(0.5);
    Picture("chapter-chest-opened");
    // Find() throws if there is no such object, so this proves that the bought chest has left an
    // empty slot.
    EXPECT_NO_THROW(Find(Row(2, "scrollComponent"), "emptyImage"));
    // This chest is unlocking already, so the press buys it without another question. Its timer is
    // now without a purpose.
    pressSlot(1);
    EXPECT_EQ(Player().CurrentGem(), 0);
    // The new chest takes slot 1, which was just emptied, because slot 0 still holds the ready
    // chest. A timer left from the bought chest would unlock it during the next four hours.
    ASSERT_TRUE(ChapterChestModel::CreateNewChest(72501));
    Skip(4h);
    EXPECT_EQ(Slot(1), ChapterChestState::Lock) << "the timer of the bought chest must not open the next one";
    // Empties the slot by hand, so that just the first chest is left for the checks of the slot
    // pictures and for the way home.
    ChapterChestModel::ChapterChestDic().at(1).state = ChapterChestState::Empty;
    EXPECT_EQ(Slot(0), ChapterChestState::Unlock);

    UIMgr::HideUI("AllActivityUI");
    const auto isFilled = [](const char* slot) { return Find(slot).Get<Image>()->IsEnabled(); };
    EXPECT_TRUE(isFilled("ChapterSelectUI/slotImage1"));
    EXPECT_FALSE(isFilled("ChapterSelectUI/slotImage2"));
    GoHome();
    ExpectSameAfterRestart();
    // Counted in the garden, where a ready chest can be opened. Opening it must add exactly one
    // object to the map.
    const int before = MapMgr::GetMapObjectEntityCountByID(72501);
    PressDoor("activityButton");
    EXPECT_TRUE(IsShown("chapterChestTab/tabRedDot"));
    Press("chapterChestButton");
    pressSlot(0);
    Wait(1);
    EXPECT_FALSE(IsOpen("AllActivityUI")) << "the player sees where the chest lands";
    EXPECT_EQ(MapMgr::GetMapObjectEntityCountByID(72501), before + 1);
    PressDoor("activityButton");
    EXPECT_FALSE(IsShown("chapterChestTab/tabRedDot"));
    Press("AllActivityUI/closeButton");
    ExpectSameAfterRestart();
}

TEST_F(Chapters, TheHandReturnsAfterARestartAndBeginsOnAVisibleObject) {
    // Looks for the object that a finger would touch in the middle of the hand's first cell. If
    // something else covered it there, a player who follows the hand would take hold of the wrong
    // object.
    const auto picked = [] {
        const Vec2 finger = OnScreen(MiddleOf(Hand()->From()));
        return PickAt(*CameraGestureMgr::Instance()->gameCamera, finger);
    };
    Play(1);
    Tap(*MapMgr::GetMapObjectEntityByID(70022));
    ListenToTheGod();
    Restart();
    // Repeats until three objects 60602 exist. Each round checks the hand's start before following
    // it, since every merge changes what lies in front.
    while (MapMgr::GetMapObjectEntityCountByID(60602) < 3) {
        WaitFor("the hand", [] { return Hand() != nullptr; }, 8);
        EXPECT_EQ(picked(), &MapMgr::GetMapGridData(Hand()->From())->entity->Object());
        FollowTheHand();
    }
}

// Visits several chapters and leaves each with the run unfinished. Some moves follow the hand,
// while others are made without it, to check that it stays away where it can't help.
TEST_F(Chapters, TheHandLeadsToTheMerges) {
    const auto leave = [] {
        Press("backBaseCampButton");
        Press("worldMapButton");
    };
    PassAllBefore(12);
    Play(1);
    Wait(3);  // until the chapter's banner has faded
    // The hand must not appear before the player has tapped the object 70022 and read the
    // dialogue.
    EXPECT_FALSE(Hand());
    Tap(*MapMgr::GetMapObjectEntityByID(70022));
    ListenToTheGod();
    Wait(0.7);
    Picture("chapter-hand");
    // At most five moves, so a hand that leads nowhere ends in a failed check below instead of an
    // endless loop.
    for (int move = 0; move < 5 && MapMgr::GetMapObjectEntityCountByID(60601) > 0; ++move) FollowTheHand();
    EXPECT_EQ(MapMgr::GetMapObjectEntityCountByID(60602), 3);
    leave();

    Play(2);
    Tap(*MapMgr::GetMapObjectEntityByID(70022));
    ListenToTheGod();
    FollowTheHand();
    EXPECT_EQ(MapMgr::GetMapObjectEntityCountByID(20102), 2);
    leave();

    Play(3);
    FollowTheHand();
    EXPECT_TRUE(MapMgr::GetMapObjectEntityByID(20104)->ChapterTip());
    Picture("chapter-harvest-tip");
    // Takes away the object that carries the sign. Another object with the same number must get
    // it, and one sign in use shows that the old one was given back.
    ObjectRemoval::Remove(*MapMgr::GetMapObjectEntityByID(20104));
    EXPECT_TRUE(MapMgr::GetMapObjectEntityByID(20104)->ChapterTip()) << "the sign moves on to the second flower";
    EXPECT_THAT(MapMgr::clickToCollectTipPool().GetOutPoolList(), SizeIs(1)) << "none stays where the first one was";
    leave();

    Play(4);
    EXPECT_TRUE(MapMgr::GetMapGridData(1, 5)->Entity()->Tip());
    EXPECT_FALSE(MapMgr::GetMapGridData(3, 3)->Entity()->Tip()) << "nothing can clear it yet";
    Picture("chapter-bones");
    leave();

    Play(12);
    EXPECT_FALSE(Hand()) << "the player finds the place for the crystal himself";
    Drag(*MapMgr::GetMapGridData(3, 0)->entity, {2, 0});
    Drag(*MapMgr::GetMapGridData(5, 0)->entity, {3, 0});
    Wait(1.5);
    // Each pair holds the cell of an object and the cell to which it is dragged.
    for (const auto& [from, to] : {std::pair(Point(1, 2), Point(1, 3)), {{3, 2}, {2, 3}}, {{5, 2}, {5, 3}}}) {
        Drag(*MapMgr::GetMapGridData(from)->entity, to);
    }
    DoubleTap(*MapMgr::GetMapObjectEntityByID(20101));
    WaitFor("the sliver that the spirit finds", [] { return MapMgr::GetMapObjectEntityCountByID(10101) == 1; });
    Wait(1);
    EXPECT_FALSE(Hand()) << "there is no room beside the wall's slivers";
    // Moves one object to a free cell elsewhere. This makes the room that was missing, so the hand
    // can now show the merge.
    Drag(*MapMgr::GetMapGridData(5, 3)->entity, MapMgr::GetEnptyPlotList().front());
    FollowTheHand();
    EXPECT_EQ(MapMgr::GetMapObjectEntityCountByID(10102), 2);
    EXPECT_FALSE(Hand());
}

}  // namespace
