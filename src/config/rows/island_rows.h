#pragma once

#include "config/row.h"

// The island: its buildings, ruins, crops, chests, characters and shop.

struct OutPutQQData;
struct OutputData;

/// What a board object is worth on the island.
struct GreenHillData : Row<GreenHillData> {
    int tag = 0;                  // its kind within the group
    int group = 0;                // below 9 buildings, from 9 characters, 0 none
    int stepType = 0;             // ruins: hundreds of the ids of their ObstacleData rows
    int handbookReward = 0;       // island currency
    RowList<int> createReward;    // pairs of currency and count
    int time = 0;                 // seconds to repair
    int specialNeedDiamond = 0;   // price of one more in a bubble, 0 none
    int price = 0;                // in island currency
    int value = 0;                // in diamonds
    bool noCountDestroy = false;  // a ruin disappears when cleared
    int destroyOutput = 0;        // object left in its place
    int particle = 0;             // 1: shows the effect of an open chest
};

/// A chain in the island's handbook.
struct GreenHillChainTypeData : Row<GreenHillChainTypeData> {
    int name = 0;                   // text id
    int illustrationID = 0;         // 1 home, 2 ruins, 3 plants, 4 chests, 5 currencies, 6 characters
    RowList<int> illustrationList;  // objects in merge order
};

/// A locked area of the island. Ids stay below 9999.
struct GreenHillMapUnlockData : Row<GreenHillMapUnlockData> {
    int type = 0;  // 1 character level, 2 glory pass, 3 purchase
    int purchaseID = 0;
    int needRole = 0;     // character of the level needed
    RowList<int> barPos;  // cell
    RowList<int> area;    // cells: x, y, x, y, …
};

/// An offer of the island shop.
struct GreenHillShopData : Row<GreenHillShopData> {
    int type = 0;       // 1 stamina, 2 currency, 3 materials, 4 building materials, 5 other
    int group = 0;      // of goods by tag, 0 the current one
    int indexType = 0;  // 1 currency, 2 board object, 3 tag
    int index = 0;
    int unlockRenown = 0;  // glory level to buy it
    int count = 0;
    int currency = 0;
    int price = 0;
    bool dynamicPrice = false;  // the price is that of the goods (GreenHillData)
    int buyCount = 0;           // until the shop refreshes, 0 any number
    int needfindLevel = 0;      // glory level to see it
    int unlockneedItem = 0;     // handbook entry needed to see it
    bool advancedTag = false;   // stays listed when the buildings have moved on
};

/// One star of an island building. A building's rows stand together, the lowest star first.
struct BuildingData : Row<BuildingData> {
    int buildingId = 0;
    int starLevel = 0;
    int needStrength = 0;             // stamina for a collection
    int stepReward = 0;               // renown for a collection
    int cooldown = 0;                 // seconds until a miracle fills again
    RowList<int> output;              // pairs of object and count
    int extraOutputRate = 0;          // unused
    RowList<int> extraOutput;         // pairs of object and count
    int targetProgress = 0;           // experience that completes the star
    int targetItem = 0;               // what the full building turns into, 0 nothing
    RowList<int> consumable;          // pairs of object and experience
    int time = 0;                     // seconds to repair a factory
    int timeIncrement = 0;            // more seconds after each cycle
    int createReward = 0;             // renown for the repair
    int factoryNumber = 0;            // collections in a cycle
    RowList<int> factoryOutputCount;  // two numbers, the second excluded
    std::shared_ptr<OutPutQQData> factoryOutput;
};

/// A seat on which small miracles gather until they become a great one.
struct BaseData : Row<BaseData> {
    int needItem = 0;    // the small miracle
    int count = 0;       // unused
    int targetItem = 0;  // the great one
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
    int stepNumber = 0;          // harvests
    int stepReward = 0;          // renown for a harvest
    RowList<int> materialCount;  // two numbers, the second excluded; the first harvest gives the second number
    std::shared_ptr<OutputData> output;
};

/// A treasure chest of the island.
struct ChestData : Row<ChestData> {
    RowList<int> cropCount;       // two numbers, both included
    RowList<int> materialCount;   // fruits: two numbers, both included
    int dynamicID = 0;            // chain for which characters are drawn, 0 the chest itself
    RowList<int> characterCount;  // two numbers, both included
    std::shared_ptr<OutPutQQData> characterOutput;
    RowList<int> otherOutputCount;  // two numbers, both included
    std::shared_ptr<OutPutQQData> otherOutput;
};

/// A step in clearing an island ruin. The id is the kind of ruin times 100 and a number.
struct ObstacleData : Row<ObstacleData> {
    int type = 0;                 // unused
    int step = 0;                 // unused
    int time = 0;                 // seconds
    int needStrength = 0;         // stamina
    int stepReward = 0;           // renown
    RowList<int> cropCount;       // two numbers, both included
    int dynamicID = 0;            // chain for which characters are drawn, 0 the ruin itself
    RowList<int> characterCount;  // two numbers, both included
    std::shared_ptr<OutPutQQData> characterOutput;
    RowList<int> obstacleCount;  // two numbers, both included
    std::shared_ptr<OutPutQQData> obstacleOutput;
    RowList<int> otherOutputCount;  // two numbers, both included
    std::shared_ptr<OutPutQQData> otherOutput;
};

/// A level of an island character. The id is the character times 100 and the level.
struct CharacterDate : Row<CharacterDate> {
    int needExp = 0;          // to the next level
    int orderNumber = 0;      // orders at once
    int orderCooldown = 0;    // seconds until the next order
    int timeOrderWeight = 0;  // above 0: also orders against the clock
    RowList<int> reward;      // pairs: island currency, then stamina
    int purchaseID = 0;       // unused
};

/// An order that an island character can give.
struct OrderData : Row<OrderData> {
    int type = 0;  // 1 without end, 2 against the clock
    int weight = 0;
    int timeLimit = 0;           // seconds
    RowList<int> needItemCount;  // one number for each kind of object
    RowList<int> reward;         // pairs of object and count
    int renownExp = 0;
    int characterExp = 0;
    RowList<int> characterLevel;  // two numbers, both included; empty for all
};

/// A glory level of the island.
struct RenownData : Row<RenownData> {
    int exp = 0;                  // renown to the next level
    int strengthLimit = 0;        // most stamina
    bool specialLevel = false;    // highlighted in the pass
    RowList<int> freeReward;      // one pair of item and count
    RowList<int> rechargeReward;  // one or two pairs
};
