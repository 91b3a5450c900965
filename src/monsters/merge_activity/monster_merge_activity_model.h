#pragma once

#include "protocol/forward.h"

/// The activity that rewards merging creatures.
class MonsterMergeActivityModel {
public:
    static inline constinit int mergeActivityEggId = 0;

    static void RequestCallBack(const GameProto::Response_large_festival_event_data&) {}  // STUB
    static void CompleteTask(int /*id*/, int /*count*/) {}
    /// Whether this merge also gives the activity's egg.
    static bool MergeActivityOutPut(int /*id*/) { return false; }
};
