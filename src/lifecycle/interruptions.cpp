#include "lifecycle/interruptions.h"

#include <algorithm>
#include <boost/describe/enum.hpp>
#include <boost/describe/enum_to_string.hpp>
#include <boost/describe/enumerators.hpp>
#include <boost/mp11/list.hpp>

#include "account/notices/net_error_ui_ctrl.h"
#include "account/notices/re_connect_ui.h"
#include "assets/sound/sound_mgr.h"
#include "core/app/feature_reset.h"
#include "core/app/global_variable.h"
#include "core/app/map_scene_mgr.h"
#include "core/app/running_game.h"
#include "core/player/unanswered/own_deed.h"
#include "core/text/l10n_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/base/clock.h"
#include "engine/base/debug.h"
#include "engine/base/listener.h"
#include "engine/base/log.h"
#include "engine/motion/tween.h"
#include "engine/scene/frame.h"
#include "features/battle/world_war_mgr.h"
#include "features/player/payment/purchase_mgr.h"
#include "features/plunder/plunder_battle_combat_record_model.h"
#include "features/plunder/plunder_in_progress_model.h"
#include "features/plunder/plunder_ui_model.h"
#include "lifecycle/login/login_type.h"
#include "lifecycle/login/login_ui_model.h"
#include "lifecycle/version_control.h"
#include "map/board/map_mgr.h"
#include "map/saves/unfinished.h"
#include "net/net_api.h"
#include "net/net_mgr.h"
#include "net/reports/own_board.h"
#include "storage/local_cache.h"
#include "storage/player_profile.h"
#include "ui/animations/anim_mgr.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/notices/tip_fly_mgr.h"
#include "ui/pools/pool_mgr_notice_tip_item.h"
#include "ui/windows/common_object_mgr.h"
#include "ui/windows/ui_mgr.h"

BOOST_DESCRIBE_ENUM(DisconnectStatus, BeforeLogin, Login, LoginFailed, LoadingMap, NormalPlayGaming, SignOut, ErrorFlow,
                    Rollback, AccountAlreadyInGame, AppStayTooLongInBackground, SocketClosedWhenSending)

constinit GameState Interruptions::GameStateBeforeAutoConnect = GameState::LoginModel;

