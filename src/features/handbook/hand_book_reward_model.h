#pragma once

#include <memory>
#include <string>
#include <vector>

#include "config/row.h"
#include "core/player/common_reward_data.h"
#include "engine/base/delegate.h"

struct ChainRewardData;

namespace GameProto {
class Extend_data;
}

/// One line in the list of handbook rewards. Its tiers are claimed one after another. Each tier requires a number of
/// points, or that the player has viewed a certain creature.
class HandBookRewardData : public std::enable_shared_from_this<HandBookRewardData> {
public:
    static constexpr int STAGE_1_MAX_LEVEL = 5, STAGE_2_MAX_LEVEL = 10;
    /// Values of `Status`, in the order in which lines are sorted.
    static constexpr int kClaimable = 0, kNotReached = 1, kAllReceived = 2;

    Delegate<void()> Event_RewardRecieve;  ///< raised after a claim, when the popup with the rewards has closed

    /// Returns the next tier to claim, or the last one if all are claimed.
    const ChainRewardData& Data() const;
    int Status() const;
    bool CanRecieve() const { return Status() == kClaimable; }
    bool CheckAllRecieve() const { return unRecievedList.empty(); }
    /// Returns the highest viewed level of the tier's kind of creature. Ignores levels above `stage`.
    int CurrentLevel(int stage) const;
    float FillAmount() const;
    std::string Text() const;
    std::string Des() const;
    std::vector<CommonRewardData> RewardList() const;

    /// Claims the next tier. Does nothing if the player has not reached it yet.
    void RecieveReward();

    std::vector<RowPtr<ChainRewardData>> recievedList, unRecievedList;
    int SoreIndex = 0;

private:
    struct Progress {
        int have, need;
    };
    Progress GetProgress() const;
};

/// The rewards of the handbook. They reach the player in a trophy ball on the home map.
class HandBookRewardModel {
public:
    static void LoadGameDataFromServer(const GameProto::Extend_data& data);
    /// True if the server's list of received tiers has been loaded.
    static bool HandBookRewardModelGetServerData();

    static const std::vector<std::shared_ptr<HandBookRewardData>>& HandBookRewardList();
    /// Rebuilds `HandBookRewardList` from the table and the tiers that the player has received.
    static void HandBookRefreshData();
    static void Sort();
    /// Adds the number of lines with a claimable reward to `count`. Returns true if `count` is then above 0, but always
    /// false until the server's data has been loaded.
    static bool CheckHaveReward(int& count);

    static void RecieveRewardSendServer(const ChainRewardData& tier);
    /// Grants the reward for this creature if the player has not received it. Not used at present.
    static void HandBookUnLock(int creatureId);
};
