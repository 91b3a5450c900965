// Converts between cells and positions for each layout of `TileMap`.

#include <cmath>

#include "engine/base/math.h"
#include "engine/scene/object.h"
#include "map/tilemap/tile_map.h"

namespace {
// Depth per unit of x + y: cell (2, 3) lies 0.05 deeper than cell (0, 0).
constexpr float kDepthPerStep = 0.01f;

/// Rounded cube coordinates of a hexagon. Their sum should be 0; `da`, `db` and `dc` are the rounding errors.
struct Cube {
    // The third coordinate follows from the sum of 0. Rounding each one by itself can break that
    // sum: 0.4, 0.4 and -0.8 become 0, 0 and -1. `IsOff` detects this, and the caller then
    // recomputes the coordinate with the largest error from the other two.
    Cube(float first, float second) {
        const float third = -first - second;
        a = static_cast<int>(std::nearbyint(first)), da = std::abs(static_cast<float>(a) - first);
        b = static_cast<int>(std::nearbyint(second)), db = std::abs(static_cast<float>(b) - second);
        c = static_cast<int>(std::nearbyint(third)), dc = std::abs(static_cast<float>(c) - third);
    }
    bool IsOff() const { return a + b + c != 0; }
    int a, b, c;
    float da, db, dc;
};

// Finds the cell when odd rows are shifted by half a cell. `q` is x in cell widths and `r` is y in
// units of two rows, so `c` = 2r is the row. A cell's centre at q = 1.5, r = 0.5 gives the cube 1,
// -2, 1 and thus cell (1, 1). If `b` has the largest error nothing is corrected, since the result
// does not use it.
Vec2 CellOfShiftedRows(float q, float r) {
    Cube cube(q - r, -q - r);
    if (cube.IsOff() && cube.da > cube.db && cube.da > cube.dc) {
        cube.a = -cube.b - cube.c;
    } else if (cube.IsOff() && cube.db < cube.dc) {
        cube.c = -cube.a - cube.b;
    }
    return Vec2(Point(cube.a + cube.c / 2, cube.c));
}

// The same with the axes swapped: odd columns are shifted, `c` = 2q is the column, and `b` again
// needs no correction.
Vec2 CellOfShiftedColumns(float q, float r) {
    Cube cube(r - q, -r - q);
    if (cube.IsOff() && !(cube.db > cube.da && cube.db > cube.dc)) {
        if (cube.dc > cube.da) cube.c = -cube.b - cube.a;
        if (cube.dc < cube.da) cube.a = -cube.c - cube.b;
    }
    return Vec2(Point(cube.c, cube.a + cube.c / 2));
}
}  // namespace

// --- positions

Vec3 TileMap::Coordinate2LocalPosition(float x, float y) const {
    switch (mapLayout) {
        case Layout::CartesianCoordinate:
            return {gridSize * x, gridSize * y};
        case Layout::IsometricDiamond:
            return {isoHalfWidth * (x - y), isoHalfHeight * (x + y)};
        case Layout::IsometricDiamondFreestyle:
            return {isoWidth * x * cosX - isoHeight * y * sinY, isoWidth * x * sinX + isoHeight * y * cosY};
        case Layout::IsometricStaggered:
            // Odd rows are shifted right by half a cell, 1.5 at the default width. `fmod` keeps
            // the sign of `y`, so without `abs` negative odd rows would shift left.
            return {isoWidth * x + std::abs(std::fmod(y, 2.f)) * isoHalfWidth, isoHalfHeight * y};
        case Layout::Hexagonal:
            if (orientation == HexOrientation::PointySideUp) {
                return {innerRadius * (2 * x + std::fmod(y, 2.f)), 1.5f * outerRadius * y};
            }
            return {1.5f * outerRadius * x, innerRadius * (2 * y + std::fmod(x, 2.f))};
    }
    return {};
}

Vec3 TileMap::Coordinate2WorldPosition(float x, float y) const {
    return Object().Position() + Coordinate2LocalPosition(x, y) + Vec3(0, 0, (x + y) * kDepthPerStep);
}

Vec3 TileMap::Coordinate2WorldPosition(Point point) const {
    return Coordinate2WorldPosition(static_cast<float>(point.x), static_cast<float>(point.y));
}

