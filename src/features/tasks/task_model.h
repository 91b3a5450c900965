#pragma once

#include <memory>
#include <vector>

#include "engine/base/event.h"
#include "engine/base/ordered_map.h"

class TaskGameData;
enum class ChapterEventType : int;
enum class TaskType : int;

namespace google::protobuf {
template <class Element>
class RepeatedPtrField;
}

namespace GameProto {
class Task_data;
}

/// The up to three tasks of the home map, a chapter or a festival chapter, one in each column. Those of the home map
/// belong to the server and hear of every change; the others are kept on the device.
class TaskModel {
public:
    using TaskPtr = std::shared_ptr<TaskGameData>;

    static constinit Event<void(TaskGameData&)> Event_OneTaskCompleted;
    static constinit Event<void(TaskGameData&)> Event_OneTaskRefresh;  ///< with the successor
    static constinit Event<void(TaskGameData&)> Event_TaskCountChanged;
    static constinit Event<void()> Event_TaskInitializeOver;  ///< the list of a map was built, even an empty one

    static void BindEvent();  ///< once, when the application starts
    static void Clear();

    // --- loading and saving
    static void LoadGameDataFromServer(const google::protobuf::RepeatedPtrField<GameProto::Task_data>& tasks);
    static void LoadGameDataFromCache();
    static void SaveLevelTaskToPlayerProfile();
    static void SaveActivityTaskToPlayerProfile();

    /// Builds the list of a map that is complete, before anything happens there: its tasks begin with what they find.
    static void Response_MapLoadFinish();

    // --- what happens on the board; it counts in the next `Update`, at the end of the frame
    static void RecordOperateWithTaskType(TaskType typeID, int count);
    static void RecordOperateWithTaskTag(TaskType typeID, int itemID, int count);  ///< the count may be negative
    static void Update();

    /// The tasks of the map that is shown, by column.
    static const std::vector<TaskPtr>& CurrentTaskList();
    /// By id; also those of maps that are not shown.
    static OrderedMap<int, TaskPtr>& AllTaskDic();

    /// The caller has checked that the player can pay.
    static void CompleteTaskWithDiamond(TaskGameData& task);
    /// Replaces a completed task by its successor, which may be complete at once. Null at the end of a chain.
    static TaskPtr RefreshTheTask(TaskGameData& old);
    static TaskPtr RefreshTask(TaskGameData& old, bool isSend);
    /// A tip about the task's progress was shown.
    static void RecordTaskProgressCount(int taskId);
    static void RefreshRecordCount(TaskGameData& task);
    static void SetTaskInitTotalCount(TaskGameData& task);

    static int TaskTotalStarCount();  ///< that the home map has to give
    static int ChapterGetStarCount();
    static int BaseCampStarCount();

    // --- `TaskData::level`
    static constexpr bool IsHomeLevel(int level) { return level == 0; }
    static constexpr bool IsFestivalLevel(int level) { return level >= 10'000 && level <= 19'999; }

private:
    /// Lets the model hear of the task's changes, and enters it under its id.
    static TaskPtr BuildTaskGameData(TaskPtr task);
    static void LoadLocalTasks();

    static void ListHomeTasks();
    static void ListChapterTasks();
    static void ListFestivalTasks();
    static void Response_LevelGetScore(int oldScore, int newScore, int difference);
    static void Response_LevelEnterQuit(ChapterEventType type);
    static void Response_OnTaskCountChanged(TaskGameData& task, int change);
    static void Reponse_OnCompleteTask(TaskGameData& task);
};
