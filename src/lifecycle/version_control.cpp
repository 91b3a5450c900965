/*
 * Leads a login from the first web request to the point where the login model can start.
 * `RequestGameControl` asks the web service about this version, and `Follow` acts on the reply: it
 * blocks the game, demands an update, or goes on to the announcement and then to the asset update.
 * When the assets are ready, `VerifyGameAssetsFininshCallback` reloads what depends on them and
 * starts the login model. `IsGameControlPassed` guards the last two steps: a new request or a
 * cancellation clears it, so callbacks that arrive late stop there.
 */
#include "lifecycle/version_control.h"

#include <functional>
#include <memory>

#include "account/analytics/tdga_model.h"
#include "account/notices/inform_ui.h"
#include "account/platform/channel_name_convert.h"
#include "account/platform/zorv_game_call_native.h"
#include "account/real_name/agreement_ui_ctrl.h"
#include "account/update/res_update_mgr.h"
#include "account/web/announcement_model.h"
#include "account/web/server_choice.h"
#include "account/web/version_reply.h"
#include "account/web/web_service_util.h"
#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/table_data_mgr.h"
#include "core/app/game_config.h"
#include "core/app/global_variable.h"
#include "core/app/is_in.h"
#include "core/app/map_scene_mgr.h"
#include "core/app/running_game.h"
#include "core/resources/pack_store.h"
#include "core/resources/res_mgr.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/debug.h"
#include "engine/base/listener.h"
#include "engine/device/device.h"
#include "engine/device/web.h"
#include "lifecycle/login/auto_reconnect_ui.h"
#include "lifecycle/login/login_type.h"
#include "lifecycle/login/login_ui_model.h"
#include "lifecycle/login_screen/update_version_ui.h"
#include "lifecycle/login_screen/urgent_announcement_ui_ctrl.h"
#include "net/net_mgr.h"
#include "storage/player_profile.h"
#include "ui/dialogs/confirm_ui.h"
#include "ui/windows/ui_mgr.h"

constinit bool VersionControl::IsGameControlPassed = false;
std::string VersionControl::TunnelID;
constinit std::vector<int> VersionControl::collectLogUserList;
constinit std::vector<std::string> VersionControl::loginWhiteList;
constinit bool VersionControl::accountLoginSwitch = false, VersionControl::identityAuthenticationSwitch = false;

