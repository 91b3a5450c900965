/*
 * Shows why the connection was lost and holds the button back for a countdown. OnShow stops the
 * game's time and starts the countdown, Step runs it down, and OnHide lets the time go on. After
 * the countdown, the button hides the window and raises RunningGame::Event_LoginWanted.
 */
#include "account/notices/re_connect_ui.h"

#include "core/app/login_state.h"
#include "core/app/running_game.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "core/time/real_time.h"
#include "engine/base/clock.h"
#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "storage/storage_notices.h"

template class RegisterClass<ReConnectUI>;

// Showing the window does not reset this, so a reason stays until another one is set.
constinit std::atomic<int> ReConnectUI::ErrorTextLocalizeKey = ReConnectUI::CONNECTION_LOST;

namespace {
constexpr int kTitle = 30700008, kReconnect = 30700009;
constexpr float kCountdown = 5;
constexpr Color kWaiting{103 / 255.0f, 103 / 255.0f, 103 / 255.0f, 1},
    kReady{145 / 255.0f, 68 / 255.0f, 119 / 255.0f, 1};
}  // namespace

void ReConnectUI::OnCreate() {
    closeBtn->clicked.Add(this, &ReConnectUI::CloseButtonOnClick);
}

void ReConnectUI::OnShow() {
    UIBase::OnShow();
    timeStop.Begin();
    countdownTime = kCountdown;
    const std::string& text = L10NMgr::GetText(kTitle);
    title->SetText(LoginState::UserAccount() ? Format("{0}({1})", text, PlayerModel::Data().UserID()) : text);
    timestamp->SetText(Format("{0:yyyy/MM/dd HH:mm:ss}", ToCalendar(WallClock::Local())));
    // On a full disk, a server on the same device closes each connection.
    describe->SetText(L10NMgr::GetText(HasSaveJustFailed() ? kSaveFailedText : ErrorTextLocalizeKey.load()));
    ShowCountdown();
}

void ReConnectUI::OnHide() {
    UIBase::OnHide();
    timeStop.End();
}

void ReConnectUI::Step(float) {
    if (countdownTime <= 0) return;
    // Measured in real time, because the game's time is stopped while the window is open.
    countdownTime -= RealTime::DeltaSeconds();
    // This also runs on the step that ends the countdown: with 0.25 seconds left, a step of 0.5
    // gives -0.25, so the number disappears and the button takes the colour kReady. Later steps
    // return early.
    ShowCountdown();
}

void ReConnectUI::ShowCountdown() {
    const std::string& text = L10NMgr::GetText(kReconnect);
    closeText->SetText(countdownTime > 0 ? Format("{0}({1:00})", text, countdownTime) : text);
    buttonImage->SetColor(countdownTime > 0 ? kWaiting : kReady);
}

void ReConnectUI::CloseButtonOnClick() {
    // The colour only shows that the button is waiting; this check is what makes a press during
    // the countdown do nothing.
    if (countdownTime > 0) return;
    Hide();
    RunningGame::Event_LoginWanted();
}
