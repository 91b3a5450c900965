/*
 * Shows the alliance's members and carries out changes of leader and vice leaders. A click on an
 * avatar opens `shortcutPanel`, whose events come back here and become requests, some after a
 * question to the player. A successful answer is written to `LeagueModel` first and the list is
 * then redrawn from it; without an answer the roles stay as they are. `Initialize` has to run
 * before `ShowUI`, because it prepares the child panels and binds the list.
 */
#include "features/league/members/league_member_panel.h"

#include "core/app/global_variable.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/scene/register.h"
#include "engine/ui/button.h"
#include "features/league/forms/league_forms.h"
#include "features/league/league_model.h"
#include "features/league/league_records.h"
#include "features/league/league_view.h"
#include "features/league/members/league_apply_list_panel.h"
#include "features/league/members/league_membership.h"
#include "features/league/members/league_player_item.h"
#include "features/league/members/player_shortcut_panel.h"
#include "features/player/avatars/avatar_component.h"
#include "net/requests/overtaken.h"
#include "net/requests/request.h"
#include "protocol/messages.h"
#include "storage/player_profile.h"
#include "ui/dialogs/question.h"
#include "ui/dialogs/tip_info_ui_ctrl.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/notices/toast.h"
#include "ui/widgets/red_dot_component.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<ExitLeaguePanel>;
template class RegisterClass<LeagueMemberPanel>;

namespace {

constexpr int kNotAllowed = 25500012;
// Stored in place of a time; it lets the next hint appear without a waiting period.
constexpr int kNeverHinted = -1;

int OwnId() {
    return PlayerModel::Data().UserID();
}

bool MayAnswerApplicants() {
    // Relies on the roles known locally, so it has to be asked again whenever the model changes.
    return LeagueModel::IsLeader(OwnId()) || LeagueModel::IsViceLeader(OwnId());
}

// Builds the request for those commands that need nothing but a user id.
template <class Message>
Message About(int userId) {
    Message event;
    event.set_user_id(static_cast<std::uint32_t>(userId));
    return event;
}

}  // namespace

void ExitLeaguePanel::Initialize() {
    confirmButton->clicked.Add({this, [this] {
                                    // Hidden first, so the panel is already closed when a listener
                                    // starts to act on the confirmation.
                                    Hide();
                                    Event_OnConfirmButtonClick();
                                }});
}

void LeagueMemberPanel::Initialize() {
    using Panel = LeagueMemberPanel;
    sortColumns->Initialize();
    shortcutPanel->Initialize();
    editPanel->Initialize();
    applyListPanel->Initialize();
    members.rowCreated.Add([this](LeaguePlayerItem& row) {
        // Captures the row and not its member, because sorting can give the row another member.
        // `OnAvatarClick` looks up who is shown at the moment of the click.
        row.avatar->Event_OnAvatarButtonClick.Add({this, [this, made = Ref(&row)] { OnAvatarClick(*made); }});
    });
    members.Bind(*memberList);

    sortColumns->Event_Sort.Add(this, &Panel::Sort);
    quitButton->clicked.Add({this, [this] { Event_OnQuitButtonClick(); }});
    editButton->clicked.Add(this, &Panel::OnEditButtonClick);
    applyListButton->clicked.Add(this, &Panel::OnApplyListButtonClick);
    shortcutPanel->Event_OnInheritLeaderButtonClick.Add(this, &Panel::Response_OnInheritLeaderButtonClick);
    shortcutPanel->Event_OnAppointLeaderButtonClick.Add(this, &Panel::Response_OnAppointLeaderButtonClick);
    shortcutPanel->Event_OnAppointViceLeaderButtonClick.Add(this, &Panel::Response_OnAppointViceLeaderButtonClick);
    shortcutPanel->Event_OnRemoveViceLeaderButtonClick.Add(this, &Panel::Response_OnRemoveViceLeaderButtonClick);

    // `Event_AgreeApply` is in this group and in the next one, because an accepted applicant
    // leaves one list and enters the other.
    for (auto* event :
         {&LeagueModel::Event_AgreeApply, &LeagueModel::Event_RefuseApply, &LeagueModel::Event_RefreshApplyList}) {
        event->Add(this, &Panel::RefreshApplyButton);
    }
    for (auto* event :
         {&LeagueModel::Event_AgreeApply, &LeagueModel::Event_KickoutPlayer, &LeagueModel::Event_ModifyLeagueSuccess}) {
        event->Add(this, &Panel::RefreshMemberList);
    }
}

