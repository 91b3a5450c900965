#include "core/app/feature_reset.h"

void FeatureReset::Tasks(ResetMoment) {
    // STUB: forget the player at ResetMoment::SignOut
}
