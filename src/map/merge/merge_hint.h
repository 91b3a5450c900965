#pragma once

#include <span>
#include <vector>

#include "core/basics/point.h"

/// Tells how a drag can merge objects of one kind that stand on these cells, at least two: drag the object from the
/// first returned cell to the second. If two of several cells touch, a third cell is returned, which touches the
/// second, and the drag makes a merge. Otherwise only two cells are returned.
std::vector<Point> CellsToMerge(std::span<const Point> cells);
