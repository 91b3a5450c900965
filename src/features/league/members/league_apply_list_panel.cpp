/*
 * Lists the players who want to join and sends the decision about them to the server. A click
 * leads to `Agree` or `Refuse`, which note the id in `interacting` and ask; the answer frees the
 * id, goes into `LeagueModel` and redraws the list. The rows are filled from
 * `LeagueModel::ApplyList`, so changes made elsewhere show up through `Event_RefreshApplyList`.
 */
#include "features/league/members/league_apply_list_panel.h"

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "account/web/text_filter.h"
#include "core/player/com_util.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "features/league/league_model.h"
#include "features/league/league_records.h"
#include "features/league/league_view.h"
#include "features/player/avatars/avatar_component.h"
#include "net/requests/overtaken.h"
#include "net/requests/request.h"
#include "protocol/messages.h"
#include "ui/dialogs/tip_info_ui_ctrl.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/notices/toast.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<LeagueApplyItem>;
template class RegisterClass<LeagueApplyListPanel>;

namespace {
// Takes the place of a user id in `Refuse` and in `interacting`. A waiting refusal of everybody
// thus blocks a second one, but not decisions about single applicants.
constexpr int kEverybody = -1;
}

void LeagueApplyItem::Show(const LeaguePlayerData& data) {
    avatar->ShowAvatar(data.AvatarIcon(), data.AvatarUrl());
    nameText->SetText(TextFilter::FilterBlockWords(data.UserName(), true));
    levelText->SetText(Format("Lv.{0}", data.Level()));
    trophyText->SetText(TextOf(data.TrophyCount()));
}

void LeagueApplyListPanel::Initialize() {
    applicants.OnClick(&LeagueApplyItem::agreeButton, [this](const LeaguePlayerData& each) { Agree(each.UserID()); });
    applicants.OnClick(&LeagueApplyItem::refuseButton, [this](const LeaguePlayerData& each) { Refuse(each.UserID()); });
    applicants.Bind(*applicantList);
    refuseAllButton->clicked.Add(this, &LeagueApplyListPanel::OnRefuseAllButtonClick);
    LeagueModel::Event_RefreshApplyList.Add(this, &LeagueApplyListPanel::RefreshContent);
}

void LeagueApplyListPanel::ShowUI() {
    Appear();
    RefreshContent();
}

void LeagueApplyListPanel::RefreshContent() {
    constexpr int kNobodyWaits = 25700005;
    applicants.Show(LeagueModel::ApplyList());
    noneApply->SetText(Format("{0} {1}", ComUtil::Expression_Warning_1, L10NMgr::GetText(kNobodyWaits)));
}

void LeagueApplyListPanel::Agree(int userId) {
    constexpr int kLeagueIsFull = 25700002, kJoinedAnother = 25700003, kLetIn = 25700011;
    // Checked before the id is noted, because no answer would come to free it again.
    if (std::ssize(LeagueModel::MemberList()) >= LeagueModel::MaxMember()) return ShowToast(kLeagueIsFull);
    // `insert` reports false if the id is already waiting. `Refuse` uses the same set, so an
    // applicant cannot be accepted and refused at the same time by quick clicks.
    if (!interacting.insert(userId).second) return;
    GameProto::Alliance_agree_apply_event event;
    event.set_user_id(static_cast<std::uint32_t>(userId));
    Ask<GameProto::Alliance_agree_apply_response>(
        CmdProto::AllianceCmdAgreeApply, event, [this, userId](const auto& answer) {
            // Comes before the check for failure; otherwise a failed request would leave this
            // applicant blocked.
            interacting.erase(userId);
            if (!answer) return SayIfOvertaken(answer, &LeagueModel::ClientRequest_OwnerLeagueData);
            // The model gets the answer whatever its status is. The status below only selects the
            // toast, and other values show none.
            LeagueModel::AgreeApply(userId, *answer);
            RefreshContent();
            if (answer->status() == GameProto::GAME_COMMON_STATUS_SUCCESS) ShowToast(kLetIn);
            if (answer->status() == GameProto::GAME_COMMON_STATUS_ALREADY_IN_ALLIANCE) ShowToast(kJoinedAnother);
        });
}

void LeagueApplyListPanel::Refuse(int userId) {
    constexpr int kRefused = 25700004;
    if (!interacting.insert(userId).second) return;
    GameProto::Alliance_delete_apply_event event;
    event.set_delete_all_apply(userId == kEverybody);
    // The id is left out when everybody is refused, since -1 would turn into a huge unsigned
    // number.
    if (userId != kEverybody) event.set_user_id(static_cast<std::uint32_t>(userId));
    Ask<GameProto::Alliance_delete_apply_response>(
        CmdProto::AllianceCmdDeleteApply, event, [this, userId](const auto& answer) {
            interacting.erase(userId);
            if (!answer) return SayIfOvertaken(answer, &LeagueModel::ClientRequest_OwnerLeagueData);
            LeagueModel::RefuseApply(*answer);
            RefreshContent();
            // Counts refusals of single applicants. When refusing all falls back to separate
            // requests, each of them counts.
            if (userId != kEverybody) TDGAModel::UserDefineEvent(SelfEvent::LEAGUE_APPLY_REFUSE_COUNT, "");
            ShowToast(kRefused);
        });
}

void LeagueApplyListPanel::OnRefuseAllButtonClick() {
    constexpr int kTitle = 25700008, kContent = 25700009;
    if (LeagueModel::ApplyList().empty()) return;
    std::set<int> listed;
    // Remembers whom the player saw when the question opened. With 11 and 12 listed, a later
    // applicant 13 makes `refuse` send two single requests and leaves 13 waiting. If 12 has gone
    // instead, everyone left was listed and one request is enough.
    for (const LeaguePlayerData& each : LeagueModel::ApplyList()) listed.insert(each.UserID());
    const auto refuse = [this, listed] {
        const auto isListed = [&](const LeaguePlayerData& each) { return listed.contains(each.UserID()); };
        if (std::ranges::all_of(LeagueModel::ApplyList(), isListed)) return Refuse(kEverybody);
        // Somebody has applied while the question was open.
        for (const int userId : listed) Refuse(userId);
    };
    // The callback runs after this method has returned, so `refuse` holds its own copy of the ids.
    // If the window does not open, nobody is refused.
    if (auto* question = UIMgr::ShowUI<TipInfoUICtrl>("TipInforUI"))
        question->SetDetail(L10NMgr::GetText(kTitle), L10NMgr::GetText(kContent), refuse);
}
