#pragma once

#include "config/row.h"

struct GreenHillShopData;

/// An entry of the island's shop. Model and windows share it by `std::shared_ptr`.
struct MSShopData {
    RowPtr<GreenHillShopData> data;
    int remainderAmount = 0;  ///< purchases left in this period
    bool lockState = true;
    int id = 0;  ///< the board object that a row by tag stands for
};
