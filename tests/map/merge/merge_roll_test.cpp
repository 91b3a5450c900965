/*
 * Checks which objects a merge yields for given random numbers. LoadedDice replaces the random
 * source: a case lists the numbers in the order in which GetMergeData must ask for them, together
 * with their ranges, and the results are compared as text. An unexpected, missing or differently
 * ranged draw fails the case, so the order of the draws is tested along with the outcome.
 */
#include "map/merge/merge_roll.h"

#include <gmock/gmock.h>

#include <deque>

#include "config/rows/loot_rows.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "config/tables.h"
#include "protocol/messages.h"

namespace {

/// A number to return instead of a random one, and the range from which the merge must ask for it.
struct Draw {
    // Not explicit, so that a case can write 101 for a draw below 10'000 and {2, 3} for a 2 drawn
    // below 3.
    Draw(int number, int below = 10'000) : number(number), below(below) {}
    int number, below;
};

/// Returns the numbers that a test case lists, and fails the test if they run out or have another range.
struct LoadedDice : MergeDice {
    std::deque<Draw> draws;
    int Uniform(int, int below) override {
        // The comma yields 0 after the failure is recorded, so the merge can finish instead of
        // reading from an empty queue.
        if (draws.empty()) return ADD_FAILURE() << "one draw too many", 0;
        const Draw draw = draws.front();
        draws.pop_front();
        EXPECT_EQ(below, draw.below);
        return draw.number;
    }
    // Goes through Uniform, so rolls for offers use up the same list as the others.
    int ForOffer() override { return Uniform(0, 10'000); }
    // Picks the default loot without a draw, so the contents of a rule don't appear in the lists
    // of draws.
    RowPtr<MapObjectData> Loot(const OutputData& rule) override {
        return TableDataMgr::GetSingleMapObjectData(rule.defaultLoot->itemIndex);
    }
};

std::shared_ptr<OutputData> Gives(int id) {
    auto rule = std::make_shared<OutputData>();
    rule->defaultLoot = std::make_shared<ObjectInfo>(ObjectInfo{1, id, 0});
    return rule;
}

TEST(MergeRoll, DrawsTheObjectsThatAMergeYields) {
    UseTableTexts({{"MapObjectDataTable", R"([{"id":2,"greenHillType":10},{"id":7},{"id":8},{"id":9}])"},
                   {"GreenHillDataTable", R"([{"id":2,"specialNeedDiamond":40}])"}});
    MergeEventData row;
    row.targetID = 2;
    row.props = Gives(9);
    // A rate is met by equal numbers too: 100 leads to the extra items and 101 does not.
    row.extraOutputRate = 100;
    // The count is drawn from 0 up to but not including 3, so {2, 3} gives two items, and 0 is
    // possible.
    row.extraRate1 = 500, row.extraItems1 = Gives(7), row.extraItemCount1 = {0, 3};
    // No object has the id 404. If this group is drawn, the merge yields nothing at all, not even
    // its normal result.
    row.extraRate3 = 500, row.extraItems3 = Gives(404), row.extraItemCount3 = {1, 2};
    row.extraRate5 = 500, row.extraItems5 = Gives(8), row.extraItemCount5 = {1, 2};
    // 300 still gives the first offer, and then 50 gives the second, while 51 does not.
    row.specialTriggerRate = 300, row.extraSpecialTriggerRate = 50, row.specialNeedDiamond = 5;

    using enum GameState;
    const struct {
        const char* what;
        GameState mode;
        std::deque<Draw> draws;
        std::string results;  // "id/action" for each object, followed by "$price" if it is offered for gems
        bool mustHaveOutput = false, withOffers = true;
    } cases[] = {
        {"only the result", TestChapter, {101}, "2/0 "},
        {"extra items instead of the result", TestChapter, {100, 500, {2, 3}}, "7/4 7/4 "},
        {"extra items in addition to the result", TestChapter, {0, 0, {1, 3}}, "7/4 2/3 ", true},
        {"a group without items ends the search", TestChapter, {0, 0, {0, 3}}, "2/0 "},
        {"groups without a rate draw nothing", TestChapter, {0, 501, 501, 0, {1, 2}}, "8/10 "},
        {"no group is drawn", TestChapter, {0, 501, 501, 501}, "2/0 "},
        {"an id without a row", TestChapter, {0, 501, 0, {1, 2}}, ""},
        {"a prop", LevelModel, {101, {29, 100}}, "2/0 9/0 "},
        {"no prop", LevelModel, {101, {30, 100}}, "2/0 "},
        {"no offer", MainSceneMode, {101, 301}, "2/0 "},
        {"an offer", EventTemplate, {101, 300, 51}, "2/0 2/1$5 "},
        {"two offers", AnniversaryScene, {101, 0, 50}, "2/0 2/1$5 2/2$5 "},
        {"offers are disabled", MainSceneMode, {101}, "2/0 ", false, false},
        {"offers can't be disabled on the island", MountainsSeas, {101}, "2/0 2/1$40 ", false, false},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.what);
        LoadedDice dice;
        dice.draws = each.draws;
        row.mustHaveOutput = each.mustHaveOutput;
        std::vector<MergeData> results;
        GetMergeData(row, each.mode, each.withOffers, dice, results);
        std::string text;
        for (const MergeData& data : results) {
            text += std::to_string(data.originData->id) + "/" + std::to_string(data.actionType);
            text += data.IsSpecialItem() ? "$" + std::to_string(data.needDiamondCount) + " " : " ";
        }
        EXPECT_EQ(text, each.results);
        // Numbers left over mean that the merge stopped drawing too early.
        EXPECT_THAT(dice.draws, testing::IsEmpty());
    }
}

}  // namespace
