#include "game/game.h"

#include "core/app/game_info.h"
#include "core/app/running_game.h"
#include "core/player/account_data.h"
#include "engine/base/files.h"
#include "engine/draw/layers.h"
#include "engine/scene/life.h"
#include "engine/scene/scene.h"
#include "engine/ui/button.h"
#include "game/board_rules.h"
#include "game/kept.h"
#include "game/opened_windows.h"
#include "game/relay.h"
#include "game/up_to_date.h"
#include "guides/guide_progress.h"
#include "lifecycle/interruptions.h"
#include "lifecycle/login/login_ui_model.h"
#include "lifecycle/version_control.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "missing_pictures.h"
#include "net/net_mgr.h"
#include "passes_alone.h"
#include "server/game_server.h"
#include "storage/player_profile.h"
#include "ui/windows/ui_mgr.h"

namespace fs = std::filesystem;

namespace {

constexpr double kCurtainSeconds = 3;
/// Environment variable: the folder from which a second process copies the saved game.
constexpr const char* kSavedGame = "SAVED_GAME";

GameStart start;
std::unique_ptr<GameServer> server;
std::unique_ptr<Relay> relay;
std::optional<AccountData> signedOut;

void StartServer() {
    server.reset();
    ServerOptions options{.data = Game::Folder() + "/server", .content = Folders::content, .isReview = start.isReview};
    options.isVeteran = start.isVeteran;
    options.skipsGuides = !start.hasGuides;
    options.hasFestivals = false;  // invitations to festivals would cover the main screen in most tests
    server = std::make_unique<GameServer>(options);
    // 10001 is the first player's id. The client would otherwise stop logging after the login, and the test would miss
    // later errors.
    server->Control("log-user 10001");
    relay->LeadTo(server->GamePort());
    WriteFile(Folders::persistent + "/test_servers.json",
              Format(R"({"web": "http://127.0.0.1:{0}/", "gamePort": {1} })", server->HttpPort(), relay->Port()));
}

/// Clicks the button without a touch. The clock stands still during a login, so panels never finish opening and a touch
/// would not reach their buttons.
void ClickWhenShown(const std::string& button) {
    Game::Until(button, [&] { return Game::IsShown(button); });
    const OpenedWindows::GamesTurn asIfTapped;
    Game::Find(button).Get<Button>()->clicked();
}

void RegisterAsGuest() {
    ClickWhenShown("guestButton");
    ClickWhenShown("startButton");
}

void ArriveAtHome() {
    Game::UntilPlaying();
    Game::Wait(kCurtainSeconds);
}

/// Pauses and resumes the game, because it saves everything when it is paused.
void SaveEverything() {
    Life::AppPaused(true);
    Life::AppPaused(false);
    Game::CatchUp();
}

/// Runs a test in a second process, with a copy of the data saved so far. Returns true if the test passes.
bool RunSecondProcess(const std::string& test) {
    WriteFile(Game::Folder() + "/date", std::to_string(WallClock::Utc()));
    setenv(kSavedGame, Game::Folder().c_str(), 1);
    const bool hasPassed = PassesAlone(test, {"--gtest_also_run_disabled_tests"});
    unsetenv(kSavedGame);
    fs::remove(Game::Folder() + "/date");
    return hasPassed;
}

class SecondGame : public Game {
protected:
    SecondGame() : Game({.logsIn = false}) {}
};

TEST_F(SecondGame, DISABLED_WritesWhatItShows) {
    Scene::Load("Main");
    Until("the game or its end", [] { return IsPlaying() || IsOpen("DeleteAccountUI"); });
    CatchUp();
    const Shown shown = IsPlaying() ? Shown::Now() : Shown();
    for (const std::string& error : TakeLoggedFailures()) {
        // If the next exchange festival has begun, the game logs this for each task of the last one and removes it.
        if (error.find("强行关闭兑换活动") == error.npos) ADD_FAILURE() << "logged: " << error;
    }
    WriteFile(std::string(std::getenv(kSavedGame)) + "/shown", boost::json::serialize(boost::json::value_from(shown)));
}

}  // namespace

Game::Game(const GameStart& wanted) {
    start = wanted;
    fs::remove_all(Folder());  // a killed test with the same process id may have left files
    if (const char* saved = std::getenv(kSavedGame)) {
        fs::copy(saved, Folder(), fs::copy_options::recursive);
        if (fs::exists(Folder() + "/date")) start.date = std::stoll(ReadFile(Folder() + "/date"));
    } else {
        OpenScreenForPictures();
    }
    Folders::content = SOURCE_DIR "/content";
    Folders::persistent = Folder() + "/client";
    ClockControl::UseFixedStep(0, start.date);
    ClockControl::SetLocalOffset(std::chrono::milliseconds(8h).count());
    Seed(1);
    FailOnMissingPictures();
    RenderLayers().Set(GameInfo().renderLayers);
    SortingLayers().Set(GameInfo().sortingLayers);
    OpenedWindows::Listen();
    NetMgr::OnDisconnected.Add([] { isLineLost = true; });
    relay = std::make_unique<Relay>();
    StartServer();
}

Game::~Game() {
    ResumeNetwork();
    NetMgr::CloseSocketSliently();
    SetLogCallback(nullptr);
    // a second process must not overwrite the list of windows that the first one writes
    if (!std::getenv(kSavedGame)) OpenedWindows::Write();
    relay.reset();
    if (server) EXPECT_EQ(server->Control("unknown"), "") << "commands that no feature of the server handles";
    server.reset();
    fs::remove_all(Folder());
}

void Game::SetUp() {
    if (!start.logsIn) return;
    if (!IsAfterKill()) return LogIn();
    Scene::Load("Main");
    ArriveAtHome();
}

void Game::TearDown() {
    constexpr double kSecondsToSettle = 5;  // flying coins and rolling numbers
    if (HasFailure() || std::getenv(kSavedGame) || !IsPlaying() || !IsOpen("MainUI")) return;
    WaitUnheard(kSecondsToSettle, kIdleFrameSeconds);
    if (IsPlaying()) ExpectMainScreenUpToDate();
}

GameServer& Game::Server() {
    return *server;
}

Relay& Game::TheRelay() {
    return *relay;
}

DesktopPlatform::Settings& Game::Platform() {
    return dynamic_cast<DesktopPlatform&>(*NativePlatform::Current()).settings;
}

std::string Game::Folder() {
    return fs::temp_directory_path() / ("game" + std::to_string(getpid()));
}

// --- login and logout

bool Game::IsPlaying() {
    constexpr const char* kScreens[] = {"MainUI",        "ChapterSelectUI",     "ChapterSceneUI",       "MSUI",
                                        "AnniversaryUI", "PlunderInProgressUI", "MajorFestivalsSceneUI"};
    return std::ranges::any_of(kScreens, &IsOpen) && !IsOpen("LoginUI") && !RunningGame::IsAutoReconnecting &&
           !MapMgr::isMapInitializeLoading && NetMgr::GetClientState() == SocketState::Connected &&
           LoginState::StatusWhenDisconnected == DisconnectStatus::NormalPlayGaming;
}

void Game::UntilPlaying() {
    Until("the game", &IsPlaying);
    isLineLost = false;
    CatchUp();
}

void Game::LogIn() {
    Scene::Load("Main");
    RegisterAsGuest();
    ArriveAtHome();
    ForgetSent();
}

void Game::SignOut() {
    CatchUp();
    StopCamera();
    signedOut = *LoginState::UserAccount();
    Interruptions::SignOut();
    Until("the login screen", [] { return Top() == "LoginUI"; });
}

void Game::SignInAgain() {
    PlayerProfile::SaveGuestAccountData(signedOut.value());
    LoginUIModel::SetUserAccount(nullptr);
    VersionControl::RequestGameControl();
    ArriveAtHome();
}

void Game::SignInAsNewPlayer() {
    PlayerProfile::DeleteKey(PlayerProfile::KeySignedOutGuest);
    LoginUIModel::SetUserAccount(nullptr);
    VersionControl::RequestGameControl();
    RegisterAsGuest();
    ArriveAtHome();
}

void Game::ReopenGuides(const std::vector<TutorialSection>& sections) {
    for (const TutorialSection section : sections) {
        GuideProgress::TutorialCurrentIndexDict()[section] = GuideProgress::GetTutorialStartIndex(section);
        GuideProgress::LockTutorial(section);
    }
    GuideProgress::RequestSaveTutorialData();
}

// --- restarts

void Game::Restart(std::chrono::seconds away) {
    StopCamera();
    SaveEverything();
    NetMgr::CloseSocketSliently();
    server.reset();
    ClockControl::Jump(static_cast<double>(away.count()));
    StartServer();
    LoginUIModel::SetUserAccount(nullptr);
    LoginState::StatusWhenDisconnected = DisconnectStatus::BeforeLogin;
    UIMgr::HideAllUI();
    // Lost requests must fail before the login, because their handlers may close the connection. Clear the flag first,
    // or `Update` would reconnect silently if the connection was lost right before the restart.
    NetMgr::SetDisconnectFlag(false);
    NetMgr::Update();
    VersionControl::RequestGameControl();
    UntilPlaying();
}

void Game::ExpectSameAfterRestart() {
    Wait(kCurtainSeconds, kIdleFrameSeconds);  // until flying rewards have landed and are counted
    WaitForRest();
    for (MapObject* object : AllObjects()) {
        const bool isAwake = object->IsMonster() && object->CurrentStatusName() != StatusName::Sleeping;
        if (isAwake) object->SwitchStatusToIdle();
    }
    CatchUp();
    ExpectMainScreenUpToDate();
    ExpectNothingLeftOverMap();
    const Shown asLeft = Shown::Now();
    SaveEverything();
    Shown found = ShownAfterKill();
    ForgetNews(found, asLeft);
    ExpectSameFacts(found.All(), asLeft.All(), "before the restart");
}

Shown Game::ShownAfterKill() {
    EXPECT_TRUE(RunSecondProcess("SecondGame.*")) << "a second game failed on the saved data";
    const boost::json::value record = boost::json::parse(ReadFile(Folder() + "/shown"));
    fs::remove(Folder() + "/shown");
    return boost::json::value_to<Shown>(record);
}

void Game::Kill(const std::string& note) {
    Frame(0);  // runs the frame that reacts to the last reply
    WriteFile(Folder() + "/note", note);
    const testing::TestInfo& test = *testing::UnitTest::GetInstance()->current_test_info();
    EXPECT_TRUE(RunSecondProcess(Format("{0}.{1}", test.test_suite_name(), test.name()))) << "after the kill";
}

bool Game::IsAfterKill() {
    return std::getenv(kSavedGame) != nullptr && fs::exists(Folder() + "/note");
}

std::string Game::NoteBeforeKill() {
    return ReadFile(Folder() + "/note");
}
