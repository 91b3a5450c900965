/*
 * Keeps the state of one task: its progress, completion, reward and the thresholds for progress
 * tips. The constructors read the table row and settle the reward, and InitializeTotalCount then
 * works out the real total and the thresholds. SetCurrentCount moves the progress and reports it
 * through events.
 */
#include "features/tasks/task_game_data.h"

#include <algorithm>
#include <limits>

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/chapter_rows.h"
#include "config/rows/loot_rows.h"
#include "config/rows/map_rows.h"
#include "config/rows/row_values.h"
#include "config/table_data_mgr.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/format.h"
#include "map/board/map_mgr.h"

// Returns 0 if the row has no reward or the draw gives nothing.
static int DrawReward(const TaskData& row) {
    const auto drawn = row.reward ? row.reward->GetOutputResult() : nullptr;
    return drawn ? drawn->id : 0;
}

// The id must exist in the table, because the row is read at once. Members are initialised in the
// order of their declaration, so `tableData` has to be declared before the ones that use it.
TaskGameData::TaskGameData(int taskId)
    : tableData(TableDataMgr::GetSingleTaskData(taskId)),
      totalCount(tableData->count),
      rewardID(DrawReward(*tableData)) {}

TaskGameData::TaskGameData(int taskId, bool completed) : TaskGameData(taskId) {
    // Comes first, because the total may depend on the map, and the progress is then set to that
    // total.
    InitializeTotalCount();
    currentCount = totalCount;
    isCompleted = completed;
}

// Restores a task from saved values. A negative count becomes 0, and a reward id that is no longer
// in the table is replaced by a new draw.
TaskGameData::TaskGameData(int taskId, bool completed, int count, int rewardId, int shownCount)
    : tableData(TableDataMgr::GetSingleTaskData(taskId)),
      currentCount(std::max(count, 0)),
      totalCount(tableData->count),
      recordCount(shownCount),
      isCompleted(completed),
      rewardID(TableDataMgr::GetSingleMapObjectData(rewardId) ? rewardId : DrawReward(*tableData)) {}

int TaskGameData::Id() const {
    return tableData->id;
}

bool TaskGameData::AwaitsSuccessor() const {
    return isCompleted && tableData->nextTask != 0;
}

void TaskGameData::SetCurrentCount(int count) {
    // With a total of 5 and a progress of 3, a count of 7 is cut to 5 and reported as a change of
    // 2. A lower count is allowed and gives a negative change.
    const int before = std::exchange(currentCount, std::max(std::min(count, totalCount), 0));
    Event_OnChangeTaskCount(*this, currentCount - before);
    if (currentCount < totalCount) return;
    // Set before the event, so listeners already see the task as completed.
    isCompleted = true;
    Event_OnCompleteTask(*this);
}

void TaskGameData::InitializeTotalCount() {
    const bool isWholeMap = static_cast<TaskType>(tableData->targetType) == TaskType::PurifyAllTerrain;
    totalCount = isWholeMap ? MapMgr::EffectiveBlocksCount() : tableData->count;
    // A smaller total also pulls the progress down, and it must be settled before the thresholds
    // are compared with it.
    currentCount = std::min(currentCount, std::max(totalCount, 0));
    InitializeTipData();
}

void TaskGameData::InitializeTipData() {
    taskTipDic.clear();
    const int tips = std::min(totalCount, Task_Tip_Limit);
    float threshold = 0;
    for (int tip = 0; tip < tips; ++tip) {
        // Spreads the tips evenly: a total of 10 with 4 tips gives 2.5, 5, 7.5 and 10. At a
        // progress of 5, the next tip is the one at 7.5, because the threshold must be above the
        // progress. A total of 0 skips the loop and so the division.
        threshold += static_cast<float>(totalCount) / static_cast<float>(tips);
        taskTipDic[tip] = threshold;
    }
    const auto next = std::ranges::find_if(
        taskTipDic, [&](const auto& tip) { return tip.second > static_cast<float>(currentCount); });
    if (next != taskTipDic.end()) currentTipCcount = next->first;
}

float TaskGameData::CurrentTipNeedValue() const {
    const auto tip = taskTipDic.find(currentTipCcount);
    return tip == taskTipDic.end() ? std::numeric_limits<float>::infinity() : tip->second;
}

std::string TaskGameData::TaskDes() const {
    const TaskData& row = *tableData;
    const std::string& pattern = L10NMgr::GetText(row.describe);
    // A target object takes precedence over a tag, and the plain count comes last. Tasks of type
    // Get also pass the object's level to the pattern.
    if (const auto target = TableDataMgr::GetSingleMapObjectData(row.tragetIndex)) {
        const std::string& name = L10NMgr::GetText(target->name);
        if (static_cast<TaskType>(row.targetType) == TaskType::Get) return Format(pattern, name, target->level);
        return Format(pattern, name);
    }
    if (row.targetTag != 0) return Format(pattern, L10NMgr::GetText(row.tagText));
    return Format(pattern, row.count);
}

std::shared_ptr<Picture> TaskGameData::TargetSprite() const {
    if (tableData->tragetIndex != 0) return UISpriteAtlasMgr::LoadSprite(TextOf(tableData->tragetIndex), "");
    return UISpriteAtlasMgr::LoadSprite(tableData->taskIcon, "");
}
