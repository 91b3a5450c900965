#include "features/festival/monthly_activity_model.h"

void MonthlyActivityModel::LoadGameDataFromServer() {}  // STUB

bool MonthlyActivityModel::GetState(MonthlyActivityType) {
    return false;  // STUB
}

int MonthlyActivityModel::GetAcitivtyOverSec() {
    return 0;  // STUB
}

void MonthlyActivityModel::ServerReplyActivityIsOver(int, const Reply&, bool) {}            // STUB
void MonthlyActivityModel::ActivityA_And_B_StageRewardCallback(int, const Reply&, bool) {}  // STUB

bool MonthlyActivityModel::HaveActivityIsOpen() {
    return false;  // STUB
}

void MonthlyActivityModel::AgainRequestServerGameData() {}  // STUB
constinit InteractingStatus MonthlyActivityModel::CurrentStatus = InteractingStatus::RequestingOpenData;

std::map<MonthlyActivityType, MonthlyActivityBaseData>& MonthlyActivityModel::allMonthActivityDic() {
    static std::map<MonthlyActivityType, MonthlyActivityBaseData> schedules;
    return schedules;
}
