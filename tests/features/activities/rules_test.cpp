/*
 * Checks what the activity models work out from the server's data, without windows or a game
 * server. Messages are written as protobuf text, parsed and handed to the functions that otherwise
 * take a reply, and the resulting lists, indexes and flags are compared. The fixture stops the
 * clock at a fixed second, so end times can be given relative to it and time moves on when a test
 * asks for it. The models are static: a second load within a test meets what the first one left
 * behind. The last test needs none of this, as it checks a plain calculation.
 */
#include <gmock/gmock.h>
#include <google/protobuf/text_format.h>

#include "config/rows/player_rows.h"
#include "core/resources/res_mgr.h"
#include "core/resources/table_data_event_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/base/files.h"
#include "features/activities/activity_task_ui_model.h"
#include "features/activities/chain_gift/marathon_activity_model.h"
#include "features/activities/check_activity_model.h"
#include "features/activities/daily_chest/daily_reward_model.h"
#include "features/activities/link_activity_model.h"
#include "features/activities/list/reward_pool_activity_ui.h"
#include "net/unknown_id_handler_model.h"
#include "protocol/messages.h"

using namespace GameProto;
using testing::ElementsAre;

namespace {

// Text that does not parse is reported together with its content, and the test goes on with
// whatever was read. An ASSERT is not possible here because the function returns a value.
template <class Message>
Message Parsed(const std::string& text) {
    Message message;
    EXPECT_TRUE(google::protobuf::TextFormat::ParseFromString(text, &message)) << text;
    return message;
}

/// Loads the tables and sets the clock to `kNow`, without starting the game.
class ActivityRules : public testing::Test {
protected:
    // Both are in seconds. The timer manager takes milliseconds, which is why the constructor
    // widens the value to 64 bits before multiplying: the product does not fit into an int.
    static constexpr int kNow = 1'748'750'400, kDay = 86'400;

