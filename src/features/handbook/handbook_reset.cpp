#include "core/app/feature_reset.h"

void FeatureReset::Handbook(ResetMoment) {
    // STUB: forget the player at ResetMoment::SignOut
}
