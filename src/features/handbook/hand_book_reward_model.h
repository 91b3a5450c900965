#pragma once

#include <memory>
#include <string>
#include <vector>

#include "config/row.h"
#include "engine/base/delegate.h"
#include "ui/rewards/common_reward_data.h"

struct ChainRewardData;

namespace GameProto {
class Extend_data;
}

/// One line of the handbook's rewards, for points or for one kind of creature. Its tiers are claimed in their order.
class HandBookRewardData : public std::enable_shared_from_this<HandBookRewardData> {
public:
    static constexpr int STAGE_1_MAX_LEVEL = 5, STAGE_2_MAX_LEVEL = 10;
    /// Values of `Status`, in the order in which lines are listed.
    static constexpr int kClaimable = 0, kNotReached = 1, kAllReceived = 2;

    Delegate<void()> Event_RewardRecieve;  ///< the popup of a claim has closed

    /// The next tier, or the last when all are received.
    const ChainRewardData& Data() const;
    int Status() const;
    bool CanRecieve() const { return Status() == kClaimable; }
    bool CheckAllRecieve() const { return unRecievedList.empty(); }
    /// The highest viewed level of the tier's creature, up to the stage.
    int CurrentLevel(int stage) const;
    float FillAmount() const;
    std::string Text() const;
    std::string Des() const;
    std::vector<CommonRewardData> RewardList() const;

    /// Nothing happens unless the next tier is reached.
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
    static void Clear();
    /// False until the server has said which tiers the player has received.
    static bool HandBookRewardModelGetServerData();

    static const std::vector<std::shared_ptr<HandBookRewardData>>& HandBookRewardList();
    /// Makes all lines anew.
    static void HandBookRefreshData();
    static void Sort();
    /// Adds the lines that can be claimed to the count; true if that is above 0 then.
    static bool CheckHaveReward(int& count);

    static void RecieveRewardSendServer(const ChainRewardData& tier);
    /// Grants the tier that waits for this creature, if there is one and the player has not had it. Players
    /// claim every tier themselves today, so nothing calls this.
    static void HandBookUnLock(int creatureId);
};
