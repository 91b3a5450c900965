#pragma once

struct Geometry;
struct Outline;

/// Leaves out what a picture does not show of its rectangle. What hides all below it comes into a geometry of its own,
/// if the rectangles show it in full strength; else with triangles without a size, so that it always takes the same
/// room. Returns the outline that has given a single rectangle its corners, first those around it.
const Outline* Trim(Geometry& geometry, Geometry& hiding);
