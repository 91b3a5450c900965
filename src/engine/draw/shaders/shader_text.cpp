/*
 * Assembles the GLSL source of each shader level from shared pieces of text. Head comes first and
 * defines the levels, shades and sizes as numbers, so that the shaders compare against the same
 * values as the C++ enums. PixelShaderText then appends the functions that a level needs and ends
 * with `main`, whose `#if` conditions must agree with the pieces appended. The vertex and pixel
 * shader of one program must have the same level, because the variables passed between them depend
 * on it.
 */
#include "engine/draw/shaders/shader_text.h"

#include <boost/describe/enumerators.hpp>
#include <boost/mp11/algorithm.hpp>
#include <cctype>

#include "engine/draw/pages.h"
#include "engine/draw/shaders/look.h"
#include "engine/draw/shaders/shaders.h"
#include "engine/text/font.h"

namespace {
// Levels with FADES pass three weights instead of the shade and its values, which keeps the work
// per pixel small. Recolour with saturation 0.5 and value 0.8 gives the weights 0.4, 0.4 and 0, so
// the colour (1, 0.5, 0) becomes (0.8, 0.6, 0.4). Depth falls from 1 at vertex 0 to 0 at vertex
// 524288 and stops at -1 from vertex 1048576 on, so later vertices all share the nearest depth.
// The attribute locations must match those in TriangleBuffer::Make.
constexpr const char* kVertexText = R"(
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 colour;
layout(location = 3) in uint page;
out vec3 texel;
out vec4 tint;
uniform vec4 matrix;
uniform vec2 offset;
#if LEVEL > PLAIN
layout(location = 4) in uint shade;
layout(location = 5) in vec4 values;
#endif
#if LEVEL > FADED
flat out int mode;
out vec4 extra;
#endif
#if FADES
flat out vec3 parts;

// A faded colour is a weighted sum of the original colour, its largest channel and its brightness. Returns the three
// weights.
vec3 Parts() {
    if (int(shade) == GREY) return vec3(0.0, 0.0, 1.0);
    if (int(shade) == RECOLOUR) return vec3(values.y, 1.0 - values.y, 0.0) * values.z;
    return vec3(1.0, 0.0, 0.0);
}
#endif

// Vertices are stored from back to front, so a higher gl_VertexID means closer to the camera.
void main() {
    float depth = max(1.0 - float(gl_VertexID) / 524288.0, -1.0);
    gl_Position = vec4(matrix.xy * position.x + matrix.zw * position.y + offset, depth, 1.0);
    texel = vec3(uv, float(page));
    tint = vec4(colour.rgb * colour.a, colour.a);
#if LEVEL > FADED
    mode = int(shade);
    extra = values;
#endif
#if FADES
    parts = Parts();
#endif
}
)";

// Colours on the pages are premultiplied by alpha.
constexpr const char* kCommonText = R"(
precision highp float;
precision mediump sampler2DArray;
in vec3 texel;
in vec4 tint;
out vec4 pixel;
uniform sampler2DArray pages;
#if LEVEL > FADED
flat in int mode;
in vec4 extra;
#endif
#if FADES
flat in vec3 parts;
#endif

const vec3 kBrightness = vec3(0.299, 0.587, 0.114);
)";

// The divisor is the number of page pixels per screen pixel, so the soft edge stays about one
// screen pixel wide at any zoom. At a scale of 1, a point on the edge gets 0.5, and a point half a
// pixel inside gets 1. The lower limit of 1e-4 prevents a division by zero.
constexpr const char* kGlyphText = R"(
// Returns the share of the pixel that a character covers. `distance` is read from the texture page: 0.5 on the
// character's edge, more inside. `wider` moves the edge outwards by this many pixels of the page.
float Glyph(float distance, float wider) {
    vec2 across = fwidth(texel.xy) * PAGE_SIZE;
    return clamp(((distance - 0.5) * 2.0 * GLYPH_RANGE + wider) / max(0.5 * (across.x + across.y), 1e-4) + 0.5,
                 0.0, 1.0);
}
)";

