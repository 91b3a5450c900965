/*
 * Writes the shop's state to the local cache, with one table for each of four kinds of goods.
 * Common and building goods share a row format through `SaveEntries`, while the timed offers and
 * the paid goods have their own.
 */
#include "config/rows/shop_rows.h"
#include "core/app/login_state.h"
#include "features/shop/common_shop_game_data.h"
#include "features/shop/shop_ui_model.h"
#include "storage/cache_writers.h"
#include "storage/local_cache.h"

namespace {

void SaveEntries(std::string_view table, const std::map<int, ShopUIModel::Entry>& entries) {
    LocalCache::RewriteTable(table, [&](Command& write) {
        for (const auto& [id, entry] : entries) {
            // `otherTableData` can be null, hence the first test. Goods of the level type are left
            // out, so their counts do not reach the cache.
            if (entry->otherTableData && entry->otherTableData->type == ShopUIModel::Shop_Type_Level) continue;
            // The last column is called "shop_type", but has always contained the count.
            write(LoginState::UserID(), id, entry->buyCount, entry->state, entry->buyCount);
        }
    });
}

}  // namespace

void CacheWriters::SaveCommonShopData() {
    SaveEntries("common_shop_data", ShopUIModel::CommonShopDic());
}

void CacheWriters::SaveBuildingShopData() {
    SaveEntries("building_shop_data", ShopUIModel::BuildingShopDic());
}

void CacheWriters::SaveLimitShop() {
    LocalCache::UpdateTable("limit_shop_data", [](Command& write) {
        for (const auto& [id, offer] : ShopUIModel::limitDataDic()) {
            // The values are matched by their order, and here the position comes before the user's
            // id. The time is stored as text.
            write(offer->pos, LoginState::UserID(), id, offer->buildingID, offer->buyCount,
                  std::to_string(offer->dateTime), offer->state, offer->totalCount);
        }
    });
}

void CacheWriters::SavePaidShopData() {
    LocalCache::RewriteTable("paid_shop_data", [](Command& write) {
        for (const auto& [id, goods] : ShopUIModel::PaidGoodsDic()) write(id, goods->currentPurchases);
    });
}

void CacheWriters::SaveAllShopData() {
    SaveCommonShopData();
    SaveBuildingShopData();
    SaveLimitShop();
    SavePaidShopData();
}
