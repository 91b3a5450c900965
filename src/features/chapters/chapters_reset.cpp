#include "core/app/feature_reset.h"

void FeatureReset::Chapters(ResetMoment) {
    // STUB: forget the player at ResetMoment::SignOut
}
