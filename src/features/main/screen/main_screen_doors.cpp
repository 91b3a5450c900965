/*
 * Connects the feature buttons of the main screen to their windows, and shows or hides them by the
 * player's level. BindDoors attaches the handlers, TurorialControlButton recomputes visibility
 * from the current level, and Enter is the shared path that reports a press and opens a window.
 * The class is a base of MainUICtrl, so its methods cast themselves to the screen to reach members
 * of the sibling parts. The help panel is also steered from here, by the state of the tutorial
 * section Save.
 */
#include "features/main/screen/main_screen_doors.h"

#include "account/analytics/tdga_model.h"
#include "core/app/global_variable.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "features/league/league_boss_ui_model.h"
#include "features/main/main_ui_ctrl.h"
#include "features/plunder/plunder_ui_model.h"
#include "features/social/chat_ui_model.h"
#include "features/social/leaderboard_model.h"
#include "features/tasks/task_component.h"
#include "features/tutorial/tutorial_mgr.h"
#include "features/tutorial/tutorial_ui_model.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_section.h"
#include "map/creatures/monster_mgr.h"
#include "map/touch/map_entrances.h"
#include "ui/notices/toast.h"
#include "ui/windows/ui_mgr.h"

namespace {

constexpr int kOpensAtLevel = 22900015, kWhatNext = 30300119, kDragLikeTheHand = 92300063;
// The help panel switches between these two orders. The guide's order must lie between them for
// the panel to change sides.
constexpr int kHelpAboveScreen = 1001, kHelpAboveGuide = 6000;  // sorting orders
// Closing this step of the Save section puts the panel back to its normal order; closing an
// earlier step leaves it raised.
constexpr int kLastStepWithHelp = 20;

int Level() {
    return PlayerModel::Data().Level();
}

// For doors that must deal with the chat before another window opens, so the chat check comes
// first.
void LeaveChatFor(std::string_view window, SelfEvent press) {
    OverChat::CheckChatUI();
    MainScreenDoors::Enter(window, press);
}

void OnChatButtonClick() {
    // With the chat already on top, the press is dropped entirely and isn't reported either.
    if (!OverChat::IsChatOnTop()) MainScreenDoors::Enter("ChatUI", SelfEvent::MAINUI_CLICK_CHAT);
}

void OnPlunderButtonClick() {
    constexpr auto kGuide = TutorialSection::UnlockingPlunder;
    // The guide is unlocked by the press itself, and only if it is unfinished, the monsters number
    // more than PlunderMonsterMount (an equal count is not enough) and the level has been reached.
    if (!GuideProgress::IsTutorialComplete(kGuide) &&
        MonsterMgr::AllMonsterCount() > TutorialMgr::PlunderMonsterMount &&
        Level() >= MainScreenDoors::OpenLeftButtonLevel) {
        UIMgr::BackwardToUI("MainUI");
        TutorialMgr::UnLockTutorial(kGuide);
    }
    TDGAModel::UserDefineEvent(SelfEvent::MAINUI_CLICK_PLUNDER, "");
    // Set before ShowUI, so that the window finds the page to start on when it opens.
    PlunderUIModel::uiState = PlunderUIEnum::PlunderMainUI;
    const auto& guides = GuideProgress::TutorialStateDict();
    // Looked up after the possible unlocking above, so a state set by that call already counts for
    // this press. A section without an entry counts as not unlocked.
    if (guides.contains(kGuide) && guides.at(kGuide) == TutorialState::Unlock) {
        TDGAModel::UserDefineEvent(SelfEvent::Trigger_Guide_ID_14035, "");
    }
    UIMgr::ShowUI("PlunderUI");
}

}  // namespace

