#pragma once

#include <span>
#include <vector>

#include "engine/base/math.h"

/// A smooth curve through points, for motion at constant speed.
class SmoothPath {
public:
    explicit SmoothPath(std::span<const Vec3> points) : points(points.begin(), points.end()) {}
    bool HasStart() const { return !lengths.empty(); }
    void SetStart(Vec3 start);
    /// Returns the point at this fraction of the curve's length. Call SetStart first.
    Vec3 At(float fraction) const;

private:
    Vec3 OnPiece(std::size_t piece, float t) const;
    std::vector<Vec3> points;
    std::vector<float> lengths;  ///< distance along the curve from the start to each sample
};
