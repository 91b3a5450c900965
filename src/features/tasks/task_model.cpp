#include "features/tasks/task_model.h"

void TaskModel::LoadGameDataFromServer(const google::protobuf::RepeatedPtrField<GameProto::Task_data>&) {}  // STUB

int TaskModel::TaskTotalStarCount() {
    return 0;  // STUB
}

void TaskModel::BindEvent() {}  // STUB

void TaskModel::Update() {}  // STUB

void TaskModel::RecordOperateWithTaskType(TaskType, int) {}  // STUB

void TaskModel::RecordOperateWithTaskTag(TaskType, int, int) {}  // STUB
