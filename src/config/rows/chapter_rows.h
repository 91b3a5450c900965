#pragma once

#include "config/row.h"

// Chapters, tasks, the collection handbook and the tutorial.

enum class TaskType : int;

struct OutputData;

/// A chapter. The first row is the home map, of which only the drifting items count.
struct LevelData : Row<LevelData> {
    int name = 0;                             // text id
    int needAP = 0;                           // action points to start
    int weatherType = 0;                      // a `WeatherEnum`, 0 none
    bool challengeLevel = false;              // played against the clock, in three stages
    int finishCondition = 0;                  // object that wins the chapter
    int needCount = 0;                        // how many of it
    RowList<int> unlockLevelList;             // chapters that open after it
    RowList<int> productList;                 // offers of its shop (ShopData)
    RowList<int> taskList;                    // one star for each
    int diamondCap = 0;                       // most diamonds to be found
    RowList<int> challengeReward;             // for each stage: object, diamonds to double it
    RowList<int> chestList;                   // one of them is won (TimedChestData)
    std::shared_ptr<OutputData> freeReward1;  // with a default entry, the chapter shows `rewardShow`
    std::shared_ptr<OutputData> freeReward2;  // what the free cards that were not picked show
    std::shared_ptr<OutputData> payReward1;   // the first paid card
    std::shared_ptr<OutputData> payReward2;   // the second
    std::shared_ptr<OutputData> payReward3;   // the third; on a new device also the first
    std::shared_ptr<OutputData> payReward4;   // the fourth
    std::shared_ptr<OutputData> payReward5;   // what the paid cards that were not picked show
    RowList<int> rewardShow;                  // three icons
    std::shared_ptr<OutputData> windItems;    // what drifts over the map
    RowList<float> windOutputSpeed;           // two numbers, both included
    RowList<int> windOutputInterval;          // seconds between two items, the second excluded
    RowList<int> windOutputCount;             // items in a wave, both included
    RowList<int> windInterval;                // seconds between waves, the second excluded
    int challengeLevel1 = 0;                  // seconds
    int challengeLevel2 = 0;                  // seconds
    int challengeLevel3 = 0;                  // seconds
    int normalLevel1 = 0;                     // score from which a third of the free cells fills at the end
    int normalLevel2 = 0;                     // score for half of them
    int normalLevel3 = 0;                     // score for two thirds
    int stageReward = 0;                      // chest after enough clears, 0 none
    std::shared_ptr<OutputData> levelSpawn;   // what fills those cells
    RowText imagePath;                        // icon in the chapter list
    int hasEnemy = 0;                         // 1: other music
    RowText fileName;                         // map layout
    RowList<int> cameraPos;                   // cell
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
    int skipNeedDiamond = 0;  // to open it at once
    int outputIndex = 0;      // object that it gives
};

/// A task of the home map or of a chapter.
struct TaskData : Row<TaskData> {
    int name = 0;         // unused
    int level = 0;        // 0 home map, below 10000 a chapter, from there a festival chapter
    int showPos = 0;      // slot, 1 to 3
    int index = 0;        // for the server: 1 begins a line of tasks
    int nextTask = 0;     // follows in the same slot, 0 none
    int targetType = 0;   // a `TaskType`
    int tragetIndex = 0;  // object that counts, 0 any with the tag
    int targetTag = 0;    // tag of the objects that count
    int tagText = 0;      // text id
    int count = 0;
    int skipNeed = 0;  // diamonds to complete it at once, 0 never
    std::shared_ptr<OutputData> reward;
    RowText taskIcon;  // when no single object counts
    int describe = 0;  // text id
    int helpText = 0;  // text id, 0 no help
};

/// The guide's pages at the start of a chapter.
struct TipsData : Row<TipsData> {
    int title = 0;          // text id
    RowList<RowText> icon;  // a picture for each page
    RowList<int> desList;   // text ids of the pages
};

/// A step of the tutorial. The steps of a section stand together.
struct TutorialTableData : Row<TutorialTableData> {
    int skipIndex = 0;          // step at which a player who left here goes on
    int nextStepCount = 0;      // steps forward
    int previousStepCount = 0;  // steps back
    int section = 0;            // a `TutorialSection`
    bool force = false;         // unused
    int screenMask = 0;         // unused
    int speakIndex = 0;         // text id
    int title = 0;              // text id
    RowText Schedule;           // progress, shown as it is
    RowText icon;
};

/// A page of the collection handbook.
struct ChainGroupData : Row<ChainGroupData> {
    int name = 0;        // text id
    RowList<int> items;  // its chains
    RowText imagePath;   // unused
};

/// A merge chain in the handbook.
struct ChainTypeData : Row<ChainTypeData> {
    int name = 0;                   // text id
    int ilustrationID = 0;          // its page
    RowList<int> illustrationList;  // objects in merge order
};

/// A step of a reward line in the handbook.
struct ChainRewardData : Row<ChainRewardData> {
    int putIn = 0;  // its reward line
    int type = 0;   // 1: for points, otherwise for an unlocked object
    int needScore = 0;
    int condition = 0;    // the object to unlock
    RowList<int> reward;  // pairs of object and count
    int nextId = 0;       // 0 ends the line
    RowText icon;         // picture
};

/// An event on its way to the tasks that it may advance.
struct RecordTaskData {
    TaskType typeID{};
    int itemID = 0;
    int itemCount = 0;
};
