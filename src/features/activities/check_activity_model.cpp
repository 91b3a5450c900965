#include "features/activities/check_activity_model.h"

void CheckActivityModel::Requset_CheckActivityData() {}  // STUB

bool CheckActivityModel::IsNovice() {
    return false;  // STUB
}
bool CheckActivityModel::JudgeCanReceiveNoviceWelfare() {
    return false;  // STUB
}
