#include "config/rows/chapter_rows.h"
#include "config/rows/row_values.h"
#include "engine/base/format.h"
#include "features/plunder/plunder_initial_prompt_ui_model.h"
#include "features/tasks/task_game_data.h"
#include "features/tasks/task_model.h"
#include "game/kept.h"

/// True if the task counts cured land, or objects on it.
static bool IsFoundOnBoard(const TaskGameData& task) {
    const auto type = static_cast<TaskType>(task.TableData()->targetType);
    return type == TaskType::HavePurifiedTerrain || type == TaskType::Have;
}

static void Read(Facts& facts) {
    for (const auto& task : TaskModel::CurrentTaskList()) {
        std::string& fact = facts[Format("task {0}", task->Id())];
        // Leave out the count until the player has cured all land that raids have darkened. The land is only darkened
        // when the map loads, so a restart may change the count.
        if (IsFoundOnBoard(*task) && !PlunderInitialPromptUIModel::pointList.empty()) continue;
        fact = Format("count {0}, done {1}, reward {2}", task->CurrentCount(), task->IsCompleted(), task->RewardID());
    }
}

/// `Cured`, so that tasks are not compared while land is being cured: some of them count cured land or the objects on
/// it.
static const Kept tasks{Kept::Cured, &Read};
