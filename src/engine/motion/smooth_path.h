#pragma once

#include <span>
#include <vector>

#include "engine/base/math.h"

/// A smooth line through points that is walked at an even speed.
class SmoothPath {
public:
    explicit SmoothPath(std::span<const Vec3> points) : points(points.begin(), points.end()) {}
    bool HasStart() const { return !lengths.empty(); }
    void SetStart(Vec3 start);
    /// The place after this part of the way; needs the start.
    Vec3 At(float fraction) const;

private:
    Vec3 OnPiece(std::size_t piece, float t) const;
    std::vector<Vec3> points;
    std::vector<float> lengths;  ///< way from the start to each measured place, several between two points
};
