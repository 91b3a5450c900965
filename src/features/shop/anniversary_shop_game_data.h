/*
 * Joins a config row with the number of purchases made, so that limits and remaining purchases can
 * be read together.
 */
#pragma once

#include "config/dm_data_id.h"
#include "config/rows/shop_rows.h"

namespace GameProto {
class Shop_item_data;
}

/// An entry of the anniversary shop.
class AnniversaryShopGameData {
public:
    // The row must not be null, because the getters read it without a check.
    explicit AnniversaryShopGameData(RowPtr<ExpansionShopData> row) : expansionShopData(std::move(row)) {}

    int ID() const { return expansionShopData->id; }
    int ObjectID() const { return expansionShopData->index; }
    int Price() const { return expansionShopData->price; }
    DMDataID Currency() const { return static_cast<DMDataID>(expansionShopData->currency); }
    int LimitBuyCount() const { return expansionShopData->buyNumber; }
    // With a limit of 5 and 2 bought, 3 are left.
    int LeftCount() const { return LimitBuyCount() - buyCount; }
    int BuyCount() const { return buyCount; }
    GameProto::Shop_item_data ToShop_item_data() const;

    RowPtr<ExpansionShopData> expansionShopData;
    int buyCount = 0;
};
