/*
 * Builds the programs for the graphics processor and selects one for the triangles that follow.
 * All three levels share one vertex source and one pixel source; the definitions that Names puts
 * in front switch parts of them on. Use makes a program when its level is first needed, keeps it,
 * and sets its transformation on each call. A level must cover the shades of its triangles: at
 * Text, for example, a grey picture would keep its colours.
 */
#include "engine/draw/shaders.h"

#include <GLES3/gl3.h>

#include <array>
#include <stdexcept>
#include <string>

#include "engine/draw/look.h"

namespace {
// Multiplies the tint by its alpha, as Renderer::StartBlending expects: red with alpha 0.5 becomes
// (0.5, 0, 0, 0.5). z is 0 for every vertex, so the depth is the middle of the current
// glDepthRangef, for example 0.75 for 0.5 to 1. `mode` is flat because integers can't be
// interpolated, while `extra` is interpolated between the corners.
constexpr const char* kVertexProgram = R"(
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 colour;
layout(location = 3) in uint page;
out vec3 texel;
out vec4 tint;
uniform vec4 matrix;
uniform vec2 offset;
#if LEVEL > 0
layout(location = 4) in uint shade;
layout(location = 5) in vec4 values;
flat out int mode;
out vec4 extra;
#endif

void main() {
    gl_Position = vec4(matrix.xy * position.x + matrix.zw * position.y + offset, 0.0, 1.0);
    texel = vec3(uv, float(page));
    tint = vec4(colour.rgb * colour.a, colour.a);
#if LEVEL > 0
    mode = int(shade);
    extra = values;
#endif
}
)";

// The meaning of `extra` depends on the mode. Recolour takes degrees of hue and two factors; Shift
// takes degrees and two percentages to add. Both divide by alpha first and multiply afterwards,
// because the pages are premultiplied. Outlines take the picture's corners, so that samples beyond
// them count as empty and neighbours on the page don't show. Crop takes a position in which the
// visible circle has radius 1. In Glyph, 0.5 is the edge and `extra.x` moves it outwards in
// texels: a stored 0.75 lies 0.25 * 2 * 6 = 3 texels inside.
constexpr const char* kPixelProgram = R"(
precision highp float;
precision mediump sampler2DArray;
in vec3 texel;
in vec4 tint;
out vec4 pixel;
uniform sampler2DArray pages;
#if LEVEL > 0
flat in int mode;
in vec4 extra;

// Text: the page holds distances to the edge of the character.
float Glyph(float distance) {
    vec2 across = fwidth(texel.xy) * PAGE_SIZE;
    return clamp(((distance - 0.5) * 2.0 * GLYPH_RANGE + extra.x) / max(0.5 * (across.x + across.y), 1e-4) + 0.5,
                 0.0, 1.0);
}
#endif
#if LEVEL > 1
const vec3 kBrightness = vec3(0.299, 0.587, 0.114);

vec3 HueOf(float hue) {
    return clamp(abs(fract(hue + vec3(1.0, 2.0 / 3.0, 1.0 / 3.0)) * 6.0 - 3.0) - 1.0, 0.0, 1.0);
}

// Hue 0..1, chroma and largest channel.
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
    float saturation = clamp((room < 1e-5 ? 0.0 : h.y / room) + extra.y / 100.0, 0.0, 1.0);
    light = clamp(light + extra.z / 100.0, 0.0, 1.0);
    if (h.y == 0.0) saturation = 0.0;
    return light + saturation * (1.0 - abs(2.0 * light - 1.0)) * (HueOf(h.x + extra.x / 360.0) - 0.5);
}

// Outside of the picture there is nothing. The values hold its corners on the page.
float IsInside(vec2 at) {
    vec2 inside = step(extra.xy, at) * step(at, extra.zw);
    return inside.x * inside.y;
}

// The largest alpha close by.
float Around() {
    vec2 reach = min(OUTLINE_WIDTH * fwidth(texel.xy), vec2(OUTLINE_ROOM / PAGE_SIZE));
    float most = 0.0;
    for (int i = 0; i < 12; ++i) {
        float angle = float(i) * 0.5235988;
        vec2 at = texel.xy + reach * vec2(cos(angle), sin(angle));
        most = max(most, IsInside(at) * textureLod(pages, vec3(at, texel.z), 0.0).a);
    }
    return most;
}

// Everything but a hole, whose half width and height, or radius, the values hold; uv counts from its middle.
float OutsideHole() {
    vec2 beyond = abs(texel.xy) - extra.xy;
    float distance = extra.z > 0.0 ? length(texel.xy) - extra.z : max(beyond.x, beyond.y);
    return clamp(distance / max(fwidth(distance), 1e-4) + 0.5, 0.0, 1.0);
}

