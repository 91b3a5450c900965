#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "ui/rewards/common_reward_data.h"

/// What a task of the event asks for.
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
/// The state of a task. `SkipUI` is an unfinished task with a button that opens the window where the player can do it.
enum class Qitianle_TaskItemState : int { None, UnFinsh, SkipUI, UnRecieve, Recieve };
enum class Qitianle_RewardState : int { Lock, UnRecieve, Recieve };
enum class Qitianle_DailyItemState : int { None, Lock, Unlock, BeSelect };

// Days and stages count from 1 here, and from 0 in the messages.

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
    int targetId = 0;  ///< the object that counts, or 0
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

    /// Returns whether the reward is locked, ready to be claimed or already claimed. This depends on the points of the
    /// selected day.
    Qitianle_RewardState GetRewarState() const;
    void SetRecieveState() { isRecieve = true; }
};
