/*
 * Drives the windows for playing, losing and winning a brick-breaker level. Showing the game
 * window creates the manager if necessary and starts a game, and hiding it brings back the home
 * map. The game-over and victory windows hide themselves first, then either start another game
 * through `PlayAgain` or leave for the activity list. The level text is read from the model, so
 * its meaning depends on whether the score has already advanced.
 */
#include "features/hit_brick/hit_brick_windows.h"

#include "core/app/global_variable.h"
#include "core/text/l10n_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "features/hit_brick/hit_brick_activity_ui.h"
#include "features/hit_brick/hit_brick_game_mgr.h"
#include "features/hit_brick/hit_brick_game_model.h"
#include "ui/rewards/reward_popup.h"
#include "ui/widgets/countdown_label.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<HitBrickGameView>;
template class RegisterClass<HitBrickGameUICtrl>;
template class RegisterClass<HitBrickGameOverView>;
template class RegisterClass<HitBrickGameOverUICtrl>;
template class RegisterClass<HitBrickGameVectoryView>;
template class RegisterClass<HitBrickGameVectoryUICtrl>;

namespace {
constexpr int kLevelNumber = 32600004, kNextLevel = 32600008, kAllCleared = 32600013;

std::string NextLevelText() {
    return Format(L10NMgr::GetText(kLevelNumber), HitBrickGameModel::NextLevel());
}

/// Starts a new game. Opens the game's window if the player has left it.
void PlayAgain() {
    // Opening the window is enough, because its `OnShow` starts the game. A window that is already
    // open gets no new `OnShow`, so the old game is cleared and the next one started directly.
    if (!UIMgr::IsOpen("HitBrickGameUI")) {
        UIMgr::ShowUI("HitBrickGameUI");
        return;
    }
    HitBrickGameMgr::instance->ClearObject();
    HitBrickGameMgr::instance->GameInit();
}
}  // namespace

void HitBrickGameUICtrl::OnCreate() {
    view = Object().Get<HitBrickGameView>();
    HitBrickGameVectoryUICtrl::Event_ChapterChange.Add(this, &HitBrickGameUICtrl::EventChapterChangeHandler);
    view->leaveHitBrickGameButton->clicked.Add(HitBrickGameMgr::BackToActivityList);
    view->gameRemainingTime->SetWording(
        [](int left) { return GlobalVariable::GetShieldTimeStr(static_cast<float>(left)); });
}

void HitBrickGameUICtrl::OnShow() {
    UIBase::OnShow();
    instance = this;
    EventChapterChangeHandler();
    // The countdown reuses the model's end-of-activity timer: the current time plus the time left
    // on that timer gives the moment to run until. Without an open timer the label isn't started.
    if (TimerMgr::IsTimerOpen(HitBrickGameModel::timerIndex)) {
        view->gameRemainingTime->RunUntil(TimerMgr::GetMillisecond() +
                                          TimerMgr::GetRemainTimeToLong(HitBrickGameModel::timerIndex));
    }
    // `Ready` must come before any use of `instance`, which `OnHide` and `PlayAgain` access
    // directly.
    HitBrickGameMgr::Ready().GameInit();
}

void HitBrickGameUICtrl::OnHide() {
    UIBase::OnHide();
    HitBrickGameMgr::instance->ShowHomeMap();
}

void HitBrickGameUICtrl::EventChapterChangeHandler() {
    view->gameChapterLevel->SetText(NextLevelText());
}

void HitBrickGameOverUICtrl::OnCreate() {
    const auto& view = *Object().Get<HitBrickGameOverView>();
    view.restartButton->clicked.Add(this, &HitBrickGameOverUICtrl::Restart);
    view.exitThisGameButton->clicked.Add(this, &HitBrickGameOverUICtrl::Exit);
}

void HitBrickGameOverUICtrl::Restart() {
    HideThisUI();
    PlayAgain();
}

void HitBrickGameOverUICtrl::Exit() {
    HideThisUI();
    HitBrickGameMgr::BackToActivityList();
}

void HitBrickGameVectoryUICtrl::OnCreate() {
    view = Object().Get<HitBrickGameVectoryView>();
    view->ToNextChapterButton->clicked.Add(this, &HitBrickGameVectoryUICtrl::GoOn);
}

void HitBrickGameVectoryUICtrl::OnShow() {
    UIBase::OnShow();
    // The score hasn't advanced yet, so `NextLevel` is the level just won. With 9 levels cleared
    // it is 10, which equals `kLevels`, and the button then says that everything is cleared.
    const bool isLast = HitBrickGameModel::NextLevel() >= HitBrickGameModel::kLevels;
    view->gameChapterLevelText->SetText(NextLevelText());
    // Hidden until `ShowButtonAfter` runs, so the player can't go on while the reward popup is
    // still open.
    view->ToNextChapterButton->Object().SetActive(false);
    view->ToNextChapterText->SetText(L10NMgr::GetText(isLast ? kAllCleared : kNextLevel));
}

void HitBrickGameVectoryUICtrl::ShowButtonAfter(RewardPopup* popup) {
    RewardPopup::AfterClosing(popup, [this] { view->ToNextChapterButton->Object().SetActive(true); });
}

void HitBrickGameVectoryUICtrl::GoOn() {
    HideThisUI();
    // The game-over window may be open as well, for example if the last brick and the last ball disappeared in the same
    // frame.
    if (UIMgr::IsOpen("HitBrickGameOverUI")) UIMgr::HideUI("HitBrickGameOverUI");
    // By the time of this click the score has advanced, so the flag includes the level just won,
    // and `NextLevelText` below names the level to play next.
    if (HitBrickGameModel::IsCompleteHitBrickGame) return HitBrickGameMgr::BackToActivityList();
    chapterNumber = NextLevelText();
    // Updates the level in the game window, which `PlayAgain` doesn't show again if it is already
    // open.
    Event_ChapterChange();
    PlayAgain();
    HitBrickActivityUI::InitIfMade();
}
