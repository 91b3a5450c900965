#pragma once

#include <array>
#include <cstdint>

#include "engine/base/math.h"
#include "engine/draw/pages.h"

/// The visible and the opaque part of a picture, in fractions of its size. The renderer draws only the visible part,
/// and skips everything behind the opaque part.
struct Outline {
    static constexpr int kMost = 12;

    std::array<Vec2, kMost> corners{Vec2{0, 0}, Vec2{0, 1}, Vec2{1, 1}, Vec2{1, 0}};
    std::uint8_t around = 4;  ///< number of corners of the visible part, the first ones in `corners`
    /// number of corners of the opaque part, which follow in `corners`; 0 or 4
    std::uint8_t opaque = 0;
    Rect opaqueBox;   ///< the largest opaque rectangle, used for sliced pictures
    Vec2 sizeOnPage;  ///< size of the whole picture, as fractions of the page

    int Corners() const { return around + opaque; }
    friend bool operator==(const Outline&, const Outline&) = default;
};

Outline FindOutline(const Pixels& pixels);

/// The outlines of the pictures on the texture pages. A picture without an outline is drawn as a full rectangle.
class Outlines {
public:
    static void Add(const PageArea& area, const Pixels& pixels);
    static void Remove(const PageArea& area);
    /// Returns the outline of the picture whose lower left corner is at `uv`, or null. Valid until the picture is
    /// removed.
    static const Outline* Find(std::uint16_t page, Vec2 uv);
};
