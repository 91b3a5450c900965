#include "map/panels/task_model.h"

int TaskModel::TaskTotalStarCount() {
    return 0;
}

void TaskModel::BindEvent() {}
