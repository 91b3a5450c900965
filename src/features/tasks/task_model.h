#pragma once

#include "engine/base/event.h"
#include "protocol/forward.h"

struct TaskGameData;

enum class TaskType : int;

namespace google::protobuf {
template <class Element>
class RepeatedPtrField;
}

/// The tasks of the home map.
class TaskModel {
public:
    static void LoadGameDataFromServer(const google::protobuf::RepeatedPtrField<GameProto::Task_data>& tasks);

    static void BindEvent();  ///< once, when the application starts
    static int TaskTotalStarCount();

    static void Update();  ///< works off what was recorded in this frame
    static void RecordOperateWithTaskType(TaskType typeID, int count);
    static void RecordOperateWithTaskTag(TaskType typeID, int itemID, int count);  ///< the count may be negative

    static constinit inline Event<void(const TaskGameData&)> Event_OneTaskRefresh;
    static constinit inline Event<void(const TaskGameData&)> Event_OneTaskCompleted;
};
