#include "engine/draw/triangles/trim.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <span>

#include "engine/draw/geometry.h"
#include "engine/draw/triangles/outline.h"

namespace {
/// True if the shade keeps the picture's transparency.
bool KeepsAlpha(const DrawVertex& vertex) {
    using enum Shade;
    return vertex.shade == Normal || vertex.shade == Grey || vertex.shade == Recolour || vertex.shade == Shift;
}

/// True if the geometry consists only of rectangles that can be trimmed: each shows an unrotated part of a page, has
/// the same colour at all corners, and keeps the picture's transparency.
bool AreRectangles(const Geometry& geometry) {
    const auto& v = geometry.vertices;
    if (v.empty() || v.size() % 4 != 0 || geometry.indices.size() != v.size() / 4 * 6) return false;
    for (std::size_t i = 0; i < v.size(); i += 4) {
        const bool isUpright = v[i].uv.x == v[i + 1].uv.x && v[i + 2].uv.x == v[i + 3].uv.x &&
                               v[i].uv.y == v[i + 3].uv.y && v[i + 1].uv.y == v[i + 2].uv.y;
        const bool isEven =
            v[i].colour == v[i + 1].colour && v[i].colour == v[i + 2].colour && v[i].colour == v[i + 3].colour;
        if (!isUpright || !isEven || !KeepsAlpha(v[i])) return false;
    }
    return true;
}

/// Returns the vertex at `place`, which is in fractions of the rectangle's width and height.
DrawVertex At(const DrawVertex* rectangle, Vec2 place) {
    DrawVertex vertex = rectangle[0];
    const auto mix = [&](auto field) {
        const Vec2 origin = rectangle[0].*field;
        return origin + (rectangle[3].*field - origin) * place.x + (rectangle[1].*field - origin) * place.y;
    };
    vertex.position = mix(&DrawVertex::position);
    vertex.uv = mix(&DrawVertex::uv);
    return vertex;
}

/// Appends a convex polygon. If `hasSize` is false, the polygon paints nothing but takes the same room in the buffer.
/// This is used for the opaque part of a picture that is translucent now, so that the buffer need not be rebuilt when
/// the picture becomes opaque.
void AddPolygon(Geometry& out, std::span<const DrawVertex> corners, bool hasSize = true) {
    const auto first = static_cast<std::uint32_t>(out.vertices.size());
    out.vertices.insert(out.vertices.end(), corners.begin(), corners.end());
    for (std::uint32_t i = 2; i < corners.size(); ++i) {
        if (hasSize) {
            out.indices.insert(out.indices.end(), {first, first + i - 1, first + i});
        } else {
            out.indices.insert(out.indices.end(), {first, first, first});
        }
    }
}

/// If the vertices together show exactly one whole picture, returns the outline of this picture. Otherwise, or if the
/// picture has no outline, returns null.
const Outline* OutlineOf(std::span<const DrawVertex> vertices) {
    Vec2 low = vertices[0].uv, high = low;
    for (const DrawVertex& v : vertices) {
        if (v.page != vertices[0].page) return nullptr;
        low = {std::min(low.x, v.uv.x), std::min(low.y, v.uv.y)};
        high = {std::max(high.x, v.uv.x), std::max(high.y, v.uv.y)};
    }
    const Outline* outline = Outlines::Find(vertices[0].page, low);
    if (!outline) return nullptr;
    constexpr float kHalfPixel = 0.5f / Pages::kSize;
    const Vec2 rest = high - low - outline->sizeOnPage;
    return std::abs(rest.x) < kHalfPixel && std::abs(rest.y) < kHalfPixel ? outline : nullptr;
}

void AddPart(Geometry& out, const DrawVertex* rectangle, const Outline& outline, int from, int count, bool hasSize) {
    std::array<DrawVertex, Outline::kMost> corners;
    for (int i = 0; i < count; ++i) corners[i] = At(rectangle, outline.corners[from + i]);
    AddPolygon(out, {corners.data(), static_cast<std::size_t>(count)}, hasSize);
}

bool IsOpaque(const DrawVertex& vertex) {
    return vertex.colour >> 24 == 255;
}

/// Adds the opaque pieces of a sliced picture to `hiding`.
void AddHidingPieces(Geometry& hiding, std::span<const DrawVertex> pieces, const Outline& outline) {
    const Vec2 low = pieces[0].uv;
    const Rect& box = outline.opaqueBox;
    const Vec2 from = low + outline.sizeOnPage * box.Min(), to = low + outline.sizeOnPage * box.Max();
    for (std::size_t i = 0; i < pieces.size(); i += 4) {
        const Vec2 min = pieces[i].uv, max = pieces[i + 2].uv;
        const bool hides = min.x >= from.x && min.y >= from.y && max.x <= to.x && max.y <= to.y;
        if (hides) AddPolygon(hiding, pieces.subspan(i, 4), IsOpaque(pieces[i]));
    }
}

/// Trims each rectangle that shows a whole picture, such as the parts of a skeleton.
void TrimEach(Geometry& geometry) {
    static auto* trimmed = new Geometry;  // kept between calls to avoid allocations
    trimmed->Clear();
    const std::span<const DrawVertex> vertices = geometry.vertices;
    for (std::size_t i = 0; i < vertices.size(); i += 4) {
        const auto rectangle = vertices.subspan(i, 4);
        if (const Outline* outline = OutlineOf(rectangle)) {
            AddPart(*trimmed, rectangle.data(), *outline, 0, outline->around, true);
        } else {
            AddPolygon(*trimmed, rectangle);
        }
    }
    std::swap(geometry, *trimmed);
}
}  // namespace

const Outline* Trim(Geometry& geometry, Geometry& hiding) {
    if (!AreRectangles(geometry)) return nullptr;
    const std::span<const DrawVertex> vertices = geometry.vertices;
    const Outline* outline = OutlineOf(vertices);
    if (vertices.size() > 4) {
        // Add opaque parts only for the pieces of one sliced picture, which do not overlap. Opaque parts count as in
        // front of the whole drawable, so they would hide other rectangles that are drawn over them.
        const bool isSliced = outline && !OutlineOf(vertices.first(4));
        if (isSliced) AddHidingPieces(hiding, vertices, *outline);
        TrimEach(geometry);
        return nullptr;
    }
    if (!outline) return nullptr;
    const std::array<DrawVertex, 4> whole{vertices[0], vertices[1], vertices[2], vertices[3]};
    const bool hides = IsOpaque(whole[0]);
    if (outline->opaque > 0) AddPart(hiding, whole.data(), *outline, outline->around, outline->opaque, hides);
    geometry.Clear();
    AddPart(geometry, whole.data(), *outline, 0, outline->around, true);
    return outline;
}
