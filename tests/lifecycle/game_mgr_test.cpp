/*
 * Starts the main scene against canned web replies and checks which window the player ends up in:
 * after the version check, after a lost connection and after a stay in the background. Two tables
 * drive most of the cases; a test sets `answer` or the login status first, then triggers the
 * event, runs some frames and looks at the top window. Simulated time advances by 0.1 s a frame,
 * while the tests with a local socket server also sleep, because sockets need real time. Statics
 * such as ServerChoice and LoginState carry the state, so values that the start sets must be
 * overridden after Start.
 */
#include "lifecycle/game_mgr.h"

#include <gmock/gmock.h>
#include <unistd.h>

#include <filesystem>
#include <thread>

#include "account/notices/inform_ui.h"
#include "account/notices/re_connect_ui.h"
#include "core/app/game_info.h"
#include "core/app/global_variable.h"
#include "core/app/login_state.h"
#include "core/app/running_game.h"
#include "core/text/l10n_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/base/clock.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/device/device.h"
#include "engine/device/preferences.h"
#include "engine/device/web.h"
#include "engine/draw/layers.h"
#include "engine/scene/frame.h"
#include "engine/scene/scene.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "lifecycle/login/auto_reconnect_ui.h"
#include "map/board/map_mgr.h"
#include "net/line/socket_server.h"
#include "net/net_mgr.h"
#include "storage/player_profile.h"
#include "storage/storage_notices.h"
#include "ui/windows/ui_mgr.h"

using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

namespace {

// Lets the game in: the address becomes the game server's host "game", control_status is 0, and
// the version meets limit_num 1.0.0. The table below shows that 1.0.1 would already lock it out.
constexpr const char* kGoodReply =
    R"({"connect_addr":{"addr":["game:1"]},"control_status":0,"limit_num":"1.0.0","review_num":"9.0.0"})";

/// The main scene with its real content. Requests for announcements get an empty reply, all other web requests get
/// `answer`.
class Game : public testing::Test {
protected:
    // Replaces what would make a run differ from the next: folders, random numbers, clock, web and
    // opened addresses. This must be done before a test loads the scene, which uses them.
    Game() {
        Folders::content = SOURCE_DIR "/content";
        // The process id keeps test programs that run at the same time out of each other's saved
        // data. The destructor deletes the folder, so no test finds the data of the one before.
        Folders::persistent = std::filesystem::temp_directory_path() / ("game" + std::to_string(getpid()));
        SeedRandom(1);
        // The step equals the 0.1 s that Run counts for each frame.
        ClockControl::UseFixedStep(0.1, 1'748'736'000'000);
        RenderLayers().Set(GameInfo().renderLayers);
        SortingLayers().Set(GameInfo().sortingLayers);
        WebRequest::AnswerWith([this](const WebCall& call) {
            // Addresses without "versionControl" are not recorded, so the size of `asked` is the
            // number of version checks. The tests use it to tell whether the game has begun to
            // connect anew.
            if (call.address.find("versionControl") != call.address.npos) asked.push_back(call.address);
            // `answer` is read at each request, so a test can change it between two requests.
            return call.address.find("announcement") != call.address.npos ? WebAnswer{200, "null"} : answer;
        });
        Device::OpenAddressesWith([](const std::string&) { return true; });
    }
    ~Game() override {
        SetLogCallback(nullptr);
        std::filesystem::remove_all(Folders::persistent);
    }

