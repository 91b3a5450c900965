/*
 * Writes a drawable's material into its vertices: the tint goes into the colour, and the shade
 * with up to four numbers goes into `shade` and `values` for the shaders. Dress runs the steps,
 * ShadeOf chooses the shade and Fill computes the numbers. What `values` means depends on the
 * shade, so Fill and the shader text must change together. Dress multiplies colours in place and
 * therefore expects newly built geometry; a second call would apply the tint twice.
 */
#include "engine/draw/shaders/look.h"

#include <algorithm>

#include "engine/draw/drawable.h"
#include "engine/draw/pages.h"

namespace {
struct Box {
    Vec2 min, max;
};
/// Returns the part of the texture page that the triangles show, in texture coordinates.
Box Shown(const Geometry& geometry) {
    // Needs at least one vertex, which Dress ensures by returning early for empty geometry.
    Box box{geometry.vertices[0].uv, geometry.vertices[0].uv};
    for (const DrawVertex& v : geometry.vertices) {
        box.min = {std::min(box.min.x, v.uv.x), std::min(box.min.y, v.uv.y)};
        box.max = {std::max(box.max.x, v.uv.x), std::max(box.max.y, v.uv.y)};
    }
    return box;
}

// Equal values at all corners stay constant when they are interpolated across the triangles.
void SetAll(Geometry& geometry, Vec4 values) {
    for (DrawVertex& v : geometry.vertices) {
        v.values[0] = values.x, v.values[1] = values.y, v.values[2] = values.z, v.values[3] = values.w;
    }
}

/// Enlarges a single rectangle to make room for an outline.
void Widen(Geometry& geometry, const Box& shown) {
    if (geometry.vertices.size() != 4) return;
    const Vec2 size = shown.max - shown.min;
    if (size.x <= 0 || size.y <= 0) return;
    constexpr float room = 2 * kOutlineRoom / Pages::kSize;
    // The factor adds kOutlineRoom on both sides. A picture 32 pixels wide gets 1 + 16 / 32 = 1.5,
    // so it becomes 48 pixels wide with 8 extra on each side.
    const Vec2 factor{1 + room / size.x, 1 + room / size.y}, uvMiddle = (shown.min + shown.max) / 2;
    auto& v = geometry.vertices;
    const Vec2 middle = (v[0].position + v[2].position) / 2;
    // Half of each side as a vector, so that a rotated or skewed rectangle grows along its own
    // sides. These are computed before the corners are overwritten.
    const Vec2 right = (v[3].position - v[0].position) / 2 * factor.x,
               up = (v[1].position - v[0].position) / 2 * factor.y;
    v[0].position = middle - right - up, v[1].position = middle - right + up;
    v[2].position = middle + right + up, v[3].position = middle + right - up;
    // The texture coordinates grow by the same factor as the positions, which keeps the picture's
    // scale. They now reach into neighbouring pictures on the page, which the shader hides by
    // testing against the original corners.
    for (DrawVertex& corner : v) corner.uv = uvMiddle + (corner.uv - uvMiddle) * factor;
}

class Values {
public:
    explicit Values(const Drawable& drawable) : drawable(drawable) {}
    Vec4 operator()(MaterialValue value) const { return drawable.GetValue(value); }
    float Number(MaterialValue value) const { return drawable.GetValue(value).x; }

private:
    // Only a reference, so this object must not outlive the drawable.
    const Drawable& drawable;
};

bool ChangesColours(Shade shade) {
    return shade == Shade::Grey || shade == Shade::Recolour || shade == Shade::Shift;
}

/// Stores the material's colour changes in the vertices. A vertex's `values[3]` becomes 0 for pictures, and 1 plus the
/// width of the outline for glyphs.
void SetColours(Geometry& geometry, Shade shade, const Values& values) {
    using enum MaterialValue;
    const float last = values.Number(shade == Shade::Shift ? Lightness : MaterialValue::Value);
    for (DrawVertex& v : geometry.vertices) {
        // Must come before the next line, which overwrites `values[0]`, the glyph's outline width.
        // A width of 2 is stored as 3 and no outline as 1, so any result above 0 still marks a
        // glyph.
        v.values[3] = v.shade == Shade::Glyph ? 1 + v.values[0] : 0;
        v.values[0] = values.Number(Hue), v.values[1] = values.Number(Saturation), v.values[2] = last;
    }
}

// Shades without a branch here keep the values that their vertices already have.
void Fill(Geometry& geometry, Shade shade, const Values& values, const Affine& canvas) {
    using enum MaterialValue;
    if (ChangesColours(shade)) {
        SetColours(geometry, shade, values);
    } else if (shade == Shade::Outline || shade == Shade::GreyOutline) {
        // Measured before Widen, because the shader needs the corners of the picture itself to cut
        // off what lies around it.
        const Box shown = Shown(geometry);
        Widen(geometry, shown);
        SetAll(geometry, {shown.min.x, shown.min.y, shown.max.x, shown.max.y});
    } else if (shade == Shade::HoleMask) {
        const Affine toCanvas = Inverse(canvas);
        const Vec4 center = values(Center);
        // Here the texture coordinates no longer point at the page: they hold the distance from
        // the hole's centre in canvas units. They depend on the positions, so this shade needs a
        // rebuild after a move.
        for (DrawVertex& v : geometry.vertices) v.uv = toCanvas.Apply(v.position) - Vec2{center.x, center.y};
        SetAll(geometry, {values.Number(SliderX), values.Number(SliderY), values.Number(Slider), 0});
    } else if (shade == Shade::Crop || shade == Shade::Water || shade == Shade::Sweep) {
        const Box shown = Shown(geometry);
        const Vec2 middle = (shown.min + shown.max) / 2, half = (shown.max - shown.min) / 2;
        for (DrawVertex& v : geometry.vertices) {
            // Maps the picture to the range from -1 to 1: for coordinates from 0.25 to 0.75, the
            // middle is 0.5 and half the size 0.25, so 0.25 becomes -1. A picture without extent
            // gets 0 instead of a division by zero.
            v.values[0] = half.x > 0 ? (v.uv.x - middle.x) / half.x : 0;
            v.values[1] = half.y > 0 ? (v.uv.y - middle.y) / half.y : 0;
            v.values[2] = shade == Shade::Water ? values.Number(WaveDelay) : values.Number(Percent);
        }
    }
}

}  // namespace

