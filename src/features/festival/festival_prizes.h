#pragma once

#include <vector>

/// What is won in a festival belongs to the home map, wherever the player is.
namespace FestivalPrizes {

/// Appends the id so many times; a count that no ball could hold is cut.
void Append(std::vector<int>& objects, int id, long long count);

}  // namespace FestivalPrizes
