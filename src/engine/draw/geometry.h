#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>
#include <vector>

#include "engine/base/math.h"

class Picture;

/// How a drawable's pixels are coloured. All values are stored in the vertices, so that drawables with different
/// materials can share a draw call.
enum class Shade : std::uint8_t {
    Normal,
    Grey,
    Recolour,  ///< adds to the hue, multiplies saturation and value
    Shift,     ///< adds to hue, saturation and lightness; 0 changes nothing
    Outline,   ///< adds a pale yellow outline
    GreyOutline,
    HoleMask,  ///< covers everything but a hole
    Crop,      ///< cuts the picture to an ellipse
    /// Text. The picture's alpha holds the distance to the edge of the character: 0.5 on the edge, 1 at Font::kRange
    /// page pixels inside, 0 as far outside. `values[0]` moves the edge outwards, in page pixels.
    Glyph,
    GlyphOutline,  ///< for labels: an outline, drawn as wider glyphs behind the normal ones
    Water,         ///< the picture ripples; neighbours with different `WaveDelay` ripple out of phase
    Sweep,         ///< a light runs over the picture
    Silhouette,    ///< the picture's shape in a single colour
    WaterShadow,   ///< turns silhouettes into soft shadows that move with the water
};

BOOST_DESCRIBE_ENUM(Shade, Normal, Grey, Recolour, Shift, Outline, GreyOutline, HoleMask, Crop, Glyph, GlyphOutline,
                    Water, Sweep, Silhouette, WaterShadow)

/// One corner of a triangle, as sent to the graphics processor.
struct DrawVertex {
    Vec2 position;
    Vec2 uv;                 ///< position on the texture page, as fractions of its size
    std::uint32_t colour;    ///< red in the lowest byte
    std::uint16_t page = 0;  ///< number of the texture page; all pages are bound together
    /// The renderer replaces `Normal` by the shade of the drawable's material. It replaces `Glyph` only if the
    /// material's shade just changes colours.
    Shade shade = Shade::Normal;
    float values[4] = {};  ///< their meaning depends on the shade
};

inline std::uint32_t PackColour(Color c) {
    const auto byte = [](float v) { return static_cast<std::uint32_t>(Clamp01(v) * 255.0f + 0.5f); };
    return byte(c.r) | byte(c.g) << 8 | byte(c.b) << 16 | byte(c.a) << 24;
}

/// Multiplies each channel of a packed colour by a factor.
std::uint32_t MultiplyColour(std::uint32_t colour, const Color& factor);

/// Triangles that a drawable builds for the renderer.
struct Geometry {
    std::vector<DrawVertex> vertices;
    std::vector<std::uint32_t> indices;

    void Clear() { vertices.clear(), indices.clear(); }
    Rect Bounds() const;  ///< the box around all positions
    /// Adds a rectangle that shows the whole picture. `place` maps the box from local space to vertex positions.
    DrawVertex* AddRectangle(const Rect& box, const Affine& place, const Picture& picture, Color color);
    /// Adds a rectangle. The caller fills in its corners: bottom-left, top-left, top-right, bottom-right.
    DrawVertex* AddQuad() {
        const auto first = static_cast<std::uint32_t>(vertices.size());
        vertices.resize(first + 4);
        indices.insert(indices.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
        return &vertices[first];
    }
};
