#include "core/app/feature_reset.h"
#include "map/touch/scene_object_gesture_mgr.h"

void FeatureReset::Board(ResetMoment moment) {
    if (moment == ResetMoment::ConnectionLost) SceneObjectGestureMgr::LetGo();
}
