/*
 * Applies the server's replies about the player's alliance to the shared data in `LeagueModel` and
 * `LeagueState`. Founding and joining follow the same path: store the new alliance, raise the
 * event, then load what the reply lacks; leaving empties that data again. Replies about members
 * rebuild the member list before their event is raised, so listeners read the new state. The rest
 * marks and copies choices for the two alliance forms and sorts members.
 */
#include "features/league/members/league_membership.h"

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "features/league/league_model.h"
#include "features/league/league_records.h"
#include "features/league/league_state.h"
#include "features/league/league_ui_ctrl.h"
#include "features/player/backpack_model.h"
#include "features/social/chat_ui_model.h"
#include "net/requests/overtaken.h"
#include "net/requests/reload_after_reconnect.h"
#include "net/requests/request.h"
#include "protocol/messages.h"
#include "ui/windows/ui_mgr.h"

namespace {

// Shared by the whole client, since the class has only static methods. `RequestingKickoutPlayer`
// reports on this same object, and `constinit` guarantees that it needs no code at startup.
constinit Request<GameProto::Alliance_kick_out_user_response> kick;

// Replaces the whole member list instead of merging it. `BaseData()` is dereferenced for each
// user, so the alliance's base data must be set before this is called.
void ReadMembers(const google::protobuf::RepeatedPtrField<GameProto::Alliance_user_data>& users) {
    if (users.empty()) return;  // an alliance always has members
    LeagueModel::MemberList().clear();
    for (const auto& user : users) LeagueModel::MemberList().emplace_back(user, *LeagueModel::BaseData());
    // Runs after the list is rebuilt, because the membership test has to see the new members. If
    // vice leader 7 is missing from the reply, for example, 7 leaves the set here.
    std::erase_if(LeagueModel::ViceLeaderSet(), [](int userId) { return !LeagueModel::IsAllianceMember(userId); });
    LeagueModel::BaseData()->MemberCount = users.size();
}

/// Loads the data that the reply about the new alliance does not contain.
void LoadRest() {
    BackpackModel::LoadGameDataFromServer();  // this also loads the alliance's shop
    LeagueModel::ReqeustLeagueActivityTaskData();
}

template <class Choice>
Choice* At(std::vector<Choice>& choices, int index) {
    // The signed size lets a negative index be compared correctly. With three choices, 0 to 2 give
    // a pointer, while -1 and 3 give null. The pointer leads into the vector, so it must not be
    // kept after the vector changes.
    return index >= 0 && index < std::ssize(choices) ? &choices[static_cast<std::size_t>(index)] : nullptr;
}

void CopyCondition(int index, const LeaguePtr& form) {
    const LeagueConditionItemData* choice = At(LeagueModel::ConditionList(), index);
    // An index outside the list or a form that does not exist leaves everything as it was.
    if (!choice || !form) return;
    form->ConditionType = choice->ConditionType;
    form->ConditionValue = choice->ConditionValue;
}

}  // namespace

// --- joining and leaving

void LeagueMembership::CreateLeague(const GameProto::Create_alliance_response& reply) {
    const LoadQuestions questions;
    LeagueModel::IsJustQuit = false;
    LeagueModel::InitializeLeagueData(reply.data(), false);
    // Raised once the alliance's data is in place but before `LoadRest` starts, so listeners
    // cannot count on the shop or the activity tasks being up to date.
    LeagueModel::Event_CreateLeagueSuccess();
    LoadRest();
}

void LeagueMembership::SendApply(const LeagueBaseData& league) {
    LeagueModel::AppliedLeagueList().insert(league.ID);
}

bool LeagueMembership::HasBeenSent(int leagueId) {
    return LeagueModel::AppliedLeagueList().contains(leagueId);
}

