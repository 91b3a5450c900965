#pragma once

#include "config/row.h"

// Player levels, VIP, profiles and raid ranks; also constants and texts.

struct OutputData;

/// A player level.
struct RoleExpData : Row<RoleExpData> {
    int exp = 0;              // experience needed for the next level
    RowList<int> rewardList;  // unused
    int costGem = 0;          // unused
    int originalPrice = 0;    // unused
    int showTime = 0;         // unused
};

/// A VIP level. Ids start at 0 and have no gaps.
struct VIPData : Row<VIPData> {
    int exp = 0;                     // experience needed for the next level
    int apLimit = 0;                 // maximum action points
    int storeField = 0;              // number of offers in the VIP shop
    bool autoHarvestSwitch = false;  // unused
    int chestField = 0;              // number of usable slots for chapter chests
    int apRecoverTime = 0;           // seconds until one action point is regained
    float sleepTimeReduceRate = 0;   // fraction by which a creature's sleep is shortened
    float builtReduceTimeRate = 0;   // fraction by which building is shortened
    float chestReduceRate = 0;       // fraction by which the wait for a chapter chest is shortened
    int resourcesLimit = 0;          // added to the limits of gold and stone, on top of what lower levels have added
    // avatar frame gained with this level, 0 none; only for display, because HeadBoxData unlocks the frame
    int avatarFrame = 0;
    bool doubleSignin = false;  // unused
    int remedyNum = 0;          // missed check-in days that can be made up
    RowList<int> eggsReward;    // item and count
    RowList<int> reward;        // item and count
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
    int rankID = 0;        // id of the ranking, 1 for the arena
    RowList<int> range;    // first and last rank
    int rangeText = 0;     // text id
    RowList<int> reward1;  // pairs of item and count, read only by the server, like `reward2` and `reward3`
    RowList<int> reward2;
    RowList<int> reward3;
};

/// A milestone of the daily raid reward; the id is 1 to 3.
struct PlunderRewardData : Row<PlunderRewardData> {
    int num = 0;               // wins needed
    RowList<int> gem;          // diamonds; only the first entry is used
    RowList<int> evolvingGem;  // evolution material; only the first entry is used
    RowList<int> itemNum;      // first entry: number of draws from `ItemList`; other entries are unused
    int icon = 0;
    std::shared_ptr<OutputData> ItemList;
};

/// An avatar.
struct HeadIconData : Row<HeadIconData> {
    int unlockType = 0;    // a `UserInforModel::UnlockType`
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

/// Parts of random names for new players.
struct RandomNameData : Row<RandomNameData> {
    int type = 0;  // unused
    RowText firstName;
    RowText lastName;
};

/// A currency and its offers for diamonds. The id is a DMDataID. Each offer has one entry in each of the three lists.
struct VariableData : Row<VariableData> {
    int name = 0;          // text id
    int describe = 0;      // text id
    int quality = 0;       // a `Rarity`
    RowList<int> lootNum;  // amounts
    RowList<int> cost;     // prices
    RowList<int> price;    // prices before the discount
};

/// A constant of the game: a number or a list. The ids are in `ConstValues`.
struct ConstValue : Row<ConstValue> {
    int value = 0;
    RowText array;  // the value of constants that are lists
};

/// A constant that is stored as text, such as a limit or a web address.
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
