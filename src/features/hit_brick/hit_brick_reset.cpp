#include "core/app/feature_reset.h"

void FeatureReset::HitBrick(ResetMoment) {
    // STUB: forget the player at ResetMoment::SignOut
}
