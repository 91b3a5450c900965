#include "core/app/feature_reset.h"

void FeatureReset::Shop(ResetMoment) {
    // STUB: forget the player at ResetMoment::SignOut
}