namespace {

constinit bool isDisconnectedBeforePause = false;
constinit std::int64_t dateTimeWhenEnterBackground = 0;

constexpr float kLongestAway = 30;  ///< seconds in the background; by then, the server has closed the connection

constexpr int kOtherLogin = 20400013, kWrongData = 30700001, kWrongDataAdvice = 30700002, kWrongDataHelp = 30700003;

/// Saves everything. Errors such as a full disk must not stop the game; the storage reports them to the player.
void SaveAll() {
    Guarded([] { LocalCache::SaveAllData(); });
}

void ShowError(const std::string& title, const std::string& content, void (*confirmed)()) {
    auto* window = UIMgr::ShowUI<NetErrorUICtrl>("NetErrorUI");
    if (!window) return;
    window->SetDetail(title, content, confirmed);
    window->StopTime();
}

void ShowWrongData(const std::string& reason, void (*confirmed)()) {
    ShowError(L10NMgr::GetText(kWrongData),
              L10NMgr::GetText(kWrongDataAdvice) + "\n" + L10NMgr::GetText(kWrongDataHelp) + "\n" + reason, confirmed);
}

/// Sends the raid line-ups if their editor is open. The editor itself sends them only when it is closed.
void SendOpenLineUp() {
    const OwnDeed edited;
    if (PlunderUIModel::GetCurrentLineupData()) PlunderUIModel::RefreshLineUpList();
}

/// True if the game was in the background for so long that it has to reconnect. Never true while the player is paying
/// or signing in on a platform's page.
bool IsAwayTooLong(float seconds) {
    return (seconds < 0 || seconds >= kLongestAway) &&
           LoginState::StatusWhenDisconnected == DisconnectStatus::NormalPlayGaming && !PurchaseMgr::IsPurchasing() &&
           !RunningGame::IsBindingThirdpartyAccount && !isDisconnectedBeforePause;
}

void EndPurchaseUnlessPaying() {
    if (PurchaseMgr::IsPayBegin()) return Debug::Log("断线了，正在支付过程中，所以不能重置isPurchasing");
    Debug::Log("断线了，不在支付过程中，所以重置isPurchasing为false");
    PurchaseMgr::EndPurchase();
}

// --- after a lost connection

void AutoReconnect() {
    if (!RunningGame::IsAutoReconnecting) {
        Interruptions::GameStateBeforeAutoConnect = GlobalVariable::GetGameState();
        UIMgr::ShowUI("AutoReconnectUI");
    }
    VersionControl::RequestGameControl();
}

void AskToReconnect() {
    UIMgr::ShowUI("ReConnectUI");
}

void TellOtherLogin() {
    ShowError("", L10NMgr::GetText(kOtherLogin), &VersionControl::RequestGameControl);
}

void TellWrongFlow() {
    ShowWrongData(" Server skip some client message cause wrong flow value", &VersionControl::RequestGameControl);
}

void RollBack() {
    Debug::Log("开始回滚", LogFontSize::Big, "red");
    MapMgr::ClearAllMapData();
    NetMgr::ClearAllMessages();
    FeatureReset::All(ResetMoment::RollBack);
    VersionControl::RequestGameControl();
}

void TellRefusal() {
    // The unsent reports build on the refused data. Delete them before the window opens: the player may close the game
    // there, and the next login would send them.
    NetMgr::ClearAllMessages();
    ShowWrongData(NetAPI::ErrorText(), &RollBack);
}

void ShowSignIn() {
    UIMgr::HideAllUI();
    FeatureReset::All(ResetMoment::SignOut);
    GlobalVariable::SetGameState(GameState::LoginModel);
    LoginUIModel::ForgetAccount();
    UIMgr::ShowUI("LoginUI", LoginType::Logout);
    // reset the status, or a failed connection at the next sign-in would be handled as a sign-out
    LoginState::StatusWhenDisconnected = DisconnectStatus::BeforeLogin;
}

struct Loss {
    DisconnectStatus status;
    void (*save)();    ///< null if there is nothing to save
    bool isFinal;      ///< true if a silent reconnect stops after this loss, instead of trying again
    bool dropsGame;    ///< true if the running game ends, and has to be loaded again from the server
    void (*leadOn)();  ///< the next step: opens a window or reconnects; null if other code takes over
};

using enum DisconnectStatus;
constexpr Loss kLosses[] = {
    {BeforeLogin, nullptr, false, false, &AskToReconnect},
    {Login, nullptr, false, false, &AskToReconnect},
    {LoginFailed, nullptr, true, false, nullptr},  // a window already tells the player why
    {LoadingMap, nullptr, false, false, nullptr},  // the connection is checked when the map has loaded
    {NormalPlayGaming, &SaveAll, false, false, &AutoReconnect},
    {AppStayTooLongInBackground, nullptr, false, false, &AutoReconnect},
    {SocketClosedWhenSending, &SaveAll, true, false, &AskToReconnect},
    {AccountAlreadyInGame, &SaveAll, true, false, &TellOtherLogin},
    {ErrorFlow, &SaveAll, true, true, &TellWrongFlow},
    // Saves only the board of a festival, chapter or raid, which the server does not store. Everything else is loaded
    // from the server again.
    {Rollback, &OwnBoard::Save, true, true, &TellRefusal},
    {SignOut, &SaveAll, true, true, &ShowSignIn},
};
static_assert(std::size(kLosses) == boost::mp11::mp_size<boost::describe::describe_enumerators<DisconnectStatus>>(),
              "each status needs its row");

}  // namespace

// --- to the background and back

void Interruptions::GoToBackground() {
    RunningGame::IsPaused = true;
    SaveAll();
    isDisconnectedBeforePause = NetMgr::GetClientState() == SocketState::Closed;
    dateTimeWhenEnterBackground = WallClock::Local();
    Debug::Log("游戏切到后台");
}

