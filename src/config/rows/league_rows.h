#pragma once

#include "config/row.h"

// Alliances: levels, technologies, shop, tasks and rewards.

/// An alliance level.
struct LeagueLevelData : Row<LeagueLevelData> {
    int technologyCeiling = 0;  // highest level of both technologies
    int needPassBossLevel = 0;  // unused
    int bossLevelCeiling = 0;   // killing this boss raises the alliance
    int memberCeiling = 0;
};

/// A level of an alliance technology.
struct AllianceScienceData : Row<AllianceScienceData> {
    int type = 0;  // 1 attack, 2 hit points
    int level = 0;
    int currency = 0;         // a DMDataID
    int cost = 0;             // donations that complete the level
    RowList<int> singleCost;  // one donation, ten donations
    int attackIncrease = 0;   // type 1
    int hpIncrease = 0;       // type 2
};

/// A possible offer of the alliance shop.
struct LeagueShopData : Row<LeagueShopData> {
    int index = 0;  // board object
    int weight = 0;
    int price = 0;           // unused
    int startStarCount = 0;  // task stars, 0 any
    int endStarCount = 0;
    int number = 0;           // objects at once
    int basePrice = 0;        // what is paid
    int currency = 0;         // a DMDataID
    int needItemID = 0;       // handbook entry needed
    int needLeagueLevel = 0;  // unused
};

/// A task of the alliance activity.
struct LeagueTaskData : Row<LeagueTaskData> {
    int name = 0;         // text id
    int obtainPoint = 0;  // for the player and the alliance
    int weight = 0;       // unused
    int targetType = 0;   // a `TaskType`
    int tragetIndex = 0;  // object that counts, 0 any with the tag
    int targetTag = 0;    // tag of the objects that count
    int tagText = 0;      // text id
    int count = 0;
    RowText taskIcon;   // when no single object counts
    int describe = 0;   // text id
    int limitTime = 0;  // seconds
};

/// A step of the alliance's activity score, 1 to 3.
struct LeagueGroupRewardData : Row<LeagueGroupRewardData> {
    int achievePoint = 0;
    RowList<int> ItemList;  // pairs of item and count
};

/// A step of the player's own activity score.
struct LeagueIndividualRewardData : Row<LeagueIndividualRewardData> {
    int achievePoint = 0;
    RowList<int> ItemList;  // pairs of item and count
};

/// Rewards in the ranking of alliances; ids count from 101.
struct LeagueLeaderboardRewardData : Row<LeagueLeaderboardRewardData> {
    RowList<int> ItemList;  // pairs of item and count
    int rewardRank = 0;     // text id
    RowList<int> range;     // unused
    int rangeText = 0;      // text id
};

/// Rewards for members by their damage to a boss. Rows of one `rankID` stand together.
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

/// An offer of the alliance shop with its share of all weights.
struct leagueRandShopData {
    int startWeightValue = 0;
    int endWeightValue = 0;
    RowPtr<LeagueShopData> data;
};
