#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

/// Red, green, blue and alpha. Colours are premultiplied by alpha only on the texture pages.
struct Pixel {
    std::uint8_t r = 0, g = 0, b = 0, a = 0;
    friend constexpr bool operator==(Pixel, Pixel) = default;
};

/// A picture in memory. `At(0, 0)` is its bottom-left pixel.
struct Pixels {
    int width = 0;
    int height = 0;
    std::vector<Pixel> data;
    /// pixels per unit of `Picture::Size()`; above 1 for SVGs that are drawn for a large window
    float density = 1;

    Pixels() = default;
    Pixels(int width, int height, Pixel fill = {})
        : width(width), height(height), data(static_cast<std::size_t>(width) * height, fill) {}
    bool Empty() const { return data.empty(); }
    Pixel& At(int x, int y) { return data[static_cast<std::size_t>(y) * width + x]; }
    const Pixel& At(int x, int y) const { return data[static_cast<std::size_t>(y) * width + x]; }
    Pixels Part(int x, int y, int width, int height) const;
    /// Returns a copy scaled down to this size; each new pixel is the mean of the pixels that it replaces.
    Pixels Shrunk(int width, int height) const;
};

/// Decodes SVG, and PNG or JPEG with up to 8192 pixels on each side; returns no pixels for anything else. Safe on any
/// thread. SVGs are drawn `density` times larger than their nominal size. Pass density 0 for untrusted files: SVGs are
/// then refused, because a tiny one could use up the memory.
Pixels DecodePixels(std::string_view bytes, float density = 1);
std::string EncodePng(const Pixels& pixels);
std::string EncodeJpeg(const Pixels& pixels, int quality = 75);

/// The result of ComparePixels. If the sizes differ, all other fields stay 0.
struct PixelDifference {
    bool sameSize = false;
    int differing = 0;  ///< number of pixels with a channel that differs by more than the tolerance
    int largest = 0;    ///< the largest difference in any channel
    int x = 0, y = 0;   ///< where the largest difference is
};
PixelDifference ComparePixels(const Pixels& a, const Pixels& b, int tolerance);

/// Compares a drawn picture with a PNG file. Returns an empty text if at most `allowedShare` of the pixels differ by
/// more than `tolerance`. Otherwise returns the reason, and writes the drawn picture next to the file (".actual.png").
/// If both have the same size, also writes a picture of the differences (".difference.png").
std::string CompareWithFile(const Pixels& drawn, const std::string& file, int tolerance = 8,
                            float allowedShare = 0.002f);
