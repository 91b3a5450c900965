/*
 * Breaks the connection between the game and a test server at many moments and checks that play
 * resumes with the right state. Most tests log in, note gold or another value, order some trouble
 * from the server, cause a report, wait for the expected window and then for the running game, and
 * compare. An order has to come before the action it disturbs. Gold shows whether a report was
 * lost, repeated or wrongly kept, while the list of commands the server heard shows whether the
 * game was merely reconnected or loaded again.
 */
#include "config/dm_data_id.h"
#include "core/app/global_variable.h"
#include "core/app/map_scene_mgr.h"
#include "core/app/running_game.h"
#include "core/player/com_util.h"
#include "core/player/common_reward_data.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/time/timer_mgr.h"
#include "engine/text/label.h"
#include "engine/ui/toggle.h"
#include "features/island/ms_model.h"
#include "lifecycle/road.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "map/reports/data_convert.h"
#include "net/reports/cache_send_data.h"
#include "net/reports/map_journal.h"
#include "net/requests/reload_after_reconnect.h"
#include "protocol/messages.h"
#include "server/feature.h"
#include "ui/notices/notice_tip_item.h"
#include "ui/pools/pool_mgr_notice_tip_item.h"
#include "ui/rewards/reward_popup.h"

using testing::HasSubstr;
using testing::Not;

// GoogleTest finds this function through the namespace of its argument, so it must stay outside
// the unnamed namespace below. It makes failure messages show the stage as a number.
void PrintTo(LoadingSliderTextType stage, std::ostream* out) {
    *out << static_cast<int>(stage);
}

