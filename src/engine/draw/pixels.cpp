/*
 * Converts between image files and `Pixels`, and measures how far two pictures differ. `Load`
 * chooses a decoder by the file's content and checks the stated size of PNG and JPEG files before
 * decoding. `DecodePixels` then brings the surface into one format and turns the rows around.
 * `Encode` goes the opposite way and collects the file in memory. `CompareWithFile` joins both
 * directions: it decodes the expected picture, compares, and on failure writes pictures that show
 * what went wrong.
 */
#include "engine/draw/pixels.h"

#include <SDL2/SDL_image.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <memory>
#include <sstream>

#include "engine/base/files.h"
#include "engine/draw/picture_size.h"

namespace {
struct FreeSurface {
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using Surface = std::unique_ptr<SDL_Surface, FreeSurface>;
// Means the bytes r, g, b, a in this order in memory on any processor, so whole rows can be copied
// to and from `Pixel`.
constexpr auto kFormat = SDL_PIXELFORMAT_RGBA32;

// At 4 bytes per pixel, this limits a decoded PNG or JPEG to 256 MiB.
constexpr int kLongestSide = 8192;

using File = std::unique_ptr<SDL_RWops, decltype(&SDL_RWclose)>;
File FileOf(std::string_view bytes) {
    // The file reads straight from `bytes` without a copy, so they must outlive it.
    return {SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), &SDL_RWclose};
}

/// Returns the size of an SVG in pixels. If the file does not state its size, draws the SVG once to find out.
std::pair<float, float> SizeOfSvg(std::string_view bytes) {
    const auto width = SvgNumbers(bytes, "width"), height = SvgNumbers(bytes, "height");
    // Sizes such as "100%" don't count as numbers and lead to the trial drawing below.
    if (width.size() == 1 && height.size() == 1) return {std::ceil(width[0]), std::ceil(height[0])};
    // The temporary file stays open until the end of this statement, when the loading is done. If
    // it fails, the size 0 makes `Load` give up.
    const Surface plain(IMG_Load_RW(FileOf(bytes).get(), 0));
    return plain ? std::pair<float, float>(plain->w, plain->h) : std::pair(0.f, 0.f);
}

/// Decodes a PNG, JPEG or SVG file. SVGs are drawn `density` times larger than their nominal size, or refused if
/// `density` is 0. For other files, `density` is set to 1.
Surface Load(std::string_view bytes, float& density) {
    if (bytes.empty()) return nullptr;
    const File file = FileOf(bytes);
    if (density <= 0 || !IMG_isSVG(file.get())) {
        density = 1;
        // These checks put the read position back, so decoding still begins at the start. The size
        // is checked last but before any decoding.
        const bool isGood = (IMG_isPNG(file.get()) || IMG_isJPG(file.get())) && HasSidesUpTo(bytes, kLongestSide);
        return Surface(isGood ? IMG_Load_RW(file.get(), 0) : nullptr);
    }
    // At the nominal size, the decoder finds the size by itself.
    if (density == 1) return Surface(IMG_Load_RW(file.get(), 0));
    const auto [width, height] = SizeOfSvg(bytes);
    if (width <= 0 || height <= 0) return nullptr;
    // Rounds to whole pixels, but never to none: 33 at density 1.5 is 49.5 and becomes 50.
    const auto larger = [&](float length) { return std::max(1, static_cast<int>(std::lround(length * density))); };
    return Surface(IMG_LoadSizedSVG_RW(file.get(), larger(width), larger(height)));
}

/// Copies the rows in reverse order, because `Pixels` begin with the bottom row and surfaces with the top row.
void CopyRows(const Pixels& from, SDL_Surface& to) {
    for (int y = 0; y < from.height; ++y) {
        // Rows of a surface are `pitch` bytes apart, which may be more than the pixels need.
        std::memcpy(static_cast<char*>(to.pixels) + static_cast<std::ptrdiff_t>(from.height - 1 - y) * to.pitch,
                    &from.At(0, y), from.width * sizeof(Pixel));
    }
}

/// A file in memory that can only be written to.
struct Output {
    std::string bytes;
    SDL_RWops* file = SDL_AllocRW();

