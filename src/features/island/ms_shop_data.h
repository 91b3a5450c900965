#pragma once

#include "config/row.h"

struct GreenHillShopData;

/// An entry of the island's shop. Model and windows share it by `std::shared_ptr`.
struct MSShopData {
    /// The values of a row's `indexType`.
    enum Goods : int { kCurrency = 1, kObject, kByTag };

    /// Finds the object that a row by tag stands for at present.
    void RefreshBuildData();

    int GoodsId() const;
    int Price() const;      ///< in the row's currency
    bool IsLocked() const;  ///< by the glory level
    bool IsSoldOut() const;
    bool IsFree() const;  ///< and can be taken now

    RowPtr<GreenHillShopData> data;
    int remainderAmount = 0;  ///< purchases left in this period
    bool lockState = true;
    int id = 0;  ///< the board object that a row by tag stands for
};
