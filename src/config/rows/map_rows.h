#pragma once

#include "config/row.h"

// Objects on the board, their events, and the land below them.

struct OutputData;

/// One kind of object that can stand on a board: a building, producer, creature, chest or item. Its events and creature
/// attributes are the rows with the same id in other tables; its picture is named after the id.
struct MapObjectData : Row<MapObjectData> {
    RowText standbyName;       // working name for the developer tools
    RowText currentName;       // second working name
    int name = 0;              // text id
    int illustration = 0;      // handbook group, a `Handbook`
    RowText illustrationType;  // unused
    int objectType = 0;        // merge chain; all its levels share this number
    RowText typeName;          // unused
    RowList<int> targetTag;    // tags by which tasks count the object
    int originalPrice = 0;     // unused
    RowList<int> area;         // width and height in cells
    int save = 0;              // what is saved, bits: 1 data, 2 position
    int rarity = 0;            // a `Rarity`
    int chainScore = 0;        // handbook points
    int chainEffect = 0;       // effect on claiming its handbook entry: 1 normal, 2 legendary
    int level = 0;             // level within its chain
    int describe = 0;          // text id
    bool canMerge = false;
    bool isDeadObject = false;  // unused
    int isLevelComplete = 0;    // object that replaces it when the chapter is completed, 0 none
    // can be plundered; the land below it keeps its look in raids, while most other land looks dead
    bool canScramble = false;
    int harvestScore = 0;              // raid score for each unit harvested
    bool scrambleLockTerrain = false;  // if it is harvested in a raid, the server is told which cells it covers
    bool canDrag = false;
    bool canSelect = false;                  // unused
    int canSell = 0;                         // 0 no, 1 sell at home and destroy elsewhere, 2 destroy
    int price = 0;                           // gold received for selling it
    bool ensureSale = false;                 // ask before selling
    bool ensureDelete = false;               // ask before destroying
    int destructType = 0;                    // a `DestructType`
    bool canClick = false;                   // taps produce objects (TapEventData)
    int clickAnimation = 0;                  // unused
    bool initLock = false;                   // starts locked
    bool canSpawn = false;                   // produces by itself (SpawnEventData)
    bool canHarvest = false;                 // creatures harvest it (HarvestEventData)
    bool detachGrid = false;                 // not bound to cells: creatures, drifting items
    RowList<int> liveTime;                   // lifetime in seconds: [min, max]
    std::shared_ptr<OutputData> deadOutput;  // left behind at the end of its lifetime
    int clickParticle = 0;                   // shown while taps are left, bits: 1 effect, 2 glow
    int deadAnimation = 0;                   // unused
    int deadParticle = 0;                    // unused
    int spawnAnimation = 0;                  // unused
    int spawnParticle = 0;                   // unused
    int appearAnimation = 0;                 // unused
    // Which new objects of this kind are marked with an effect, bits: 1 at home, 2 in chapters; if the object was
    // bought, 8 at home, 4 in chapters.
    int appearParticle = 0;
    int idleAnimation = 0;   // 0 none, 1 shake, 2 breathe, 3 float
    int greenHillType = 0;   // for island objects: their kind; 0 for all others
    int greenHillGroup = 0;  // for island objects: their group, by which loot rules find them
    bool putIn = false;      // true if the server is told when the debug console adds it on the island
};

