/*
 * Checks that progress made while a festival feature's data is still being fetched is neither lost
 * nor counted twice. Each row of a table pairs an action with a counter that the action raises by
 * one. The tests hold back a reply, perform the action, and then release or lose the reply, sign
 * in again, restart or kill the game. The features keep their state in static models that outlive
 * a single step, so the tests compare the counter with a value read just before instead of with a
 * fixed number.
 */
#include "net/unanswered/early_deeds.h"

#include <gmock/gmock.h>

#include "config/rows/activity_rows.h"
#include "config/rows/map_rows.h"
#include "config/rows/row_values.h"
#include "core/app/global_variable.h"
#include "core/player/extra_output.h"
#include "core/time/timer_mgr.h"
#include "features/activities/qitianle_model.h"
#include "features/festival/exchange/exchange_activity_model.h"
#include "features/festival/happiness/happy_forward_model.h"
#include "features/festival/major_festivals_lottery_model.h"
#include "features/festival/major_festivals_model.h"
#include "features/festival/merge_activity/monster_merge_activity_model.h"
#include "features/festival/monthly_activity_model.h"
#include "game/game.h"
#include "game/relay.h"
#include "map/board/map_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "net/reports/other_device.h"
#include "protocol/messages.h"
#include "server/game_server.h"

