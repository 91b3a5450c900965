/*
 * Shows that the account is deleted or soon will be, and gives one button two meanings: cancelling
 * the deletion or quitting the game. The state of `deleteTimer` decides which one applies.
 * `OnShow` with a future time opens the timer, and `OfferToQuit` empties it when the time runs out
 * or the server no longer finds the account. A login that waits for the player's decision is kept
 * in `continueAction` and goes on only after the server has confirmed the cancellation.
 */
#include "lifecycle/login/delete_account_ui.h"

#include "core/app/is_in.h"
#include "core/app/running_game.h"
#include "core/text/l10n_mgr.h"
#include "core/time/date_timer.h"
#include "core/time/time_util.h"
#include "core/time/timer_mgr.h"
#include "engine/base/format.h"
#include "engine/device/device.h"
#include "engine/scene/frame.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "protocol/messages.h"
#include "storage/player_profile.h"
#include "ui/motion/ui_animation.h"

template class RegisterClass<DeleteAccountUI>;

namespace {
constexpr int kPendingText = 33100002, kPendingTitle = 33100005, kDeletedTitle = 33100006, kDeletedText = 33100007,
              kTakeBack = 33100008, kQuit = 33100009, kTooLate = 33100010;
constexpr int kFramesPerRefresh = 10;
}  // namespace

void DeleteAccountUI::OnCreate() {
    yesButton->clicked.Add(this, &DeleteAccountUI::YesButtonOnClick);
}

void DeleteAccountUI::OnShow() {
    UIBase::OnShow();
    title->SetText(L10NMgr::GetText(kDeletedTitle));
    content->SetText(L10NMgr::GetText(kDeletedText));
    OfferToQuit();
    TransformExpansion::PlayUIAnimation(*background, UIAnimationEnum::Appear);
}

void DeleteAccountUI::OnShow(const std::any& param1) {
    const auto* login = std::any_cast<HeldLogin>(&param1);
    // Throws `std::bad_any_cast` if the parameter holds neither a `HeldLogin` nor an `int`.
    const int deleteTime = login ? login->deleteTime : std::any_cast<int>(param1);
    if (deleteTime <= TimerMgr::GetSeconds()) return OnShow();
    UIBase::OnShow(param1);
    continueAction = login ? login->continueAction : nullptr;
    deleteTimer = OpenOneTimerUntil(deleteTime, [this](const std::any&) {
        title->SetText(L10NMgr::GetText(kDeletedTitle));
        OfferToQuit();
    });
    // Needs the timer opened above, because the title is computed from its remaining time.
    ShowRemainingTime();
    content->SetText(L10NMgr::GetText(kPendingText));
    yesText->SetText(L10NMgr::GetText(kTakeBack));
    TransformExpansion::PlayUIAnimation(*background, UIAnimationEnum::Appear);
}

void DeleteAccountUI::OnHide() {
    UIBase::OnHide();
    deleteTimer = {};
    continueAction = nullptr;
}

void DeleteAccountUI::Step(float) {
    // At 60 frames per second this renews the title six times a second. The timer check keeps the
    // title for a deleted account from being overwritten.
    if (FrameClock::Count() % kFramesPerRefresh == 0 && TimerMgr::IsTimerOpen(deleteTimer)) ShowRemainingTime();
}

void DeleteAccountUI::ShowRemainingTime() {
    const std::string time = TimeUtil::ConvertSecondsToDateTimeString(TimerMgr::GetRemainTimeToInt(deleteTimer), false);
    title->SetText(Format(L10NMgr::GetText(kPendingTitle), time));
}

void DeleteAccountUI::OfferToQuit() {
    // The empty timer makes `YesButtonOnClick` quit instead of sending a request.
    deleteTimer = {};
    yesText->SetText(L10NMgr::GetText(kQuit));
}

void DeleteAccountUI::YesButtonOnClick() {
    if (!deleteTimer) {
        PlayerProfile::ClearAccountData();  // or the next start would log in with the deleted account
        return Device::Quit();
    }
    takeBack.Send(CmdProto::LoginCmdCancelDeleteAccount, [this](const auto& answer) {
        // The window may have been closed while the answer was on its way.
        if (!Object().IsActiveInTree()) return;
        if (answer.IsLost()) return Hide();  // otherwise this window would cover the one that offers to reconnect
        if (!answer.Message()) return;
        const auto code = answer.Message()->code();
        if (code == GameProto::DELETE_ACCOUNT_CODE_SUCCESS) return DeletionCancelled();
        // Other codes leave the countdown and the button as they are.
        if (code != GameProto::DELETE_ACCOUNT_CODE_ID_NOT_FOUND) return;
        content->SetText(L10NMgr::GetText(kTooLate));
        OfferToQuit();
    });
}

void DeleteAccountUI::DeletionCancelled() {
    // Copy the action before hiding, because `OnHide` clears it.
    const auto goOn = continueAction;
    Hide();
    const bool isLoggingIn = IsIn(GameState::LoginModel) || RunningGame::IsAutoReconnecting;
    if (goOn && isLoggingIn) goOn();
}
