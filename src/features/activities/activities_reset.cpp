#include "core/app/feature_reset.h"

void FeatureReset::Activities(ResetMoment) {
    // STUB: forget the player at ResetMoment::SignOut
}
