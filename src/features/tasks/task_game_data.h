#pragma once

#include <map>
#include <memory>
#include <string>

#include "config/row.h"
#include "engine/base/event.h"

class Picture;
struct TaskData;

/// A current task of the player: its table row, progress and reward. The constructors require a `taskId` that exists in
/// the task table.
class TaskGameData : public std::enable_shared_from_this<TaskGameData> {
public:
    static constexpr int Task_Tip_Limit = 5;

    /// Raised by `SetCurrentCount`, even if the count stays the same. Passes how much the count has changed.
    Event<void(TaskGameData&, int)> Event_OnChangeTaskCount;
    Event<void(TaskGameData&)> Event_OnCompleteTask;

    explicit TaskGameData(int taskId);
    /// Creates a task with full progress, even if `completed` is false.
    TaskGameData(int taskId, bool completed);
    /// Restores a saved task.
    TaskGameData(int taskId, bool completed, int count, int rewardId, int shownCount = 0);

    const RowPtr<TaskData>& TableData() const { return tableData; }
    int Id() const;
    int TotalCount() const { return totalCount; }
    int CurrentCount() const { return currentCount; }
    /// Limits the count to [0, total]. Reaching the total completes the task.
    void SetCurrentCount(int count);
    bool IsCompleted() const { return isCompleted; }
    /// True if the task is completed and has a next task.
    bool AwaitsSuccessor() const;
    int RewardID() const { return rewardID; }  ///< 0 if the task gives no reward
    /// The progress that the task window showed last.
    int RecordCount() const { return recordCount; }
    void SetRecordCount(int count) { recordCount = count; }
    bool UseDiamond() const { return useDiamond; }
    void SetUseDiamond(bool isPaid) { useDiamond = isPaid; }

    /// Sets the total. Call this after the map is loaded, because some totals depend on the board.
    void InitializeTotalCount();
    void InitializeTipData();
    int CurrentTipCount() const { return currentTipCcount; }
    void SetCurrentTipCount(int index) { currentTipCcount = index; }
    /// Returns the count at which the next tip about progress is due; infinity after the last one.
    float CurrentTipNeedValue() const;

    std::string TaskDes() const;
    std::shared_ptr<Picture> TargetSprite() const;

private:
    RowPtr<TaskData> tableData;
    int currentCount = 0, totalCount = 0, recordCount = 0;
    bool isCompleted = false, useDiamond = false;
    int rewardID = 0;
    int currentTipCcount = 0;
    std::map<int, float> taskTipDic;
};