    // Sets the reply before the scene loads, because the version check is part of the start. The
    // half second afterwards is five frames.
    void Start(const std::string& reply, int status = 200) {
        answer = {status, reply};
        Scene::Load("Main");
        Run(0.5f);
    }
    // Simulated seconds, which pass as fast as the frames can be computed. Run(0.3f) is three
    // frames.
    static void Run(float seconds) {
        for (float time = 0; time < seconds; time += 0.1f) RunFrame();
    }
    static std::string Top() { return UIMgr::CurrentUI() ? UIMgr::CurrentUI()->Name() : "none"; }
    // Clicks the first button of that name in the top window, without a check that it is visible.
    // A window must be open. If the button is missing, the test fails but continues.
    static void Press(const char* button) {
        for (Button* found : UIMgr::CurrentUI()->Object().GetAllBelow<Button>()) {
            if (found->Object().Name() == button) return found->clicked();
        }
        ADD_FAILURE() << Top() << " has no " << button;
    }

    WebAnswer answer;
    std::vector<std::string> asked;
};

// One reply to the version check and what must follow from it.
struct Verdict {
    const char* name;
    int status;
    const char* reply;
    // Name of the top window half a second after the start.
    const char* window;
    // Null if the login window opens at once, so there is nothing to continue from.
    const char* button;  ///< pressed to continue
    // Independent of the window: a reply without a server address passes the check and still ends
    // in InformUI.
    bool isPassed;
};
// GoogleTest calls this to show the parameter in its messages; without it, it would print the
// bytes of the struct.
void PrintTo(const Verdict& verdict, std::ostream* out) {
    *out << verdict.name;
}
// Puts the fields of a reply behind a server address and an update address by joining adjacent
// string literals. The first literal ends with a comma, so the argument must hold at least one
// field and must not begin with a comma.
#define REPLY(...) R"({"connect_addr":{"addr":["game:1"]},"update_url":"https://store",)" __VA_ARGS__ "}"

// Pairs of rows differ in one detail. "error_page" has the body of "good" but status 500, so the
// status alone must stop it. "newer_version" and "in_review" both offer 1.1.0, but with review_num
// 1.0.0 instead of 9.0.0 the update window must stay away. "blocked" shows its announcement, and
// without a text it falls back to InformUI.
const Verdict kVerdicts[] = {
    {"good", 200, kGoodReply, "LoginUI", nullptr, true},
    {"no_answer", 0, "no server", "InformUI", "closeBtn", false},
    {"error_page", 500, kGoodReply, "InformUI", "closeBtn", false},
    {"damaged", 200, "<html>", "InformUI", "closeBtn", false},
    {"no_server_listed", 200, R"({"connect_addr":{},"control_status":0,"limit_num":"1.0.0","review_num":"9.0.0"})",
     "InformUI", "closeBtn", true},
    {"blocked", 200, REPLY(R"("control_status":1,"Cn_announce":"closed")"), "UrgentAnnouncementUI", "closeButton",
     false},
    {"blocked_without_a_reason", 200, REPLY(R"("control_status":1)"), "InformUI", "closeBtn", false},
    {"newer_version_nowhere", 200,
     R"({"connect_addr":{},"control_status":0,"limit_num":"1.0.0","review_num":"9.0.0","latest_version":"1.1.0"})",
     "InformUI", "closeBtn", true},
    {"too_old", 200, REPLY(R"("control_status":0,"limit_num":"1.0.1","review_num":"9.0.0")"), "InformUI", "closeBtn",
     false},
    {"newer_version", 200,
     REPLY(R"("control_status":0,"limit_num":"1.0.0","review_num":"9.0.0","latest_version":"1.1.0")"),
     "UpdateVersionUI", "cancleButton", true},
    {"in_review", 200, REPLY(R"("control_status":0,"limit_num":"1.0.0","review_num":"1.0.0","latest_version":"1.1.0")"),
     "LoginUI", nullptr, true},
};

class VersionControlSays : public Game, public testing::WithParamInterface<Verdict> {};

/// How the game must react if the connection is lost in the state `status`.
struct Loss {
    DisconnectStatus status;
    // Top window shortly after the loss if no reconnect was in progress.
    const char* window;
    // True if the game reconnects silently, without asking the player.
    bool reconnects;
    bool isFinal;  ///< true if a silent reconnect in progress must stop
};
void PrintTo(const Loss& loss, std::ostream* out) {
    *out << static_cast<int>(loss.status);
}
// The last two columns are not opposites. A loss in BeforeLogin starts no silent reconnect, but
// does not stop one in progress either, since a reconnect passes through that state itself.
const Loss kLosses[] = {
    {DisconnectStatus::BeforeLogin, "ReConnectUI", false, false},
    {DisconnectStatus::Login, "ReConnectUI", false, false},
    {DisconnectStatus::LoginFailed, "LoginUI", false, true},
    {DisconnectStatus::LoadingMap, "LoginUI", false, false},
    {DisconnectStatus::NormalPlayGaming, "AutoReconnectUI", true, false},
    {DisconnectStatus::SignOut, "LoginUI", false, true},
    {DisconnectStatus::ErrorFlow, "NetErrorUI", false, true},
    {DisconnectStatus::Rollback, "NetErrorUI", false, true},
    {DisconnectStatus::AccountAlreadyInGame, "NetErrorUI", false, true},
    {DisconnectStatus::AppStayTooLongInBackground, "AutoReconnectUI", true, false},
    {DisconnectStatus::SocketClosedWhenSending, "ReConnectUI", false, true},
};
class LostConnection : public Game, public testing::WithParamInterface<Loss> {};

}  // namespace

