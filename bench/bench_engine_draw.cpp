/*
 * Times whole frames and the building of vertices for 10,000 sprites. MakeScene creates the
 * engine's objects with a Mover, whose particles also give the baselines their positions. Each
 * iteration adds one time for the plain code and one for the engine, and Report turns them into
 * the counters that main looks up by name. MakeScene has to run before a BareProgram is made,
 * because it opens the window, and OpenGL calls need a context.
 */
#include <GLES3/gl3.h>
#include <benchmark/benchmark.h>

#include <algorithm>
#include <array>
#include <random>
#include <stdexcept>

#include "allocations.h"
#include "engine/draw/camera.h"
#include "engine/draw/layers.h"
#include "engine/draw/renderer.h"
#include "engine/draw/sprite.h"
#include "engine/draw/window.h"
#include "engine/scene/frame.h"
#include "engine/scene/register.h"
#include "engine/scene/scene.h"
#include "promises.h"

// Compares the engine with simple code that draws the same sprites. The two run alternately, so that other programs
// slow them equally.

namespace {
constexpr int kSprites = 10'000;
constexpr int kWidth = 1334, kHeight = 750;

/// Collects measured times. `Typical` returns their lower quartile, which is about what the code takes on an idle
/// machine.
class Times {
public:
    void Add(double time) { times.push_back(time); }
    // Reorders the times only as far as needed to put the right one at the quarter position: of
    // 300 times, it returns the one that has 75 others before it in sorted order. Needs at least
    // one time, because it reads an element. A second call returns the same value.
    double Typical() {
        const auto quarter = times.begin() + static_cast<std::ptrdiff_t>(times.size() / 4);
        std::nth_element(times.begin(), quarter, times.end());
        return *quarter;
    }

private:
    std::vector<double> times;
};

// Divides the two typical times, rather than averaging the ratios of single frames, so one
// disturbed frame has little influence.
void Report(benchmark::State& state, Times& plain, Times& ours) {
    state.counters["plain_us"] = plain.Typical();
    state.counters["ours_us"] = ours.Typical();
    state.counters["ratio"] = ours.Typical() / plain.Typical();
}

struct Particle {
    Vec2 start, speed;
    // The path starts again every 100 frames, so At(250) equals start + speed * 50. As a speed is
    // at most one pixel per frame in each direction, no sprite drifts further than 99 pixels along
    // an axis.
    Vec2 At(int frame) const { return start + speed * static_cast<float>(frame % 100); }
};
std::vector<Particle> MakeParticles() {
    std::mt19937 random(1);
    const auto upTo = [&](float most) { return std::uniform_real_distribution<float>(0, most)(random); };
    std::vector<Particle> particles(kSprites);
    // Braced lists are evaluated from left to right, so with the fixed seed each field gets the
    // same number in every run.
    for (auto& p : particles) p = {{upTo(kWidth), upTo(kHeight)}, {upTo(2) - 1, upTo(2) - 1}};
    return particles;
}

/// Draws the sprites with OpenGL directly, as the simplest program would.
class BareProgram {
public:
    BareProgram() {
        // The vertex shader turns pixels into clip coordinates from -1 to 1: x = 667 of 1334 gives
        // 0.5 * 2 - 1 = 0, the middle.
        constexpr const char* vertexSource =
            "#version 300 es\n"
            "layout(location = 0) in vec2 position; layout(location = 1) in vec2 uv; layout(location = 2) in vec4 c;\n"
            "out vec2 texel; out vec4 tint; uniform vec2 size;\n"
            "void main() { texel = uv; tint = c; gl_Position = vec4(position / size * 2.0 - 1.0, 0.0, 1.0); }";
        constexpr const char* pixelSource =
            "#version 300 es\n"
            "precision mediump float; in vec2 texel; in vec4 tint; out vec4 pixel; uniform sampler2D picture;\n"
            "void main() { pixel = texture(picture, texel) * tint; }";
        program = glCreateProgram();
        for (const auto& [kind, source] :
             {std::pair(GL_VERTEX_SHADER, vertexSource), std::pair(GL_FRAGMENT_SHADER, pixelSource)}) {
            const GLuint shader = glCreateShader(kind);
            glShaderSource(shader, 1, &source, nullptr);
            glCompileShader(shader);
            glAttachShader(program, shader);
        }
        glLinkProgram(program);
        glUseProgram(program);
        // A uniform is set in the program that is in use, so glUseProgram must come first. The
        // value stays with the program, and Frame need not set it again.
        glUniform2f(glGetUniformLocation(program, "size"), kWidth, kHeight);

        std::vector<std::uint32_t> indices;
        // Each sprite has four corners and two triangles that share a diagonal: the second sprite,
        // with i = 4, uses 4, 5, 6 and 4, 6, 7.
        for (std::uint32_t i = 0; i < kSprites * 4; i += 4)
            indices.insert(indices.end(), {i, i + 1, i + 2, i, i + 2, i + 3});
        glGenVertexArrays(1, &arrays);
        // Must be bound before the index buffer and the attributes, because the vertex array
        // records both. Each attribute also remembers the array buffer that is bound when its
        // pointer is set.
        glBindVertexArray(arrays);
        glGenBuffers(2, buffers.data());
        glBindBuffer(GL_ARRAY_BUFFER, buffers[0]);
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers[1]);
        glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indices.size() * 4), indices.data(),
                     GL_STATIC_DRAW);
        const auto at = [](std::size_t offset) { return reinterpret_cast<const void*>(offset); };
        // The offsets follow the layout of Corner: two floats of position, two floats of texture
        // coordinates from byte 8, and four colour bytes from byte 16. A change to Corner needs a
        // change here. GL_TRUE in the last call scales the bytes from 0 to 255 to the range 0 to
        // 1.
        glVertexAttribPointer(0, 2, GL_FLOAT, GL_FALSE, sizeof(Corner), at(0));
        glVertexAttribPointer(1, 2, GL_FLOAT, GL_FALSE, sizeof(Corner), at(8));
        glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Corner), at(16));
        for (GLuint i = 0; i < 3; ++i) glEnableVertexAttribArray(i);
        glGenTextures(1, &texture);
        glBindTexture(GL_TEXTURE_2D, texture);
        const std::vector<std::uint32_t> white(64 * 64, ~0u);
        glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, 64, 64, 0, GL_RGBA, GL_UNSIGNED_BYTE, white.data());
        // The default filter needs smaller copies of the picture. Only level 0 exists, so without
        // this line the texture would be incomplete and would not show its white texels.
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    }

    void Frame(const std::vector<Particle>& particles, int frame) {
        // Writes without a bounds check, so there must be no more than kSprites particles.
        Corner* out = corners.data();
        for (const Particle& particle : particles) {
            const Vec2 p = particle.At(frame);
            *out++ = {{p.x - 0.5f, p.y - 0.5f}, {0, 0}, ~0u};
            *out++ = {{p.x - 0.5f, p.y + 0.5f}, {0, 1}, ~0u};
            *out++ = {{p.x + 0.5f, p.y + 0.5f}, {1, 1}, ~0u};
            *out++ = {{p.x + 0.5f, p.y - 0.5f}, {1, 0}, ~0u};
        }
        // The engine draws between two calls of this method and may change any of this state, so
        // it is all set again.
        glBindFramebuffer(GL_FRAMEBUFFER, GameWindow::Frame());
        glViewport(0, 0, kWidth, kHeight);
        glClearColor(0, 0, 0, 1);
        glClear(GL_COLOR_BUFFER_BIT);
        glEnable(GL_BLEND);
        glBlendFunc(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA);
        glUseProgram(program);
        glBindTexture(GL_TEXTURE_2D, texture);
        glBindVertexArray(arrays);
        // The vertex array does not record this binding, and glBufferData writes to whichever
        // array buffer is bound.
        glBindBuffer(GL_ARRAY_BUFFER, buffers[0]);
        glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(corners.size() * sizeof(Corner)), corners.data(),
                     GL_STREAM_DRAW);
        glDrawElements(GL_TRIANGLES, kSprites * 6, GL_UNSIGNED_INT, nullptr);
    }

