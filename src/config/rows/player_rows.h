#pragma once

#include "config/row.h"

// The player: levels, VIP, profile, raid ranks; and the constants, texts and small lists of the client.

struct OutputData;

/// A player level.
struct RoleExpData : Row<RoleExpData> {
    int exp = 0;              // experience needed for the next level
    RowList<int> rewardList;  // unused
    int costGem = 0;          // unused
    int originalPrice = 0;    // unused
    int showTime = 0;         // unused
};

/// A VIP level, from 0 without gaps.
struct VIPData : Row<VIPData> {
    int exp = 0;                     // experience needed for the next level
    int apLimit = 0;                 // maximum action points
    int storeField = 0;              // number of offers in the VIP shop
    bool autoHarvestSwitch = false;  // unused
    int chestField = 0;              // open slots for chapter chests
    int apRecoverTime = 0;           // seconds for one action point
    float sleepTimeReduceRate = 0;   // fraction by which a creature's sleep is shortened
    float builtReduceTimeRate = 0;   // fraction by which building is shortened
    float chestReduceRate = 0;       // fraction by which the wait for a chapter chest is shortened
    int resourcesLimit = 0;          // added to the limits of gold and stone
    int avatarFrame = 0;             // if not 0, listed among the privileges
    bool doubleSignin = false;       // unused
    int remedyNum = 0;               // shown among the privileges if it is 4 or more
    RowList<int> eggsReward;         // item and count
    RowList<int> reward;             // item and count
};

/// Protection against raids.
struct ShieldData : Row<ShieldData> {
    RowText name;  // unused
    int time = 0;  // seconds
    int cost = 0;  // price in gems, read by the server
};

/// A raid rank. Ids start at 1 and rise with the score needed; five ranks form a tier.
struct RankData : Row<RankData> {
    int name = 0;         // unused
    int needScore = 0;    // trophies needed
    int kValue = 0;       // scales the trophies that a raid wins or loses
    int dropSegment = 0;  // unused
    int rankChest = 0;    // daily chest
    std::shared_ptr<OutputData> reward;
    RowList<int> count;  // [min, max]
};

/// Rewards for a range of ranks in a ranking.
struct RankRewardData : Row<RankRewardData> {
    int rankID = 0;        // the ranking; 1 is the arena
    RowList<int> range;    // first and last rank
    int rangeText = 0;     // text id
    RowList<int> reward1;  // read only by the server, like `reward2` and `reward3`
    RowList<int> reward2;
    RowList<int> reward3;
};

/// A milestone of the daily raid reward; the id is 1 to 3.
struct PlunderRewardData : Row<PlunderRewardData> {
    int num = 0;               // wins needed
    RowList<int> gem;          // only the first entry is used
    RowList<int> evolvingGem;  // only the first entry is used
    RowList<int> itemNum;      // number of draws from `ItemList`; only the first entry is used
    int icon = 0;
    std::shared_ptr<OutputData> ItemList;
};

/// An avatar.
struct HeadIconData : Row<HeadIconData> {
    int unlockType = 0;    // what unlocks it, such as 4 player level or 5 a handbook entry
    int unlockNumber = 0;  // object or skin that `unlockType` refers to
    int needCount = 0;
    int describe = 0;            // text id
    RowText imagePath;           // unused
    bool dynamicAvatar = false;  // true if animated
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

/// A currency; the id is a DMDataID. The lists hold its offers for diamonds: equal indexes belong to the same offer.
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
    RowText array;  // for constants that are lists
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
