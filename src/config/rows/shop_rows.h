#pragma once

#include "config/row.h"

// Shops and real-money goods.

struct OutputData;

/// An offer of the chest, egg and chapter shops.
struct ShopData : Row<ShopData> {
    int index = 0;             // board object
    int type = 0;              // 1 chapters, 2 chests, 3 eggs
    int unlockStar = 0;        // task stars needed
    int price = 0;             // price of the first purchase
    int priceLimit = 0;        // highest price, 0 no limit
    int costIncrease = 0;      // added to the price after each purchase
    int currency = 0;          // a PlayerDataType
    int unlockNeedItemID = 0;  // handbook entry needed
    int greenHillRenown = 0;   // island level needed
    // true if the offer is free on the festival map: always with the glory pass, otherwise after the first purchase
    bool activateGloryFree = false;
};

/// An offer of the building shop.
struct BuildShopData : Row<BuildShopData> {
    int buildingID = 0;
    int unlockStarCount = 0;       // task stars needed
    int basePrice = 0;             // price of the first purchase
    int costIncrease = 0;          // added to the price after each purchase
    RowList<int> increaseRelated;  // other offers whose prices also rise when this one is bought
    int currency = 0;              // a PlayerDataType
    int buildTime = 0;             // seconds
    int buildTerrainID = 0;        // building site that is placed on the map
    int skipNeedDiamond = 0;       // price to finish the building at once
};

/// An offer of the anniversary shop.
struct ExpansionShopData : Row<ExpansionShopData> {
    int index = 0;  // board object
    int price = 0;
    int currency = 0;   // a DMDataID
    int buyNumber = 0;  // purchase limit
};

/// A possible offer of the VIP shop.
struct RandomShopData : Row<RandomShopData> {
    int index = 0;  // board object
    int weight = 0;
    int price = 0;           // despite the name, the grade of the offer; 7 and above are the best
    int startStarCount = 0;  // minimum of the player's task stars; if 0, `endStarCount` is ignored too
    int endStarCount = 0;
    int startLevel = 0;     // player level needed
    int number = 0;         // objects per purchase
    int basePrice = 0;      // price to pay
    int originalPrice = 0;  // former price, shown beside `basePrice`
    float discount = 0;     // a fraction
    int currency = 0;       // a PlayerDataType
    int needItemID = 0;     // handbook entry needed
};

/// A possible offer of the daily shop.
struct TimedShopData : Row<TimedShopData> {
    std::shared_ptr<OutputData> items;
    int pos = 0;  // slot, 1 to 4
    int weight = 0;
    int startStars = 0;     // task stars
    int endStars = 0;       // 0 no limit
    int basePrice = 0;      // price of the first purchase
    int currency = 0;       // a PlayerDataType
    int costIncrease = 0;   // added to the price after each purchase
    RowList<int> buyCount;  // stock: [min, max]
    int needItemIndex = 0;  // handbook entry needed
};

/// A product that players buy with real money.
struct PurchaseData : Row<PurchaseData> {
    int productName = 0;  // text id
    int type = 0;         // 1 gems, 2 month card, 4 area of the home map, 5 goods of the island
    RowText productIcon;
    int tag = 0;      // style of the product's label, 0 no label
    int tagName = 0;  // text id
    int diamondCount = 0;
    int continueDays = 0;       // days that a month card lasts
    int priceText = 0;          // text id
    int priceCN = 0;            // in yuan
    float priceUS = 0;          // unused
    int productId = 0;          // row of ProductIdData
    int originalProductId = 0;  // unused
    int originalPriceText = 0;  // text id
    int limitBuyCount = 0;      // maximum number of purchases, 0 unlimited
    int vipExp = 0;
    RowList<int> reward;  // pairs of object and count
    int unlock = 0;       // area of the home map that the purchase unlocks, 0 none
};

/// A product of the app store.
struct ProductIdData : Row<ProductIdData> {
    int priceText = 0;                // text id
    float priceCN = 0;                // in yuan
    float priceUS = 0;                // in dollars; only the server reads this
    RowText productId;                // the store's id of the product, unique
    RowList<RowText> otherProductId;  // unused
};

/// Unused.
struct WeekCardData {
    int id = 0;
    int title = 0;
    int describe = 0;
    int needGem = 0;
    int rewardGem = 0;
    RowList<int> rewardItem;
    int duration = 0;
    int checkDouble = 0;
    int exclusiveChatBox = 0;
};

/// Unused.
struct PushAdRewardData : Row<PushAdRewardData> {
    std::shared_ptr<OutputData> mainReward;
    RowList<int> mainRewardNum;
    RowList<int> extraReward;
    RowList<int> extraRewardNum;
};

/// Unused.
struct FloatingAdRewardData : Row<FloatingAdRewardData> {
    RowList<int> reward;
    int weight = 0;
    int group = 0;
};

/// An offer that the VIP shop picks if a random number is in [startWeightValue, endWeightValue].
struct VipRandShopData {
    int startWeightValue = 0;
    int endWeightValue = 0;
    RowPtr<RandomShopData> data;
};

/// An offer that the VIP shop shows.
struct VipShopItemData {
    bool isBuy = false;
    RowPtr<RandomShopData> data;
};

/// A gift that comes with a VIP level.
struct PrivilegeGiftData {
    int id = 0;
    int mount = 0;
};