void Interruptions::ComeBack() {
    RunningGame::IsPaused = false;
    const float elapsed = static_cast<float>(WallClock::Local() - dateTimeWhenEnterBackground) / 1000;
    Debug::LogFormat("游戏在台后时长：{0}s", elapsed);
    const SocketState socket = NetMgr::GetClientState();
    const bool wasLostMeanwhile = NetMgr::TakeLossDuringPause();
    const auto& status = LoginState::StatusWhenDisconnected;
    if (IsAwayTooLong(elapsed) && LoginState::TryChangeStatus(DisconnectStatus::AppStayTooLongInBackground)) {
        Debug::Log("在后台时间超过了心跳间隔，自动重连");
        ReConnectUI::ErrorTextLocalizeKey = ReConnectUI::AWAY_TOO_LONG;
        if (socket == SocketState::Connected) return NetMgr::CloseConnect("切到后台超时");
        DisconnectHandle();
    } else if (wasLostMeanwhile || (socket == SocketState::Closed && status == DisconnectStatus::NormalPlayGaming)) {
        Debug::Log("游戏回到前台时发现已经断线，走断线处理逻辑");
        ReConnectUI::ErrorTextLocalizeKey = ReConnectUI::AWAY_TOO_LONG;
        DisconnectHandle();
    } else {
        PurchaseMgr::ComeBackFromPage();
    }
}

// --- lost connections

void Interruptions::SignOut() {
    Unfinished::Finish();
    LoginState::StatusWhenDisconnected = DisconnectStatus::SignOut;
    NetMgr::CloseConnect("SignOut");
    // `CloseConnect` does nothing while the server's address is still being looked up
    NetMgr::GiveUpLookup();
}

void Interruptions::DisconnectHandle() {
    const DisconnectStatus status = LoginState::StatusWhenDisconnected;
    Debug::Log(Format("断网了，断线前的状态:{0} 游戏状态:{1}", boost::describe::enum_to_string(status, ""),
                      boost::describe::enum_to_string(GlobalVariable::GetGameState(), "")),
               LogFontSize::Big, "red");
    // Handle this player's last replies now, or the next player would get them.
    if (status == DisconnectStatus::SignOut) NetMgr::FinishRequests();
    EndPurchaseUnlessPaying();
    const Loss& loss = *std::ranges::find(kLosses, status, &Loss::status);
    if (RunningGame::IsAutoReconnecting && !loss.isFinal) return AutoReconnect();
    StopReconnecting();
    FeatureReset::All(ResetMoment::ConnectionLost);
    if (loss.dropsGame) PrepareBeforeReloadGameData();
    if (loss.save) loss.save();
    if (loss.dropsGame) DropTimers();
    if (loss.leadOn) loss.leadOn();
}

void Interruptions::StopReconnecting() {
    if (!RunningGame::IsAutoReconnecting) return;
    // do not log in if the running attempt to connect succeeds after all
    LoginState::ActionAfterConnectedType = ActionAfterConnected::None;
    VersionControl::CancelReqeustGameControl();
    UIMgr::HideUI("AutoReconnectUI");
}

void Interruptions::PrepareBeforeReloadGameData() {
    VFXMgr::Clear();
    SoundMgr::StopAllSound();
    TipFlyMgr::ClearAllTipFly();
    CommonObjectMgr::ClearTip();
    PoolMgr_NoticeTipItem::RecycleAllNoticeTipItem();  // stopped by `KillAllTweens`, a notice would stay forever
    FeatureReset::All(ResetMoment::Reload);
    MapSceneMgr::CloseFullSceneMask();
    KillAllTweens();
    AnimMgr::RecycleAllFightingTipList();
    // forget the areas that wait to be opened, because another player may log in next
    MapMgr::pendingUnlockAdvancedAreaId().clear();
}

void Interruptions::DropTimers() {
    TimerMgr::ClearAllTimer();
    LocalCache::isGameDropped = true;
    // If this follows a login, ask for the server's time again: its reply starts the timer for the regular requests.
    if (NetMgr::GetClientState() == SocketState::Connected) TimerMgr::RequestTimeStamp();
}

// --- closing the game

void Interruptions::Quit() {
    Unfinished::Finish();
    Guarded(&SendOpenLineUp);
    PlunderInProgressModel::RefreshDataOnDropped();
    if (auto* battle = WorldWarMgr::Instance()) battle->AbnormalDisconnectionInit();
    SaveAll();
    LocalCache::CloseDBConnection();
    PlunderBattleCombatRecordModel::PlunderHistoryAbnormalDataAttackList.clear();
    PlayerProfile::SaveExchangeActivityCompleteTime(static_cast<int>(FrameClock::RealTime()));
}

static const Listener signsOut{RunningGame::Event_SignOutWanted, &Interruptions::SignOut};