float InsideCrop() {
    float distance = length(extra.xy) - 1.0;
    return clamp(0.5 - distance / max(fwidth(distance), 1e-4), 0.0, 1.0);
}
#endif

void main() {
#if LEVEL == 0
    pixel = texture(pages, texel, -0.5) * tint;
#else
    vec4 picture = texture(pages, texel, -0.5);
#if LEVEL > 1
    if (mode == GREY) {
        picture.rgb = vec3(dot(picture.rgb, kBrightness));
    } else if (mode == RECOLOUR) {
        picture.rgb = Recolour(picture.rgb / max(picture.a, 1e-3)) * picture.a;
    } else if (mode == SHIFT) {
        picture.rgb = Shift(picture.rgb / max(picture.a, 1e-3)) * picture.a;
    } else if (mode == OUTLINE || mode == GREY_OUTLINE) {
        picture *= IsInside(texel.xy);
        if (mode == GREY_OUTLINE) picture.rgb = vec3(dot(picture.rgb, kBrightness)) * 0.8;
        vec4 line = mode == OUTLINE ? vec4(1.0, 0.93, 0.6, 1.0) : vec4(0.85, 0.85, 0.85, 1.0);
        picture += line * Around() * (1.0 - picture.a);
    } else if (mode == HOLE_MASK) {
        picture = vec4(OutsideHole());
    } else if (mode == CROP) {
        picture *= InsideCrop();
    }
#endif
    if (mode == GLYPH) picture = vec4(Glyph(picture.a));
    pixel = picture * tint;
#endif
}
)";

// Returns the head of both sources. It has to come first, because GLSL allows nothing but blanks
// and comments before the version line. The shades are numbered from the enum, so the comparisons
// with `mode` follow it when it changes.
std::string Names(ShaderLevel level) {
    const auto define = [](const char* name, auto value) {
        // The type of the value matters: 2048.0 becomes "2048.000000", a float, which GLSL ES
        // needs since it doesn't convert integers by itself. LEVEL stays an integer for the #if
        // lines.
        return "#define " + std::string(name) + " " + std::to_string(value) + "\n";
    };
    const auto shade = [&](const char* name, Shade value) { return define(name, static_cast<int>(value)); };
    return "#version 300 es\n" + define("LEVEL", static_cast<int>(level)) + define("PAGE_SIZE", 2048.0) +
           define("GLYPH_RANGE", 6.0) + define("OUTLINE_WIDTH", 3.0) + define("OUTLINE_ROOM", kOutlineRoom) +
           shade("GREY", Shade::Grey) + shade("RECOLOUR", Shade::Recolour) + shade("SHIFT", Shade::Shift) +
           shade("OUTLINE", Shade::Outline) + shade("GREY_OUTLINE", Shade::GreyOutline) +
           shade("HOLE_MASK", Shade::HoleMask) + shade("CROP", Shade::Crop) + shade("GLYPH", Shade::Glyph);
}

void Attach(GLuint program, GLenum kind, const std::string& source) {
    const GLuint shader = glCreateShader(kind);
    const char* text = source.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    GLint isGood = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &isGood);
    if (!isGood) {
        char reason[2000] = "";
        glGetShaderInfoLog(shader, sizeof(reason), nullptr, reason);
        // Use has stored nothing at this point, so its next call for the level tries again.
        throw std::runtime_error("The graphics driver refuses a program: " + std::string(reason));
    }
    glAttachShader(program, shader);
    // Only marks the shader for deletion; it lives on as long as it is attached to the program.
    glDeleteShader(shader);
}
}  // namespace

Shaders::Program Shaders::Make(ShaderLevel level) {
    const GLuint program = glCreateProgram();
    Attach(program, GL_VERTEX_SHADER, Names(level) + kVertexProgram);
    Attach(program, GL_FRAGMENT_SHADER, Names(level) + kPixelProgram);
    glLinkProgram(program);
    // The sampler `pages` is never set and keeps its initial value 0, so the texture pages must be
    // bound to texture unit 0.
    return {program, glGetUniformLocation(program, "matrix"), glGetUniformLocation(program, "offset")};
}

void Shaders::Use(ShaderLevel level, const Affine& toView) {
    // One entry per ShaderLevel, in the order of the enum; a new level needs a larger array.
    // Program 0 means not made yet. Making one needs a current OpenGL context.
    static std::array<Program, 3> programs;
    Program& program = programs[static_cast<std::size_t>(level)];
    if (!program.program) program = Make(level);
    // Must come before the uniforms, which are set on the program in use.
    glUseProgram(program.program);
    // The pairs (a, b) and (c, d) are the images of the x and y axes: x becomes a * x + c * y +
    // t.x.
    glUniform4f(program.matrix, toView.a, toView.b, toView.c, toView.d);
    glUniform2f(program.offset, toView.t.x, toView.t.y);
}
