#include "engine/base/format.h"
#include "features/tasks/task_game_data.h"
#include "features/tasks/task_model.h"
#include "game/kept.h"

static void Read(Facts& facts) {
    for (const auto& task : TaskModel::CurrentTaskList()) {
        facts[Format("task {0}", task->Id())] =
            Format("count {0}, done {1}, reward {2}", task->CurrentCount(), task->IsCompleted(), task->RewardID());
    }
}

static const Kept tasks{&Read};
