#pragma once

#include "config/row.h"

// Objects on the board, their events, and the land below them.

struct OutputData;

/// A kind of board object, such as a building, creature or chest. Its picture and its rows in other tables have the
/// same id.
struct MapObjectData : Row<MapObjectData> {
    /// What an object is on the island.
    enum IslandKind : int {
        kRuin = 1,
        kBuilding,
        kMiracle,
        kRuinedFactory,
        kPlant,
        kTreasureChest,
        kSeat,
        kMaterial,
        kIslander,
        kIslanderChip,
    };

    RowText standbyName;       // working name for the developer tools
    RowText currentName;       // second working name
    int name = 0;              // text id
    int illustration = 0;      // handbook group, a `Handbook`
    RowText illustrationType;  // unused
    int objectType = 0;        // id of its merge chain, the same for all levels
    RowText typeName;          // unused
    RowList<int> targetTag;    // tags that tasks can ask for
    int originalPrice = 0;     // unused
    RowList<int> area;         // width and height in cells
    int save = 0;              // bits: 1 the object is saved; 2 its position is saved too, if it floats
    int rarity = 0;            // a `Rarity`
    int chainScore = 0;        // handbook points
    int chainEffect = 0;       // effect that reveals its handbook entry: 1 normal, 2 legendary
    int level = 0;             // level within its chain
    int describe = 0;          // text id
    bool canMerge = false;
    bool isDeadObject = false;         // unused
    int isLevelComplete = 0;           // object that replaces it when the chapter is completed, 0 none
    bool canScramble = false;          // can be plundered in raids
    int harvestScore = 0;              // raid score for each unit harvested
    bool scrambleLockTerrain = false;  // has no effect: a raid lists the object's cells, but never sends the list
    bool canDrag = false;
    bool canSelect = false;  // unused
    // 0 no; 1 can be sold at home and, except creatures, destroyed in chapters and on the anniversary map; 2 can be
    // destroyed except in chapters
    int canSell = 0;
    int price = 0;                           // gold received for selling it
    bool ensureSale = false;                 // ask before selling
    bool ensureDelete = false;               // ask before destroying
    int destructType = 0;                    // a `DestructType`
    bool canClick = false;                   // taps produce objects (TapEventData)
    int clickAnimation = 0;                  // unused
    bool initLock = false;                   // starts locked
    bool canSpawn = false;                   // produces by itself (SpawnEventData)
    bool canHarvest = false;                 // creatures harvest it (HarvestEventData)
    bool detachGrid = false;                 // true if not bound to cells, like creatures and drifting items
    RowList<int> liveTime;                   // lifetime in seconds: [min, max]
    std::shared_ptr<OutputData> deadOutput;  // object that it leaves behind at the end of its lifetime
    int clickParticle = 0;                   // shown while the object can be tapped, as bits: 1 effect, 2 glow
    int deadAnimation = 0;                   // unused
    int deadParticle = 0;                    // unused
    int spawnAnimation = 0;                  // unused
    int spawnParticle = 0;                   // unused
    int appearAnimation = 0;                 // unused
    // maps on which the object appears with an effect, as bits: 1 home, 2 chapters; if bought: 8 home, 4 chapters
    int appearParticle = 0;
    int idleAnimation = 0;   // 0 none, 1 shake, 2 breathe, 3 float
    int greenHillType = 0;   // an `IslandKind`, 0 if the object does not belong to the island
    int greenHillGroup = 0;  // island group, as in `GreenHillData::group`
    bool putIn = false;      // true if the server is told when the debug console adds the object to the island
};

