// Loads the tasks at a login, and saves them on the device.

#include "config/rows/chapter_rows.h"
#include "config/table_data_mgr.h"
#include "engine/base/debug.h"
#include "engine/base/describe.h"
#include "engine/base/json_if_good.h"
#include "features/tasks/task_game_data.h"
#include "features/tasks/task_model.h"
#include "protocol/messages.h"
#include "storage/database.h"
#include "storage/local_cache.h"
#include "storage/player_profile.h"
#include "storage/result_table.h"

/// A task of a chapter or of the festival, as it is saved in the preferences.
struct LocallySaveTaskData {
    int taskID = 0;
    int taskCount = 0;
    bool isCompleted = false;
    int rewardID = 0;
    int recordCount = 0;
};
// Boost.Describe makes only the fields listed here visible to code that walks the struct by
// reflection, so a new field has to be added here as well.
BOOST_DESCRIBE_STRUCT(LocallySaveTaskData, (), (taskID, taskCount, isCompleted, rewardID, recordCount))

namespace {
constexpr std::string_view kTable = "task_data";

// Text that does not parse as a list of tasks gives an empty list, so a damaged preference costs
// the saved tasks but does not stop the loading.
std::vector<LocallySaveTaskData> ReadTasks(const std::string& text) {
    return FromJsonIfGood<std::vector<LocallySaveTaskData>>(text, "The list of tasks")
        .value_or(std::vector<LocallySaveTaskData>());
}

// Collects the tasks for one of the two saved lists. Tasks of a home level go into neither,
// because SaveTaskData keeps those in the cache table.
std::string WriteTasks(bool ofFestival) {
    std::vector<LocallySaveTaskData> saved;
    for (const auto& [id, task] : TaskModel::AllTaskDic()) {
        const int level = task->TableData()->level;
        // With `ofFestival` false, a festival task compares true != false and is skipped, while a
        // chapter task compares false != false and is kept.
        if (TaskModel::IsHomeLevel(level) || TaskModel::IsFestivalLevel(level) != ofFestival) continue;
        // The values follow the field order of LocallySaveTaskData, which differs from the
        // argument order of TaskGameData: there the completion comes before the count.
        saved.push_back({id, task->CurrentCount(), task->IsCompleted(), task->RewardID(), task->RecordCount()});
    }
    return ToJson(saved);
}
}  // namespace

void TaskModel::LoadGameDataFromServer(const google::protobuf::RepeatedPtrField<GameProto::Task_data>& tasks) {
    Clear();
    for (const GameProto::Task_data& task : tasks) {
        const auto id = static_cast<int>(task.id());
        // Other code here reads `TableData()->level` without a check, so a task without a row must
        // not get into the dictionary.
        if (!TableDataMgr::GetSingleTaskData(id)) {
            Debug::LogErrorFormat("TaskData has no row {0}", id);
            continue;
        }
        BuildTaskGameData(std::make_shared<TaskGameData>(id, task.is_completed(), static_cast<int>(task.finish_count()),
                                                         static_cast<int>(task.reward())));
    }
    // Has to come after the server's tasks: LoadLocalTasks skips an id that is already present, so
    // the server's state wins over the one on the device.
    LoadLocalTasks();
}

void TaskModel::LoadGameDataFromCache() {
    Clear();
    const ResultTable table = LocalCache::LoadTable(kTable);
    for (std::size_t i = 0; i < table.RowCount(); ++i) {
        const auto number = [&](std::string_view column) { return static_cast<int>(table.Integer(i, column)); };
        const auto row = TableDataMgr::GetSingleTaskData(number("taskID"));
        // The table is the source for home levels only. Tasks of other levels come from the
        // preferences through LoadLocalTasks.
        if (!row || !IsHomeLevel(row->level)) continue;
        BuildTaskGameData(std::make_shared<TaskGameData>(row->id, number("isCompleted") == 1, number("currentCount"),
                                                         number("rewardID"), number("recordCount")));
    }
    LoadLocalTasks();
}

void TaskModel::LoadLocalTasks() {
    for (const std::string& text : {PlayerProfile::LoadLevelTask(), PlayerProfile::LoadActivityTask()}) {
        for (const LocallySaveTaskData& saved : ReadTasks(text)) {
            // The chapter list is read before the festival list, and the first entry with an id
            // wins over later ones.
            if (!TableDataMgr::GetSingleTaskData(saved.taskID) || AllTaskDic().contains(saved.taskID)) continue;
            BuildTaskGameData(std::make_shared<TaskGameData>(saved.taskID, saved.isCompleted, saved.taskCount,
                                                             saved.rewardID, saved.recordCount));
        }
    }
}

// Replaces the festival tasks in memory by the saved ones; progress made since the last
// SaveActivityTaskToPlayerProfile is lost. LoadLocalTasks reads the chapter list too, but chapter
// tasks still in memory stay as they are.
void TaskModel::ReloadFestivalTasks() {
    // The ids are gathered first, because erasing an entry inside the loop over the dictionary
    // would invalidate the iterator that the loop stands on.
    std::vector<int> known;
    for (const auto& [id, task] : AllTaskDic()) {
        if (IsFestivalLevel(task->TableData()->level)) known.push_back(id);
    }
    for (const int id : known) AllTaskDic().erase(id);
    LoadLocalTasks();
}

void TaskModel::SaveLevelTaskToPlayerProfile() {
    PlayerProfile::SaveLevelTask(WriteTasks(false));
}

void TaskModel::SaveActivityTaskToPlayerProfile() {
    PlayerProfile::SaveActivityTask(WriteTasks(true));
}

void CacheWriters::SaveTaskData() {
    LocalCache::RewriteTable(kTable, [](Command& write) {
        for (const auto& [id, task] : TaskModel::AllTaskDic()) {
            if (!TaskModel::IsHomeLevel(task->TableData()->level)) continue;
            // These values are told apart by position alone, whereas LoadGameDataFromCache reads
            // them back by column name. Completion is stored as 1 or 0, and the loader takes only
            // 1 as completed.
            write(id, task->CurrentCount(), task->RecordCount(), task->IsCompleted() ? 1 : 0, task->RewardID());
        }
    });
}
