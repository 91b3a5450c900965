/*
 * On sign-out, forgets the activity's data and sets the progress back to no cleared levels.
 */
#include "core/app/feature_reset.h"
#include "features/hit_brick/hit_brick_activity_ui_model.h"
#include "features/hit_brick/hit_brick_game_model.h"

void FeatureReset::HitBrick(ResetMoment moment) {
    if (moment != ResetMoment::SignOut) return;
    HitBrickActivityUIModel::Forget();
    HitBrickGameModel::GameInitForServer(0, 0);
}
