/*
 * Answers task calls without keeping any state: the handlers have empty bodies, and the star total
 * is 0.
 */
#include "map/panels/task_model.h"

void TaskModel::LoadGameDataFromServer(const google::protobuf::RepeatedPtrField<GameProto::Task_data>&) {}

int TaskModel::TaskTotalStarCount() {
    return 0;
}

void TaskModel::BindEvent() {}

void TaskModel::Update() {}

void TaskModel::RecordOperateWithTaskType(TaskType, int) {}

void TaskModel::RecordOperateWithTaskTag(TaskType, int, int) {}
