#include "features/festival/monthly_activity_model.h"

bool MonthlyActivityModel::GetState(MonthlyActivityType) {
    return false;
}

int MonthlyActivityModel::GetAcitivtyOverSec() {
    return 0;
}
