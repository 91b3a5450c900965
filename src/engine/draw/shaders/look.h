#pragma once

#include <optional>

#include "engine/draw/geometry.h"

class Drawable;

/// Room around a picture for its outline, in page pixels.
inline constexpr float kOutlineRoom = 8;

/// Applies the drawable's material and its group's alpha to the triangles that it has built. `canvas` is the placement
/// of the canvas around the drawable.
void Dress(Geometry& geometry, const Drawable& drawable, float alpha, const Affine& canvas);

/// Returns the shade of the drawable's material, or Normal if the material's values change nothing.
Shade ShadeOf(const Drawable& drawable);

/// True if triangles with this shade can be moved without being built again.
bool CanMove(Shade shade);