void LeagueMemberPanel::ShowUI() {
    FollowModel();
    ClosePopups();
}

// Brings the panel up to date while it may be in use. Unlike `ShowUI`, it leaves the applicants
// and the edit panel open as long as the player's role still permits them.
void LeagueMemberPanel::FollowModel() {
    RefreshApplyButton();
    RefreshMemberList();
    HintAtInactiveLeader();
    // close the menu, because the roles that decide its actions may have changed
    shortcutPanel->Hide();
    applyListPanel->RefreshContent();
    editPanel->KeepDraft();
    // The player may have lost a role since the popup was opened. A vice leader may keep the
    // applicants open, but editing is for the leader alone.
    if (!MayAnswerApplicants()) applyListPanel->Hide();
    if (!LeagueModel::IsLeader(OwnId())) editPanel->Hide();
}

void LeagueMemberPanel::ClosePopups() {
    shortcutPanel->Hide();
    editPanel->Hide();
    applyListPanel->Hide();
}

void LeagueMemberPanel::RefreshApplyButton() {
    applyDot->ShowRedDotText(static_cast<int>(LeagueModel::ApplyList().size()));
}

void LeagueMemberPanel::RefreshMemberList() {
    // Sorts the model's list before it is shown. Since `currentTag` is kept, the chosen order also
    // holds after members join or leave.
    LeagueModel::SortingMemberList(currentTag);
    sortColumns->Show(currentTag, GlobalVariable::Button_Disable_Color, GlobalVariable::Button_Enable_Color);
    members.Show(LeagueModel::MemberList());
}

void LeagueMemberPanel::Sort(LeagueMembership::SortTag tag) {
    currentTag = tag;
    RefreshMemberList();
}

void LeagueMemberPanel::HintAtInactiveLeader() {
    constexpr int kTitle = 25500077, kContent = 25500078, kUnderstood = 25500079;
    // Thirty days of 86,400 seconds. A hint shown 10 days ago, 864,000 seconds, still suppresses
    // the next one.
    constexpr int kSecondsBetweenHints = 2'592'000;
    const int lastHint = PlayerProfile::LoadInheritLeaderTip();
    if (lastHint != kNeverHinted && TimerMgr::GetSeconds() - lastHint < kSecondsBetweenHints) return;
    const LeaguePlayerData* leader = LeagueModel::IsAllianceMember(LeagueModel::BaseData()->LeaderID);
    // Despite its name, `IsAllianceMember` gives the member's record, or null if the leader is not
    // in the list. Only vice leaders are told that the leader is inactive.
    if (!leader || !leader->IsInactive() || !LeagueModel::IsViceLeader(OwnId())) return;
    Information{L10NMgr::GetText(kTitle), L10NMgr::GetText(kContent), L10NMgr::GetText(kUnderstood)}.Show();
    // Saved only after a hint was really shown; opening the panel as an ordinary member does not
    // start the waiting period.
    PlayerProfile::SaveInheritLeaderTip(TimerMgr::GetSeconds());
}

// --- buttons

void LeagueMemberPanel::OnAvatarClick(const LeaguePlayerItem& row) {
    const LeaguePlayerData* member = members.DataOf(row);
    // A row without data has no member to act on, and the player's own row opens no menu.
    if (member && member->UserID() != OwnId()) shortcutPanel->ShowUI(*member, row.avatar->Object());
}

void LeagueMemberPanel::OnEditButtonClick() {
    if (!LeagueModel::IsLeader(OwnId())) return ShowToast(kNotAllowed);
    editPanel->ShowUI();
}

void LeagueMemberPanel::OnApplyListButtonClick() {
    if (!MayAnswerApplicants()) return ShowToast(kNotAllowed);
    applyListPanel->ShowUI();
}

// --- the leader

void LeagueMemberPanel::Response_OnInheritLeaderButtonClick(int) {
    // The id is ignored because a takeover always makes the player the leader, so the request
    // names nobody.
    constexpr Question kTakeOver{.title = 25500080, .content = 25500081, .yes = 25500082, .no = 25500083};
    kTakeOver.Ask([this] { TakeOver(); });
}

