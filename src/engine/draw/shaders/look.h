#pragma once

#include <optional>

#include "engine/draw/geometry.h"

class Drawable;

/// Room around a picture for its outline, in page pixels.
inline constexpr float kOutlineRoom = 8;

/// Puts what the material says, and a group's alpha, into the triangles that a drawable has built. `canvas` is the
/// placement of the canvas around it.
void Dress(Geometry& geometry, const Drawable& drawable, float alpha, const Affine& canvas);

/// What the material makes of pictures; Normal where its values change nothing.
Shade ShadeOf(const Drawable& drawable);

/// Whether the triangles of this look can be moved as they are.
bool CanMove(Shade shade);
