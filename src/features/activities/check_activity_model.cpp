#include "features/activities/check_activity_model.h"

void CheckActivityModel::Requset_CheckActivityData() {}

bool CheckActivityModel::IsNovice() {
    return false;
}
bool CheckActivityModel::JudgeCanReceiveNoviceWelfare() {
    return false;
}
