/*
 * Runs the fold-out menu of the main screen and the switch that hides or shows the whole
 * interface. BuildExpandList records the menu's active buttons and their resting places, and
 * PlayExpandAnimation moves them along these places in either direction, then hands over to
 * FinishExpand. The active state of expandContent is the only record of whether the menu is open,
 * so each toggle takes its direction from it. BuildExpandList has to run before the first
 * animation.
 */
#include "features/main/screen/main_screen_menu.h"

#include <algorithm>

#include "account/analytics/tdga_model.h"
#include "account/web/announcement_model.h"
#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/running_game.h"
#include "engine/base/debug.h"
#include "engine/device/device.h"
#include "engine/motion/tween.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "features/island/guide/ms_guide_ui.h"
#include "features/main/main_ui_ctrl.h"
#include "features/social/mail_model.h"
#include "features/tasks/task_component.h"
#include "map/touch/finger_mgr.h"
#include "protocol/messages.h"
#include "ui/notices/toast.h"
#include "ui/windows/ui_mgr.h"

namespace {

constexpr int kNoAnnouncement = 20200007;
constexpr int kForumAddress = 601;  // row in the table of client values
// Both the length of one button's movement and the gap between two starts, so each button sets off
// just as the one before it arrives.
constexpr float kSecondsPerDoor = 0.07f;

/// Returns an empty text if there is no forum.
std::string AddressOfForum() {
    const auto row = TableDataMgr::GetSingleClientValueData(kForumAddress);
    const bool isOnItsPlatform = RunningGame::FinalPlatformType == GameProto::PLATFORM_TYPE_HUAWEI;
    // Three cases give an empty text: no row in the table, another platform, or a row with an
    // empty value. Callers need to test only for emptiness.
    return row && isOnItsPlatform ? std::string(row->value) : "";
}

void OnBbsButtonClick() {
    const std::string address = AddressOfForum();
    if (address.empty()) return;
    Debug::Log("打开华为论坛：" + address);
    Device::OpenAddress(address);
}

void OnAnnouncementButtonClick() {
    if (AnnouncementModel::HasAnnouncement()) {
        UIMgr::ShowUI("InGameAnnouncementUI");
    } else {
        ShowToast(kNoAnnouncement);
    }
}

}  // namespace

void MainScreenMenu::BindMenu() {
    auto& screen = static_cast<MainUICtrl&>(*this);
    mailButton->clicked.Add([] { MainScreenDoors::Enter("MailUI", SelfEvent::MAINUI_CLICK_MAIL); });
    leaderboardButton->clicked.Add([] { MainScreenDoors::Enter("LeaderboardUI", SelfEvent::RAND_BUTTON_TAP); });
    announcementButton->clicked.Add(OnAnnouncementButtonClick);
    bbsButton->clicked.Add(OnBbsButtonClick);
    screen.On(expandButton->clicked, &MainScreenMenu::OnExpandButtonClick);
    screen.On(hideAllButton->clicked, &MainScreenMenu::OnHideAllButtonClick);
    screen.On(showAllButton->clicked, &MainScreenMenu::OnShowAllButtonClick);
    screen.On(FingerMgr::Event_CloseMoreFeatures, &MainScreenMenu::CloseMenu);
    // Opening a window, including one chosen from this menu, therefore folds the menu.
    screen.On(UIMgr::Event_UIShow, &MainScreenMenu::CloseMenu);
    MSGuideUI::Event_Entrance.Add(&screen, &MainScreenMenu::MakeWayForNews);
    showAllButton->Object().SetActive(false);
    // The menu must start inactive, because the first toggle reads this state to decide that it
    // opens.
    expandContent->SetActive(false);
}

// Call this while the buttons stand at their unfolded places. A finished closing animation leaves
// each one at its predecessor's place, and those positions would then be recorded as the resting
// ones.
void MainScreenMenu::BuildExpandList() {
    const bool hasForum = !AddressOfForum().empty();
    bbsButton->Object().SetActive(hasForum);
    // Closes the gap that the missing forum button would leave. It must come before the loop,
    // which records the position.
    if (!hasForum) hideAllButton->Object().SetLocalPosition(bbsButton->Object().LocalPosition());
    expandContents = {nullptr};
    expandContentsPos = {expandButtonPos->LocalPosition()};
    // This order is the order of unfolding, so it should match the layout. With all five buttons
    // active both lists get six entries, and index 0 is the starting point.
    for (const Ref<Button>& door : {mailButton, leaderboardButton, announcementButton, bbsButton, hideAllButton}) {
        if (!door->Object().IsActive()) continue;
        expandContents.emplace_back(&door->Object().GetOrAdd<AlphaGroup>());
        expandContentsPos.push_back(door->Object().LocalPosition());
    }
}

