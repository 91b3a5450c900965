#pragma once

#include <vector>

namespace FestivalPrizes {

/// Appends `id` to the list `count` times, but at most 9999 times.
void Append(std::vector<int>& objects, int id, long long count);

}  // namespace FestivalPrizes