namespace {

class Reconnect : public Road {
protected:
    // The gain shows on the client at once and also makes a report, which is what the ordered
    // trouble then hits.
    static void EarnGold(int count) { PlayerModel::ChangePlayerDataSendServer(GameProto::MATERIAL_MONEY, {}, count); }
    static int Gold() { return PlayerModel::Data().CurrentGold(); }
    static void ExpectRunningGame() {
        EXPECT_EQ(GlobalVariable::GetGameState(), GameState::MainSceneMode);
        // A silent reconnect sets the time scale to 0, so a visible main window alone would not
        // prove that the game runs again.
        EXPECT_EQ(FrameClock::TimeScale(), 1);
        EXPECT_FALSE(TimerMgr::IsPaused());
    }
    /// Returns the number of the last report that the server has received.
    int LastReport() {
        int last = 0;
        // Reads the number from the server's own data, because the client may already have made
        // reports that never arrived.
        server.Visit([&](Server::Call& call) { last = static_cast<int>(call.player.Home().data_save_index()); });
        return last;
    }
    /// Saves a report of 7 gold on the device, as if an earlier run of the game could not send it.
    static std::string LeaveGain(int number) {
        GameProto::Update_material_event event;
        event.add_list()->set_data_type(GameProto::MATERIAL_MONEY);
        event.mutable_list(0)->set_count(7);
        const MsgData report{.cmd = CmdProto::UpdateMaterial, .flow = number, .data = event.SerializeAsString()};
        const std::string folder = CacheSendData::FolderOf(Server::World::kFirstUser);
        // The number is padded to eight digits, so report 12 becomes "Sended_00000012.dat". It
        // must equal the number inside the record.
        const std::string path = Format("{0}/Sended_{1:D8}.dat", folder, number);
        WriteFile(path, CacheSendData::WriteRecord(report));
        return path;
    }
    /// Gives the server an order that ends the connection, and waits until the connection is lost.
    void LoseLine(const std::string& order) {
        // The loop below runs no frames. The game therefore reacts to the loss only after this
        // function has returned.
        Order(order);
        while (!NetMgr::DisconnectFlag()) std::this_thread::yield();
    }
    /// Starts as a new player. While the map loads, gives the server this order, which ends the connection.
    void BeginAndLoseLineInLoad(const std::string& order) {
        // The handler stays registered for later loads, but only the first call may end the
        // connection, or the login after it would fail too. The shared pointer keeps the flag
        // common to all copies of the handler.
        MapMgr::Event_LoadingMapContent.Add([this, order, isFirst = std::make_shared<bool>(true)](int, int) {
            if (std::exchange(*isFirst, false)) LoseLine(order);
        });
        Scene::Load("Main");
        Press("guestButton");
        Press("startButton");
    }
};

TEST_F(Reconnect, ASilentReconnectLosesAndRepeatsNoReport) {
    PlayAsGuest();
    int gold = Gold();
    for (const char* trouble : {"drop-before", "drop-after"}) {
        // The answer is ignored here. The call is made so that the one at the end of the round
        // lists only commands heard from now on.
        server.Control("heard");
        Order(trouble);
        EarnGold(7);
        // Both gains of a round must count exactly once: starting with 100 gold, the rounds end at
        // 112 and 124.
        gold += 7;
        UntilWindow("AutoReconnectUI");
        EXPECT_EQ(FrameClock::TimeScale(), 0);
        EarnGold(5);  // like a delayed reward that arrives while "AutoReconnectUI" covers the game
        gold += 5;
        UntilPlaying();
        ExpectRunningGame();
        EXPECT_THAT(server.Control("heard"), Not(HasSubstr("12289"))) << "the running game must not be loaded again";
    }
    // The running game would show its own sum even if a report had been lost. A new start shows
    // what the server has booked.
    StartAgain();
    UntilPlaying();
    EXPECT_EQ(Gold(), gold);
}

TEST_F(Reconnect, ASilentReconnectWaitsForItsReportsForALimitedTime) {
    PlayAsGuest();
    Order("drop-before");
    Order("swallow 1");
    EarnGold(7);
    UntilWindow("AutoReconnectUI");
    server.Control("heard");
    // The time limit is measured from here, when the repeated report has reached the server but
    // its answer is withheld.
    Until("the report", [this] { return server.Control("heard").find("12883") != std::string::npos; });
    // These frames make 2 seconds, during which the window must stay. After 4 more it must give
    // way to the main window, so the limit lies between the two checks.
    for (int frames = 0; frames < 20; ++frames) Pass(0.1f);
    EXPECT_EQ(Top(), "AutoReconnectUI");
    Pass(4);
    UntilWindow("MainUI");
    ExpectRunningGame();
    // Opening the main window afresh must not bring back a pause left over from the reconnect that
    // gave up.
    UIMgr::HideUI("MainUI");
    UIMgr::ShowUI("MainUI");
    Until("the map", [] { return !MapMgr::isMapInitializeLoading; });
    EXPECT_FALSE(TimerMgr::IsPaused());
}

TEST_F(Reconnect, ALoginWhileTheMapLoadsLoadsTheMapAgain) {
    PlayAsGuest();
    StartAgain();
    // Waits for the moment when the main window is open but the map is unfinished, so that the
    // next login meets a load in progress.
    Until("the map to load", [] { return MapMgr::isMapInitializeLoading && IsOpen("MainUI"); });
    MapMgr::ClearAllMapData();  // drops the map, as the game does after the server has refused a report
    StartAgain();
    UntilPlaying();
    ExpectRunningGame();
    EXPECT_FALSE(MapMgr::MapGrids().IsEmpty());
}

TEST_F(Reconnect, ARequestBeforeTheLoginDoesNotStopTheLogin) {
    PlayAsGuest();
    // Begins with 0, so the -1 expected below proves both that the handler ran and that the
    // request was turned away.
    int number = 0;
    NetMgr::Event_CompleteConnect.Add([&] { number = NetMgr::Send(CmdProto::RankSerCmdRank); });
    StartAgain();
    UntilPlaying();
    EXPECT_EQ(number, -1);
    ExpectRunningGame();
}

TEST_F(Reconnect, ReportsOfAnEarlierRunArriveBeforeTheGameIsFetched) {
    PlayAsGuest();
    const int gold = Gold();
    Order("drop-before");
    EarnGold(7);
    while (!NetMgr::DisconnectFlag()) std::this_thread::yield();
    // Hides the loss from the game. Otherwise the next frames could begin a silent reconnect, and
    // the report would not have to wait for the new start.
    NetMgr::SetDisconnectFlag(false);
    StartAgain();
    UntilPlaying();
    EXPECT_EQ(Gold(), gold + 7);
}

TEST_F(Reconnect, ADamagedReportRestoresTheServersStateOnce) {
    PlayAsGuest();
    int gold = Gold();
    // The first round recovers through a silent reconnect that ends at the login window, the
    // second through a new start of the game.
    for (const bool isKilled : {false, true}) {
        SCOPED_TRACE(isKilled);
        const int last = LastReport();
        Order("drop-before");
        EarnGold(7);
        while (!NetMgr::DisconnectFlag()) std::this_thread::yield();
        // Report numbers rise in steps of two. If the server last received 10, the gold earned
        // above is report 12, this damaged one is 14 and the intact one below is 16. Only 12 may
        // count, so the gold grows by 7 and not by 14.
        std::filesystem::resize_file(LeaveGain(last + 4), 10);
        LeaveGain(last + 6);
        if (isKilled) {
            NetMgr::SetDisconnectFlag(false);
            StartAgain();
        } else {
            UntilWindow("AutoReconnectUI");
            UntilWindow("LoginUI");
        }
        UntilPlaying();
        ExpectRunningGame();
        EXPECT_EQ(Gold(), gold += 7) << "only reports before the damaged one count";
        // Taking the failures also removes them, so each round must have logged exactly one of its
        // own.
        EXPECT_EQ(TakeLoggedFailures().size(), 1u);

        server.Control("heard");
        // A further loss must be an ordinary one again. If the damaged report were still on the
        // device, the game would be loaded a second time.
        Order("drop");
        UntilWindow("AutoReconnectUI");
        UntilPlaying();
        EXPECT_THAT(server.Control("heard"), Not(HasSubstr("12289")));
    }
}

TEST_F(Reconnect, AReportThatArrivesAfterTheLoadReloadsTheGame) {
    PlayAsGuest();
    const std::string file = CacheSendData::FolderOf(LoginState::UserID()) + "/Anniversary_00000002.dat";
    WriteFile(file, CacheSendData::WriteRecord({.cmd = CmdProto::AnniversaryCmdUpdateObject, .flow = 2, .data = ""}));
    // Open the journal of the anniversary map only now, as if opening it had failed at the login.
    bool isOpen = true;
    MapJournal::Open(MapMode::Anniversary, [&](bool hasOpened) { isOpen = hasOpened; });
    ReconnectByHand();
    UntilPlaying();
    // The variable started as true, so false shows that the callback ran and that the journal
    // could not be opened. The missing file then shows that the reconnect dealt with the report.
    EXPECT_FALSE(isOpen);
    EXPECT_FALSE(std::filesystem::exists(file));
}

TEST_F(Reconnect, ReportsAfterARefusedOneAreDroppedAtTheNextStart) {
    PlayAsGuest();
    const int gold = Gold(), last = LastReport();
    Order("status 100");
    EarnGold(7);
    // This report comes after the refused one, which has the number last + 2. It must not be
    // booked on its own, so the gold stays unchanged.
    LeaveGain(last + 4);
    UntilWindow("NetErrorUI");
    StartAgain();
    UntilPlaying();
    EXPECT_EQ(Gold(), gold);
    TakeLoggedFailures();  // discards the logged refusal, or the test would fail
}

TEST_F(Reconnect, ReportsOfAnotherGameAreNotBooked) {
    LeaveGain(2);  // a report left by a player who had the same user id on another server
    PlayAsGuest();
    const int gold = Gold();
    StartAgain();
    UntilPlaying();
    EXPECT_EQ(Gold(), gold);

    for (const bool wasPlayedElsewhere : {false, true}) {
        const int last = LastReport();
        // The server already has a report with this number, so only the next one, last + 2, may
        // add its 7 gold.
        LeaveGain(last);
        LeaveGain(last + 2);
        NetMgr::uid = 0;  // as in a new process, where nobody has logged in yet
        if (wasPlayedElsewhere) Order("other-device");
        StartAgain();
        UntilPlaying();
        // The noted gold is not raised between the rounds. The second round thus expects the 7
        // from the first one and nothing more.
        EXPECT_EQ(Gold(), gold + 7) << "only the missing report counts, unless another device has played";
    }
}

TEST_F(Reconnect, ThePlayerLosesNothingWhenASilentReconnectGivesUp) {
    PlayAsGuest();
    const auto exp = PlayerModel::Data().CurrentExp();
    LetPowersFly();
    const int cure = Cure();
    Order("game-down");
    Order("drop");
    int attempts = 0;
    RunningGame::Event_GameResReady.Add([&] { ++attempts; });
    // Each turn waits until an attempt begins and then lets 4 seconds pass. After at most five
    // turns the loop ends, even if the client has not given up by then.
    for (int seconds = 0; seconds < 20 && !UIMgr::IsOpen("ReConnectUI"); seconds += 4) {
        // The earlier count is copied into the condition while the current one is read by
        // reference, so the condition holds as soon as the counter moves.
        Until("another attempt", [&, before = attempts] { return attempts > before || Top() == "ReConnectUI"; });
        Pass(4);
    }
    UntilWindow("ReConnectUI");
    EXPECT_TRUE(MapMgr::IsPurifying()) << "the powers wait in the air while the game's time stands still";
    Order("game-down 0");
    ComUtil::AddPlayerData({{static_cast<int>(DMDataID::Gold), 1}}, true, false);
    EXPECT_TRUE(RewardPopup::IsAnyShown());
    ReconnectByHand();
    EXPECT_FALSE(RewardPopup::IsAnyShown()) << "it would cover the login screen";
    UntilPlaying();
    ExpectRunningGame();
    // The powers that hung in the air land after the login and count once, giving one cure and one
    // point of experience.
    EXPECT_EQ(Cure(), cure + 1);
    EXPECT_EQ(PlayerModel::Data().CurrentExp(), exp + 1);

    // Another device plays before this one reconnects.
    const int gold = Gold();
    ReloadNow("a lost booking");
    UntilWindow("ReConnectUI");
    // Earned without a connection, this gold exists only on the device. As another device plays
    // before the reconnect, it must be discarded.
    EarnGold(7);
    Order("other-device");
    ReconnectByHand();
    UntilPlaying();
    EXPECT_EQ(Gold(), gold);
}

TEST_F(Reconnect, AGamePlayedOnAnotherDeviceIsLoadedAgain) {
    PlayAsGuest();
    const auto gold = Gold(), exp = PlayerModel::Data().CurrentExp();
    // The flying powers and the notice belong to the old state of the game. Loading the game again
    // must drop both, so neither experience nor a visible notice may remain from them.
    LetPowersFly();
    PoolMgr_NoticeTipItem::AddOneNotice("a notice that is still running");
    Order("other-device");
    Order("drop-before");
    EarnGold(7);
    // Wait until the connection is lost. Otherwise, the game could make a report on the closed connection, which opens
    // a window instead of starting a silent reconnect.
    while (!NetMgr::DisconnectFlag()) std::this_thread::yield();
    UntilWindow("AutoReconnectUI");
    UntilPlaying();
    ExpectRunningGame();
    EXPECT_EQ(Gold(), gold);
    EXPECT_EQ(PlayerModel::Data().CurrentExp(), exp);
    EXPECT_THAT(PoolMgr_NoticeTipItem::NoticeTipItemPool().GetOutPoolList(), testing::IsEmpty());
}

TEST_F(Reconnect, TheServersTimeIsFetchedAfterTheDeviceHasSlept) {
    PlayAsGuest();
    // Moves the device's clock forward by an hour, given in milliseconds. The game's idea of the
    // server's time must follow to within a second, without any window.
    ClockControl::SetDate(WallClock::Utc() + 3'600'000);
    Until("the time", [] { return std::abs(TimerMgr::MServerTimestampLong() - WallClock::Utc()) < 1000; });
    EXPECT_EQ(Top(), "MainUI");

    // Holding this answer stops the silent reconnect at its question for the time, so that the
    // second sleep falls in the middle of it.
    HoldReplies(CmdProto::AccessCmdGetServerTime);
    ForgetSent();
    Order("drop");
    Until("the question", [] { return CountSent(CmdProto::AccessCmdGetServerTime) > 0; });
    LoginState::StatusWhenDisconnected = DisconnectStatus::NormalPlayGaming;  // as if a map had loaded meanwhile
    ClockControl::SetDate(WallClock::Utc() + 3'600'000);
    // Gives the game 64 frames to notice the jump of the clock before the held answer arrives.
    for (int frames = 0; frames < 64; ++frames) RunFrame();
    ReleaseReplies();
    Until("the end of the silent reconnect", [] { return !RunningGame::IsAutoReconnecting; });
    EXPECT_EQ(Top(), "MainUI") << "the login goes on although the device has slept again";
}

TEST_F(Reconnect, AnUnansweredLoginEndsAndCanBeRepeated) {
    using namespace CmdProto;
    PlayAsGuest();
    // Pairs each request of the login with the seconds the client waits for its answer. Fetching
    // the game has a longer limit than the others.
    for (const auto& [cmd, seconds] : {std::pair<int, int>{AccessCmdGetServerTime, 30},
                                       {LoginCmdAccountPasswordLogin, 30},
                                       {GetDataSaveIndex, 30},
                                       {GetGameInfo, 120}}) {
        SCOPED_TRACE(cmd);
        HoldReplies(cmd);
        ForgetSent();
        StartAgain();
        Until("the request", [cmd] { return CountSent(cmd) > 0; });
        // Looks one second before the limit and, after the next step, one second past it: at 29
        // and 31 seconds for a limit of 30, at 119 and 121 for 120.
        Pass(static_cast<float>(seconds - 1));
        EXPECT_EQ(NetMgr::GetClientState(), SocketState::Connected) << "the server may merely be slow";
        Pass(2);
        ReconnectByHand();
        // The answers must flow again before the login can finish, since the repeated login sends
        // the same request.
        ReleaseReplies();
        UntilPlaying();
    }
}

TEST_F(Reconnect, AStorePlayerIsAskedToRestartAfterPlayingOnAnotherDevice) {
    Scene::Load("Main");
    BeginWithAccount();
    const int gold = Gold();
    Order("other-device");
    Order("drop-before");
    EarnGold(7);
    UntilWindow("ConfirmUI");
    // The window does not hold up the login. The game is loaded behind it, and it is still open
    // afterwards.
    UntilPlaying();
    ExpectRunningGame();
    EXPECT_EQ(Gold(), gold);
    EXPECT_TRUE(IsOpen("ConfirmUI"));
    Wait(1);
    Picture("played_elsewhere");
}

TEST_F(Reconnect, AKickOrARollbackShowsAWindowThatLogsInAgain) {
    PlayAsGuest();
    const int gold = Gold();
    const std::vector<std::string> troubles[] = {{"elsewhere"}, {"status 100"}, {"drop-before", "status 100"}};
    // in the last case, the server refuses the report that the client repeats after a silent reconnect
    for (const auto& orders : troubles) {
        MapSceneMgr::ShowFullSceneMask();  // as during an animation whose end closes the mask
        for (const std::string& order : orders) Order(order);
        // A kick happens on its own, but a refusal needs a report that can be refused. That gold
        // must be gone after the login.
        if (orders.front() != "elsewhere") EarnGold(7);
        UntilWindow("NetErrorUI");
        Press("confirmButton");
        UntilPlaying();
        ExpectRunningGame();
        // The animation that should have closed the mask never gets to its end, so the way back
        // into the game has to close it.
        EXPECT_FALSE(MapSceneMgr::Instance()->fullSceneMask->IsActive());
        EXPECT_EQ(Gold(), gold);
    }
    TakeLoggedFailures();  // discards the logged refusal, or the test would fail
}

TEST_F(Reconnect, TheBoardIsTheSameAfterLoggingInAgain) {
    // Maps the position of each occupied cell to the id of its object. Empty cells are left out,
    // so a removed object shows as a missing entry.
    const auto board = [] {
        std::map<std::pair<int, int>, int> ids;
        for (const auto& cell : MapMgr::MapGrids()) {
            if (cell && cell->entity) ids[{cell->point.x, cell->point.y}] = cell->entity->Id();
        }
        return ids;
    };
    PlayAsGuest();
    const auto atFirst = board();
    ASSERT_FALSE(atFirst.empty());
    const auto [x, y] = atFirst.begin()->first;
    MapObject& sold = *MapMgr::GetMapGridData(x, y)->entity;
    // The update is begun while the object is still on the board, and it is sent only after the
    // removal.
    DataConvert::StartAddObjectUpdate(sold, false);
    MapMgr::RemoveMapObjectEntity(sold);
    DataConvert::ConverUpdateObjectToSendServer({});
    const auto asLeft = board();
    // Without a real change, the last comparison would also pass for a board that had merely been
    // reset.
    ASSERT_NE(asLeft, atFirst);
    Order("elsewhere");
    UntilWindow("NetErrorUI");
    Press("confirmButton");
    UntilPlaying();
    EXPECT_EQ(board(), asLeft);
}

TEST_F(Reconnect, ASilentReconnectSurvivesFurtherLosses) {
    PlayAsGuest();
    // Each number is a command at which the server ends the connection once more. This order has
    // to precede the plain drop, so that it is in force when the silent reconnect sends that
    // command.
    for (const int cmd : {4099, 16385, 12291}) {
        Order(Format("drop-at {0}", cmd));
        Order("drop");
        UntilWindow("AutoReconnectUI");
        UntilPlaying();
        ExpectRunningGame();
    }
    UIMgr::ShowUI("SendMailUI");
    Order("web-down");
    Order("drop");
    UntilWindow("InformUI");  // must be drawn in front of the open letter
    // The web services must be back before the button is pressed, because pressing it lets the
    // login go on.
    Order("web-down 0");
    Press("closeBtn");
    UntilPlaying();
    ExpectRunningGame();
}

TEST_F(Reconnect, MaintenanceOfTheServerIsAnnouncedAndLosesNothing) {
    PlayAsGuest();
    CatchUp();  // losing one of the first requests would end the silent reconnect
    const auto gold = Gold(), exp = PlayerModel::Data().CurrentExp();
    LetPowersFly();
    Order("maintenance");
    Order("drop-before");
    EarnGold(7);
    UntilWindow("UrgentAnnouncementUI");
    const std::string& notice = Shown<Label>("contentText").Text();
    // The window may open before its text is complete, so the test waits for the date instead of
    // comparing once.
    Until("the date of the opening", [&] { return notice.find("预计2025-06-01 ") != notice.npos; });
    Order("maintenance 0");
    Press("closeButton");
    UntilPlaying();
    ExpectRunningGame();
    // The report that was cut off before the maintenance is delivered after it, and the flying
    // powers also land once.
    EXPECT_EQ(Gold(), gold + 7);
    EXPECT_EQ(PlayerModel::Data().CurrentExp(), exp + 1);
}

TEST_F(Reconnect, TheJournalOfAnotherMapRunsAgainBeforeThePlayerContinues) {
    PlayAsGuest();
    GameProto::Island_status_config island;
    island.set_id(GameProto::Island_id_davidiv);
    island.set_status(GameProto::Island_status_open);
    MSModel::MS_NotifyIslandClose_CallBack(island);
    // The strings list commands in the order the server must hear them. In the first map's second
    // string, the report 81929 follows 81985 and precedes 81923, so it is repeated before the last
    // request. The space at the end keeps a longer number from matching.
    const struct {
        const char* window;
        MapMode mode;
        int report;
        const char *plain, *withReport;
    } maps[] = {{"AnniversaryUI", MapMode::Anniversary, 81929, "12291 81921 81985 81923 ", "81985 81929 81923 "},
                {"MSUI", MapMode::MountainsSeas, 86021, "12291 86019 86017 ", "86019 86021 86017 "}};
    const auto heardUntilUncovered = [this] {
        UntilWindow("AutoReconnectUI");
        Until("its end", [] { return !UIMgr::IsOpen("AutoReconnectUI"); });
        EXPECT_FALSE(RunningGame::IsAutoReconnecting);
        ExpectRunningGame();
        // Lets outstanding requests arrive before the list is read. Reading it also starts the
        // list for the next case.
        CatchUp();
        return server.Control("heard");
    };
    // Pretend that another map is open by renaming a window. Opening the map's own window would load the map.
    UIBase& standIn = *UIMgr::ShowUI("AgeGradeUI");
    for (const auto& [window, mode, report, plain, withReport] : maps) {
        standIn.SetName(window);
        Order("drop");
        EXPECT_THAT(heardUntilUncovered(), HasSubstr(plain));
        Order("drop-before");
        // Sends a report for the other map, so its own journal has to repeat it and not the one of
        // the main map.
        NetMgr::CacheSend(report, mode);
        EXPECT_THAT(heardUntilUncovered(), HasSubstr(withReport));
    }
}

TEST_F(Reconnect, ALossWhileTheMapLoadsIsShownAfterTheLoad) {
    BeginAndLoseLineInLoad("drop");
    ReconnectByHand();
    UntilPlaying();
    ExpectRunningGame();
}

TEST_F(Reconnect, AKickWhileTheMapLoadsLeavesItsWindowOnTop) {
    BeginAndLoseLineInLoad("elsewhere");
    UntilWindow("NetErrorUI");
    // The main window opens during the load, so only a check after its end shows that nothing has
    // covered the message.
    Until("the map", [] { return !MapMgr::isMapInitializeLoading; });
    EXPECT_EQ(Top(), "NetErrorUI");
    Press("confirmButton");
    UntilPlaying();
    ExpectRunningGame();
}

TEST_F(Reconnect, AKickInTheFrameThatOpensTheMapIsShown) {
    Scene::Load("Main");
    Press("guestButton");
    // The login window hides in the frame that opens the map. The handler blocks until the
    // connection is lost, so the kick is already known when that frame continues.
    UIMgr::GetUI("LoginUI")->Event_Hide.Add([this, isFirst = std::make_shared<bool>(true)] {
        if (std::exchange(*isFirst, false)) LoseLine("elsewhere");
    });
    Press("startButton");
    Until("the map", [] { return IsOpen("MainUI") && !MapMgr::isMapInitializeLoading; });
    EXPECT_EQ(Top(), "NetErrorUI") << "a reconnect would disconnect the other device";
}

/// The parameters are the commands of two requests at which the server ends the connection: one during the first login
/// of a new player, the other during the next login.
class Unplugged : public Road, public testing::WithParamInterface<std::pair<int, int>> {
protected:
    // Clicks through the login window again on each check until the wanted window is on top. Other
    // windows are left alone, and buttons that are not active are skipped.
    static void GoOnUntil(const std::string& window) {
        Until(window, [&] {
            if (Top() != "LoginUI") return Top() == window;
            for (Button* button : UIMgr::CurrentUI()->Object().GetAllBelow<Button>()) {
                const std::string& name = button->Object().Name();
                if ((name == "guestButton" || name == "startButton") && button->Object().IsActiveInTree())
                    button->clicked();
            }
            return false;
        });
    }
};

TEST_P(Unplugged, ThePlayerIsToldAndCanLogInAgain) {
    Order(Format("drop-at {0}", GetParam().first));
    Scene::Load("Main");
    GoOnUntil("ReConnectUI");
    ReconnectByHand();
    GoOnUntil("MainUI");
    UntilPlaying();
    // The second login must lead back to this user. A new guest would also reach the main window,
    // but with a different id.
    const int user = LoginState::UserID();

    Order(Format("drop-at {0}", GetParam().second));
    StartAgain();
    ReconnectByHand();
    UntilPlaying();
    EXPECT_EQ(LoginState::UserID(), user);
}

// The test names use only the first number of each pair. GoogleTest demands unique names, so a new
// pair needs a first number that is not in the list yet.
INSTANTIATE_TEST_SUITE_P(At, Unplugged,
                         testing::Values(std::pair{4099, 4099}, std::pair{16393, 16385}, std::pair{12291, 12291},
                                         std::pair{12545, 12289}, std::pair{12289, 4099}),
                         [](const auto& each) { return std::to_string(each.param.first); });

/// The parameter is the stage of the loading bar at which the game server and the web services fail together. `None`
/// means that they fail in the running game.
class Blackout : public Road, public testing::WithParamInterface<LoadingSliderTextType> {
protected:
    Blackout() : Road(false) {}
    void PullPlug() {
        // The login can pass the chosen stage again after the services are back. A second failure
        // would then stop the player from ever getting in.
        if (std::exchange(wasPulled, true)) return;
        // The drop comes last, so that the attempts to reconnect find both services already down.
        for (const char* order : {"web-down", "game-down", "drop"}) Order(order);
    }
    /// Checks the boxes and clicks the buttons of the login window until the condition holds.
    static void GoOnUntil(const std::function<bool()>& holds) {
        Until("the next stop", [&] {
            if (holds()) return true;
            if (Top() != "LoginUI") return false;
            const SceneObject& window = UIMgr::CurrentUI()->Object();
            // The boxes are checked before the buttons are clicked, within the same check of the
            // condition.
            for (Toggle* toggle : window.GetAllBelow<Toggle>()) toggle->SetChecked(true);
            for (Button* button : window.GetAllBelow<Button>()) {
                const std::string& name = button->Object().Name();
                if ((name == "ThirdpartyBtn" || name == "startButton") && button->Object().IsActiveInTree())
                    button->clicked();
            }
            return false;
        });
    }
    bool wasPulled = false;
};

TEST_P(Blackout, AWindowLetsThePlayerContinueOnceTheServerIsBack) {
    // Registered before the scene loads, or the earliest stages could pass unnoticed.
    LoginState::Event_ChangeLoadingSliderTextType.Add([this](LoadingSliderTextType stage) {
        if (stage == GetParam()) PullPlug();
    });
    const auto isTold = [] { return Top() == "InformUI" || Top() == "ReConnectUI"; };
    // The main window can already be on top while the login window is still open, so both
    // conditions are needed.
    const auto isPlaying = [] { return Top() == "MainUI" && !UIMgr::IsOpen("LoginUI"); };
    Scene::Load("Main");
    if (GetParam() == LoadingSliderTextType::None) {
        GoOnUntil(isPlaying);
        UntilPlaying();
        PullPlug();
    }
    GoOnUntil(isTold);
    // The services return only after a window has told the player about the failure, so the test
    // cannot pass through a quiet retry.
    Order("web-down 0");
    Order("game-down 0");
    // The two possible windows continue in different ways, depending on how far the login had
    // come.
    Top() == "ReConnectUI" ? ReconnectByHand() : Press("closeBtn");
    GoOnUntil(isPlaying);
    UntilPlaying();
    TakeLoggedFailures();  // discards the errors about web pages that could not be fetched
}

using enum LoadingSliderTextType;
// The names are built from the stages' numbers, because GoogleTest accepts only letters, digits
// and underscores in them.
INSTANTIATE_TEST_SUITE_P(At, Blackout,
                         testing::Values(RequestVersionControl, RequestAnnouncement, DownloadingVerifyInfo, Logining,
                                         ConnectingGameSever, FetchTimestamp, FetchMessageID, FetchGameDataFromServer,
                                         LoadingGameData, None),
                         [](const auto& each) { return std::to_string(static_cast<int>(each.param)); });

}  // namespace
