/*
 * Runs the alliance window, which has one face for members and another for players without an
 * alliance. `RefreshUI` picks the face from the model's data, and `RefreshJoinedFace` or
 * `RefreshNotJoinedFace` then shows the panel of the selected tab. Opening a member tab draws the
 * known data at once and, except for the shop, requests new data, whose arrival leads to
 * `FollowModel`. Greetings for joining or founding an alliance can wait in two flags until
 * `OnShow` plays them.
 */
#include "features/league/league_ui_ctrl.h"

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "core/app/player_wait.h"
#include "engine/base/debug.h"
#include "engine/base/format.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/league/boss/league_boss_panel.h"
#include "features/league/boss/league_boss_ready_ui.h"
#include "features/league/finding/league_finder_panels.h"
#include "features/league/forms/league_choosers.h"
#include "features/league/forms/league_forms.h"
#include "features/league/league_model.h"
#include "features/league/league_records.h"
#include "features/league/league_view.h"
#include "features/league/members/league_member_panel.h"
#include "features/league/shop/league_shop_panel.h"
#include "features/league/tasks/league_activity_task_panel.h"
#include "features/league/technology/league_technology_panel.h"
#include "net/net_mgr.h"
#include "net/requests/reload_after_reconnect.h"
#include "protocol/messages.h"
#include "ui/dialogs/describe_ui.h"
#include "ui/widgets/tab_bar.h"
#include "ui/windows/ui_base.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<LeagueUpgradePanel>;
template class RegisterClass<LeagueUICtrl>;

namespace {
constexpr int kJoined = 26700002, kFounded = 26700005;
}

void LeagueUpgradePanel::Initialize() {
    okButton->clicked.Add(this, &LeagueUpgradePanel::Close);
    closeButton->clicked.Add(this, &LeagueUpgradePanel::Close);
}

void LeagueUpgradePanel::ShowUI(int oldLevel, int newLevel) {
    constexpr int kTechnologyLevel = 25500029, kBossLevel = 25500041;
    // Fills one column of the comparison. Both columns use it, so the old and new limits are
    // looked up and worded in the same way.
    const auto show = [](int level, Label& members, Label& technology, Label& boss) {
        const auto limits = LeagueModel::LimitsOf(level);
        members.SetText(TextOf(limits.memberCeiling));
        technology.SetText(LeagueView::Text(kTechnologyLevel, limits.technologyCeiling));
        boss.SetText(LeagueView::Text(kBossLevel, limits.bossLevelCeiling));
    };
    show(oldLevel, *oldMemberCount, *oldTechnologyLevel, *oldBossLevel);
    show(newLevel, *newMemberCount, *newTechnologyLevel, *newBossLevel);
    Debug::LogFormat("{0}::::::{1}", oldLevel, newLevel);
    Appear();
}

void LeagueUpgradePanel::Close() {
    Hide();
    // Raised after hiding, because the window answers by opening the boss tab.
    Event_LeagueUpgradePanelClose();
}

// --- the window

void LeagueUICtrl::OnCreate() {
    recommendPanel->Initialize();
    createPanel->Initialize();
    searchPanel->Initialize();
    memberPanel->Initialize();
    technologyPanel->Initialize();
    shopPanel->Initialize();
    bossPanel->Initialize();
    taskActivityPanel->Initialize();
    exitPanel->Initialize();
    upgradePanel->Initialize();
    iconPanel->Initialize();
    conditionPanel->Initialize();
    // Comes last, so that the panels are initialized before a tab or model event can make this
    // window draw them.
    Subscribe();
}

