/*
 * Declares the records behind the island's buildings, chests, crops, orders and shop as plain
 * data. Loot appears in two forms: as lists of whole numbers, or as a shared pointer to an output
 * object, often with a separate list of counts beside it. The pointers start as null, and nothing
 * in the structs ties a count list to its output, so a reader must check both.
 */
#pragma once

#include "config/row.h"

// The island: its buildings, ruins, crops, chests, characters and shop.

struct OutPutQQData;
// OutputData and OutPutQQData are two unrelated types as far as this header shows, and a pointer
// to one does not convert to the other. Code that looks inside either must include its definition.
struct OutputData;

// `IslandSchedule::buildingScheduleGroup` holds a value of the member group, so renumbering the
// groups in the table also affects which buildings the schedule refers to.
struct GreenHillData : Row<GreenHillData> {
    int tag = 0;
    int group = 0;
    int stepType = 0;
    int handbookReward = 0;
    RowList<int> createReward;
    int time = 0;
    int specialNeedDiamond = 0;
    int price = 0;
    int value = 0;
    bool noCountDestroy = false;
    int destroyOutput = 0;
    int particle = 0;
};

struct GreenHillChainTypeData : Row<GreenHillChainTypeData> {
    int name = 0;
    int illustrationID = 0;
    RowList<int> illustrationList;
};

struct GreenHillMapUnlockData : Row<GreenHillMapUnlockData> {
    int type = 0;
    int purchaseID = 0;
    int needRole = 0;
    RowList<int> barPos;
    RowList<int> area;
};

struct GreenHillShopData : Row<GreenHillShopData> {
    int type = 0;
    int group = 0;
    int indexType = 0;
    int index = 0;
    int unlockRenown = 0;
    int count = 0;
    int currency = 0;
    int price = 0;
    bool dynamicPrice = false;
    int buyCount = 0;
    int needfindLevel = 0;
    int unlockneedItem = 0;
    bool advancedTag = false;
};

// output and extraOutput are number lists, but factoryOutput is an object with its counts in
// factoryOutputCount. FactoryData has a similar pair under the names output and outputCount, so
// the two structs cannot share code by member name.
struct BuildingData : Row<BuildingData> {
    int buildingId = 0;
    int starLevel = 0;
    int needStrength = 0;
    int stepReward = 0;
    int cooldown = 0;
    RowList<int> output;
    int extraOutputRate = 0;
    RowList<int> extraOutput;
    int targetProgress = 0;
    int targetItem = 0;
    RowList<int> consumable;
    int time = 0;
    int timeIncrement = 0;
    int createReward = 0;
    int factoryNumber = 0;
    RowList<int> factoryOutputCount;
    std::shared_ptr<OutPutQQData> factoryOutput;
};

struct BaseData : Row<BaseData> {
    int needItem = 0;
    int count = 0;
    int targetItem = 0;
};

struct MiracleData : Row<MiracleData> {
    int cooldown = 0;
};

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

// The only struct here whose output is an OutputData; the factory, chest and obstacle records use
// OutPutQQData.
struct CropData : Row<CropData> {
    int cooldown = 0;
    int stepNumber = 0;
    int stepReward = 0;
    RowList<int> materialCount;
    std::shared_ptr<OutputData> output;
};

// Characters and other loot have both counts and an output, whereas crops and materials have only
// counts.
struct ChestData : Row<ChestData> {
    RowList<int> cropCount;
    RowList<int> materialCount;
    int dynamicID = 0;
    RowList<int> characterCount;
    std::shared_ptr<OutPutQQData> characterOutput;
    RowList<int> otherOutputCount;
    std::shared_ptr<OutPutQQData> otherOutput;
};

// Adds an obstacle pair to the character and other pairs of ChestData, but has no materialCount.
// There is no common base, so shared loot code must take the pairs as arguments.
struct ObstacleData : Row<ObstacleData> {
    int type = 0;
    int step = 0;
    int time = 0;
    int needStrength = 0;
    int stepReward = 0;
    RowList<int> cropCount;
    int dynamicID = 0;
    RowList<int> characterCount;
    std::shared_ptr<OutPutQQData> characterOutput;
    RowList<int> obstacleCount;
    std::shared_ptr<OutPutQQData> obstacleOutput;
    RowList<int> otherOutputCount;
    std::shared_ptr<OutPutQQData> otherOutput;
};

struct CharacterDate : Row<CharacterDate> {
    int needExp = 0;
    int orderNumber = 0;
    int orderCooldown = 0;
    int timeOrderWeight = 0;
    RowList<int> reward;
    int purchaseID = 0;
};

struct OrderData : Row<OrderData> {
    int type = 0;
    int weight = 0;
    int timeLimit = 0;
    RowList<int> needItemCount;
    RowList<int> reward;
    int renownExp = 0;
    int characterExp = 0;
    RowList<int> characterLevel;
};

// Both reward lists belong to the same row, so a reader must choose between them by member, not by
// a type field.
struct RenownData : Row<RenownData> {
    int exp = 0;
    int strengthLimit = 0;
    bool specialLevel = false;
    RowList<int> freeReward;
    RowList<int> rechargeReward;
};