TEST_P(VersionControlSays, WhetherThePlayerMayGoOn) {
    const Verdict& verdict = GetParam();
    int ready = 0;
    // Subscribed before Start, because the event can already come during the start.
    RunningGame::Event_GameResReady.Add([&] { ++ready; });
    Start(verdict.reply, verdict.status);
    EXPECT_THAT(asked.at(0), HasSubstr("versionControl?bundleId=game.merge.client&promotionChannel=tt"));
    EXPECT_EQ(Top(), verdict.window);
    EXPECT_EQ(VersionControl::IsGameControlPassed, verdict.isPassed);
    // The comparison gives 0 or 1: the event must have come once if the login window is open, and
    // not at all otherwise.
    EXPECT_EQ(ready, Top() == "LoginUI");
    if (const auto* told = dynamic_cast<const InformUI*>(UIMgr::CurrentUI())) {
        EXPECT_THAT(told->describe->Text(), Not(HasSubstr(verdict.reply))) << "players need no technical reason";
    }
    if (verdict.button) {
        // The server recovers before the button is pressed, because closing a failure window leads
        // to a new check.
        answer = {200, kGoodReply};
        Press(verdict.button);
        Run(0.5f);
        EXPECT_EQ(Top(), "LoginUI");
        // Counted since the start, so going on after a failure or a declined update must not raise
        // the event twice.
        EXPECT_EQ(ready, 1);
        EXPECT_EQ(ServerChoice::GameServerHost, "game");
    }
    EXPECT_THAT(TakeLoggedFailures(), IsEmpty());
}
// The names become parts of test names, for which GoogleTest accepts only letters, digits and
// underscores and which must be unique.
INSTANTIATE_TEST_SUITE_P(All, VersionControlSays, testing::ValuesIn(kVerdicts),
                         [](const auto& verdict) { return verdict.param.name; });