void LeagueUICtrl::Subscribe() {
    // A newly selected tab goes through `OnJoinedTab`, which ignores a tab that is already
    // current. A second tap goes straight to `OpenJoinedTab`, so it reloads the data.
    joinedTabs->selected.Add(this, &LeagueUICtrl::OnJoinedTab);
    joinedTabs->touchedAgain.Add(this, &LeagueUICtrl::OpenJoinedTab);
    notJoinedTabs->selected.Add(this, &LeagueUICtrl::OnNotJoinedTab);
    notJoinedTabs->touchedAgain.Add({this, [this](int tab) {
                                         // Don't refresh the form for founding an alliance: this would clear what the
                                         // player has typed.
                                         if (NotJoinedLabel{tab} != NotJoinedLabel::Create) RefreshNotJoinedFace();
                                     }});
    levelButton->clicked.Add(this, &LeagueUICtrl::OnLevelButtonClick);
    // Leaving takes two steps: the member panel's button only opens the exit dialog, and
    // confirming there calls `Quit`.
    memberPanel->Event_OnQuitButtonClick.Add(exitPanel.Get(), &ExitLeaguePanel::ShowUI);
    exitPanel->Event_OnConfirmButtonClick.Add(this, &LeagueUICtrl::Quit);
    upgradePanel->Event_LeagueUpgradePanelClose.Add(this, &LeagueUICtrl::OnUpgradePanelClose);

    LeagueModel::Event_CreateLeagueSuccess.Add(this, &LeagueUICtrl::OnCreateSuccess);
    LeagueModel::Event_JoinLeagueSuccess.Add(this, &LeagueUICtrl::OnJoinSuccess);
    LeagueModel::Event_ModifyLeagueSuccess.Add(this, &LeagueUICtrl::RefreshHeader);
    LeagueModel::Event_LeagueUpgrade.Add(this, &LeagueUICtrl::RefreshHeader);
    LeagueModel::Event_KickoutPlayer.Add(this, &LeagueUICtrl::RefreshHeader);
    LeagueModel::Event_AgreeApply.Add(this, &LeagueUICtrl::RefreshHeader);
    // Goes to `FollowModel` rather than `RefreshUI`, because reloaded data often arrives while the
    // player is using the member list.
    LeagueModel::Event_RefreshLeague.Add(this, &LeagueUICtrl::FollowModel);
    NetMgr::OnDisconnected.Add(this, &LeagueUICtrl::OnDisconnect);
    // listen to this event as well, because a connection that is lost in the background does not raise `OnDisconnected`
    NetMgr::Event_CompleteConnect.Add(this, &LeagueUICtrl::OnDisconnect);
}

void LeagueUICtrl::OnShow() {
    UIBase::OnShow();
    upgradePanel->Hide();
    exitPanel->Hide();
    animationPanel->Hide();
    // Forget the announced level, so that a level-up still marked as not shown is announced again
    // when the window is reopened.
    announcedLevel = 0;
    // Load the data again, because the reply at the login, or the push about an accepted application, may have been
    // lost.
    if (LeagueModel::IsMember()) {
        LeagueModel::ClientRequest_OwnerLeagueData();
        LeagueModel::ReqeustLeagueActivityTaskData();
    } else {
        LeagueModel::AskWhoHasLetHimIn();
    }
    // Draws what is known now. The replies to the requests above redraw the window later.
    RefreshUI();
    // `std::exchange` clears the flag while reading it, so a greeting does not repeat the next
    // time the window opens.
    if (std::exchange(delayPlayCreateAnimation, false)) Greet(kFounded);
    if (std::exchange(delayPlayJoinAnimation, false)) Greet(kJoined);
}

void LeagueUICtrl::OnHide() {
    bossPanel->HideUI();
    bossPanel->readyUI->Hide();
    UIBase::OnHide();
}

void LeagueUICtrl::ShowPanel(JoinedLabel label) {
    // Must be stored before drawing, because `RefreshJoinedFace` reads the tab from here.
    joinedLabel = label;
    RefreshUI();
}

// --- drawing

void LeagueUICtrl::RefreshUI() {
    // Draw nothing while the window is closed, or its dialogs would open over the game.
    if (!UIMgr::IsOpen("LeagueUI")) return;
    const LeagueBaseData* league = LeagueModel::BaseData();
    // The player has an alliance but its data has not arrived. Both faces stay hidden until then,
    // so a member does not briefly see the face for players without an alliance.
    const bool isLoading = !league && LeagueModel::IsMember();
    notJoinedFace->SetActive(!league && !isLoading);
    joinedFace->SetActive(league != nullptr);
    iconPanel->Hide();
    conditionPanel->Hide();
    if (isLoading) return;
    if (!league) return RefreshNotJoinedFace();

    const int level = league->Level;
    RefreshHeader();
    RefreshJoinedFace();
    // `announcedLevel` stops repeats. If level 4 is to be announced, the first pass changes 0 to 4
    // and shows the panel, and later redraws find 4 and return. The value changes only while
    // `DisplayLevelUp` is set.
    if (!LeagueModel::DisplayLevelUp || std::exchange(announcedLevel, level) == level) return;
    Debug::Log("需要展示联盟升级界面");
    // The old level is taken to be one below the new one, but at least 1, so level 5 is shown as 4
    // to 5.
    upgradePanel->ShowUI(std::max(level - 1, 1), level);
}

