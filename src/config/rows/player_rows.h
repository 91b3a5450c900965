#pragma once

#include "config/row.h"

// The player: levels, VIP, profile, raid ranks; and the constants, texts and small lists of the client.

struct OutputData;

/// A player level.
struct RoleExpData : Row<RoleExpData> {
    int exp = 0;              // to the next level
    RowList<int> rewardList;  // unused
    int costGem = 0;          // unused
    int originalPrice = 0;    // unused
    int showTime = 0;         // unused
};

/// A VIP level, from 0 without gaps.
struct VIPData : Row<VIPData> {
    int exp = 0;                     // to the next level
    int apLimit = 0;                 // most action points
    int storeField = 0;              // offers in the VIP shop
    bool autoHarvestSwitch = false;  // unused
    int chestField = 0;              // open slots for chapter chests
    int apRecoverTime = 0;           // seconds for one action point
    float sleepTimeReduceRate = 0;   // fraction off a creature's sleep
    float builtReduceTimeRate = 0;   // fraction off the build time
    float chestReduceRate = 0;       // fraction off the wait for a chapter chest
    int resourcesLimit = 0;          // raises the ceilings of gold and stone
    int avatarFrame = 0;             // not 0: named as a privilege
    bool doubleSignin = false;       // unused
    int remedyNum = 0;               // named as a privilege from 4 on
    RowList<int> eggsReward;         // item and count
    RowList<int> reward;             // item and count
};

/// Protection against raids.
struct ShieldData : Row<ShieldData> {
    RowText name;  // unused
    int time = 0;  // seconds
    int cost = 0;  // gems, for the server
};

/// A raid rank. Ids run from 1 with rising scores, five to a tier.
struct RankData : Row<RankData> {
    int name = 0;         // unused
    int needScore = 0;    // trophies
    int kValue = 0;       // weight of a raid's result
    int dropSegment = 0;  // unused
    int rankChest = 0;    // daily chest
    std::shared_ptr<OutputData> reward;
    RowList<int> count;  // two numbers, both included
};

/// Rewards for a range of places in a ranking.
struct RankRewardData : Row<RankRewardData> {
    int rankID = 0;        // 1 arena
    RowList<int> range;    // first and last place
    int rangeText = 0;     // text id
    RowList<int> reward1;  // for the server, like the next two
    RowList<int> reward2;
    RowList<int> reward3;
};

/// A step of the daily raid reward, 1 to 3.
struct PlunderRewardData : Row<PlunderRewardData> {
    int num = 0;               // wins needed
    RowList<int> gem;          // only the first counts
    RowList<int> evolvingGem;  // only the first counts
    RowList<int> itemNum;      // draws from `ItemList`; only the first counts
    int icon = 0;
    std::shared_ptr<OutputData> ItemList;
};

/// An avatar.
struct HeadIconData : Row<HeadIconData> {
    int unlockType = 0;    // what unlocks it, such as 4 player level or 5 a handbook entry
    int unlockNumber = 0;  // object or skin of that condition
    int needCount = 0;
    int describe = 0;            // text id
    RowText imagePath;           // unused
    bool dynamicAvatar = false;  // moves
};

/// The frame of an avatar.
struct HeadBoxData : Row<HeadBoxData> {
    int unlockType = 0;    // as in HeadIconData
    int unlockNumber = 0;  // as in HeadIconData
    int needCount = 0;
    int describe = 0;  // text id
};

/// Parts of names for new players.
struct RandomNameData : Row<RandomNameData> {
    int type = 0;  // unused
    RowText firstName;
    RowText lastName;
};

/// A currency; the id is a DMDataID. The lists hold its offers for diamonds, one per index.
struct VariableData : Row<VariableData> {
    int name = 0;          // text id
    int describe = 0;      // text id
    int quality = 0;       // a `Rarity`
    RowList<int> lootNum;  // amounts
    RowList<int> cost;     // prices
    RowList<int> price;    // prices before the discount
};

/// A number that features look up by its id.
struct ConstValue : Row<ConstValue> {
    int value = 0;
    RowText array;  // for the few that are lists
};

/// A text that features look up by its id.
struct ClientValueData : Row<ClientValueData> {
    RowText value;
};

/// A text in all languages.
struct TextTableData {
    int id = 0;
    RowText CN;
    RowText EN;
    RowText TC;
    RowText ES;
    RowText DE;
    RowText FR;
    RowText JA;
    RowText RU;
    RowText IT;
    RowText KO;
    RowText AR;
    RowText PT;
    RowText NL;
    RowText TH;
    RowText PL;
    RowText VT;
    RowText ML;
    RowText TR;
    RowText PH;
    RowText ID;
};

/// A legal holiday, for the play-time rules of minors.
struct LegalHoliday : Row<LegalHoliday> {
    RowText holiday;  // yyyy-MM-dd
};

/// Unused.
struct BannedRespons : Row<BannedRespons> {
    int content = 0;
};

/// Unused.
struct CountryData : Row<CountryData> {
    RowText country;
};

/// Unused.
struct LanguageData : Row<LanguageData> {
    RowText country;
    RowText language;
};

/// Unused.
struct EmojiData : Row<EmojiData> {
    RowText des;
};
