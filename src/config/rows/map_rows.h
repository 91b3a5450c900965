#pragma once

#include "config/row.h"

// Objects on the board, their events, and the land below them.

struct OutputData;

/// One kind of thing that can stand on a board: building, producer, creature, chest, item. Its events and creature
/// attributes are rows of the same id; the picture is named by the id.
struct MapObjectData : Row<MapObjectData> {
    RowText standbyName;       // working name for the developer tools
    RowText currentName;       // second working name
    int name = 0;              // text id
    int illustration = 0;      // handbook group, a `Handbook`
    RowText illustrationType;  // unused
    int objectType = 0;        // chain; all levels of a chain share it
    RowText typeName;          // unused
    RowList<int> targetTag;    // task tags that the object counts for
    int originalPrice = 0;     // unused
    RowList<int> area;         // width and height in cells
    int save = 0;              // bits: 1 data, 2 free position
    int rarity = 0;            // a `Rarity`
    int chainScore = 0;        // handbook points
    int chainEffect = 0;       // on claiming the handbook entry: 1 normal, 2 legendary
    int level = 0;             // level within its chain
    int describe = 0;          // text id
    bool canMerge = false;
    bool isDeadObject = false;         // unused
    int isLevelComplete = 0;           // object that replaces it when a chapter is purified
    bool canScramble = false;          // a raided player's cell below it shows cured
    int harvestScore = 0;              // raid score for each unit harvested
    bool scrambleLockTerrain = false;  // raids report the cells of a harvest
    bool canDrag = false;
    bool canSelect = false;                  // unused
    int canSell = 0;                         // 0 no, 1 sell at home and destroy elsewhere, 2 destroy
    int price = 0;                           // gold for selling
    bool ensureSale = false;                 // ask before selling
    bool ensureDelete = false;               // ask before destroying
    int destructType = 0;                    // a `DestructType`
    bool canClick = false;                   // taps produce objects (TapEventData)
    int clickAnimation = 0;                  // unused
    bool initLock = false;                   // starts locked
    bool canSpawn = false;                   // produces by itself (SpawnEventData)
    bool canHarvest = false;                 // creatures harvest it (HarvestEventData)
    bool detachGrid = false;                 // floats free of the cells: creatures, drifting items
    RowList<int> liveTime;                   // two numbers: life in seconds, both included
    std::shared_ptr<OutputData> deadOutput;  // left behind at the end of its life
    int clickParticle = 0;                   // bits while taps are left: 1 effect, 2 highlight
    int deadAnimation = 0;                   // unused
    int deadParticle = 0;                    // unused
    int spawnAnimation = 0;                  // unused
    int spawnParticle = 0;                   // unused
    int appearAnimation = 0;                 // unused
    int appearParticle = 0;  // bits: effect when new 1 at home, 2 elsewhere; bought 4 elsewhere, 8 at home
    int idleAnimation = 0;   // 0 none, 1 shake, 2 breathe, 3 float
    int greenHillType = 0;   // class of island object, 0 none
    int greenHillGroup = 0;  // island group, for tags in loot
    bool putIn = false;      // the console reports it to the server when adding it on the island
};

