#pragma once

#include "config/row.h"

struct GreenHillShopData;

/// An entry of the island's shop. Model and windows share it by `std::shared_ptr`.
struct MSShopData {
    /// The values of a row's `indexType`. They tell whether the row's `index` is the id of a currency, the id of an
    /// object, or a tag (see `RefreshBuildData`).
    enum Goods : int { kCurrency = 1, kObject, kByTag };

    /// Finds the object that a `kByTag` row stands for at the moment.
    void RefreshBuildData();

    int GoodsId() const;
    int Price() const;      ///< in the row's currency
    bool IsLocked() const;  ///< true if the player's glory level is too low
    bool IsSoldOut() const;
    bool IsFree() const;  ///< true if it costs nothing and can be taken now

    RowPtr<GreenHillShopData> data;
    int remainderAmount = 0;  ///< purchases left in this period
    bool lockState = true;
    int id = 0;  ///< the object that a `kByTag` row stands for
};
