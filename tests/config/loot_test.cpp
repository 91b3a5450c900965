/*
 * Exercises how loot rules and lotteries pick their results from small tables given as text, and
 * how game constants are read from a table. The fixture loads those tables and seeds and starts
 * the recorded random numbers, so each of its tests can ask rules for objects and then look at
 * which draws were recorded. The last test stands apart: it binds the constants to the event for
 * ready tables and fires it twice with different contents.
 */
#include <gmock/gmock.h>

#include "config/island_schedule.h"
#include "config/random_mgr.h"
#include "config/rows/activity_rows.h"
#include "config/rows/loot_rows.h"
#include "config/rows/map_rows.h"
#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "config/tables.h"
#include "core/app/const_value_mgr.h"
#include "core/app/running_game.h"
#include "engine/base/log.h"
#include "protocol/messages.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {
constexpr int kAlways = 10002;  // a `rate` that always succeeds

// Entries keep their order, which matters because rules try them one after another. A `last` whose
// itemType is 0 leaves the rule without a default.
template <class Rule>
Rule MakeRule(std::vector<ObjectInfo> entries, ObjectInfo last = {}) {
    std::vector<std::shared_ptr<ObjectInfo>> list;
    for (const ObjectInfo& entry : entries) list.push_back(std::make_shared<ObjectInfo>(entry));
    Rule rule;
    rule.rateLootList = std::move(list);
    if (last.itemType) rule.defaultLoot = std::make_shared<ObjectInfo>(last);
    return rule;
}
int IdOf(const RowPtr<MapObjectData>& object) {
    return object ? object->id : 0;
}

class Loot : public testing::Test {
protected:
    Loot() {
        // Loot table 7 leads to table 8, whose default is object 102, while table 9 leads back to
        // itself. Object 701 shares group 5 with 702 but has no row under tag 5.
        UseTableTexts({
            {"MapObjectDataTable", R"([{"id":101,"greenHillGroup":3},{"id":102},{"id":201,"greenHillGroup":3},
                                       {"id":701,"greenHillGroup":5},{"id":702,"greenHillGroup":5}])"},
            {"LootDataTable", R"([{"id":7,"outputItems":{"rateLootList":[{"itemType":2,"itemIndex":8,"rate":10002}]}},
                                  {"id":8,"outputItems":{"defaultLoot":{"itemType":1,"itemIndex":102}}},
                                  {"id":9,"outputItems":{"defaultLoot":{"itemType":2,"itemIndex":9}}}])"},
            {"GreenHillDataTable", R"([{"id":101,"tag":5,"group":3},{"id":201,"tag":5,"group":3},
                                       {"id":702,"tag":5,"group":5}])"},
        });
        RandomMgr::SetSetPrevious(1989);
        RandomMgr::StartRandom();
    }
};
}  // namespace

TEST_F(Loot, TheFirstSuccessfulDrawDecidesTheObject) {
    const auto rule = MakeRule<OutputData>({{1, 101, 5000}, {1, 102, 5000}}, {1, 201});
    std::map<int, int> times;
    for (int i = 0; i < 10000; ++i) ++times[IdOf(rule.GetOutputResult())];
    // The first entry wins half of the 10000 rounds. The second wins half of the remaining 5000,
    // and the default takes the 2500 that are left.
    EXPECT_NEAR(times[101], 5000, 250);
    EXPECT_NEAR(times[102], 2500, 250);
    EXPECT_NEAR(times[201], 2500, 250);
    // GetOutputResult leaves no records, unlike GetRandOutputResult below.
    EXPECT_THAT(RandomMgr::GetResult(), IsEmpty());
}

TEST_F(Loot, RulesCanReferToLootTables) {
    EXPECT_EQ(IdOf(OutputData::GetObjectIndexFromLootTable(7)), 102);
    EXPECT_EQ(IdOf(OutputData::GetObjectIndexFromLootTable(9)), 0) << "a table that refers to itself yields nothing";
    EXPECT_EQ(TakeLoggedFailures().size(), 1u);
    EXPECT_EQ(IdOf(OutputData::GetObjectIndexFromLootTable(1)), 0);
    // The entry of type 3 is passed over although its rate succeeds, so the next entry decides.
    EXPECT_EQ(IdOf(MakeRule<OutputData>({{3, 101, kAlways}, {1, 102, kAlways}}).GetOutputResult()), 102);
    EXPECT_EQ(IdOf(OutputData().GetOutputResult()), 0);
}

