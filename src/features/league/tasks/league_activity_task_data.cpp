/*
 * Tracks the progress of one task and divides the way to its goal into at most ten thresholds. A
 * new count passes through `SetCurrentCount`, which limits it, reports the change, moves on to the
 * next threshold and finally reports completion. The text and the picture are derived from the
 * table row on each call.
 */
#include "features/league/tasks/league_activity_task_data.h"

#include "config/rows/league_rows.h"
#include "config/rows/map_rows.h"
#include "config/rows/row_values.h"
#include "config/table_data_mgr.h"
#include "core/player/com_util.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/format.h"
#include "engine/draw/picture.h"
#include "features/league/league_view.h"

// Members are initialized in the order of their declaration, so `tableData` must stay declared
// before the two counts that read it.
LeagueActivity_TaskData::LeagueActivity_TaskData(RowPtr<LeagueTaskData> row)
    : tableData(std::move(row)), totalCount(std::max(tableData->count, 0)), rewardPointCount(tableData->obtainPoint) {
    InitializeTipData();
}

LeagueActivity_TaskData::LeagueActivity_TaskData(RowPtr<LeagueTaskData> row, int progress)
    : LeagueActivity_TaskData(std::move(row)) {
    type = LeagueActivity_TaskType::Runing;
    // Assigned directly and not through `SetCurrentCount`, so restoring raises no events and the
    // first threshold stays the current one.
    currentCount = progress;
    isCompleted = progress >= totalCount;
}

void LeagueActivity_TaskData::InitializeTipData() {
    // A goal of 25 gives steps of 2.5 and ten thresholds from 2.5 to 25. A goal of 4 gives steps
    // of 1 and four thresholds.
    const float step = std::max(static_cast<float>(totalCount) / Task_Tip_Limit, 1.0f);
    float threshold = 0;
    for (int tip = 0; tip < std::min(totalCount, Task_Tip_Limit); ++tip) taskTipDic.push_back(threshold += step);
    // Rounding may put the last threshold above `totalCount`. The count could then never reach this threshold.
    if (!taskTipDic.empty()) taskTipDic.back() = static_cast<float>(totalCount);
}

float LeagueActivity_TaskData::CurrentTipNeedValue() const {
    return taskTipDic.empty() ? 0 : taskTipDic[currentTipCcount];
}

void LeagueActivity_TaskData::SetCurrentCount(std::int64_t count) {
    const int before = std::exchange(currentCount, static_cast<int>(std::clamp<std::int64_t>(count, 0, totalCount)));
    // Raised before the threshold moves on, so listeners can still compare the new count with the
    // threshold it was heading for.
    Event_OnChangeTaskCount(*this, currentCount - before);
    const bool hasReachedTip = static_cast<float>(currentCount) >= CurrentTipNeedValue();
    // Moves on by at most one threshold per call and stops at the last one, which keeps the index
    // valid.
    if (hasReachedTip && currentTipCcount + 1 < taskTipDic.size()) ++currentTipCcount;
    if (currentCount < totalCount) return;
    isCompleted = true;
    Event_OnCompleteTask(*this);
}

std::string LeagueActivity_TaskData::TaskDes() const {
    const LeagueTaskData& row = *tableData;
    // A target object takes precedence over a tag, and a row with neither shows its count.
    if (row.tragetIndex != 0) {
        const auto object = TableDataMgr::GetSingleMapObjectData(row.tragetIndex);
        if (!object) return "";
        const std::string& name = L10NMgr::GetText(object->name);
        if (TaskType{row.targetType} == TaskType::Get) return LeagueView::Text(row.describe, name, object->level);
        return LeagueView::Text(row.describe, name);
    }
    if (row.targetTag != 0) return LeagueView::Text(row.describe, L10NMgr::GetText(row.tagText));
    return LeagueView::Text(row.describe, row.count);
}

std::shared_ptr<Picture> LeagueActivity_TaskData::TargetSprite() const {
    if (tableData->tragetIndex != 0) return ComUtil::GetSprite(TextOf(tableData->tragetIndex));
    return ComUtil::GetSprite(tableData->taskIcon);
}
