#include "core/app/feature_reset.h"
#include "features/festival/monthly_activity_model.h"

void FeatureReset::Festival(ResetMoment moment) {
    if (moment != ResetMoment::SignOut) return;
    MonthlyActivityModel::Forget();
}
