/*
 * Plays an islander's orders from the first delivery until rewards that found no room can be
 * taken. Every test enters the island and makes the welcoming merge first, since the order slots
 * belong to the islander who appears then. From there the tests press buttons by name or call the
 * models directly, and compare what is shown with the models' numbers. Pieces and stock are
 * prepared before entering, waits are shortened by skipping time, and each test ends by comparing
 * the island across a restart or by an agreement check.
 */
#include "config/rows/island_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/base/format.h"
#include "features/island/areas/ms_map_unlock_slider.h"
#include "features/island/ms_model.h"
#include "features/island/ms_npc_model.h"
#include "features/island/pieces/reward_icon_item.h"
#include "game/relay.h"
#include "game/shown_look.h"
#include "island_game.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "protocol/messages.h"
#include "server/features/island/island.h"
#include "server/game_server.h"
#include "ui/rewards/get_object_ui_ctrl.h"
#include "ui/widgets/qel_slider.h"
#include "ui/windows/common_object_mgr.h"

using namespace std::chrono_literals;

// The helpers keep no state of their own. They look up the models and the board at each call, so
// they can be used again after a restart.
class IslandOrders : public IslandGame {
protected:
    // kHerbalist is the islander's key in MSNpcModel, whereas kSeed and kChest are ids of pieces
    // on the board. The islander's own piece is counted as kIslander, and as kIslander + 1 after
    // the first delivery.
    static constexpr int kHerbalist = 927, kSeed = 95301, kChest = 97101;

    // The merge brings up the window for the new islander, which has to be confirmed before a test
    // goes on. Herbalist() and FirstSlot() are used only after this step.
    static void WelcomeIslander() {
        Merge({6, 5}, {5, 6});
        WaitForWindow("MSNewNpcAppearUI");
        Press("okButton");
    }
    static MSNpcData& Herbalist() { return *MSNpcModel::GetPlayerData(kHerbalist); }
    // Nothing is checked here, so the islander must have arrived and own at least one slot. A slot
    // outlives its order: while it waits for the next one, its id is 0.
    static NPCOrderData& FirstSlot() { return *Herbalist().orderList.at(0); }
    /// Turns the order into a timed one that expires after this many seconds.
    static void ExpireAfter(int seconds, NPCOrderData& slot) {
        slot.data = TableDataMgr::GetSingleOrderData(4);
        // The server clock counts in milliseconds, so 30 seconds add 30 * 1000 = 30000. With 0 the
        // order runs out at once.
        slot.OpenTimer(TimerMgr::MServerTimestampLong() + seconds * 1000);
    }
    /// Removes what stands on these cells, as the spade does.
    static void Clear(std::span<const Point> cells) {
        // All cells go into one event, which is prepared once, gets one entry per cell and is sent
        // at the end.
        MSModel::Update_Deleteobject_Event_ReadyData();
        for (const Point cell : cells) {
            // Recorded before the removal, because At(cell) needs the object to be still standing
            // there.
            MSModel::Update_Deleteobject_Event_Add(At(cell));
            MapMgr::RemoveMapObjectEntity(At(cell));
        }
        MSModel::Update_Deleteobject_Event_Send();
    }
    static int Gems() { return PlayerModel::Data().CurrentGem(); }

    // The view turns to the sign, while the lock is read from the cell; the two may differ, as in
    // ({6, 11}, {6, 10}). If the cell is already open, the first check ends only this helper and
    // the calling test goes on.
    static void OpenArea(Point sign, Point cell) {
        ASSERT_NE(MapMgr::GetMapGridData(cell)->sealLockId, 0);
        const Vec3 place = MapMgr::GetWorldPosByPoint(sign);
        LookAt(place, place + Vec3(0, 3));
        Press("unlockButton");
        Wait(4);
        EXPECT_EQ(MapMgr::GetMapGridData(cell)->sealLockId, 0);
    }
};