/// What merging this object gives. Without a row it is the last of its chain.
struct MergeEventData : Row<MergeEventData> {
    RowList<int> mergeList;             // other objects that count as equal
    int targetID = 0;                   // object of the next level
    int exp = 0;                        // for each object produced
    std::shared_ptr<OutputData> props;  // bonus in chapters, three times in ten
    int specialTriggerRate = 0;         // of 10000: a bubble with one more, for diamonds
    int extraSpecialTriggerRate = 0;    // of 10000: a second bubble
    int specialNeedDiamond = 0;         // price of a bubble
    bool mustHaveOutput = false;        // extra items come beside the result, not in its place
    int extraOutputRate = 0;            // of 10000: one of the groups below is tried
    std::shared_ptr<OutputData> extraItems1;
    RowList<int> extraItemCount1;  // two numbers, the second excluded
    int extraRate1 = 0;            // of 10000; the first group that wins is the only one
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

/// What a tap on this object gives, how many taps it holds and how it refills.
struct TapEventData : Row<TapEventData> {
    int outputType = 0;         // 1 objects, 2 currency, 3 both
    int itemType = 0;           // currency, a DMDataID
    bool dynamicCount = false;  // unused
    RowList<int> outputCount;   // amount of currency: two numbers, the second excluded
    int showArrow = 0;          // hint: 1 once, 2 always, 3 and 4 likewise up to level 14
    bool showTip = false;       // a tap may need a confirming second one
    int needDiamond = 0;        // price to unlock
    float discount = 0;         // shown as a percentage
    int showReward = 0;         // object named as content when buying
    std::shared_ptr<OutputData> mainOutputList;
    RowList<int> mainOutputCount;  // two numbers, both included
    std::shared_ptr<OutputData> otherOutputList;
    RowList<int> otherOutputCount;  // two numbers
    std::shared_ptr<OutputData> extraOutputList;
    int extraOutputRate = 0;      // of 10000: one bonus object
    RowList<int> clickTimes;      // taps of a full object: two numbers, both included
    int cooldown = 0;             // seconds to refill, 0 never
    bool scaleSmall = false;      // shrinks with every tap
    bool isDestroy = false;       // disappears after the last tap
    bool outputInBubble = false;  // output goes into a trophy ball
};

/// How this object produces others around itself.
struct SpawnEventData : Row<SpawnEventData> {
    std::shared_ptr<OutputData> outputItems;
    RowList<int> count;     // objects at a time: two numbers, both included
    int cooldown = 0;       // how often it can, -1 without end
    RowList<int> interval;  // seconds between: two numbers, both included
    int radius = 0;         // cells around it that are searched for a place
    bool showProgressBar = false;
};

/// How creatures harvest this object.
struct HarvestEventData : Row<HarvestEventData> {
    int harvestAtSameTime = 0;  // creatures at once
    std::shared_ptr<OutputData> outputItems;
    int time = 0;                       // seconds, times the creature's factor
    int cooldown = 0;                   // seconds to regain one harvest, 0 never
    int count = 0;                      // harvests of a full object, -1 without end
    bool foundationCanHarvest = false;  // cannot be harvested at home
    bool scaleSmall = false;            // unused
    bool noCountDestroy = false;        // disappears after the last harvest
    int harvestTip = 0;                 // hint, as `showArrow` of TapEventData
};

/// What this object withstands and leaves behind when it breaks. One draw decides all its pieces.
struct DestructEventData : Row<DestructEventData> {
    int hp = 0;
    RowList<int> outputCount;  // two numbers, the second excluded
    std::shared_ptr<OutputData> outputItems;
    RowList<int> extraOutputCount;  // two numbers, the second excluded
    std::shared_ptr<OutputData> extraOutputItems;
};

/// Dialogue of an easter egg on the home map.
struct EggsEventData : Row<EggsEventData> {
    RowList<int> copyList;  // text ids
};

/// A currency that actions on the board give by chance; the id is a DMDataID.
struct NonObjectData : Row<NonObjectData> {
    int maxDailyFreeOutput = 0;
    int way = 0;         // bits of `NonObjectType`: on which maps and actions
    int chance = 0;      // of 10000
    RowList<int> num;    // two numbers, both included
    int startlevel = 0;  // unused
};

/// A flying object that carries purification power. The strongest stands last.
struct LifePowerData : Row<LifePowerData> {
    int value = 0;  // purification power
};

/// A building of the home map in which creatures sleep or resources are stored.
struct BuildingAttributesData : Row<BuildingAttributesData> {
    int type = 0;          // unused
    int time = 0;          // seconds that a creature sleeps
    int coinStorage = 0;   // raises the gold ceiling
    int stoneStorage = 0;  // raises the stone ceiling
};

/// A grade of dead land, by the level that a cell stores.
struct DeadLandData : Row<DeadLandData> {
    float saturation = 0;
    float brightness = 0;
    bool ignorePure = false;  // cannot be purified
    int pureNeed1 = 0;        // purification power needed
    int exp = 0;              // for curing the cell
};

/// A kind of ground cover.
struct VegetationData : Row<VegetationData> {
    int type = 0;  // picture family
    RowText des;   // name for the map editor
    int hueValue = 0;
    float saturation = 0;
    float brightness = 0;
};

/// Unused.
struct TerrainData : Cloneable<TerrainData> {
    int index = 0;
    RowList<int> area;
};

/// Unused.
struct FogData : Row<FogData> {
    RowList<int> pos;
    RowList<int> area;
};

/// A sealed area of the home map and what opens it.
struct MapUnlockData : Row<MapUnlockData> {
    int type = 0;                // a `MapUnlockDataType`
    int consume = 0;             // diamonds spent so far that open it
    int purchaseID = 0;          // product that opens it
    int count = 0;               // creature power that opens it
    RowList<int> commentReward;  // object and count, for rating the game
    RowList<int> barPos;         // cell of the progress bar
    RowList<int> area;           // cells: x, y, x, y, …
    RowText sealLockTile;        // unused
};

/// A sealed area of the anniversary map; they open one after the other.
struct ExpansionMapUnlockData : Row<ExpansionMapUnlockData> {
    int needItems = 0;        // object that opens it
    int count = 0;            // unused
    RowList<int> itemsPlace;  // the cell where that object must be put
    RowList<int> area;        // cells: x, y, x, y, …
    RowText sealLockTile;     // unused
};

/// A weather and the items that it lets drift over the map; the id is a `WeatherEnum`.
struct WeatherData : Row<WeatherData> {
    RowText weatherName;        // unused
    int triggerItem = 0;        // unused
    int outputScenario = 0;     // bits: 1 home map, 2 chapters
    RowList<int> duration;      // unused
    RowList<int> intervalTime;  // unused
    int weights = 0;            // unused
    std::shared_ptr<OutputData> windItems;
    RowList<float> windOutputSpeed;   // two numbers, both included
    RowList<int> windOutputInterval;  // seconds between two items, the second excluded
    RowList<int> windOutputCount;     // items in a wave, both included
    RowList<int> windInterval;        // seconds between waves, the second excluded
};
