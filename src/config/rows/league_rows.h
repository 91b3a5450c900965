#pragma once

#include "config/row.h"

// Alliances: levels, technologies, shop, tasks and rewards.

/// An alliance level.
struct LeagueLevelData : Row<LeagueLevelData> {
    int technologyCeiling = 0;  // highest level that each of the two technologies can reach
    int needPassBossLevel = 0;  // unused
    int bossLevelCeiling = 0;   // highest boss level; defeating this boss raises the alliance's level
    int memberCeiling = 0;
};

/// A level of an alliance technology.
struct AllianceScienceData : Row<AllianceScienceData> {
    int type = 0;  // 1 attack, 2 hit points
    int level = 0;
    int currency = 0;         // a DMDataID
    int cost = 0;             // amount that all members together must donate to reach the next level
    RowList<int> singleCost;  // cost of one donation and of ten donations
    int attackIncrease = 0;   // for type 1
    int hpIncrease = 0;       // for type 2
};

/// A possible offer of the alliance shop.
struct LeagueShopData : Row<LeagueShopData> {
    int index = 0;  // board object
    int weight = 0;
    int price = 0;           // unused
    int startStarCount = 0;  // minimum task stars of the player; 0: neither minimum nor maximum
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
    int obtainPoint = 0;  // points that the player and the alliance each get
    int weight = 0;       // only the server reads this
    int targetType = 0;   // a `TaskType`
    int tragetIndex = 0;  // object that the task asks for; if 0, see `targetTag`
    int targetTag = 0;    // tag of the objects that the task asks for (`MapObjectData::targetTag`), 0 none
    int tagText = 0;      // text id
    int count = 0;
    RowText taskIcon;   // icon of the task if `tragetIndex` is 0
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

/// Rewards in the ranking of alliances by activity score; ids start at 101.
struct LeagueLeaderboardRewardData : Row<LeagueLeaderboardRewardData> {
    RowList<int> ItemList;  // pairs of item and count
    int rewardRank = 0;     // text id
    RowList<int> range;     // first and last rank; only the server reads this
    int rangeText = 0;      // text id
};

/// Rewards for the members of an alliance, ranked by their damage to a boss.
struct LeagueBossRankData : Row<LeagueBossRankData> {
    int rankID = 0;
    RowList<int> range;    // first and last rank
    int rangeText = 0;     // unused
    RowList<int> reward1;  // pairs of item and count
    RowList<int> reward2;  // unused
    RowList<int> reward3;  // unused
};

/// Rewards for alliances, ranked by their total damage to all bosses.
struct LeagueRankData : Row<LeagueRankData> {
    int rankID = 0;        // unused
    RowList<int> range;    // first and last rank
    int rangeText = 0;     // unused
    RowList<int> reward1;  // pairs of item and count
    RowList<int> reward2;  // unused
    RowList<int> reward3;  // unused
};

/// An offer that the alliance shop draws if a random number is in [startWeightValue, endWeightValue].
struct leagueRandShopData {
    int startWeightValue = 0;
    int endWeightValue = 0;
    RowPtr<LeagueShopData> data;
};
