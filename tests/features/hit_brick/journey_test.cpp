/*
 * Plays the brick game through its windows and checks that a cleared level is paid once, whatever
 * happens to its web report. A victory is kept under BrickVictories until it is settled, and the
 * tested levels pay 5 gems times their number. AnswerWith replaces the web service, where an empty
 * WebAnswer stands for a lost call, and nullptr brings the service back. An Order to hold a page
 * keeps back its answers until the same order is given without a path. BrickBreaker supplies the
 * play, and UnansweredVictory adds a ball opened in the meantime.
 */
#include <gmock/gmock.h>

#include "config/rows/row_values.h"
#include "core/app/running_game.h"
#include "core/time/timer_mgr.h"
#include "engine/device/web.h"
#include "engine/draw/camera.h"
#include "engine/input/simulate.h"
#include "engine/ui/canvas.h"
#include "features/activities/activities_game.h"
#include "features/hit_brick/field/baffle_move.h"
#include "features/hit_brick/field/ball_move.h"
#include "features/hit_brick/field/camera_follow.h"
#include "features/hit_brick/field/map_load.h"
#include "features/hit_brick/hit_brick_activity_ui_model.h"
#include "features/hit_brick/hit_brick_game_mgr.h"
#include "features/hit_brick/hit_brick_game_model.h"
#include "features/hit_brick/hit_brick_windows.h"
#include "game/relay.h"
#include "game/web_service.h"
#include "map/weather/weather_model.h"
#include "map/weather/weather_ui_ctrl.h"
#include "net/net_mgr.h"
#include "net/unanswered/unanswered.h"
#include "protocol/messages.h"
#include "server/features/hit_brick/hit_brick.pb.h"

namespace {

class BrickBreaker : public ActivitiesGame {
protected:
    // Opens the hub itself, so a test that has just left a game closes the hub before calling this
    // again.
    static void StartGame() {
        UntilBricksAreOffered();
        OpenHub();
        Choose(GameProto::ACTIVITY_AD_GAMES);
        Picture("hit_brick_page");
        Press("playButton");
        WaitForWindow("HitBrickGameUI");
        EXPECT_FALSE(IsOpen("AllActivityUI")) << "it would cover the field";
        Wait(0.5);
        Picture("hit_brick_field");
    }

    // Aims from close to the paddle's height, so the shot is nearly level, and fires on release.
    // The ball must not have been launched yet, or no dots would appear. Other parts can share
    // their parent, so the counts are compared with the one taken before.
    static void Shoot() {
        const auto countParts = [] { return HitBrickGameUICtrl::instance->cellsInGame->ChildCount(); };
        const std::size_t before = countParts();
        Simulated::Press(CameraFollow::instance->worldCamera->WorldToScreen(Vec2{8, 3.7f}).XY());
        Wait(0.3);
        EXPECT_GT(countParts(), before) << "dots show the ball's path";
        Simulated::Release();
        Wait(0.1);
        EXPECT_EQ(countParts(), before) << "the dots disappear with the shot";
    }
    /// Leaves only one brick, straight ahead of the paddle, and shoots the ball at it.
    static void Win() {
        for (CellInEditor* cell : MapLoad::instance->cellInGameArray) cell->Data().isCollision = false;
        // The cell's right face is at 51 * 0.2 = 10.2, so the ball travels from 11.82 to 10.31,
        // about ten steps of 0.15. As the only breakable brick left, it ends the game.
        ASSERT_TRUE(MapLoad::instance->SetBuildCellsInEditorData("50,18,ffffff,True,True"));
        Shoot();
        WaitFor("the last brick", [] { return !HitBrickGameMgr::isBegin; }, 10);
    }
    static void Lose() {
        Shoot();
        // All balls have to go, because the game continues as long as one is in the field.
        for (const auto& ball : HitBrickGameMgr::instance->originalBalls)
            ball->Object().SetPosition({14.5f, 1});  // below the paddle
        WaitForWindow("HitBrickGameOverUI");
        EXPECT_EQ(HitBrickGameMgr::instance->speed, 0);
    }
    static void WaitForVictory() {
        Until("the victory", [] { return IsOpen("HitBrickGameVectoryUI"); });
    }

