#pragma once

#include "core/basics/point.h"

/// Sizes of the brick game in world units, and its angles in degrees.
struct NewGlobalDef {
    static constexpr float cellSize = 0.2f, brickSize = 0.15f, baffleHeight = 1.26f, baffleWidth = 0.14f,
                           radius = 0.11f, maxOffsetAngle = 30, maxLaunchAngle = 85, skillSize = 0.52f, spacing = 0.3f;
};

/// Converts positions to cells of the brick game's grid, rounding towards zero.
struct NewGlobalMethod {
    static constexpr Point GetGridForWorld(Vec2 position) {
        return {static_cast<int>(position.x / NewGlobalDef::cellSize),
                static_cast<int>(position.y / NewGlobalDef::cellSize)};
    }
    static constexpr Point World2Grid(Vec3 position) { return GetGridForWorld(position.XY()); }
};
