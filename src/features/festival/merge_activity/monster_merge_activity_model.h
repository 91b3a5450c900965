#pragma once

#include <vector>

#include "config/row.h"
#include "core/player/player_state.h"
#include "engine/base/event.h"

struct MergeEggActivityTaskData;
struct MergeEventData;

namespace GameProto {
class Response_large_festival_event_data;
}

/// A task of the merge activity. It counts creatures, and has a reward for each stage.
struct MonsterMergeData {
    bool ReceiveBothRewardOver() const;
    bool CanReceive() const;
    /// Return the goal and the reward of the current stage, or of the last one if all rewards are claimed.
    int GetProgressCount() const;
    int GetRewardCount() const;

    int rewardLevel = 0;  ///< a `GameProto::MERGE_MONSTER_LEVEL`
    int completeCount = 0;
    int receiveIndex = 0;  ///< number of claimed stages
    RowPtr<MergeEggActivityTaskData> taskData;
};

/// The festival activity that rewards merging creatures.
class MonsterMergeActivityModel {
public:
    static void RequestCallBack(const GameProto::Response_large_festival_event_data& response);
    static void BindEvent();  ///< call this once, when the application starts
    static const std::vector<MonsterMergeData>& monsterMergeDataList();

    /// Counts creatures for the activity's tasks. Call this when `count` creatures with this id have appeared on the
    /// home map.
    static void CompleteTask(int id, int count);
    /// Decides at random whether a merge of this object also gives the activity's egg.
    static bool MergeActivityOutPut(int id);
    /// Returns the id of the egg that a merge on the home map gives besides its results, or 0.
    static int ExtraResult(const MergeEventData& merge);
    /// Gives the eggs for merges that were made before the activity's data had arrived.
    static void GiveLateEggs(int id, int merges);
    static void ReceiveMergeActivityReward(int level);
    /// Counts the tasks with a reward to claim, and updates the festival's badge.
    static void ActivityCanReceive();

    static constinit inline int mergeActivityEggId = 50201;
    static inline auto& mergeActivityRewardId = PlayerState<int>();
    static constinit inline Event<void(int level)> Event_RefreshData;
    static constinit inline Event<void(int claimable)> Event_RefreshReceiveStatus;
};
