#include "core/app/feature_reset.h"
#include "features/league/boss/league_boss_panel.h"
#include "features/league/league_boss_ready_model.h"
#include "features/league/league_boss_ui_model.h"
#include "features/league/league_model.h"
#include "features/league/league_shop_model.h"
#include "features/league/rankings/alliance_damage_ranking_model.h"
#include "features/league/single_contribution_ranking_model.h"
#include "ui/windows/ui_mgr.h"

namespace {

void CloseWindows() {
    for (const char* window : {"LeagueBossUI", "LeagueUI", "LeagueDetailUI", "LeagueActivityTaskReceiveUI",
                               "LeagueActivityTaskRuningUI", "LeagueActivityTaskCancelUI"}) {
        if (UIMgr::IsOpen(window)) UIMgr::HideUI(window);
    }
}

}  // namespace

void FeatureReset::League(ResetMoment moment) {
    if (moment == ResetMoment::Reload || moment == ResetMoment::RollBack) CloseWindows();
    if (moment != ResetMoment::SignOut) return;
    LeagueModel::Forget();
    LeagueShopModel::Forget();
    LeagueBossUIModel::Forget();
    LeagueBossReadyModel::Forget();
    LeagueBossPanel::playAnimation = false;
    AllianceDamageRankingModel::Forget();
    SingleContributionRankingModel::isShowUI = false;
}
