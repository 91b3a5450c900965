/*
 * Holds plain rows for board objects, the events that act on them, and the land and weather around
 * them. Rows that produce items refer to their loot rule through a shared pointer, which starts
 * null and must be checked before use. `OutputData` is only declared here, which is enough for
 * such a member; code that looks inside a rule must include its definition. Numbers start at 0 and
 * flags at false, so unfilled members have defined values.
 */
#pragma once

#include "config/row.h"

// Objects on the board, their events, and the land below them.

struct OutputData;

struct MapObjectData : Row<MapObjectData> {
    RowText standbyName;
    RowText currentName;
    int name = 0;
    int illustration = 0;
    RowText illustrationType;
    int objectType = 0;
    RowText typeName;
    RowList<int> targetTag;
    int originalPrice = 0;
    RowList<int> area;
    int save = 0;
    int rarity = 0;
    int chainScore = 0;
    int chainEffect = 0;
    int level = 0;
    int describe = 0;
    bool canMerge = false;
    bool isDeadObject = false;
    // An `int` among flags, so it can hold more than two values. Don't narrow it to `bool`, which
    // would turn 2 into 1.
    int isLevelComplete = 0;
    bool canScramble = false;
    int harvestScore = 0;
    bool scrambleLockTerrain = false;
    bool canDrag = false;
    bool canSelect = false;
    int canSell = 0;
    int price = 0;
    bool ensureSale = false;
    bool ensureDelete = false;
    int destructType = 0;
    bool canClick = false;
    int clickAnimation = 0;
    bool initLock = false;
    bool canSpawn = false;
    bool canHarvest = false;
    bool detachGrid = false;
    RowList<int> liveTime;
    // A member-wise copy of the row shares this rule instead of duplicating it, so a change made
    // through one copy shows in the other.
    std::shared_ptr<OutputData> deadOutput;
    int clickParticle = 0;
    int deadAnimation = 0;
    int deadParticle = 0;
    int spawnAnimation = 0;
    int spawnParticle = 0;
    int appearAnimation = 0;
    int appearParticle = 0;
    int idleAnimation = 0;
    int greenHillType = 0;
    int greenHillGroup = 0;
    bool putIn = false;
};

// The extra outputs are five numbered sets of a rule, a count list and a rate, not an array. Code
// that handles them must name each set, and a sixth set would need three new members here.
struct MergeEventData : Row<MergeEventData> {
    RowList<int> mergeList;
    int targetID = 0;
    int exp = 0;
    std::shared_ptr<OutputData> props;
    int specialTriggerRate = 0;
    int extraSpecialTriggerRate = 0;
    int specialNeedDiamond = 0;
    bool mustHaveOutput = false;
    int extraOutputRate = 0;
    std::shared_ptr<OutputData> extraItems1;
    RowList<int> extraItemCount1;
    int extraRate1 = 0;
    std::shared_ptr<OutputData> extraItems2;
    RowList<int> extraItemCount2;
    int extraRate2 = 0;
    std::shared_ptr<OutputData> extraItems3;
    RowList<int> extraItemCount3;
    int extraRate3 = 0;
    std::shared_ptr<OutputData> extraItems4;
    RowList<int> extraItemCount4;
    int extraRate4 = 0;
    std::shared_ptr<OutputData> extraItems5;
    RowList<int> extraItemCount5;
    int extraRate5 = 0;
};

struct TapEventData : Row<TapEventData> {
    int outputType = 0;
    int itemType = 0;
    bool dynamicCount = false;
    RowList<int> outputCount;
    int showArrow = 0;
    bool showTip = false;
    int needDiamond = 0;
    // Fractional, unlike the whole numbers around it; storing it in an `int` would cut 0.8 down to
    // 0.
    float discount = 0;
    int showReward = 0;
    std::shared_ptr<OutputData> mainOutputList;
    RowList<int> mainOutputCount;
    std::shared_ptr<OutputData> otherOutputList;
    RowList<int> otherOutputCount;
    // Comes with a rate, where the main and the other output come with a list of counts.
    std::shared_ptr<OutputData> extraOutputList;
    int extraOutputRate = 0;
    RowList<int> clickTimes;
    int cooldown = 0;
    bool scaleSmall = false;
    bool isDestroy = false;
    bool outputInBubble = false;
};

