#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>
#include <vector>

#include "engine/base/math.h"

class Picture;

/// How a drawable's pixels are coloured. The shade and its values are stored in each vertex, so that drawables with
/// different materials can share a draw call.
enum class Shade : std::uint8_t {
    Normal,
    Grey,
    Recolour,  ///< changes colours in HSV: adds to the hue, multiplies saturation and value
    Shift,     ///< changes colours in HSL: adds to hue, saturation and lightness
    Outline,   ///< adds a pale yellow outline
    GreyOutline,
    HoleMask,  ///< fills the drawable with its colour, except for a hole
    Crop,      ///< cuts the picture to an ellipse
    /// A character of a text. The picture's alpha holds the distance to the character's edge: 0 is `Font::kRange`
    /// pixels outside, 0.5 is on the edge, and 1 is `Font::kRange` pixels inside. `values[0]` is the number of pixels
    /// by which to move the edge outwards. Pixels are those of the texture page, not of the screen.
    Glyph,
    GlyphOutline,  ///< adds an outline to a label, drawn as wider glyphs behind the text
    Water,         ///< makes the picture ripple; `MaterialValue::WaveDelay` shifts the phase of the waves
    Sweep,         ///< shows a band of light on the picture; `MaterialValue::Percent` moves it across
    Silhouette,    ///< the picture's shape in a single colour
    WaterShadow,   ///< turns silhouettes into soft shadows that move with the water
};

BOOST_DESCRIBE_ENUM(Shade, Normal, Grey, Recolour, Shift, Outline, GreyOutline, HoleMask, Crop, Glyph, GlyphOutline,
                    Water, Sweep, Silhouette, WaterShadow)

/// One corner of a triangle, as sent to the graphics processor.
struct DrawVertex {
    Vec2 position;
    Vec2 uv;                 ///< position on the texture page, from 0 to 1; with `HoleMask`, from the hole's centre
    std::uint32_t colour;    ///< red in the lowest byte
    std::uint16_t page = 0;  ///< index of the texture page; see `Pages`
    /// The renderer replaces `Normal` by the shade of the drawable's material. It replaces `Glyph` only if the
    /// material's shade is `Grey`, `Recolour` or `Shift`.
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
    /// Adds a rectangle and returns its four corners for the caller to fill in: bottom-left, top-left, top-right,
    /// bottom-right.
    DrawVertex* AddQuad() {
        const auto first = static_cast<std::uint32_t>(vertices.size());
        vertices.resize(first + 4);
        indices.insert(indices.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
        return &vertices[first];
    }
};
