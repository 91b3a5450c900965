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
    bool turnsUpOrDown;  ///< true if the ball turns up or down; false if it turns left or right
};

/// Finds the nearest brick that the ball hits in this step. On its way to each brick, the ball's position is checked at
/// `scans` points. If the ball is already past the brick's centre, it is moved back to a distance of `backOff` from the
/// centre. Flying balls and the aiming line both use this.
std::optional<BrickContact> FindBrickContact(const BallStep& step, int scans, float backOff);

inline constexpr float kRadiansPerDegree = 0.017453292f;
inline constexpr float kBrickReach = 0.21f;  ///< distance between the centres of a ball and a brick that touch
