#include "core/app/feature_reset.h"
#include "features/tutorial/tutorial_mgr.h"

void FeatureReset::Tutorial(ResetMoment moment) {
    if (moment == ResetMoment::ConnectionLost) TutorialMgr::DisconnectAdjustIndex();
    if (moment == ResetMoment::Reload) TutorialMgr::RestInitValue();
    // STUB: forget the player at ResetMoment::SignOut
}
