/*
 * Lists the fields of the alliance row types in the order of their declaration, with the inherited
 * `id` last. `leagueRandShopData` has no list, because it isn't a row: it pairs a range of random
 * numbers with a pointer to a shop row. Names such as `tragetIndex` must be spelled as in the
 * struct.
 */
#include "config/rows/league_rows.h"

#include "config/describe_record.h"

CONFIG_RECORD(LeagueLevelData, technologyCeiling, needPassBossLevel, bossLevelCeiling, memberCeiling, id)
CONFIG_RECORD(AllianceScienceData, type, level, currency, cost, singleCost, attackIncrease, hpIncrease, id)
CONFIG_RECORD(LeagueShopData, index, weight, price, startStarCount, endStarCount, number, basePrice, currency,
              needItemID, needLeagueLevel, id)
CONFIG_RECORD(LeagueTaskData, name, obtainPoint, weight, targetType, tragetIndex, targetTag, tagText, count, taskIcon,
              describe, limitTime, id)
CONFIG_RECORD(LeagueGroupRewardData, achievePoint, ItemList, id)
CONFIG_RECORD(LeagueIndividualRewardData, achievePoint, ItemList, id)
CONFIG_RECORD(LeagueLeaderboardRewardData, ItemList, rewardRank, range, rangeText, id)
CONFIG_RECORD(LeagueBossRankData, rankID, range, rangeText, reward1, reward2, reward3, id)
CONFIG_RECORD(LeagueRankData, rankID, range, rangeText, reward1, reward2, reward3, id)
