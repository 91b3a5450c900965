#pragma once

#include <array>
#include <cstdint>

#include "engine/base/math.h"
#include "engine/draw/pages.h"

/// The visible and the opaque part of a picture's rectangle. The renderer skips transparent pixels, and everything that
/// lies below an opaque part. Coordinates are fractions of the picture.
struct Outline {
    static constexpr int kMost = 12;

    std::array<Vec2, kMost> corners{Vec2{0, 0}, Vec2{0, 1}, Vec2{1, 1}, Vec2{1, 0}};
    std::uint8_t around = 4;  ///< number of corners around the visible part, which come first
    /// number of corners around an opaque part, 0 or 4; they follow those of the visible part
    std::uint8_t opaque = 0;
    Rect opaqueBox;   ///< the largest opaque box with horizontal and vertical sides
    Vec2 sizeOnPage;  ///< as a fraction of the page

    int Corners() const { return around + opaque; }
    friend bool operator==(const Outline&, const Outline&) = default;
};

Outline FindOutline(const Pixels& pixels);

/// The outlines of the pictures on the pages. A picture without an outline counts as a full rectangle that hides
/// nothing.
class Outlines {
public:
    static void Add(const PageArea& area, const Pixels& pixels);
    static void Remove(const PageArea& area);
    /// Returns the outline of the picture whose lower left corner is at `uv`, or null. Valid until the picture is
    /// removed.
    static const Outline* Find(std::uint16_t page, Vec2 uv);
};
