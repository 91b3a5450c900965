#include "lifecycle/game_mgr.h"

#include <algorithm>

#include "account/analytics/tdga_model.h"
#include "account/notices/net_error_ui_ctrl.h"
#include "account/notices/re_connect_ui.h"
#include "account/platform/channel_name_convert.h"
#include "account/platform/zorv_game_call_native.h"
#include "account/real_name/anti_addiction_mgr.h"
#include "account/update/res_update_mgr.h"
#include "core/app/const_value_mgr.h"
#include "core/app/feature_reset.h"
#include "core/app/game_config.h"
#include "core/app/global_variable.h"
#include "core/basics/json_helper.h"
#include "core/log/log_util.h"
#include "core/player/account_data.h"
#include "core/resources/res_mgr.h"
#include "core/resources/table_data_event_mgr.h"
#include "core/text/l10n_mgr.h"
#include "core/time/real_time.h"
#include "core/time/timer_mgr.h"
#include "engine/assets/template.h"
#include "engine/base/debug.h"
#include "engine/base/log.h"
#include "engine/base/regex.h"
#include "engine/base/text.h"
#include "engine/device/device.h"
#include "engine/device/preferences.h"
#include "engine/scene/frame.h"
#include "engine/scene/queue.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "features/activities/get_opened_activity_model.h"
#include "features/activities/qitianle_model.h"
#include "features/anniversary/calendar/year_attendance_model.h"
#include "features/anniversary/firework/firework_activity_model.h"
#include "features/creatures/skin_pieces/skin_pieces_model.h"
#include "features/festival/exchange/exchange_activity_model.h"
#include "features/festival/happiness/happy_forward_model.h"
#include "features/festival/merge_activity/monster_merge_activity_model.h"
#include "features/handbook/handbook_model.h"
#include "features/island/ms_hand_book_model.h"
#include "features/island/ms_model.h"
#include "features/island/ms_shop_ui_model.h"
#include "features/league/league_boss_ready_model.h"
#include "features/main/profile/user_infor_model.h"
#include "features/main/screen_adaptation_util.h"
#include "features/shop/shop_ui_model.h"
#include "features/social/leaderboard_model.h"
#include "features/tasks/task_model.h"
#include "lifecycle/load_game_data_mgr.h"
#include "lifecycle/login/login_steps.h"
#include "lifecycle/login/login_type.h"
#include "lifecycle/login/login_ui_model.h"
#include "map/board/map_mgr.h"
#include "map/creatures/monster_mgr.h"
#include "map/reports/guide_log_up_load.h"
#include "map/saves/save_in_time.h"
#include "map/weather/weather_model.h"
#include "net/net_api.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "storage/local_cache.h"
#include "storage/player_profile.h"
#include "ui/dialogs/confirm_ui.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<GameMgr>;

constinit Ref<GameMgr> GameMgr::instance;
constinit bool GameMgr::NeedCollectLog = false;
std::string GameMgr::LastVersion;
constinit Event<void()> GameMgr::Event_DebugButtonClick;
constinit Event<void(std::string_view, const CallStack&, LogKind)> GameMgr::Event_Logged;

namespace {

constexpr std::string_view kCachedUser = "CachedUID", kOnlineTime = "QitianleOnlineTime";
constexpr float kOnlineTask = 600;          ///< seconds online that a task of the seven-day event requires
constexpr std::int64_t kNetworkCheck = 32;  ///< frames between two checks for a change of the network or a sleep
constexpr int kLongestError = 1000, kLongestTrace = 280;

constexpr int kDeviceTip = 30700012, kDeviceTitle = 30700013, kNeverAgain = 30700014, kOk = 30700015;

constinit NetworkKind previousNetworkReachability = NetworkKind::None;
constinit float uncountedTime = 0;  ///< online seconds not yet added to `onlineTime`

/// Start functions of the features. Run them before `AddLoginHandlers`, so that the features handle a loaded map
/// before `GameMgr` does.
constexpr void (*kFeatureStarts[])() = {
    &ChannelNameConvert::InitChannelConvert,
    &TableDataEventMgr::BindAllEvent,
    &TaskModel::BindEvent,
    &HandbookModel::BindEvent,
    &LeagueBossReadyModel::BindEvent,
    &ExchangeActivityModel::BindEvent,
    &MonsterMergeActivityModel::BindEvent,
    &GetOpenedActivityModel::Initialize,
    &SkinPiecesModel::Initialize,
    &YearAttendanceModel::Initialize,
    &FireworkActivityModel::Initialize,
    &UserInforModel::BindEvent,
    &ConstValueMgr::BindEvent,
    &ShopUIModel::BindEvent,
    &WeatherModel::Initialize,
    &MSModel::BindEvent,
    &MSShopUIModel::Initialize,
    &MSHandBookModel::Initialize,
    &HappyForwardModel::Initialize,
};

std::string NameOf(NetworkKind kind) {
    return boost::describe::enum_to_string(kind, "");
}

/// Runs a step of connecting or loading, and reports its exceptions.
template <class F>
void ReportFailure(const std::string& step, F&& action) {
    try {
        action();
    } catch (const std::exception& error) {
        Debug::LogErrorFormat("{0}: {1}", step, error.what());
        TDGAModel::UserErrorEvent(SelfEvent::GAME_ERROR_UI_SHOW, step + error.what());
    }
}

/// Asks the server for the time if the device has just woken from sleep and the game is still connected. On some
/// systems, stopwatches stand still during sleep, and all countdowns would be late.
void AskTimeAfterSleep() {
    constexpr std::int64_t kShortestSleep = 30'000;
    static constinit std::int64_t previousStart = 0;
    const std::int64_t start = WallClock::Utc() - static_cast<std::int64_t>(FrameClock::RealTime() * 1000);
    const bool hasSlept = start - std::exchange(previousStart, start) > kShortestSleep;
    // While a login is running, it fetches the time itself, and another request would replace its callback. The status
    // alone doesn't show a silent reconnect: if a map has loaded meanwhile, the status is that of the running game.
    const bool isPlaying =
        LoginState::StatusWhenDisconnected == DisconnectStatus::NormalPlayGaming && !RunningGame::IsAutoReconnecting;
    if (hasSlept && isPlaying && NetMgr::GetClientState() == SocketState::Connected) TimerMgr::RequestTimeStamp();
}

}  // namespace