    /// Reports a victory in the first level, without playing it.
    static void ReportVictory() {
        HitBrickActivityUIModel::RequestUserDataConfigint(HitBrickGameModel::HitBrickGameId, 1, 1,
                                                          [] { HitBrickGameModel::TakeVictory(1); });
    }
};

TEST_F(BrickBreaker, AWonLevelIsPaidOnceAndTheNextOneWaitsAfterARestart) {
    const int gems = Gems();
    WeatherModel::ChangeWeather(WeatherEnum::Night, true);
    const auto isDark = [] { return WeatherModel::weatherUICtrl()->Object().Get<Canvas>()->IsShown(); };
    EXPECT_TRUE(isDark());
    // Uses the shop's free refresh now, so that the check after the game can expect no mark on the
    // shop.
    Press("vipButton");
    Press("freeRefreshButton");
    Press("VIPUI/closeButton");
    StartGame();
    EXPECT_FALSE(isDark()) << "night falls only in the garden";
    const std::string firstLevel = Text("gameChapterLevel");
    Win();
    WaitForVictory();
    EXPECT_FALSE(IsShown("ToNextChapterButton")) << "the reward comes first";
    ClosePopup();
    EXPECT_EQ(Gems(), gems + 5);
    Picture("hit_brick_victory");
    EXPECT_EQ(Text("gameChapterLevelText"), firstLevel);
    EXPECT_EQ(Text("ToNextChapterButton"), L10NMgr::GetText(32600008));
    Press("ToNextChapterButton");
    EXPECT_TRUE(BaffleMove::instance->Object().IsActive());
    EXPECT_EQ(MapLoad::levelNumber, 2);
    EXPECT_NE(Text("gameChapterLevel"), firstLevel);

    // A lost game costs neither the level nor gems. The restarted level 2 pays 10, which makes 15
    // in all.
    Lose();
    Press("restartButton");
    Win();
    WaitForVictory();
    ClosePopup();
    EXPECT_EQ(Gems(), gems + 15);
    Press("ToNextChapterButton");

    // Leaves while the ball is in flight. The field must be cleared, or the game could still be
    // won or lost behind the hub.
    Shoot();
    Press("leaveHitBrickGameButton");
    WaitForWindow("AllActivityUI");
    EXPECT_THAT(HitBrickGameMgr::instance->originalBalls, testing::IsEmpty()) << "an abandoned game does not go on";
    EXPECT_FALSE(BaffleMove::instance->Object().IsActive() || MapLoad::instance->Object().IsActive());
    EXPECT_EQ(Text("scoreLevelText"), "3");
    CloseHub();
    EXPECT_TRUE(isDark());
    EXPECT_FALSE(IsShown("vIPPatical")) << "the VIP shop has nothing new";
    ExpectSameAfterRestart();
    // After a restart the level can come only from saved progress: two are cleared, so the third
    // is offered.
    Restart(1min);
    StartGame();
    EXPECT_EQ(MapLoad::levelNumber, 3);
    EXPECT_THAT(Text("gameChapterLevel"), testing::HasSubstr("3"));
    EXPECT_NE(Text("gameRemainingTime"), "");
    EXPECT_EQ(Gems(), gems + 15);
    Lose();
    Press("exitThisGameButton");
    WaitForWindow("AllActivityUI");
    EXPECT_FALSE(IsOpen("HitBrickGameUI"));
}

TEST_F(BrickBreaker, StandsStillBehindTheQuestionWhetherToQuit) {
    // The back key opens the question over the game and, pressed again, closes it.
    const auto pressBack = [] {
        Simulated::PressKey(Key::Back);
        Simulated::ReleaseKey(Key::Back);
        Wait(0.5);
    };
    const auto onScreen = [](Vec2 place) { return CameraFollow::instance->worldCamera->WorldToScreen(place).XY(); };
    StartGame();
    const BallMove& ball = *HitBrickGameUICtrl::instance->ball->Get<BallMove>();
    pressBack();
    Picture("hit_brick_quit");
    Press("QuitGameUI/noButton");
    Wait(0.2);
    EXPECT_FALSE(ball.isPlay) << "the tap was meant for the button";
    pressBack();
    // The finger goes down while the question is open and is lifted after it has closed. The
    // release alone must not launch the ball.
    Simulated::Press(onScreen({2, 6}));
    Wait(0.1);
    pressBack();
    ASSERT_EQ(Top(), "HitBrickGameUI");
    Simulated::Release();
    Wait(0.2);
    EXPECT_FALSE(ball.isPlay) << "the finger was put down on the question";

    Shoot();
    pressBack();
    const Vec3 place = ball.Object().Position();
    const Vec2 paddle = BaffleMove::instance->Place();
    // This drag begins on the paddle and would move it up by 2 if the game were running. In the
    // five seconds that follow, a ball that was not stopped would have moved far.
    Simulated::Press(onScreen(paddle));
    Wait(0.1);
    Simulated::Move(onScreen(paddle + Vec2(0, 2)));
    Wait(0.1);
    Simulated::Release();
    Wait(5);
    EXPECT_EQ(BaffleMove::instance->Place(), paddle);
    EXPECT_EQ(ball.Object().Position(), place);
    Press("QuitGameUI/noButton");
    Wait(0.2);
    EXPECT_NE(ball.Object().Position(), place) << "the game goes on";
    UIMgr::ShowUI("APFullUI");
    const Vec3 next = ball.Object().Position();
    Wait(0.2);
    EXPECT_NE(ball.Object().Position(), next) << "this window is drawn behind the game, where nobody could close it";
}

TEST_F(BrickBreaker, AVictoryIsPaidOnceEvenIfItsReportIsLost) {
    const int gems = Gems();
    StartGame();
    // Wins with a report that never reaches the service. The extra second keeps the empty answers
    // in place until the report has gone out.
    const auto winUnheard = [] {
        WebRequest::AnswerWith([](const WebCall&) { return WebAnswer{}; });
        Win();
        Wait(1);
        WebRequest::AnswerWith(nullptr);
    };
    winUnheard();
    Wait(2);  // until the report is sent again
    WaitForVictory();
    ClosePopup();
    EXPECT_EQ(Gems(), gems + 5) << "the service had not received the report";

    Press("ToNextChapterButton");
    // Here the report arrives and only its answer is lost, so the service is told of the same
    // victory twice. Level 2 must still pay 10 once, making 15.
    LoseWebAnswer(&Win);
    Wait(2);
    WaitForVictory();
    ClosePopup();
    EXPECT_EQ(Gems(), gems + 15);

    Press("ToNextChapterButton");
    EXPECT_EQ(MapLoad::levelNumber, 3);
    // The game restarts before this report is repeated, so the victory has to outlast the restart
    // to bring its 15 gems.
    winUnheard();
    Restart();
    ClosePopup();
    EXPECT_EQ(Gems(), gems + 30) << "the game was closed before the reply";
}

TEST_F(BrickBreaker, AVictoryInTheLastSecondsIsPaidAfterTheEnd) {
    UntilBricksAreOffered();
    // Stops three seconds before the end. The calls are then lost for four seconds, until about a
    // second after the end, so the report that gets through is late.
    Skip(std::chrono::seconds(HitBrickActivityUIModel::RewardEndTime() - TimerMgr::GetSeconds() - 3));
    const int gems = Gems();
    WebRequest::AnswerWith([](const WebCall&) { return WebAnswer{}; });
    ReportVictory();
    Wait(4);
    WebRequest::AnswerWith(nullptr);
    Wait(2);  // until the report is sent again
    Until("the reward", [=] { return Gems() == gems + 5; });
}

TEST_F(BrickBreaker, ALateVictoryEndsTheGameThatRunsMeanwhileAndOpensNothingElsewhere) {
    const int gems = Gems();
    StartGame();
    Shoot();
    ASSERT_TRUE(HitBrickGameMgr::isBegin);
    ReportVictory();  // as if an earlier report had been lost
    WaitForVictory();
    EXPECT_FALSE(HitBrickGameMgr::isBegin);
    EXPECT_EQ(HitBrickGameMgr::instance->speed, 0);
    ClosePopup();
    Press("ToNextChapterButton");

    // The report is held before the win, so the player is already back on the main screen when the
    // answer comes. The gems are paid, but no victory window may open there.
    Order("hold-page adgames/report");
    Win();
    Press("leaveHitBrickGameButton");
    CloseHub();
    Order("hold-page");
    Until("the reward", [=] { return Gems() == gems + 15; });
    ClosePopup();
    EXPECT_EQ(Top(), "MainUI");

    StartGame();
    // This time the hub stays open. Its page shows level 3 until the held answer is released.
    Order("hold-page adgames/report");
    Win();
    Press("leaveHitBrickGameButton");
    EXPECT_EQ(Text("scoreLevelText"), "3");
    Order("hold-page");
    Until("the reward", [=] { return Gems() == gems + 30; });
    ClosePopup();
    EXPECT_EQ(Text("scoreLevelText"), "4") << "the open page follows";
    CloseHub();
    ExpectSameAfterRestart();
}

TEST_F(BrickBreaker, ReportsAVictoryLessAndLessOftenWhileTheServiceIsDown) {
    StartGame();
    int calls = 0;
    WebRequest::AnswerWith([&](const WebCall&) {
        ++calls;
        return WebAnswer{};
    });
    Win();
    // Ten minutes pass without an answer. Repeating every two seconds would make about 300 calls.
    // Growing pauses keep the number below 12, while more than 4 show that the game has not given
    // up.
    for (int step = 0; step < 60; ++step) Skip(10s);
    WebRequest::AnswerWith(nullptr);
    EXPECT_GT(calls, 4);
    EXPECT_LT(calls, 12);

    Press("leaveHitBrickGameButton");
    CloseHub();
    // This win comes while the first one is still unanswered, so there are two records to settle.
    // Once the level is paid, the remaining one must be settled without a new load.
    StartGame();
    Win();
    WaitForVictory();
    ClosePopup();
    Skip(300s);
    Until("the record", [] { return UnansweredRecords::Unsettled("BrickVictories").empty(); });
    EXPECT_EQ(NetMgr::GetClientState(), SocketState::Connected) << "the level is paid, so there is nothing to fetch";
}

TEST_F(BrickBreaker, StaysInTheOpenListWhenTheConnectionIsLost) {
    const auto isListed = [] { return std::ranges::count(Texts(), "弹弹花园") > 0; };
    UntilBricksAreOffered();
    OpenHub();
    ASSERT_TRUE(isListed());
    // With this answer held, the game gets no new list after reconnecting and must keep the one it
    // has.
    Order("hold-page adgames/data");
    CutConnection();
    EXPECT_FALSE(Reconnect());
    Wait(1);
    EXPECT_TRUE(isListed());
    EXPECT_TRUE(IsShown("playButton")) << "its page stays open";
    Order("hold-page");
}

TEST_F(BrickBreaker, IsOfferedLaterIfTheServiceIsDownAtTheLogin) {
    // The token is read before Forget, since loading needs it again. Together the calls imitate a
    // login whose request for the list fails.
    const std::string token = HitBrickActivityUIModel::Token();
    HitBrickActivityUIModel::Forget();
    HitBrickActivityUIModel::LoadDataForServer(token);
    WebRequest::AnswerWith([](const WebCall&) { return WebAnswer{}; });
    HitBrickActivityUIModel::RequestActivityConfig();
    Wait(1);
    WebRequest::AnswerWith(nullptr);
    // Nothing is requested here: the game has to ask again by itself.
    Wait(6);
    UntilBricksAreOffered();
}

TEST_F(BrickBreaker, AnOutdatedRecordDoesNotTakeBackAVictory) {
    UntilBricksAreOffered();
    const int gems = Gems();
    // The service gets this request before the victory, but the answer is held until after it. The
    // older count of 0 must not replace the newer 1.
    Order("hold-page adgames/data");
    HitBrickActivityUIModel::RequestActivityConfig();
    Wait(1);
    ReportVictory();
    Until("the reward", [=] { return Gems() == gems + 5; });
    Order("hold-page");
    Wait(2);
    EXPECT_EQ(HitBrickGameModel::NowPlayerScore, 1);
}

TEST_F(BrickBreaker, AVictoryInTheLoadedDataIsNotPaidAgain) {
    UntilBricksAreOffered();
    const int gems = Gems();
    Order("hold-page adgames/report");
    ReportVictory();
    // The held answer tells the game nothing, so the booking is awaited on the server. The load
    // after reconnecting can then already contain the victory.
    UntilWebHasBooked([](Server::Call& call) { return call.Saved<ServerSave::HitBrick>().cleared() == 1; });
    CutConnection();
    EXPECT_TRUE(Reconnect());
    Until("the progress", [] { return HitBrickGameModel::NowPlayerScore == 1; });
    // The released answer announces a victory that a load has already brought. Taking it again
    // would pay 10 gems instead of 5.
    Order("hold-page");
    EXPECT_TRUE(Reconnect()) << "the last load may have happened before the booking";
    EXPECT_EQ(Gems(), gems + 5);
    ExpectSameAfterRestart();
}

TEST_F(BrickBreaker, ALoadBringsTheRewardIfARepeatedReportIsRefused) {
    UntilBricksAreOffered();
    const int gems = Gems();
    // The service books the victory, but the answer is lost. As the repeated report is refused
    // too, only a load can tell the game of its gems.
    LoseWebAnswer(&ReportVictory);
    GameProto::Report_ad_games_response refusal;
    refusal.set_status(GameProto::AD_GAMES_STATUS_FAILED);
    WebRequest::AnswerWith([&](const WebCall&) { return WebAnswer{200, refusal.SerializeAsString()}; });
    Wait(2);
    WebRequest::AnswerWith(nullptr);
    EXPECT_TRUE(Reconnect());
    EXPECT_EQ(Gems(), gems + 5);
}

TEST_F(BrickBreaker, ALateRewardIsFetchedWhenThePlayerIsNotBusy) {
    UntilBricksAreOffered();
    const int gems = Gems();
    WebCall report;
    WebRequest::AnswerWith([&](const WebCall& call) {
        // Keeps the latest report so that it can be sent by hand below. Requests for the data are
        // lost as well, but are not kept.
        if (!call.address.ends_with(HitBrickActivityUIModel::DataPath)) report = call;
        return WebAnswer{};
    });
    ReportVictory();
    Wait(19);  // until the game has given up to ask for the result
    WebRequest::AnswerWith(nullptr);
    // Only now does the service book the victory, after the game has stopped waiting for it.
    EXPECT_TRUE(WebRequest::SendAndWait(report).IsGood());
    // The open window makes the player busy. The record may be settled meanwhile, but the
    // connection must stay up until the window is closed. Only then does a load bring the 5 gems.
    UIMgr::ShowUI("MailUI");
    HitBrickActivityUIModel::RequestActivityConfig();
    Until("the record", [] { return UnansweredRecords::Unsettled("BrickVictories").empty(); });
    Wait(2);
    EXPECT_EQ(NetMgr::GetClientState(), SocketState::Connected);
    Press("MailUI/closeButton");
    Wait(1);
    EXPECT_TRUE(Reconnect());
    EXPECT_EQ(Gems(), gems + 5);
}

/// Tests a victory whose report has not been answered yet. In most of the tests, the player opens a reward ball during
/// this time.
class UnansweredVictory : public BrickBreaker {
protected:
    static constexpr int kCrystal = 10103, kReward = 10102;

