#pragma once

#include <cstdint>

#include "engine/base/math.h"
#include "engine/draw/pixels.h"

/// Where a picture or glyph is in the shared texture, in pixels.
struct PageArea {
    std::uint16_t page = 0;
    int x = 0, y = 0, width = 0, height = 0;

    Rect Uv() const;
};

/// The array texture that all pictures and glyphs share, so that one draw call can show any of them. Its layers are
/// called pages. More pages are added as needed.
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

    /// Replaces the area's pixels by the current framebuffer, which must have the same size. The smaller mipmap levels
    /// keep the old pixels, so don't show the area at less than half its size.
    static void CopyFromFrame(const PageArea& area);
    /// Uploads new pixels to the graphics processor and binds the texture.
    static void Bind();
};
