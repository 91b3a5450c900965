/*
 * Reads two numbers at a time; a last id without a count is dropped.
 */
#include "ui/rewards/reward_pairs.h"

std::vector<CommonRewardData> RewardsOfPairs(std::span<const int> idsAndCounts) {
    std::vector<CommonRewardData> rewards;
    for (std::size_t i = 0; i + 1 < idsAndCounts.size(); i += 2)
        rewards.emplace_back(idsAndCounts[i], idsAndCounts[i + 1]);
    return rewards;
}
