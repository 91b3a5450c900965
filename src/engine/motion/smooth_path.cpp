/*
 * Turns a list of points into a curve that can be read at an even speed. SetStart samples the
 * curve and stores the distance travelled up to each sample. At searches these distances and lets
 * OnPiece compute the point. It reads `lengths.back()`, so SetStart must run first.
 */
#include "engine/motion/smooth_path.h"

#include <algorithm>

namespace {
constexpr std::size_t kMeasures = 10;  // samples between two points, to measure the curve's length
}

void SmoothPath::SetStart(Vec3 start) {
    if (points.empty() || Distance(points.front(), start) > 1e-4f) points.insert(points.begin(), start);
    lengths.assign(1, 0);
    Vec3 last = points.front();
    for (std::size_t i = 1; i <= (points.size() - 1) * kMeasures; ++i) {
        // Sample 10 is piece 0 at t = 1, not piece 1 at t = 0, so the last sample never asks for a
        // piece that has no next point.
        const Vec3 place = OnPiece((i - 1) / kMeasures, static_cast<float>((i - 1) % kMeasures + 1) / kMeasures);
        lengths.push_back(lengths.back() + Distance(last, place));
        last = place;
    }
}

Vec3 SmoothPath::At(float fraction) const {
    const float way = lengths.back() * fraction;
    if (way <= 0) return points.front();
    const auto next = std::lower_bound(lengths.begin(), lengths.end(), way);
    if (next == lengths.end() || fraction >= 1) return points.back();
    const auto index = static_cast<std::size_t>(next - lengths.begin()) - 1;
    // `lengths` begins with 0 and `way` is above 0, so `next[-1]` exists and is less than `way`.
    // The divisor is therefore positive.
    const float t = (way - next[-1]) / (next[0] - next[-1]);
    return OnPiece(index / kMeasures, (static_cast<float>(index % kMeasures) + t) / kMeasures);
}

/// Returns a point between `points[piece]` and the next one, on a Catmull-Rom spline.
Vec3 SmoothPath::OnPiece(std::size_t piece, float t) const {
    const Vec3 b = points[piece];
    const Vec3 c = points[piece + 1];
    // An end point has no neighbour on one side, so the other neighbour is mirrored through it.
    const Vec3 a = piece > 0 ? points[piece - 1] : b * 2 - c;
    const Vec3 d = piece + 2 < points.size() ? points[piece + 2] : c * 2 - b;
    return (b * 2 + (c - a) * t + (a * 2 - b * 5 + c * 4 - d) * (t * t) + (b * 3 - a - c * 3 + d) * (t * t * t)) * 0.5f;
}
