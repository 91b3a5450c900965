#pragma once

#include "config/row.h"

struct LeagueShopData;

/// An entry of the alliance's shop. Model and windows share it by `std::shared_ptr`.
struct LeagueShopItemData {
    bool isBuy = false;  ///< sold
    RowPtr<LeagueShopData> data;
    int buyCount = 0;
};
