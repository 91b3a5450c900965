#pragma once

#include "engine/base/math.h"

/// The fight of a raid.
class PlunderFightingMgr {
public:
    static bool IsFighting();
    static constexpr Color Player_Color{0.34509805f, 0.44705883f, 0.9137255f, 1};  ///< of the hit-point bars
    static constexpr Color Enemy_Color{0.6862745f, 0.14117648f, 0.18039216f, 1};
};
