#pragma once

#include <vector>

#include "core/app/game_state.h"
#include "map/merge/merge_data.h"

struct MergeEventData;
struct OutputData;

/// Supplies the random numbers of a merge. Tests replace this class by their own.
class MergeDice {
public:
    virtual ~MergeDice() = default;
    virtual int Uniform(int from, int below);
    virtual int ForOffer();  ///< [0, 10000]
    virtual RowPtr<MapObjectData> Loot(const OutputData& rule);
};

/// Chooses one result of a merge at random and adds its objects to `results`: the next level or extra items, and
/// sometimes an offer for gems.
void GetMergeData(const MergeEventData& row, GameState mode, bool withOffers, MergeDice& dice,
                  std::vector<MergeData>& results);
