/*
 * Packs pictures into the layers of one array texture and moves pixels to and from it. `Add` only
 * reserves room and queues the prepared pixels, which needs no graphics context. `Bind` then
 * enlarges the texture if pages were added and uploads the queue, so it must run before new areas
 * are drawn. A `PageArea` describes the picture without its gap, while rooms and uploads include
 * the gap, hence the shifts by `kGap`. The pages, the queue and the texture live in one shared
 * `State`.
 */
#include "engine/draw/pages.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <stdexcept>
#include <vector>

#include "engine/draw/room.h"
#include "engine/draw/window.h"

namespace {
/// Number of mipmap levels: full, half and quarter size, for cameras that show a large area.
constexpr int kLevels = 3;
// Reserved sizes are multiples of this, here 4, so that they can be halved once per smaller level
// without a remainder.
constexpr int kGrain = 1 << (kLevels - 1);
constexpr int kPagesAtOnce = 2;

struct Upload {
    int page, x, y;
    Pixels pixels;
};

struct State {
    std::vector<PageRoom> rooms;
    std::vector<Upload> waiting;
    GLuint texture = 0;
    int layers = 0;  ///< how many pages the texture has room for
};
State& Get() {
    // Never deleted, so pictures that are destroyed while the program exits can still give back
    // their areas.
    static auto* state = new State;
    return *state;
}

int WithGap(int length) {
    // Adds the gap on both sides and rounds up to the grain: 100 becomes 108, and 101 becomes 112.
    return (length + 2 * Pages::kGap + kGrain - 1) / kGrain * kGrain;
}

/// Multiplies colours by alpha, so that filtering leaves no dark seams, and fills the gap around the picture with its
/// border pixels.
Pixels Prepare(const Pixels& pixels) {
    Pixels out(WithGap(pixels.width), WithGap(pixels.height));
    for (int y = 0; y < out.height; ++y) {
        // Rows in the gap below and above are clamped to the nearest row of the picture.
        const Pixel* from = &pixels.At(0, std::clamp(y - Pages::kGap, 0, pixels.height - 1));
        Pixel *row = &out.At(0, y), *first = row + Pages::kGap;
        Pixel* end = std::transform(from, from + pixels.width, first, [](Pixel p) {
            const auto scale = [&](std::uint8_t v) { return static_cast<std::uint8_t>((v * p.a + 127) / 255); };
            return p.a == 255 ? p : p.a == 0 ? Pixel{0, 0, 0, 0} : Pixel{scale(p.r), scale(p.g), scale(p.b), p.a};
        });
        std::fill(row, first, *first);
        // Also fills the extra columns that come from rounding up to the grain.
        std::fill(end, row + out.width, end[-1]);
    }
    return out;
}

Pixels Half(const Pixels& pixels) {
    // Needs an even width and height, or the last column or row would be lost. Multiples of 4
    // allow two halvings.
    Pixels out(pixels.width / 2, pixels.height / 2);
    for (int y = 0; y < out.height; ++y) {
        for (int x = 0; x < out.width; ++x) {
            const Pixel a = pixels.At(2 * x, 2 * y), b = pixels.At(2 * x + 1, 2 * y);
            const Pixel c = pixels.At(2 * x, 2 * y + 1), d = pixels.At(2 * x + 1, 2 * y + 1);
            const auto mean = [](int sum) { return static_cast<std::uint8_t>((sum + 2) / 4); };
            out.At(x, y) = {mean(a.r + b.r + c.r + d.r), mean(a.g + b.g + c.g + d.g), mean(a.b + b.b + c.b + d.b),
                            mean(a.a + b.a + c.a + d.a)};
        }
    }
    return out;
}

GLuint MakeTexture(int layers) {
    GLuint texture = 0;
    glGenTextures(1, &texture);
    glBindTexture(GL_TEXTURE_2D_ARRAY, texture);
    // This storage can't be resized later, which is why `Grow` makes a new texture and copies the
    // old one.
    glTexStorage3D(GL_TEXTURE_2D_ARRAY, kLevels, GL_RGBA8, Pages::kSize, Pages::kSize, layers);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    return texture;
}

/// Reads layers of a texture through a framebuffer, which is the only way in OpenGL ES 3.0.
class LayerReader {
public:
    LayerReader() {
        glGenFramebuffers(1, &frame);
        glBindFramebuffer(GL_READ_FRAMEBUFFER, frame);
    }
    ~LayerReader() {
        // Reading must return to the window's own framebuffer, which need not be number 0.
        glBindFramebuffer(GL_READ_FRAMEBUFFER, GameWindow::Frame());
        glDeleteFramebuffers(1, &frame);
    }
    void Choose(GLuint texture, int level, int layer) {
        glFramebufferTextureLayer(GL_READ_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, texture, level, layer);
    }

private:
    GLuint frame = 0;
};

void Grow(State& state) {
    // `kPagesAtOnce` is small because the game stands still while the driver clears the new memory.
    const int layers = std::max(static_cast<int>(state.rooms.size()), state.layers + kPagesAtOnce);
    const GLuint larger = MakeTexture(layers);
    if (state.texture) {
        LayerReader reader;
        for (int layer = 0; layer < state.layers; ++layer) {
            for (int level = 0; level < kLevels; ++level) {
                reader.Choose(state.texture, level, layer);
                // Reads from the old texture through the framebuffer and writes to the larger one,
                // which `MakeTexture` has left bound.
                glCopyTexSubImage3D(GL_TEXTURE_2D_ARRAY, level, 0, 0, layer, 0, 0, Pages::kSize >> level,
                                    Pages::kSize >> level);
            }
        }
        glDeleteTextures(1, &state.texture);
    }
    state.texture = larger;
    state.layers = layers;
}

void Send(const Upload& upload) {
    Pixels smaller;
    for (int level = 0; level < kLevels; ++level) {
        // Each level is made from the one before: level 1 from the full picture, level 2 from
        // level 1.
        if (level > 0) smaller = Half(level == 1 ? upload.pixels : smaller);
        const Pixels& pixels = level == 0 ? upload.pixels : smaller;
        glTexSubImage3D(GL_TEXTURE_2D_ARRAY, level, upload.x >> level, upload.y >> level, upload.page, pixels.width,
                        pixels.height, 1, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data.data());
    }
}
}  // namespace