namespace {

using Monthly = MonthlyActivityModel;

// Takes the highest count among the day's merge tasks and not the sum, so that a merge which
// advances several tasks counts once: two tasks at 3 and 3 give 3. A day without merge tasks gives
// 0.
int MergesOfDay(int day) {
    int merges = 0;
    for (const auto& task : QitianleModel::GetTaskListByDay(day)) {
        if (task.type == Qitianle_TaskType::Merge) merges = std::max(merges, task.curCount);
    }
    return merges;
}

// Works on a copy of the table row, so the changed chance and number apply to this call alone.
// ExpectOneMore needs one ticket from each call, which the row's own chance could not promise. At
// least one active monster must exist, since the first one in the list is used.
void FindATicket() {
    auto row = *MajorFestivalsModel::NonObjectData();
    row.chance = 10'000;
    row.num = RowList<int>{1, 1};
    ExtraOutput::ExtraChanceOutputLogic(*MapMgr::activeMonsterList().front(), row);
}

// A row of the table below. One call of `act` must raise `count` by exactly one, because
// ExpectOneMore compares for equality. Both are plain function pointers, so the lambdas in the
// table cannot capture anything.
struct Feature {
    const char* name;
    // With 0, Begin sends no festival order.
    int festival;
    int question;  ///< command of the request that fetches the feature's data
    void (*act)();
    int (*count)();
};
// Tests pick rows by position, 0 for happiness and 3 for the seven days, so new rows belong at the
// end. The happiness count divides the total score by 10: a score that goes from 30 to 40 moves
// the count from 3 to 4.
const Feature kFeatures[] = {
    {"happiness", 5, CmdProto::FestivalGetEventData,
     [] { HappyForwardModel::AdjustTask(HappyForwardActionEnum::FiveMerge, 0, 5); },
     [] { return HappyForwardModel::totalScore / 10; }},
    {"creatures", 3, CmdProto::FestivalGetEventData,
     [] {
         const auto& tasks = MonsterMergeActivityModel::monsterMergeDataList();
         // Initialised in the first call and kept for the later ones. `at(0)` would throw on an
         // empty list.
         static const int target = tasks.at(0).taskData->target[0];
         MonsterMergeActivityModel::CompleteTask(target, 1);
     },
     [] { return MonsterMergeActivityModel::monsterMergeDataList().at(0).completeCount; }},
    {"tickets", 1, CmdProto::FestivalGetOpenData, &FindATicket, &MajorFestivalsLotteryModel::TicketMount},
    {"seven days", 0, CmdProto::FestivalGetTaskActivityEventData,
     [] { QitianleModel::UpdateTaskProGress(Qitianle_TaskType::Merge, 1, 0); }, [] { return MergesOfDay(1); }},
};

/// In these tests, the player changes a feature's data, such as a count of merges, while the game is still loading this
/// data.
class EarlyDeeds : public VeteranGame {
protected:
    // The trial action below changes the counter as well, so callers must read their starting
    // value after this method returns.
    static void Begin(const Feature& feature) {
        if (feature.festival != 0) Order(Format("festival {0}", feature.festival));
        Monthly::RequestMajorDestivalsBaseData();
        Wait(0.5);
        // `act` may look up a task in its first call, so make this call now, while the feature's data is available.
        feature.act();
        Wait(0.5);
    }
    // Waits first, so that a kept action can be applied and an unwanted second count would also
    // show up.
    static void ExpectOneMore(const Feature& feature, int before, const char* when) {
        Wait(0.5);
        EXPECT_EQ(feature.count(), before + 1) << feature.name << ", " << when;
    }
};

// Each of the three rounds adds one action. `before++` passes the old value and then moves it on,
// so a start at 1 expects 2, 3 and 4 in turn, and 4 again after the restart.
TEST_F(EarlyDeeds, CountOnceTheDataHasCome) {
    for (const Feature& feature : kFeatures) {
        SCOPED_TRACE(feature.name);
        Begin(feature);
        int before = feature.count();

        LeaveForChapter(1);
        // The hold starts before the way home, so that the data is still missing when the action
        // happens.
        HoldReplies(feature.question);
        ComeHome();
        // requests the data again, as the game does when the window of the chapters closes
        Monthly::AgainRequestServerGameData();
        feature.act();
        Wait(0.5);
        ReleaseReplies();
        ExpectOneMore(feature, before++, "on the way home");

        HoldReplies(feature.question);
        Monthly::AgainRequestServerGameData();
        QitianleModel::RequestQitianleTaskData();
        Wait(0.2);
        feature.act();
        // Here the data never arrives. The action has to outlast the broken connection and be
        // applied to the data fetched after it.
        LoseReplies();
        Reconnect();
        ExpectOneMore(feature, before++, "without a connection");

        SignOut();
        HoldReplies(feature.question);
        SignInAgain();
        feature.act();
        Wait(0.5);
        ReleaseReplies();
        ExpectOneMore(feature, before++, "at the start of the game");

        // A restart drops what the client has in memory, so an action that was counted in the
        // client alone would be missing here.
        Restart();
        Wait(0.5);
        EXPECT_EQ(feature.count(), before) << "the server has received all deeds";
    }
}

TEST_F(EarlyDeeds, CountEvenIfTheGameIsKilled) {
    const Feature& happiness = kFeatures[0];
    // The test body runs again after the kill and enters this branch, while the run that called
    // Kill goes on below.
    if (IsAfterKill()) {
        WaitFor("the festival", HappyForwardModel::IsOpen);
        ExpectOneMore(happiness, std::stoi(NoteBeforeKill()), "after the kill");
        return;
    }
    Begin(happiness);
    const int before = happiness.count();
    HoldReplies(CmdProto::FestivalGetOpenData);
    Monthly::AgainRequestServerGameData();
    happiness.act();
    Wait(0.2);
    // Hands over the count from before the action, because the run after the kill has no access to
    // this run's variables.
    Kill(TextOf(before));
    ReleaseReplies();
    ExpectOneMore(happiness, before, "in the game that went on");
}

TEST_F(EarlyDeeds, AreDroppedIfThePlayerHasContinuedOnAnotherDevice) {
    for (const Feature* feature : {&kFeatures[0], &kFeatures[3]}) {
        SCOPED_TRACE(feature->name);
        // The server keeps a mark of the last device that changed the garden. Send this device's mark now, or it would
        // later overwrite the mark of the other device.
        OtherDevice::LeaveMark();
        Begin(*feature);
        const int before = feature->count();
        HoldReplies(feature->question);
        Monthly::AgainRequestServerGameData();
        QitianleModel::RequestQitianleTaskData();
        Wait(0.2);
        feature->act();
        Wait(0.2);
        Order("other-device");
        LoseReplies();
        Reconnect();
        Wait(1);
        EXPECT_EQ(feature->count(), before);
        // Checks the count a second time with data loaded afresh, in case the action was hidden in
        // the client but had reached the server.
        Restart();
        Wait(0.5);
        EXPECT_EQ(feature->count(), before);

        OtherDevice::LeaveMark();
        TheRelay().Stall();  // keeps the report of the next action from reaching the server
        // In this half no data is being fetched. The action's report is what gets stuck, and the
        // count must still fall back to its old value.
        feature->act();
        Wait(0.2);
        Server().Control("other-device");
        LoseReplies();
        Reconnect();
        Wait(1);
        EXPECT_EQ(feature->count(), before) << "a merge that was dropped must not count";
    }
}

TEST_F(EarlyDeeds, OfAnEndedFestivalDoNotCountForTheNext) {
    int counted = 0;
    // The leading colons select the class from the included header. Without them the name would
    // mean the test fixture.
    const ::EarlyDeeds deeds("TestDeeds", [&](const auto& deed) { counted += deed.count; });
    deeds.Await();
    // The counts 1 and 2 tell all outcomes apart: a sum of 1 would mean the old one alone, 3 both,
    // and 2 the new one alone.
    for (const int merges : {1, 2}) {
        EXPECT_TRUE(deeds.Keep({.count = merges}));
        if (merges == 1) SkipTo(1s);
    }
    // Sets the limit a minute before now, which leaves out what was kept before the skip.
    deeds.CountKept(TimerMgr::GetSeconds() - 60);
    EXPECT_EQ(counted, 2);
}

TEST_F(EarlyDeeds, OfTheEveningDoNotCountForTheNextDay) {
    // Moves to two seconds before the second day, whose index in the list is 1 because the list
    // starts at 0, while MergesOfDay counts from 1. The merge below then happens about 1.5 seconds
    // before the change of day, and the reply is released about 1.5 seconds after it.
    Skip(std::chrono::seconds(QitianleModel::DailyItemList().at(1).startTime - TimerMgr::GetSeconds() - 2));
    HoldReplies(CmdProto::FestivalGetTaskActivityEventData);
    QitianleModel::RequestQitianleTaskData();
    Wait(0.5);
    QitianleModel::UpdateTaskProGress(Qitianle_TaskType::Merge, 1, 0);
    Wait(3);
    ReleaseReplies();
    Wait(0.5);
    EXPECT_EQ(MergesOfDay(1), 1);
    EXPECT_EQ(MergesOfDay(2), 0);
    // With the data loaded, a new merge must go to the second day.
    QitianleModel::UpdateTaskProGress(Qitianle_TaskType::Merge, 1, 0);
    Wait(0.5);
    EXPECT_EQ(MergesOfDay(2), 1);
}

TEST_F(EarlyDeeds, CreateTheNoticeBoardsThatWereDue) {
    Order("festival 2");
    HoldReplies(CmdProto::FestivalGetOpenData);
    SignOut();
    SignInAgain();
    for (int merge = 0; merge < 20; ++merge)
        ExchangeActivityModel::TryCreateExchangeActivityTask(TrophyBallPlaces::MiddleOfView());
    // Without the festival's data nothing may be created yet. The tasks appear after the release.
    EXPECT_TRUE(ExchangeActivityModel::dataDic().empty());
    ReleaseReplies();
    Wait(1);
    const std::size_t tasks = ExchangeActivityModel::dataDic().size();
    EXPECT_GT(tasks, 1u) << "each merge can bring one board";
    ExpectSameAfterRestart();

    // Delete a task while the data is being fetched. The task must not come back with the data.
    HoldReplies(CmdProto::FestivalGetEventData);
    Monthly::AgainRequestServerGameData();
    Wait(0.2);
    MapObject& board = *MapMgr::GetMapObjectEntityByID(ExchangeActivityModel::ExchangeActivityItem_ID);
    // The held reply was asked for before this deletion and can still list the task, so applying
    // it as it is would bring the task back.
    ExchangeActivityModel::DeleteExchangeActivityTask(board);
    ReleaseReplies();
    Wait(0.5);
    EXPECT_EQ(ExchangeActivityModel::dataDic().size(), tasks - 1);
    ExpectSameAfterRestart();
}

}  // namespace
