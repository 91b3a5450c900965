#include "core/app/feature_reset.h"

void FeatureReset::Festival(ResetMoment) {
    // STUB: forget the player at ResetMoment::SignOut
}
