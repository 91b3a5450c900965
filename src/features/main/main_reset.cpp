/*
 * Clears the settings on sign-out; other reset moments leave them alone.
 */
#include "core/app/feature_reset.h"
#include "features/main/setting_model.h"

void FeatureReset::Main(ResetMoment moment) {
    if (moment == ResetMoment::SignOut) SettingModel::Clear();
}