private:
    struct Corner {
        Vec2 position, uv;
        std::uint32_t colour;
    };
    // The braces hold a count and not an element, as an int does not convert to a Corner. The
    // 40,000 corners are allocated once and overwritten in each frame.
    std::vector<Corner> corners{kSprites * 4};
    GLuint program = 0, arrays = 0, texture = 0;
    std::array<GLuint, 2> buffers{};
};

/// Moves all sprites in each frame.
class Mover : public Component {
public:
    void Step(float) override {
        ++frame;
        for (std::size_t i = 0; i < objects.size(); ++i) {
            const Vec2 p = particles[i].At(frame);
            // Moves the origin to the middle of the window and counts 100 pixels as one unit:
            // pixel (767, 375) becomes (1, 0).
            objects[i]->SetLocalPosition({(p.x - kWidth / 2.0f) / 100, (p.y - kHeight / 2.0f) / 100, 0});
        }
    }
    std::vector<SceneObject*> objects;
    std::vector<Particle> particles;
    int frame = 0;
};

// Starts from an empty scene in each call. The returned mover belongs to the scene, so the
// reference is valid only until the next call destroys all roots.
Mover& MakeScene() {
    if (!GameWindow::IsOpen()) GameWindow::Open({.width = kWidth, .height = kHeight, .offscreen = true});
    // removes the objects of the previous benchmark
    while (!Scene::Roots().empty()) Scene::Roots().front()->DestroyNow();
    auto& camera = SceneObject::Create("Camera").Add<Camera>();
    // Half of 750 pixels at 100 pixels per unit, which matches the scale in Mover::Step.
    camera.SetHalfHeight(3.75f);
    camera.Object().SetPosition({0, 0, -10});
    const auto picture = std::make_shared<Picture>(Pixels(1, 1, {255, 255, 255, 255}));
    auto& mover = SceneObject::Create("Mover").Add<Mover>();
    mover.particles = MakeParticles();
    for (int i = 0; i < kSprites; ++i) {
        auto& sprite = SceneObject::Create("Sprite").Add<Sprite>();
        sprite.SetPicture(picture);
        // Keeps the objects in the order of the particles, because Step pairs them by index.
        mover.objects.push_back(&sprite.Object());
    }
    return mover;
}

