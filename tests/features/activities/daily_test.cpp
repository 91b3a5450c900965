/*
 * Plays the daily features, such as check-ins, the chest on the tree, the seven-day event and the
 * Easter eggs, mostly through simulated touches, and compares windows, models and requests sent.
 * The tests move the clock themselves, with short waits for animations and long skips for new
 * days. To cover bad connections they hold replies, fail requests or cut the line, and then check
 * that a reward is granted once. Many end by restarting the game and expecting the same state,
 * which shows that client and server agree. Objects on the map are looked up again after a
 * restart.
 */
#include "activities_game.h"
#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/com_util.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/device/device.h"
#include "engine/draw/sprite.h"
#include "engine/motion/skeleton.h"
#include "engine/ui/image.h"
#include "features/activities/check_activity_model.h"
#include "features/activities/daily_chest/daily_reward.h"
#include "features/activities/daily_chest/daily_reward_model.h"
#include "features/activities/easter_eggs/easter_eggs_dialogue.h"
#include "features/activities/easter_eggs/easter_eggs_model.h"
#include "features/activities/get_opened_activity_model.h"
#include "features/activities/qitianle_model.h"
#include "features/anniversary/calendar/year_attendance_model.h"
#include "game/seven_days.h"
#include "game/shown_look.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "map/reports/data_convert.h"
#include "protocol/messages.h"
#include "server/feature.h"
#include "server/features/activities/activities.pb.h"
#include "server/game_server.h"
#include "storage/player_profile.h"
#include "ui/widgets/qel_slider.h"
#include "ui/windows/common_object_mgr.h"

using namespace GameProto;
using Model = CheckActivityModel;

namespace {

// Starts with a veteran player unless told otherwise, and adds the ways into the daily features
// that lie on the map.
class Daily : public ActivitiesGame {
protected:
    explicit Daily(bool isVeteran = true) : ActivitiesGame(isVeteran) {}

    // The screen position is worked out after the first wait, since moving the view changes where
    // the entrance appears. The tap lands 0.6 above its origin, on the body instead of the foot.
    static void TapOnBoard(const SceneObject& entrance) {
        LookAt(entrance.Position(), entrance.Position());
        Wait(0.5);
        Tap(OnScreen(entrance.Position() + Vec3(0, 0.6f, 0)));
        Wait(0.5);
    }
    static void TapTree() { TapOnBoard(*MapMgr::Instance()->dailyReward); }
    static void OpenSevenDays() {
        TapOnBoard(MapMgr::Instance()->qitianleEntrance->Object());
        WaitForWindow("QitianleUI");
    }
    /// Presses the button of the first task of this type in the seven-day window, which leads to where it is done.
    static void GoTo(Qitianle_TaskType type) {
        // Searches the days through the model first, so that no day is selected in vain. If no day
        // has such a task, nothing is pressed.
        for (int day = 1; day <= 7; ++day) {
            if (std::ranges::count(QitianleModel::GetTaskListByDay(day), type, &QitianleUI_TaskItemData::type) == 0)
                continue;
            Press(Row(day - 1, "dailyContent"));
            // The row comes from the list of the selected day, read after the press, because its
            // order can differ from the day's own list: a claimed task moves to the end. Days
            // count from 1 and rows from 0.
            const auto tasks = QitianleModel::TaskItemList();
            const auto task = std::ranges::find(tasks, type, &QitianleUI_TaskItemData::type);
            return Press(Row(static_cast<int>(task - tasks.begin()), "taskContent"), "revieveButton");
        }
    }
    static int CountOnMap(int id) {
        // The map returns no list at all for some ids, which counts as zero objects.
        const auto* objects = MapMgr::GetMapObjectEntityListByID(id);
        return objects ? static_cast<int>(objects->size()) : 0;
    }
};

// Starts with a new player, for whom the seven newcomers' days come before the regular calendar.
class NewcomersDays : public Daily {
protected:
    NewcomersDays() : Daily(false) {}

