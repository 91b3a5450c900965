#include "features/activities/qitianle_model.h"

constinit bool QitianleModel::startStatisticsTime = false;
void QitianleModel::UpdateTaskProGress(Qitianle_TaskType, int, int) {}  // STUB

bool QitianleModel::IsOpen() {
    return false;  // STUB
}

bool QitianleModel::IsShow() {
    return false;  // STUB
}

bool QitianleModel::CanShowTipAnmation() {
    return false;  // STUB
}
constinit Event<void()> QitianleModel::Event_EnteranceCanShow;
constinit Event<void()> QitianleModel::Event_UpdateTaskProgress;
constinit Event<void()> QitianleModel::Event_StageTagetChange;