void LeagueMembership::JoinLeague(const GameProto::Alliance_response_data& data) {
    const LoadQuestions questions;
    // close the message about another alliance that the player could not join
    if (UIMgr::IsOpen("AbnormalInfoUI")) UIMgr::HideUI("AbnormalInfoUI");
    LeagueModel::IsJustQuit = false;
    // Set before the data and the event, so that whatever reacts to them already finds the flag.
    // Founding an alliance does not set it.
    LeagueUICtrl::delayPlayJoinAnimation = true;
    LeagueModel::InitializeLeagueData(data, false);
    LeagueModel::Event_JoinLeagueSuccess();
    LoadRest();
}

// Raises no event itself, so the caller has to refresh whatever is on screen.
void LeagueMembership::ExitLeague() {
    LeagueModel::IsJustQuit = true;
    LeagueUICtrl::delayPlayJoinAnimation = false;
    LeagueState::baseData = LeagueModel::EditLeaguePanelData = nullptr;
    LeagueModel::ApplyList().clear();
    LeagueModel::MemberList().clear();
    LeagueModel::ResetTechnology();
    LeagueModel::ResetActivityTasks();
    LeagueModel::DropDeeds();
    ChatUIModel::ForgetChannel(ChatUIType::Alliance);
    // An existing founding form is kept, together with what it contains; a blank one is made only
    // if there is none.
    if (!LeagueModel::CreateLeaguePanelData) LeagueModel::CreateLeaguePanelData = std::make_shared<LeagueBaseData>();
}

// --- managing the members

void LeagueMembership::AgreeApply(int userId, const GameProto::Alliance_agree_apply_response& reply) {
    // Without this check, a reply that arrives when the player has no alliance would fill the
    // member list again.
    if (!LeagueModel::LeaguePlayer()) return;
    LeaguePlayers& applicants = LeagueModel::ApplyList();
    const auto accepted = std::ranges::find(applicants, userId, &LeaguePlayerData::UserID);
    // The applicant may already be gone from the list, and erasing the end iterator would be
    // undefined behaviour.
    if (accepted != applicants.end()) applicants.erase(accepted);
    ReadMembers(reply.user_list());
    TDGAModel::UserDefineEvent(SelfEvent::LEAGUE_APPLY_ACCEPT_COUNT, "");
    LeagueModel::Event_AgreeApply();
}

void LeagueMembership::RefuseApply(const GameProto::Alliance_delete_apply_response& reply) {
    // This reply carries all remaining applications, so the list is replaced, whereas `AgreeApply`
    // removes the one applicant itself.
    LeagueModel::ApplyList() = LeaguePlayers(reply.apply_list().begin(), reply.apply_list().end());
    LeagueModel::Event_RefuseApply();
}

void LeagueMembership::ClientRequest_KickoutPlayer(int userId) {
    GameProto::Alliance_kick_out_user_event event;
    event.set_user_id(static_cast<std::uint32_t>(userId));
    kick.Send(CmdProto::AllianceCmdKickOut, event, [](const auto& answer) {
        // A failed request changes no member data here and raises no event.
        if (!answer) return SayIfOvertaken(answer, &LeagueModel::ClientRequest_OwnerLeagueData);
        // Checked when the answer arrives and not when the request is sent, because the player may
        // have left the alliance in between.
        if (!LeagueModel::LeaguePlayer()) return;
        ReadMembers(answer->user_list());
        LeagueModel::Event_KickoutPlayer();
    });
}

bool LeagueMembership::RequestingKickoutPlayer() {
    return kick.IsWaiting();
}

void LeagueMembership::UpdateLeagueBaseData(const GameProto::Alliance_base_data& base) {
    // Creates a new object instead of changing the old one, so anyone still holding the earlier
    // pointer keeps the earlier values. It raises no event.
    if (LeagueModel::LeaguePlayer()) LeagueState::baseData = std::make_shared<LeagueBaseData>(base);
}

