#pragma once

#include <optional>

#include "engine/base/math.h"
#include "features/hit_brick/field/new_global_def.h"

class CellInEditor;

constexpr float kRadius = NewGlobalDef::radius;  ///< radius of a ball

/// The movement of a ball in one step.
struct BallStep {
    Vec2 from;
    Vec2 by;      ///< the distance moved; neither x nor y is 0
    float angle;  ///< degrees from the x axis, 0 to 90
};

/// The place where a ball hits a brick, and how it bounces off.
struct BrickContact {
    CellInEditor* cell;
    Vec2 place;
    bool turnsUpOrDown;  ///< true if the bounce reverses the ball's vertical direction, false for the horizontal one
};

/// Finds the nearest brick that the ball hits in this step, by testing `scans` positions of the ball for each brick.
/// The ball bounces on the axis on which it is further from the brick's centre. If it is already moving away from the
/// centre on that axis, it bounces on the other axis, and `place` lies `backOff` before the centre on this other axis.
std::optional<BrickContact> FindBrickContact(const BallStep& step, int scans, float backOff);

inline constexpr float kRadiansPerDegree = 0.017453292f;
inline constexpr float kBrickReach = 0.21f;  ///< distance between the centres of a ball and a brick when they touch