// Updates the member tab in place if it is open, instead of showing it anew. Other cases need the
// full `RefreshUI`: another tab is open, the face must change because the alliance is gone, or a
// level-up is waiting, which only `RefreshUI` announces.
void LeagueUICtrl::FollowModel() {
    const bool isAmongMembers = joinedFace->IsActiveInTree() && joinedLabel == JoinedLabel::Member;
    if (!isAmongMembers || !LeagueModel::LeaguePlayer() || LeagueModel::DisplayLevelUp) return RefreshUI();
    RefreshHeader();
    memberPanel->FollowModel();
}

void LeagueUICtrl::RefreshHeader() {
    const LeagueBaseData* league = LeagueModel::BaseData();
    // Model events can call this while no alliance is loaded. The header then keeps its old
    // content.
    if (!league) return;
    headerBadge->SetPicture(LeagueView::Badge(league->Icon));
    headerName->SetText(league->LeagueName);
    headerLevel->SetText(LeagueView::LevelText(league->Level));
    headerMembers->SetText(Format("{0}/{1}", league->MemberCount, LeagueModel::MaxMember()));
    LeagueView::ShowAnnouncement(*announcementText, *league);
}

void LeagueUICtrl::RefreshJoinedFace() {
    // Hide the boss panel whichever tab is drawn. Its own case below shows it again.
    bossPanel->HideUI();
    // `joinedLabel` already holds this tab, so if `Select` raises `selected`, `OnJoinedTab` sees
    // no change and does not reload.
    joinedTabs->Select(static_cast<int>(joinedLabel));
    announcement->SetActive(joinedLabel != JoinedLabel::Shop && joinedLabel != JoinedLabel::Boss);
    switch (joinedLabel) {
        case JoinedLabel::Member:
            return memberPanel->ShowUI();
        case JoinedLabel::Technology:
            return technologyPanel->ShowUI();
        case JoinedLabel::Shop:
            return shopPanel->ShowUI();
        case JoinedLabel::Boss:
            return bossPanel->ShowUI();
        case JoinedLabel::TaskActivity:
            // Logged here and not in `OpenJoinedTab`, so it is also sent when `RefreshUI` redraws
            // this tab without a tap.
            TDGAModel::UserDefineEvent(SelfEvent::LeagueTask_Click_Task_Tab, "");
            return taskActivityPanel->ShowUI();
    }
}

void LeagueUICtrl::RefreshNotJoinedFace() {
    // Close the members' dialogs, which may still be open if the player has just been removed from the alliance.
    bossPanel->HideUI();
    bossPanel->readyUI->Hide();
    memberPanel->ClosePopups();
    exitPanel->Hide();
    notJoinedTabs->Select(static_cast<int>(notjoinedLabel));
    switch (notjoinedLabel) {
        case NotJoinedLabel::Recommend:
            return recommendPanel->ShowUI();
        case NotJoinedLabel::Create:
            return createPanel->ShowUI();
        case NotJoinedLabel::Search:
            return searchPanel->ShowUI();
    }
}

// --- tabs and buttons

void LeagueUICtrl::OnJoinedTab(int index) {
    const JoinedLabel label{index};
    // The new label is stored before `OpenJoinedTab` runs, because the drawing reads `joinedLabel`
    // and not the index.
    if (std::exchange(joinedLabel, label) != label) OpenJoinedTab(index);
}