TEST_F(IslandOrders, ADeliveryRaisesTheIslanderWhoOpensTheNextArea) {
    // These four sheaves are the whole stock for two deliveries: the first takes its share, and
    // the second must bring the backpack to 0.
    for (const Point cell : {Point(7, 6), Point(7, 7), Point(8, 6), Point(8, 7)}) Put(kSheaf, cell);
    Enter();
    WelcomeIslander();
    const auto isTicked = [] { return IsShown("orderBubble/completeImage"); };
    EXPECT_FALSE(isTicked());
    Touch(Usable(kSheaf));
    EXPECT_EQ(CountOf(kSheaf), 0) << "one tap collects all";
    EXPECT_TRUE(isTicked()) << "the islander shows that the order can be delivered";
    EXPECT_EQ(PictureOf(Find("orderBubble/orderIconImage")), TextOf(kSheaf));
    Picture("island_order_bubble");
    OpenArea({10, 6}, {10, 6});
    const SceneObject& nextSign = MapMgr::msmapUnlockCacheDict().at(101).slider->Object();
    EXPECT_THAT(Texts(nextSign), testing::ElementsAre("药童小荷:2级", "1/2"));
    EXPECT_EQ(Find(nextSign, "slider").Get<QelSlider>()->Value(), 0.5f);

    const int gems = Gems(), stones = PlayerModel::Data().LingShi();
    // What a single delivery must leave: with 4 sheaves and an order for 1, say, that is 3. The
    // button is pressed twice below, and a second booking would end beneath this number.
    const int left = MSModel::GetBackPackMaterialsCount(kSheaf) - FirstSlot().needList.at(0).count;
    const Vec3 head = Usable(kIslander).TipMountPosition();
    OpenChat();
    LookAt(head, head + Vec3(-8, 2));  // moves the view so that the chat does not cover the islander
    Press("orderBubble");
    EXPECT_FALSE(IsOpen("ChatUI")) << "the chat would cover the orders";
    WaitForWindow("MSOrderUI");
    Press("playerListBtn");
    Picture("island_islanders");
    PressText("匠人阿木");
    Picture("island_islander_missing");
    Press("orderMaterialsListBtn");
    Picture("island_backpack");
    Row(0, "orderMaterialsListComponent");
    EXPECT_THAT(Texts(Find("orderMaterialsListComponent")), testing::ElementsAre("x4")) << "only what the player has";
    Press("orderListBtn");
    Picture("island_orders");
    EXPECT_TRUE(IsShown("priorityOrderTransform")) << "this islander opens the next area";
    EXPECT_EQ(Text("costCell"), Format("4/{0}", FirstSlot().needList.at(0).count));
    EXPECT_THAT(Texts(Row(0)), testing::IsSupersetOf({"药童小荷 1级", "x1", "x5", "x20"})) << "the rewards";
    PressTwice("completeButton");
    WaitForWindow("RoleLevelUpUI");
    Press("okButton");
    EXPECT_EQ(MSModel::GetBackPackMaterialsCount(kSheaf), left);
    EXPECT_EQ(Gems(), gems);
    EXPECT_GT(PlayerModel::Data().LingShi(), stones);
    EXPECT_EQ(CountOf(kIslander + 1), 1);
    EXPECT_EQ(Herbalist().orderList.size(), 2);
    // Whether the remaining sheaves cover the next order depends on that order, so the tick is
    // compared with the model and not with a fixed value.
    EXPECT_EQ(isTicked(), MSNpcModel::OrderCanFinish(*Herbalist().GetShowOrder())) << "the bubble shows the next order";

    Press("orderButton");  // the orders have closed before the new level was shown
    EXPECT_THAT(Texts(Row(0)), testing::Contains("药童小荷 2级"));
    const auto experienceIn = [](const SceneObject& bar) { return bar.Get<QelSlider>()->Value(); };
    EXPECT_FLOAT_EQ(experienceIn(Find(Row(0), "expSlider")), Herbalist().ExpShare());
    Press("completeButton");
    Wait(3);
    EXPECT_EQ(MSModel::GetBackPackMaterialsCount(kSheaf), 0);
    EXPECT_FALSE(IsShown("completeButton")) << "both orders have been delivered";
    EXPECT_FALSE(IsShown("orderBubble"));
    Press("addSpeedButton");
    // The balance in gems dates from before both deliveries, so the press must have cost more than
    // anything gained since.
    EXPECT_LT(Gems(), gems);
    EXPECT_NE(FirstSlot().id, 0);
    EXPECT_TRUE(IsShown("completeButton")) << "the new order has replaced the wait";
    EXPECT_TRUE(IsShown("orderBubble"));
    Press("playerListBtn");
    EXPECT_EQ(Text("playerLevelText"), "2级");
    EXPECT_EQ(Text("playerLevelprogressText"), "20/40");
    EXPECT_FLOAT_EQ(experienceIn(Find("expslider")), 0.5f);
    Press("closeButton");

    // The timer ends immediately, which empties the slot and hides the bubble. The skip of 61
    // seconds then covers the wait for the next order.
    ExpireAfter(0, FirstSlot());
    Wait(1);
    EXPECT_FALSE(IsShown("orderBubble"));
    Skip(61s);
    EXPECT_TRUE(IsShown("orderBubble")) << "the next orders have come";
    OpenArea({6, 11}, {6, 10});
    ExpectSameIslandAfterRestart();
}

