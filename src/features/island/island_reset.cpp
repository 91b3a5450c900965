/*
 * Maps each moment of a reset to the island's own cleanup; rolling back and signing out both
 * forget the island.
 */
#include "core/app/feature_reset.h"
#include "features/island/ms_model.h"
#include "map/fly_icons/ms_tip_fly_mgr.h"

void FeatureReset::Island(ResetMoment moment) {
    if (moment == ResetMoment::ConnectionLost) MSModel::OnConnectionLost();
    if (moment == ResetMoment::Reload) MSTipFlyMgr::ClearAllTipFly();
    if (moment == ResetMoment::RollBack || moment == ResetMoment::SignOut) MSModel::ForgetIsland();
}
