#include "core/app/feature_reset.h"
#include "features/plunder/plunder_in_progress_model.h"
#include "features/plunder/world_war_mgr.h"

void FeatureReset::Plunder(ResetMoment moment) {
    if (auto* battle = WorldWarMgr::Instance(); battle && moment == ResetMoment::ConnectionLost) {
        battle->AbnormalDisconnectionInit();
        battle->Recovery();
    }
    if (moment == ResetMoment::Reload) PlunderInProgressModel::RefreshDataOnDropped();
    // STUB: forget the player at ResetMoment::SignOut
}
