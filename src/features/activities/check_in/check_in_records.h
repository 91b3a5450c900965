#pragma once

#include <vector>

#include "core/player/common_reward_data.h"
#include "engine/base/event.h"

namespace GameProto {
class Sign_in_common_data;
}

/// The state of a check-in reward; also available as `CheckActivityModel::RewardStatus`.
enum class CheckRewardStatus : int { CannotReceive, Countdown, CanReceive, Received };

// In each class below, `index` is the position in the server's list. Claims send this index.

/// A day of the check-in calendar.
struct DailyCheckGameData {
    int index = 0;
    bool isReceived = false;
    std::vector<CommonRewardData> rewardList;
    bool isWeekendDay = false;
};

/// One of a new player's first seven days.
struct NoviceWelfareGameData {
    int index = 0;
    int vipScore = 0;
    int diamond = 0;  ///< gems that this day adds to the piggy bank
    CommonRewardData reward;
    CheckRewardStatus status = CheckRewardStatus::CannotReceive;
};

/// The reward for checking in on a certain number of days.
class CheckStageGameData {
public:
    CheckStageGameData(const GameProto::Sign_in_common_data& record, int index);

    Event<void()> Event_OnRewardStatusChanged;

    int Index() const { return index; }
    int Day() const { return day; }
    const std::vector<CommonRewardData>& Reward() const { return rewardList; }
    CheckRewardStatus Status() const { return status; }
    /// Sets the status. Going back to an earlier status is not allowed, and only logs an error.
    void SetStatus(CheckRewardStatus newStatus);

private:
    int index, day;
    CheckRewardStatus status = CheckRewardStatus::CannotReceive;
    std::vector<CommonRewardData> rewardList;
};