// Recolour multiplies saturation and value, while Shift adds percentages to saturation and
// lightness; both turn the hue by degrees. Pure green has hue 2 / 6, chroma 1 and maximum 1, and
// HueOf turns that hue back into (0, 1, 0). Negative hues need no correction because `fract` wraps
// them. Shift keeps the saturation of greys at 0, since they have no hue and would otherwise turn
// red. Its lightness of 50 moves 0.5 to 0.75, and -50 moves it to 0. Coloured divides by alpha
// first because these formulas need colours that are not premultiplied.
constexpr const char* kColourText = R"(
vec3 HueOf(float hue) {
    return clamp(abs(fract(hue + vec3(1.0, 2.0 / 3.0, 1.0 / 3.0)) * 6.0 - 3.0) - 1.0, 0.0, 1.0);
}

// Returns the hue in turns around the colour wheel (from -1/6 to 5/6), the difference between the largest and the
// smallest channel, and the largest channel.
vec3 HueChromaMax(vec3 c) {
    float top = max(c.r, max(c.g, c.b)), chroma = top - min(c.r, min(c.g, c.b));
    if (chroma < 1e-5) return vec3(0.0, 0.0, top);
    float hue = top == c.r ? (c.g - c.b) / chroma : top == c.g ? 2.0 + (c.b - c.r) / chroma : 4.0 + (c.r - c.g) / chroma;
    return vec3(hue / 6.0, chroma, top);
}

vec3 Recolour(vec3 c) {
    vec3 h = HueChromaMax(c);
    float saturation = clamp(h.y / max(h.z, 1e-5) * extra.y, 0.0, 1.0), value = h.z * extra.z;
    return clamp(value * mix(vec3(1.0), HueOf(h.x + extra.x / 360.0), saturation), 0.0, 1.0);
}

vec3 Shift(vec3 c) {
    vec3 h = HueChromaMax(c);
    float light = h.z - 0.5 * h.y, room = 1.0 - abs(2.0 * light - 1.0);
    float saturation = h.y == 0.0 ? 0.0 : clamp(h.y / max(room, 1e-5) + extra.y / 100.0, 0.0, 1.0);
    // Positive lightness is the share of the way to white. Simply adding it would turn bright colours completely white.
    light = clamp(light + extra.z / 100.0 * (extra.z > 0.0 ? 1.0 - light : 1.0), 0.0, 1.0);
    return light + saturation * (1.0 - abs(2.0 * light - 1.0)) * (HueOf(h.x + extra.x / 360.0) - 0.5);
}

// True for a glyph whose colour the shade changes. `extra.w` is 1 plus the width of the outline for glyphs, and 0 for
// pictures.
bool IsColouredGlyph() {
    return (mode == GREY || mode == RECOLOUR || mode == SHIFT) && extra.w > 0.0;
}

vec4 Coloured(vec4 shown) {
    if (mode == GREY) return vec4(vec3(dot(shown.rgb, kBrightness)), shown.a);
    if (mode != RECOLOUR && mode != SHIFT) return shown;
    vec3 plain = shown.rgb / max(shown.a, 1e-3);
    return vec4((mode == RECOLOUR ? Recolour(plain) : Shift(plain)) * shown.a, shown.a);
}
)";

// Each function returns premultiplied colours or a coverage. Outlined samples 12 directions, 30
// degrees apart, and its reach is capped at OUTLINE_ROOM because Widen adds no more space than
// that. In Swept, the picture spans -1.4 to 1.4 along the band's direction and the band reaches
// 0.4 to each side, so centres at -1.8 and 1.8 leave the picture unlit at the start and the end.
// Shadow's eight weights fall from 1 to 0.4 and add up to 5.6; after the division by 3, the result
// is capped at 1.
constexpr const char* kEffectText = R"(
uniform float time;
uniform vec4 waterPlace, noiseArea;
uniform vec2 shapesSize;
uniform float noisePage;