Vec2 TileMap::World2CoordinateFloat(Vec3 worldPosition) const {
    const auto [x, y] = (worldPosition - Object().Position()).XY();
    switch (mapLayout) {
        case Layout::CartesianCoordinate:
            return {x / gridSize, y / gridSize};
        case Layout::IsometricDiamond:
            // Inverts the formula of `Coordinate2LocalPosition`. With cells of 3 by 1.5, cell (2,
            // 1) lies at (1.5, 2.25), and 0.5 + 1.5 = 2 and 1.5 - 0.5 = 1 lead back to it.
            return {x / isoWidth + y / isoHeight, y / isoHeight - x / isoWidth};
        case Layout::IsometricDiamondFreestyle: {
            // The determinant of the two cell axes, equal to the cosine of the difference between
            // the rotations. They must not differ by 90 degrees: the axes would be parallel and
            // the division would have no valid result.
            const float c = cosY * cosX + sinY * sinX;
            return {(x * cosY + y * sinY) / c / isoWidth, (y * cosX - x * sinX) / c / isoHeight};
        }
        case Layout::IsometricStaggered:
            // A cell's origin is its lowest corner, so half a cell height is subtracted to measure
            // from the centres, as `CellOfShiftedRows` expects.
            return CellOfShiftedRows(x / isoWidth, (y - isoHalfHeight) / isoHeight);
        case Layout::Hexagonal:
            if (orientation == HexOrientation::PointySideUp) {
                return CellOfShiftedRows(x / (2 * innerRadius), y / (3 * outerRadius));
            }
            return CellOfShiftedColumns(x / (3 * outerRadius), y / (2 * innerRadius));
    }
    return {};
}

Point TileMap::WorldPosition2Coordinate(Vec3 worldPosition) const {
    // The staggered and hexagonal layouts already give whole cells, which rounding down leaves
    // unchanged.
    return Point::Floor(World2CoordinateFloat(worldPosition));
}

// --- settings

void TileMap::ResizeGrid(float size) {
    gridSize = size;
    LayoutChanged();
}
void TileMap::ResizeIso(float width, float height) {
    isoWidth = width, isoHeight = height;
    LayoutChanged();
}
void TileMap::ChangeFreestyleRotation(float ofX, float ofY) {
    xRotation = ofX, yRotation = ofY;
    LayoutChanged();
}
void TileMap::ResizeHexGrid(float radius) {
    outerRadius = radius;
    LayoutChanged();
}
void TileMap::ResizeHexOrientation(HexOrientation to) {
    orientation = to;
    LayoutChanged();
}
void TileMap::ChangeLayout(Layout layout) {
    mapLayout = layout;
    LayoutChanged();
}

// The order matters: the hexagon's corners use the inner radius, and the redraw comes last because
// it needs all derived values to be up to date.
void TileMap::LayoutChanged() {
    UpdateIsoHalfValue();
    UpdateFreestyle();
    UpdateHexInnerRadius();
    UpdateHexCornerOffset();
    UpdateTileMap();
}

void TileMap::UpdateIsoHalfValue() {
    isoHalfWidth = isoWidth / 2, isoHalfHeight = isoHeight / 2;
}

void TileMap::UpdateFreestyle() {
    sinX = std::sin(xRotation * kDegreesToRadians), cosX = std::cos(xRotation * kDegreesToRadians);
    sinY = std::sin(yRotation * kDegreesToRadians), cosY = std::cos(yRotation * kDegreesToRadians);
    // The size of the box around a rotated cell, for rotations from 0 to 90 degrees. The y axis
    // leans left by `sinY * isoHeight`, so the pivot is the origin's place within the width: with
    // the defaults 1.299 / 3.897, a third.
    freestyleWidth = cosX * isoWidth + sinY * isoHeight;
    freestyleHeight = sinX * isoWidth + cosY * isoHeight;
    freestylePivot = {sinY * isoHeight / freestyleWidth, 0};
}

void TileMap::UpdateHexInnerRadius() {
    // In a regular hexagon the distance to a side is cos(30°) times the distance to a corner: 0.5
    // gives about 0.433.
    innerRadius = outerRadius * 0.8660254f;
}

// Reads `innerRadius`, so `UpdateHexInnerRadius` must run first. In both orientations the corners
// go counterclockwise from the lower left.
void TileMap::UpdateHexCornerOffset() {
    const float far = outerRadius, half = outerRadius / 2, near = innerRadius;
    if (orientation == HexOrientation::PointySideUp) {
        hexCornersOffset = {{{-near, -half}, {0, -far}, {near, -half}, {near, half}, {0, far}, {-near, half}}};
    } else {
        hexCornersOffset = {{{-half, -near}, {half, -near}, {far, 0}, {half, near}, {-half, near}, {-far, 0}}};
    }
}