void WholeFrame(benchmark::State& state) {
    Mover& mover = MakeScene();
    BareProgram bare;
    Times plain, ours;
    int frame = 0;
    for (auto _ : state) {
        ++frame;
        // Wait for the graphics card outside of the measured times.
        plain.Add(RealMicroseconds([&] { bare.Frame(mover.particles, frame); }));
        glFinish();
        ours.Add(RealMicroseconds(&RunFrame));
        glFinish();
    }
    Report(state, plain, ours);
    // Has to be read before the frames below, which replace the numbers of the last moving frame.
    state.counters["drawCalls"] = Renderer::LastFrame().drawCalls;
    mover.SetEnabled(false);
    // This frame takes in the last movement and the disabled mover. Only the next one is counted,
    // as the first without a change.
    RunFrame();
    const std::int64_t before = allocations;
    RunFrame();
    state.counters["allocationsWhenStill"] = static_cast<double>(allocations - before);
}
BENCHMARK(WholeFrame)->Iterations(300)->Repetitions(1)->Unit(benchmark::kMillisecond);

/// The data that `WriteFlat` needs for a sprite.
struct FlatSprite {
    Affine place;
    Rect box, uv;
    std::uint32_t colour;
    std::uint16_t page;
    Shade shade;
    float values[4];
};
// Expects room for four vertices per sprite, since it overwrites the vector and never lets it
// grow.
void WriteFlat(const std::vector<FlatSprite>& sprites, std::vector<DrawVertex>& vertices) {
    DrawVertex* out = vertices.data();
    for (const FlatSprite& s : sprites) {
        for (int i = 0; i < 4; ++i) {
            // Visits the corners in the order (0, 0), (0, 1), (1, 1), (1, 0): i = 2 gives x = 1
            // and y = 1.
            const auto x = static_cast<float>(i >= 2), y = static_cast<float>(i == 1 || i == 2);
            *out++ = {s.place.Apply(Vec2{s.box.x + x * s.box.width, s.box.y + y * s.box.height}),
                      {s.uv.x + x * s.uv.width, s.uv.y + y * s.uv.height},
                      s.colour,
                      s.page,
                      s.shade,
                      {s.values[0], s.values[1], s.values[2], s.values[3]}};
        }
    }
}

