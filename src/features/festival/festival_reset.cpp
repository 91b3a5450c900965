#include "core/app/feature_reset.h"
#include "features/festival/exchange/exchange_activity_model.h"
#include "features/festival/monthly_activity_model.h"

void FeatureReset::Festival(ResetMoment moment) {
    if (moment != ResetMoment::SignOut) return;
    ExchangeActivityModel::Forget();
    MonthlyActivityModel::Forget();
}
