#pragma once

#include <optional>

#include "engine/base/math.h"
#include "features/hit_brick/field/new_global_def.h"

class CellInEditor;

constexpr float kRadius = NewGlobalDef::radius;  ///< of a ball

/// One frame of a ball's way.
struct BallStep {
    Vec2 from;
    Vec2 by;      ///< no part of it is 0
    float angle;  ///< degrees from the x axis, 0 to 90
};

/// Where a ball meets a brick, and how it turns there.
struct BrickContact {
    CellInEditor* cell;
    Vec2 place;
    bool turnsUpOrDown;  ///< else left or right
};

/// The nearest brick that the step runs into, looked for in `scans` small steps. A ball that is already past the
/// brick's middle is put back on its way, `backOff` from the middle. The flying ball and the aiming line both ask this.
std::optional<BrickContact> FindBrickContact(const BallStep& step, int scans, float backOff);

inline constexpr float kRadiansPerDegree = 0.017453292f;
inline constexpr float kBrickReach = 0.21f;  ///< between the middles of a ball and a brick that touch
