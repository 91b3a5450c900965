#pragma once

struct Geometry;
struct Outline;

/// Cuts the transparent parts off pictures, and adds their opaque parts to `hiding`. If a picture is not drawn at full
/// alpha, its opaque triangles have no size, so that a fade does not change how much room they take. Returns the
/// outline that a single rectangle was cut to; null for anything else.
const Outline* Trim(Geometry& geometry, Geometry& hiding);
