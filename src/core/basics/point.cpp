/*
 * Turns positions into whole cells, and cells into text.
 */
#include "core/basics/point.h"

#include <cmath>

#include "engine/base/format.h"

Point::Point(Vec2 position)
    : x(static_cast<int>(std::nearbyint(position.x))), y(static_cast<int>(std::nearbyint(position.y))) {}

// A plain cast would truncate towards zero: -0.5 must give cell -1, not 0.
Point Point::Floor(Vec2 position) {
    return {static_cast<int>(std::floor(position.x)), static_cast<int>(std::floor(position.y))};
}

std::string Point::ToString() const {
    return Format("[{0},{1}]", x, y);
}