Rect PageArea::Uv() const {
    constexpr float k = 1.0f / Pages::kSize;
    return {static_cast<float>(x) * k, static_cast<float>(y) * k, static_cast<float>(width) * k,
            static_cast<float>(height) * k};
}

PageArea Pages::Add(const Pixels& pixels) {
    // The largest side, 2040, takes exactly 2048 with its gap, so it still fits an empty page. For
    // anything larger, the loop below could not find room.
    if (pixels.Empty() || pixels.width > kLargest || pixels.height > kLargest)
        throw std::invalid_argument("A picture of this size does not fit on a page");
    State& state = Get();
    const int width = WithGap(pixels.width), height = WithGap(pixels.height);
    std::optional<PageRoom::Place> place;
    std::size_t page = 0;
    while (!place) {
        if (page == state.rooms.size()) state.rooms.emplace_back(kSize);
        // Pages are tried from the first on, so room freed by `Remove` is used again. `page` has
        // already moved on when the loop ends, hence the `page - 1` below.
        place = state.rooms[page++].Take(width, height);
    }
    const PageArea area{static_cast<std::uint16_t>(page - 1), place->x + kGap, place->y + kGap, pixels.width,
                        pixels.height};
    state.waiting.push_back({area.page, area.x - kGap, area.y - kGap, Prepare(pixels)});
    return area;
}

void Pages::Remove(const PageArea& area) {
    // Must undo the shift and rounding of `Add` exactly, because the room was taken with the gap
    // included.
    Get().rooms[area.page].Free(area.x - kGap, area.y - kGap, WithGap(area.width));
}

void Pages::Bind() {
    State& state = Get();
    // Must come before the uploads, which may go to pages that the texture has no layer for yet.
    if (state.layers < static_cast<int>(state.rooms.size())) Grow(state);
    glBindTexture(GL_TEXTURE_2D_ARRAY, state.texture);
    // The order matters: if an area was removed and its room reused before this call, the newer
    // pixels must be written last.
    for (const Upload& upload : state.waiting) Send(upload);
    state.waiting.clear();
}

Pixels Pages::Read(const PageArea& area) {
    Pixels pixels(area.width, area.height);
    if (!GameWindow::IsOpen()) return pixels;
    // The area may still be waiting in the queue.
    Bind();
    LayerReader reader;
    reader.Choose(Get().texture, 0, area.page);
    glReadPixels(area.x, area.y, area.width, area.height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data.data());
    for (Pixel& p : pixels.data) {
        // Undoes the multiplication by alpha, with a small loss: at alpha 128, a 200 was stored as
        // 100 and comes back as 199.
        const auto scale = [&](std::uint8_t v) { return static_cast<std::uint8_t>(std::min(255, v * 255 / p.a)); };
        if (p.a != 0) p.r = scale(p.r), p.g = scale(p.g), p.b = scale(p.b);
    }
    return pixels;
}

void Pages::CopyFromFrame(const PageArea& area) {
    // Doesn't grow the texture or send the queue, so `Bind` must have run since the area was
    // added.
    glBindTexture(GL_TEXTURE_2D_ARRAY, Get().texture);
    glCopyTexSubImage3D(GL_TEXTURE_2D_ARRAY, 0, area.x, area.y, area.page, 0, 0, area.width, area.height);
}

int Pages::Count() {
    return static_cast<int>(Get().rooms.size());
}