std::string GameMgr::IdentificationText(int userID) {
    return Format("{0}_{1}({2})", userID, ZorvGameCallNative::GetAppVersionNumber(), GameConfig::BuildTimestamp());
}

// --- start-up

void GameMgr::Created() {
    if (debugUIButton) debugUIButton->clicked.Add([] { Event_DebugButtonClick(); });
    Device::KeepAwake(true);
    Object().Add<AntiAddictionMgr>();
    GuideLogUpLoad::Init();
    instance = this;
    for (const auto start : kFeatureStarts) Guarded(start);
    AddLoginHandlers();
    ScreenAdaptationUtil::AndroidScreenSafeAreaProvider = &ZorvGameCallNative::GetAndroidScreenSafeArea;
    NetAPI::Init();
    NetMgr::Init();
    GlobalVariable::SetGameState(GameState::LoginModel);
    ShowCover(true);
    Guarded(&LogUtil::Init);  // may throw if the disk is full
    if (uidVersionTimestampText) {
        uidVersionTimestampText->SetText(IdentificationText(Preferences::GetInt(kCachedUser)));
    }
    SetLogCallback(&LogCallback);
    RealTime::StartTime();
    onlineTime = Preferences::GetFloat(kOnlineTime);
    MonsterMgr::Init();
    if (GameConfig::DebugEnabled()) CreateDebugUI();
}

void GameMgr::AddLoginHandlers() {
    ResUpdateMgr::Event_DownloadFinish.Add(&VerifyGameAssetsFininshCallback);
    NetMgr::Event_CompleteConnect.Add(this, &GameMgr::GameServerConnected);
    LoginUIModel::Event_StartLoadGameData.Add(&RequestGameData);
    LoginUIModel::Event_GetAccountData.Add(this, &GameMgr::GetAccountDataHandler);
    LoadGameDataMgr::Event_LoadGameDataOver.Add(&LoadGameDataOver);
    NetMgr::OnDisconnected.Add(&NetMgrOnDisconnected);
    MapMgr::Event_MapInitialzeLoadFinish.Add(&MapMgrMapInitialzeLoadFinish);
}

void GameMgr::ShowCover(bool show) {
    for (const auto& part : {loadingCover, splashScreenBottomMask}) {
        if (part) part->SetActive(show);
    }
}

void GameMgr::CreateDebugUI() {
    const auto panel = ResMgr::Load<Template>("DebugUI");
    if (panel) panel->Create(debugUIRoot.Get()).SetLocalPosition({});
}

void GameMgr::FirstStep() {
    JsonHelper::RuntimeInitialize();
    GlobalVariable::DEVICE_LANGUAGE = ZorvGameCallNative::GetDeviceLanguage();
    Debug::LogFormat("设备语言：{0}", GlobalVariable::DEVICE_LANGUAGE);
    Debug::LogFormat("设备国家：{0}", ZorvGameCallNative::GetCountryShortName());
    UnloadAssetWhenUIClose = false;
    if (GameConfig::IsPublish() && logReporter) logReporter->Destroy();

    const bool isCloudGame = ZorvGameCallNative::GetChannelID() == ZorvGameCallNative::ZorvCloudGame;
    if (isCloudGame || Device::SupportsTextureFormat("ETC2_RGBA8")) return ResMgrInit(false);
    UnloadAssetWhenUIClose = true;
    auto* window = PlayerProfile::LoadASTCNotSupportTip() ? UIMgr::ShowUI<ConfirmUI>("ConfirmUI") : nullptr;
    if (!window) return ResMgrInit(false);
    window->SetTitleText(L10NMgr::GetText(kDeviceTitle));
    window->SetContentText(L10NMgr::GetText(kDeviceTip));
    window->SetYesButtonText(L10NMgr::GetText(kNeverAgain));
    window->SetNoButtonText(L10NMgr::GetText(kOk));
    window->SetCallback([this](bool yes) { ResMgrInit(yes); });
}

