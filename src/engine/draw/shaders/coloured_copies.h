#pragma once

#include <cstdint>
#include <span>

#include "engine/draw/geometry.h"

struct PageArea;

/// Grass is one picture in many hues, each shown by hundreds of cells. Such pictures are coloured once and then stand
/// on the pages like all others, so that no frame works out their colours again.
class ColouredCopies {
public:
    using Number = std::uint16_t;  ///< 0 is none

    /// The copy that could show this geometry, made or not; none unless it is a single picture that takes long to
    /// colour.
    static Number Find(const Geometry& geometry);
    /// Lets the geometry show the copy, if that is made.
    static void Show(Number number, Geometry& geometry);
    /// Makes copies that have had several users for a while, and frees those without any. Takes how many each number
    /// has, and names the new copies, which their users can show now.
    static std::span<const Number> Renew(std::span<const int> users);
    /// The picture that stood there has left the pages.
    static void Forget(const PageArea& area);
};