TEST_F(Loot, RecordedDrawsNameTheirResult) {
    // Three draws are recorded: the failed one for object 101, the one for table 7, and the one
    // inside table 7 that leads to table 8. The entry of type 3 leaves no record, and table 8 has
    // only a default.
    const auto rule = MakeRule<OutputData>({{3, 1, kAlways}, {1, 101, 0}, {2, 7, kAlways}});
    EXPECT_EQ(IdOf(rule.GetRandOutputResult(GameProto::RANDOM_ACTION_WIND_PRODUCT)), 102);
    std::vector<int> results;
    for (const auto& draw : RandomMgr::GetResult()) {
        results.push_back(draw.random_result());
        EXPECT_EQ(draw.random_max_value(), 10000u);
        EXPECT_EQ(draw.random_action(), GameProto::RANDOM_ACTION_WIND_PRODUCT);
    }
    EXPECT_THAT(results, ElementsAre(GameProto::RANDOM_RESULT_OBJECT_ID, GameProto::RANDOM_RESULT_LOOT_ID,
                                     GameProto::RANDOM_RESULT_LOOT_ID));
}

TEST_F(Loot, IslandRulesFindObjectsByTag) {
    // With itemType 0, the itemIndex is a tag to look up in GreenHillDataTable.
    const ObjectInfo byTag{0, 5, kAlways};
    EXPECT_EQ(IdOf(MakeRule<OutPutQQData>({byTag}, {3, 9}).GetOutputResult(101)), 201) << "the last fitting row counts";
    EXPECT_EQ(IdOf(MakeRule<OutPutQQData>({{3, 5, kAlways}}, {1, 102}).GetOutputResult(101)), 102)
        << "tags mean nothing beside a plain default";

    const auto follows = MakeRule<OutPutQQData>({byTag}, {4, 9});
    EXPECT_EQ(IdOf(follows.GetOutputResult(101)), 201);
    // Until here the group comes from object 101 itself, which is 3. With the schedule at group 5,
    // the same rule yields 702, the one row with tag 5 in that group.
    islandSchedule = {.buildingScheduleType = 7, .buildingScheduleGroup = 5};
    EXPECT_EQ(IdOf(follows.GetOutputResult(101)), 702) << "beyond its progress, the object is chosen by its group";
    EXPECT_EQ(IdOf(follows.GetRandOutputResult(GameProto::RANDOM_ACTION_COLLECT, 101)), 702);
    EXPECT_THAT(RandomMgr::GetResult(), IsEmpty());

    std::vector<int> all;
    // Rates of 0 do not matter when all results are listed: table 8 is resolved to 102 and the
    // default comes last. Multiplying by the count also proves that each count is 1.
    const auto rule = MakeRule<OutPutQQData>({{1, 101, 0}, {1, 102, 0}, {2, 8, 0}}, {1, 201});
    for (const Article& article : rule.GetOutputAllResult(101)) all.push_back(article.id * article.count);
    EXPECT_THAT(all, ElementsAre(101, 102, 102, 201));
}

TEST_F(Loot, LotteriesDrawByWeight) {
    LotteryOutputData lottery;
    lottery.lotteryItemDatas = {std::make_shared<LotteryItemData>(LotteryItemData{.rate = 10, .itemId = 1}),
                                std::make_shared<LotteryItemData>(LotteryItemData{.rate = 90, .itemId = 2})};
    std::map<int, int> times;
    for (int i = 0; i < 10000; ++i) {
        const auto prize = lottery.GetOutputResult();
        ++times[prize ? prize->itemId : 0];
    }
    // The counts fit draws from 1 to 100 that must stay below the running total: 1 to 9 give item
    // 1, 10 to 99 give item 2, and 100 gives nothing.
    EXPECT_NEAR(times[1], 900, 120) << "the draw starts at 1";
    EXPECT_NEAR(times[0], 100, 50);
    EXPECT_EQ(lottery.totalRate, 100);
}

TEST(ConstValueMgr, ReadsItsConstantsEachTimeTheTablesAreReady) {
    UseTableTexts({{"ConstValueTable", R"([{"id":103,"value":3},{"id":104,"value":4},{"id":406,"value":50}])"}});
    ConstValueMgr::BindEvent();
    // Binding alone reads nothing; the values arrive with the event.
    EXPECT_EQ(ConstValueMgr::ChapterMaxAp(), 0);
    RunningGame::Event_GameResReady();
    EXPECT_EQ(ConstValueMgr::MergeExtraAp(), 3);
    EXPECT_EQ(ConstValueMgr::SkipSleepExtraAp(), 4);
    EXPECT_EQ(ConstValueMgr::ChapterMaxAp(), 50);
    TableDataMgr::UnloadAllData();
    tableTexts["ConstValueTable"] = R"([{"id":406,"value":60}])";
    RunningGame::Event_GameResReady();
    EXPECT_EQ(ConstValueMgr::MergeExtraAp(), 3) << "a missing row changes nothing";
    // One failure for each of the missing rows 103 and 104.
    EXPECT_EQ(TakeLoggedFailures().size(), 2u);
    EXPECT_EQ(ConstValueMgr::ChapterMaxAp(), 60);
}