/// The result of merging this object. Objects without a row are the last of their chain.
struct MergeEventData : Row<MergeEventData> {
    RowList<int> mergeList;             // other objects that it can be merged with
    int targetID = 0;                   // object of the next level
    int exp = 0;                        // experience for each object produced
    std::shared_ptr<OutputData> props;  // bonus in chapters, with a chance of 30 %
    int specialTriggerRate = 0;         // chance out of 10000 that a bubble offers one more result for diamonds
    int extraSpecialTriggerRate = 0;    // chance out of 10000 of a second such bubble
    int specialNeedDiamond = 0;         // price of a bubble in diamonds
    bool mustHaveOutput = false;        // true if extra items are added to the result instead of replacing it
    int extraOutputRate = 0;            // chance out of 10000 of extra items; the groups below are then tried in order
    std::shared_ptr<OutputData> extraItems1;
    RowList<int> extraItemCount1;  // [min, max)
    int extraRate1 = 0;            // chance out of 10000; only the first successful group counts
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

/// What tapping this object produces, how many taps it has and how they recharge.
struct TapEventData : Row<TapEventData> {
    int outputType = 0;         // 1 objects, 2 currency, 3 both
    int itemType = 0;           // the currency, a `DMDataID`
    bool dynamicCount = false;  // unused
    RowList<int> outputCount;   // amount of currency: [min, max)
    int showArrow = 0;          // tap hint: 1 once, 2 always; 3 and 4 likewise, but only up to player level 14
    bool showTip = false;       // true if the player may have to confirm the tap by a second one
    int needDiamond = 0;        // price to unlock it
    float discount = 0;         // a fraction, shown as a percentage
    int showReward = 0;         // object that the window for unlocking names as the content
    std::shared_ptr<OutputData> mainOutputList;
    RowList<int> mainOutputCount;  // [min, max]
    std::shared_ptr<OutputData> otherOutputList;
    RowList<int> otherOutputCount;  // min and max
    std::shared_ptr<OutputData> extraOutputList;
    int extraOutputRate = 0;      // chance out of 10000 of one bonus object
    RowList<int> clickTimes;      // taps of a fully charged object: [min, max]
    int cooldown = 0;             // seconds to recharge, 0 never
    bool scaleSmall = false;      // shrinks with every tap
    bool isDestroy = false;       // disappears after the last tap
    bool outputInBubble = false;  // output goes into a trophy ball
};

/// How this object produces others around itself.
struct SpawnEventData : Row<SpawnEventData> {
    std::shared_ptr<OutputData> outputItems;
    RowList<int> count;     // objects produced at a time: [min, max]
    int cooldown = 0;       // number of productions, despite the name; -1 without limit
    RowList<int> interval;  // seconds between productions: [min, max]
    int radius = 0;         // how many cells away it looks for free cells
    bool showProgressBar = false;
};

/// How creatures harvest this object.
struct HarvestEventData : Row<HarvestEventData> {
    int harvestAtSameTime = 0;  // creatures that can harvest it at the same time
    std::shared_ptr<OutputData> outputItems;
    int time = 0;                       // seconds, multiplied by the creature's `collectRate`
    int cooldown = 0;                   // seconds to regain one harvest, 0 never
    int count = 0;                      // harvests of a full object, -1 without limit
    bool foundationCanHarvest = false;  // despite the name, true if it cannot be harvested at home
    bool scaleSmall = false;            // unused
    bool noCountDestroy = false;        // disappears after the last harvest
    int harvestTip = 0;                 // hint, with the values of `TapEventData::showArrow`
};

/// The hit points of this object, and what it drops when it is destroyed. For each of the two lists, one kind of object
/// is drawn at random, and several objects of that kind drop.
struct DestructEventData : Row<DestructEventData> {
    int hp = 0;
    RowList<int> outputCount;  // [min, max)
    std::shared_ptr<OutputData> outputItems;
    RowList<int> extraOutputCount;  // [min, max)
    std::shared_ptr<OutputData> extraOutputItems;
};

/// Dialogue of an easter egg on the home map.
struct EggsEventData : Row<EggsEventData> {
    RowList<int> copyList;  // text ids
};

/// A currency that actions on the board can drop; the id is a DMDataID.
struct NonObjectData : Row<NonObjectData> {
    int maxDailyFreeOutput = 0;
    int way = 0;         // maps and actions that can drop it, bits of `NonObjectType`
    int chance = 0;      // out of 10000
    RowList<int> num;    // amount: [min, max]
    int startlevel = 0;  // unused
};

/// A flying object that carries purification power. The rows are sorted by power, the strongest last.
struct LifePowerData : Row<LifePowerData> {
    int value = 0;  // purification power
};

/// A building of the home map in which creatures sleep or resources are stored.
struct BuildingAttributesData : Row<BuildingAttributesData> {
    int type = 0;          // unused
    int time = 0;          // seconds that a creature sleeps
    int coinStorage = 0;   // added to the gold limit
    int stoneStorage = 0;  // added to the stone limit
};

/// A grade of dead land. The id is the level that cells store.
struct DeadLandData : Row<DeadLandData> {
    float saturation = 0;
    float brightness = 0;
    bool ignorePure = false;  // cannot be purified
    int pureNeed1 = 0;        // purification power needed
    int exp = 0;              // experience for curing a cell
};

/// A kind of ground cover.
struct VegetationData : Row<VegetationData> {
    int type = 0;  // selects the set of pictures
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

/// A sealed area of the home map and what unlocks it.
struct MapUnlockData : Row<MapUnlockData> {
    int type = 0;                // a `MapUnlockDataType`
    int consume = 0;             // total spending in diamonds that unlocks it
    int purchaseID = 0;          // product that unlocks it
    int count = 0;               // creature power that unlocks it
    RowList<int> commentReward;  // reward for rating the game: object and count
    RowList<int> barPos;         // cell of the progress bar
    RowList<int> area;           // cells: x, y, x, y, …
    RowText sealLockTile;        // unused
};

/// A sealed area of the anniversary map. The areas are unlocked one after the other.
struct ExpansionMapUnlockData : Row<ExpansionMapUnlockData> {
    int needItems = 0;        // object that unlocks it
    int count = 0;            // unused
    RowList<int> itemsPlace;  // cell on which that object must be placed
    RowList<int> area;        // cells: x, y, x, y, …
    RowText sealLockTile;     // unused
};

/// A kind of weather, and the items that drift over the map in this weather. The id is a `WeatherEnum`.
struct WeatherData : Row<WeatherData> {
    RowText weatherName;        // unused
    int triggerItem = 0;        // unused
    int outputScenario = 0;     // bits: 1 home map, 2 chapters
    RowList<int> duration;      // unused
    RowList<int> intervalTime;  // unused
    int weights = 0;            // unused
    std::shared_ptr<OutputData> windItems;
    RowList<float> windOutputSpeed;   // [min, max]
    RowList<int> windOutputInterval;  // seconds between two items: [min, max)
    RowList<int> windOutputCount;     // items in a wave: [min, max]
    RowList<int> windInterval;        // seconds between waves: [min, max)
};