// Returns 1 inside the picture and 0 outside. `extra` holds the picture's corners on the page.
float IsInside(vec2 at) {
    vec2 inside = step(extra.xy, at) * step(at, extra.zw);
    return inside.x * inside.y;
}

vec4 Outlined(vec4 picture) {
    vec2 reach = min(3.0 * fwidth(texel.xy), vec2(OUTLINE_ROOM / PAGE_SIZE));
    float around = 0.0;
    for (int i = 0; i < 12; ++i) {
        float angle = float(i) * 0.5235988;
        vec2 at = texel.xy + reach * vec2(cos(angle), sin(angle));
        around = max(around, IsInside(at) * textureLod(pages, vec3(at, texel.z), 0.0).a);
    }
    picture *= IsInside(texel.xy);
    if (mode == GREYOUTLINE) picture.rgb = vec3(dot(picture.rgb, kBrightness)) * 0.8;
    vec4 line = mode == OUTLINE ? vec4(1.0, 0.93, 0.6, 1.0) : vec4(0.85, 0.85, 0.85, 1.0);
    return picture + line * around * (1.0 - picture.a);
}

// Returns 0 inside the hole and 1 outside. `extra` holds half the hole's width, half its height, and the radius if it
// is round. `texel.xy` is relative to the hole's centre.
float OutsideHole() {
    vec2 beyond = abs(texel.xy) - extra.xy;
    float distance = extra.z > 0.0 ? length(texel.xy) - extra.z : max(beyond.x, beyond.y);
    return clamp(distance / max(fwidth(distance), 1e-4) + 0.5, 0.0, 1.0);
}

// In this function and those below, `extra.xy` is the pixel's position in the picture, from -1 to 1.
float InsideCrop() {
    float distance = length(extra.xy) - 1.0;
    return clamp(0.5 - distance / max(fwidth(distance), 1e-4), 0.0, 1.0);
}

// Ripples the inside of a picture. The edges stand still, so that neighbouring pictures stay joined.
vec4 Rippled() {
    vec2 inner = 1.0 - extra.xy * extra.xy;
    float phase = time * 1.6 + extra.z * 0.7;
    vec2 wave = vec2(sin(phase + extra.y * 4.0), cos(phase * 0.8 + extra.x * 4.0)) * inner.x * inner.y;
    vec4 water = texture(pages, vec3(texel.xy + wave * 3.0 / PAGE_SIZE, texel.z));
    return water + water.a * vec4(vec3(0.05 * wave.x), 0.0);
}

// Adds a slanted band of light. `extra.z` moves it from beyond the left edge (0) to beyond the right edge (1).
vec4 Swept(vec4 picture) {
    float band = extra.x + 0.4 * extra.y - mix(-1.8, 1.8, extra.z);
    return picture + picture.a * vec4(vec3(0.8 - 0.8 * smoothstep(0.0, 0.4, abs(band))), 0.0);
}

float Noise(vec2 at) {
    return textureLod(pages, vec3(noiseArea.xy + noiseArea.zw * fract(at), noisePage), 0.0).r;
}

// Returns the strength of the shadow at this pixel, from 0 to 1. Shadows fade with the distance from the object.
// `extra.zw` is how far they reach, as fractions of the picture's size.
float Shadow() {
    vec2 at = extra.xy * 0.5 + 0.5, world = waterPlace.xy + waterPlace.zw * at;
    vec2 swing = 0.01 * (vec2(Noise(world * 8.0), Noise(world.yx * 8.0 + 0.37)) - 0.5);
    float sum = 0.0;
    for (int i = 0; i < 8; ++i) {
        float far = float(i) / 7.0;
        vec2 back = (swing - extra.zw) * far, inside = step(0.0, at + back) * step(at + back, vec2(1.0));
        float shape = textureLod(pages, vec3(texel.xy + back * shapesSize, texel.z), 0.0).a;
        sum += shape * inside.x * inside.y * (1.0 - 0.6 * far);
    }
    return min(sum / 3.0, 1.0);
}

