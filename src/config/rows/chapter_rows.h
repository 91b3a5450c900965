#pragma once

#include "config/row.h"

// Chapters, tasks, the collection handbook and the tutorial.

enum class TaskType : int;

struct OutputData;

/// A chapter. The first row is the home map, which uses only the fields for drifting items.
struct LevelData : Row<LevelData> {
    int name = 0;                  // text id
    int needAP = 0;                // action points to start
    int weatherType = 0;           // a `WeatherEnum`, 0 none
    bool challengeLevel = false;   // played against the clock, in three stages
    int finishCondition = 0;       // kind of object needed to win the chapter
    int needCount = 0;             // number of these objects needed
    RowList<int> unlockLevelList;  // chapters that this one unlocks
    RowList<int> productList;      // offers of its shop (ShopData)
    RowList<int> taskList;         // tasks, each worth one star
    int diamondCap = 0;            // maximum number of diamonds that can be found
    RowList<int> challengeReward;  // for each stage: an object, and the price in diamonds of doubling it
    RowList<int> chestList;        // possible chests; the player wins one of them (TimedChestData)
    // Loot of the free card that the player picks. `rewardShow` is displayed only if this rule has a `defaultLoot`.
    std::shared_ptr<OutputData> freeReward1;
    std::shared_ptr<OutputData> freeReward2;  // loot shown on the free cards that were not picked
    std::shared_ptr<OutputData> payReward1;   // loot of the first paid pick
    std::shared_ptr<OutputData> payReward2;   // loot of the second paid pick
    // Loot of the third paid pick. The first ten times on a device, the first paid pick uses this rule instead of
    // `payReward1`.
    std::shared_ptr<OutputData> payReward3;
    std::shared_ptr<OutputData> payReward4;  // loot of the fourth paid pick
    std::shared_ptr<OutputData> payReward5;  // loot shown on the paid cards that were not picked
    RowList<int> rewardShow;                 // three possible rewards, shown before the start
    std::shared_ptr<OutputData> windItems;   // items that drift over the map
    RowList<float> windOutputSpeed;          // [min, max]
    RowList<int> windOutputInterval;         // seconds between two items: [min, max)
    RowList<int> windOutputCount;            // items in a wave: [min, max]
    RowList<int> windInterval;               // seconds between waves: [min, max)
    int challengeLevel1 = 0;                 // seconds for the first stage
    int challengeLevel2 = 0;                 // seconds for the second stage
    int challengeLevel3 = 0;                 // seconds for the third stage
    int normalLevel1 = 0;                    // final score needed to fill a third of the free cells with `levelSpawn`
    int normalLevel2 = 0;                    // final score needed to fill half of the free cells
    int normalLevel3 = 0;                    // final score needed to fill two thirds of the free cells
    int stageReward = 0;                     // chest earned by completing the chapter several times, 0 none
    std::shared_ptr<OutputData> levelSpawn;  // objects that fill free cells when the chapter is completed
    RowText imagePath;                       // icon in the chapter list
    int hasEnemy = 0;                        // 1: plays the music for chapters with enemies
    RowText fileName;                        // map layout
    RowList<int> cameraPos;                  // cell on which the camera starts
};

/// A chapter of the monthly festival. The id holds the month and the number: 10312 is number 12 of March.
struct EventLevelData : Row<EventLevelData> {
    int month = 0;             // unused
    int type = 0;              // 1: in use
    int name = 0;              // text id
    int eventLevel = 0;        // festival level needed
    int nextLevel = 0;         // unused
    RowList<int> productList;  // offers of its shop (ShopData)
    RowList<int> taskList;
    std::shared_ptr<OutputData> windItems;
    RowList<float> windOutputSpeed;   // as in LevelData
    RowList<int> windOutputInterval;  // as in LevelData
    RowList<int> windOutputCount;     // as in LevelData
    RowList<int> windInterval;        // as in LevelData
    RowText fileName;                 // map layout
    RowList<int> cameraPos;           // cell
};

/// A chest won in a chapter, which opens after a while.
struct TimedChestData : Row<TimedChestData> {
    int type = 0;  // unused
    int weight = 0;
    int unlockTime = 0;       // seconds
    int skipNeedDiamond = 0;  // price to open it at once
    int outputIndex = 0;      // object in the chest
};

/// A task of the home map or of a chapter.
struct TaskData : Row<TaskData> {
    int name = 0;         // unused
    int level = 0;        // 0 home map, below 10000 a chapter, from 10000 on a festival chapter
    int showPos = 0;      // slot, 1 to 3
    int index = 0;        // 1 if the task begins a sequence; only the server reads this
    int nextTask = 0;     // next task in the same slot, 0 none
    int targetType = 0;   // a `TaskType`
    int tragetIndex = 0;  // object that counts, 0 any object with `targetTag`
    int targetTag = 0;    // tag of the objects that count
    int tagText = 0;      // text id
    int count = 0;
    int skipNeed = 0;  // diamonds to complete it at once, 0 never
    std::shared_ptr<OutputData> reward;
    RowText taskIcon;  // icon of a task that counts several kinds of objects
    int describe = 0;  // text id
    int helpText = 0;  // text id, 0 no help
};

/// The guide's pages at the start of a chapter.
struct TipsData : Row<TipsData> {
    int title = 0;          // text id
    RowList<RowText> icon;  // a picture for each page
    RowList<int> desList;   // text ids of the pages
};

/// A step of the tutorial. The steps of a section are consecutive.
struct TutorialTableData : Row<TutorialTableData> {
    int skipIndex = 0;          // step at which the tutorial resumes if the player left the game during this one
    int nextStepCount = 0;      // difference between the next step's id and this one
    int previousStepCount = 0;  // difference between this step's id and the previous one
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
    int ilustrationID = 0;          // page of the handbook on which it is shown
    RowList<int> illustrationList;  // objects in merge order
};

/// A milestone in a series of handbook rewards.
struct ChainRewardData : Row<ChainRewardData> {
    int putIn = 0;  // number of the series
    int type = 0;   // what earns the reward: 1 points, otherwise unlocking an object
    int needScore = 0;
    int condition = 0;    // the object to unlock
    RowList<int> reward;  // pairs of object and count
    int nextId = 0;       // next milestone, 0 none
    RowText icon;         // picture
};

/// An event that may advance tasks.
struct RecordTaskData {
    TaskType typeID{};
    int itemID = 0;
    int itemCount = 0;
};
