/*
 * Declares plain data rows for shop offers and real-money goods, which apart from WeekCardData
 * inherit their id from Row. Links to texts, products and board objects are bare numbers, so
 * nothing here checks that the target exists. OutputData is only forward-declared, so code that
 * looks inside those pointers must include its definition.
 */
#pragma once

#include "config/row.h"

// Shops and real-money goods.

struct OutputData;

struct ShopData : Row<ShopData> {
    int index = 0;
    int type = 0;
    int unlockStar = 0;
    int price = 0;
    // Caps the rising price; 0 means no cap.
    int priceLimit = 0;
    int costIncrease = 0;
    int currency = 0;
    int unlockNeedItemID = 0;
    int greenHillRenown = 0;
    bool activateGloryFree = false;
};

struct BuildShopData : Row<BuildShopData> {
    int buildingID = 0;
    int unlockStarCount = 0;
    int basePrice = 0;
    int costIncrease = 0;
    // Buying this offer raises the prices of these offers as well.
    RowList<int> increaseRelated;
    int currency = 0;
    int buildTime = 0;
    int buildTerrainID = 0;
    int skipNeedDiamond = 0;
};

struct ExpansionShopData : Row<ExpansionShopData> {
    int index = 0;
    int price = 0;
    int currency = 0;
    int buyNumber = 0;
};

struct RandomShopData : Row<RandomShopData> {
    int index = 0;
    int weight = 0;
    // Holds a grade, not money; the amount to pay is basePrice.
    int price = 0;
    // At 0 the upper bound is not checked either.
    int startStarCount = 0;
    int endStarCount = 0;
    int startLevel = 0;
    int number = 0;
    int basePrice = 0;
    int originalPrice = 0;
    float discount = 0;
    int currency = 0;
    int needItemID = 0;
};

struct TimedShopData : Row<TimedShopData> {
    std::shared_ptr<OutputData> items;
    int pos = 0;
    int weight = 0;
    int startStars = 0;
    int endStars = 0;
    int basePrice = 0;
    int currency = 0;
    int costIncrease = 0;
    // Two elements, the smallest and the largest stock.
    RowList<int> buyCount;
    int needItemIndex = 0;
};

struct PurchaseData : Row<PurchaseData> {
    int productName = 0;
    int type = 0;
    RowText productIcon;
    int tag = 0;
    int tagName = 0;
    int diamondCount = 0;
    int continueDays = 0;
    int priceText = 0;
    int priceCN = 0;
    float priceUS = 0;
    // Refers to a row of ProductIdData, not to the store's text id.
    int productId = 0;
    int originalProductId = 0;
    int originalPriceText = 0;
    int limitBuyCount = 0;
    int vipExp = 0;
    // Objects and counts alternate: [12, 3, 40, 1] means three of object 12 and one of object 40.
    RowList<int> reward;
    int unlock = 0;
};

struct ProductIdData : Row<ProductIdData> {
    int priceText = 0;
    float priceCN = 0;
    float priceUS = 0;
    // Must be unique, because GetPriceText returns the first row that matches.
    RowText productId;
    RowList<RowText> otherProductId;
};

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

struct PushAdRewardData : Row<PushAdRewardData> {
    std::shared_ptr<OutputData> mainReward;
    RowList<int> mainRewardNum;
    RowList<int> extraReward;
    RowList<int> extraRewardNum;
};

struct FloatingAdRewardData : Row<FloatingAdRewardData> {
    RowList<int> reward;
    int weight = 0;
    int group = 0;
};
