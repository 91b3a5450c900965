#pragma once

#include "config/row.h"

// Alliances: levels, technologies, shop, tasks and rewards.

/// An alliance level.
struct LeagueLevelData : Row<LeagueLevelData> {
    int technologyCeiling = 0;  // highest level that each of the two technologies can reach
    int needPassBossLevel = 0;  // unused
    int bossLevelCeiling = 0;   // defeating the boss of this level raises the alliance's level
    int memberCeiling = 0;
};

/// A level of an alliance technology.
struct AllianceScienceData : Row<AllianceScienceData> {
    int type = 0;  // 1 attack, 2 hit points
    int level = 0;
    int currency = 0;         // a DMDataID
    int cost = 0;             // total donation that completes the level
    RowList<int> singleCost;  // cost of one donation and of ten donations
    int attackIncrease = 0;   // for type 1
    int hpIncrease = 0;       // for type 2
};

/// A possible offer of the alliance shop.
struct LeagueShopData : Row<LeagueShopData> {
    int index = 0;  // board object
    int weight = 0;
    int price = 0;           // unused
    int startStarCount = 0;  // fewest task stars with which it is offered, 0 any number
    int endStarCount = 0;
    int number = 0;           // number of objects sold at once
    int basePrice = 0;        // price to pay
    int currency = 0;         // a DMDataID
    int needItemID = 0;       // handbook entry needed
    int needLeagueLevel = 0;  // unused
};

/// A task of the alliance activity.
struct LeagueTaskData : Row<LeagueTaskData> {
    int name = 0;         // text id
    int obtainPoint = 0;  // points for both the player and the alliance
    int weight = 0;       // unused
    int targetType = 0;   // a `TaskType`
    int tragetIndex = 0;  // object that counts, 0 any object with `targetTag`
    int targetTag = 0;    // tag of the objects that count
    int tagText = 0;      // text id
    int count = 0;
    RowText taskIcon;   // icon of a task that counts several kinds of objects
    int describe = 0;   // text id
    int limitTime = 0;  // seconds
};

/// A milestone of the alliance's activity score; the id is 1 to 3.
struct LeagueGroupRewardData : Row<LeagueGroupRewardData> {
    int achievePoint = 0;
    RowList<int> ItemList;  // pairs of item and count
};

/// A milestone of the player's own activity score.
struct LeagueIndividualRewardData : Row<LeagueIndividualRewardData> {
    int achievePoint = 0;
    RowList<int> ItemList;  // pairs of item and count
};

/// Rewards in the ranking of alliances; ids start at 101.
struct LeagueLeaderboardRewardData : Row<LeagueLeaderboardRewardData> {
    RowList<int> ItemList;  // pairs of item and count
    int rewardRank = 0;     // text id
    RowList<int> range;     // unused
    int rangeText = 0;      // text id
};

/// Rewards for members by their damage to a boss. Rows with the same `rankID` are consecutive.
struct LeagueBossRankData : Row<LeagueBossRankData> {
    int rankID = 0;
    RowList<int> range;    // first and last rank
    int rangeText = 0;     // unused
    RowList<int> reward1;  // pairs of item and count
    RowList<int> reward2;  // unused
    RowList<int> reward3;  // unused
};

/// Rewards for alliances by their damage to the bosses.
struct LeagueRankData : Row<LeagueRankData> {
    int rankID = 0;        // unused
    RowList<int> range;    // first and last rank
    int rangeText = 0;     // unused
    RowList<int> reward1;  // pairs of item and count
    RowList<int> reward2;  // unused
    RowList<int> reward3;  // unused
};

/// An offer that the alliance shop may draw: a random number from `startWeightValue` to `endWeightValue` selects it.
struct leagueRandShopData {
    int startWeightValue = 0;
    int endWeightValue = 0;
    RowPtr<LeagueShopData> data;
};
