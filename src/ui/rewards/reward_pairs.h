#pragma once

#include <span>
#include <vector>

#include "core/player/common_reward_data.h"

/// Converts a list of the form id, count, id, count, …, as in the config tables.
std::vector<CommonRewardData> RewardsOfPairs(std::span<const int> idsAndCounts);
