#pragma once

#include <string_view>

/// Returns the name of the animation that glows behind a reward of this rarity, or an empty text if it has no glow.
std::string_view GlowOfRarity(int rarity);
