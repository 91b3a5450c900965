/*
 * Finds the brick that a moving ball hits and the way it bounces off. Bricks from the grid cells
 * around the step are tried nearest first, and the first one that overlaps a tested ball position
 * is handed to Resolve, which picks the axis and the place. Both the flight and the aiming line
 * use this search, so a change here affects both. It writes nothing to a brick but its sort key,
 * distance.
 */
#include "features/hit_brick/field/brick_contact.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "features/hit_brick/field/map_load.h"
#include "features/hit_brick/field/new_global_def.h"

namespace {
constexpr float kHalfCell = NewGlobalDef::cellSize / 2;

float Squared(Vec2 way) {
    return way.x * way.x + way.y * way.y;
}

// Gives 1 or -1 even for 0, so HasReached has a side to test on both axes.
Vec2 SignsOf(Vec2 way) {
    return {std::copysign(1.f, way.x), std::copysign(1.f, way.y)};
}

/// Returns the bricks that the ball might touch in this step, nearest first. The list is valid until the next call.
const std::vector<CellInEditor*>& BricksNear(const BallStep& step) {
    // Static to reuse its memory, since the aiming line searches once per predicted frame.
    static std::vector<CellInEditor*> bricks;
    bricks.clear();
    const Vec2 to = step.from + step.by;
    const Point low = NewGlobalMethod::GetGridForWorld(
        {std::min(step.from.x, to.x) - kRadius, std::min(step.from.y, to.y) - kRadius});
    const Point high = NewGlobalMethod::GetGridForWorld(
        {std::max(step.from.x, to.x) + kRadius, std::max(step.from.y, to.y) + kRadius});
    const auto& grid = MapLoad::instance->cellInGameArray;
    // Near a wall the ball's radius can reach outside the grid, so the indices are limited to it.
    for (int y = std::max(low.y, 0); y <= std::min(high.y, MapLoad::kRows - 1); ++y) {
        for (int x = std::max(low.x, 0); x <= std::min(high.x, MapLoad::kColumns - 1); ++x) {
            CellInEditor* cell = grid[{x, y}];
            if (!cell->Data().isCollision) continue;
            cell->distance = Squared(cell->Middle() - step.from);
            bricks.push_back(cell);
        }
    }
    std::ranges::sort(bricks, {}, &CellInEditor::distance);
    return bricks;
}

/// True if the ball has reached the brick's near edge on both axes; it may already be beyond the brick. `signs` is the
/// ball's direction on each axis: 1 or -1.
bool HasReached(Vec2 ball, Vec2 signs, Vec2 brick) {
    const auto along = [](float at, float sign, float middle) {
        return sign > 0 ? at + kRadius >= middle - kHalfCell : at - kRadius <= middle + kHalfCell;
    };
    return along(ball.x, signs.x, brick.x) && along(ball.y, signs.y, brick.y);
}

// Reached from both directions means overlap on both axes. The ball counts as a square here.
bool Overlaps(Vec2 ball, Vec2 brick) {
    return HasReached(ball, {1, 1}, brick) && HasReached(ball, {-1, -1}, brick);
}

std::optional<Vec2> FirstOverlap(const BallStep& step, Vec2 brick, int scans) {
    const Vec2 to = step.from + step.by, signs = SignsOf(step.by);
    if (!HasReached(to, signs, brick)) return {};
    const float way = Squared(step.by);
    // By the law of cosines the quotient is twice the distance to the brick's middle, measured
    // along the path. A step of 0.1 towards a brick 0.3 straight ahead gives (0.01 + 0.09 - 0.04)
    // / 0.1 = 0.6.
    const float length =
        (way + Squared(brick - step.from) - Squared(brick - to)) / std::sqrt(way) - NewGlobalDef::cellSize - kRadius;
    const float dx = std::abs(std::cos(step.angle * kRadiansPerDegree) * length / static_cast<float>(scans));
    const float dy = std::abs(std::sin(step.angle * kRadiansPerDegree) * length / static_cast<float>(scans));
    for (int i = 1; i <= scans; ++i) {
        const Vec2 ball = step.from + Vec2(signs.x * dx, signs.y * dy) * static_cast<float>(i);
        if (Overlaps(ball, brick)) return ball;
    }
    return {};
}

BrickContact Resolve(CellInEditor& cell, Vec2 ball, Vec2 way, float backOff) {
    const Vec2 brick = cell.Middle(), ahead = brick - ball, signs = SignsOf(way);
    if (std::abs(ahead.y) > std::abs(ahead.x)) {
        // The brick is still ahead vertically, so the ball is set at touching distance from it: a
        // rising ball ends 0.21 below the middle.
        if (ahead.y * signs.y > 0) return {&cell, {ball.x, brick.y - signs.y * kBrickReach}, true};
        const float x = brick.x - signs.x * backOff;
        // Moves the ball along its path to the new x. The division relies on neither part of the
        // step being 0.
        return {&cell, {x, ball.y + (x - ball.x) * way.y / way.x}, false};
    }
    if (ahead.x * signs.x > 0) return {&cell, {brick.x - signs.x * kBrickReach, ball.y}, false};
    const float y = brick.y - signs.y * backOff;
    return {&cell, {ball.x + (y - ball.y) * way.x / way.y, y}, true};
}
}  // namespace

std::optional<BrickContact> FindBrickContact(const BallStep& step, int scans, float backOff) {
    for (CellInEditor* cell : BricksNear(step)) {
        if (const auto ball = FirstOverlap(step, cell->Middle(), scans)) return Resolve(*cell, *ball, step.by, backOff);
    }
    return {};
}
