#pragma once

#include <span>
#include <vector>

#include "engine/scene/pooled_ref.h"

class MapObject;

/// One kind of creature that can be merged in groups of five.
struct FiveMergeData {
    std::vector<PooledRef<MapObject>> willMergeMonsterList;  ///< the size is a multiple of five
    int mergeMonsterId = 0;
    bool toggleChoice = true;
};

/// Merges, with one tap, all creatures of the home map that make groups of five.
class MonsterFiveMergeModel {
public:
    static constexpr std::size_t kGroup = 5;

    static void GetAllCanMergeMonsterData(bool isChangeOrderDer);
    static std::vector<FiveMergeData>& fiveMergDataList();
    /// True if there are at least two groups.
    static bool CheckShowFiveMergeButton();
    /// Merges the list in groups of five. Skips groups in which a creature can no longer be merged.
    static void StartOneTypeMerge(std::span<const PooledRef<MapObject>> allMergeList);
};
