#include "features/activities/qitianle_model.h"

constinit bool QitianleModel::startStatisticsTime = false;
void QitianleModel::UpdateTaskProGress(Qitianle_TaskType, int, int) {}
