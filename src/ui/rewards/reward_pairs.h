#pragma once

#include <span>
#include <vector>

#include "ui/rewards/common_reward_data.h"

/// Reads a table's cell of the form id, count, id, count, …
std::vector<CommonRewardData> RewardsOfPairs(std::span<const int> idsAndCounts);
