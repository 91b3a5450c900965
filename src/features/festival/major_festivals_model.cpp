#include "features/festival/major_festivals_model.h"

#include "features/festival/monthly_activity_model.h"

bool MajorFestivalsModel::IsActivityOpen() {
    return MonthlyActivityModel::GetState(MonthlyActivityType::MaojorFestival);
}