    Output() {
        // The callbacks find the object through this pointer, so an `Output` must stay where it
        // was made.
        file->hidden.unknown.data1 = this;
        file->write = [](SDL_RWops* file, const void* data, std::size_t size, std::size_t count) {
            static_cast<Output*>(file->hidden.unknown.data1)
                ->bytes.append(static_cast<const char*>(data), size * count);
            // SDL expects the number of items written, not bytes; a smaller number would mean an
            // error.
            return count;
        };
        file->read = [](SDL_RWops*, void*, std::size_t, std::size_t) { return std::size_t{0}; };
        file->size = [](SDL_RWops* file) {
            return static_cast<Sint64>(static_cast<Output*>(file->hidden.unknown.data1)->bytes.size());
        };
        // The position is always the end, because writing can only append.
        file->seek = [](SDL_RWops* file, Sint64, int) { return file->size(file); };
        // Frees nothing, since the destructor does that and `bytes` is still needed.
        file->close = [](SDL_RWops*) { return 0; };
    }
    ~Output() { SDL_FreeRW(file); }
};

// `save` must return 0 for success. The result is empty if there are no pixels, no surface could
// be made or saving failed.
template <class Save>
std::string Encode(const Pixels& pixels, Save save) {
    if (pixels.Empty()) return {};
    const Surface surface(SDL_CreateRGBSurfaceWithFormat(0, pixels.width, pixels.height, 32, kFormat));
    if (!surface) return {};
    CopyRows(pixels, *surface);
    Output output;
    return save(surface.get(), output.file) == 0 ? std::move(output.bytes) : std::string();
}

int Distance(Pixel a, Pixel b) {
    // The channel that differs most decides: (10, 20, 30, 255) and (12, 15, 30, 255) are 5 apart.
    return std::max({std::abs(a.r - b.r), std::abs(a.g - b.g), std::abs(a.b - b.b), std::abs(a.a - b.a)});
}

/// Shows where two pictures of the same size differ: the larger the difference, the brighter the pixel.
Pixels DifferencePicture(const Pixels& a, const Pixels& b) {
    Pixels shown(a.width, a.height);
    for (std::size_t i = 0; i < a.data.size(); ++i) {
        // Multiplied by 8 to make small differences visible: 1 is shown as 8, and from 32 on the
        // pixel is white.
        const auto strength = static_cast<std::uint8_t>(std::min(255, 8 * Distance(a.data[i], b.data[i])));
        shown.data[i] = {strength, strength, strength, 255};
    }
    return shown;
}
}  // namespace

std::vector<float> SvgNumbers(std::string_view drawing, std::string_view attribute) {
    const auto start = drawing.find("<svg");
    if (start == drawing.npos) return {};
    // If there is no '>', the length is huge and `substr` stops at the end of the text.
    const std::string_view element = drawing.substr(start, drawing.find('>', start) - start);
    // The space in front ensures a whole name, so that "width" isn't found inside "stroke-width".
    const auto at = element.find(" " + std::string(attribute) + "=\"");
    if (at == element.npos) return {};
    // The 3 stands for the space, the equals sign and the opening quote.
    const auto first = at + attribute.size() + 3;
    std::istringstream text{std::string(element.substr(first, element.find('"', first) - first))};
    const std::vector<float> numbers{std::istream_iterator<float>(text), {}};
    // Reading stops at the first thing that is not a number, so only at the end of the text were
    // all of them numbers. "24 24 12 12" gives four, "10px" gives none.
    return text.eof() ? numbers : std::vector<float>();
}

bool HasSidesUpTo(std::string_view bytes, unsigned longestSide) {
    // Reads with the highest byte first: 0x01 0x00 is 256. It doesn't check the length of `bytes`,
    // so callers must.
    const auto number = [&](std::size_t at, int count) {
        unsigned value = 0;
        for (int i = 0; i < count; ++i) value = value << 8 | static_cast<std::uint8_t>(bytes[at + i]);
        return value;
    };
    const auto isSane = [&](unsigned width, unsigned height) { return width <= longestSide && height <= longestSide; };
    if (bytes.starts_with("\x89PNG")) {
        // A PNG has 8 bytes of signature, then the length and name of its first chunk, then width
        // at 16 and height at 20.
        return bytes.size() >= 24 && bytes.substr(12, 4) == "IHDR" && isSane(number(16, 4), number(20, 4));
    }
    // Starts after the two bytes that open the file. The 9 bytes reach to the end of the width in
    // a frame segment.
    for (std::size_t at = 2; at + 9 <= bytes.size();) {  // a JPEG is a list of segments, each with its length
        const unsigned kind = number(at + 1, 1);
        // Refuse markers that have no length field. Otherwise the loop would use the next bytes as a length, and could
        // then read a wrong size.
        if (number(at, 1) != 0xFF || kind < 0xC0 || (kind >= 0xD0 && kind <= 0xD9)) return false;
        if (kind == 0xFF) {  // padding
            ++at;
            continue;
        }
        // The excluded kinds lie in the same range but don't describe a frame.
        const bool isFrame = kind >= 0xC0 && kind <= 0xCF && kind != 0xC4 && kind != 0xC8 && kind != 0xCC;
        // The height comes before the width.
        if (isFrame) return isSane(number(at + 7, 2), number(at + 5, 2));
        // The stated length includes its own two bytes but not the marker's: a length of 16 moves
        // on by 18. The step is at least 2, so the loop ends.
        at += 2 + number(at + 2, 2);
    }
    return false;
}

Pixels Pixels::Part(int left, int bottom, int partWidth, int partHeight) const {
    Pixels part(partWidth, partHeight);
    for (int y = 0; y < partHeight; ++y) std::copy_n(&At(left, bottom + y), partWidth, &part.At(0, y));
    return part;
}