vec4 Changed(vec4 picture) {
    if (mode == OUTLINE || mode == GREYOUTLINE) return Outlined(picture);
    if (mode == HOLEMASK) return vec4(OutsideHole());
    if (mode == CROP) return picture * InsideCrop();
    if (mode == WATER) return Rippled();
    if (mode == SWEEP) return Swept(picture);
    if (mode == SILHOUETTE) return vec4(picture.a);
    if (mode == WATERSHADOW) return vec4(Shadow());
    return picture;
}
)";

// The order matters. Effects work on the picture from the page, and glyphs must turn their stored
// distance into coverage before the tint is multiplied in. Colour changes come after the tint, so
// that Grey also removes the tint's colour. The weighted sum under FADES can use premultiplied
// colours directly, because the channels, their maximum and their brightness all scale with alpha.
// Plain glyphs keep their outline width in `extra.x`, recoloured ones in `extra.w`.
constexpr const char* kMainText = R"(
void main() {
    vec4 picture = texture(pages, texel, -0.5);
#if LEVEL > COLOURS
    picture = Changed(picture);
#endif
#if LEVEL > FADED
    if (mode == GLYPH) picture = vec4(Glyph(picture.a, extra.x));
#endif
#if LEVEL > TEXT
    if (IsColouredGlyph()) picture = vec4(Glyph(picture.a, extra.w - 1.0));
#endif
    pixel = picture * tint;
#if FADES
    float top = max(pixel.r, max(pixel.g, pixel.b));
    pixel.rgb = parts.x * pixel.rgb + vec3(parts.y * top + parts.z * dot(pixel.rgb, kBrightness));
#elif LEVEL > TEXT
    pixel = Coloured(pixel);
#endif
}
)";

template <class Number>
std::string Define(const std::string& name, Number value) {
    // `std::to_string` writes a float with decimals, such as 8.000000, and an integer without.
    // GLSL ES does not convert integers to floats implicitly, so the type of `value` decides where
    // the name can be used.
    return "#define " + name + " " + std::to_string(value) + "\n";
}

/// Returns a #define for each enumerator, with its name in capitals.
template <class Enum>
std::string DefineAll() {
    std::string text;
    // Covers only enumerators listed in the enum's Boost description; one left out there has no
    // name in the shaders. GreyOutline, for example, becomes GREYOUTLINE.
    boost::mp11::mp_for_each<boost::describe::describe_enumerators<Enum>>([&](auto item) {
        std::string name = item.name;
        // The cast to unsigned char is needed because `toupper` is undefined for negative values.
        for (char& c : name) c = static_cast<char>(std::toupper(static_cast<unsigned char>(c)));
        text += Define(name, static_cast<int>(item.value));
    });
    return text;
}

std::string Head(ShaderLevel level) {
    // GLSL requires `#version` before everything else. FADES covers the levels where three weights
    // can express every colour change; higher levels call Coloured instead.
    return "#version 300 es\n" + DefineAll<ShaderLevel>() + DefineAll<Shade>() +
           Define("LEVEL", static_cast<int>(level)) + Define("PAGE_SIZE", static_cast<float>(Pages::kSize)) +
           Define("GLYPH_RANGE", static_cast<float>(Font::kRange)) + Define("OUTLINE_ROOM", kOutlineRoom) +
           "#define FADES (LEVEL == FADED || LEVEL == TEXT)\n";
}
}  // namespace

std::string VertexShaderText(ShaderLevel level) {
    return Head(level) + kVertexText;
}

std::string PixelShaderText(ShaderLevel level) {
    // GLSL needs declarations before their use, so the common inputs come first and `main` last.
    // Each level includes the pieces of those below it, which lets a higher level also draw
    // geometry meant for a lower one.
    std::string text = Head(level) + kCommonText;
    if (level >= ShaderLevel::Text) text += kGlyphText;
    if (level >= ShaderLevel::Colours) text += kColourText;
    if (level >= ShaderLevel::Effects) text += kEffectText;
    return text + kMainText;
}
