#pragma once

#include <array>
#include <vector>

#include "engine/draw/geometry.h"

/// Cuts triangles at the edges of rectangles, which may be rotated. This way, clipped drawables can share a draw call
/// with others.
class Clipper {
public:
    void Clear() { areas.clear(); }
    /// Adds a rectangle; only what is inside stays visible. The corners must be in clockwise or anticlockwise order.
    void Add(const std::array<Vec2, 4>& corners);
    void Cut(Geometry& geometry);
    friend bool operator==(const Clipper& a, const Clipper& b) { return a.areas == b.areas; }

private:
    /// The half-plane of all points p for which `x * p.x + y * p.y + offset` is not negative.
    struct Side {
        float x, y, offset;
        float Distance(Vec2 p) const { return x * p.x + y * p.y + offset; }
        friend bool operator==(const Side&, const Side&) = default;
    };
    void CutAt(const Side& side, Geometry& geometry);

    std::vector<std::array<Side, 4>> areas;
    std::vector<float> distances;
    std::vector<std::uint32_t> kept;
};
