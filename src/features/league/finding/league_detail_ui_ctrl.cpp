/*
 * Fills the window from one server response: `OnShow` turns it into records, draws the header and
 * then the sorted rows. The sort event of the columns leads to the same `Sort`, which reorders the
 * stored members and shows them again without asking the server.
 */
#include "features/league/finding/league_detail_ui_ctrl.h"

#include "core/text/l10n_mgr.h"
#include "engine/base/format.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/image.h"
#include "features/league/league_model.h"
#include "features/league/league_records.h"
#include "features/league/league_view.h"
#include "features/league/members/league_membership.h"
#include "features/league/members/league_player_item.h"
#include "protocol/messages.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/windows/ui_base.h"

template class RegisterClass<LeagueDetailUICtrl>;

void LeagueDetailUICtrl::OnCreate() {
    sortColumns->Initialize();
    sortColumns->Event_Sort.Add(this, &LeagueDetailUICtrl::Sort);
    // Binding once is enough: the rows get the address of `leagueData`, and that stays the same
    // when `OnShow` assigns a new value to it.
    rows.Bind(*memberList,
              [this](LeaguePlayerItem& row, const LeaguePlayerData& member) { row.Show(member, &leagueData); });
}

void LeagueDetailUICtrl::OnShow(const std::any& param) {
    UIBase::OnShow(param);
    // The cast throws `std::bad_any_cast` if the window is opened with anything but this response.
    const auto& data = std::any_cast<const GameProto::Alliance_data_response&>(param).data();
    leagueData = LeagueBaseData(data.base_data());
    leagueMembers.clear();
    for (const auto& user : data.user_list()) leagueMembers.emplace_back(user, data.base_data());
    RefreshHeader();
    // Keeps the column that was chosen at an earlier showing. This call also fills the rows, so
    // the records have to be ready by now.
    Sort(currentTag);
    rows.ScrollTo(0);
}

void LeagueDetailUICtrl::RefreshHeader() {
    constexpr int kClosed = 25800002;
    const bool isClosed = leagueData.ConditionType == GameProto::CONDITION_TYPE_FORBID;
    headerBadge->SetPicture(LeagueView::Badge(leagueData.Icon));
    headerName->SetText(leagueData.LeagueName);
    headerMembers->SetText(Format("{0}/{1}", leagueData.MemberCount, leagueData.MemberCeiling()));
    trophyIcon->SetActive(leagueData.ConditionType == GameProto::CONDITION_TYPE_TROPHY);
    conditionDescribe->SetText(isClosed ? L10NMgr::GetText(kClosed) : "");
    conditionText->SetText(LeagueModel::DescribeCondition(leagueData));
    // Hide this label if the alliance is closed, because `conditionDescribe` already says so.
    conditionText->Object().SetActive(!isClosed);
    LeagueView::ShowAnnouncement(*announcementText, leagueData);
}

void LeagueDetailUICtrl::Sort(LeagueMembership::SortTag tag) {
    currentTag = tag;
    // Reorders the vector in place, so it has to come before `rows.Show`.
    LeagueModel::SortMembers(leagueMembers, tag);
    sortColumns->Show(tag, chooseColor, normalColor);
    rows.Show(leagueMembers);
}
