#pragma once

#include <string_view>

/// The animation that glows behind a reward of this rarity; empty for one without a glow.
std::string_view GlowOfRarity(int rarity);
