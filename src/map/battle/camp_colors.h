#pragma once

#include "engine/base/math.h"

/// Colours of the health bars on the player's side and on the enemy's side.
struct CampColors {
    static constexpr Color Player_Color{0.34509805f, 0.44705883f, 0.9137255f, 1};
    static constexpr Color Enemy_Color{0.6862745f, 0.14117648f, 0.18039216f, 1};
};
