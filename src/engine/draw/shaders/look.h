#pragma once

#include <optional>

#include "engine/draw/geometry.h"

class Drawable;

/// Room for the outline around a picture, in pixels of the texture page.
inline constexpr float kOutlineRoom = 8;

/// Applies the drawable's material and `alpha` to its triangles. `canvas` is the transformation of the canvas that
/// contains the drawable; only `Shade::HoleMask` uses it.
void Dress(Geometry& geometry, const Drawable& drawable, float alpha, const Affine& canvas);

/// Returns the shade of the drawable's material. Returns `Normal` if the material's values change nothing, and for
/// `GlyphOutline`, because labels add their outlines themselves.
Shade ShadeOf(const Drawable& drawable);

/// True if triangles with this shade can be moved without being built again.
bool CanMove(Shade shade);
