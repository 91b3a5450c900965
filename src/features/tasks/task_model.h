#pragma once

#include <memory>
#include <vector>

#include "engine/base/event.h"
#include "engine/base/ordered_map.h"

class TaskGameData;
enum class ChapterEventType : int;
enum class TaskType : int;
struct Merged;

namespace google::protobuf {
template <class Element>
class RepeatedPtrField;
}

namespace GameProto {
class Task_data;
}

/// The current tasks of the home map and the chapters, up to three for each map. The tasks of the home map are stored
/// on the server, all others on the device. The server also records which festival tasks are complete.
class TaskModel {
public:
    using TaskPtr = std::shared_ptr<TaskGameData>;

    static constinit Event<void(TaskGameData&)> Event_OneTaskCompleted;
    /// raised when a task is replaced; passes the new one
    static constinit Event<void(TaskGameData&)> Event_OneTaskRefresh;
    static constinit Event<void(TaskGameData&)> Event_TaskCountChanged;
    /// raised when the task list of a map is ready, even if it is empty
    static constinit Event<void()> Event_TaskInitializeOver;

    static void BindEvent();  ///< call this once, when the application starts
    static void Clear();

    // --- loading and saving
    static void LoadGameDataFromServer(const google::protobuf::RepeatedPtrField<GameProto::Task_data>& tasks);
    static void LoadGameDataFromCache();
    static void SaveLevelTaskToPlayerProfile();
    static void SaveActivityTaskToPlayerProfile();
    /// Replaces the festival's tasks by those that the device has saved.
    static void ReloadFestivalTasks();

    /// Builds `CurrentTaskList` for the current map. Call this after loading a map, before the player can act.
    static void Response_MapLoadFinish();

    // --- events on the board, counted at the end of the frame
    static void RecordOperateWithTaskType(TaskType typeID, int count);
    static void RecordOperateWithTaskTag(TaskType typeID, int itemID, int count);  ///< `count` may be negative
    static void HearOfMerge(const Merged& merge);
    static void Update();

    // --- the run through a chapter (chapter_run.cpp)
    static void Response_LevelGetScore(int oldScore, int newScore, int difference);
    static void Response_LevelEnterQuit(ChapterEventType type);
    /// Empties `CurrentTaskList`. The progress of its tasks is kept, or deleted if the run cannot be continued.
    static void EndRun(bool keepsProgress);

    /// Returns the tasks of the current map, in the order of their cards in the task window.
    static const std::vector<TaskPtr>& CurrentTaskList();
    /// Returns the current tasks of all maps, by id.
    static OrderedMap<int, TaskPtr>& AllTaskDic();

    /// Completes a task for gems. The caller must have checked that the player can pay.
    static void CompleteTaskWithDiamond(TaskGameData& task);
    /// Replaces a completed task and returns the new one. Returns null if there is no next task.
    static TaskPtr RefreshTheTask(TaskGameData& old);
    static TaskPtr RefreshTask(TaskGameData& old, bool isSend);
    /// Advances the task to its next progress tip. Call this once for each tip that is shown.
    static void RecordTaskProgressCount(int taskId);
    static void RefreshRecordCount(TaskGameData& task);
    static void SetTaskInitTotalCount(TaskGameData& task);

    static constinit inline Event<int()> Event_StarsOfChapters;  ///< asks how many stars all chapters give
    static int TaskTotalStarCount();  ///< number of stars that all tasks of the home map give
    static int ChapterGetStarCount();
    static int BaseCampStarCount();

    // --- meaning of `TaskData::level`
    static constexpr bool IsHomeLevel(int level) { return level == 0; }
    static constexpr bool IsFestivalLevel(int level) { return level >= 10'000 && level <= 19'999; }

private:
    /// Connects the task's events to the model, and adds the task to `AllTaskDic`.
    static TaskPtr BuildTaskGameData(TaskPtr task);
    static void LoadLocalTasks();

    static void ListHomeTasks();
    static void List(int taskId);
    static void Response_OnTaskCountChanged(TaskGameData& task, int change);
    static void Reponse_OnCompleteTask(TaskGameData& task);
};
