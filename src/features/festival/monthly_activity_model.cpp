#include "features/festival/monthly_activity_model.h"

void MonthlyActivityModel::LoadGameDataFromServer() {}

bool MonthlyActivityModel::GetState(MonthlyActivityType) {
    return false;
}

int MonthlyActivityModel::GetAcitivtyOverSec() {
    return 0;
}

void MonthlyActivityModel::ServerReplyActivityIsOver(int, const Reply&, bool) {}
void MonthlyActivityModel::ActivityA_And_B_StageRewardCallback(int, const Reply&, bool) {}

bool MonthlyActivityModel::HaveActivityIsOpen() {
    return false;
}

void MonthlyActivityModel::AgainRequestServerGameData() {}
constinit InteractingStatus MonthlyActivityModel::CurrentStatus = InteractingStatus::RequestingOpenData;