/// Shows the tab, and reloads the alliance's data unless the tab is the shop. Called when the player taps a tab, even
/// if it is already open.
void LeagueUICtrl::OpenJoinedTab(int index) {
    constexpr std::array kNames{"Member", "Technology", "Shop", "Boss"};
    const JoinedLabel label{index};
    // `kNames` has no entry for the task tab, and `at` would throw for an index outside the array.
    if (label != JoinedLabel::TaskActivity) {
        TDGAModel::UserDefineEvent(SelfEvent::League_UI_Swich_Title_Button_Click,
                                   kNames.at(static_cast<std::size_t>(index)));
    }
    RefreshJoinedFace();
    // Requested after drawing, so the tab appears at once and is updated when the reply comes.
    if (label != JoinedLabel::Shop) LeagueModel::ClientRequest_OwnerLeagueData();
}

void LeagueUICtrl::OnNotJoinedTab(int index) {
    const NotJoinedLabel label{index};
    // Redraws only if the tab has changed. A second tap on the open tab arrives through
    // `touchedAgain` instead.
    if (std::exchange(notjoinedLabel, label) != label) RefreshNotJoinedFace();
}

void LeagueUICtrl::OnLevelButtonClick() {
    constexpr int kTitle = 25500027, kContent = 25500028;
    Explain(kTitle, kContent);
    TDGAModel::UserDefineEvent(SelfEvent::League_Level_Up_Tip, "");
}

void LeagueUICtrl::OnUpgradePanelClose() {
    // The player may have been removed from the alliance while the dialog was open.
    if (!LeagueModel::LeaguePlayer()) return;
    joinedLabel = JoinedLabel::Boss;
    // Must be set before `RefreshJoinedFace`, which shows the boss panel.
    LeagueBossPanel::playAnimation = true;
    RefreshJoinedFace();
}

void LeagueUICtrl::Quit() {
    if (!LeagueModel::LeaguePlayer()) return;
    GameProto::Alliance_quit_event event;
    event.set_alliance_id(static_cast<std::uint32_t>(LeagueModel::BaseData()->ID));
    const auto answered = [](const auto& answer) {
        // The player leaves on the client only after the server has confirmed it. A failed request
        // changes nothing.
        if (!answer) return;
        LeagueModel::ExitLeague();
        // `GetRecommendList` fills its array from the front, so a null first entry means that
        // there are no recommendations left to show.
        if (!LeagueModel::GetRecommendList().front()) LeagueModel::ClientRequest_RecommendList();
        // Leads to `FollowModel`, which switches to the other face now that the alliance is gone.
        LeagueModel::Event_RefreshLeague();
    };
    quitting.Send(CmdProto::AllianceCmdQuit, event, Awaited(answered));
}

// --- replies and pushes

void LeagueUICtrl::OnJoinSuccess() {
    if (!UIMgr::IsOpen("LeagueUI")) return;  // `OnShow` will welcome the player
    // The greeting plays now, so a waiting one must not play again at the next `OnShow`.
    delayPlayJoinAnimation = false;
    Greet(kJoined);
    ShowPanel(JoinedLabel::Member);
}

void LeagueUICtrl::OnCreateSuccess() {
    // If the window is closed, the greeting waits for `OnShow`. If it is open, the flag becomes
    // false and the greeting plays at once.
    delayPlayCreateAnimation = !UIMgr::IsOpen("LeagueUI");
    if (!delayPlayCreateAnimation) {
        Greet(kFounded);
        RefreshUI();
    }
}

void LeagueUICtrl::Greet(int textId) {
    // The greeting contains the alliance's name, so without loaded data there is nothing to show.
    if (!LeagueModel::LeaguePlayer()) return;
    animationPanel->ShowUI(
        LeagueView::Text(textId, Format("<color=#914477Ff>{0}</color>", LeagueModel::BaseData()->LeagueName)));
}

/// Asks for the current data after reconnecting.
void LeagueUICtrl::OnDisconnect() {
    // Drop the waiting greetings, since the player's membership is about to be checked again.
    delayPlayJoinAnimation = delayPlayCreateAnimation = false;
    // The request is chosen now, by the membership at this moment, and not when the connection is
    // back.
    AskAfterReconnect(LeagueModel::IsMember() ? &LeagueModel::ClientRequest_OwnerLeagueData
                                              : &LeagueModel::AskWhoHasLetHimIn);
}
