#include "core/app/feature_reset.h"

void FeatureReset::Social(ResetMoment) {
    // STUB: forget the player at ResetMoment::SignOut
}
