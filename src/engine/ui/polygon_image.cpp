#include "engine/ui/polygon_image.h"

#include "engine/draw/picture.h"
#include "engine/scene/register.h"

namespace {
const RegisterClass<PolygonImage> registration;
}

void PolygonImage::SetWeights(std::vector<float> weights) {
    if (edge.Weights == weights) return;
    edge.Weights = std::move(weights);
    MarkChanged();
}

void PolygonImage::Build(Geometry& out, const Affine& place) {
    const std::size_t corners = edge.Weights.size();
    if (corners < 3) return;
    const Picture& shown = GetPicture() ? *GetPicture() : Picture::White();
    const Rect area = LocalBounds(), uv = shown.Uv();
    const auto add = [&](Vec2 at) {  // from the middle, -1 to 1
        const Vec2 part = (at + Vec2{1, 1}) / 2;
        out.vertices.push_back({.position = place.Apply(area.Min() + area.Size() * part),
                                .uv = uv.Min() + uv.Size() * part,
                                .colour = PackColour(color),
                                .page = shown.Page()});
    };
    const auto middle = static_cast<std::uint32_t>(out.vertices.size());
    add({});
    for (std::size_t i = 0; i < corners; ++i) {
        const float angle = (90 + 360 * static_cast<float>(i) / static_cast<float>(corners)) * kDegreesToRadians;
        add(Vec2{std::cos(angle), std::sin(angle)} * Clamp01(edge.Weights[i]));
        const auto at = static_cast<std::uint32_t>(i), next = static_cast<std::uint32_t>((i + 1) % corners);
        out.indices.insert(out.indices.end(), {middle, middle + 1 + next, middle + 1 + at});
    }
}
