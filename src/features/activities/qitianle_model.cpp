#include "features/activities/qitianle_model.h"

constinit bool QitianleModel::startStatisticsTime = false;
void QitianleModel::UpdateTaskProGress(Qitianle_TaskType, int, int) {}

bool QitianleModel::IsOpen() {
    return false;
}

bool QitianleModel::IsShow() {
    return false;
}

bool QitianleModel::CanShowTipAnmation() {
    return false;
}
constinit Event<void()> QitianleModel::Event_EnteranceCanShow;
constinit Event<void()> QitianleModel::Event_UpdateTaskProgress;
constinit Event<void()> QitianleModel::Event_StageTagetChange;
