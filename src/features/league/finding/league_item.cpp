/*
 * Draws one alliance as a row and passes taps on its three buttons to whoever listens to its
 * events. `Show` stores the record, and the handlers read it at the time of the tap, so
 * `Initialize` connects the buttons once and the row can be reused for other alliances.
 */
#include "features/league/finding/league_item.h"

#include "core/app/global_variable.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/format.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/league/league_model.h"
#include "features/league/league_records.h"
#include "features/league/league_view.h"
#include "protocol/messages.h"

template class RegisterClass<LeagueItem>;

void LeagueItem::Initialize() {
    badgeButton->clicked.Add({this, [this] { Raise(Event_OnAllianceIconClick); }});
    applyButton->clicked.Add({this, [this] { Raise(Event_OnApplyButtonClick); }});
    joinButton->clicked.Add({this, [this] { Raise(Event_OnJoinButtonClick); }});
}

void LeagueItem::Raise(Event<void(const LeagueBaseData&)>& event) {
    // The local pointer keeps the record alive while the listeners run, even if one of them makes
    // this row show something else. An empty row raises nothing.
    if (const LeaguePtr league = data) event(*league);
}

void LeagueItem::Show(const LeaguePtr& league) {
    constexpr int kApply = 26300001, kApplied = 26300007;
    data = league;
    rowSheet->SetActive(data != nullptr);
    if (!data) return;
    badgeImage->SetPicture(LeagueView::Badge(data->Icon));
    nameText->SetText(data->LeagueName);
    memberText->SetText(Format("{0}/{1}", data->MemberCount, data->MemberCeiling()));
    trophyIcon->SetActive(data->ConditionValue > 0);
    conditionText->SetText(LeagueModel::DescribeCondition(*data));

    // At most one of the two buttons is shown: with 50 of 50 members neither is, with 49
    // `NeedApply` decides which.
    const bool refuses =
        data->MemberCount == data->MemberCeiling() || data->ConditionType == GameProto::CONDITION_TYPE_FORBID;
    const bool hasApplied = LeagueModel::HasBeenSent(data->ID);
    refuseMark->SetActive(refuses);
    joinButton->Object().SetActive(!refuses && !data->NeedApply);
    applyButton->Object().SetActive(!refuses && data->NeedApply);
    applyText->SetText(L10NMgr::GetText(hasApplied ? kApplied : kApply));
    // The colour is the only change to the button itself: it stays clickable, and the panel
    // answers a further tap with a toast.
    applyButton->Object().Get<Image>()->SetColor(hasApplied ? GlobalVariable::Button_Disable_Color
                                                            : GlobalVariable::Button_Enable_Color);
}
