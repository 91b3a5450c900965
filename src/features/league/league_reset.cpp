/*
 * Clears the alliance feature at the moments that need it. A reload or rollback closes its open
 * windows but keeps the model, while signing out makes the model forget its data and leaves the
 * windows alone.
 */
#include "core/app/feature_reset.h"
#include "features/league/league_model.h"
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
    if (moment == ResetMoment::SignOut) LeagueModel::Forget();
}