Shade ShadeOf(const Drawable& drawable) {
    using enum MaterialValue;
    const Values values(drawable);
    const Shade shade = drawable.GetMaterial() ? drawable.GetMaterial()->GetShade() : Shade::Normal;
    const auto is = [&](MaterialValue value, float neutral) { return values.Number(value) == neutral; };
    // Recolour multiplies saturation and value, so 1 is neutral for them; Shift adds its numbers,
    // so 0 is. Returning Normal here lets such drawables use the plain shader.
    if (shade == Shade::Recolour && is(Hue, 0) && is(Saturation, 1) && is(MaterialValue::Value, 1))
        return Shade::Normal;
    if (shade == Shade::Shift && is(Hue, 0) && is(Saturation, 0) && is(Lightness, 0)) return Shade::Normal;
    return shade == Shade::GlyphOutline ? Shade::Normal : shade;
}

bool CanMove(Shade shade) {
    return shade != Shade::HoleMask && shade != Shade::Outline && shade != Shade::GreyOutline;
}

void Dress(Geometry& geometry, const Drawable& drawable, float alpha, const Affine& canvas) {
    if (geometry.vertices.empty()) return;
    const Values values(drawable);
    const Vec4 tint = values(MaterialValue::Color);
    const Color factor{tint.x, tint.y, tint.z, tint.w * alpha};
    if (factor != Color{}) {
        for (DrawVertex& v : geometry.vertices) v.colour = MultiplyColour(v.colour, factor);
    }
    const Shade shade = ShadeOf(drawable);
    // Glyphs accept only colour changes, and vertices that already have another shade accept
    // nothing. A single refusal leaves the whole geometry without the material's shade, but the
    // tint has been applied by then.
    const auto takesIt = [&](const DrawVertex& v) {
        return v.shade == Shade::Normal || (v.shade == Shade::Glyph && ChangesColours(shade));
    };
    if (shade == Shade::Normal || !std::all_of(geometry.vertices.begin(), geometry.vertices.end(), takesIt)) return;
    Fill(geometry, shade, values, canvas);
    // Comes after Fill, because SetColours recognises glyphs by their old shade.
    for (DrawVertex& v : geometry.vertices) v.shade = shade;
}
