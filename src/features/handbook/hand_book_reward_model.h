#pragma once

namespace GameProto {
class Extend_data;
}

/// Rewards for the chains of the collection handbook.
class HandBookRewardModel {
public:
    static void LoadGameDataFromServer(const GameProto::Extend_data&) {}  // STUB
    /// Counts the tiers that are reached and not yet received.
    static bool CheckHaveReward(int& count) {  // STUB
        count = 0;
        return false;
    }
};
