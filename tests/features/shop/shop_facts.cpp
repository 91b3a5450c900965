/*
 * Registers three readers that write the player's shop state into a map of facts, as text under a
 * readable key. Each reader is bound to its Kept category by a static constant, so it takes part
 * by being linked in. Counts of zero are left out, and a missing key therefore means that nothing
 * was bought.
 */
#include "core/time/time_util.h"
#include "features/shop/anniversary_shop_game_data.h"
#include "features/shop/common_shop_game_data.h"
#include "features/shop/limited_time_package_model.h"
#include "features/shop/shop_ui_model.h"
#include "game/kept.h"

static void ReadShops(Facts& facts) {
    for (const auto* tab : {&ShopUIModel::BuildingShopList(), &ShopUIModel::EggShopList()}) {
        for (const auto& entry : *tab) {
            if (entry->buyCount > 0) facts[Format("shop row {0}", entry->ShopID())] = TextOf(entry->buyCount);
        }
    }
    for (const auto& [slot, offer] : ShopUIModel::limitDataDic()) {
        // A count from a past day is skipped, as the offers are renewed daily and it says nothing
        // about today.
        if (offer->buyCount > 0 && !TimeUtil::IsNewDay(offer->dateTime))
            facts[Format("offer {0} of the day", offer->id)] = TextOf(offer->buyCount);
    }
    for (const auto& [id, entry] : ShopUIModel::AnniversaryShopDict()) {
        if (entry->buyCount > 0) facts[Format("anniversary shop {0}", id)] = TextOf(entry->buyCount);
    }
}
static const Kept shops{Kept::Booked, &ReadShops};

static void ReadPaidGoods(Facts& facts) {
    for (const auto& [id, goods] : ShopUIModel::PaidGoodsDic()) {
        if (goods->currentPurchases > 0) facts[Format("paid goods {0}", id)] = TextOf(goods->currentPurchases);
    }
}
static const Kept paidGoods{Kept::Payment, &ReadPaidGoods};

static void ReadLimitedPackage(Facts& facts) {
    // Without a current package the key is absent.
    if (const auto* package = LimitedTimePackageModel::CurrentData())
        facts["limited package"] = Format("{0} for {1}", package->ID(), package->NeedDiamond());
}
static const Kept limitedPackage{Kept::Fetched, &ReadLimitedPackage};
