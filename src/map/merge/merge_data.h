#pragma once

#include "config/row.h"

struct MapObjectData;

/// One object that a merge is going to make.
struct MergeData {
    RowPtr<MapObjectData> originData;
    int needDiamondCount = 0;  ///< its price when it comes in a bubble
};
