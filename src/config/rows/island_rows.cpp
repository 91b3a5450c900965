/*
 * Lists the fields of the island's row types, with one `CONFIG_RECORD` for each struct in
 * `island_rows.h`. Each list follows the order of declaration, includes the unused fields and ends
 * with `id`, which the struct inherits from `Row`. `loot_rows.h` is needed because the island
 * header only forward-declares `OutputData` and `OutPutQQData`, which several of the listed fields
 * point to.
 */
#include "config/rows/island_rows.h"

#include "config/describe_record.h"
#include "config/rows/loot_rows.h"

// The names are those of the struct's members, including odd spellings such as `needfindLevel`
// further down, so a member that is renamed or added in the header needs the same change in its
// list.
CONFIG_RECORD(GreenHillData, tag, group, stepType, handbookReward, createReward, time, specialNeedDiamond, price, value,
              noCountDestroy, destroyOutput, particle, id)
CONFIG_RECORD(GreenHillChainTypeData, name, illustrationID, illustrationList, id)
CONFIG_RECORD(GreenHillMapUnlockData, type, purchaseID, needRole, barPos, area, id)
CONFIG_RECORD(GreenHillShopData, type, group, indexType, index, unlockRenown, count, currency, price, dynamicPrice,
              buyCount, needfindLevel, unlockneedItem, advancedTag, id)
CONFIG_RECORD(BuildingData, buildingId, starLevel, needStrength, stepReward, cooldown, output, extraOutputRate,
              extraOutput, targetProgress, targetItem, consumable, time, timeIncrement, createReward, factoryNumber,
              factoryOutputCount, factoryOutput, id)
CONFIG_RECORD(BaseData, needItem, count, targetItem, id)
CONFIG_RECORD(MiracleData, cooldown, id)
CONFIG_RECORD(FactoryData, factoryId, starLevel, loop, number, needStrength, outputCount, output, reward, time, id)
CONFIG_RECORD(CropData, cooldown, stepNumber, stepReward, materialCount, output, id)
CONFIG_RECORD(ChestData, cropCount, materialCount, dynamicID, characterCount, characterOutput, otherOutputCount,
              otherOutput, id)
CONFIG_RECORD(ObstacleData, type, step, time, needStrength, stepReward, cropCount, dynamicID, characterCount,
              characterOutput, obstacleCount, obstacleOutput, otherOutputCount, otherOutput, id)
CONFIG_RECORD(CharacterDate, needExp, orderNumber, orderCooldown, timeOrderWeight, reward, purchaseID, id)
CONFIG_RECORD(OrderData, type, weight, timeLimit, needItemCount, reward, renownExp, characterExp, characterLevel, id)
CONFIG_RECORD(RenownData, exp, strengthLimit, specialLevel, freeReward, rechargeReward, id)
