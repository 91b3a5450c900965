#pragma once

#include <string_view>

/// The brick-breaker activity.
class HitBrickActivityUIModel {
public:
    static void RequestActivityConfig() {}
    /// Server second at which the reward of the block game ends.
    static int RewardEndTime() { return 0; }  // STUB
    static void LoadDataForServer(std::string_view token);
};
