/*
 * Registers the fields of the shop and product rows with the config system, one CONFIG_RECORD per
 * struct. TableDataMgr reaches the resulting descriptions through FormatOf when it parses a table.
 * The field types used here all have an entry in FormatOfValue; a field of another type needs one
 * there first.
 */
#include "config/rows/shop_rows.h"

#include "config/describe_record.h"
#include "config/rows/loot_rows.h"

// The name id comes from the Row base, except in WeekCardData, which declares its own. A field
// added to a struct has to be added to its list too.
CONFIG_RECORD(ShopData, index, type, unlockStar, price, priceLimit, costIncrease, currency, unlockNeedItemID,
              greenHillRenown, activateGloryFree, id)
CONFIG_RECORD(BuildShopData, buildingID, unlockStarCount, basePrice, costIncrease, increaseRelated, currency, buildTime,
              buildTerrainID, skipNeedDiamond, id)
CONFIG_RECORD(ExpansionShopData, index, price, currency, buyNumber, id)
CONFIG_RECORD(RandomShopData, index, weight, price, startStarCount, endStarCount, startLevel, number, basePrice,
              originalPrice, discount, currency, needItemID, id)
CONFIG_RECORD(TimedShopData, items, pos, weight, startStars, endStars, basePrice, currency, costIncrease, buyCount,
              needItemIndex, id)
CONFIG_RECORD(PurchaseData, productName, type, productIcon, tag, tagName, diamondCount, continueDays, priceText,
              priceCN, priceUS, productId, originalProductId, originalPriceText, limitBuyCount, vipExp, reward, unlock,
              id)
CONFIG_RECORD(ProductIdData, priceText, priceCN, priceUS, productId, otherProductId, id)
CONFIG_RECORD(WeekCardData, id, title, describe, needGem, rewardGem, rewardItem, duration, checkDouble,
              exclusiveChatBox)
CONFIG_RECORD(PushAdRewardData, mainReward, mainRewardNum, extraReward, extraRewardNum, id)
CONFIG_RECORD(FloatingAdRewardData, reward, weight, group, id)
