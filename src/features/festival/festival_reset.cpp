#include "core/app/feature_reset.h"
#include "features/festival/happiness/happy_forward_model.h"
#include "features/festival/monthly_activity_model.h"

void FeatureReset::Festival(ResetMoment moment) {
    if (moment != ResetMoment::SignOut) return;
    HappyForwardModel::Forget();
    // Hides the buttons of all festivals on the main screen.
    MonthlyActivityModel::Event_MonthlyActivityStatueChange(MonthlyActivityType::MaojorFestival, false);
}
