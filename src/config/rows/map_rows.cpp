/*
 * Lists, for each row type of the board tables, the fields that belong to its record, with one
 * `CONFIG_RECORD` per struct. The structs hold the data and their defaults; the lists here name
 * their members, so the two must be changed together. Objects, their merge, tap, spawn, harvest
 * and destruct events, and the land below them are separate records, tied by ids and not by
 * pointers. Drops are the exception: they are held through `std::shared_ptr<OutputData>`, a type
 * that the rows header only forward-declares.
 */
#include "config/rows/map_rows.h"

#include "config/describe_record.h"
#include "config/rows/loot_rows.h"

// Each list follows the declaration order of its struct and ends with `id`, which these structs do
// not declare themselves but get from `Row`. A new member of `MapObjectData` declared after
// `putIn` thus goes between `putIn` and `id`. `TerrainData` derives from `Cloneable` instead, and
// its list has no `id`.
CONFIG_RECORD(MapObjectData, standbyName, currentName, name, illustration, illustrationType, objectType, typeName,
              targetTag, originalPrice, area, save, rarity, chainScore, chainEffect, level, describe, canMerge,
              isDeadObject, isLevelComplete, canScramble, harvestScore, scrambleLockTerrain, canDrag, canSelect,
              canSell, price, ensureSale, ensureDelete, destructType, canClick, clickAnimation, initLock, canSpawn,
              canHarvest, detachGrid, liveTime, deadOutput, clickParticle, deadAnimation, deadParticle, spawnAnimation,
              spawnParticle, appearAnimation, appearParticle, idleAnimation, greenHillType, greenHillGroup, putIn, id)
CONFIG_RECORD(MergeEventData, mergeList, targetID, exp, props, specialTriggerRate, extraSpecialTriggerRate,
              specialNeedDiamond, mustHaveOutput, extraOutputRate, extraItems1, extraItemCount1, extraRate1,
              extraItems2, extraItemCount2, extraRate2, extraItems3, extraItemCount3, extraRate3, extraItems4,
              extraItemCount4, extraRate4, extraItems5, extraItemCount5, extraRate5, id)
CONFIG_RECORD(TapEventData, outputType, itemType, dynamicCount, outputCount, showArrow, showTip, needDiamond, discount,
              showReward, mainOutputList, mainOutputCount, otherOutputList, otherOutputCount, extraOutputList,
              extraOutputRate, clickTimes, cooldown, scaleSmall, isDestroy, outputInBubble, id)
CONFIG_RECORD(SpawnEventData, outputItems, count, cooldown, interval, radius, showProgressBar, id)
CONFIG_RECORD(HarvestEventData, harvestAtSameTime, outputItems, time, cooldown, count, foundationCanHarvest, scaleSmall,
              noCountDestroy, harvestTip, id)
CONFIG_RECORD(DestructEventData, hp, outputCount, outputItems, extraOutputCount, extraOutputItems, id)
CONFIG_RECORD(EggsEventData, copyList, id)
CONFIG_RECORD(NonObjectData, maxDailyFreeOutput, way, chance, num, startlevel, id)
CONFIG_RECORD(LifePowerData, value, id)
CONFIG_RECORD(BuildingAttributesData, type, time, coinStorage, stoneStorage, id)
CONFIG_RECORD(DeadLandData, saturation, brightness, ignorePure, pureNeed1, exp, id)
CONFIG_RECORD(VegetationData, type, des, hueValue, saturation, brightness, id)
CONFIG_RECORD(TerrainData, index, area)
CONFIG_RECORD(FogData, pos, area, id)
CONFIG_RECORD(MapUnlockData, type, consume, purchaseID, count, commentReward, barPos, area, sealLockTile, id)
CONFIG_RECORD(ExpansionMapUnlockData, needItems, count, itemsPlace, area, sealLockTile, id)
CONFIG_RECORD(WeatherData, weatherName, triggerItem, outputScenario, duration, intervalTime, weights, windItems,
              windOutputSpeed, windOutputInterval, windOutputCount, windInterval, id)