    // Reports a victory that gets no answer, and taps a ball during the wait. If isBooked is true,
    // the service has booked the victory all the same; otherwise it knows nothing of it. On
    // return, web calls work again.
    void Report(bool isBooked) {
        UntilBricksAreOffered();
        gemsBefore = Gems();
        MapObject& ball = Receive({kCrystal});
        // This is a copy of the data from before the victory. The handler below refers to it, so a
        // later change appears in its next answers.
        auto data = HitBrickActivityUIModel::gameData();
        WebCall report;
        const auto loseReports = [&](const WebCall& call) {
            if (call.address.ends_with(HitBrickActivityUIModel::DataPath))
                return WebAnswer{200, data.SerializeAsString()};
            report = call;
            return WebAnswer{};
        };
        WebRequest::AnswerWith(loseReports);
        ReportVictory();
        Wait(0.4);
        if (isBooked) {
            // Sends the kept report for real and then sets the reward index in the copy to 1.
            // Without the new index, the game would be told that nothing had been booked.
            WebRequest::AnswerWith(nullptr);
            EXPECT_TRUE(WebRequest::SendAndWait(report).IsGood());
            (*data.mutable_record())[HitBrickGameModel::HitBrickGameId].set_reward_index(1);
            WebRequest::AnswerWith(loseReports);
        }
        ASSERT_TRUE(Tap(ball));
        Wait(17);
        WebRequest::AnswerWith(nullptr);
    }

