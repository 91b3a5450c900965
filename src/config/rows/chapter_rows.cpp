/*
 * Names the config record fields of chapters, tasks, tips, tutorial steps and the handbook. Every
 * type here derives from `Row`, so each list ends with the inherited `id`. `RecordTaskData` has no
 * record, as it describes an action of the player and not a table row.
 */
#include "config/rows/chapter_rows.h"

#include "config/describe_record.h"
#include "config/rows/loot_rows.h"

// Field names must match the struct exactly, including spellings such as `tragetIndex` and
// `ilustrationID` further down. `TaskData::targetType` is a plain int, so `TaskType` needs no
// record.
CONFIG_RECORD(LevelData, name, needAP, weatherType, challengeLevel, finishCondition, needCount, unlockLevelList,
              productList, taskList, diamondCap, challengeReward, chestList, freeReward1, freeReward2, payReward1,
              payReward2, payReward3, payReward4, payReward5, rewardShow, windItems, windOutputSpeed,
              windOutputInterval, windOutputCount, windInterval, challengeLevel1, challengeLevel2, challengeLevel3,
              normalLevel1, normalLevel2, normalLevel3, stageReward, levelSpawn, imagePath, hasEnemy, fileName,
              cameraPos, id)
CONFIG_RECORD(EventLevelData, month, type, name, eventLevel, nextLevel, productList, taskList, windItems,
              windOutputSpeed, windOutputInterval, windOutputCount, windInterval, fileName, cameraPos, id)
CONFIG_RECORD(TimedChestData, type, weight, unlockTime, skipNeedDiamond, outputIndex, id)
CONFIG_RECORD(TaskData, name, level, showPos, index, nextTask, targetType, tragetIndex, targetTag, tagText, count,
              skipNeed, reward, taskIcon, describe, helpText, id)
CONFIG_RECORD(TipsData, title, icon, desList, id)
CONFIG_RECORD(TutorialTableData, skipIndex, nextStepCount, previousStepCount, section, force, screenMask, speakIndex,
              title, Schedule, icon, id)
CONFIG_RECORD(ChainGroupData, name, items, imagePath, id)
CONFIG_RECORD(ChainTypeData, name, ilustrationID, illustrationList, id)
CONFIG_RECORD(ChainRewardData, putIn, type, needScore, condition, reward, nextId, icon, id)
