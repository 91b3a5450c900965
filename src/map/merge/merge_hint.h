#pragma once

#include <span>
#include <vector>

#include "core/basics/point.h"

/// Tells how to merge objects of one kind that stand on `cells` (at least two): drag the object on the first returned
/// cell to the second. If two of the objects are neighbours and there is a third one, this drag makes a merge; then the
/// second and the third returned cell are those of the neighbours. Otherwise only two cells are returned.
std::vector<Point> CellsToMerge(std::span<const Point> cells);