void MixLooks(const Mover& mover) {
    SortingLayers().Set({"A", "B", "C", "D"});
    // The first entry is null, so about a quarter of the sprites get no material of their own.
    const std::array materials{std::shared_ptr<Material>(), std::make_shared<Material>(Shade::Recolour),
                               std::make_shared<Material>(Shade::Grey), std::make_shared<Material>(Shade::Shift)};
    std::mt19937 random(2);
    for (SceneObject* object : mover.objects) {
        auto& sprite = *object->Get<Sprite>();
        sprite.SetSorting(static_cast<int>(random() % 4), static_cast<int>(random() % 20));
        sprite.SetMaterial(materials[random() % 4]);
        sprite.SetValue("_Hue", static_cast<float>(random() % 360));
    }
}

void VertexData(benchmark::State& state) {
    const bool moving = state.range(0) != 0;
    Mover& mover = MakeScene();
    MixLooks(mover);
    // Builds the data once before the timing, so the case without movement does not measure the
    // first build.
    Renderer::Update();
    std::vector<FlatSprite> sprites(kSprites, {{}, {0, 0, 1, 1}, {0, 0, 1, 1}, ~0u, 0, Shade::Normal, {}});
    std::vector<DrawVertex> vertices(kSprites * 4);
    Times plain, ours;
    std::int64_t allocated = 0;
    for (auto _ : state) {
        // Moving the objects, like copying the positions for the flat loop below, happens outside
        // the measured times. Only the production of vertices is compared.
        if (moving) mover.Step(0);
        for (int i = 0; i < kSprites; ++i) sprites[i].place.t = mover.particles[i].At(mover.frame);
        plain.Add(RealMicroseconds([&] {
            WriteFlat(sprites, vertices);
            benchmark::ClobberMemory();
        }));
        const std::int64_t before = allocations;
        ours.Add(RealMicroseconds([] { Renderer::Update(); }));
        // Each iteration overwrites this number, so the counter shows the last one and not the
        // growth of buffers at the start.
        allocated = allocations - before;
    }
    Report(state, plain, ours);
    state.counters["allocations"] = static_cast<double>(allocated);
}
void MovingVertexData(benchmark::State& state) {
    VertexData(state);
}
BENCHMARK(MovingVertexData)->Arg(1)->Iterations(300)->Unit(benchmark::kMillisecond);
void UnchangedVertexData(benchmark::State& state) {
    VertexData(state);
}
BENCHMARK(UnchangedVertexData)->Arg(0)->Iterations(300)->Unit(benchmark::kMillisecond);
}  // namespace

// Stands outside the unnamed namespace, because an explicit instantiation must be in a namespace
// that encloses the template.
template class RegisterClass<Mover>;

int main(int count, char** words) {
    const Results results(count, words);
    Promise("a frame of 10,000 moving sprites, without waiting for the graphics card, against a bare program",
            results.Counter("WholeFrame", "ratio"), 4, "x");
    Promise("draw calls of that frame", results.Counter("WholeFrame", "drawCalls"), 5);
    Promise("allocations of that frame once nothing moves", results.Counter("WholeFrame", "allocationsWhenStill"), 0);
    Promise("vertices of 10,000 moving mixed sprites, against a flat loop that writes them",
            results.Counter("MovingVertexData/1", "ratio"), 3, "x");
    // The limit is a hundredth of the loop's time: if the loop takes 100 microseconds, an update
    // without changes may take 1.
    Promise("vertices of 10,000 sprites that did not change, against the same loop",
            results.Counter("UnchangedVertexData/0", "ratio"), 0.01, "x");
}
