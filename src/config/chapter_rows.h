/*
 * Declares the records for levels, tasks, tips, tutorial steps and handbook chains, which hold
 * data and have no logic of their own. Names, titles and descriptions are whole numbers here,
 * while paths, file names and icons are RowText. Rewards and spawns of type OutputData are held by
 * shared pointers, which are null until something assigns them.
 */
#pragma once

#include "config/row.h"

// Chapters, tasks, the collection handbook and the tutorial.

struct OutputData;

// The free and paid rewards are numbered members, not lists, so one more reward needs a new member
// and an entry in the description of the record. Each of the seven pointers can be null on its
// own.
struct LevelData : Row<LevelData> {
    int name = 0;
    int needAP = 0;
    int weatherType = 0;
    bool challengeLevel = false;
    int finishCondition = 0;
    int needCount = 0;
    RowList<int> unlockLevelList;
    RowList<int> productList;
    RowList<int> taskList;
    int diamondCap = 0;
    RowList<int> challengeReward;
    RowList<int> chestList;
    std::shared_ptr<OutputData> freeReward1;
    std::shared_ptr<OutputData> freeReward2;
    std::shared_ptr<OutputData> payReward1;
    std::shared_ptr<OutputData> payReward2;
    std::shared_ptr<OutputData> payReward3;
    std::shared_ptr<OutputData> payReward4;
    std::shared_ptr<OutputData> payReward5;
    RowList<int> rewardShow;
    std::shared_ptr<OutputData> windItems;
    RowList<float> windOutputSpeed;
    RowList<int> windOutputInterval;
    RowList<int> windOutputCount;
    RowList<int> windInterval;
    int challengeLevel1 = 0;
    int challengeLevel2 = 0;
    int challengeLevel3 = 0;
    int normalLevel1 = 0;
    int normalLevel2 = 0;
    int normalLevel3 = 0;
    int stageReward = 0;
    std::shared_ptr<OutputData> levelSpawn;
    RowText imagePath;
    int hasEnemy = 0;
    RowText fileName;
    RowList<int> cameraPos;
};

// Repeats several members of LevelData, such as the wind settings, without a common base. A member
// added to one struct does not appear in the other, and code for both needs a template or two
// versions.
struct EventLevelData : Row<EventLevelData> {
    int month = 0;
    int type = 0;
    int name = 0;
    int eventLevel = 0;
    int nextLevel = 0;
    RowList<int> productList;
    RowList<int> taskList;
    std::shared_ptr<OutputData> windItems;
    RowList<float> windOutputSpeed;
    RowList<int> windOutputInterval;
    RowList<int> windOutputCount;
    RowList<int> windInterval;
    RowText fileName;
    RowList<int> cameraPos;
};

struct TimedChestData : Row<TimedChestData> {
    int type = 0;
    int weight = 0;
    int unlockTime = 0;
    int skipNeedDiamond = 0;
    int outputIndex = 0;
};

struct TaskData : Row<TaskData> {
    int name = 0;
    int level = 0;
    int showPos = 0;
    int index = 0;
    int nextTask = 0;
    int targetType = 0;
    // The spelling is part of the record: under CONFIG_RECORD it is also the JSON key.
    int tragetIndex = 0;
    int targetTag = 0;
    int tagText = 0;
    int count = 0;
    int skipNeed = 0;
    std::shared_ptr<OutputData> reward;
    RowText taskIcon;
    int describe = 0;
    int helpText = 0;
};

struct TipsData : Row<TipsData> {
    int title = 0;
    // An entry can itself be a null text, because the JSON reader accepts null for a RowText.
    RowList<RowText> icon;
    RowList<int> desList;
};

struct TutorialTableData : Row<TutorialTableData> {
    int skipIndex = 0;
    int nextStepCount = 0;
    int previousStepCount = 0;
    int section = 0;
    bool force = false;
    int screenMask = 0;
    int speakIndex = 0;
    int title = 0;
    RowText Schedule;
    RowText icon;
};

struct ChainGroupData : Row<ChainGroupData> {
    int name = 0;
    RowList<int> items;
    RowText imagePath;
};

// ilustrationID has one "l" at the start, but GreenHillChainTypeData has illustrationID; as JSON
// keys, these are two different names.
struct ChainTypeData : Row<ChainTypeData> {
    int name = 0;
    int ilustrationID = 0;
    RowList<int> illustrationList;
};

struct ChainRewardData : Row<ChainRewardData> {
    int putIn = 0;
    int type = 0;
    int needScore = 0;
    int condition = 0;
    RowList<int> reward;
    int nextId = 0;
    RowText icon;
};
