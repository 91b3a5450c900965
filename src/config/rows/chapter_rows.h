#pragma once

#include "config/row.h"

// Chapters, tasks, the collection handbook and the tutorial.

enum class TaskType : int;

struct OutputData;

/// A chapter. The first row is the home map.
struct LevelData : Row<LevelData> {
    int name = 0;                  // text id
    int needAP = 0;                // action points needed to start the chapter
    int weatherType = 0;           // a `WeatherEnum`, 0 none
    bool challengeLevel = false;   // true if the chapter has three stages, each with a time limit
    int finishCondition = 0;       // object needed to win the chapter
    int needCount = 0;             // number of `finishCondition` objects needed
    RowList<int> unlockLevelList;  // chapters that this one unlocks
    RowList<int> productList;      // offers of the chapter's shop (ShopData)
    RowList<int> taskList;         // tasks, each worth one star
    int diamondCap = 0;            // maximum number of diamonds that can be found in one run
    // one pair for each stage: the reward object, and the price in diamonds of doubling it
    RowList<int> challengeReward;
    RowList<int> chestList;                   // possible chests; the player can win one of them (TimedChestData)
    std::shared_ptr<OutputData> freeReward1;  // loot of each free card that the player picks
    std::shared_ptr<OutputData> freeReward2;  // loot shown on the free cards that were not picked
    std::shared_ptr<OutputData> payReward1;   // loot of the first bought card
    std::shared_ptr<OutputData> payReward2;   // loot of the second bought card
    // loot of the third bought card; the first 10 times that a player buys a first card, it uses this loot too
    std::shared_ptr<OutputData> payReward3;
    std::shared_ptr<OutputData> payReward4;  // loot of the fourth bought card
    std::shared_ptr<OutputData> payReward5;  // loot shown on the paid cards that were not bought
    // objects shown as possible rewards before the chapter starts, at most three; hidden if `freeReward1` has no
    // `defaultLoot`
    RowList<int> rewardShow;
    std::shared_ptr<OutputData> windItems;   // items that drift over the map in waves
    RowList<float> windOutputSpeed;          // [min, max]
    RowList<int> windOutputInterval;         // seconds between two items of a wave: [min, max)
    RowList<int> windOutputCount;            // number of items in a wave: [min, max]
    RowList<int> windInterval;               // seconds between waves: [min, max)
    int challengeLevel1 = 0;                 // seconds for the first stage
    int challengeLevel2 = 0;                 // seconds for the second stage
    int challengeLevel3 = 0;                 // seconds for the third stage
    int normalLevel1 = 0;                    // minimum score at which `levelSpawn` fills a third of the free cells
    int normalLevel2 = 0;                    // minimum score at which `levelSpawn` fills half of the free cells
    int normalLevel3 = 0;                    // minimum score at which `levelSpawn` fills two thirds of the free cells
    int stageReward = 0;                     // chest earned by completing the chapter several times, 0 none
    std::shared_ptr<OutputData> levelSpawn;  // objects that appear on free cells when the player wins
    RowText imagePath;                       // icon in the chapter list
    int hasEnemy = 0;                        // 1: plays the music for chapters with enemies
    RowText fileName;                        // map layout
    RowList<int> cameraPos;                  // the camera starts at this cell's world y, with world x = 0
};

/// A chapter of the monthly festival. The id 10312 means chapter 12 of March.
struct EventLevelData : Row<EventLevelData> {
    int month = 0;             // unused
    int type = 0;              // 1: in use
    int name = 0;              // text id
    int eventLevel = 0;        // festival level needed
    int nextLevel = 0;         // unused
    RowList<int> productList;  // offers of the chapter's shop (ShopData)
    RowList<int> taskList;
    std::shared_ptr<OutputData> windItems;
    RowList<float> windOutputSpeed;   // as in LevelData
    RowList<int> windOutputInterval;  // as in LevelData
    RowList<int> windOutputCount;     // as in LevelData
    RowList<int> windInterval;        // as in LevelData
    RowText fileName;                 // map layout
    RowList<int> cameraPos;           // cell
};

/// A chest won in a chapter. The player starts to unlock it, and can open it after `unlockTime`.
struct TimedChestData : Row<TimedChestData> {
    int type = 0;  // unused
    int weight = 0;
    int unlockTime = 0;       // seconds
    int skipNeedDiamond = 0;  // diamonds to open the chest at once
    int outputIndex = 0;      // board object that the player gets from the chest
};

/// A task of the home map or of a chapter.
struct TaskData : Row<TaskData> {
    int name = 0;         // unused
    int level = 0;        // 0 home map, 1 to 9999 a chapter, from 10000 on a festival chapter
    int showPos = 0;      // column in the task window, 1 to 3
    int index = 0;        // position of the task in its sequence, from 1; only the server reads this
    int nextTask = 0;     // task that follows in the same column, 0 none
    int targetType = 0;   // a `TaskType`
    int tragetIndex = 0;  // object that the task asks for; if 0, see `targetTag`
    int targetTag = 0;    // tag of the objects that the task asks for (`MapObjectData::targetTag`), 0 none
    int tagText = 0;      // text id
    int count = 0;
    int skipNeed = 0;  // diamonds to complete the task at once; 0 if this is impossible
    std::shared_ptr<OutputData> reward;
    RowText taskIcon;  // icon of the task if `tragetIndex` is 0
    int describe = 0;  // text id
    int helpText = 0;  // text id, 0 no help
};

/// Pages of tips for the chapter with the same id. Row 0 contains general tips, for all other chapters and for the
/// loading screen.
struct TipsData : Row<TipsData> {
    int title = 0;          // text id
    RowList<RowText> icon;  // a picture for each page
    RowList<int> desList;   // text ids of the pages
};

/// A step of the tutorial. The steps of a section are consecutive.
struct TutorialTableData : Row<TutorialTableData> {
    int skipIndex = 0;          // step at which the tutorial resumes if the player left the game during this one
    int nextStepCount = 0;      // id of the next step minus the id of this step
    int previousStepCount = 0;  // id of this step minus the id of the previous step
    int section = 0;            // a `TutorialSection`
    bool force = false;         // unused
    int screenMask = 0;         // unused
    int speakIndex = 0;         // text id
    int title = 0;              // text id
    RowText Schedule;           // text that shows the progress
    RowText icon;
};

/// A page of the collection handbook.
struct ChainGroupData : Row<ChainGroupData> {
    int name = 0;        // text id
    RowList<int> items;  // its merge chains
    RowText imagePath;   // unused
};

/// A merge chain in the handbook.
struct ChainTypeData : Row<ChainTypeData> {
    int name = 0;                   // text id
    int ilustrationID = 0;          // page of the handbook that shows the chain (ChainGroupData)
    RowList<int> illustrationList;  // objects in merge order
};

/// A milestone in a series of handbook rewards.
struct ChainRewardData : Row<ChainRewardData> {
    int putIn = 0;  // number of the series
    int type = 0;   // what earns the reward: 1 points, otherwise unlocking an object
    int needScore = 0;
    int condition = 0;    // object that must be unlocked for the reward, unless `type` is 1
    RowList<int> reward;  // pairs of object and count
    int nextId = 0;       // next milestone, 0 none
    RowText icon;         // picture
};

/// An action of the player that may advance tasks, for example merging an item.
struct RecordTaskData {
    TaskType typeID{};
    int itemID = 0;
    int itemCount = 0;
};
