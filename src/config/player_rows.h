/*
 * Holds plain rows for the player's progress and profile, and for the constants, texts and small
 * lists of the client. Most are flat records of numbers and texts; two refer to a loot rule
 * through a shared pointer that starts null. `OutputData` is only declared here, so code that
 * reads such a rule must include its definition.
 */
#pragma once

#include "config/row.h"

// The player: levels, VIP, profile, raid ranks; and the constants, texts and small lists of the client.

struct OutputData;

struct RoleExpData : Row<RoleExpData> {
    int exp = 0;
    RowList<int> rewardList;
    int costGem = 0;
    int originalPrice = 0;
    int showTime = 0;
};

struct VIPData : Row<VIPData> {
    int exp = 0;
    int apLimit = 0;
    int storeField = 0;
    bool autoHarvestSwitch = false;
    int chestField = 0;
    int apRecoverTime = 0;
    // This and the next two rates are fractions; converting them to `int` would turn any value
    // below 1 into 0.
    float sleepTimeReduceRate = 0;
    float builtReduceTimeRate = 0;
    float chestReduceRate = 0;
    int resourcesLimit = 0;
    int avatarFrame = 0;
    bool doubleSignin = false;
    int remedyNum = 0;
    RowList<int> eggsReward;
    RowList<int> reward;
};

struct ShieldData : Row<ShieldData> {
    RowText name;
    int time = 0;
    int cost = 0;
};

struct RankData : Row<RankData> {
    int name = 0;
    int needScore = 0;
    int kValue = 0;
    int dropSegment = 0;
    int rankChest = 0;
    std::shared_ptr<OutputData> reward;
    RowList<int> count;
};

struct RankRewardData : Row<RankRewardData> {
    int rankID = 0;
    RowList<int> range;
    int rangeText = 0;
    RowList<int> reward1;
    RowList<int> reward2;
    RowList<int> reward3;
};

struct PlunderRewardData : Row<PlunderRewardData> {
    int num = 0;
    RowList<int> gem;
    RowList<int> evolvingGem;
    RowList<int> itemNum;
    int icon = 0;
    // Is a loot rule here, although the alliance rows use the same name for a list of numbers.
    std::shared_ptr<OutputData> ItemList;
};

struct HeadIconData : Row<HeadIconData> {
    int unlockType = 0;
    int unlockNumber = 0;
    int needCount = 0;
    int describe = 0;
    RowText imagePath;
    bool dynamicAvatar = false;
};

struct HeadBoxData : Row<HeadBoxData> {
    int unlockType = 0;
    int unlockNumber = 0;
    int needCount = 0;
    int describe = 0;
};

struct RandomNameData : Row<RandomNameData> {
    int type = 0;
    RowText firstName;
    RowText lastName;
};

struct VariableData : Row<VariableData> {
    int name = 0;
    int describe = 0;
    int quality = 0;
    RowList<int> lootNum;
    RowList<int> cost;
    RowList<int> price;
};

// Offers a number and a text side by side. Nothing in the row tells which one is filled, so the
// reader must know it from the constant that it asks for.
struct ConstValue : Row<ConstValue> {
    int value = 0;
    RowText array;
};

struct ClientValueData : Row<ClientValueData> {
    RowText value;
};

// Has no `Row` base and so declares `id` itself. `id` and `ID` are different members that differ
// only in case, so any lookup by name must be case-sensitive.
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

struct LegalHoliday : Row<LegalHoliday> {
    RowText holiday;
};

struct BannedRespons : Row<BannedRespons> {
    int content = 0;
};

struct CountryData : Row<CountryData> {
    RowText country;
};

struct LanguageData : Row<LanguageData> {
    RowText country;
    RowText language;
};

struct EmojiData : Row<EmojiData> {
    RowText des;
};
