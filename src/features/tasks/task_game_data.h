#pragma once

#include <map>
#include <memory>
#include <string>

#include "config/row.h"
#include "engine/base/event.h"

class Picture;
struct TaskData;

/// A task that the player works on: its row, how far he has come, and the reward that was drawn for it. Every id given
/// to a constructor must have a row.
class TaskGameData : public std::enable_shared_from_this<TaskGameData> {
public:
    static constexpr int Task_Tip_Limit = 5;

    /// At each assignment of the count, with the difference, which may be 0.
    Event<void(TaskGameData&, int)> Event_OnChangeTaskCount;
    Event<void(TaskGameData&)> Event_OnCompleteTask;

    explicit TaskGameData(int taskId);
    /// A task that is known to be done.
    TaskGameData(int taskId, bool completed);
    /// A task as it was saved.
    TaskGameData(int taskId, bool completed, int count, int rewardId, int shownCount = 0);

    const RowPtr<TaskData>& TableData() const { return tableData; }
    int Id() const;
    int TotalCount() const { return totalCount; }
    int CurrentCount() const { return currentCount; }
    /// Kept between 0 and the total; reaching the total completes the task.
    void SetCurrentCount(int count);
    bool IsCompleted() const { return isCompleted; }
    /// The task is done, and another task will take its column.
    bool AwaitsSuccessor() const;
    int RewardID() const { return rewardID; }  ///< 0: its loot rule gave nothing
    /// The progress that the task window showed last.
    int RecordCount() const { return recordCount; }
    void SetRecordCount(int count) { recordCount = count; }
    bool UseDiamond() const { return useDiamond; }
    void SetUseDiamond(bool isPaid) { useDiamond = isPaid; }

    /// Needs the board of the task's map.
    void InitializeTotalCount();
    void InitializeTipData();
    int CurrentTipCount() const { return currentTipCcount; }
    void SetCurrentTipCount(int index) { currentTipCcount = index; }
    /// The count at which the next tip about progress is due; infinite after the last.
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