void GameMgr::ResMgrInit(bool neverTellAgain) {
    // Load the texts before adding the handlers: loading may raise `Event_LocalResInitFinish`, which would start the
    // login twice.
    L10NMgr::Init();
    ResMgr::Event_LocalResInitFinish.Add(this, &GameMgr::ResMgrLocalResInitFinish);
    ResMgr::Event_LocalResInitFailed.Add(
        [](const std::string& reason) { Debug::Log("", "ResMgr", "Local res init failed:\n" + reason); });
    ResMgr::Init();
    if (neverTellAgain) PlayerProfile::SaveASTCNotSupportTip(false);
}

void GameMgr::ResMgrLocalResInitFinish() {
    UIBase* login = UIMgr::ShowUI("LoginUI", LoginType::Idle);
    LastVersion = PlayerProfile::LoadVersionCache();
    const std::string version = ZorvGameCallNative::GetAppVersionNumber();
    if (LastVersion != version) PlayerProfile::SaveVersionCache(version);
    if (login) {
        login->Event_Show.Add(this, [this] { ShowCover(true); });
        login->Event_Hide.Add(this, [this] { ShowCover(false); });
    }
    RequestGameControl();
}

// --- each frame

void GameMgr::Step(float seconds) {
    CountOnlineTime(seconds);
    RealTime::StaticUpdate();
    NetMgr::Update();
    if (FrameClock::Count() % kNetworkCheck != 0) return;
    WatchNetwork();
    AskTimeAfterSleep();
}

/// Counts the online time for the seven-day event, but only once a second: `startStatisticsTime` searches all tasks of
/// the event, which is too slow for every frame.
void GameMgr::CountOnlineTime(float seconds) {
    uncountedTime += seconds;
    if (uncountedTime < 1) return;
    const float passed = std::exchange(uncountedTime, 0);
    if (!QitianleModel::startStatisticsTime()) return;
    onlineTime += passed;
    if (onlineTime < kOnlineTask) return;
    onlineTime = 0;
    Preferences::SetFloat(kOnlineTime, 0);
    QitianleModel::UpdateTaskProGress(Qitianle_TaskType::Online10Min, 1, 0);
}

/// Closes the connection when the device changes its network. Otherwise, the dead connection might go unnoticed for
/// more than a minute.
void GameMgr::WatchNetwork() {
    const NetworkKind network = Device::Get().network;
    if (network == previousNetworkReachability || NetMgr::GetClientState() != SocketState::Connected) return;
    ReConnectUI::ErrorTextLocalizeKey = ReConnectUI::NETWORK_CHANGED;
    NetMgr::CloseConnect(Format("网络连接方式改变：{0} -> {1}", NameOf(previousNetworkReachability), NameOf(network)));
    previousNetworkReachability = network;
}

void GameMgr::AppPaused(bool paused) {
    if (!paused) return ComeBack();
    GoToBackground();
    Preferences::SetFloat(kOnlineTime, onlineTime);
}

void GameMgr::AppQuits() {
    Quit();
    Preferences::SetFloat(kOnlineTime, onlineTime);
}

// --- connecting, logging in and loading the map

void GameMgr::ConnectGameServer() {
    ReportFailure("ConnectGameServer", [] {
        Debug::Log("ConnectGameServer", LogFontSize::Big, "green");
        previousNetworkReachability = Device::Get().network;
        LoginState::ChangeLoadingSliderTextType(LoadingSliderTextType::ConnectingGameSever);
        // close the previous connection, for example after a refused login
        if (NetMgr::GetClientState() == SocketState::Connected) NetMgr::CloseSocketSliently();
        NetMgr::BeginLogin();
        NetMgr::StartConnect(GameServerHost, GameServerPort);
    });
}

void GameMgr::GameServerConnected() {
    Debug::Log("GameServerConnected");
    LoginState::ChangeLoadingSliderTextType(LoadingSliderTextType::FetchTimestamp);
    LoginSteps::BeginWait();
    TimerMgr::RequestTimeStamp(&RequestTimestampCallback);
    UseCachedGameServer = true;
}

