/*
 * Freezes the game while the window is open and undoes this when it hides. `OnShow` stops timers,
 * tweens and game time, and `OnHide` starts them again. The deadline runs only after
 * `StartExpireTimer`; `Step` then checks it and calls `GiveUp`, which hides the window first and
 * then closes the connection or shows `ReConnectUI`.
 */
#include "account/auto_reconnect_ui.h"

#include "account/login_ui_model.h"
#include "core/debug.h"
#include "core/game_mgr.h"
#include "core/global_variable.h"
#include "core/timer_mgr.h"
#include "engine/motion/tween.h"
#include "engine/scene/frame.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "net/net_mgr.h"
#include "ui/re_connect_ui.h"
#include "ui/ui_mgr.h"

static const RegisterClass<AutoReconnectUI> registration;

constinit bool AutoReconnectUI::LAST_CONNECT_SUCCEED = true;

namespace {
constinit float startShowRealtime = 0, timeScaleBeforePause = 1;
constinit bool canStartExpireTimer = false;
}  // namespace

void AutoReconnectUI::OnShow() {
    UIBase::OnShow();
    TimerMgr::Pause();
    PauseAllTweens();
    // If the window is shown again before `OnHide` has run, the scale is already 0. Saving that
    // would leave the game frozen afterwards.
    if (LAST_CONNECT_SUCCEED) timeScaleBeforePause = FrameClock::TimeScale();
    FrameClock::SetTimeScale(0);
    // Starts after `PauseAllTweens`, so that it is not paused too, and runs unscaled because the
    // time scale is 0.
    TweenAlpha(*connectLostTip, 1, 1).From(0.0f).SetLoops(-1, LoopType::Yoyo).SetUnscaled(true);
    LAST_CONNECT_SUCCEED = false;
    canStartExpireTimer = false;
    startShowRealtime = FrameClock::RealTime();
}

void AutoReconnectUI::StartExpireTimer() {
    canStartExpireTimer = true;
    startShowRealtime = FrameClock::RealTime();
}

void AutoReconnectUI::Step(float) {
    // Measured in real time, since game time stands still here.
    if (canStartExpireTimer && FrameClock::RealTime() - startShowRealtime >= DISPLAY_EXPIRE_TIME) GiveUp();
}

void AutoReconnectUI::GiveUp() {
    canStartExpireTimer = false;
    GameMgr::IsAutoReconnecting = false;
    Hide();
    ReConnectUI::ErrorTextLocalizeKey = ReConnectUI::CONNECTION_LOST;
    const SocketState state = NetMgr::GetClientState();
    if (state == SocketState::Connected || state == SocketState::Connecting) {
        // Set after `Hide`, because `OnHide` writes `NormalPlayGaming` to the same field, and
        // before the connection closes, because the status decides what follows.
        LoginUIModel::StatusWhenDisconnected = DisconnectStatus::BeforeLogin;
        NetMgr::CloseConnect(Format("自动重连超过{0}秒", DISPLAY_EXPIRE_TIME));
    } else {
        GameMgr::CancelReqeustGameControl();
        UIMgr::ShowUI("ReConnectUI");
    }
}

void AutoReconnectUI::OnHide() {
    UIBase::OnHide();
    Debug::LogFormat("自动重连用时：{0}秒", FrameClock::RealTime() - startShowRealtime);
    KillTweens(*connectLostTip);
    GlobalVariable::SetGameState(GameMgr::GameStateBeforeAutoConnect);
    LoginUIModel::StatusWhenDisconnected = DisconnectStatus::NormalPlayGaming;
    TimerMgr::Resume();
    ResumeAllTweens();
    FrameClock::SetTimeScale(timeScaleBeforePause);
    LAST_CONNECT_SUCCEED = true;
}
