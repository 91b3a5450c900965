#include "core/app/feature_reset.h"
#include "map/board/map_mgr.h"

void FeatureReset::Board(ResetMoment moment) {
    if (moment == ResetMoment::SignOut) {
        MapMgr::SetCostDiamondTotal(0);
        MapMgr::EvolutionaryHandHide();
    }
}