void MainScreenMenu::OnExpandButtonClick() {
    OverChat::CheckChatUI();
    const auto isFading = [](const Ref<AlphaGroup>& group) { return group && IsTweening(*group); };
    // A press during the animation is ignored; otherwise the direction would flip halfway. The
    // test for null in isFading is needed for index 0, which has no group.
    if (std::ranges::none_of(expandContents, isFading)) PlayExpandAnimation();
}

void MainScreenMenu::CloseMenu() {
    // The animation toggles, so the check for an active menu is what makes this call close it and
    // never open it.
    if (expandContent->IsActive()) PlayExpandAnimation();
}

void MainScreenMenu::PlayExpandAnimation() {
    const bool opens = !expandContent->IsActive();
    if (opens) MailModel::RequestMailList();  // the server doesn't tell the client when new mail has come
    // Needed before the tweens in both directions: when closing, the menu must stay visible until
    // FinishExpand hides it.
    expandContent->SetActive(true);
    Tween fade;
    for (std::size_t turn = 1; turn < expandContents.size(); ++turn) {
        // With six entries, opening visits places 1, 2, 3, 4, 5 and closing visits 5, 4, 3, 2, 1,
        // so the button that came last leaves first.
        const std::size_t place = opens ? turn : expandContents.size() - turn;
        const Vec3 folded = expandContentsPos[place - 1], unfolded = expandContentsPos[place];
        // Five buttons start after 0, 0.07, 0.14, 0.21 and 0.28 seconds, so the whole movement
        // takes 0.35 seconds.
        const float delay = static_cast<float>(turn - 1) * kSecondsPerDoor;
        AlphaGroup& door = *expandContents[place];
        // Sets the starting state at once, so a button that still waits for its delay is already
        // in place and has the right transparency.
        door.Object().SetLocalPosition(opens ? folded : unfolded);
        door.SetAlpha(opens ? 0 : 1);
        TweenLocalPosition(door.Object(), opens ? unfolded : folded, kSecondsPerDoor)
            .SetEase(Ease::Linear)
            .SetDelay(delay);
        // Each turn overwrites `fade`, which leaves the tween with the longest delay. Its
        // completion therefore marks the end of the whole animation.
        fade = TweenAlpha(door, opens ? 1 : 0, kSecondsPerDoor).SetEase(Ease::Linear).SetDelay(delay);
    }
    fade.OnComplete([this, opens] { FinishExpand(opens); });
}

void MainScreenMenu::FinishExpand(bool opened) {
    expandContent->SetActive(opened);
    // Reported when the animation ends, whatever caused it, so a menu folded by CloseMenu is
    // counted like one folded by its button.
    TDGAModel::UserDefineEvent(opened ? SelfEvent::MAINUI_CLICK_EXTEND_ON : SelfEvent::MAINUI_CLICK_EXTEND_OFF, "");
    static_cast<MainUICtrl&>(*this).RefreshExtendRedPoint();
}

void MainScreenMenu::OnHideAllButtonClick() {
    SetAllShown(false);
    TDGAModel::UserDefineEvent(SelfEvent::MAINUI_CLICK_HIDE_ALL_BUTTON, "");
}

void MainScreenMenu::OnShowAllButtonClick() {
    SetAllShown(true);
    // while it was hidden, the task bar missed the tasks that were completed
    static_cast<MainUICtrl&>(*this).taskComponent->RefreshAllTask();
    TDGAModel::UserDefineEvent(SelfEvent::MAINUI_CLICK_SHOW_ALL_BUTTON, "");
}

void MainScreenMenu::MakeWayForNews(bool areShown) {
    if (!UIMgr::IsOpen("MainUI")) return;
    // Goes through the click handlers, so hiding for the news is also reported as a press, and
    // showing again also refreshes the tasks.
    if (areShown) return OnHideAllButtonClick();
    OnShowAllButtonClick();
}

void MainScreenMenu::SetAllShown(bool shown) {
    for (const Ref<SceneObject>& part : hideAllObject) part->SetActive(shown);
    // The opposite of the other parts, so that there is a way back while everything else is
    // hidden.
    showAllButton->Object().SetActive(!shown);
}
