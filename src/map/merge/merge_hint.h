#pragma once

#include <span>
#include <vector>

#include "core/basics/point.h"

/// How a hand merges things of one kind that stand on these cells, at least two: the first that is returned goes to the
/// second. If any two of them touch, the third is the second's neighbour, and a merge comes of it.
std::vector<Point> CellsToMerge(std::span<const Point> cells);
