#include "lifecycle/login/auto_reconnect_ui.h"

#include "account/notices/re_connect_ui.h"
#include "core/app/login_state.h"
#include "core/app/running_game.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "engine/motion/tween.h"
#include "engine/scene/frame.h"
#include "engine/scene/register.h"
#include "engine/ui/canvas.h"
#include "engine/ui/hit.h"
#include "engine/ui/image.h"
#include "features/activities/activity_task_ui_model.h"
#include "features/activities/chain_gift/marathon_activity_model.h"
#include "features/anniversary/firework/firework_activity_model.h"
#include "features/festival/monthly_activity_model.h"
#include "features/player/payment/purchase_mgr.h"
#include "guides/guide_progress.h"
#include "lifecycle/interruptions.h"
#include "net/net_mgr.h"
#include "net/requests/reload_after_reconnect.h"
#include "storage/local_cache.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<AutoReconnectUI>;

namespace {
constinit double startShowRealtime = 0;
constinit bool canStartExpireTimer = false;

/// Saves and fetches everything that may have changed while the connection was lost.
void CatchUp() {
    LocalCache::SaveAllSoon();  // the changes of the board were not recorded
    AskWhatWasLost();
    GuideProgress::CheckToShowTutorial();
    ActivityTaskUIModel::SendServerToGetAllActivityData();
    if (FireworkActivityModel::IsOpen()) FireworkActivityModel::GetActivityData_Server();
    if (MarathonActivityModel::IsOpen()) MarathonActivityModel::RequestActivityData();
    MonthlyActivityModel::LoadGameDataFromServer();
    PurchaseMgr::RestoreAfterReconnect();
}

/// True if the canvas belongs to this window or to one that was opened after it.
bool TakesTouches(const Canvas& canvas) {
    const UIBase* window = UIMgr::GetUI("AutoReconnectUI");
    while (window && !canvas.Object().IsBelow(window->Object())) window = window->NextUI().Get();
    return window != nullptr;
}
}  // namespace

void AutoReconnectUI::OnShow() {
    UIBase::OnShow();
    RunningGame::IsAutoReconnecting = true;
    SetCanvasGate(&TakesTouches);
    TimerMgr::Pause();
    PauseAllTweens();
    canStartExpireTimer = false;
    startShowRealtime = FrameClock::RealTime();
    timeStop.Begin();
    KillTweens(*connectLostTip);
    TweenAlpha(*connectLostTip, 1, 1).From(0.0f).SetLoops(-1, LoopType::Yoyo).SetUnscaled(true);
}

/// Does not restart a running countdown, or repeated attempts to reconnect would never end.
void AutoReconnectUI::StartExpireTimer() {
    if (canStartExpireTimer) return;
    canStartExpireTimer = true;
    startShowRealtime = FrameClock::RealTime();
}

void AutoReconnectUI::Step(float) {
    if (canStartExpireTimer && FrameClock::RealTime() - startShowRealtime >= DISPLAY_EXPIRE_TIME) GiveUp();
}

void AutoReconnectUI::GiveUp() {
    Interruptions::StopReconnecting();
    const bool isRefused = !LoginState::TryChangeStatus(DisconnectStatus::BeforeLogin);
    ReConnectUI::ErrorTextLocalizeKey = ReConnectUI::CONNECTION_LOST;
    const SocketState state = NetMgr::GetClientState();
    if (state == SocketState::Connected || state == SocketState::Connecting) {
        return NetMgr::CloseConnect(Format("自动重连超过{0}秒", DISPLAY_EXPIRE_TIME));  // this opens "ReConnectUI"
    }
    // `TryChangeStatus` refuses if the server has ended the game or the player has signed out. The closed connection is
    // then handled in the next frame, which opens another window. Otherwise, end a running battle and open
    // "ReConnectUI" now.
    if (!isRefused) NetMgr::OnDisconnected();
}

void AutoReconnectUI::OnHide() {
    UIBase::OnHide();
    RunningGame::IsAutoReconnecting = false;
    SetCanvasGate(nullptr);
    Debug::LogFormat("自动重连用时：{0}秒", FrameClock::RealTime() - startShowRealtime);
    KillTweens(*connectLostTip);
    // Replace only `BeforeLogin` and `Login`. Any other status may tell `DisconnectHandle` why the connection was
    // closed.
    for (auto status : {DisconnectStatus::BeforeLogin, DisconnectStatus::Login}) {
        LoginState::StatusWhenDisconnected.compare_exchange_strong(status, DisconnectStatus::NormalPlayGaming);
    }
    TimerMgr::Resume();
    ResumeAllTweens();
    timeStop.End();
    if (!LocalCache::isGameDropped) CatchUp();  // unnecessary if the whole game is loaded again
}
