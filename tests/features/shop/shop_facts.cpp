#include "features/anniversary/anniversary_shop_game_data.h"
#include "features/shop/common_shop_game_data.h"
#include "features/shop/shop_ui_model.h"
#include "game/kept.h"

static const Kept shops{[](Facts& facts) {
    for (const auto* tab : {&ShopUIModel::BuildingShopList(), &ShopUIModel::EggShopList()}) {
        for (const auto& entry : *tab) {
            if (entry->buyCount > 0) facts[Format("shop row {0}", entry->ShopID())] = TextOf(entry->buyCount);
        }
    }
    for (const auto& [id, goods] : ShopUIModel::PaidGoodsDic()) {
        if (goods->currentPurchases > 0) facts[Format("paid goods {0}", id)] = TextOf(goods->currentPurchases);
    }
    for (const auto& [id, entry] : ShopUIModel::AnniversaryShopDict()) {
        if (entry->buyCount > 0) facts[Format("anniversary shop {0}", id)] = TextOf(entry->buyCount);
    }
}};
