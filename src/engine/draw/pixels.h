#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

/// One pixel: red, green, blue and alpha from 0 to 255.
struct Pixel {
    std::uint8_t r = 0, g = 0, b = 0, a = 0;
    friend constexpr bool operator==(Pixel, Pixel) = default;
};

/// A picture in memory; rows run from the bottom up, as screen points do.
struct Pixels {
    int width = 0;
    int height = 0;
    std::vector<Pixel> data;
    float density = 1;  ///< how many stand for one that the game counts, in each direction

    Pixels() = default;
    Pixels(int width, int height, Pixel fill = {})
        : width(width), height(height), data(static_cast<std::size_t>(width) * height, fill) {}
    bool Empty() const { return data.empty(); }
    Pixel& At(int x, int y) { return data[static_cast<std::size_t>(y) * width + x]; }
    const Pixel& At(int x, int y) const { return data[static_cast<std::size_t>(y) * width + x]; }
    Pixels Part(int x, int y, int width, int height) const;
    /// Scaled down to this size, each new pixel the mean of those that it replaces.
    Pixels Shrunk(int width, int height) const;
};

/// Decodes PNG, JPEG or SVG; empty for anything else. Safe on any thread. Only an SVG takes the density: it is drawn
/// that much larger than it says, so that it stays sharp in a large window. With density 0 an SVG is refused, because a
/// few bytes from outside could ask for gigabytes.
Pixels DecodePixels(std::string_view bytes, float density = 1);
std::string EncodePng(const Pixels& pixels);
std::string EncodeJpeg(const Pixels& pixels, int quality = 75);

/// How two pictures differ.
struct PixelDifference {
    bool sameSize = false;
    int differing = 0;  ///< pixels with a channel further apart than the tolerance
    int largest = 0;    ///< the largest distance in any channel
    int x = 0, y = 0;   ///< where that is
};
PixelDifference ComparePixels(const Pixels& a, const Pixels& b, int tolerance);

/// Compares with a PNG file; a missing file or too many differing pixels give a reason, and then what was drawn and
/// what differs are written beside it (".actual.png", ".difference.png"). Empty: alike.
std::string CompareWithFile(const Pixels& drawn, const std::string& file, int tolerance = 8,
                            float allowedShare = 0.002f);
