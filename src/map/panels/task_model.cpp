#include "map/panels/task_model.h"

int TaskModel::TaskTotalStarCount() {
    return 0;
}

void TaskModel::BindEvent() {}

void TaskModel::Update() {}

void TaskModel::RecordOperateWithTaskType(TaskType, int) {}

void TaskModel::RecordOperateWithTaskTag(TaskType, int, int) {}