void GameMgr::RequestTimestampCallback() {
    LoginSteps::EndWait();
    LoginState::ChangeLoadingSliderTextType(LoadingSliderTextType::Logining);
    LoginState::StatusWhenDisconnected = DisconnectStatus::Login;
    switch (LoginState::ActionAfterConnectedType) {
        using enum ActionAfterConnected;
        case None:
            break;
        case RegistGuestAccount:
            return LoginUIModel::RegisterGuestAccount();
        case RegistThirdpartyAccount:
            return LoginUIModel::RegisterThridpartyAccount();
        case GuestAccountLogin:
            return LoginUIModel::GuestAccountLogin();
        case ThirdpartyAccountLogin:
            return LoginUIModel::ThirdpartyAccountLogin();
        case ReviewAccountLogin:
            return LoginUIModel::ReviewAccountLogin();
    }
}

void GameMgr::GetAccountDataHandler(const AccountData& account) {
    // do not count the previous player's online time for this player
    if (account.userID != Preferences::GetInt(kCachedUser)) {
        onlineTime = 0;
        Preferences::SetFloat(kOnlineTime, 0);
    }
    // After a lost connection, another player may sign in although the last one has not signed out. Don't use
    // `kCachedUser` here: binding an account deletes it, and the next silent reconnect would reset the running game.
    if (!LoginState::IsFirstLogin && account.userID != NetMgr::uid) {
        DropTimers();
        FeatureReset::All(ResetMoment::SignOut);
    }
    Preferences::SetInt(kCachedUser, account.userID);
    Preferences::Save();
    if (uidVersionTimestampText) {
        uidVersionTimestampText->SetText(IdentificationText(account.userID) +
                                         (UserInforModel::IsPlatformAccount() ? "_Account" : "_Guest"));
    }

    NeedCollectLog =
        std::find(collectLogUserList.begin(), collectLogUserList.end(), account.userID) != collectLogUserList.end();
    Debug::Log("", "Log", NeedCollectLog ? "该用户需要收集日志" : "该用户不需要收集日志");
    if (NeedCollectLog) LogUtil::UploadBackupLog();
    const bool isLogging = NeedCollectLog || GameConfig::DebugEnabled();
    Debug::Log("日志开关：" + TextOf(isLogging));
    Debug::Enabled = isLogging;
    Debug::Log("", "PushToken", "不再需要上传Token");
}

void GameMgr::RequestGameData(int userID) {
    ReportFailure("RequestGameData" + std::to_string(userID), [userID] {
        Debug::LogFormat("RequestGameData:{0}", userID);
        const int account = LoginState::UserAccount()->userID;
        LocalCache::Init(account);
        SaveInTime::Init(account);
        LoginState::ChangeLoadingSliderTextType(LoadingSliderTextType::FetchGameDataFromServer);
        LoadGameDataMgr::InitFromGameServer();
    });
}

void GameMgr::LoadGameDataOver() {
    Debug::Log("LoadGameDataOver");
    LeaderboardModel::InitDataFromServer();
}

void GameMgr::MapMgrMapInitialzeLoadFinish() {
    LoginState::IsFirstLogin = false;
    auto status = DisconnectStatus::LoadingMap;
    const bool wasLoading =
        LoginState::StatusWhenDisconnected.compare_exchange_strong(status, DisconnectStatus::NormalPlayGaming);
    // Stop if the server has ended the game while the map was loading. Another window tells the player why.
    if (!wasLoading && status != DisconnectStatus::NormalPlayGaming) return;
    if (NetMgr::GetClientState() != SocketState::Closed || IsAutoReconnecting) return;
    PrepareBeforeReloadGameData();
    // otherwise, returning from another app would start a silent reconnect behind the window
    LoginState::TryChangeStatus(DisconnectStatus::BeforeLogin);
    ReConnectUI::ErrorTextLocalizeKey = ReConnectUI::LOST_WHILE_LOADING;
    UIMgr::ShowUI("ReConnectUI");
}

// --- log

/// Shows an exception and the start of its call stack, without parameter lists.
static void ShowException(const std::string& condition, const CallStack& stack) {
    static const TextPattern parameters("\\([^()]+\\)");
    const std::string trace = UnitPart(parameters.Replace(stack.Text(), ""), 0, kLongestTrace);
    const std::string start = UnitPart(condition, 0, kLongestError);  // may include the call stack of the throw
    RunOnMainThread([text = start + "\n" + trace] {
        auto* window = UIMgr::ShowUI<NetErrorUICtrl>("NetErrorUI");
        if (window) window->SetDetail("Runtime exception", text, nullptr);
    });
}

void GameMgr::LogCallback(std::string_view condition, const CallStack& stack, LogKind type) {
    LogUtil::LogToFile(condition);
    Event_Logged(condition, stack, type);
    if (type == LogKind::Exception && GameConfig::DebugEnabled()) ShowException(std::string(condition), stack);
}
