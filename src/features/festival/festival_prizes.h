#pragma once

#include <vector>

/// Helpers for festival prizes, which always go to the home map, wherever the player is.
namespace FestivalPrizes {

/// Appends `id` to the list `count` times, but at most 9999 times.
void Append(std::vector<int>& objects, int id, long long count);

}  // namespace FestivalPrizes
