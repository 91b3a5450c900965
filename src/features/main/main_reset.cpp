#include "core/app/feature_reset.h"

void FeatureReset::Main(ResetMoment) {
    // STUB: forget the player at ResetMoment::SignOut
}
