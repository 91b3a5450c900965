#include "features/festival/monthly_activity_model.h"

int MonthlyActivityModel::GetAcitivtyOverSec() {
    return 0;
}
