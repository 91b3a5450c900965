/*
 * Fills in textured rectangles, scales packed colours and measures the box around a geometry's
 * vertices.
 */
#include "engine/draw/geometry.h"

#include <algorithm>

#include "engine/draw/picture.h"

DrawVertex* Geometry::AddRectangle(const Rect& box, const Affine& place, const Picture& picture, Color color) {
    const Rect& uv = picture.Uv();
    DrawVertex* corners = AddQuad();
    for (int i = 0; i < 4; ++i) {
        // Follows the corner order of `AddQuad`: (right, up) is (0, 0), (0, 1), (1, 1), (1, 0).
        const auto right = static_cast<float>(i >= 2), up = static_cast<float>(i == 1 || i == 2);
        DrawVertex& corner = corners[i];
        corner.position = place.Apply(Vec2{box.x + right * box.width, box.y + up * box.height});
        corner.uv = {uv.x + right * uv.width, uv.y + up * uv.height};
        corner.colour = PackColour(color);
        corner.page = picture.Page();
    }
    // The pointer is valid only until more vertices are added, since the vector may then move.
    return corners;
}

std::uint32_t MultiplyColour(std::uint32_t colour, const Color& factor) {
    const auto channel = [&](int shift, float by) {
        // Adding 0.5 rounds to the nearest integer: 255 * 0.5 + 0.5 = 128. The clamp keeps factors
        // above 1 from spilling into the next channel.
        const float value = static_cast<float>(colour >> shift & 255) * by + 0.5f;
        return static_cast<std::uint32_t>(Clamp(value, 0, 255)) << shift;
    };
    return channel(0, factor.r) | channel(8, factor.g) | channel(16, factor.b) | channel(24, factor.a);
}

Rect Geometry::Bounds() const {
    if (vertices.empty()) return {};
    // Starting at the first vertex instead of at zero keeps the point (0, 0) out of the box.
    Vec2 min = vertices[0].position, max = min;
    for (const DrawVertex& v : vertices) {
        min = {std::min(min.x, v.position.x), std::min(min.y, v.position.y)};
        max = {std::max(max.x, v.position.x), std::max(max.y, v.position.y)};
    }
    return {min.x, min.y, max.x - min.x, max.y - min.y};
}
