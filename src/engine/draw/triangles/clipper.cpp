/*
 * Cuts triangles down to the part inside every added rectangle. Add turns a rectangle into four
 * half-planes, and Cut runs CutAt for each of them on the output of the one before, so several
 * rectangles leave only their intersection. Indices are rewritten, while new vertices go to the
 * end.
 */
#include "engine/draw/triangles/clipper.h"

#include <algorithm>
#include <utility>

namespace {
std::uint32_t MixColours(std::uint32_t a, std::uint32_t b, float t) {
    std::uint32_t mixed = 0;
    for (int shift = 0; shift < 32; shift += 8) {
        const auto from = static_cast<float>(a >> shift & 255), to = static_cast<float>(b >> shift & 255);
        // Adding 0.5 makes the cast round instead of truncate: 10 and 21 at t = 0.5 give 15.5,
        // stored as 16.
        mixed |= static_cast<std::uint32_t>(Lerp(from, to, t) + 0.5f) << shift;
    }
    return mixed;
}

DrawVertex Mix(const DrawVertex& a, const DrawVertex& b, float t) {
    DrawVertex mixed = a;
    mixed.position = Lerp(a.position, b.position, t);
    mixed.uv = Lerp(a.uv, b.uv, t);
    if (a.colour != b.colour) mixed.colour = MixColours(a.colour, b.colour, t);
    for (int i = 0; i < 4; ++i) mixed.values[i] = Lerp(a.values[i], b.values[i], t);
    return mixed;
}
}  // namespace

void Clipper::Add(const std::array<Vec2, 4>& corners) {
    const Vec2 first = corners[1] - corners[0], last = corners[3] - corners[0];
    const float turn = first.x * last.y - first.y * last.x;
    auto& sides = areas.emplace_back();
    for (int i = 0; i < 4; ++i) {
        const Vec2 from = corners[i], along = corners[(i + 1) % 4] - from;
        // The sign of `turn` tells the direction of the corners, so the inside gets positive
        // distances either way. Sides are not normalised; CutAt needs only signs and ratios.
        const float sign = turn < 0 ? 1.0f : -1.0f;
        sides[i] = {sign * along.y, -sign * along.x, 0};
        sides[i].offset = -sides[i].Distance(from);
        if (turn == 0) sides[i] = {0, 0, -1};  // an area without a size leaves nothing visible
    }
}

void Clipper::Cut(Geometry& geometry) {
    for (const auto& sides : areas) {
        for (const Side& side : sides) CutAt(side, geometry);
    }
}

void Clipper::CutAt(const Side& side, Geometry& geometry) {
    auto& vertices = geometry.vertices;
    distances.clear();
    for (const DrawVertex& vertex : vertices) distances.push_back(side.Distance(vertex.position));
    if (std::all_of(distances.begin(), distances.end(), [](float d) { return d >= 0; })) return;

    kept.clear();
    for (std::size_t i = 0; i + 2 < geometry.indices.size(); i += 3) {
        // One line leaves a triangle at most four corners: distances 3, 1, -1 keep two and add two
        // crossings.
        std::uint32_t polygon[4];
        int count = 0;
        for (int k = 0; k < 3; ++k) {
            const std::uint32_t a = geometry.indices[i + k], b = geometry.indices[i + (k + 1) % 3];
            if (distances[a] >= 0) polygon[count++] = a;
            if ((distances[a] >= 0) == (distances[b] >= 0)) continue;
            polygon[count++] = static_cast<std::uint32_t>(vertices.size());
            // The distances have opposite signs, so the divisor is not zero; 3 and -1 cut at t =
            // 0.75.
            vertices.push_back(Mix(vertices[a], vertices[b], distances[a] / (distances[a] - distances[b])));
            distances.push_back(0);
        }
        // Splits the polygon into a fan, which adds nothing if no corner was kept.
        for (int k = 2; k < count; ++k) kept.insert(kept.end(), {polygon[0], polygon[k - 1], polygon[k]});
    }
    geometry.indices.swap(kept);
    if (geometry.indices.empty()) vertices.clear();
}