TEST_F(IslandOrders, StaminaFromADeliveryCountsFromThatMoment) {
    Enter();
    WelcomeIslander();
    GameProto::Davidiv_ap_data almostFull;
    almostFull.set_ap(MSModel::StrengthUpperLimit() - 1);
    // 178 seconds of the current recovery have already passed. The three-second wait below brings
    // this to about 181, just past the moment when the point is due.
    almostFull.set_start_restore_time(TimerMgr::MServerTimestampLong() - 178'000);
    MSModel::InitStrengthDataFromServer(almostFull);
    // The server gets the same stamina as the client. Otherwise the two would count from different
    // values and the final agreement check would fail for that reason alone.
    Server().Visit(
        [&](Server::Call& call) { *Server::Island(call).data.mutable_player_data()->mutable_ap_data() = almostFull; });
    TheRelay().Stall();
    MSNpcModel::CostGemCompleteOrder(FirstSlot());
    Wait(3);  // until the next point would have been due
    TheRelay().Release();
    // From limit - 1 to limit + 14 is a gain of 15 in all. One more point, added because the
    // delivery was counted only after the wait, would give limit + 15.
    EXPECT_EQ(MSModel::strengthCount, MSModel::StrengthUpperLimit() + 14);
    ExpectIslandAgreement();
}

TEST_F(IslandOrders, GemsReplaceMissingFruitAndAFullBoardLosesNoReward) {
    Enter();
    WelcomeIslander();
    CatchUp();
    const auto& cells = MapMgr::MapGrids();
    // Collected after the welcoming merge, so that the cells it leaves free are included. The
    // order matters below: index 0 gets the chest, index 1 is cleared first, and the others follow
    // later.
    std::vector<Point> freeCells;
    for (int y = 0; y < cells.Height(); ++y) {
        for (int x = 0; x < cells.Width(); ++x) {
            const MapGrid& cell = *cells[Point(x, y)];
            if (cell.Vegetation() && cell.sealLockId == 0 && !cell.Entity()) freeCells.emplace_back(x, y);
        }
    }
    Leave();
    // With the chest and the brambles no listed cell stays free, which forces later rewards to
    // wait.
    for (const Point cell : freeCells) Put(cell == freeCells.front() ? kChest : kBramble, cell);
    Server().Visit(
        [](Server::Call& call) { (*Server::Island(call).data.mutable_warehouse()->mutable_warehouse())[kSheaf] = 1; });
    Enter();

    // This is a copy, so lowering the count leaves the order itself alone. One sheaf is in the
    // warehouse: an order for 2 would be short of 1.
    std::vector<Article> missing = FirstSlot().needList;
    --missing.at(0).count;
    // The balance expected after paying, not the present one. With 100 gems and a price of 10 it
    // is 90, and the button's text is checked as 100 - 90 = 10 before the purchase.
    const int gems = Gems() - MSNpcModel::GetCostGemCount(missing);
    Press("orderButton");
    Press("completeButton");
    WaitForWindow("MSResourceNotEnoughUI");
    Picture("island_order_shortfall");
    EXPECT_EQ(Text("missingCell"), TextOf(missing[0].count));
    EXPECT_EQ(Text("orderCostGemReplaceButton"), TextOf(Gems() - gems));
    Press("orderCostGemReplaceButton");
    WaitForWindow("RoleLevelUpUI");
    Press("okButton");
    EXPECT_EQ(Gems(), gems);
    EXPECT_EQ(MSModel::GetBackPackMaterialsCount(kSheaf), 0) << "the gems have paid only for the missing fruit";
    ASSERT_EQ(CountOf(kIslander + 1), 1);
    ASSERT_TRUE(IslandPiece::Of(*Herbalist().npcMapObject()).HasStore());
    EXPECT_EQ(IslandPiece::Of(*Herbalist().npcMapObject()).StoreDataList()[0].id, kSeed);
    EXPECT_TRUE(Herbalist().npcMapObject()->Object().GetBelow<RewardIconItem>())
        << "the reward waits over the islander";

    Press("orderButton");
    EXPECT_TRUE(IsShown("orderTimeText"));
    EXPECT_TRUE(IsShown("addSpeedButton"));
    // This skip and the next add up to 61 seconds. After 35 of them the wait is in its free last
    // part, and after all 61 the next order must be there.
    Skip(35s);
    EXPECT_TRUE(IsShown("freeAddSpeedButton")) << "the last half minute can be skipped for nothing";
    Skip(26s);
    ASSERT_NE(FirstSlot().id, 0);
    EXPECT_FALSE(IsShown("orderTimeText")) << "the open window shows the next order";
    ExpireAfter(30, FirstSlot());
    // ExpireAfter changes only the slot, so the event is raised by hand before the open window is
    // read.
    MSNpcModel::Event_RefreshTimeOver();
    EXPECT_THAT(Text("timeLimitTimeText"), testing::StartsWith("00:3"));
    Skip(31s);
    EXPECT_EQ(FirstSlot().State(), OrderState::RefreshOrder);
    EXPECT_TRUE(IsShown("orderTimeText")) << "the expired order has left the open window";
    Press("MSOrderUI/closeButton");

    Press("shopButton");
    Press("materialsShopBtn");
    Press(Row(0), "freeButton");
    Press(CommonObjectMgr::GetObjectCtrl()->Object(), "confirmButton");
    Press("MSShopUI/closeButton");
    ASSERT_EQ(CountOf(IslandPiece::kLootBall), 1) << "the goods find no cell";
    ExpectSameIslandAfterRestart();
    Skip(61s);
    EXPECT_NE(FirstSlot().id, 0) << "the next order comes after a restart, too";

    // The goods in the ball and a chest's treasure wait, too.
    const MapObject& ball = *TrophyBallMgr::allTrophyBallList().at(0);
    Touch(ball);
    EXPECT_EQ(Tip(), L10NMgr::GetText(22900011)) << "no room for the ball's content";
    const MapObject& chest = At(freeCells.front());
    Touch(chest);
    Press("openButton");
    EXPECT_EQ(Tip(), L10NMgr::GetText(33300013)) << "no free cell";
    // Frees exactly one cell, the one at index 1. The treasure needs more, so a part fills this
    // cell and the rest stays in the chest's store.
    Clear(std::span(freeCells).subspan(1, 1));
    Touch(chest);
    Press("openButton");
    Wait(1);
    ASSERT_TRUE(IslandPiece::Of(chest).HasStore());
    EXPECT_EQ(PictureOf(Find(chest.Object(), "rewardImage")), TextOf(IslandPiece::Of(chest).StoreDataList().at(0).id));
    EXPECT_EQ(MapMgr::GetEmptyPlotCount(), 0);
    // Starts at index 2, because index 0 holds the chest and index 1 now holds a piece of its
    // treasure.
    Clear(std::span(freeCells).subspan(2));
    Touch(chest);
    EXPECT_EQ(CountOf(kChest), 0);
    const int seedsBefore = CountOf(kSeed);
    Touch(ball);
    EXPECT_EQ(CountOf(kSeed), seedsBefore + 3);
    EXPECT_TRUE(TrophyBallMgr::allTrophyBallList().empty());

    const MapObject& islander = *Herbalist().npcMapObject();
    // Both numbers are read before the tap, since the tap empties the store.
    const int seeds = CountOf(kSeed), owed = IslandPiece::Of(islander).StoreDataList()[0].count;
    Touch(islander);
    EXPECT_EQ(CountOf(kSeed), seeds + owed) << "a tap on the islander brings the reward once there is room";
    EXPECT_FALSE(IslandPiece::Of(islander).HasStore());
    EXPECT_TRUE(IsShown("orderBubble"));

    ExpectIslandAgreement();
}
