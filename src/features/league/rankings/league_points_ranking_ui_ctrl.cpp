/*
 * Shows the ranking of alliances by points, the table of prizes and a pinned row for the player's
 * own alliance. The rows come from the model's static list, which must be filled before the window
 * is shown. The pinned row uses the same class as the list rows, and its visibility is worked out
 * on showing and again on each scroll event.
 */
#include "features/league/rankings/league_points_ranking_ui_ctrl.h"

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "account/web/text_filter.h"
#include "config/rows/league_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/text/l10n_mgr.h"
#include "engine/assets/style.h"
#include "engine/base/format.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/league/league_view.h"
#include "features/league/rankings/league_points_ranking_model.h"
#include "ui/lists/copies.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/rewards/reward_row.h"
#include "ui/windows/ui_base.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<LeaguePointsRankingItem>;
template class RegisterClass<LeaguePointsRankingRewardItem>;
template class RegisterClass<LeaguePointsRankingUICtrl>;
template class RegisterClass<LeaguePointsRankingHelpUICtrl>;

using PointsRanking = LeaguePointsRankingModel;

void LeaguePointsRankingItem::Show(const LeaguePointsRankingData& data) {
    constexpr int kUnranked = 33000083;
    // The spacer keeps its slot in the list, but its contents are hidden.
    rowSheet->SetActive(data.id != LeaguePointsRankingData::kSpacer);
    LeagueView::ShowPlace(*medalImage, *placeText, data.ranking);
    // Has to follow ShowPlace, so that this text replaces whatever was set for place 0.
    if (data.ranking == 0) placeText->SetText(L10NMgr::GetText(kUnranked));

    const int change = data.rankingChange;
    const Color color = GlobalVariable::ColorOfChange(change, false);
    unchangedMark->SetActive(change == 0);
    arrowImage->Object().SetActive(change != 0);
    // One arrow picture serves both directions: a scale of -1 in y turns it upside down for lost
    // places.
    arrowImage->Object().SetLocalScale({1, change < 0 ? -1.0f : 1.0f, 1});
    arrowImage->SetColor(color);
    changeText->Object().SetActive(change != 0);
    // Only a gain needs a sign added: 3 becomes "+3", while -2 already has its minus.
    changeText->SetText(change > 0 ? Format("+{0}", change) : TextOf(change));
    changeText->SetColor(color);

    // This also holds for an unranked own alliance: mineIndex is -1, so -1 + 1 = 0 equals the
    // `ranking` of 0 in mineData.
    const bool isOwn = data.ranking == PointsRanking::mineIndex + 1;
    ownMark->SetActive(isOwn);
    badgeImage->SetPicture(LeagueView::Badge(data.iconId));
    nameText->SetText(TextFilter::FilterBlockWords(data.name, true));
    scoreText->SetText(TextOf(data.totalScore));
    scoreText->SetColor(isOwn ? PointsRanking::myselfColor : PointsRanking::othersColor);
    nameText->SetColor(isOwn ? PointsRanking::myselfColor : StyleSheet::GetColor("ink"));
}

void LeaguePointsRankingRewardItem::Show(const RowPtr<LeagueLeaderboardRewardData>& row) {
    prizeText->SetText(L10NMgr::GetText(row->rewardRank));
    rangeText->SetText(L10NMgr::GetText(row->rangeText));
    rewards->ShowPairs(row->ItemList);
}

void LeaguePointsRankingUICtrl::OnCreate() {
    leagues.Bind(*rankingList);
    rankingList->Event_OnScrolling.Add(this, &LeaguePointsRankingUICtrl::RefreshPinnedRow);
    helpButton->clicked.Add([] { UIMgr::ShowUI("LeaguePointsRankingHelpUI"); });
}

void LeaguePointsRankingUICtrl::OnShow() {
    UIBase::OnShow();
    TDGAModel::UserDefineEvent(SelfEvent::LeagueTask_Click_Check_LeagueRanking, "");
    leagues.Show(PointsRanking::leaguePointsRankingDataList);
    leagues.ScrollTo(0);
    const auto prizes = TableDataMgr::GetAllLeagueLeaderboardRewardDatas();
    const auto rows = ShowCopies(*prizeRow, prizes.size());
    // Row i takes prize i; ShowCopies was asked for as many rows as there are prizes.
    for (std::size_t i = 0; i < rows.size(); ++i) rows[i]->Show(prizes[i]);
    pinnedRow->Show(PointsRanking::mineData());
    // Called here as well because the pinned row must be right before the player scrolls.
    RefreshPinnedRow();
}

// Shows the pinned row if the own alliance is unranked or the list has no item for it at present.
// The unranked case is tested first, so GetItem is not called with -1.
void LeaguePointsRankingUICtrl::RefreshPinnedRow() {
    pinnedRow->Object().SetActive(!PointsRanking::isHaveMyself() || !rankingList->GetItem(PointsRanking::mineIndex));
}

void LeaguePointsRankingHelpUICtrl::OnShow() {
    UIBase::OnShow();
    TDGAModel::UserDefineEvent(SelfEvent::LeagueTask_Click_Check_LeagueScoreRankingMessage, "");
}
