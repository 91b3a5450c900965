#pragma once

#include <span>
#include <vector>

#include "core/basics/point.h"

/// Returns the cells for a merge hint: where to drag from, where to drop, and, if this makes a merge, the cell of the
/// third object. `cells` holds the cells of at least two equal objects.
std::vector<Point> CellsToMerge(std::span<const Point> cells);