    ActivityRules() {
        Folders::content = SOURCE_DIR "/content";
        ClockControl::UseFixedStep(0, 0);
        ResMgr::Init();
        TableDataEventMgr::BindAllEvent();
        SceneObject::Create("timers").Add<TimerMgr>();
        TimerMgr::MServerTimestampLong(std::int64_t{kNow} * 1000);
    }
    // The jump alone changes the time; the frame after it lets the timers notice what has ended.
    static void Pass(int seconds) {
        ClockControl::Jump(seconds);
        RunFrame();
    }
    // Returns one entry of a repeated field, so several activities are listed by joining the
    // strings. The braces that belong to the protobuf text stay as they are; those with a number
    // are filled in.
    static std::string Activity(int id, const std::string& rest, int secondsLeft = 100) {
        return Format("data {only_id: {0} end_time: {1} {2} } ", id, kNow + secondsLeft, rest);
    }
    // Uses the text form of a packed Any, in which the full type name in brackets tells the parser
    // how to read the content.
    static std::string Payload(const std::string& type, const std::string& text) {
        return "any_data {[type.googleapis.com/GameProto." + type + "] {" + text + "}}";
    }
    // Keeps order and duplicates, which the comparisons below depend on.
    static std::vector<int> Ids(const ActivityTaskUIModel::Activities& list) {
        std::vector<int> ids;
        for (const auto& each : list) ids.push_back(each->OnlyId());
        return ids;
    }
    static void Refresh(const std::string& activities) {
        ActivityTaskUIModel::RequestCallBack(Parsed<Get_all_activity_data_response>(activities));
    }
};

TEST_F(ActivityRules, TheNextRankShownIsTheNextWithAnotherChest) {
    // Ranks 1 and 5 share a chest, so both point to rank 6, the first with another one. From rank
    // 31 no other chest follows, and the null row is compared as 0.
    for (const auto& [rank, chest, next] : {std::tuple(1, 73401, 6), {5, 73401, 6}, {6, 73402, 11}, {31, 73407, 0}}) {
        DailyRewardModel::Data() = {.table_id = rank, .boxId = chest};
        const auto row = DailyRewardModel::NextRankData();
        EXPECT_EQ(row ? row->id : 0, next) << rank;
    }
}

// Of the packages, 1 stays with 2 of 3 bought and 3 because it has no limit, while 2 is used up.
// Activity 4 ends at this very second and 5 has an end time of 0; neither is listed. The pool 8
// stays although its count of 5 is above its limit of 1.
TEST_F(ActivityRules, EndedSoldOutAndUnknownActivitiesAreNotListed) {
    const std::string package = "activity_type: ACTIVITY_BUY_ITEM ", unknown = "reward_data_list {id: 4242424}";
    Refresh(Activity(1, package + "count: 2 max_count: 3") + Activity(2, package + "count: 3 max_count: 3") +
            Activity(3, package + "count: 9") + Activity(4, package, 0) + Activity(5, package, -kNow) +
            Activity(6, package + unknown) + Activity(7, package + unknown) +
            Activity(8, "activity_type: ACTIVITY_PRIZE_POOL count: 5 max_count: 1") +
            Activity(9, "activity_type: ACTIVITY_DIAMOND_EXCHANGE " +
                            Payload("Activity_basic_exchange_data", "max_count: 0")) +
            Activity(10, "activity_type: ACTIVITY_BASIC_DATA_EXCHANGE") +
            Activity(11, "activity_type: ACTIVITY_DAVIDIV") + Activity(12, "activity_type: ACTIVITY_SHARE") +
            Activity(13, "activity_type: ACTIVITY_MARKET " + unknown) + Activity(14, "activity_type: ACTIVITY_MARKET") +
            Activity(15, "activity_type: ACTIVITY_MARKET " +
                             Payload("Activity_market_data", "item_data_list {item {id: 4242424}}")));
    TakeLoggedFailures();
    // 9996 is not in the message, so the model adds it itself. Superset and subset are used
    // because the exact set of such additions is not the subject here.
    EXPECT_THAT(Ids(ActivityTaskUIModel::untimedActivityData), testing::IsSupersetOf({1, 3, 8, 9996}));
    EXPECT_THAT(Ids(ActivityTaskUIModel::allActivityData), testing::IsSubsetOf({1, 3, 8, 12, 13, 14, 9995, 9996}));
    EXPECT_THAT(Ids(ActivityTaskUIModel::residentActivityData), ElementsAre(13, 14));
    EXPECT_EQ(ActivityTaskUIModel::marketActivityData->OnlyId(), 14);
    // Activities 1, 3 and 8 each have a dot; the entry added by the model does not count.
    EXPECT_EQ(ActivityTaskUIModel::GetActivityShowMount(), 3);

    ActivityTaskUIModel::redDotList = {1};
    // Activity 3 is sent twice on purpose. With the dot of 1 dismissed, the two copies make the
    // count 2, and both must leave the list together when they end.
    Refresh(Activity(1, package) + Activity(3, package, 50) + Activity(3, package, 50));
    EXPECT_EQ(ActivityTaskUIModel::GetActivityShowMount(), 2) << "a dismissed red dot stays hidden";
    EXPECT_TRUE(ActivityTaskUIModel::HaveActivity);
    ActivityTaskUIModel::redDotList = {1, 3};
    Refresh(Activity(1, package) + Activity(3, package, 50) + Activity(3, package, 50));
    EXPECT_FALSE(ActivityTaskUIModel::HaveActivity) << "nothing in the list is marked";
    EXPECT_EQ(ActivityTaskUIModel::marketActivityData, nullptr);
    // One second more than the 50 that activity 3 had left, while activity 1 still has 49.
    Pass(51);
    EXPECT_THAT(Ids(ActivityTaskUIModel::removeActivityData), ElementsAre(3, 3));
    EXPECT_EQ(ActivityTaskUIModel::GetOneActivity(3), nullptr);
}

TEST_F(ActivityRules, UnknownObjectsAndCreaturesOfOpponentsAreDetected) {
    auto camp = Parsed<Camp_data>("grid {entity {id: 4242424 left_tap_count: 2}} grid {entity {id: 10101}} grid {}");
    UnknownIDHandlerModel::CheckMapDataChangeUnknownID(*camp.mutable_grid());
    // The unknown id is replaced, but the other fields of the entity stay, as do the known object
    // and the empty cell. Messages have no operator==, so their printed forms are compared.
    EXPECT_EQ(camp.ShortDebugString(),
              Parsed<Camp_data>("grid {entity {id: 10210 left_tap_count: 2}} grid {entity {id: 10101}} grid {}")
                  .ShortDebugString());
    // The first entry has no monster at all and must not be taken for an unknown one. Adding a
    // single unknown id afterwards is enough to change the result.
    auto opponent = Parsed<Plunder_response>("defense_army {} defense_army {identity {monster_id: 50102}}");
    EXPECT_FALSE(UnknownIDHandlerModel::CheckDefenseHasUnknownID(opponent.defense_army()));
    opponent.add_defense_army()->mutable_identity()->set_monster_id(59999);
    EXPECT_TRUE(UnknownIDHandlerModel::CheckDefenseHasUnknownID(opponent.defense_army()));
}

TEST_F(ActivityRules, TodaysCheckInIsComputedFromTheEndOfTheLastDay) {
    std::string days;
    for (int day = 0; day < 7; ++day) days += "reward_list {reward {id: 10101 count: 1}} bank_list {} ";
    // `left` is the time to the end of the seventh day, and today is 6 minus the full days in it:
    // 6.5 days give 0, exactly one day gives 5, and one second less gives 6. Nothing has been
    // claimed, so every day up to today can be, which is today + 1.
    for (const auto& [left, today] : {std::pair{kDay * 13 / 2, 0}, {kDay, 5}, {kDay - 1, 6}}) {
        CheckActivityModel::InitializeGameData(
            Parsed<Response_get_check_activity>(Format("novice_welfare { {0} timestamp: {1} }", days, kNow + left)));
        EXPECT_EQ(CheckActivityModel::CurrentCheckIndex(), today);
        EXPECT_EQ(CheckActivityModel::CheckableRewardCount(), today + 1);
        EXPECT_EQ(CheckActivityModel::NoviceLastDay(), today == 6);
    }

    // The calendar ended two days ago, so none of its days counts. With a total of 5, the stage at
    // 3 is already received, the one at 5 is open and the one at 7 is not reached, which leaves
    // one.
    CheckActivityModel::InitializeGameData(Parsed<Response_get_check_activity>(
        "daily_check {day_of_week: 5 reward_list {} reward_list {} reward_list {} reward_list {} timestamp: " +
        TextOf(kNow - 2 * kDay) +
        "} daily_check_stage {grand_total: 5 reward_list {count: 3 receive_flag: true} reward_list {count: 5} "
        "reward_list {count: 7}}"));
    EXPECT_EQ(CheckActivityModel::CheckableRewardCount(), 1)
        << "only one stage counts: no novice day, and no day beyond the calendar";
    EXPECT_EQ(CheckActivityModel::DailyCheckList.size(), 4 + 4);
    // The calendar begins on day 5 of the week, so days 6 and 7 are at the indexes 1 and 2.
    for (int day = 0; day < 4; ++day)
        EXPECT_EQ(CheckActivityModel::CalendarDay(day)->isWeekendDay, day == 1 || day == 2);
}

// Steps 1 and 4 are claimed and count as unlocked. Step 2 is the first unclaimed one, so it is
// open as well and step 3 stays locked. The red dot is on because step 2 has no purchase id and so
// costs nothing.
TEST_F(ActivityRules, AChainUnlocksOnlyItsFirstUnclaimedStep) {
    MarathonActivityModel::InitFromServer(
        Parsed<Get_chain_gift_activity_data_response>("config {data {id: 1} data {id: 2} data {id: 3 purchase_id: 1} "
                                                      "data {id: 4}} data {data {key: 1} data {key: 4}}"));
    std::vector<bool> unlocked;
    for (const auto& step : MarathonActivityModel::allActivityList) unlocked.push_back(step.unLock);
    EXPECT_THAT(unlocked, ElementsAre(true, true, false, true));
    EXPECT_EQ(MarathonActivityModel::moveIndex, 1);
    EXPECT_TRUE(MarathonActivityModel::showRedDot);
}

TEST_F(ActivityRules, TheLinkStartsTenSecondsLateAndClosesTenSecondsEarly) {
    LinkActivityModel::Init(
        Parsed<Special_activity_config>(Format("start_time: {0} end_time: {1}", kNow + 100, kNow + 1000)));
    // The seconds add up from row to row, so the order matters: 109, 111, 989 and 991 after the
    // start of the test. They lie on both sides of 100 + 10 and 1000 - 10.
    for (const auto& [seconds, isOpen, isStart] :
         {std::tuple{109, true, false}, {2, true, true}, {878, true, true}, {2, false, false}}) {
        Pass(seconds);
        EXPECT_EQ(std::pair(LinkActivityModel::IsOpen(), LinkActivityModel::IsStart()), std::pair(isOpen, isStart))
            << seconds;
    }
}

TEST(PrizePool, EachThirdOfTheGoalsFillsItsPartOfTheBar) {
    // With nine goals, each part of the bar stands for three. Four goals fill the first part up to
    // 0.489 and a third of the next, which is 0.202 wide: about 0.556. More goals than there are
    // stop at 1, and a pool without goals gives 0 instead of a division by zero.
    for (const auto& [reached, goals, fill] :
         {std::tuple{0u, 9u, 0.0f}, {4, 9, 0.489f + 0.202f / 3}, {9, 9, 1}, {12, 9, 1}, {1, 0, 0}}) {
        EXPECT_NEAR(RewardPoolActivityUI::FillFor(reached, goals), fill, 0.001) << reached;
    }
}

}  // namespace
