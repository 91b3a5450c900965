/*
 * Builds the mesh for an image cut to a polygon: a fan of triangles around the centre, plus a thin
 * rim that fades to transparent. New weights only mark the image as changed, and `Build` reads
 * them when it makes the geometry.
 */
#include "engine/ui/polygon_image.h"

#include "engine/draw/picture.h"
#include "engine/scene/register.h"

template class RegisterClass<PolygonImage>;

void PolygonImage::SetWeights(std::vector<float> weights) {
    if (edge.Weights == weights) return;
    edge.Weights = std::move(weights);
    MarkChanged();
}

void PolygonImage::Build(Geometry& out, const Affine& place) {
    constexpr float kSoftEdge = 1.5f;  // canvas units over which the rim fades, so that slanted sides look smooth
    const std::size_t corners = edge.Weights.size();
    if (corners < 3) return;
    const Picture& shown = GetPicture() ? *GetPicture() : Picture::White();
    const Rect area = LocalBounds(), uv = shown.Uv();
    const auto add = [&](Vec2 point, float alpha) {
        // Rim points can lie outside the area, so the fraction is clamped to keep them within the
        // picture's own part of the page.
        const Vec2 part{Clamp01((point.x - area.x) / area.width), Clamp01((point.y - area.y) / area.height)};
        out.vertices.push_back({.position = place.Apply(point),
                                .uv = uv.Min() + uv.Size() * part,
                                .colour = PackColour(color * Color{1, 1, 1, alpha}),
                                .page = shown.Page()});
    };
    const auto middle = static_cast<std::uint32_t>(out.vertices.size());
    add(area.Center(), 1);
    for (std::size_t i = 0; i < corners; ++i) {
        // Four corners get 90, 180, 270 and 360 degrees: top, left, bottom, right.
        const float angle = (90 + 360 * static_cast<float>(i) / static_cast<float>(corners)) * kDegreesToRadians;
        const Vec2 direction{std::cos(angle), std::sin(angle)};
        const Vec2 corner = area.Center() + direction * area.Size() * (Clamp01(edge.Weights[i]) / 2);
        add(corner, 1);
        add(corner + direction * kSoftEdge, 0);
        // Each corner adds an inner and an outer vertex after the middle one, so corner 1 has
        // middle + 3 and middle + 4. The modulo joins the last corner to the first.
        const auto inner = middle + 1 + 2 * static_cast<std::uint32_t>(i);
        const auto next = middle + 1 + 2 * static_cast<std::uint32_t>((i + 1) % corners);
        out.indices.insert(out.indices.end(), {middle, next, inner, inner, next, inner + 1, inner + 1, next, next + 1});
    }
}
