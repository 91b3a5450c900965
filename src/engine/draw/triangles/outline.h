#pragma once

#include <array>
#include <cstdint>

#include "engine/base/math.h"
#include "engine/draw/pages.h"

/// What a picture shows of its rectangle, so that nothing is painted where there is nothing to see, nor below what
/// hides it. Places are fractions of the picture.
struct Outline {
    static constexpr int kMost = 12;

    std::array<Vec2, kMost> corners{Vec2{0, 0}, Vec2{0, 1}, Vec2{1, 1}, Vec2{1, 0}};
    std::uint8_t around = 4;  ///< the first corners enclose all that is visible
    std::uint8_t opaque = 0;  ///< the next ones a part that hides whatever lies below: none or four
    Rect opaqueBox;           ///< such a part whose sides are upright
    Vec2 sizeOnPage;          ///< as a fraction of the page

    int Corners() const { return around + opaque; }
    friend bool operator==(const Outline&, const Outline&) = default;
};

Outline FindOutline(const Pixels& pixels);

/// The outlines of the pictures on the pages. Who is in none is taken for a full rectangle that hides nothing.
class Outlines {
public:
    static void Add(const PageArea& area, const Pixels& pixels);
    static void Remove(const PageArea& area);
    /// The outline of the picture with this corner on its page, as long as that is there; else null.
    static const Outline* Find(std::uint16_t page, Vec2 uv);
};
