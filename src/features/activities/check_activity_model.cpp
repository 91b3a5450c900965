#include "features/activities/check_activity_model.h"

bool CheckActivityModel::IsNovice() {
    return false;
}
bool CheckActivityModel::JudgeCanReceiveNoviceWelfare() {
    return false;
}
