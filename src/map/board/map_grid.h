#pragma once

#include "config/row.h"
#include "core/point.h"

struct DeadLandData;

/// One cell of the board.
class MapGrid {
public:
    Point point;
    RowPtr<DeadLandData> deadLandData;  ///< row of its purification level; none once it is cured
};
