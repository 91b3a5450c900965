/*
 * Checks the island's rules by calling its models directly instead of pressing buttons. A single
 * test waits for the loaded data, then runs three groups in turn: prices, stamina and backpack;
 * glory and handbook; orders. The models keep static state, so a group finds what the one before
 * it has left behind. Tables of cases pair each input with the numbers expected for it, chosen
 * mainly at limits such as a full stamina bar or the highest glory level.
 */
#include <gtest/gtest.h>

#include "config/rows/island_rows.h"
#include "core/player/com_util.h"
#include "core/time/timer_mgr.h"
#include "engine/base/clock.h"
#include "features/island/ms_glory_model.h"
#include "features/island/ms_hand_book_model.h"
#include "features/island/ms_model.h"
#include "features/island/orders/ms_npc_data.h"
#include "island_game.h"
#include "protocol/messages.h"

using namespace std::chrono_literals;

class IslandRules : public IslandGame {};

namespace {

void ExpectPricesStaminaAndBackpack() {
    // The values sit on both sides of the steps: 30 seconds are still free while 30.5 cost a gem,
    // and 60 cost one while 61 cost two. An hour costs 21, far less than a gem for each minute.
    for (const auto& [seconds, gems] : {std::pair{0.f, 0}, {30, 0}, {30.5f, 1}, {60, 1}, {61, 2}, {3600, 21}})
        EXPECT_EQ(MSModel::TimeToGem(seconds), gems) << seconds;
    for (const auto& [stones, gems] : {std::pair{0, 0}, {1, 1}, {25, 3}, {1000, 100}})
        EXPECT_EQ(MSModel::LingShiToGem(stones), gems) << stones;

    // The numbers fit one point for each 180 seconds, up to 55. Saved 130 seconds ago, 10 is still
    // 10 but becomes 11 after another minute, at 190 seconds. After 370 seconds two points are
    // due, and the third is not yet there at 430. A count of 70 is above the limit and stays.
    const struct {
        int saved, secondsAgo, loaded, afterAMinute;
    } cases[] = {{10, 130, 10, 11}, {10, 370, 12, 12}, {54, 170, 54, 55}, {70, 0, 70, 70}};
    for (const auto& each : cases) {
        GameProto::Davidiv_ap_data data;
        data.set_ap(each.saved);
        if (each.secondsAgo > 0) data.set_start_restore_time(TimerMgr::MServerTimestampLong() - each.secondsAgo * 1000);
        MSModel::InitStrengthDataFromServer(data);
        EXPECT_EQ(MSModel::strengthCount, each.loaded);
        Game::Skip(1min);
        EXPECT_EQ(MSModel::strengthCount, each.afterAMinute);
        EXPECT_EQ(MSModel::strengthTimer.IsOpen(), each.afterAMinute < 55);
    }

    GameProto::Davidiv_ap_data data;
    data.set_ap(54);
    // The point is due at 180 seconds, half a second from here. The jump and the gift fall
    // together, so 54 must first become 55 and then 70. Adding the gift first would lift the count
    // past 55, where nothing is restored, and end at 69.
    data.set_start_restore_time(TimerMgr::MServerTimestampLong() - 179'500);
    MSModel::InitStrengthDataFromServer(data);
    ClockControl::Jump(0.5);
    ComUtil::ChangeDirectModificationData(DMDataID::MSStrenght, 15);
    EXPECT_EQ(MSModel::strengthCount, 70) << "a gift keeps the point that is due in the same frame";

    MSModel::ChangeBackPackMaterials(IslandGame::kSheaf, 3);
    const auto coverage = MSModel::CheckBackPackData({{IslandGame::kSheaf, 5}});
    EXPECT_FALSE(coverage.enough);
    EXPECT_EQ(coverage.missing.at(0).count, 2);
    // Takes five although three are there; the count must stop at 0 and not become -2.
    MSModel::DelBackPackData({{IslandGame::kSheaf, 5}});
    EXPECT_EQ(MSModel::GetBackPackMaterialsCount(IslandGame::kSheaf), 0);
}

void ExpectGloryAndHandbook() {
    std::vector<std::pair<int, int>> changes;
    // The listener holds a reference to a local variable, so the event has to be cleared before
    // this function returns.
    MSGloryModel::Event_LevelChange.Add([&changes](int from, int to) { changes.emplace_back(from, to); });
    const struct {
        // From level 1, 95 points pay for two levels and leave 5. At level 40 the surplus is
        // dropped, so the points end at 0.
        int level, gain, newLevel, exp;
    } gains[] = {{1, 29, 1, 29}, {1, 95, 3, 5}, {19, 1'000'000, 40, 0}, {40, 1'000'000, 40, 0}};
    for (const auto& each : gains) {
        MSGloryModel::SetGloryLevel(each.level);
        MSGloryModel::SetExp(0);
        MSGloryModel::AddExp(each.gain);
        EXPECT_EQ(std::pair(MSGloryModel::GloryLevel(), MSGloryModel::Exp()), std::pair(each.newLevel, each.exp));
    }
    // The gain of 29 reports nothing, while a gain at level 40 reports a change from 40 to 40.
    // SetGloryLevel adds no entries of its own.
    EXPECT_EQ(changes, (std::vector<std::pair<int, int>>{{1, 3}, {19, 40}, {40, 40}}));
    MSGloryModel::Event_LevelChange.Clear();

    for (const auto& [claimedUpTo, due] : {std::pair{0u, 36}, {3, 36}, {10, 30}, {4'000'000'000, 0}}) {
        GameProto::Davidiv_glory_data glory;
        glory.set_normal_index(claimedUpTo);
        MSGloryModel::LoadGameDataFromServer(&glory);
        EXPECT_EQ(MSGloryModel::GetRedCountPoint(), due) << claimedUpTo;
    }
    MSGloryModel::LoadGameDataFromServer(nullptr);
    EXPECT_EQ(MSGloryModel::GetShowSpeciaLReward(6)->renownData->id, 10);
    EXPECT_FALSE(MSGloryModel::GetShowSpeciaLReward(2));

    using Ids = std::vector<int>;
    EXPECT_EQ(MSHandBookModel::GetEndListID(93201), std::pair(Ids{93202, 93309}, Ids{932, 933}));
    EXPECT_EQ(MSHandBookModel::GetTagertPostion(95402), std::pair(MSHandBookEnum::Plant, 1));
    EXPECT_EQ(MSHandBookModel::GetTagertPostion(12345), std::pair(MSHandBookEnum::Box, 0));
    EXPECT_TRUE(MSHandBookModel::GetHandBookUnLockState(12345));
}

/// Lets an order expire while the player is away. The wait for the next one begins then, not at the player's return.
void ExpectNextOrderAfterAbsence() {
    constexpr int kTimedOrder = 4;
    // Ten seconds after the order ran out the slot still waits for the next one; after an hour the
    // wait is already over.
    for (const auto& [secondsAgo, isWaiting] : {std::pair(10, true), {3600, false}}) {
        GameProto::Role_item role;
        role.set_id(IslandGame::kIslander);
        GameProto::Order_item& order = *role.add_list();
        order.set_id(kTimedOrder);
        order.set_expire_time(TimerMgr::MServerTimestampLong() - secondsAgo * 1000);
        MSNpcData islander;
        islander.npcType = IslandGame::kIslander / 100;
        islander.SetNpcDataFromServer(role);
        NPCOrderData& slot = *islander.orderList.at(0);
        slot.OpenTimer(order.expire_time());
        Game::Wait(1);
        EXPECT_EQ(slot.State() == OrderState::RefreshOrder, isWaiting) << secondsAgo;
        slot.orderForm.StopTiming();
    }
}

}  // namespace

TEST_F(IslandRules, HoldForPricesStaminaGloryHandbookAndOrders) {
    // The checks write straight into the models, so they start only once the loaded data is in
    // place.
    WaitFor("the island's data", [] { return MSModel::Initialized; });
    ExpectPricesStaminaAndBackpack();
    ExpectGloryAndHandbook();
    ExpectNextOrderAfterAbsence();
}
