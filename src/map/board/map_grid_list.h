/*
 * Names the type of lists that share ownership of cells.
 */
#pragma once

#include <memory>
#include <vector>

class MapGrid;
using MapGridList = std::vector<std::shared_ptr<MapGrid>>;
