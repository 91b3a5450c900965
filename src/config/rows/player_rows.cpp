/*
 * Lists the record fields of player progress, raid ranks, profiles, constants and texts. Most
 * types get their `id` from `Row`; `TextTableData` has no base and declares its own.
 */
#include "config/rows/player_rows.h"

#include "config/describe_record.h"
#include "config/rows/loot_rows.h"

// In `TextTableData`, `id` is the integer key and comes first, while `ID` is the last text column;
// they differ only in case. A further language needs both a member there and an entry here.
// `ConstValue::array` is a `RowText`, not a `RowList`, so its elements still have to be parsed.
CONFIG_RECORD(RoleExpData, exp, rewardList, costGem, originalPrice, showTime, id)
CONFIG_RECORD(VIPData, exp, apLimit, storeField, autoHarvestSwitch, chestField, apRecoverTime, sleepTimeReduceRate,
              builtReduceTimeRate, chestReduceRate, resourcesLimit, avatarFrame, doubleSignin, remedyNum, eggsReward,
              reward, id)
CONFIG_RECORD(ShieldData, name, time, cost, id)
CONFIG_RECORD(RankData, name, needScore, kValue, dropSegment, rankChest, reward, count, id)
CONFIG_RECORD(RankRewardData, rankID, range, rangeText, reward1, reward2, reward3, id)
CONFIG_RECORD(PlunderRewardData, num, gem, evolvingGem, itemNum, icon, ItemList, id)
CONFIG_RECORD(HeadIconData, unlockType, unlockNumber, needCount, describe, imagePath, dynamicAvatar, id)
CONFIG_RECORD(HeadBoxData, unlockType, unlockNumber, needCount, describe, id)
CONFIG_RECORD(RandomNameData, type, firstName, lastName, id)
CONFIG_RECORD(VariableData, name, describe, quality, lootNum, cost, price, id)
CONFIG_RECORD(ConstValue, value, array, id)
CONFIG_RECORD(ClientValueData, value, id)
CONFIG_RECORD(TextTableData, id, CN, EN, TC, ES, DE, FR, JA, RU, IT, KO, AR, PT, NL, TH, PL, VT, ML, TR, PH, ID)
CONFIG_RECORD(LegalHoliday, holiday, id)
CONFIG_RECORD(BannedRespons, content, id)
CONFIG_RECORD(CountryData, country, id)
CONFIG_RECORD(LanguageData, country, language, id)
CONFIG_RECORD(EmojiData, des, id)