    /// Calls the button's handler directly, because playing five weeks with simulated touches would take too long.
    static void Click(const std::string& name) {
        // A direct call skips the hit test, so it works even if something covers the button. It
        // therefore proves nothing about whether a player could reach it.
        Find(name).Get<Button>()->clicked();
        CatchUp();
    }
};

// Plays 35 days: 7 for newcomers and then 28 of the calendar. The first day goes through real
// touches and a lost connection, the others through `Click`.
TEST_F(NewcomersDays, AreEachOfferedAndGrantedOnceInFiveWeeks) {
    constexpr int kClaim = 29100008, kBackTomorrow = 29100009, kCheckIn = 28900001;
    Order("level 6");
    Restart();
    const int gems = Gems();
    OpenHub("checkActivityButton");
    CutAtNext(CmdProto::ActivityCmdGetNoviceReward);
    Press("receiveNoviceButton");
    EXPECT_TRUE(Reconnect()) << "the server may have booked the request";
    // A reload closes the hub, so it is opened again. The reward must still be on offer, since the
    // cut request did not reach its booking.
    OpenHub("checkActivityButton");
    EXPECT_TRUE(IsShown("checkActivityTab/tabRedDot"));
    EXPECT_EQ(Text("receiveNoviceButton"), L10NMgr::GetText(kClaim));
    EXPECT_TRUE(IsShown("day1/canReceiveImage"));
    // Two quick presses must count as one claim. The checks below would otherwise find more than
    // three items in the balls and more than 10 in the bank.
    PressTwice("receiveNoviceButton");
    WaitFor("the popup", &ShowsPopup);
    Wait(1);
    EXPECT_THAT(Texts(CommonObjectMgr::GetObjectCtrl()->Object()), testing::IsSupersetOf({"x3", "x5"}));
    ClosePopup();
    Wait(3);
    Picture("novice_days");
    // The bank shows each digit in its own text. Joined they give, for example, "010", which is
    // read as 10.
    const auto shownInBank = [] {
        return std::stoi(Text("diamondHundred_1") + Text("diamondTen_1") + Text("diamondSingle_1"));
    };
    EXPECT_EQ(shownInBank(), 10);
    EXPECT_EQ(CountInBalls(10102), 3);
    EXPECT_EQ(Text("receiveNoviceButton"), L10NMgr::GetText(kBackTomorrow));
    EXPECT_TRUE(IsShown("day1/receivedIcon"));
    EXPECT_THAT(Texts(Find("day4")), testing::ElementsAre("第四天", "x 2", "5"));
    Press("day4/itemImage");
    Visit("MapObjectMsgUI");
    EXPECT_FALSE(IsShown("checkActivityTab/tabRedDot"));

    // `day` counts from 0 and day 0 is done above, so 1 to 6 are the remaining newcomers' days and
    // 7 to 34 the calendar.
    for (int day = 1; day < 35; ++day) {
        SCOPED_TRACE(Format("day {0}", day));
        ForgetSent();
        // Days 3, 15 and 27 begin with a restart, the others at midnight in the running game with
        // the hub open. Both ways must bring the new day's data.
        if (day % 12 == 3) {
            Restart(24h);
            OpenHub("checkActivityButton");
            if (day == 3) EXPECT_EQ(shownInBank(), Model::NoviceBank());
        } else {
            SkipTo(1s);  // 00:00:01 UTC, when the client requests the new day's data
            if (day % 2 == 1) Skip(1h);
        }
        // `ForgetSent` has cleared the counts of the day before, so this demands exactly one
        // request a day, however the day began and whether or not another hour was skipped.
        EXPECT_EQ(CountSent(CmdProto::ActivityCmdGetSigInData), 1);
        ASSERT_EQ(Model::IsNovice(), day < 7);
        // The index starts again with the calendar: day 6 gives 6, day 7 gives 0 and day 34 gives
        // 27.
        ASSERT_EQ(Model::CurrentCheckIndex(), day < 7 ? day : day - 7);
        if (day == 1) EXPECT_EQ(Text("receiveNoviceButton"), L10NMgr::GetText(kClaim)) << "in the open window";
        if (day == 7) EXPECT_EQ(Text("checkActivityTab"), L10NMgr::GetText(kCheckIn)) << "in the open window";
        if (day == 2 || day == 9) continue;  // the player misses these two days
        // The second click must send nothing. The sum of both commands below also shows that the
        // claim did not go out as the wrong kind.
        for (int presses = 0; presses < 2; ++presses) Click(day < 7 ? "receiveNoviceButton" : "checkButton");
        EXPECT_EQ(CountSent(CmdProto::ActivityCmdGetNoviceReward) + CountSent(CmdProto::ActivityCmdActSigInData), 1);
        if (day == 3) {
            EXPECT_THAT(Texts(CommonObjectMgr::GetObjectCtrl()->Object()), testing::Contains("x10"))
                << "the VIP points of this day and of the missed one";
        }
        if (day == 6) EXPECT_THAT(Texts(CommonObjectMgr::GetObjectCtrl()->Object()), testing::Contains("x150"));
        // Hides the popup directly, which saves its closing animation on each of the many days.
        CommonObjectMgr::GetObjectCtrl()->Object().SetActive(false);
        if (day == 6) {
            EXPECT_EQ(Gems(), gems + 150) << "the bank also pays for the missed day";
            EXPECT_EQ(shownInBank(), 0);
        }
    }
    // The calendar has 28 days and the player missed one of them, day 9. The other missed day
    // belonged to the newcomers' days and does not count here.
    EXPECT_EQ(Model::CumulativeCheckDays(), 27);
    EXPECT_EQ(CountInBalls(50301), 1) << "the reward of the last day";
    CloseHub();
    ExpectSameAfterRestart();
}

// Searches the tasks of the day for a finished one of this type. A day without such a task gives
// false.
bool HasPlayedTenMinutesOn(int day) {
    return std::ranges::any_of(QitianleModel::GetTaskListByDay(day), [](const auto& task) {
        return task.type == Qitianle_TaskType::Online10Min && task.IsFinish();
    });
}

TEST_F(NewcomersDays, AppearOnTheMapAtTheirLevelsWithoutARestart) {
    const auto& board = *MapMgr::Instance();
    for (int level = 2; level <= 8; ++level) {
        SCOPED_TRACE(level);
        // Row `level - 1` of the table holds the experience that lifts the player to `level`, so
        // row 3 leads to level 4. Going through all levels from 2 to 8 checks both sides of the
        // three thresholds 4, 6 and 8.
        PlayerModel::Data().SetCurrentExp(TableDataMgr::GetSingleRoleExpData(level - 1)->exp);
        Wait(3);
        EXPECT_EQ(board.qitianleEntrance->Object().IsActive(), level >= 4);
        EXPECT_EQ(board.qitianleHand->IsActive(), level >= 6);
        EXPECT_EQ(YearAttendanceModel::IsOpen(), level >= 8);
    }
}

TEST_F(NewcomersDays, CountTenMinutesOfPlayOnEachDayThatHasBegun) {
    Order("level 5");
    Restart();
    // Eleven minutes would be enough if they counted. The check after the restart relies on this
    // too: with them, the total would already be 20.
    Wait(11 * 60, 1);
    EXPECT_FALSE(HasPlayedTenMinutesOn(1)) << "the event opens at level 6";
    PlayerModel::Data().SetCurrentExp(TableDataMgr::GetSingleRoleExpData(5)->exp);
    // Nine minutes before the restart and two after it make eleven, so the task can finish only if
    // the time played survives the restart.
    Wait(9 * 60, 1);
    Order("level 6");
    Restart();
    EXPECT_FALSE(HasPlayedTenMinutesOn(1));
    Wait(2 * 60, 1);
    EXPECT_TRUE(HasPlayedTenMinutesOn(1));

    SkipTo(1s);
    // Five minutes are too few alone but would suffice if the first day's time carried over. With
    // six more the second day reaches eleven.
    Wait(5 * 60, 1);
    EXPECT_FALSE(HasPlayedTenMinutesOn(2)) << "each day has its own ten minutes";
    Wait(6 * 60, 1);
    EXPECT_TRUE(HasPlayedTenMinutesOn(2)) << "the day has begun while the player was playing";
    EXPECT_FALSE(HasPlayedTenMinutesOn(3));
}

TEST_F(NewcomersDays, CountTenMinutesOfPlaySeparatelyForEachPlayer) {
    Order("level 6");
    Restart();
    Wait(8 * 60, 1);
    SignOut();
    SignInAsNewPlayer();
    Order("level 6");
    Restart();
    // The 8 minutes of the first player and these 4 would make 12, so a shared counter would
    // finish the task here. With 7 more the second player reaches 11 alone.
    Wait(4 * 60, 1);
    EXPECT_FALSE(HasPlayedTenMinutesOn(1));
    Wait(7 * 60, 1);
    EXPECT_TRUE(HasPlayedTenMinutesOn(1));
}

TEST_F(Daily, CheckInsCanBeMadeUpAndEarnStageRewards) {
    const int gems = Gems(), gold = Gold();
    OpenHub("checkActivityButton");
    // Pressed before the new day begins, this must be refused with a tip.
    Press("supplementButton");
    EXPECT_EQ(Tip(), L10NMgr::GetText(29000013));
    SkipTo(1s);
    ASSERT_EQ(Model::CheckableRewardCount(), 1);
    EXPECT_TRUE(IsShown("checkActivityTab/tabRedDot"));
    EXPECT_THAT(Text("refreshTime"), testing::StartsWith("23:59"));
    // The badge on the main screen may include other rewards, so the later check expects one less
    // than this instead of a fixed number.
    const int badge = std::stoi(Text("checkableRewardCountText"));
    // The weeks begin on a Monday, so a month that starts on a Sunday leaves the first six cells
    // empty and fills the seventh.
    EXPECT_TRUE(Texts(Row(5, "checkWrapContent")).empty() && !Texts(Row(6, "checkWrapContent")).empty())
        << "the calendar begins on a Sunday";
    const auto buttonColor = [] { return ColourOf(Find("checkButton")); };
    const Color ready = buttonColor();
    PressTwice("checkButton");
    ClosePopup();
    EXPECT_NE(buttonColor(), ready) << "the button is grey until tomorrow";
    EXPECT_EQ(Model::CheckableRewardCount(), 0);
    EXPECT_FALSE(IsShown("checkActivityTab/tabRedDot"));
    EXPECT_EQ(Text("checkableRewardCountText"), TextOf(badge - 1)) << "on the main screen";
    EXPECT_EQ(FindAll("checkWrapContent/receivedIcon").size(), 1);
    EXPECT_EQ(Text("cumulativeText"), "累计签到1天");
    EXPECT_EQ(CountInBalls(10102), 2);
    Press("checkWrapContent/dayCell");
    Visit("MapObjectMsgUI");
    EXPECT_THAT(Texts(Find("stage1")), testing::UnorderedElementsAre("2", "x10")) << "days needed, and the reward";
    // From here to the stage button the presses must be refused: today is already done, and one
    // check-in is short of the two that the first stage needs.
    Press("checkButton");
    EXPECT_EQ(Tip(), L10NMgr::GetText(29000012)) << "already checked in today";
    Press("stage1/itemButton");
    EXPECT_EQ(Tip(), "签到次数不足");

    Press("supplementButton");
    ClosePopup();
    Picture("check_in");
    EXPECT_EQ(Gold(), gold + 100) << "the reward of the missed day";
    EXPECT_EQ(Model::SupplementCount(), 2);
    EXPECT_EQ(Text("supplementCount"), "还可补签2次");
    EXPECT_EQ(Text("cumulativeText"), "累计签到2天");
    EXPECT_EQ(FindAll("checkWrapContent/receivedIcon").size(), 2);
    EXPECT_TRUE(IsShown("checkActivityTab/tabRedDot")) << "a stage is reached";
    const auto isStageGrey = [] { return IsGrey(Find("stage1/itemImage")); };
    EXPECT_FALSE(isStageGrey());
    PressTwice("stage1/itemButton");
    ClosePopup();
    EXPECT_TRUE(isStageGrey());
    // The bar runs from 0 to the day of the last stage, so two check-ins fill two parts of that
    // number.
    EXPECT_FLOAT_EQ(Find("checkStageProgress").Get<QelSlider>()->GetCurrentValue(),
                    2.0f / static_cast<float>(Model::CheckStageList.back()->Day()))
        << "the bar overshoots a reached stage, then returns to the right value";
    EXPECT_FALSE(IsShown("checkAnimationIcon")) << "the stamp stays only in the calendar";
    EXPECT_EQ(Gems(), gems + 10);
    EXPECT_FALSE(IsShown("checkActivityTab/tabRedDot"));
    // Three requests fit the check-in, the made-up day and the stage reward. The doubled and
    // refused presses added none.
    EXPECT_EQ(CountSent(CmdProto::ActivityCmdActSigInData), 3);

    CutAtNext(CmdProto::ActivityCmdGetSigInData);
    SkipTo(1s);
    // Usually false: a lost request for data does not make the game load again. A lost booking does, such as that of an
    // item that a creature has just found.
    const bool isLoadedAnew = Reconnect();
    // The new day must arrive without help from the test. Whether the hub is still open depends on
    // whether the game loaded again, so the next two lines apply only if it did not.
    WaitFor("the new day, although its request was lost", Model::JudgeCanCheck);
    if (!isLoadedAnew) EXPECT_EQ(FindAll("checkWrapContent/canReceiveImage").size(), 1) << "in the open window";
    if (!isLoadedAnew) CloseHub();
    ExpectSameAfterRestart();
}

TEST_F(Daily, ACheckInForYesterdayIsRefusedAndCanBeRepeated) {
    constexpr int kHasChanged = 93700000;
    const auto& stages = Model::CheckStageList;
    // Changes the saved state on the server while the client still holds the old one. The new day
    // requested after `SkipTo` brings it to the client.
    Server().Visit([&](Server::Call& call) {  // the player has claimed all stages, and has one check-in more
        auto& saved = call.Saved<ServerSave::CheckIn>();
        saved.set_total(static_cast<unsigned>(stages.back()->Day()) + 1);
        for (unsigned stage = 0; stage < stages.size(); ++stage) (*saved.mutable_stages())[stage] = true;
    });
    Skip(24 * 24h);
    SkipTo(1s);
    OpenHub("checkActivityButton");
    EXPECT_TRUE(IsShown("checkWrapContent/canReceiveImage")) << "the calendar has scrolled to today";
    // The saved total was the last stage's day plus 1. Once all stages are claimed a new round
    // begins, and that one extra check-in is carried into it.
    EXPECT_EQ(Text("cumulativeText"), "累计签到1天");
    EXPECT_EQ(stages.front()->Status(), CheckRewardStatus::CannotReceive) << "the stages begin again";
    // With the replies held back, the client goes past midnight but still shows yesterday's
    // calendar. Its check-in is then for a day that the server has left behind.
    HoldReplies(CmdProto::ActivityCmdGetSigInData);
    Skip(24h + 10s);
    Press("checkButton");
    EXPECT_EQ(Tip(), L10NMgr::GetText(kHasChanged));
    ReleaseReplies();
    // Read after the replies are released, so that the difference of one comes from the repeated
    // press alone and shows that the refused one was not counted.
    const int days = Model::CumulativeCheckDays();
    Press("checkButton");
    ClosePopup();
    EXPECT_EQ(Model::CumulativeCheckDays(), days + 1);
    CloseHub();
    ExpectSameAfterRestart();
}

TEST_F(Daily, TheNextCheckInStagesFollowTheClaimOfTheLast) {
    const auto& stages = Model::CheckStageList;
    Server().Visit([&](Server::Call& call) {  // the last stage is unclaimed, and two more check-ins have followed
        auto& saved = call.Saved<ServerSave::CheckIn>();
        saved.set_total(static_cast<unsigned>(stages.back()->Day()) + 2);
        // Writing `stage + 1 < size` leaves out the last stage and also avoids subtracting from an
        // unsigned size.
        for (unsigned stage = 0; stage + 1 < stages.size(); ++stage) (*saved.mutable_stages())[stage] = true;
    });
    SkipTo(1s);
    OpenHub("checkActivityButton");
    // Claiming the last stage starts the next round. Its day is taken off the total, so the last
    // day plus 2 leaves 2, which is just enough for the first stage, claimed below.
    Press("stage4/itemButton");
    ClosePopup();
    EXPECT_EQ(Text("cumulativeText"), "累计签到2天");
    EXPECT_EQ(Model::CheckableRewardCount(), 2) << "today's check-in and the first of the next stages";
    Press("stage1/itemButton");
    ClosePopup();
    CloseHub();
    ExpectSameAfterRestart();
}

TEST_F(Daily, TheChestBecomesReadyOverTimeAndDependsOnTheRank) {
    // Looks the tree up anew at each call, so the answer holds for the current map.
    const auto isOnTree = [] {
        return MapMgr::Instance()->dailyReward->Get<DailyReward>()->fruitSprite->Object().IsActive();
    };
    EXPECT_TRUE(isOnTree());
    TapTree();
    EXPECT_EQ(CountOnMap(DailyRewardModel::kFirstChest), 1);
    // Gives the fruit time to disappear before its state is read.
    Wait(1.5);
    EXPECT_FALSE(isOnTree());
    TapTree();
    Picture("daily_chest_growing");
    EXPECT_EQ(Top(), "MainUI") << "the chest is not ready yet";
    const SceneObject& tree = *MapMgr::Instance()->dailyReward->Get<DailyReward>()->progressObject;
    // A new chest takes 23 hours to grow, so shortly after the first one was taken the countdown
    // shows 22 hours and 59 minutes.
    EXPECT_THAT(Texts(tree), testing::Contains(testing::StartsWith("22:59:")));
    Skip(23h);
    EXPECT_TRUE(isOnTree());
    EXPECT_FALSE(tree.IsActive()) << "the chest is ready";
    const int chest = DailyRewardModel::Data().boxId;
    TapTree();
    EXPECT_EQ(Text("haveNextChest_CurrentChestText"), ComUtil::GetNameForId(chest));
    const RankData& next = *DailyRewardModel::NextRankData();
    EXPECT_EQ(Text("haveNextChest_NextChestText"), ComUtil::GetNameForId(next.rankChest));
    EXPECT_THAT(Text("haveNextChest_NextTargetText"),
                testing::HasSubstr(TextOf(next.needScore - PlayerModel::Data().TrophyCount())));
    // Leaving for the raid window, and later closing the chest window, must both keep the chest.
    // The count of 0 below confirms that neither claimed it.
    Press("haveNextChest_RankUpButton");
    WaitForWindow("PlunderUI");
    Press("PlunderUI/closeButton");
    TapTree();
    Press("RankChestReceiveUI/closeButton");
    Wait(0.5);
    Picture("daily_chest_ripe");
    EXPECT_EQ(CountOnMap(chest), 0);
    TapTree();
    PressTwice("haveNextChest_ReceiveButton");
    EXPECT_EQ(CountOnMap(chest), 1);
    EXPECT_FALSE(isOnTree());
    // One request for the chest at the start and one for the double press. The taps in between,
    // while it was growing or merely looked at, sent nothing.
    EXPECT_EQ(CountSent(CmdProto::GetDailyBox), 2);
    ExpectSameAfterRestart();
    // The chest on offer follows the rank, so a large jump in trophies must change it without a
    // new request from the test.
    PlayerModel::UpdateTrophyMount(100'000);
    EXPECT_NE(DailyRewardModel::Data().boxId, chest);
}

TEST_F(Daily, TheChestThatFindsNoRoomIsTheSameOnTheServer) {
    constexpr int kSprout = 10101;
    MapGridList cells;
    // Fills the board one sprout at a time. The search writes the free cells into `cells` and
    // returns false when no sprout fits, which ends the loop.
    while (MapMgr::GetPlacableGrids(Point::zero, *TableDataMgr::GetSingleMapObjectData(kSprout), nullptr, cells)) {
        MapMgr::AddMapObjectOnGrid(cells.front()->point, kSprout);
    }
    TapTree();
    const auto reports = Sent<Get_daily_box_event>(CmdProto::GetDailyBox);
    // Must stop the test on failure, because the next line reads the first report.
    ASSERT_EQ(reports.size(), 1);
    EXPECT_EQ(reports[0].place(), BOX_LAY_PLACE_FLOATING);
    // Turns the reported object back into the client's form and compares it with the newest ball,
    // so that contents are compared and not just ids.
    const auto ball = DataConvert::ToMapObjectGameData(reports[0].object().object(), 0, 0);
    EXPECT_TRUE(TrophyBallMgr::TrophyBallEqual(*ball, *TrophyBallMgr::BaseCampTrophyBallList().back()));
}

TEST_F(Daily, MergesCountForTheSevenDaysAndEarnTheStageReward) {
    constexpr int kClaimedText = 32300005, kCluster = 10103;
    const auto taskRow = [](int row) { return Texts(Row(row, "taskContent")); };
    const auto stageBar = [] { return Find("dailyTaskStageProgress").Get<QelSlider>()->GetCurrentValue(); };
    EXPECT_TRUE(MapMgr::Instance()->qitianleHand->IsActive());
    // With the replies held, the merge is reported but unconfirmed. The tip must wait for the
    // server's count, as the first check of `CanShowTipAnmation` shows.
    HoldReplies(CmdProto::FestivalUpdateTaskActivityProgress);
    QitianleModel::UpdateTaskProGress(Qitianle_TaskType::Merge, 1, 0);
    const auto reports = Sent<Update_activity_progress_event>(CmdProto::FestivalUpdateTaskActivityProgress);
    ASSERT_EQ(reports.size(), 2) << "the two tasks of the first day, none of a later one";
    EXPECT_EQ(reports[0].progress(), 1);
    EXPECT_FALSE(QitianleModel::CanShowTipAnmation());
    CutConnection();
    // False means that the game did not load again: the progress is brought up to date within the
    // running game.
    EXPECT_FALSE(Reconnect());
    EXPECT_TRUE(QitianleModel::CanShowTipAnmation()) << "the server has counted the merge";
    EXPECT_EQ(MapMgr::Instance()->qitianleEntrance->PlayingOn(0), "idle2") << "the entrance beckons";
    // The late replies arrive after the progress is already known and must not add to it. The rows
    // below still show 1/1 and one tenth.
    ReleaseReplies();

    OpenSevenDays();
    EXPECT_FALSE(MapMgr::Instance()->qitianleHand->IsActive()) << "the player has found the entrance";
    EXPECT_TRUE(IsShown("dailyContent/redPoint"));
    EXPECT_EQ(Text("rewardIconText"), "x1");
    Press("rewardIconImage");
    Visit("MapObjectMsgUI");
    EXPECT_THAT(taskRow(0), testing::ElementsAre("合成一次", "1/1", "x20", "领取"));
    EXPECT_THAT(Texts(), testing::IsSupersetOf({"七日花园节", "第1天"}));
    EXPECT_FLOAT_EQ(Find(Row(1, "taskContent"), "sliderValue").Get<Image>()->FillAmount(), 0.1f) << "1 of 10 merges";
    // A failed claim must leave the score at 0 and the task open, so that the next press can still
    // succeed.
    FailNext(CmdProto::FestivalFinishActivityTask);
    Press("revieveButton");
    EXPECT_EQ(QitianleModel::CurScore(), 0);
    // The reload overtakes the reply to the claim. When the reply then arrives as well, the 20
    // points must not be added a second time.
    HoldReplies(CmdProto::FestivalFinishActivityTask);
    PressTwice("revieveButton");
    QitianleModel::RequestQitianleTaskData();  // the reload already includes the claim
    CatchUp();
    ReleaseReplies();
    Wait(2);
    EXPECT_EQ(Text("dayPointsText"), "20");
    // The number stands between markup tags, so the brackets in the pattern make sure that it is
    // exactly 20 and not part of a longer number.
    EXPECT_THAT(Text("activePointText"), testing::HasSubstr(">20<"));
    EXPECT_THAT(taskRow(static_cast<int>(QitianleModel::TaskItemList().size()) - 1),
                testing::Contains(L10NMgr::GetText(kClaimedText)))
        << "the claimed task is the last of the list";
    EXPECT_FLOAT_EQ(stageBar(), 20 / 100.0f);
    for (const auto& [marker, gift] : {std::pair("marker3", "x10"), {"marker2", "x1"}}) {
        Press(Find(marker), "stageButton");
        Wait(0.5);
        EXPECT_THAT(Texts(Find("dailyTaskRewardShowItem")), testing::Contains(gift)) << "the gift of a later stage";
    }
    Picture("seven_days");
    // The first attempt loses its connection and the second is pressed twice, yet the gift of two
    // items must arrive once.
    CutAtNext(CmdProto::FestivalGetTaskActivityDailyReward);
    Press("marker1/stageButton");
    EXPECT_TRUE(Reconnect()) << "the server may have booked the request";
    OpenSevenDays();
    HoldReplies(CmdProto::FestivalGetTaskActivityDailyReward);
    PressTwice("marker1/stageButton");
    // The window is closed before the reply comes. The popup with the gift must still appear, so
    // it cannot depend on the open window.
    Press("QitianleUI/closeButton");
    ReleaseReplies();
    ClosePopup();
    EXPECT_EQ(CountInBalls(kCluster), 2);
    EXPECT_FALSE(QitianleModel::CanShowTipAnmation()) << "nothing is left to claim";
    ExpectSameAfterRestart();
    OpenSevenDays();
    EXPECT_FALSE(IsShown("dailyContent/redPoint"));

    SkipTo(1s);
    // Seven days less the two that have begun leave five locks.
    EXPECT_EQ(FindAll("dailyContent/lockSceneObject").size(), 5) << "the second day has opened in the open window";
    EXPECT_EQ(QitianleModel::selectDay, 1) << "the player is still looking at the first day";
    Press(Row(1, "dailyContent"));
    EXPECT_EQ(QitianleModel::selectDay, 2);
    EXPECT_EQ(Text("dayPointsText"), "0") << "of the second day";
    EXPECT_EQ(stageBar(), 0);
    EXPECT_FALSE(IsShown("dailyTaskRewardShowItem")) << "the bubble closes with the next tap";
    EXPECT_EQ(FindAll("dailyContent/selectSceneObject").size(), 1);
    Press(Row(2, "dailyContent"));
    EXPECT_EQ(QitianleModel::selectDay, 2) << "the third day is locked";
    // The event runs out while its window is open. The window must close by itself, and the
    // entrance must leave the map.
    Skip(9 * 24h);
    EXPECT_FALSE(IsOpen("QitianleUI"));
    EXPECT_FALSE(MapMgr::Instance()->qitianleEntrance->Object().IsActive());
}

TEST_F(Daily, RaidAndAllianceTasksAreRefusedBelowLevelTen) {
    Order("level 9");
    // Six days later all seven days have begun, so the loop below can select each of them.
    Restart(6 * 24h);
    UIMgr::ShowUI("RankChestReceiveUI");
    EXPECT_TRUE(CanPress("haveNextChest_ReceiveButton"));
    EXPECT_FALSE(IsShown("haveNextChest_RankUpButton"));
    Press("RankChestReceiveUI/closeButton");

    OpenSevenDays();
    int refused = 0;
    for (int day = 1; day <= 7; ++day) {
        Press(Row(day - 1, "dailyContent"));
        const auto& tasks = QitianleModel::TaskItemList();
        for (int row = 0; row < std::ssize(tasks); ++row) {
            const std::string_view window = tasks[static_cast<std::size_t>(row)].GetSkipUIName();
            // Picks the tasks by the window they lead to instead of by type, so other tasks are
            // left alone and the test stays in the event's window.
            if (window != "PlunderUI" && window != "LeagueUI") continue;
            Press(Row(row, "taskContent"), "revieveButton");
            EXPECT_EQ(Tip(), "10级开放");
            ASSERT_EQ(Top(), "QitianleUI");
            ++refused;
        }
    }
    // Guards against a loop that finds nothing to test: at least two tasks must have been refused.
    EXPECT_GT(refused, 1);

    GoTo(Qitianle_TaskType::BuyEggs);
    Press(Row(0, "commonTagComponent/scrollComponent"), "buyButton");
    Press("limitTab/tabButton");
    constexpr int kEggOfTheDay = 2;
    Press(Row(kEggOfTheDay, "limitTagComponent/scrollComponent"), "buyBtn");
    // The second egg may open a window with details before it is bought. Either way both purchases
    // must count for the task.
    if (IsOpen("MapObjectMsgUI")) Press("MapObjectMsgUI/buyButton");
    Press("ShopUI/closeButton");
    EXPECT_EQ(CountedForSevenDays(Qitianle_TaskType::BuyEggs), 2);
    OpenSevenDays();
    GoTo(Qitianle_TaskType::RefreshVIPShop);
    Press("freeRefreshButton");
    Press("VIPUI/closeButton");
    EXPECT_EQ(CountedForSevenDays(Qitianle_TaskType::RefreshVIPShop), 1);

    // The way to an alliance through the chat must be locked at the same level as the task.
    Press("chatButton");
    Press("allianceInfoButton");
    Press("joinNowButton");
    EXPECT_EQ(Tip(), "10级开放");
    EXPECT_EQ(Top(), "ChatUI");
    Press("ChatUI/closeButton");
    OpenSevenDays();
    // This task leaves the base camp for the chapter selection, so the main window has to come
    // back before the event can be opened again.
    GoTo(Qitianle_TaskType::LevelFinish);
    EXPECT_EQ(Top(), "ChapterSelectUI");
    EXPECT_FALSE(IsOpen("MainUI"));
    Press("ChapterSelectUI/backBaseCampButton");
    WaitForWindow("MainUI");
    OpenSevenDays();
    GoTo(Qitianle_TaskType::LockyDraw);
    Order("give 10 1");
    ComUtil::ChangeDirectModificationData(DMDataID::Chip, 1);
    Press(Row(static_cast<int>(ActivityTaskUIModel::residentActivityData.size()) - 1, "wrapContent"), "enterButton");
    Wait(1);
    Press("lotteryButton");
    EXPECT_EQ(CountedForSevenDays(Qitianle_TaskType::LockyDraw), 1);
}

TEST_F(Daily, TheFinalRewardIsGrantedOnceAndHiddenFromTheNextPlayer) {
    // Moves to the last day, when the tasks of all seven days can be finished.
    Skip(6 * 24h);
    EXPECT_TRUE(Tap(Receive({20201, 10104})));
    Wait(2);
    EXPECT_TRUE(Tap(Usable(20201)));
    CatchUp();
    EXPECT_EQ(CountedForSevenDays(Qitianle_TaskType::ClickItem), 1);
    EXPECT_EQ(CountedForSevenDays(Qitianle_TaskType::GetItem), 1);
    for (int day = 1; day <= 7; ++day) {
        for (const auto& task : QitianleModel::Tasks(QitianleModel::GetTaskListByDay(day))) {
            // Progress of 99 is meant to exceed what a task needs, and the target id is passed
            // along for tasks that count one particular item. The claims go straight to the model
            // because pressing every row would take long.
            QitianleModel::UpdateTaskProGress(task.type, 99, task.targetId);
            QitianleModel::RequestFinishTask(task, nullptr);
            CatchUp();
        }
    }
    OpenSevenDays();
    EXPECT_EQ(QitianleModel::selectDay, 7);
    EXPECT_FALSE(IsShown("recieveRewardButtonImage")) << "not ticked yet";
    // The first claim fails and must leave the button usable. The double press after it must grant
    // the reward a single time.
    FailNext(CmdProto::FestivalGetTaskActivityReward);
    Press("recieveRewardButton");
    PressTwice("recieveRewardButton");
    ClosePopup();
    EXPECT_EQ(CountInBalls(50802), 1);
    EXPECT_FALSE(CanPress("recieveRewardButton"));
    EXPECT_EQ(Text("recieveRewardButton"), L10NMgr::GetText(32300005)) << "claimed";
    EXPECT_TRUE(IsShown("recieveRewardButtonImage"));
    SignOut();
    // The configuration must be gone as soon as the player signs out, or the next player would
    // start with this one's score and claimed reward.
    EXPECT_FALSE(QitianleModel::qitianleConfig);
    SignInAsNewPlayer();
    EXPECT_EQ(QitianleModel::CurScore(), 0);
    ExpectSameAfterRestart();
}

TEST_F(Daily, AnEggGoesOnTalkingAfterARestartAndGivesItsPresent) {
    std::string opened;
    // Catches the address instead of opening it. The handler reports success unless the address is
    // empty.
    Device::OpenAddressesWith([&](const std::string& address) { return !(opened = address).empty(); });
    // the web activity is hidden from players of all real levels
    Server().Visit([](Server::Call& call) { call.player.Essential().set_level(100); });
    Restart(3 * 24h);
    Wait(3);
    Press("linkActivityButton");
    EXPECT_THAT(opened, testing::EndsWith("?id=10001"));

    const auto tap = [](int id) {
        // Tries again until the tap gets through, since something may be in front of the object.
        // The entity is looked up on each try because it may have moved.
        WaitFor("a free view", [id] { return Tap(*MapMgr::GetMapObjectEntityByID(id)); });
        Wait(1.5);
    };
    ASSERT_EQ(CountOnMap(EasterEggsModel::GroundEasterEggsId), 1);
    tap(EasterEggsModel::GroundEasterEggsId);
    // Opening the box on the ground brings out the egg that speaks. The assertion stops the test
    // here, because the next line follows the pointer.
    ASSERT_TRUE(EasterEggsDialogue::Instance);
    const int egg = EasterEggsDialogue::Instance->Object().Get<MapObject>()->Id();
    tap(egg);
    // The line reached so far is remembered, to show after the restart that the conversation goes
    // on from there instead of from its beginning.
    const std::string line = Text("nextDialogueButton");
    Picture("easter_egg");
    Restart();
    Wait(3);
    EXPECT_EQ(Text("nextDialogueButton"), line);
    EXPECT_EQ(CountOnMap(EasterEggsModel::GroundEasterEggsId), 0) << "no second box beside the egg";
    Aim(*MapMgr::GetMapObjectEntityByID(egg));
    Press("nextDialogueButton");
    HoldReplies(CmdProto::ActivityCmdEasterEgg);
    tap(egg);
    tap(egg);  // the egg must give its present only once
    // While the reply is held the egg stays on the map, so the second tap does reach it. It leaves
    // when the present has arrived.
    EXPECT_EQ(CountOnMap(egg), 1);
    ReleaseReplies();
    ClosePopup();
    EXPECT_EQ(CountOnMap(egg), 0);
    EXPECT_EQ(CountInBalls(50201), 1);
    ExpectSameAfterRestart();
}

TEST_F(Daily, ABottleFloatsWhereThePlayerCanSeeIt) {
    Restart(3 * 24h);
    Wait(3);
    MapMgr::RemoveMapObjectEntity(*MapMgr::GetMapObjectEntityByID(EasterEggsModel::GroundEasterEggsId));
    // Occupies all the free land after the box is removed, so the new container has nowhere to go
    // but the water.
    for (const Point plot : MapMgr::GetEnptyPlotList()) MapMgr::AddMapObjectOnGrid(plot, 10401);
    // Makes the profile remember an earlier container at (-5, 44). The bottle must nevertheless
    // float inside the current view.
    PlayerProfile::SaveHaveEasterEggsContainer(true);
    PlayerProfile::SaveHaveEasterEggsContainerPointX(-5);
    PlayerProfile::SaveHaveEasterEggsContainerPointY(44);
    GetOpenedActivityModel::Event_Easter_egg_activityOpen({});
    CatchUp();
    const auto* bottles = MapMgr::GetNoSaveMapObjectEntityListByID(EasterEggsModel::WaterEasterEggsId);
    // The map may return no list at all, so the pointer is tested before its size. The assertion
    // also protects the access to the first bottle.
    ASSERT_TRUE(bottles && bottles->size() == 1);
    EXPECT_TRUE(CameraGestureMgr::Instance()->ViewRange().Contains(bottles->front()->Object().Position().XY()));

    Skip(3 * 24h);
    // The list is fetched again, because the pointer from before the skip may no longer be valid.
    // A missing list and an empty one both mean that the bottle is gone.
    bottles = MapMgr::GetNoSaveMapObjectEntityListByID(EasterEggsModel::WaterEasterEggsId);
    EXPECT_TRUE(!bottles || bottles->empty()) << "the event is over";
}

}  // namespace
