/*
 * Turns the player's actions into progress on the current alliance task and reports it. UpdateTask
 * drops kinds that do not count on the present map and passes the rest to kProgress, which is
 * built with FindTask as its way to find the task. The callback that FindTask returns stores the
 * new count first and then sends the report.
 */
#include "features/league/tasks/league_task_progress.h"

#include "config/rows/league_rows.h"
#include "config/rows/map_rows.h"
#include "config/rows/row_values.h"
#include "config/table_data_mgr.h"
#include "core/app/game_state.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "features/league/league_model.h"
#include "features/league/tasks/league_activity_task_data.h"
#include "features/league/tasks/league_activity_tasks.h"
#include "map/board/map_kind.h"
#include "protocol/messages.h"

namespace {

bool CountsHere(TaskType kind) {
    constexpr std::array kOnEveryMap{TaskType::GetScore, TaskType::Kill, TaskType::AnyChapterPass,
                                     TaskType::PlunderCumulativeDamage, TaskType::PlunderWinCount};
    return MapKind::Current().IsGarden() || std::ranges::count(kOnEveryMap, kind) > 0;
}

// A target id of 1 or more decides alone, and the tag is ignored. A task with neither id nor tag
// matches nothing, and an object without a row matches no tag.
bool IsAbout(const LeagueTaskData& task, int objectId) {
    if (task.tragetIndex >= 1) return objectId == task.tragetIndex;
    if (task.targetTag < 1) return false;
    const auto object = TableDataMgr::GetSingleMapObjectData(objectId);
    return object && std::ranges::count(object->targetTag, task.targetTag) > 0;
}

bool CountsFor(const LeagueTaskData& task, const CountedProgress::Deed& deed) {
    if (!LeagueModel::ActivityTaskIsOpen || !TimerMgr::IsTimerOpen(LeagueModel::ActivityCurTaskTimer)) return false;
    // A deed with id 0 skips the object check, so it counts even for a task with a particular
    // target.
    return deed.kind == task.targetType && (deed.id == 0 || IsAbout(task, deed.id));
}

}  // namespace

void LeagueTaskProgress::UpdateTask(TaskType kind, int id, int count) {
    if (!CountsHere(kind)) return;
    LeagueActivityTasks::kProgress.Count({static_cast<int>(kind), id, count}, kind != TaskType::BossSingleDamage);
}

std::vector<CountedProgress::Goal> LeagueTaskProgress::FindTask(const CountedProgress::Deed* deed) {
    const LeagueTaskPtr& task = LeagueModel::CurTask();
    if (!task || task->isCompleted || (deed && !CountsFor(*task->tableData, *deed))) return {};
    const int before = task->CurrentCount();
    // An attack replaces the progress with its damage, and its report contains the new progress, not the change.
    const bool replaces = TaskType{task->tableData->targetType} == TaskType::BossSingleDamage;
    // At progress 40, an attack of 25 starts from base 0, so the count becomes 25 and 25 is sent.
    // For other kinds a change of 3 gives 43 and sends 3. Without a deed the base stays 40 for
    // both.
    const std::int64_t base = replaces && deed ? 0 : before;
    const auto report = [=](int change) {
        task->SetCurrentCount(base + change);
        RequestServerUpdateTask(replaces ? static_cast<int>(base + change) : change, before);
    };
    return {{{task->tableData->id, 0}, before, report}};
}

void LeagueTaskProgress::RequestServerUpdateTask(int count, int before) {
    Debug::LogFormat("通知服务器，此任务进度增加了 {0}", count);
    auto event = LeagueActivityTasks::EventOfCurTask(GameProto::ACT_TASK_TYPE_UPDATE_PROCESS);
    event.set_add_process(static_cast<std::uint32_t>(count));  // a negative count is sent as its two's complement
    // Emptying the timer makes CountsFor reject later deeds, and the finish event closes the
    // task's dialogs. Both happen before the report is sent, without waiting for the server.
    if (LeagueModel::CurTask()->isCompleted) {
        LeagueModel::ActivityCurTaskTimer = {};
        LeagueModel::Event_CurTaskFinish();
    }
    LeagueActivityTasks::ReportProgress(event, before);
}

void LeagueTaskProgress::HearOfMerge(const Merged&) {
    if (MapKind::Current().IsGarden()) UpdateTask(TaskType::AnyMerge, 1);
}

void LeagueTaskProgress::HearOfHarvest(const MapObject&) {
    if (MapKind::Current().IsGarden()) UpdateTask(TaskType::AnyCollect, 1);
}

void LeagueTaskProgress::HearOfWeather(int propId) {
    UpdateTask(TaskType::WeatherChanged, propId, 1);
}
