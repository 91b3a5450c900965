#pragma once

#include <cstdint>
#include <span>

#include "engine/draw/geometry.h"

struct PageArea;

/// Keeps copies of pictures in other colours on the texture pages, so that these colours need not be computed in every
/// frame. Grass, for example, is one picture in many hues, each shown by hundreds of cells.
class ColouredCopies {
public:
    using Number = std::uint16_t;  ///< number of a copy; 0 means no copy

    /// Returns the number of the recoloured copy that can replace this geometry's picture, or 0 if no copy is possible
    /// or needed. The copy may not have been drawn yet: `Renew` draws it once several drawables use it.
    static Number Find(const Geometry& geometry);
    /// Makes the geometry show the copy if the copy has been drawn.
    static void Show(Number number, Geometry& geometry);
    /// Draws missing copies that several drawables use, a few in each call, and deletes unused ones. `users` holds how
    /// many drawables use each copy, by its number. Returns the new copies; call Show for the geometry that uses them.
    static std::span<const Number> Renew(std::span<const int> users);
    /// Call this when the picture in this area is removed from the pages.
    static void Forget(const PageArea& area);
};
