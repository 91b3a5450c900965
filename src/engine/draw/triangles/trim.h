#pragma once

struct Geometry;
struct Outline;

/// Cuts the transparent parts off pictures, and adds their opaque parts to `hiding`. For a single rectangle, returns
/// the outline that was applied, if any; otherwise returns null.
const Outline* Trim(Geometry& geometry, Geometry& hiding);
