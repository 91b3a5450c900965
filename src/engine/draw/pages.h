#pragma once

#include <cstdint>

#include "engine/base/math.h"
#include "engine/draw/pixels.h"

/// Where some pixels lie in the texture that all pictures and glyphs share.
struct PageArea {
    std::uint16_t page = 0;
    int x = 0, y = 0, width = 0, height = 0;

    Rect Uv() const;
};

/// The texture that all pictures and glyphs share: pages of equal size, bound together, so that nothing ends a draw
/// call. Grows by itself. Pixels given before a window is open reach it once it is.
class Pages {
public:
    static constexpr int kSize = 2048;
    static constexpr int kGap = 4;  ///< around every area, filled with its border pixels
    static constexpr int kLargest = kSize - 2 * kGap;

    /// Finds room and copies the pixels, at most kLargest in each direction.
    static PageArea Add(const Pixels& pixels);
    static void Remove(const PageArea& area);
    static Pixels Read(const PageArea& area);
    static int Count();

    /// Takes over what stands in the current framebuffer.
    static void CopyFromFrame(const PageArea& area);
    /// Brings new pixels to the graphics processor and binds the texture.
    static void Bind();
};