namespace {

// Lets the first request skip `BringBackLogin`, which is for later attempts.
constinit bool firstTimeRequestGameControl = true;
// Kept so that `CancelReqeustGameControl` can abort the request.
constinit std::shared_ptr<WebRequest> gameControlRequest;

constexpr int kUrgentTitle = 20000029, kLater = 27800086, kNewVersion = 30500001, kTooOld = 30500002,
              kUpdateNow = 30500003;

/// The texts for one kind of failure: the technical reason for the log and the analytics report, and text ids for the
/// player.
struct Failure {
    std::string_view log, report;
    int text, advice;
};
constexpr Failure kNoAnswer{"请求版本控制异常 : ", "Fetch game control failed", 30700010, 30790002},
    kBadAnswer{"解析版本控制Json异常 : ", "Parse game control failed", 30700011, 30790003};

// Translates the channel's name into the one the web service gets. The table must be initialized
// before the lookup; a channel that isn't in it counts as "tt".
std::string PromotionChannel() {
    ChannelNameConvert::InitChannelConvert();
    const auto& channels = ChannelNameConvert::channelDic();
    const auto found = channels.find(ZorvGameCallNative::GetChannelName());
    return found == channels.end() ? "tt" : found->second;
}

// Published builds use the review row for a live show and the public row otherwise. Other builds
// use the review row under TestFlight, else the row chosen for debugging.
std::size_t ServerRowOfThisBuild() {
    if (GameConfig::IsPublish()) {
        return GameConfig::IsLiveShow() ? ServerChoice::SERVER_INDEX_FOR_REVIEW
                                        : ServerChoice::SERVER_INDEX_FOR_PUBLISH;
    }
    return GameConfig::IsTestFlight() ? ServerChoice::SERVER_INDEX_FOR_REVIEW : ServerChoice::DebugGameServerIndex;
}

std::string WebServerOfThisBuild() {
    const std::size_t row = ServerRowOfThisBuild();
    // The review row takes its address from `TestServers`, not from the list. For other rows, `at`
    // throws if the index is outside the list.
    if (row == ServerChoice::SERVER_INDEX_FOR_REVIEW) return TestServers::Get().web;
    return std::string(ServerChoice::WEB_SERVER_LIST.at(row).server);
}

/// Returns to the login screen. If a map is loading or open, first closes all windows: the next login loads a map only
/// if the map's window opens again.
void BringBackLogin() {
    // An open login window isn't enough: the game state must also be that of the login, otherwise
    // a map may still be loading or open behind it.
    const bool isAtLogin = UIMgr::IsOpen("LoginUI") && IsIn(GameState::LoginModel);
    if (isAtLogin) return UIMgr::BackwardToUI("LoginUI");
    UIMgr::HideAllUI();
    MapSceneMgr::CloseFullSceneMask();  // a closed window can no longer do this at the end of its animation
    UIMgr::ShowUI("LoginUI", LoginType::Idle);
}

/// Marks the start of a new login. During a silent reconnect the game state stays as it is.
void MarkBeginning() {
    if (!RunningGame::IsAutoReconnecting) GlobalVariable::SetGameState(GameState::LoginModel);
    LoginState::StatusWhenDisconnected = DisconnectStatus::BeforeLogin;
}

/// Tells the player about the failure. Closing the window sends the request again.
void TellFailure(const Failure& failure, const std::string& why) {
    Debug::Log(std::string(failure.log) + why);
    if (auto* window = UIMgr::ShowUI<InformUI>("InformUI")) {
        window->SetDetail("VersionControl", L10NMgr::GetText(failure.text) + ":" + L10NMgr::GetText(failure.advice),
                          [] { VersionControl::RequestGameControl(); });
    }
    // The report joins country, step and reason with colons, for example "FR:Fetch game control
    // failed:timeout".
    TDGAModel::UserErrorEvent(SelfEvent::GAME_CLICENT_RUN_EX,
                              Format("{0}:{1}:{2}", ZorvGameCallNative::GetCountryShortName(), failure.report, why));
}

/// Runs `step`. If it throws, tells the player that the reply could not be read.
void Try(const std::function<void()>& step) {
    try {
        step();
    } catch (const std::exception& error) {
        TellFailure(kBadAnswer, error.what());
    }
}

void ShowErgentAnnouncement(const VersionReply& reply) {
    Debug::Log("ShowAnnouncement", LogFontSize::Big, "green");
    const std::string& content = reply.Announcement(L10NMgr::GetGameLanguageType() == LanguageTypeEnum::Chinese);
    // Has to come before the window is shown, since returning to the login may hide all windows,
    // this one included.
    VersionControl::LeaveRunningGame();
    if (auto* window = UIMgr::ShowUI<UrgentAnnouncementUICtrl>("UrgentAnnouncementUI")) {
        window->SetContent(L10NMgr::GetText(kUrgentTitle), content, [] { VersionControl::RequestGameControl(); });
    }
}

// Refusing quits the game, because a version below the limit may not go on.
void ConfirmVersionForceUpdateJumpCallback(bool yes) {
    if (!yes) return Device::Quit();
    Debug::Log("跳转TapTap更新唤起");
    ZorvGameCallNative::VersionForceUpdateJump();
}

void ForceUpdate(const VersionReply& reply) {
    Debug::Log("强制更新");
    // As with the announcement, this must precede the window, or `HideAllUI` could close it again.
    VersionControl::LeaveRunningGame();
    if (ZorvGameCallNative::GetChannelName() != "taptap") {
        const std::string& updateUrl = reply.UpdateUrl();
        if (auto* window = UIMgr::ShowUI<InformUI>("InformUI")) {
            // The button's callback holds its own copy of the address, since the reply no longer
            // exists when the player presses it.
            window->SetDetail(L10NMgr::GetText(kNewVersion), L10NMgr::GetText(kTooOld), L10NMgr::GetText(kUpdateNow),
                              [updateUrl] {
                                  Device::OpenAddress(updateUrl);
                                  // shows this window again, for players who come back without an update
                                  VersionControl::RequestGameControl();
                              });
        }
    } else if (auto* window = UIMgr::ShowUI<ConfirmUI>("ConfirmUI")) {
        window->SetTitleText(L10NMgr::GetText(kNewVersion));
        window->SetContentText(L10NMgr::GetText(kTooOld));
        window->SetYesButtonText(L10NMgr::GetText(kUpdateNow));
        window->SetNoButtonText(L10NMgr::GetText(kLater));
        // Keeps the window open after a press, so a player who comes back without the update still
        // finds it.
        window->SetAutoHideAfterPressButton(false);
        window->SetCallback(&ConfirmVersionForceUpdateJumpCallback);
    }
}

// Copies the reply's settings into the static members. A setting that is missing from the reply
// keeps its earlier value, and the users for log collection are added to those already listed.
void Remember(const VersionReply& reply) {
    if (reply.tunnelID) VersionControl::TunnelID = *reply.tunnelID;
    auto& users = VersionControl::collectLogUserList;
    users.insert(users.end(), reply.collectLogUserList.begin(), reply.collectLogUserList.end());
    if (reply.accountLoginSwitch) VersionControl::accountLoginSwitch = *reply.accountLoginSwitch;
    if (reply.loginWhiteList) VersionControl::loginWhiteList = *reply.loginWhiteList;
    if (reply.identityAuthenticationSwitch) {
        VersionControl::identityAuthenticationSwitch = *reply.identityAuthenticationSwitch;
    }
}

// The order of the checks is the order of their weight. Settings are kept even if the game is then
// blocked, a block wins over a forced update, and both return before `IsGameControlPassed` is set,
// so the asset update can't start. With version 1.4, limit 1.2 and latest 1.6, the player passes
// the limit and is merely offered the update.
void Follow(const VersionReply& reply) {
    Remember(reply);
    if (reply.isBlocked) return ShowErgentAnnouncement(reply);
    const std::string current = ZorvGameCallNative::GetAppVersionNumber();
    // In all three comparisons here, true means that the current version is new enough for the
    // other one.
    if (!ServerChoice::VersionCompare(current, reply.limitVersion)) return ForceUpdate(reply);
    VersionControl::IsGameControlPassed = true;
    ServerChoice::RedirectToReview = ServerChoice::VersionCompare(current, reply.reviewVersion);

    // Owns copies of the servers and the version, because it may run from a window's button long
    // after `reply` is gone.
    const auto goOn = [servers = reply.servers, current] {
        ServerChoice::ParseServerInfo(servers, current);
        VersionControl::RequestAnnouncement();
    };
    // The optional update isn't offered to a version under review, without a known latest version,
    // or during a silent reconnect, which a window would interrupt.
    const bool isUpToDate = ServerChoice::RedirectToReview || reply.latestVersion.empty() ||
                            RunningGame::IsAutoReconnecting ||
                            ServerChoice::VersionCompare(current, reply.latestVersion);
    if (isUpToDate) return goOn();
    const std::string& updateUrl = reply.UpdateUrl();
    if (auto* window = UIMgr::ShowUI<UpdateVersionUI>("UpdateVersionUI")) {
        // Refusing the update runs `goOn` from the window, after the `Try` around `Follow` has
        // returned. It needs a `Try` of its own, or an exception from `ParseServerInfo` would go
        // unreported.
        window->ShowUI([updateUrl] { Device::OpenAddress(updateUrl); }, [goOn] { Try(goOn); });
    }
}

void RequestAnnouncementCallback() {
    const bool isCloudGame = ZorvGameCallNative::GetChannelID() == ZorvGameCallNative::ZorvCloudGame;
    if (AnnouncementModel::HasAnnouncement() && !isCloudGame) {
        UIMgr::ShowUI("InGameAnnouncementUI");  // closing this window calls `VerifyGameAssets`
    } else {
        VersionControl::VerifyGameAssets();
    }
}

/// Reports a step of the game's very first start to the analytics service, once for each step.
void ReportFirstStart(int stepsDone, SelfEvent event) {
    // The stored number is the count of steps already reported. It starts at 0: step 0 is reported
    // and makes it 1, step 1 makes it 2, and from then on neither matches again. Step 1 can't be
    // reported before step 0.
    if (PlayerProfile::LoadFristLoadInterface() != stepsDone) return;
    TDGAModel::UserDefineEvent(event, "");
    PlayerProfile::SaveFristLoadInterface(stepsDone + 1);
}

}  // namespace

