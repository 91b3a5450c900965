#pragma once

#include <vector>

#include "core/app/game_state.h"
#include "map/merge/merge_data.h"

struct MergeEventData;
struct OutputData;

/// Supplies the random numbers of a merge, which are not recorded. Tests replace this class by their own.
class MergeDice {
public:
    virtual ~MergeDice() = default;
    virtual int Uniform(int from, int below);
    virtual int ForOffer();  ///< [0, 10000], from the generator that gameplay shares
    virtual RowPtr<MapObjectData> Loot(const OutputData& rule);
};

/// Chooses at random the objects that one result of a merge consists of, and adds them to `results`: the next level or
/// extra items, a prop in chapters, offers for gems. Ids without a row are left out.
void GetMergeData(const MergeEventData& row, GameState mode, bool withOffers, MergeDice& dice,
                  std::vector<MergeData>& results);
