#pragma once

#include <span>
#include <vector>

#include "engine/scene/pooled_ref.h"

class MapObject;

/// The creatures of one kind that can be merged in groups of five.
struct FiveMergeData {
    std::vector<PooledRef<MapObject>> willMergeMonsterList;  ///< the size is a multiple of five
    int mergeMonsterId = 0;
    bool toggleChoice = true;
};

/// Finds groups of five equal creatures on the home map, and merges them.
class MonsterFiveMergeModel {
public:
    static constexpr std::size_t kGroup = 5;

    static void GetAllCanMergeMonsterData();
    static std::vector<FiveMergeData>& fiveMergDataList();
    /// True if `fiveMergDataList` contains at least two groups of five.
    static bool CheckShowFiveMergeButton();
    /// Merges the list in groups of five. Skips groups in which a creature can no longer be merged.
    static void StartOneTypeMerge(std::span<const PooledRef<MapObject>> allMergeList);
};