// Starts a login from the beginning. It is also the way to try again after a failure, so it first
// resets what an earlier attempt has left behind.
void VersionControl::RequestGameControl() {
    if (!firstTimeRequestGameControl && !RunningGame::IsAutoReconnecting) BringBackLogin();
    firstTimeRequestGameControl = false;
    // The verdict of an earlier reply must not let this login through.
    IsGameControlPassed = false;
    ServerChoice::RedirectToReview = false;
    MarkBeginning();

    const std::string channel = PromotionChannel();
    Debug::LogFormat("ChannelNameConvert.channelDic:{0}", ChannelNameConvert::channelDic().size());
    Debug::Log(GameConfig::config().ToString());
    Debug::LogFormat("DebugGameServerIndex:{0}", ServerChoice::DebugGameServerIndex);
    const std::string url = ServerChoice::GetWebServiceURL(
        WebServerOfThisBuild(), Format(WEB_SERVICE_GAME_CONTROL, Device::Get().packageId, channel));
    LoginState::ChangeLoadingSliderTextType(LoadingSliderTextType::RequestVersionControl);
    Debug::Log("", "RequestGameControl", "请求游戏版本控制信息：" + url);

    // Aborts an older request before the new one replaces it, so that two replies don't both drive
    // the login.
    CancelReqeustGameControl();
    const auto send = [url] {
        gameControlRequest = WebServiceUtil::HttpWebRequestAsync(url, &RequestGameControlCallback);
    };
    // Outside Android, nothing is sent until the user agreement has been accepted; the window then
    // gets `send` as its callback. That may happen after this function has returned, hence the
    // copy of `url`.
    if (Device::Get().platform == "Android" || PlayerProfile::LoadUserAgreement()) return send();
    if (auto* window = UIMgr::ShowUI<AgreementUICtrl>("UserAgreementUI")) window->SetCallback(send);
}

