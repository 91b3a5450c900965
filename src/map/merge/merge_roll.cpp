/*
 * Decides at random what one output of a merge becomes. `GetMergeData` asks `Roll` for extra items
 * first, adds the ordinary result unless they replace it, and then adds what the game mode allows:
 * a prop, offers for gems or an island offer. `Roll` borrows the row, the dice and the result list
 * for one call and appends to the list without clearing it. The random draws go through
 * `MergeDice`, so replacement dice control the outcome, and their order matters to such dice.
 */
#include "map/merge/merge_roll.h"

#include "config/random_mgr.h"
#include "config/rows/island_rows.h"
#include "config/rows/loot_rows.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "engine/base/random.h"
#include "map/objects/map_object.h"
#include "protocol/messages.h"

using namespace GameProto;

namespace {
constexpr int kAll = 10000;
constexpr int kPropPercent = 30;

struct LootGroup {
    int MergeEventData::* rate;
    RowList<int> MergeEventData::* count;
    std::shared_ptr<OutputData> MergeEventData::* items;
    Random_action action;
};
using R = MergeEventData;
// The order matters, because `ExtraItems` stops at the first group that fires.
constexpr LootGroup kLootGroups[] = {
    {&R::extraRate1, &R::extraItemCount1, &R::extraItems1, RANDOM_ACTION_MERGE_OTHER_ITEM1},
    {&R::extraRate2, &R::extraItemCount2, &R::extraItems2, RANDOM_ACTION_MERGE_OTHER_ITEM2},
    {&R::extraRate3, &R::extraItemCount3, &R::extraItems3, RANDOM_ACTION_MERGE_OTHER_ITEM3},
    {&R::extraRate4, &R::extraItemCount4, &R::extraItems4, RANDOM_ACTION_MERGE_OTHER_ITEM4},
    {&R::extraRate5, &R::extraItemCount5, &R::extraItems5, RANDOM_ACTION_MERGE_OTHER_ITEM4},
};

struct Roll {
    const MergeEventData& row;
    MergeDice& dice;
    std::vector<MergeData>& results;

    // A draw equal to the rate still fires, so the rate 0 must be excluded first: otherwise a draw
    // of 0 would let it through. It also uses up no draw.
    bool Fires(int rate) const { return rate >= 1 && rate >= dice.Uniform(0, kAll); }

    void Add(int id, Random_action action, int price = 0) const {
        // An id without a table row is dropped here, so later steps can read `originData` of
        // rolled results unchecked.
        if (MergeData data(id, action, price); data.originData) results.push_back(std::move(data));
    }
    void AddLoot(const std::shared_ptr<OutputData>& rule, Random_action action) const {
        if (const auto item = rule ? dice.Loot(*rule) : nullptr) Add(item->id, action);
    }

    /// Adds extra items at random. Returns true if the caller must not add the ordinary result, because the extra items
    /// replace it or because it has been added here.
    bool ExtraItems() const {
        // This draw opens the way to the groups: with a rate of 2000, a draw of 2000 passes and
        // 2001 ends the attempt.
        if (row.extraOutputRate < dice.Uniform(0, kAll)) return false;
        for (const LootGroup& group : kLootGroups) {
            if (!Fires(row.*group.rate)) continue;
            const RowList<int>& range = row.*group.count;
            // The first group that fires decides, even if its count is 0. Then nothing is added,
            // later groups are not tried, and the caller adds the ordinary result.
            const int count = range.size() < 2 ? 0 : dice.Uniform(range[0], range[1]);
            for (int i = 0; i < count; ++i) AddLoot(row.*group.items, group.action);
            if (count > 0 && row.mustHaveOutput) Add(row.targetID, RANDOM_ACTION_MERGE_OTHER);
            return count > 0;
        }
        return false;
    }

    void Offers() const {
        // Draws before the rate is checked, so a row without offers uses up a number too. With a
        // rate of 500, a draw of 500 makes an offer and 501 does not. The second offer is rolled
        // only after the first succeeds.
        const int draw = dice.ForOffer();
        if (row.specialTriggerRate < 1 || row.specialTriggerRate < draw) return;
        Add(row.targetID, RANDOM_ACTION_MERGE_SPECIAL, row.specialNeedDiamond);
        if (Fires(row.extraSpecialTriggerRate)) {
            Add(row.targetID, RANDOM_ACTION_MERGE_EXTRA_SPECIAL, row.specialNeedDiamond);
        }
    }

    // Uses no dice: a chip with a price of at least 1 in its island row gets an offer each time.
    void IslandOffer() const {
        const auto target = TableDataMgr::GetSingleMapObjectData(row.targetID);
        if (!target || target->greenHillType != MapObjectData::kIslanderChip) return;
        const auto island = TableDataMgr::GetSingleGreenHillData(row.targetID);
        if (!island || island->specialNeedDiamond < 1) return;
        Add(row.targetID, RANDOM_ACTION_MERGE_SPECIAL, island->specialNeedDiamond);
    }
};
}  // namespace

// `originData` is null if the table has no such id; callers must check it or pass a known id.
MergeData::MergeData(int id, Random_action type, int count)
    : originData(TableDataMgr::GetSingleMapObjectData(id)), needDiamondCount(count), actionType(type) {}

int MergeDice::Uniform(int from, int below) {
    return RandomInt(from, below);
}
int MergeDice::ForOffer() {
    return static_cast<int>(RandomMgr::Random().Next(kAll));
}
RowPtr<MapObjectData> MergeDice::Loot(const OutputData& rule) {
    return rule.GetOutputResult();
}

void GetMergeData(const MergeEventData& row, GameState mode, bool withOffers, MergeDice& dice,
                  std::vector<MergeData>& results) {
    const Roll roll{row, dice, results};
    if (!roll.ExtraItems()) roll.Add(row.targetID, RANDOM_ACTION_MERGE_NORMAL);
    switch (mode) {
        case GameState::LevelModel:
            // The draws 0 to 29 add a prop, in addition to the result already chosen.
            if (dice.Uniform(0, 100) < kPropPercent) roll.AddLoot(row.props, RANDOM_ACTION_MERGE_NORMAL);
            return;
        case GameState::MainSceneMode:
        case GameState::EventTemplate:
        case GameState::AnniversaryScene:
            if (withOffers) roll.Offers();
            return;
        case GameState::MountainsSeas:
            return roll.IslandOffer();
        default:
            return;
    }
}
