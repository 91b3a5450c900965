#pragma once

#include <cstdint>

#include "engine/base/math.h"
#include "engine/draw/pixels.h"

/// The area of a picture or glyph in the texture that all of them share, in pixels.
struct PageArea {
    std::uint16_t page = 0;
    int x = 0, y = 0, width = 0, height = 0;

    Rect Uv() const;
};

/// The texture that all pictures and glyphs share. It consists of pages of equal size that are bound together, so that
/// one draw call can show any of them. It grows as needed. Pixels that are added before a window is open are uploaded
/// later.
class Pages {
public:
    static constexpr int kSize = 2048;
    static constexpr int kGap = 4;  ///< pixels around every area, filled with copies of its border
    static constexpr int kLargest = kSize - 2 * kGap;

    /// Finds room for a picture on a page, and copies its pixels there. Throws if the picture is empty, or larger than
    /// kLargest in either direction.
    static PageArea Add(const Pixels& pixels);
    static void Remove(const PageArea& area);
    static Pixels Read(const PageArea& area);
    static int Count();

    /// Copies the content of the current framebuffer to the area.
    static void CopyFromFrame(const PageArea& area);
    /// Uploads new pixels to the graphics processor and binds the texture.
    static void Bind();
};