Pixels Pixels::Shrunk(int newWidth, int newHeight) const {
    Pixels out(newWidth, newHeight);
    // Density shrinks with the width, so the nominal size stays the same: 4080 pixels at density 2
    // and 2040 at density 1 are both 2040.
    out.density = density * static_cast<float>(newWidth) / static_cast<float>(width);
    for (int y = 0; y < newHeight; ++y) {
        // Each new row averages a block of old ones: from 5 rows to 2, these are rows 0 to 1 and 2
        // to 4. The maximum keeps a block from being empty.
        const int bottom = y * height / newHeight, top = std::max(bottom + 1, (y + 1) * height / newHeight);
        for (int x = 0; x < newWidth; ++x) {
            const int left = x * width / newWidth, right = std::max(left + 1, (x + 1) * width / newWidth);
            int r = 0, g = 0, b = 0, a = 0;
            for (int j = bottom; j < top; ++j) {
                for (int i = left; i < right; ++i) {
                    const Pixel p = At(i, j);
                    // Colours are weighted by alpha, so that hidden colours of transparent pixels
                    // don't show. An opaque red and a transparent blue pixel give pure red with
                    // alpha 127.
                    r += p.r * p.a, g += p.g * p.a, b += p.b * p.a, a += p.a;
                }
            }
            const auto mean = [&](int sum) { return static_cast<std::uint8_t>(a ? (sum + a / 2) / a : 0); };
            out.At(x, y) = {mean(r), mean(g), mean(b),
                            static_cast<std::uint8_t>(a / ((top - bottom) * (right - left)))};
        }
    }
    return out;
}

Pixels DecodePixels(std::string_view bytes, float density) {
    // `Load` changes `density` to 1 for anything but an SVG, and that value is stored below.
    Surface surface = Load(bytes, density);
    if (surface && surface->format->format != kFormat)
        surface.reset(SDL_ConvertSurfaceFormat(surface.get(), kFormat, 0));
    if (!surface) return {};
    Pixels pixels(surface->w, surface->h);
    pixels.density = density;
    for (int y = 0; y < pixels.height; ++y) {
        const auto* row = static_cast<const char*>(surface->pixels) +
                          static_cast<std::ptrdiff_t>(pixels.height - 1 - y) * surface->pitch;
        std::memcpy(&pixels.At(0, y), row, pixels.width * sizeof(Pixel));
    }
    return pixels;
}

std::string EncodePng(const Pixels& pixels) {
    // The 0 tells the library not to close the file, which belongs to `Output`.
    return Encode(pixels, [](SDL_Surface* surface, SDL_RWops* file) { return IMG_SavePNG_RW(surface, file, 0); });
}

std::string EncodeJpeg(const Pixels& pixels, int quality) {
    return Encode(pixels,
                  [&](SDL_Surface* surface, SDL_RWops* file) { return IMG_SaveJPG_RW(surface, file, 0, quality); });
}

PixelDifference ComparePixels(const Pixels& a, const Pixels& b, int tolerance) {
    PixelDifference result{.sameSize = a.width == b.width && a.height == b.height};
    if (!result.sameSize) return result;
    for (int y = 0; y < a.height; ++y) {
        for (int x = 0; x < a.width; ++x) {
            const int distance = Distance(a.At(x, y), b.At(x, y));
            if (distance > tolerance) ++result.differing;
            // Recorded even within the tolerance. Among equal differences, the first from the
            // bottom-left stays.
            if (distance > result.largest) result.largest = distance, result.x = x, result.y = y;
        }
    }
    return result;
}

std::string CompareWithFile(const Pixels& drawn, const std::string& file, int tolerance, float allowedShare) {
    const std::string stem = std::filesystem::path(file).replace_extension().string();
    std::ifstream stream(file, std::ios::binary);
    // A missing file reads as no bytes, which decode to an empty picture.
    const Pixels expected = DecodePixels(std::string(std::istreambuf_iterator<char>(stream), {}));
    const PixelDifference difference = ComparePixels(drawn, expected, tolerance);
    // With a share of 0.01, 100 of 10000 pixels may differ by more than the tolerance.
    if (difference.sameSize && difference.differing <= allowedShare * static_cast<float>(drawn.data.size())) return {};
    // Written before the cases below are told apart, so the drawn picture can be looked at even if
    // there is none to compare with.
    WriteFile(stem + ".actual.png", EncodePng(drawn));
    if (expected.Empty()) return "there is no picture " + file;
    // Must return before `DifferencePicture`, which goes through both pictures with the same
    // index.
    if (!difference.sameSize) return file + " has another size";
    WriteFile(stem + ".difference.png", EncodePng(DifferencePicture(drawn, expected)));
    return std::to_string(difference.differing) + " pixels differ from " + file + ", most at " +
           std::to_string(difference.x) + ", " + std::to_string(difference.y) + " by " +
           std::to_string(difference.largest);
}
