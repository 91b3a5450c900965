/*
 * Makes the client count something, disturbs the connection or the game at a chosen moment, and
 * checks that the count is neither lost nor doubled. The table `kCounters` pairs a way to earn one
 * unit with a way to read the total, so most tests run the same steps for several features. They
 * read the total first, earn under the disturbance, let both sides catch up, and compare with a
 * sum worked out by hand. Other tests cover gains from two sources, records prepared by hand, and
 * a killed process.
 */
#include "config/dm_data_id.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/player/unanswered/own_deed.h"
#include "engine/device/preferences.h"
#include "features/activities/activity_task_data.h"
#include "features/activities/activity_task_ui_model.h"
#include "features/activities/qitianle_model.h"
#include "features/activities/seven_days/qitianle_records.h"
#include "features/chapters/unanswered_start.h"
#include "features/player/backpack_model.h"
#include "game/game.h"
#include "map/merge/trophy_ball_mgr.h"
#include "net/unanswered/unanswered.h"
#include "protocol/messages.h"
#include "server/game_server.h"

namespace {

/// Something that the client counts and reports to the server by a request.
struct Counter {
    std::string name;
    int cmd;
    void (*earn)();
    int (*count)();
};

// The first is the material that is counted, the second is passed along as the object from which
// it was gained.
constexpr int kMaterial = static_cast<int>(DMDataID::EvolutionaryMaterial), kSprout = 20102;

int MergesOfFirstDay() {
    return QitianleModel::GetTaskListByDay(1).at(1).curCount;
}

// Returns -1 if no activity is a prize pool of the merge type. `ASSERT_GE` in the first test stops
// there, instead of comparing sums that start from a missing record.
int MergesInPool() {
    for (const auto& activity : ActivityTaskUIModel::allActivityData) {
        const GameProto::Activity_base_data& record = activity->Data();
        const bool isPool = record.activity_type() == GameProto::ACTIVITY_PRIZE_POOL;
        if (isPool && record.prize_pool_data().type() == GameProto::ACTIVITY_PRIZE_POOL_MERGE_ID)
            return static_cast<int>(record.count());
    }
    return -1;
}

// The tests rely on each `earn` raising its own `count` by exactly 1. An entry that adds 2 would
// break sums such as `before + 5`.
const Counter kCounters[] = {
    {"special items", CmdProto::UpdateSpecialItem,
     [] { BackpackModel::BackPackAddNoCheck(kMaterial, 1, {}, kSprout, true); },
     [] { return BackpackModel::GetCount(kMaterial); }},
    {"seven days", CmdProto::FestivalUpdateTaskActivityProgress,
     [] { QitianleModel::UpdateTaskProGress(Qitianle_TaskType::Merge, 1, 0); }, &MergesOfFirstDay},
    {"prize pool", CmdProto::ActivityCmdUpdateActivityInfo, [] { ActivityTaskUIModel::CheckMergeOutput(kSprout, 1); },
     &MergesInPool},
};

class Earned : public VeteranGame {};

TEST_F(Earned, CountsStayEvenIfTheirRequestsOrRepliesAreLost) {
    for (const Counter& each : kCounters) {
        SCOPED_TRACE(each.name);
        const int before = each.count();
        ASSERT_GE(before, 0);

        // Only the replies are held, so the server counts both gains while the client never hears
        // of it. If the client reports them again after `Reconnect`, they must not count twice:
        // the total is `before + 2`, not `before + 4`.
        HoldReplies(each.cmd);
        each.earn();
        each.earn();
        CatchUp();
        LoseReplies();
        Reconnect();
        CatchUp();
        EXPECT_EQ(each.count(), before + 2) << "the server has counted it";

        // Here the line is cut at the request itself. The expected 4 is made up of the 2 gains
        // above and the 2 new ones.
        CutAtNext(each.cmd);
        each.earn();
        each.earn();
        Reconnect();
        CatchUp();
        EXPECT_EQ(each.count(), before + 4) << "the server has not received the request";

        CutAtNext(each.cmd);
        each.earn();
        Restart();
        CatchUp();
        EXPECT_EQ(each.count(), before + 5) << "the game was closed before the reply";
    }
    ExpectSameAfterRestart();
}

TEST_F(Earned, CountsAreDroppedWithTheirReportsIfAnotherDeviceContinues) {
    for (const Counter& each : kCounters) {
        SCOPED_TRACE(each.name);
        const int before = each.count();
        CutAtNext(each.cmd);
        {
            // The inner block ends the life of `merged` right after the gain, before the other
            // device takes over.
            const OwnDeed merged;
            each.earn();
        }
        Server().Control("other-device");
        Reconnect();
        CatchUp();
        // The gain was visible only on this device, so the total falls back to `before` once the
        // other device has continued.
        EXPECT_EQ(each.count(), before);
    }
    ExpectSameAfterRestart();
}

TEST_F(Earned, GainsOfOneMaterialFromTwoSourcesAreCountedSeparately) {
    const auto held = [] { return BackpackModel::GetCount(kMaterial); };
    const int before = held();
    // `heard` is the number of gains made before the cut is armed. With 1, the first gain is sent
    // normally and the cut meets the next request, which here is the one for 2 pieces.
    for (const int heard : {0, 1, 2}) {
        SCOPED_TRACE(heard);
        const int first = held();
        HoldReplies(CmdProto::UpdateSpecialItem);
        for (int gain = 0; gain < 3; ++gain) {
            if (gain == heard) CutAtNext(CmdProto::UpdateSpecialItem);
            if (gain == 1) {
                BackpackModel::BackPackArticleAdd(kMaterial, 2, {}, kSprout, true);
            } else {
                BackpackModel::BackPackAddNoCheck(kMaterial, 1, {}, kSprout, true);
            }
            CatchUp();
        }
        Restart();
        CatchUp();
        // Each round gains 1 + 2 + 1 = 4, wherever the cut falls. Three rounds make the 12
        // expected at the end.
        EXPECT_EQ(held(), first + 4);
    }
    EXPECT_EQ(held(), before + 3 * 4);
    ExpectSameAfterRestart();
}

TEST_F(Earned, RecordsOfEarlierVersionsAreSettled) {
    constexpr int kMap = 20001, kFlower = 10103;
    const PlayerData& player = PlayerModel::Data();
    const int gem = static_cast<int>(DMDataID::Gem);
    // Level 2 is named only in this list of paid levels, and level 1 only in the start record
    // below. Level 3 is in neither, so it must stay unpaid.
    Preferences::SetText("UnansweredStarts" + std::to_string(player.UserID()),
                         R"({"level":0,"energy":0,"nextPoint":0,"paid":[2]})");
    UnansweredRecords::Keep("UnansweredStart", Format(R"({"level":1,"energy":{0},"nextPoint":0,"price":5,"second":0})",
                                                      player.CurrentAP() + 3));
    UnansweredRecords::Keep("UnansweredPurchase",
                            Format(R"({"price":{"currency":{0},"amount":15,"isTaken":false},"item":{1},"map":{2},)"
                                   R"("currency":0,"left":0})",
                                   gem, kFlower, kMap));
    UnansweredRecords::Keep("Purse", TextOf(player.CurrentGem()), -gem);
    // The -15 matches the amount of 15 in the purchase record.
    Order("give 3 -15");
    Restart();
    EXPECT_TRUE(UnansweredStart::IsPaid(1));
    EXPECT_TRUE(UnansweredStart::IsPaid(2));
    EXPECT_FALSE(UnansweredStart::IsPaid(3));
    EXPECT_EQ(TrophyBallMgr::ChapterEmptyBallDic()[kMap].size(), 1u);
    // A second restart shows that the purchase is settled only once: the map still holds one ball,
    // not two.
    Restart();
    EXPECT_EQ(TrophyBallMgr::ChapterEmptyBallDic()[kMap].size(), 1u);
}

// Runs in two processes. The first notes the expected totals and ends in `Kill`; the second enters
// the branch below and compares its own totals with that note.
TEST_F(Earned, CountsStayAfterAKill) {
    const auto counts = [](int more) {
        std::string text;
        for (const Counter& each : kCounters) text += Format("{0}: {1}, ", each.name, each.count() + more);
        return text;
    };
    if (IsAfterKill()) {
        CatchUp();
        EXPECT_EQ(counts(0), NoteBeforeKill());
        return;
    }
    // Must be taken before the gains below, because it adds them in advance: a count of 7 is noted
    // as 9.
    const std::string expected = counts(2);
    Server().Control("deaf 1");
    for (const Counter& each : kCounters) {
        each.earn();
        each.earn();
    }
    Kill(expected);
}

}  // namespace