void LeagueMembership::ModifyLeagueInfo(const GameProto::Alliance_base_data& base) {
    if (!LeagueModel::LeaguePlayer()) return;
    UpdateLeagueBaseData(base);
    // Each member carries a copy of the alliance's icon, which `LeaguePlayerItem::Show` draws.
    // Without this loop the rows would keep the old badge.
    for (LeaguePlayerData& member : LeagueModel::MemberList()) member.leagueIcon = LeagueModel::BaseData()->Icon;
    LeagueModel::Event_ModifyLeagueSuccess();
}

// --- choices in the forms for founding and editing an alliance

void LeagueMembership::SelectIcon(int index, bool selected) {
    // Changes this entry only. To move the mark from one icon to another, the caller must also
    // clear the previous one.
    if (auto* choice = At(LeagueModel::IconList(), index)) choice->IsSelected = selected;
}

void LeagueMembership::SelectCondition(int index, bool selected) {
    if (auto* choice = At(LeagueModel::ConditionList(), index)) choice->IsSelected = selected;
}

// Marks the choice as well as copying it; the version for the editing form below only copies.
void LeagueMembership::ModifyCreateLeaguePanelCondition(int index) {
    SelectCondition(index, true);
    CopyCondition(index, LeagueModel::CreateLeaguePanelData);
}

void LeagueMembership::ModifyEditLeaguePanelCondition(int index) {
    CopyCondition(index, LeagueModel::EditLeaguePanelData);
}

int LeagueMembership::GetConditionIndex(GameProto::Condition_type type, int value) {
    const auto& choices = LeagueModel::ConditionList();
    const auto found = std::ranges::find_if(
        choices, [&](const auto& choice) { return choice.ConditionType == type && choice.ConditionValue == value; });
    // Index 0 can mean either the first choice or no match, and the caller cannot tell which.
    return found == choices.end() ? 0 : static_cast<int>(found - choices.begin());
}

std::string LeagueMembership::DescribeCondition(const LeagueBaseData& league) {
    // Because `GetConditionIndex` falls back to 0, a condition that is not offered gets the first
    // choice's description. The text is empty for lack of a choice only if the list itself is
    // empty.
    const auto* choice =
        At(LeagueModel::ConditionList(), GetConditionIndex(league.ConditionType, league.ConditionValue));
    return choice ? choice->Describe : "";
}

// --- sorting the members

void LeagueMembership::SortingMemberList(SortTag tag) {
    SortMembers(LeagueModel::MemberList(), tag);
}

void LeagueMembership::SortMembers(LeaguePlayers& members, SortTag tag) {
    // The sort is stable, so equal members keep their previous order: sorting by trophies and then
    // by level leaves members of the same level ordered by trophies. Each comparison must stay
    // strict, because the sort requires that equal members compare false both ways.
    std::ranges::stable_sort(members, [tag](const LeaguePlayerData& a, const LeaguePlayerData& b) {
        switch (tag) {
            case SortTag::LevelUp:
                return a.Level() < b.Level();
            case SortTag::LevelDown:
                return a.Level() > b.Level();
            case SortTag::CupUp:
                return a.TrophyCount() < b.TrophyCount();
            case SortTag::CupDown:
                return a.TrophyCount() > b.TrophyCount();
            case SortTag::ContributionUp:
                return a.donateValue < b.donateValue;
            case SortTag::ContributionDown:
                return a.donateValue > b.donateValue;
            case SortTag::TimeUp:
                // With offline times 300, 0 and 500, `TimeUp` gives 0, 500, 300 and `TimeDown`
                // gives 300, 500, 0.
                return CompareTime(a.OfflineTime(), b.OfflineTime()) < 0;
            case SortTag::TimeDown:
                return CompareTime(a.OfflineTime(), b.OfflineTime()) > 0;
            default:
                return false;
        }
    });
}

int LeagueMembership::CompareTime(int a, int b) {
    // Must come first: two members who are both online (0 and 0) would otherwise each be placed
    // before the other, which breaks the sort.
    if (a == b) return 0;
    if (a == 0) return -1;
    if (b == 0) return 1;
    return a > b ? -1 : 1;
}
