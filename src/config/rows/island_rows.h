#pragma once

#include "config/row.h"

// The island: its buildings, ruins, crops, chests, characters and shop.

struct OutPutQQData;
struct OutputData;

/// The properties that a board object has only on the island.
struct GreenHillData : Row<GreenHillData> {
    int tag = 0;                  // kind of object within the group
    int group = 0;                // 1 to 8 buildings, from 9 on characters, 0 none
    int stepType = 0;             // for ruins: the ids of their ObstacleData rows, divided by 100
    int handbookReward = 0;       // island currency gained for its handbook entry
    RowList<int> createReward;    // reward for repairing it or producing it by merging: pairs of currency and count
    int time = 0;                 // seconds to repair
    int specialNeedDiamond = 0;   // diamonds for another object of this type, offered in a bubble; 0 no offer
    int price = 0;                // in island currency
    int value = 0;                // in diamonds
    bool noCountDestroy = false;  // true for ruins that disappear when cleared
    int destroyOutput = 0;        // object left behind when it is removed
    int particle = 0;             // 1: shows the effect of an open chest
};

/// A chain in the island's handbook.
struct GreenHillChainTypeData : Row<GreenHillChainTypeData> {
    int name = 0;                   // text id
    int illustrationID = 0;         // 1 home, 2 ruins, 3 plants, 4 chests, 5 currencies, 6 characters
    RowList<int> illustrationList;  // objects in merge order
};

/// A locked area of the island. Its id must be below 9999.
struct GreenHillMapUnlockData : Row<GreenHillMapUnlockData> {
    int type = 0;  // unlocked by: 1 character level, 2 glory pass, 3 purchase
    int purchaseID = 0;
    int needRole = 0;     // character's number times 100, plus the level needed
    RowList<int> barPos;  // cell of the progress bar
    RowList<int> area;    // cells: x, y, x, y, …
};

/// An offer of the island shop.
struct GreenHillShopData : Row<GreenHillShopData> {
    int type = 0;       // 1 stamina, 2 currency, 3 materials, 4 building materials, 5 other
    int group = 0;      // if `indexType` is 3: building group of the goods, 0 the current group
    int indexType = 0;  // what `index` is: 1 currency, 2 board object, 3 tag
    int index = 0;
    int unlockRenown = 0;  // glory level needed to buy it
    int count = 0;
    int currency = 0;
    int price = 0;
    bool dynamicPrice = false;  // true if the goods' own price in GreenHillData applies
    int buyCount = 0;           // purchases until the shop refreshes, 0 unlimited
    int needfindLevel = 0;      // glory level needed to see it
    int unlockneedItem = 0;     // handbook entry needed to see it
    bool advancedTag = false;   // still offered after the player has moved on to later buildings
};

/// A star level of an island building. The rows of a building are consecutive, the lowest star first.
struct BuildingData : Row<BuildingData> {
    int buildingId = 0;
    int starLevel = 0;
    int needStrength = 0;             // stamina cost of one collection
    int stepReward = 0;               // renown for one collection
    int cooldown = 0;                 // seconds until a miracle can be collected again
    RowList<int> output;              // pairs of object and count
    int extraOutputRate = 0;          // unused
    RowList<int> extraOutput;         // pairs of object and count
    int targetProgress = 0;           // experience needed to complete the star
    int targetItem = 0;               // object that the completed building turns into, 0 none
    RowList<int> consumable;          // pairs of object and experience
    int time = 0;                     // seconds to repair a factory
    int timeIncrement = 0;            // seconds added to `time` after each cycle
    int createReward = 0;             // renown for the repair
    int factoryNumber = 0;            // collections per cycle
    RowList<int> factoryOutputCount;  // [min, max)
    std::shared_ptr<OutPutQQData> factoryOutput;
};

/// A base that collects small miracles until they become a great one.
struct BaseData : Row<BaseData> {
    int needItem = 0;    // the small miracle
    int count = 0;       // unused
    int targetItem = 0;  // the great miracle
};

/// Unused.
struct MiracleData : Row<MiracleData> {
    int cooldown = 0;
};

/// Unused.
struct FactoryData : Row<FactoryData> {
    int factoryId = 0;
    int starLevel = 0;
    int loop = 0;
    int number = 0;
    int needStrength = 0;
    RowList<int> outputCount;
    std::shared_ptr<OutPutQQData> output;
    int reward = 0;
    int time = 0;
};

/// A crop of the island.
struct CropData : Row<CropData> {
    int cooldown = 0;            // seconds between harvests
    int stepNumber = 0;          // number of harvests
    int stepReward = 0;          // renown for one harvest
    RowList<int> materialCount;  // [min, max), but the first harvest gives max
    std::shared_ptr<OutputData> output;
};

/// A treasure chest of the island.
struct ChestData : Row<ChestData> {
    RowList<int> cropCount;       // [min, max]
    RowList<int> materialCount;   // fruits: [min, max]
    int dynamicID = 0;            // object type from whose group the characters are drawn; 0 for the chest's own type
    RowList<int> characterCount;  // [min, max]
    std::shared_ptr<OutPutQQData> characterOutput;
    RowList<int> otherOutputCount;  // [min, max]
    std::shared_ptr<OutPutQQData> otherOutput;
};

/// A step in clearing an island ruin. The id is the ruin's `GreenHillData::stepType` times 100, plus the step's number.
struct ObstacleData : Row<ObstacleData> {
    int type = 0;                 // unused
    int step = 0;                 // unused
    int time = 0;                 // seconds
    int needStrength = 0;         // stamina
    int stepReward = 0;           // renown
    RowList<int> cropCount;       // [min, max]
    int dynamicID = 0;            // object type from whose group the characters are drawn; 0 for the ruin's own type
    RowList<int> characterCount;  // [min, max]
    std::shared_ptr<OutPutQQData> characterOutput;
    RowList<int> obstacleCount;  // [min, max]
    std::shared_ptr<OutPutQQData> obstacleOutput;
    RowList<int> otherOutputCount;  // [min, max]
    std::shared_ptr<OutPutQQData> otherOutput;
};

/// A level of an island character. The id is the character's number times 100, plus the level.
struct CharacterDate : Row<CharacterDate> {
    int needExp = 0;          // experience needed for the next level
    int orderNumber = 0;      // orders that are open at the same time
    int orderCooldown = 0;    // seconds until the next order
    int timeOrderWeight = 0;  // above 0: also gives orders with a time limit
    RowList<int> reward;      // pairs of currency and amount: island currency, then stamina
    int purchaseID = 0;       // unused
};

/// An order that an island character can give.
struct OrderData : Row<OrderData> {
    int type = 0;  // 1 without a time limit, 2 with one
    int weight = 0;
    int timeLimit = 0;           // seconds
    RowList<int> needItemCount;  // count for each kind of object
    RowList<int> reward;         // pairs of object and count
    int renownExp = 0;
    int characterExp = 0;
    RowList<int> characterLevel;  // character levels that can give the order: [min, max]; empty for all
};

/// A glory level of the island.
struct RenownData : Row<RenownData> {
    int exp = 0;                  // renown needed for the next level
    int strengthLimit = 0;        // maximum stamina
    bool specialLevel = false;    // highlighted in the pass
    RowList<int> freeReward;      // one pair of item and count
    RowList<int> rechargeReward;  // one or two pairs of item and count
};
