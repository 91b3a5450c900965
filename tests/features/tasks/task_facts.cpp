#include "config/rows/chapter_rows.h"
#include "config/rows/row_values.h"
#include "engine/base/format.h"
#include "features/plunder/plunder_initial_prompt_ui_model.h"
#include "features/tasks/task_game_data.h"
#include "features/tasks/task_model.h"
#include "game/kept.h"

/// The tasks that count cured land, or the others.
static void Read(Facts& facts, bool ofLand) {
    for (const auto& task : TaskModel::CurrentTaskList()) {
        const bool isOfLand = static_cast<TaskType>(task->TableData()->targetType) == TaskType::HavePurifiedTerrain;
        if (isOfLand != ofLand) continue;
        if (isOfLand && !PlunderInitialPromptUIModel::pointList.empty()) continue;  // a load darkens what was raided
        facts[Format("task {0}", task->Id())] =
            Format("count {0}, done {1}, reward {2}", task->CurrentCount(), task->IsCompleted(), task->RewardID());
    }
}

static const Kept tasks{Kept::OnMap, [](Facts& facts) { Read(facts, false); }};
static const Kept tasksOfLand{Kept::Cured, [](Facts& facts) { Read(facts, true); }};
