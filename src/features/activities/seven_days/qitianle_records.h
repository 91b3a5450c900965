#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "core/player/common_reward_data.h"

/// The goal of a task.
enum class Qitianle_TaskType : int {
    GetItem = 1,
    ClickItem,
    BuyEggs,
    Colect,
    Merge,
    HandselAp,
    LevelFinish,
    AllianceDonate,
    PlunderWin,
    AttackAllianceBoss,
    RefreshVIPShop,
    LockyDraw,
    Online10Min,
};
/// The state of a task. `SkipUI` is unfinished, with a button that opens the window where the player can do the task.
enum class Qitianle_TaskItemState : int { None, UnFinsh, SkipUI, UnRecieve, Recieve };
enum class Qitianle_RewardState : int { Lock, UnRecieve, Recieve };
enum class Qitianle_DailyItemState : int { None, Lock, Unlock, BeSelect };

// These records number days and stages from 1, but the server's messages number them from 0.

struct QitianleBackGroundConfig {
    bool status = false;
    std::string title_cn, title_en, desc_cn, desc_en;
    int show_level = 0, participate_level = 0;
    std::int64_t start_time = 0, end_time = 0;
    std::string min_version;
};

struct QitianleUI_DailyItemData {
    int id = 0;
    Qitianle_DailyItemState state = Qitianle_DailyItemState::None;
    std::int64_t startTime = 0;
};

struct QitianleUI_TaskItemData {
    int taskId = 0;
    int day = 0;
    Qitianle_TaskType type{};
    int targetId = 0;  ///< id of the object that the task asks for, or 0
    int contxt = 0;    ///< text id
    int activeReward = 0;
    int needCount = 0, curCount = 0;
    bool isRecieve = false;

    bool IsFinish() const { return isRecieve || curCount >= needCount; }
    Qitianle_TaskItemState GetStateIndex() const;
    Qitianle_TaskItemState GetItemRewardRecieveState() const { return GetStateIndex(); }
    float GetSliderValue() const;
    std::string GetSliderValueText() const;
    std::string GetDesText() const;
    std::string_view GetSkipUIName() const;  ///< window that the `SkipUI` button opens, or empty

    /// Adds progress that the server has confirmed. Returns true if the task is now complete.
    bool RefreshScore(int addValue);
    void RecieveTaskReward() { isRecieve = true; }
};

struct QitianleStageReward {
    int id = 0;
    int needActivePoint = 0;
    std::vector<CommonRewardData> rewardList;
    bool isRecieve = false;

    /// Returns the state of the reward. Call this only for stages of the selected day, because the points of that day
    /// are used.
    Qitianle_RewardState GetRewarState() const;
    void SetRecieveState() { isRecieve = true; }
};
