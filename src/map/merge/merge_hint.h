#pragma once

#include <span>
#include <vector>

#include "core/basics/point.h"

/// Returns the cells for a hint that shows how to merge objects of one kind. The objects stand on `cells`, which are at
/// least two. The hint drags the object on the first returned cell to the second one. If this makes a merge, a third
/// cell is returned: that of the neighbour with which the two objects merge.
std::vector<Point> CellsToMerge(std::span<const Point> cells);