TEST_P(LostConnection, IsHandledDependingOnTheLoginsProgress) {
    Start(kGoodReply);
    // Any state that the reconnect itself would not set serves here; the checks below need to
    // recognize it when it is restored.
    GlobalVariable::SetGameState(GameState::LevelModel);
    LoginState::StatusWhenDisconnected = GetParam().status;
    NetMgr::OnDisconnected();
    Run(0.3f);
    EXPECT_EQ(Top(), GetParam().window);
    EXPECT_EQ(RunningGame::IsAutoReconnecting, GetParam().reconnects);
    // A silent reconnect begins with another version check. In the other cases the one from the
    // start remains alone.
    EXPECT_EQ(asked.size(), GetParam().reconnects ? 2u : 1u);
    EXPECT_THAT(TakeLoggedFailures(), IsEmpty());
    if (!GetParam().reconnects) return;

    // A second loss during the reconnect must not overwrite the remembered state with that of the
    // reconnect.
    NetMgr::OnDisconnected();
    EXPECT_EQ(Interruptions::GameStateBeforeAutoConnect, GameState::LevelModel) << "the first loss counts";
    EXPECT_TRUE(TimerMgr::IsPaused());
    Run(16);
    EXPECT_EQ(Top(), "ReConnectUI") << "the silent reconnect gives up after a while";
    EXPECT_FALSE(RunningGame::IsAutoReconnecting || TimerMgr::IsPaused());
    EXPECT_EQ(FrameClock::TimeScale(), 0) << "the clock of a raid or challenge stands still behind the window";
    EXPECT_EQ(GlobalVariable::GetGameState(), GameState::LevelModel);
    UIMgr::HideUI("ReConnectUI");
    // Closing the window must release the clock, or the game would stay frozen after the
    // reconnect.
    EXPECT_EQ(FrameClock::TimeScale(), 1);
}
// The first loss starts a silent reconnect, the second hits it in the state of the table row. For
// BeforeLogin the reconnect window must stay, although the same loss on its own would show
// ReConnectUI.
TEST_P(LostConnection, EndsASilentReconnectOnlyIfItCannotSucceed) {
    Start(kGoodReply);
    LoginState::StatusWhenDisconnected = DisconnectStatus::NormalPlayGaming;
    NetMgr::OnDisconnected();
    LoginState::StatusWhenDisconnected = GetParam().status;
    NetMgr::OnDisconnected();
    Run(0.3f);
    EXPECT_EQ(Top(), GetParam().isFinal ? GetParam().window : "AutoReconnectUI");
    EXPECT_EQ(RunningGame::IsAutoReconnecting && TimerMgr::IsPaused(), !GetParam().isFinal);
    EXPECT_THAT(TakeLoggedFailures(), IsEmpty());
}
INSTANTIATE_TEST_SUITE_P(All, LostConnection, testing::ValuesIn(kLosses));

TEST_F(Game, OffersToReconnectAfterFiveSeconds) {
    Start(kGoodReply);
    UIMgr::ShowUI("ReConnectUI");
    auto* window = UIMgr::GetUI<ReConnectUI>("ReConnectUI");
    EXPECT_THAT(window->closeText->Text(), testing::EndsWith("(05)"));
    // Pressed while the countdown still runs, so it must have no effect.
    Press("closeBtn");
    EXPECT_EQ(Top(), "ReConnectUI");
    // The countdown must not depend on the game's clock, which stands still behind this window.
    FrameClock::SetTimeScale(0);
    Run(5.2f);
    EXPECT_EQ(window->closeText->Text(), "重新连接");
    Press("closeBtn");
    Run(0.3f);
    EXPECT_EQ(Top(), "LoginUI");
    // One version check from the start and one from the accepted press; the early press has caused
    // none.
    EXPECT_EQ(asked.size(), 2u);

    // A failure to save takes precedence over the window's usual text. The log is emptied because
    // this failure is intended.
    TellSaveFailed("the disk is full");
    TakeLoggedFailures();
    UIMgr::ShowUI("ReConnectUI");
    EXPECT_EQ(window->describe->Text(), L10NMgr::GetText(kSaveFailedText));
}

