/*
 * Finds the lowest shader level that can draw some geometry, and builds and binds the OpenGL
 * program for a level. Programs are made on first use and kept in a static array, so a graphics
 * context must be current by then. LevelOf rates vertices by shade and values, and Use binds the
 * program and sends the view transformation. SetWater stores its input in the Effects program,
 * where it stays for later draws until it is set again.
 */
#include "engine/draw/shaders/shaders.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <array>
#include <stdexcept>
#include <string>

#include "engine/draw/picture.h"
#include "engine/draw/shaders/shader_text.h"
#include "engine/scene/frame.h"

namespace {
struct Program {
    GLuint program = 0;
    // A location is -1 if the linked program does not use that uniform.
    GLint matrix = 0, offset = 0, time = 0;
};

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
        throw std::runtime_error("The graphics driver refuses a program: " + std::string(reason));
    }
    glAttachShader(program, shader);
    // OpenGL only marks an attached shader for deletion, so it lives as long as the program needs
    // it.
    glDeleteShader(shader);
}

Program Make(ShaderLevel level) {
    const GLuint program = glCreateProgram();
    Attach(program, GL_VERTEX_SHADER, VertexShaderText(level));
    Attach(program, GL_FRAGMENT_SHADER, PixelShaderText(level));
    glLinkProgram(program);
    const auto find = [&](const char* name) { return glGetUniformLocation(program, name); };
    return {program, find("matrix"), find("offset"), find("time")};
}

const Program& Choose(ShaderLevel level) {
    // One slot for each ShaderLevel, indexed by its number; a new level needs a larger array.
    // Program 0 means that the level has not been built yet.
    static std::array<Program, 5> programs;
    Program& program = programs[static_cast<std::size_t>(level)];
    if (!program.program) program = Make(level);
    glUseProgram(program.program);
    return program;
}

/// True if the vertex makes its picture grey, paler or darker without changing the hue. False for glyphs, which need a
/// higher shader level.
bool IsFaded(const DrawVertex& vertex) {
    const auto& [hue, saturation, value, wider] = vertex.values;
    const auto isPart = [](float factor) { return factor >= 0 && factor <= 1; };
    // Within these limits, the weights in the vertex shader stay between 0 and 1 and need no
    // clamping. Saturation 0.5 with value 0.8 passes, while saturation 1.2 would give a weight of
    // -0.2 and goes to Colours.
    const bool keepsHue = vertex.shade == Shade::Recolour && hue == 0 && isPart(saturation) && isPart(value);
    return wider == 0 && (vertex.shade == Shade::Grey || keepsHue);
}

ShaderLevel LevelOf(const DrawVertex& vertex) {
    using enum Shade;
    const Shade shade = vertex.shade;
    if (shade == Normal) return ShaderLevel::Plain;
    // Must precede the tests below: it takes grey pictures out, so that a Grey vertex in the last
    // line is a glyph.
    if (IsFaded(vertex)) return ShaderLevel::Faded;
    if (shade == Glyph) return ShaderLevel::Text;
    return shade == Grey || shade == Recolour || shade == Shift ? ShaderLevel::Colours : ShaderLevel::Effects;
}
}  // namespace

ShaderLevel LevelOf(const Geometry& geometry) {
    auto level = ShaderLevel::Plain;
    // One demanding vertex raises the level for the whole geometry; without vertices it stays
    // Plain.
    for (const DrawVertex& vertex : geometry.vertices) level = std::max(level, LevelOf(vertex));
    return level;
}

void Shaders::Use(ShaderLevel level, const Affine& toView) {
    const Program& program = Choose(level);
    glUniform4f(program.matrix, toView.a, toView.b, toView.c, toView.d);
    glUniform2f(program.offset, toView.t.x, toView.t.y);
    // Only the Effects text declares `time`, so the other programs have no location for it.
    if (program.time >= 0) glUniform1f(program.time, FrameClock::Time());
}

void Shaders::SetWater(const Rect& place, const Picture& shapes, const Picture& noise) {
    // Choose also binds the program, which `glUniform` calls require.
    const GLuint program = Choose(ShaderLevel::Effects).program;
    const Rect& area = noise.Uv();
    glUniform4f(glGetUniformLocation(program, "waterPlace"), place.x, place.y, place.width, place.height);
    glUniform4f(glGetUniformLocation(program, "noiseArea"), area.x, area.y, area.width, area.height);
    glUniform1f(glGetUniformLocation(program, "noisePage"), noise.Page());
    glUniform2f(glGetUniformLocation(program, "shapesSize"), shapes.Uv().width, shapes.Uv().height);
}