// `count` and `interval` are lists while `cooldown` is a single number, so the two kinds can't be
// read in the same way.
struct SpawnEventData : Row<SpawnEventData> {
    std::shared_ptr<OutputData> outputItems;
    RowList<int> count;
    int cooldown = 0;
    RowList<int> interval;
    int radius = 0;
    bool showProgressBar = false;
};

struct HarvestEventData : Row<HarvestEventData> {
    int harvestAtSameTime = 0;
    std::shared_ptr<OutputData> outputItems;
    int time = 0;
    int cooldown = 0;
    int count = 0;
    bool foundationCanHarvest = false;
    bool scaleSmall = false;
    bool noCountDestroy = false;
    int harvestTip = 0;
};

struct DestructEventData : Row<DestructEventData> {
    int hp = 0;
    RowList<int> outputCount;
    std::shared_ptr<OutputData> outputItems;
    // Belongs to the second pair of count list and rule. Either rule can be null while the other
    // is set, so check them separately.
    RowList<int> extraOutputCount;
    std::shared_ptr<OutputData> extraOutputItems;
};

struct EggsEventData : Row<EggsEventData> {
    RowList<int> copyList;
};

struct NonObjectData : Row<NonObjectData> {
    int maxDailyFreeOutput = 0;
    int way = 0;
    int chance = 0;
    RowList<int> num;
    int startlevel = 0;
};

struct LifePowerData : Row<LifePowerData> {
    int value = 0;
};

struct BuildingAttributesData : Row<BuildingAttributesData> {
    int type = 0;
    int time = 0;
    int coinStorage = 0;
    int stoneStorage = 0;
};

struct DeadLandData : Row<DeadLandData> {
    float saturation = 0;
    float brightness = 0;
    bool ignorePure = false;
    int pureNeed1 = 0;
    int exp = 0;
};

struct VegetationData : Row<VegetationData> {
    int type = 0;
    RowText des;
    // A whole number, while saturation and brightness are fractions.
    int hueValue = 0;
    float saturation = 0;
    float brightness = 0;
};

// Derives from `Cloneable` instead of naming `Row` as its base like the other structs here, and
// declares its own `index`. Check that code written for rows accepts it before passing it there.
struct TerrainData : Cloneable<TerrainData> {
    int index = 0;
    RowList<int> area;
};

struct FogData : Row<FogData> {
    RowList<int> pos;
    RowList<int> area;
};

struct MapUnlockData : Row<MapUnlockData> {
    int type = 0;
    int consume = 0;
    int purchaseID = 0;
    int count = 0;
    RowList<int> commentReward;
    RowList<int> barPos;
    RowList<int> area;
    RowText sealLockTile;
};

// Shares `count`, `area` and `sealLockTile` with `MapUnlockData`, but the two are unrelated types
// and can't stand in for each other.
struct ExpansionMapUnlockData : Row<ExpansionMapUnlockData> {
    int needItems = 0;
    int count = 0;
    RowList<int> itemsPlace;
    RowList<int> area;
    RowText sealLockTile;
};

struct WeatherData : Row<WeatherData> {
    RowText weatherName;
    int triggerItem = 0;
    int outputScenario = 0;
    RowList<int> duration;
    RowList<int> intervalTime;
    int weights = 0;
    std::shared_ptr<OutputData> windItems;
    // Holds fractions, while the other wind lists hold whole numbers.
    RowList<float> windOutputSpeed;
    RowList<int> windOutputInterval;
    RowList<int> windOutputCount;
    RowList<int> windInterval;
};