    // Report sets this before the victory. Tests that do not call Report keep a count of their
    // own.
    int gemsBefore = 0;
};

TEST_F(UnansweredVictory, IsLoadedBeforeABallIsOpened) {
    Report(true);
    EXPECT_FALSE(IsOpen("NetErrorUI")) << "the server would refuse to open a ball with another index";
    EXPECT_TRUE(Reconnect());
    EXPECT_EQ(Gems(), gemsBefore + 5);
    // The crystal is still in its ball, so the tap led to a load and did not open it.
    EXPECT_THAT(InBalls(), testing::ElementsAre(kCrystal, kReward));
    ExpectSameAfterRestart();
}

TEST_F(UnansweredVictory, DoesNotDelayThePlayerIfItsReportWasLost) {
    UntilBricksAreOffered();
    WebRequest::AnswerWith([](const WebCall&) { return WebAnswer{}; });
    HitBrickActivityUIModel::RequestActivityConfig();
    for (int step = 0; step < 10; ++step) Skip(10s);  // the pause between the requests for the list grows
    WebRequest::AnswerWith(nullptr);
    // The service answers again. The pause that has grown during the failure must not hold up the
    // tap that follows in Report.
    HitBrickActivityUIModel::RequestActivityConfig();
    Wait(1);

    Report(false);
    EXPECT_EQ(NetMgr::GetClientState(), SocketState::Connected);
    // No ball is left, so the tap has opened it, and the connection did not have to be renewed for
    // that.
    EXPECT_THAT(InBalls(), testing::IsEmpty());
    Wait(6);  // until the victory is reported again
    Until("the reward", [this] { return Gems() == gemsBefore + 5; });
    ExpectSameAfterRestart();
}

TEST_F(UnansweredVictory, IsReportedAgainWithoutDelayingThePlayer) {
    UntilBricksAreOffered();
    MapObject& ball = Receive({kCrystal});
    // The reports stay unanswered, but requests for the data get this old state, from which the
    // game can see that nothing is booked.
    const std::string data = HitBrickActivityUIModel::gameData().SerializeAsString();
    int reports = 0;
    WebRequest::AnswerWith([&](const WebCall& call) {
        if (call.address.ends_with(HitBrickActivityUIModel::DataPath)) return WebAnswer{200, data};
        ++reports;
        return WebAnswer{};
    });
    ReportVictory();
    Wait(18);
    // The reports of the first 18 seconds are only counted. The tap has to come just after a later
    // one, while that is still unanswered.
    const int first = reports;
    WaitFor("the next report", [&] { return reports > first; }, 10);
    ASSERT_TRUE(Tap(ball));
    Wait(3.5);
    EXPECT_THAT(InBalls(), testing::IsEmpty());
    WebRequest::AnswerWith(nullptr);
}

TEST_F(UnansweredVictory, IsPaidEvenIfTheServiceIsSlowToAnswerTheNextReport) {
    UntilBricksAreOffered();
    const int gems = Gems();
    MapObject& ball = Receive({kCrystal});
    WebRequest::AnswerWith([](const WebCall&) { return WebAnswer{}; });
    ReportVictory();
    Wait(19);
    // From here on the service receives the report and books it, but its answer is held. The tap
    // falls between the two, when the server knows of a reward that the game has not seen.
    Order("hold-page adgames/report");
    WebRequest::AnswerWith(nullptr);
    HitBrickActivityUIModel::RequestActivityConfig();  // also sends the next report
    UntilWebHasBooked([](Server::Call& call) { return call.Saved<ServerSave::HitBrick>().cleared() > 0; });
    ASSERT_TRUE(Tap(ball));
    Wait(2);
    Order("hold-page");
    Until("the reward", [=] { return Gems() == gems + 5; });
    Wait(1);
    EXPECT_THAT(InBalls(), testing::ElementsAre(kReward)) << "the ball was opened after the reward had arrived";
    EXPECT_FALSE(IsOpen("ReConnectUI"));
    ExpectSameAfterRestart();
}

TEST_F(UnansweredVictory, NeedsNoLoadEvenIfTwoReportsWaitForASlowService) {
    UntilBricksAreOffered();
    const int gems = Gems(), loads = GameLoads::loads;
    // The outer braces are added in the loop, because Format uses braces for its placeholders.
    const std::string victory = Format(R"("game":{0},"score":1,"level":1,"end":{1})", HitBrickGameModel::HitBrickGameId,
                                       HitBrickActivityUIModel::RewardEndTime());
    // Two equal records for one victory lead to two reports. One answer brings the 5 gems; the
    // other must neither pay again nor cause a load.
    for (int times = 0; times < 2; ++times) UnansweredRecords::Keep("BrickVictories", "{" + victory + "}");
    Order("hold-page adgames/report");
    HitBrickActivityUIModel::RequestActivityConfig();
    Wait(6);
    EXPECT_FALSE(IsOpen("LinkServerUI")) << "the player waits for nothing";
    Order("hold-page");
    Until("the reward", [=] { return Gems() == gems + 5; });
    Until("the second answer", [] { return UnansweredRecords::Unsettled("BrickVictories").empty(); });
    Wait(1);
    EXPECT_EQ(GameLoads::loads, loads);
    ExpectSameAfterRestart();
}

TEST_F(UnansweredVictory, IsReportedAgainAfterTheRequestsThatTheLastConnectionLost) {
    UntilBricksAreOffered();
    const int gems = Gems();
    MapObject& ball = Receive({kCrystal});
    CatchUp();
    WebRequest::AnswerWith([](const WebCall&) { return WebAnswer{}; });
    ReportVictory();
    Wait(18);
    // The tap goes into a stalled connection, so its request is still open when the web works
    // again. The victory has to wait for it, since the server refuses to open a ball with an index
    // that a booking has changed.
    TheRelay().Stall();
    ASSERT_TRUE(Tap(ball));
    Wait(1);
    WebRequest::AnswerWith(nullptr);  // web requests work again
    StayCovered();
    HitBrickActivityUIModel::RequestActivityConfig();
    Wait(2);
    ReleaseReplies();
    EXPECT_FALSE(Reconnect());
    Until("the reward", [=] { return Gems() == gems + 5; });
    EXPECT_THAT(InBalls(), testing::ElementsAre(kReward));
    ExpectSameAfterRestart();
}

TEST_F(BrickBreaker, TheTenthLevelIsTheLast) {
    UntilBricksAreOffered();
    Server().Visit([](Server::Call& call) {
        // Sets nine cleared levels for the current round directly on the server. The gems are
        // counted after the game has loaded this.
        call.Saved<ServerSave::HitBrick>().set_round(Server::PeriodOf(call.world, "hit_brick").round);
        call.Saved<ServerSave::HitBrick>().set_cleared(9);
    });
    HitBrickActivityUIModel::RequestActivityConfig();
    Until("the progress", [] { return HitBrickGameModel::NowPlayerScore == 9; });
    const int gems = Gems();
    StartGame();
    EXPECT_EQ(MapLoad::levelNumber, 10);
    Win();
    WaitForVictory();
    ClosePopup();
    // The last level pays 5 * 10 = 50. The nine levels that were only set bring nothing.
    EXPECT_EQ(Gems(), gems + 50);
    EXPECT_EQ(Text("ToNextChapterButton"), L10NMgr::GetText(32600013)) << "no level is left";
    Press("ToNextChapterButton");
    WaitForWindow("AllActivityUI");
    Wait(0.5);
    Picture("hit_brick_closed");
    EXPECT_TRUE(IsShown("hitBrickClosed"));
    EXPECT_FALSE(IsShown("playButton"));
    CloseHub();
    ExpectSameAfterRestart();
}

TEST_F(BrickBreaker, TheEndOfTheActivityBringsThePlayerHome) {
    StartGame();
    // Skips to one second after the end, while the field is still open.
    Skip(std::chrono::seconds(HitBrickActivityUIModel::RewardEndTime() - TimerMgr::GetSeconds() + 1));
    WaitForWindow("MonthActivityOverUI");
    EXPECT_EQ(HitBrickGameMgr::instance->speed, 0) << "the ball stands still behind the notice";
    Press("MonthActivityOverUI/closeButton");
    WaitForWindow("MainUI");
    EXPECT_FALSE(IsOpen("HitBrickGameUI"));
    EXPECT_EQ(ActivityTaskUIModel::GetOneActivity(HitBrickGameModel::HitBrickGameId), nullptr);
}

}  // namespace
