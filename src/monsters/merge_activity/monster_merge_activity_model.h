#pragma once

#include <vector>

#include "config/row.h"
#include "engine/base/event.h"

struct MergeEggActivityTaskData;

namespace GameProto {
class Response_large_festival_event_data;
}

/// One task of the merge activity: it counts creatures, and pays in stages.
struct MonsterMergeData {
    bool ReceiveBothRewardOver() const;
    bool CanReceive() const;
    /// The numbers of the present stage, or of the last when all are claimed.
    int GetProgressCount() const;
    int GetRewardCount() const;

    int rewardLevel = 0;  ///< a `GameProto::MERGE_MONSTER_LEVEL`
    int completeCount = 0;
    int receiveIndex = 0;  ///< stages that are claimed
    RowPtr<MergeEggActivityTaskData> taskData;
};

/// The festival that rewards merging creatures.
class MonsterMergeActivityModel {
public:
    static void RequestCallBack(const GameProto::Response_large_festival_event_data& response);
    static void Forget();
    static void BindEvent();  ///< once, when the application starts
    static const std::vector<MonsterMergeData>& monsterMergeDataList();

    /// Creatures with this id have appeared on the home map.
    static void CompleteTask(int id, int count);
    /// Whether this merge also gives the activity's egg.
    static bool MergeActivityOutPut(int id);
    /// For merges that were made before anybody knew of the activity.
    static void GiveLateEggs(int id, int merges);
    static void ReceiveMergeActivityReward(int level);
    /// Counts the tasks that have a stage to claim, and tells the festival's door.
    static void ActivityCanReceive();

    static constinit inline int mergeActivityEggId = 50201;
    static constinit inline int mergeActivityRewardId = 0;
    static constinit inline Event<void(int level)> Event_RefreshData;
    static constinit inline Event<void(int claimable)> Event_RefreshReceiveStatus;
};