void MainScreenDoors::BindDoors() {
    using enum SelfEvent;
    // Valid only because the object really is a MainUICtrl; the cast is not checked at run time.
    auto& screen = static_cast<MainUICtrl&>(*this);
    taskComponent->Event_OnTaskButtonClick.Add([] { Enter("TaskUI", MAINUI_CLICK_TASK); });
    shopButton->clicked.Add([] { LeaveChatFor("ShopUI", MAINUI_CLICK_SHOP); });
    handbookButton->clicked.Add([] { Enter("BaseCampHandBookUI", MAINUI_CLICK_HANDBOOK); });
    monsterButton->clicked.Add([] { LeaveChatFor("MonsterAndSkinHandBookUI", MAINUI_CLICK_MONSTER); });
    activityButton->clicked.Add([] { LeaveChatFor("AllActivityUI", MAINUI_CLICK_ACTIVITY); });
    activityEntranceButton->clicked.Add([] { MapEntrances::ShowSideMaps(); });
    chatButton->clicked.Add(OnChatButtonClick);
    plunderUIButton->clicked.Add(OnPlunderButtonClick);
    screen.On(chapterButton->clicked, &MainScreenDoors::OnChapterButtonClick);
    screen.On(leagueButton->clicked, &MainScreenDoors::OnLeagueButtonClick);

    screen.On(ChatUIModel::Event_ChatSwitchStatus, &MainScreenDoors::RefreshChatButton);
    // These two handlers work as a pair: showing the Save section raises the panel, and closing
    // its last step with help lowers it. Other sections are ignored.
    GuideProgress::Event_ShowTutorial.Add({&screen, [this](int, TutorialSection section) {
                                               if (section == TutorialSection::Save) HelpWithFirstLesson(true);
                                           }});
    TutorialUIModel::Event_OneTutorialClose.Add({&screen, [this](TutorialSection section, int step) {
                                                     if (section == TutorialSection::Save && step == kLastStepWithHelp)
                                                         HelpWithFirstLesson(false);
                                                 }});

    GlobalVariable::taskComponentInMainUI = taskComponent;
    clickHand->SetActive(false);
    // The chat button depends on a switch as well as on the level, so it gets its first state here
    // and later ones from the switch event.
    RefreshChatButton();
}

void MainScreenDoors::TurorialControlButton() {
    // Two thresholds are used below: the right one ends the beginner phase, the left one opens the
    // league and plunder buttons.
    const bool isBeginner = Level() < OpenRightButtonLevel;
    // Raise the help panel above the guide only after the guide has begun. Before that, the panel would cover the
    // window that announces the guide.
    HelpWithFirstLesson(GuideProgress::IsTutorialUnlockAndNotComplete(TutorialSection::Save));
    HelpPanel().SetActive(isBeginner);
    // Tests for equality, so the ranks are requested at exactly this level and not again at higher
    // ones.
    if (Level() == OpenRightButtonLevel) LeaderboardModel::RequestAllRankData();

    const Ref<Button> expandButton = static_cast<MainUICtrl&>(*this).expandButton;
    for (const Ref<Button>& door : {activityButton, expandButton, monsterButton, activityEntranceButton}) {
        door->Object().SetActive(!isBeginner);
    }
    // Kept out of the loops because its rule has a second condition, the chat switch.
    RefreshChatButton();
    for (const Ref<Button>& door : {leagueButton, plunderUIButton}) {
        door->Object().SetActive(Level() >= OpenLeftButtonLevel);
    }
}

// Needs no instance, so the other parts of the screen and handlers without captures can use it
// too.
void MainScreenDoors::Enter(std::string_view window, SelfEvent press) {
    TDGAModel::UserDefineEvent(press, "");
    UIMgr::ShowUI(window);
}

void MainScreenDoors::RefreshChatButton() {
    chatButton->Object().SetActive(Level() >= OpenRightButtonLevel && ChatUIModel::ChatSwitch());
}

void MainScreenDoors::OnChapterButtonClick() {
    // Reported before the check, so presses on a locked chapter button are counted as well.
    TDGAModel::UserDefineEvent(SelfEvent::MAINUI_CLICK_CHAPTER, "");
    // Both conditions must hold: the Save section is complete and the level is reached. Otherwise
    // the press ends in a toast and the main screen stays as it is.
    if (!GuideProgress::IsTutorialComplete(TutorialSection::Save) || Level() < OpenChapterLevel) {
        ShowToast(kOpensAtLevel, OpenChapterLevel);
        return;
    }
    static_cast<MainUICtrl&>(*this).chapterRedDot->SetActive(false);
    UIMgr::HideUI("MainUI");
    UIMgr::ShowUI("ChapterSelectUI");
}

void MainScreenDoors::OnLeagueButtonClick() {
    Enter("LeagueUI", SelfEvent::MAINUI_CLICK_LEAGUE);
    // Cleared before the button is refreshed, so that a refresh that reads the flag sees the new
    // value.
    LeagueBossUIModel::showTip = false;
    static_cast<MainUICtrl&>(*this).RefreshLeagueButton();
}

/// Explains how to drag objects if the first lesson is running, else where the next task is found.
void MainScreenDoors::HelpWithFirstLesson(bool isLesson) {
    // Order and text change together, so the panel can't show the dragging hint at the normal
    // height or the other text above the guide.
    HelpPanel().Get<Canvas>()->SetSortingOrder(isLesson ? kHelpAboveGuide : kHelpAboveScreen);
    helpTipText->SetText(L10NMgr::GetText(isLesson ? kDragLikeTheHand : kWhatNext));
}

SceneObject& MainScreenDoors::HelpPanel() const {
    // Relies on the scene's layout: the label sits two levels below the panel, and the panel
    // carries the Canvas. Moving the label in the hierarchy would make this return another object.
    return *helpTipText->Object().Parent()->Parent();
}
