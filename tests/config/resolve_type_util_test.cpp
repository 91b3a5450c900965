/*
 * Checks how the text of a table cell becomes a typed value, for the game and for the server,
 * which differ in details. Both return a std::any, and a cell that does not fit its type comes
 * back as text with a logged error.
 */
#include "config/resolve_type_util.h"

#include <gmock/gmock.h>

#include "config/cell_records.h"
#include "config/rows/activity_rows.h"
#include "config/rows/loot_rows.h"
#include "engine/base/log.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {
// The cast throws if the value has another type, so each call also checks the type of the result.
template <class T>
T Game(const std::string& type, std::string_view cell) {
    return std::any_cast<T>(ResolveTypeUtil::GetType(type, cell, "T"));
}
template <class T>
T Server(const std::string& type, std::string_view cell) {
    return std::any_cast<T>(ResolveTypeUtil::GetServerType(type, cell, "T", 3));
}
}  // namespace

TEST(ResolveTypeUtil, ReadsPlainCells) {
    EXPECT_EQ(Game<int>("int", ""), 0);
    EXPECT_FALSE(ResolveTypeUtil::GetServerType("int", "", "T", 1).has_value());
    // Brackets and spaces are dropped, commas and bars both separate, and the minus sign is lost.
    EXPECT_THAT(Game<std::vector<int>>("int[]", " [3,-4 | 5] "), ElementsAre(3, 4, 5));
    EXPECT_EQ(Game<std::string>("string", "[a b]\\n"), "[a b]\n");
    EXPECT_EQ(Server<std::string>("string", "[a b]"), "ab");
    EXPECT_FALSE(Game<bool>("bool", "-1"));
    EXPECT_TRUE(Game<bool>("boolean", "2"));
    EXPECT_EQ(Game<Vec2>("Float2", "1.5|2"), (Vec2{1.5f, 2}));
    const auto points = Server<std::vector<Coordinate>>("Point", "[1,2][3,4]");
    ASSERT_EQ(points.size(), 2u);
    EXPECT_EQ(points[1].y, 4);
}

TEST(ResolveTypeUtil, ReadsLootRulesAndLotteries) {
    // The entry without a rate becomes the default, and the others keep their order. The server's
    // list below keeps all entries together instead.
    const auto rule = Game<OutputData>("OutputData", "[1,101]|[2,7,5000]|[1,205,2500]");
    EXPECT_EQ(rule.defaultLoot->itemIndex, 101);
    EXPECT_EQ(rule.rateLootList[0]->itemType, 2);
    EXPECT_EQ(rule.rateLootList[1]->rate, 2500);
    EXPECT_EQ(Server<std::vector<ItemRate>>("ItemRate", "[1,101]|[2,7,5000]")[1].rate, 5000);
    EXPECT_TRUE(Game<OutPutQQData>("ItemRateQQ", "1").rateLootList.empty());

    // Four numbers make one prize, with the id third and the count last. Three numbers make none,
    // and the list is absent.
    const auto lottery = Game<LotteryOutputData>("LotteryOutputData", "10,1,205,3");
    EXPECT_EQ(lottery.lotteryItemDatas[0]->itemId, 205);
    EXPECT_EQ(lottery.lotteryItemDatas[0]->count, 3);
    EXPECT_TRUE(Game<LotteryOutputData>("LotteryOutputData", "10,1,205").lotteryItemDatas.IsAbsent());
    // Each group takes three numbers, its own and two for its list, so the second starts at 2.
    const auto groups = Server<std::vector<LotteryGroupData>>("LotteryGroupData", "1,7,8,2,9");
    EXPECT_THAT(groups[0].list, ElementsAre(7, 8));
    EXPECT_EQ(groups[1].group, 2);
}

TEST(ResolveTypeUtil, ReturnsTheTextAndLogsAnErrorIfItDoesNotFitTheType) {
    std::vector<std::string> log;
    SetLogCallback([&](std::string_view text, const CallStack&, LogKind) { log.emplace_back(text); });
    EXPECT_EQ(Game<std::string>("OutputData", "1,101,2,7"), "1,101,2,7");
    EXPECT_EQ(Server<std::string>("int", "x"), "x");
    EXPECT_EQ(Game<std::string>("Point", "[1,2]"), "1,2");
    EXPECT_THAT(
        log, ElementsAre(HasSubstr("表T**数值1,101,2,7出错"), HasSubstr("表T**数值1,101,2,7该类型不存在OutputData**"),
                         HasSubstr("表T**数值x行3该类型不存在int**"), HasSubstr("表T**数值1,2该类型不存在Point")));
    // The callback refers to the local `log`, so it must be removed before the test ends.
    SetLogCallback(nullptr);
    TakeLoggedFailures();
}
