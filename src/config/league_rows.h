/*
 * Holds plain rows of alliance data, with no methods of their own. Each struct passes itself to
 * `Row` as the template argument, so every row type gets its own base class. Numbers start at 0,
 * so a member that a reader doesn't fill has a defined value.
 */
#pragma once

#include "config/row.h"

// Alliances: levels, technologies, shop, tasks and rewards.

struct LeagueLevelData : Row<LeagueLevelData> {
    int technologyCeiling = 0;
    int needPassBossLevel = 0;
    int bossLevelCeiling = 0;
    int memberCeiling = 0;
};

struct AllianceScienceData : Row<AllianceScienceData> {
    int type = 0;
    int level = 0;
    int currency = 0;
    int cost = 0;
    // A list, unlike the single number in `cost`; the two are filled independently.
    RowList<int> singleCost;
    int attackIncrease = 0;
    int hpIncrease = 0;
};

struct LeagueShopData : Row<LeagueShopData> {
    int index = 0;
    int weight = 0;
    int price = 0;
    int startStarCount = 0;
    int endStarCount = 0;
    int number = 0;
    int basePrice = 0;
    int currency = 0;
    int needItemID = 0;
    int needLeagueLevel = 0;
};

struct LeagueTaskData : Row<LeagueTaskData> {
    int name = 0;
    int obtainPoint = 0;
    int weight = 0;
    int targetType = 0;
    int tragetIndex = 0;
    int targetTag = 0;
    int tagText = 0;
    int count = 0;
    RowText taskIcon;
    int describe = 0;
    int limitTime = 0;
};

struct LeagueGroupRewardData : Row<LeagueGroupRewardData> {
    int achievePoint = 0;
    RowList<int> ItemList;
};

// Has the same members as `LeagueGroupRewardData` but is a separate type, so neither converts to
// the other.
struct LeagueIndividualRewardData : Row<LeagueIndividualRewardData> {
    int achievePoint = 0;
    RowList<int> ItemList;
};

struct LeagueLeaderboardRewardData : Row<LeagueLeaderboardRewardData> {
    RowList<int> ItemList;
    int rewardRank = 0;
    RowList<int> range;
    int rangeText = 0;
};

struct LeagueBossRankData : Row<LeagueBossRankData> {
    int rankID = 0;
    RowList<int> range;
    int rangeText = 0;
    RowList<int> reward1;
    RowList<int> reward2;
    RowList<int> reward3;
};

// Repeats the members of `LeagueBossRankData`. The types are unrelated, so a member added to one
// must be added to the other by hand if both are to stay alike.
struct LeagueRankData : Row<LeagueRankData> {
    int rankID = 0;
    RowList<int> range;
    int rangeText = 0;
    RowList<int> reward1;
    RowList<int> reward2;
    RowList<int> reward3;
};
