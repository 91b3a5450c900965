#pragma once

#include "config/row.h"

struct GreenHillShopData;

/// An entry of the island's shop. Model and windows share it by `std::shared_ptr`.
struct MSShopData {
    /// The values of `GreenHillShopData::indexType`. They tell what the row's `index` is: a currency, an object, or a
    /// `GreenHillData::tag`.
    enum Goods : int { kCurrency = 1, kObject, kByTag };

    /// For a `kByTag` entry, sets `id` to the object that fits the player's progress.
    void RefreshBuildData();

    int GoodsId() const;
    int Price() const;      ///< in the entry's currency
    bool IsLocked() const;  ///< true if the player's glory level is too low
    bool IsSoldOut() const;
    bool IsFree() const;  ///< true if the entry costs nothing and can be taken now

    RowPtr<GreenHillShopData> data;
    int remainderAmount = 0;  ///< purchases left until the shop is restocked; not a limit if `data->buyCount` is 0
    bool lockState = true;
    int id = 0;  ///< the object that a `kByTag` row sells at the moment
};