// Turns a silent reconnect into a visible login, and does nothing at other times. `BringBackLogin`
// must come first: `MarkBeginning` sets the login state only if `IsAutoReconnecting` has been
// cleared by then.
void VersionControl::LeaveRunningGame() {
    if (!RunningGame::IsAutoReconnecting) return;
    BringBackLogin();
    MarkBeginning();
}

// Can be called without a request under way. Clearing the flag also stops steps that are already
// past the request, as `VerifyGameAssets` and its callback check it.
void VersionControl::CancelReqeustGameControl() {
    if (gameControlRequest) gameControlRequest->Abort();
    gameControlRequest = nullptr;
    NetMgr::GiveUpLookup();
    IsGameControlPassed = false;
}

// `text` is the reply on success and the reason on failure. Reading the reply and acting on it
// share one `Try`, so an exception from either is shown to the player as an unreadable reply.
void VersionControl::RequestGameControlCallback(bool isSucceed, const std::string& text) {
    Debug::Log("", "RequestGameControlCallback", text);
    if (!isSucceed) return TellFailure(kNoAnswer, text);
    Try([&] { Follow(VersionReply::Read(text)); });
}

void VersionControl::RequestAnnouncement() {
    // Announcements are fetched once per run of the game; later logins go straight to the assets.
    if (!AnnouncementModel::FirstTimeRequest) return VerifyGameAssets();
    AnnouncementModel::FirstTimeRequest = false;
    LoginState::ChangeLoadingSliderTextType(LoadingSliderTextType::RequestAnnouncement);
    AnnouncementModel::Init(&RequestAnnouncementCallback);
}

void VersionControl::VerifyGameAssets() {
    // This can be called by an event or by closing the announcement window, possibly after the
    // login was cancelled, so it checks the flag itself.
    if (!IsGameControlPassed) return;
    ReportFirstStart(0, SelfEvent::FRIST_LOAD_INTERFACE);
    Debug::Log("VerifyGameAssets", LogFontSize::Big, "green");
    try {
        ResUpdateMgr::Init(ServerChoice::AssetServer);
    } catch (const std::exception& error) {
        // The exception ends here, in the log and the analytics report; callers don't learn of it.
        Debug::LogException(std::current_exception());
        TDGAModel::UserErrorEvent(SelfEvent::GAME_ERROR_UI_SHOW, "VerifyGameAssets" + std::string(error.what()));
    }
}

void VersionControl::VerifyGameAssetsFininshCallback() {
    if (!IsGameControlPassed) return;
    ReportFirstStart(1, SelfEvent::FIRST_END_LOAD_INTERFACE);
    Debug::Log("GameResUpdateFinish");
    LoginState::ChangeLoadingSliderTextType(LoadingSliderTextType::Logining);
    // The packs come first, since sprites, tables and texts are loaded from them. Dropping the
    // tables makes later lookups read the updated ones.
    ResMgr::ReInit();
    UISpriteAtlasMgr::ReloadSpriteAtlasIni();
    TableDataMgr::UnloadAllData();
    L10NMgr::ReInit();
    // Set before the event, so that its listeners already see the assets as ready.
    RunningGame::IsGameAssetsReady = true;
    RunningGame::Event_GameResReady();
    LoginUIModel::Initialize();
    // The time limit of a reconnect starts here, so the asset update doesn't use it up.
    if (RunningGame::IsAutoReconnecting) AutoReconnectUI::StartExpireTimer();
    // Confirm that the game can start with the current asset packs: the login window could be opened, or the game is
    // already running and reconnects silently.
    if (UIMgr::IsOpen("LoginUI") || RunningGame::IsAutoReconnecting) PackStore::EndStart();
}

// Other code starts these steps by raising events. `Event_UpdateWanted` sends no new request: it
// relies on the last reply having set `IsGameControlPassed`.
static const Listener logsIn[] = {
    {RunningGame::Event_LoginWanted, &VersionControl::RequestGameControl},
    {RunningGame::Event_LoginScreenWanted, &VersionControl::LeaveRunningGame},
    {RunningGame::Event_UpdateWanted, &VersionControl::VerifyGameAssets},
};
