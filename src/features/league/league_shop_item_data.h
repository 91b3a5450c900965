#pragma once

#include "config/row.h"

struct LeagueShopData;

/// An item of the alliance's shop. Model and windows share it by `std::shared_ptr`.
struct LeagueShopItemData {
    bool isBuy = false;  ///< true if sold
    RowPtr<LeagueShopData> data;
    int buyCount = 0;
};
