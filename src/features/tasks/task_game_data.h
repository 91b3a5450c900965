#pragma once

#include <map>
#include <memory>
#include <string>

#include "config/row.h"
#include "engine/base/event.h"

class Picture;
struct TaskData;

/// A current task of the player: its row, the progress, and the reward that was drawn for it. The constructors require
/// a `taskId` that has a row.
class TaskGameData : public std::enable_shared_from_this<TaskGameData> {
public:
    static constexpr int Task_Tip_Limit = 5;

    /// Raised each time the count is set. Passes the difference, which may be 0.
    Event<void(TaskGameData&, int)> Event_OnChangeTaskCount;
    Event<void(TaskGameData&)> Event_OnCompleteTask;

    explicit TaskGameData(int taskId);
    /// Creates a task with full progress.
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
    /// True if the task is done and will be replaced by another one.
    bool AwaitsSuccessor() const;
    int RewardID() const { return rewardID; }  ///< 0 if the loot rule gave nothing
    /// The progress that the task window showed last.
    int RecordCount() const { return recordCount; }
    void SetRecordCount(int count) { recordCount = count; }
    bool UseDiamond() const { return useDiamond; }
    void SetUseDiamond(bool isPaid) { useDiamond = isPaid; }

    /// Sets the total from the task's row, or from the board if all of its land has to be cured. Call this when the
    /// board of the task's map is loaded.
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
