/*
 * Expands a prize count into repeated entries of a list.
 */
#include "features/festival/festival_prizes.h"

void FestivalPrizes::Append(std::vector<int>& objects, int id, long long count) {
    constexpr long long kMost = 9999;
    // Clamped before the cast, because a negative count would turn into a huge `size_t`.
    objects.insert(objects.end(), static_cast<std::size_t>(std::clamp(count, 0LL, kMost)), id);
}