void LeagueMemberPanel::TakeOver() {
    constexpr int kTakenOver = 25500091;
    takingOver.Send(CmdProto::AllianceCmdTakeOverLeader, [this](const auto& answer) {
        if (!answer) return SayIfOvertaken(answer, &LeagueModel::ClientRequest_OwnerLeagueData);
        ChangeLeader(answer->base_data(), kTakenOver);
    });
}

// Only asks; the id travels in the callback, and `HandOver` sends the request once the player has
// agreed.
void LeagueMemberPanel::Response_OnAppointLeaderButtonClick(int userId) {
    constexpr int kTitle = 25500022, kContent = 25500023;
    if (auto* question = UIMgr::ShowUI<TipInfoUICtrl>("TipInforUI")) {
        question->SetDetail(L10NMgr::GetText(kTitle), L10NMgr::GetText(kContent), [this, userId] { HandOver(userId); });
    }
}

void LeagueMemberPanel::HandOver(int userId) {
    constexpr int kHandedOver = 25500092;
    appointing.Send(CmdProto::AllianceCmdAppointLeader, About<GameProto::Alliance_appoint_leader_event>(userId),
                    [this](const auto& answer) {
                        if (!answer) return SayIfOvertaken(answer, &LeagueModel::ClientRequest_OwnerLeagueData);
                        ChangeLeader(answer->base_data(), kHandedOver);
                        LeagueModel::ClientRequest_OwnerLeagueData();  // without the applicants
                    });
}

// Shared end of `TakeOver` and `HandOver`. The base data goes in first, because the redrawn list
// has to show the new leader.
void LeagueMemberPanel::ChangeLeader(const GameProto::Alliance_base_data& base, int tipId) {
    LeagueModel::UpdateLeagueBaseData(base);
    // Nobody should hold both roles. If 7 and 9 were vice leaders and 7 now leads, 9 remains.
    // Erasing an id that is not in the set does nothing.
    LeagueModel::ViceLeaderSet().erase(static_cast<int>(base.leader_id()));
    RefreshMemberList();
    ShowToast(tipId);
    // The saved time belonged to the former leader. Without this reset, a hint about the new one
    // could be held back for up to 30 days.
    PlayerProfile::SaveInheritLeaderTip(kNeverHinted);
}

// --- vice leaders

void LeagueMemberPanel::Response_OnAppointViceLeaderButtonClick(int userId) {
    constexpr int kEnoughOfThem = 25500088, kAppointed = 25500090;
    // Stops at the limit before anything is sent. The count is the local one, which each answer
    // about vice leaders replaces.
    if (std::ssize(LeagueModel::ViceLeaderSet()) >= GlobalVariable::MAX_VICE_LEADER_COUNT)
        return ShowToast(kEnoughOfThem);
    const auto event = About<GameProto::Alliance_appoint_vice_leader_event>(userId);
    Ask<GameProto::Alliance_appoint_vice_leader_response>(
        CmdProto::AllianceCmdAppointViceLeader, event, [this](const auto& answer) {
            if (!answer) return SayIfOvertaken(answer, &LeagueModel::ClientRequest_OwnerLeagueData);
            ChangeViceLeaders(answer->vice_leader_list(), kAppointed);
        });
}

void LeagueMemberPanel::Response_OnRemoveViceLeaderButtonClick(int userId) {
    constexpr int kRemoved = 25500089;
    const auto event = About<GameProto::Alliance_remove_vice_leader_event>(userId);
    Ask<GameProto::Alliance_remove_vice_leader_response>(
        CmdProto::AllianceCmdRemoveViceLeader, event, [this](const auto& answer) {
            if (!answer) return SayIfOvertaken(answer, &LeagueModel::ClientRequest_OwnerLeagueData);
            ChangeViceLeaders(answer->vice_leader_list(), kRemoved);
        });
}

void LeagueMemberPanel::ChangeViceLeaders(const google::protobuf::RepeatedField<std::uint32_t>& ids, int tipId) {
    // Takes over the server's whole list instead of adding or removing one id, so changes made by
    // others arrive too: 7 and 9, answered with 9 and 12, become 9 and 12. An empty list leaves no
    // vice leaders.
    LeagueModel::ViceLeaderSet() = {ids.begin(), ids.end()};
    RefreshMemberList();
    ShowToast(tipId);
}
