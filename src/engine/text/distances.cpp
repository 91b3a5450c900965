#include "engine/text/distances.h"

#include <algorithm>
#include <cmath>

namespace {

using Values = std::vector<float>;

/// Spreads squared distances along one axis: each pixel gets the minimum of `value + distance * distance` over all
/// pixels up to `reach` away.
Values SpreadAlong(const Values& squares, std::size_t stride, int reach) {
    Values out = squares;
    for (int step = 1; step <= reach; ++step) {
        const auto added = static_cast<float>(step * step);
        const std::size_t offset = stride * step, count = squares.size() - offset;
        const float* const from = squares.data();
        float* const to = out.data();
        for (std::size_t i = 0; i < count; ++i) to[i] = std::min(to[i], from[i + offset] + added);
        for (std::size_t i = 0; i < count; ++i) to[i + offset] = std::min(to[i + offset], from[i] + added);
    }
    return out;
}

/// Returns each pixel's squared distance to the shape or, if `covered` is false, to the uncovered area. In a partly
/// covered pixel, the coverage tells how far the pixel's middle is from the edge.
Values SquaresTo(std::span<const std::uint8_t> coverage, int width, int reach, bool covered) {
    float byCoverage[256];
    for (int i = 0; i < 256; ++i) {
        const float share = static_cast<float>(covered ? i : 255 - i) / 255;
        const float missing = std::max(0.5f - share, 0.0f);
        byCoverage[i] = share > 0 ? missing * missing : static_cast<float>(reach * reach);
    }
    Values squares(coverage.size());
    std::transform(coverage.begin(), coverage.end(), squares.begin(), [&](std::uint8_t i) { return byCoverage[i]; });
    return SpreadAlong(SpreadAlong(squares, width, reach), 1, reach);
}

/// Averages each value with its neighbours along one axis. This smooths corners and steps, but keeps straight edges.
Values SmoothAlong(const Values& values, std::size_t stride) {
    Values mixed = values;
    for (std::size_t i = stride; i + stride < values.size(); ++i) {
        mixed[i] = (values[i - stride] + 2 * values[i] + values[i + stride]) / 4;
    }
    return mixed;
}

}  // namespace

std::vector<float> DistancesToEdge(std::span<const std::uint8_t> coverage, int width, int reach) {
    Values distances = SquaresTo(coverage, width, reach, false);
    const Values outside = SquaresTo(coverage, width, reach, true);
    for (std::size_t i = 0; i < distances.size(); ++i) distances[i] = std::sqrt(distances[i]) - std::sqrt(outside[i]);
    return SmoothAlong(SmoothAlong(distances, 1), width);
}
