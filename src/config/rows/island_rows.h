#pragma once

#include "config/row.h"

// The island: its buildings, ruins, crops, chests, characters and shop.

struct OutPutQQData;
struct OutputData;

/// Properties of a board object that matter only on the island.
struct GreenHillData : Row<GreenHillData> {
    int tag = 0;             // kind of object; loot rules and the shop choose an object by `tag` and `group`
    int group = 0;           // group of related objects: 1 to 8 buildings and plants, from 9 on characters, 0 none
    int stepType = 0;        // for ruins: the ids of their ObstacleData rows begin with this number
    int handbookReward = 0;  // island currency gained for the object's handbook entry
    // reward for repairing the object or creating it by a merge: pairs of currency and count
    RowList<int> createReward;
    int time = 0;  // seconds to repair
    // When the object is created by a merge or repaired, a bubble may offer another one for this many diamonds.
    // 0: no offer
    int specialNeedDiamond = 0;
    int price = 0;                // in island currency
    int value = 0;                // in diamonds
    bool noCountDestroy = false;  // true for ruins that disappear when cleared
    int destroyOutput = 0;        // object left behind by a cleared ruin, or by a crop after its last harvest, 0 none
    int particle = 0;             // 1: the object shows the particles of an unlocked chest
};

/// A chain in the island's handbook.
struct GreenHillChainTypeData : Row<GreenHillChainTypeData> {
    int name = 0;                   // text id
    int illustrationID = 0;         // category: 1 buildings, 2 ruins, 3 plants, 4 chests, 5 currencies, 6 characters
    RowList<int> illustrationList;  // objects in merge order
};

/// A locked area of the island. Its id must be below 9999, because this number means that no area is locked.
struct GreenHillMapUnlockData : Row<GreenHillMapUnlockData> {
    int type = 0;  // unlocked by: 1 character level, 2 glory pass, 3 purchase
    int purchaseID = 0;
    int needRole = 0;     // character level needed, as an id of CharacterDate
    RowList<int> barPos;  // cell of the progress bar
    RowList<int> area;    // cells: x, y, x, y, …
};

/// An offer of the island shop.
struct GreenHillShopData : Row<GreenHillShopData> {
    int type = 0;  // 1 stamina, 2 currency, 3 materials, 4 building materials, 5 other
    // Chooses the `GreenHillData::group` of the goods. Used only for building materials with `indexType` 3. 0: the
    // player's current group, which has to be completed next. 1 to 3: the three groups that end with the current one,
    // for example groups 3 to 5 if it is 5. If the current group is 1 or 2: groups 1 to 3.
    int group = 0;
    int indexType = 0;  // what `index` is: 1 currency, 2 board object, 3 `GreenHillData::tag`
    int index = 0;
    int unlockRenown = 0;  // glory level needed to buy the goods
    int count = 0;
    int currency = 0;
    int price = 0;
    bool dynamicPrice = false;  // true to use the goods' price in GreenHillData instead of `price`
    int buyCount = 0;           // maximum number of purchases until the shop refreshes, 0 unlimited
    int needfindLevel = 0;      // glory level from which the shop shows the offer
    int unlockneedItem = 0;     // object that must be in the player's handbook before the shop shows the offer, 0 none
    // true if this offer of building materials stays after the player has completed the third building chain; offers
    // with an id above 418 always stay
    bool advancedTag = false;
};

/// A star level of an island building. The rows of a building must be sorted by star level.
struct BuildingData : Row<BuildingData> {
    int buildingId = 0;
    int starLevel = 0;
    int needStrength = 0;             // stamina needed for one harvest
    int stepReward = 0;               // renown gained by one harvest
    int cooldown = 0;                 // seconds until a miracle can be harvested again
    RowList<int> output;              // harvest of a miracle: pairs of object and count
    int extraOutputRate = 0;          // unused
    RowList<int> extraOutput;         // added to `output`: pairs of object and count
    int targetProgress = 0;           // experience needed to complete this star level
    int targetItem = 0;               // object that the building becomes after its last star, 0 none
    RowList<int> consumable;          // objects that can be fed to a miracle: pairs of object and experience
    int time = 0;                     // seconds to repair a factory
    int timeIncrement = 0;            // seconds added to `time` for every `factoryNumber` harvests at this star level
    int createReward = 0;             // renown gained when a repair raises a factory to this star level
    int factoryNumber = 0;            // harvests until the factory needs a repair
    RowList<int> factoryOutputCount;  // [min, max)
    std::shared_ptr<OutPutQQData> factoryOutput;
};

/// A base on which several small miracles become a great one.
struct BaseData : Row<BaseData> {
    int needItem = 0;    // the small miracle
    int count = 0;       // number of small miracles; only the server reads this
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
    RowList<int> materialCount;  // fruits in one harvest: [min, max), but the first harvest gives max
    std::shared_ptr<OutputData> output;
};

/// A treasure chest of the island.
struct ChestData : Row<ChestData> {
    RowList<int> cropCount;      // [min, max]
    RowList<int> materialCount;  // fruits: [min, max]
    // `objectType` of an islander, or 0 for the chest itself: `characterOutput` gives objects of the same
    // `GreenHillData::group`. If the player has already completed this group, loot of `itemType` 4 comes from the
    // current group instead.
    int dynamicID = 0;
    RowList<int> characterCount;  // [min, max]
    std::shared_ptr<OutPutQQData> characterOutput;
    RowList<int> otherOutputCount;  // [min, max]
    std::shared_ptr<OutPutQQData> otherOutput;
};

/// A step in clearing an island ruin. The id is the ruin's `GreenHillData::stepType` times 100, plus the step's number.
struct ObstacleData : Row<ObstacleData> {
    int type = 0;            // unused
    int step = 0;            // unused
    int time = 0;            // seconds
    int needStrength = 0;    // stamina
    int stepReward = 0;      // renown
    RowList<int> cropCount;  // [min, max]
    // `objectType` of an islander, or 0 for the ruin itself: `characterOutput` gives objects of the same
    // `GreenHillData::group`. If the player has already completed this group, loot of `itemType` 4 comes from the
    // current group instead.
    int dynamicID = 0;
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
    int orderNumber = 0;      // maximum number of open orders
    int orderCooldown = 0;    // seconds from the end of an order to the next one
    int timeOrderWeight = 0;  // above 0 if the character also gives orders with a time limit
    RowList<int> reward;      // reward for reaching this level: [island currency, amount, stamina, amount]
    int purchaseID = 0;       // unused
};

/// An order that an island character can give.
struct OrderData : Row<OrderData> {
    int type = 0;  // 1 without a time limit, 2 with one
    int weight = 0;
    int timeLimit = 0;           // seconds
    RowList<int> needItemCount;  // numbers of fruits needed; the kinds of fruit are chosen when the order is created
    RowList<int> reward;         // pairs of object and count
    int renownExp = 0;
    int characterExp = 0;
    RowList<int> characterLevel;  // character levels that can give the order: [min, max]; empty for all
};

/// A glory level of the island.
struct RenownData : Row<RenownData> {
    int exp = 0;                  // renown needed for the next level
    int strengthLimit = 0;        // maximum stamina
    bool specialLevel = false;    // true if the list of rewards highlights this level
    RowList<int> freeReward;      // one pair of item and count
    RowList<int> rechargeReward;  // for holders of the pass: one or two pairs of item and count
};
