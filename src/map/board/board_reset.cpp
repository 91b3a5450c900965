/*
 * Drops the touch gesture when the connection is lost, and clears the board's leftovers only at
 * sign-out.
 */
#include "core/app/feature_reset.h"
#include "map/board/map_mgr.h"
#include "map/touch/scene_object_gesture_mgr.h"

void FeatureReset::Board(ResetMoment moment) {
    if (moment == ResetMoment::ConnectionLost) SceneObjectGestureMgr::LetGo();
    if (moment != ResetMoment::SignOut) return;
    MapMgr::SetCostDiamondTotal(0);
    MapMgr::EvolutionaryHandHide();
}
