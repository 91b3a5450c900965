/*
 * Rasterizes triangles onto a coarse grid over the view, where each grid point keeps a list of the
 * painters that cover it. A hiding triangle empties the list before adding itself, so the result
 * depends on the order of the `Paint` calls. `Tell` then turns the lists into one share per
 * painter.
 */
#include "engine/draw/triangles/painted_points.h"

#include <algorithm>
#include <cmath>
#include <map>

void PaintedPoints::Paint(const Painter& painter, const std::array<Vec2, 3>& triangle, bool hides) {
    const auto& [a, b, c] = triangle;
    const auto side = [](Vec2 from, Vec2 to, Vec2 p) {
        return (to.x - from.x) * (p.y - from.y) - (to.y - from.y) * (p.x - from.x);
    };
    // The sign gives the winding; multiplying by it below accepts both directions. Zero means that
    // the corners lie on one line.
    const float turn = side(a, b, c);
    if (turn == 0) return;
    // Maps -1 to 1 onto 0 to `count`: with 200 columns, x from -0.5 to 0.5 gives columns 50 to
    // 149. Outside the view, both ends clamp to the same value and the loop is empty.
    const auto first = [](float low, int count) {
        return std::clamp(static_cast<int>(std::floor((low + 1) / 2 * static_cast<float>(count))), 0, count);
    };
    const auto end = [](float high, int count) {
        return std::clamp(static_cast<int>(std::ceil((high + 1) / 2 * static_cast<float>(count))), 0, count);
    };
    for (int row = first(std::min({a.y, b.y, c.y}), kRows); row < end(std::max({a.y, b.y, c.y}), kRows); ++row) {
        for (int column = first(std::min({a.x, b.x, c.x}), kColumns); column < end(std::max({a.x, b.x, c.x}), kColumns);
             ++column) {
            const Vec2 p{(static_cast<float>(column) + 0.49f) / kColumns * 2 - 1,
                         (static_cast<float>(row) + 0.52f) / kRows * 2 - 1};
            const bool isInside = side(a, b, p) * turn > 0 && side(b, c, p) * turn > 0 && side(c, a, p) * turn > 0;
            if (!isInside) continue;
            auto& here = painters[static_cast<std::size_t>(row) * kColumns + column];
            if (hides) here.clear();
            here.push_back(painter);
        }
    }
}

void PaintedPoints::Tell(const std::function<void(const Drawable&, ShaderLevel, double)>& hear) const {
    std::map<Painter, int> counts;
    for (const auto& here : painters) {
        for (const Painter& painter : here) ++counts[painter];
    }
    // A painter counts once for each of its triangles over a point, so overlapping ones can push
    // its share above 1.
    for (const auto& [painter, count] : counts) {
        hear(*painter.drawable, painter.program, static_cast<double>(count) / (kColumns * kRows));
    }
}
