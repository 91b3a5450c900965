#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "config/row.h"

class Picture;
struct LeagueTaskData;

enum class LeagueActivity_TaskType : int { Normal, Runing, Finish, Received };

/// A task of the alliance's activity, either on offer or accepted by the player.
class LeagueActivity_TaskData {
public:
    static constexpr int Task_Tip_Limit = 10;

    explicit LeagueActivity_TaskData(RowPtr<LeagueTaskData> row);
    /// Restores a task that the player has already accepted.
    LeagueActivity_TaskData(RowPtr<LeagueTaskData> row, int progress);

    int CurrentCount() const { return currentCount; }
    /// Sets the count, limited to [0, `totalCount`].
    void SetCurrentCount(std::int64_t count);
    /// Returns the `CurrentCount` from which the main screen shows the next change. This may already be reached, for
    /// example after a restart of the game.
    float CurrentTipNeedValue() const;
    std::string TaskDes() const;
    std::shared_ptr<Picture> TargetSprite() const;

    RowPtr<LeagueTaskData> tableData;
    int totalCount = 0, rewardPointCount = 0;
    bool isCompleted = false;
    LeagueActivity_TaskType type = LeagueActivity_TaskType::Normal;
    Event<void(LeagueActivity_TaskData&, int change)> Event_OnChangeTaskCount;
    Event<void(LeagueActivity_TaskData&)> Event_OnCompleteTask;

private:
    void InitializeTipData();

    int currentCount = 0;
    std::vector<float> taskTipDic;
    std::size_t currentTipCcount = 0;
};
using LeagueTaskPtr = std::shared_ptr<LeagueActivity_TaskData>;
