#pragma once

#include <string_view>

/// Returns the name of the glow animation behind a reward of this rarity, or an empty text if there is none.
std::string_view GlowOfRarity(int rarity);
