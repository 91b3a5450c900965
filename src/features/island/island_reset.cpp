#include "core/app/feature_reset.h"
#include "features/island/ms_model.h"

void FeatureReset::Island(ResetMoment moment) {
    if (moment == ResetMoment::ConnectionLost) MSModel::Initializing = false;
    if (moment == ResetMoment::RollBack || moment == ResetMoment::SignOut) MSModel::Initialized = false;
    // STUB: forget the player at ResetMoment::SignOut
}