TEST_F(Game, ReconnectsAfterTooLongInTheBackground) {
    SocketServer server;
    server.ConnectionRequested.Add([](SocketServer& self, const auto& accepted) { self.Accept(accepted); });
    // Port 0 lets the system choose a free port, which LocalPort then tells.
    server.Listen(0);
    Start(kGoodReply);
    // Set after Start, because the version reply has just made "game" the host.
    ServerChoice::GameServerHost = "127.0.0.1";
    ServerChoice::GameServerPort = server.LocalPort();
    GameMgr::ConnectGameServer();
    // Frames alone would pass too quickly for a real connection, so each is followed by a
    // millisecond of real time. The limit of 1000 turns keeps a failed connection from hanging the
    // test.
    for (int i = 0; i < 1000 && !ServerChoice::UseCachedGameServer; ++i) {
        RunFrame();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    ASSERT_EQ(NetMgr::GetClientState(), SocketState::Connected);

    // Moves the date between pause and resume, so the game sees a long absence without one. The
    // frames afterwards give a reconnect the chance to show.
    const auto beAway = [](std::int64_t milliseconds) {
        GameMgr::Instance()->AppPaused(true);
        ClockControl::SetDate(WallClock::Utc() + milliseconds);
        GameMgr::Instance()->AppPaused(false);
        for (int i = 0; i < 20; ++i) {
            RunFrame();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
    };
    beAway(60'000);
    EXPECT_EQ(Top(), "LoginUI") << "no reconnect before the map is loaded";
    LoginState::StatusWhenDisconnected = DisconnectStatus::LoadingMap;
    MapMgr::Event_MapInitialzeLoadFinish();
    // The limit is 30 s: 29.9 s are tolerated here and 30 s are too long below. The 60 s in
    // between do not count, because the player is binding an account, which happens outside the
    // game.
    beAway(29'900);
    RunningGame::IsBindingThirdpartyAccount = true;
    beAway(60'000);
    RunningGame::IsBindingThirdpartyAccount = false;
    EXPECT_EQ(NetMgr::GetClientState(), SocketState::Connected);
    beAway(30'000);
    EXPECT_EQ(Top(), "AutoReconnectUI");
    EXPECT_EQ(ReConnectUI::ErrorTextLocalizeKey, ReConnectUI::AWAY_TOO_LONG);
}

TEST_F(Game, ShowsALossThatHappenedWhileTheMapLoaded) {
    Start(kGoodReply);
    // Stands for a connection that broke during the load. The loss is not shown until the event
    // that ends the load.
    LoginState::StatusWhenDisconnected = DisconnectStatus::LoadingMap;
    MapMgr::Event_MapInitialzeLoadFinish();
    EXPECT_EQ(Top(), "ReConnectUI");
    EXPECT_FALSE(LoginState::IsFirstLogin);
    // Leaves and returns, which must not start a silent reconnect behind the window.
    for (const bool isPaused : {true, false}) GameMgr::Instance()->AppPaused(isPaused);
    Run(0.3f);
    EXPECT_FALSE(RunningGame::IsAutoReconnecting) << "only the player may reconnect now";
}

TEST_F(Game, SendsTheDevicesTokenToThePushService) {
    SocketServer service;
    std::string heard;
    std::atomic<bool> isHeard = false;
    service.ConnectionRequested.Add([](SocketServer& self, const auto& accepted) { self.Accept(accepted); });
    service.DataArrived.Add([&](SocketBase& self, std::string_view bytes) {
        heard = bytes;
        self.Send(R"({"flag":true})");
        // Set after `heard`, so whoever sees true can read the complete text.
        isHeard = true;
    });
    service.Listen(0);
    Start(kGoodReply);
    ServerChoice::PushTokenServerHost = "127.0.0.1";
    ServerChoice::PushTokenServerPort = service.LocalPort();
    PushTokenUpload::StartSendToken();
    // The status is saved once the service's reply has been handled, so this waits for the whole
    // exchange and not just for the sending.
    for (int i = 0; i < 1000 && !PlayerProfile::LoadSendPushTokenStatus(); ++i) {
        RunFrame();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    ASSERT_TRUE(isHeard);
    EXPECT_THAT(heard, HasSubstr(R"("userId":0,"platform":1,"token":"")"));
    EXPECT_TRUE(PlayerProfile::LoadSendPushTokenStatus());
}
