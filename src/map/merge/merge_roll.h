#pragma once

#include <vector>

#include "core/app/game_state.h"
#include "map/merge/merge_data.h"

struct MergeEventData;
struct OutputData;

/// Where the chances of a merge come from; none of its draws is recorded.
class MergeDice {
public:
    virtual ~MergeDice() = default;
    virtual int Uniform(int from, int below);
    virtual int ForOffer();  ///< 0 to 10000, both included, from the shared generator
    virtual RowPtr<MapObjectData> Loot(const OutputData& rule);
};

/// Adds what one result of a merge turns out to be: the next level or extra items, a prop in chapters, offers for gems.
/// Ids without a row are left out.
void GetMergeData(const MergeEventData& row, GameState mode, bool withOffers, MergeDice& dice,
                  std::vector<MergeData>& results);