/// The result of merging this object. If a merge yields several objects, all chances below are drawn for each of them.
/// The last object of a merge chain has no row.
struct MergeEventData : Row<MergeEventData> {
    RowList<int> mergeList;  // other objects that it can be merged with
    int targetID = 0;        // object of the next level
    int exp = 0;             // experience, or score in a chapter, for each object produced
    // in chapters, a merge also gives a random one of these, with a chance of 30 %
    std::shared_ptr<OutputData> props;
    // chance out of 10000 that the player is offered one more `targetID` for diamonds, in a bubble
    int specialTriggerRate = 0;
    int extraSpecialTriggerRate = 0;  // chance out of 10000 of a second such offer
    int specialNeedDiamond = 0;       // price of each offer in diamonds
    bool mustHaveOutput = false;      // true if extra items are added to the result instead of replacing it
    // chance out of 10000 that a merge can give extra items. If so, the groups below are tried in order until one
    // succeeds.
    int extraOutputRate = 0;
    std::shared_ptr<OutputData> extraItems1;
    RowList<int> extraItemCount1;  // [min, max)
    int extraRate1 = 0;            // chance out of 10000 that this group succeeds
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

/// An object that produces objects or currency when tapped.
struct TapEventData : Row<TapEventData> {
    int outputType = 0;         // 1 objects, 2 currency, 3 both
    int itemType = 0;           // the currency, a `DMDataID`
    bool dynamicCount = false;  // unused
    RowList<int> outputCount;   // amount of currency: [min, max)
    // hint to tap the object: 0 none; 1 stays when it is shown for the first time, and later hides after 5 seconds; 2
    // always stays; 3 and 4 are like 1 and 2, but only for beginners
    int showArrow = 0;
    // true to ask before a tap at home or on the island takes effect; only for players who have turned on such
    // questions
    bool showTip = false;
    int needDiamond = 0;  // price to unlock it
    float discount = 0;   // discount that the unlock window shows, as a negative fraction
    int showReward = 0;   // object that the unlock window names as the reward
    std::shared_ptr<OutputData> mainOutputList;
    RowList<int> mainOutputCount;  // [min, max]
    std::shared_ptr<OutputData> otherOutputList;
    RowList<int> otherOutputCount;  // min and max
    std::shared_ptr<OutputData> extraOutputList;
    int extraOutputRate = 0;  // chance out of 10000 of one more object, from `extraOutputList`
    RowList<int> clickTimes;  // number of taps until the object is empty: [min, max]
    int cooldown = 0;         // seconds from the first tap until the object is full again, 0 never
    bool scaleSmall = false;  // shrinks with every tap
    bool isDestroy = false;   // disappears after the last tap
    // true if the objects go into a trophy ball; instead of currency, the player gets a ball with a copy of this object
    bool outputInBubble = false;
};

/// How this object produces others around itself.
struct SpawnEventData : Row<SpawnEventData> {
    std::shared_ptr<OutputData> outputItems;
    RowList<int> count;     // objects produced at a time: [min, max]
    int cooldown = 0;       // despite the name, how many times the object produces; -1 without limit
    RowList<int> interval;  // seconds between productions: [min, max]
    int radius = 0;         // new objects appear at most this many cells away
    bool showProgressBar = false;
};

/// How creatures harvest this object.
struct HarvestEventData : Row<HarvestEventData> {
    int harvestAtSameTime = 0;  // creatures that can harvest it at the same time
    std::shared_ptr<OutputData> outputItems;
    int time = 0;                       // seconds for one harvest, to be multiplied by the creature's `collectRate`
    int cooldown = 0;                   // seconds until one harvest is restored, 0 never
    int count = 0;                      // number of harvests until the object is empty, -1 without limit
    bool foundationCanHarvest = false;  // despite the name, true if it cannot be harvested at home
    bool scaleSmall = false;            // unused
    bool noCountDestroy = false;        // disappears after the last harvest
    int harvestTip = 0;                 // hint to harvest the object, as in `TapEventData::showArrow`
};

/// Hit points of this object, and the objects that it drops when it is destroyed.
struct DestructEventData : Row<DestructEventData> {
    int hp = 0;
    RowList<int> outputCount;  // number of objects, all of the same kind: [min, max)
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

/// A grade of dead land. Its id is the `purificationLevel` of a cell.
struct DeadLandData : Row<DeadLandData> {
    float saturation = 0;
    float brightness = 0;
    bool ignorePure = false;  // cannot be purified
    int pureNeed1 = 0;        // purification power needed
    int exp = 0;              // experience, or score in a chapter, for purifying a cell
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
    int consume = 0;             // diamonds that the player must have spent in total
    int purchaseID = 0;          // product that unlocks it
    int count = 0;               // creature power needed before the area can be unlocked or bought
    RowList<int> commentReward;  // reward for rating the game: object and count
    RowList<int> barPos;         // cell at which the area's progress bar is shown
    RowList<int> area;           // cells: x, y, x, y, …
    RowText sealLockTile;        // unused
};

/// A sealed area of the anniversary map. The areas are unlocked one after the other.
struct ExpansionMapUnlockData : Row<ExpansionMapUnlockData> {
    int needItems = 0;        // object that unlocks it
    int count = 0;            // unused
    RowList<int> itemsPlace;  // cell on which `needItems` must be placed
    RowList<int> area;        // cells: x, y, x, y, …
    RowText sealLockTile;     // unused
};

/// A kind of weather, and the items that drift over the map in this weather. The id is a `WeatherEnum`.
struct WeatherData : Row<WeatherData> {
    RowText weatherName;  // unused
    int triggerItem = 0;  // unused
    // maps on which the items drift, as bits: 1 home map; 2 chapters, but nothing reads this bit
    int outputScenario = 0;
    RowList<int> duration;      // unused
    RowList<int> intervalTime;  // unused
    int weights = 0;            // unused
    std::shared_ptr<OutputData> windItems;
    RowList<float> windOutputSpeed;   // [min, max]
    RowList<int> windOutputInterval;  // seconds between two items: [min, max)
    RowList<int> windOutputCount;     // items in a wave: [min, max]
    RowList<int> windInterval;        // seconds between waves: [min, max)
};
