#pragma once

#include <cstdint>
#include <span>

#include "engine/draw/geometry.h"

struct PageArea;

/// Keeps copies of pictures in other colours on the texture pages, so that these colours need not be computed in every
/// frame. Grass, for example, is one picture in many hues, each shown by hundreds of cells.
class ColouredCopies {
public:
    using Number = std::uint16_t;  ///< 0 means no copy

    /// Returns the number of the copy that this geometry can show, even if the copy has not been drawn yet. Returns 0
    /// unless the geometry is a single picture whose colours take long to compute.
    static Number Find(const Geometry& geometry);
    /// Makes the geometry show the copy if the copy has been drawn.
    static void Show(Number number, Geometry& geometry);
    /// Draws the missing copies that had several users at this call and at the previous one, and deletes the copies
    /// without users. `users` holds the number of users of each copy. Returns the new copies, which their users can
    /// show from now on.
    static std::span<const Number> Renew(std::span<const int> users);
    /// Call this when the picture in this area is removed from the pages.
    static void Forget(const PageArea& area);
};
