/*
 * Looks the name up in a table that starts at rarity 2; lower rarities become huge unsigned
 * indexes and fail the range check.
 */
#include "ui/rewards/rarity_glow.h"

#include <array>

std::string_view GlowOfRarity(int rarity) {
    constexpr int kFirst = 2;
    constexpr std::array<std::string_view, 6> kGlows{"idle_c", "idle_b", "idle_a", "idle_s", "idle_ss", "idle_sss"};
    const auto place = static_cast<std::size_t>(rarity - kFirst);
    return place < kGlows.size() ? kGlows[place] : "";
}
