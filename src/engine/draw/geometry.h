#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>
#include <vector>

#include "engine/base/math.h"

class Picture;

/// How a drawable's pixels are coloured. All values travel with the vertices, so another material ends no draw call.
enum class Shade : std::uint8_t {
    Normal,
    Grey,
    Recolour,  ///< hue added, saturation and value multiplied
    Shift,     ///< hue, saturation and lightness added; 0 leaves the picture as it is
    Outline,   ///< fill outline
    GreyOutline,
    HoleMask,  ///< everything but a hole
    Crop,      ///< picture crop
    /// Text. The picture's alpha holds the distance to the edge of the character: 0.5 on the edge, 1 at Font::kRange
    /// page pixels inside, 0 as far outside. The first value moves the edge outwards, in page pixels.
    Glyph,
    GlyphOutline,  ///< only materials name it: a label with an outline draws wider glyphs below the others
    Water,         ///< the picture ripples; neighbours with other delays ripple out of phase
    Sweep,         ///< a light runs over the picture
    Silhouette,    ///< the picture's shape in one colour
    WaterShadow,   ///< silhouettes as soft shadows that the water moves
};

BOOST_DESCRIBE_ENUM(Shade, Normal, Grey, Recolour, Shift, Outline, GreyOutline, HoleMask, Crop, Glyph, GlyphOutline,
                    Water, Sweep, Silhouette, WaterShadow)

/// One corner as the graphics processor gets it.
struct DrawVertex {
    Vec2 position;
    Vec2 uv;                      ///< fractions of the texture page
    std::uint32_t colour;         ///< red in the lowest byte
    std::uint16_t page = 0;       ///< which texture page; all pages are bound together
    Shade shade = Shade::Normal;  ///< another one here has its values already: the material leaves it alone
    float values[4] = {};         ///< meaning by shade
};

inline std::uint32_t PackColour(Color c) {
    const auto byte = [](float v) { return static_cast<std::uint32_t>(Clamp01(v) * 255.0f + 0.5f); };
    return byte(c.r) | byte(c.g) << 8 | byte(c.b) << 16 | byte(c.a) << 24;
}

/// Each channel of a packed colour times a factor.
std::uint32_t MultiplyColour(std::uint32_t colour, const Color& factor);

/// Triangles that a drawable hands to the renderer, in the space that the renderer names.
struct Geometry {
    std::vector<DrawVertex> vertices;
    std::vector<std::uint32_t> indices;

    void Clear() { vertices.clear(), indices.clear(); }
    Rect Bounds() const;  ///< of all positions
    /// A box of local space that shows a whole picture.
    DrawVertex* AddRectangle(const Rect& box, const Affine& place, const Picture& picture, Color color);
    /// Four corners in the order bottom-left, top-left, top-right, bottom-right.
    DrawVertex* AddQuad() {
        const auto first = static_cast<std::uint32_t>(vertices.size());
        vertices.resize(first + 4);
        indices.insert(indices.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
        return &vertices[first];
    }
};
