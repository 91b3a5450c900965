/*
 * Checks what the island's shop, handbook, glory levels and paid offers give the player, and that
 * each gain is booked once. Most steps go through the windows, while some call the models directly
 * to reach cases that the buttons do not allow. Server state and glory levels are set before
 * entering, so that the client loads them on arrival. Balances are noted before a purchase and
 * compared afterwards, which makes the order of the steps within a test important. Restarts, a cut
 * connection and agreement checks then show whether client and server kept the same result.
 */
#include "config/rows/island_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/com_util.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/input/simulate.h"
#include "features/activities/activity_task_data.h"
#include "features/activities/activity_task_ui_model.h"
#include "features/island/ms_glory_model.h"
#include "features/island/ms_hand_book_model.h"
#include "features/island/ms_model.h"
#include "features/island/ms_shop_ui_model.h"
#include "features/island/shop/ms_shop_ui_ctrl.h"
#include "game/music.h"
#include "game/shown_look.h"
#include "island_game.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "server/features/island/island.h"
#include "server/game_server.h"
#include "ui/rewards/get_object_ui_ctrl.h"
#include "ui/widgets/countdown_label.h"
#include "ui/widgets/qel_slider.h"
#include "ui/windows/common_object_mgr.h"
#include "ui/windows/ui_mgr.h"

// Gems() and Stones() read the balance at each call, so a test that needs an earlier balance must
// keep it in a variable.
class IslandRewards : public IslandGame {
protected:
    static int Gems() { return PlayerModel::Data().CurrentGem(); }
    static int Stones() { return PlayerModel::Data().LingShi(); }
    // Goods are shown in a shared window, which has to be confirmed before the next button can be
    // expected to work.
    static void TakeGoods() { Press(CommonObjectMgr::GetObjectCtrl()->Object(), "confirmButton"); }
    // A purchase takes two steps: the card's button opens the detail window, and only the button
    // there buys. One test stops between the two to change the offers.
    static void Choose(int card) {
        Press(Row(card), "sellButton");
        Press("MapObjectMsgUI/buyButton");
    }
    // A payment may bring up this window, but need not. The wait gives it time to appear, and
    // without it the call changes nothing, so it can follow any payment.
    static void CloseVipLevel() {
        Wait(2);
        if (IsOpen("VIPLevelUpUI")) UIMgr::HideUI("VIPLevelUpUI");
    }
};

TEST_F(IslandRewards, FinishedBuildingsDisappearFromTheShop) {
    constexpr int kTopOfBamboo = 93103, kTopOfStone = 93202, kMoonstone = 93306, kMoonPalace = 93309;
    // The schedule is followed before each reading, so that the list reflects the pieces now on
    // the board.
    const auto goods = [] {
        MSShopUIModel::FollowSchedule(MountainsShopTag::BuildingMaterials);
        std::vector<int> ids;
        for (const auto& entry : MSShopUIModel::EntriesOf(MountainsShopTag::BuildingMaterials))
            ids.push_back(entry->GoodsId());
        return ids;
    };
    Put(kTopOfBamboo, {7, 6});
    Put(kTopOfStone, {4, 4});
    Enter();
    // Bamboo and stone have reached their top pieces and are no longer offered, which leaves the
    // moonstone alone.
    EXPECT_THAT(goods(), testing::ElementsAre(kMoonstone));
    EXPECT_FALSE(MSShopUIModel::CheckBuildShopDataFullStar());
    MapObject& palace = *MapMgr::AddMapObjectOnGrid(Point(8, 6), kMoonPalace);
    // Having the palace is not enough. The check turns true only when the palace has its top star
    // as well.
    EXPECT_FALSE(MSShopUIModel::CheckBuildShopDataFullStar());
    IslandPiece::Of(palace).InitUpGradeData(MSModel::kTopMiracleStar, 0);
    EXPECT_TRUE(MSShopUIModel::CheckBuildShopDataFullStar());
}

TEST_F(IslandRewards, ShopHandbookAndSpadeAreBooked) {
    // Level 4 is one short of the level 5 that the shop's fourth card demands, so that card stays
    // locked throughout.
    Order("island-glory 4");
    Put(kHut, {7, 6});
    Put(kBramble, {8, 6});
    Server().Visit([](Server::Call& call) {
        auto& stamina = *Server::Island(call).data.mutable_player_data()->mutable_ap_data();
        // One point is too little for the bramble, and the window must name exactly 1 as missing.
        // Recovery starts now, which makes the first countdown begin just under three minutes.
        stamina.set_ap(1);
        stamina.set_start_restore_time(TimerMgr::MServerTimestampLong());
    });
    Enter();
    const int stamina = MSModel::strengthCount, gems = Gems();
    EXPECT_TRUE(IsShown("shopRedDot"));
    EXPECT_THAT(Text("strengthTimeBarText"), testing::StartsWith("2分5")) << "when the next stamina comes";
    Touch(At({8, 6}));
    Press(At({8, 6}).Object(), "button");
    EXPECT_EQ(Text("costDesText"), "1") << "the missing stamina";
    EXPECT_NE(Text("MSResourceNotEnoughUI/desText"), "");
    EXPECT_EQ(Text("foxBarText"), "2/2") << "no fox works without stamina";
    Press("gotoShopButton");
    EXPECT_FALSE(IsOpen("MSResourceNotEnoughUI"));
    EXPECT_TRUE(IsShown("freeRedDotTransform"));
    Press(Row(0), "freeButton");
    TakeGoods();
    EXPECT_TRUE(IsShown("sellOutTransform"));
    EXPECT_FALSE(CanPress("freeButton"));
    // These calls go past the disabled buttons, so the model itself has to refuse them. Only the
    // 10 points from the free goods may have been added.
    MSShopUIModel::BuyMSShopData(MSShopUIModel::Find(101));
    MSShopUIModel::BuyMSShopData(MSShopUIModel::Find(104));
    EXPECT_EQ(MSModel::strengthCount, stamina + 10) << "one entry is sold out, the other one locked";

    EXPECT_THAT(Texts(Row(1)), testing::IsSupersetOf({"x20", "50", "还剩2次"}));
    // Row 2 is paid in gems and serves as the sample of a payable price. The stones equal the
    // price of 50, so the same colour here shows that an exact amount is enough.
    EXPECT_EQ(ColourOf(Find(Row(1), "priceText")), ColourOf(Find(Row(2), "priceText"))) << "exactly enough stones";
    Choose(1);
    TakeGoods();
    EXPECT_THAT(Texts(Row(1)), testing::Contains("还剩1次"));
    const auto colourForGems = [] { return ColourOf(Find(Row(2), "priceText")); };
    // Kept as the reference for the following checks, while the gems are still there.
    const Color payable = colourForGems();
    EXPECT_NE(ColourOf(Find(Row(1), "priceText")), payable) << "too expensive";
    // Takes away all gems to make the price unpayable. The tabs are changed and changed back
    // before the colour is read.
    PlayerModel::ChangePlayerData(PlayerDataType::CurrentGem, -gems);
    for (const char* tab : {"otherShopBtn", "strengthShopBtn"}) Press(tab);
    EXPECT_NE(colourForGems(), payable);
    PlayerModel::ChangePlayerData(PlayerDataType::CurrentGem, gems);
    // This time no tab is changed in between, so the open list has to update its colour by itself.
    EXPECT_EQ(colourForGems(), payable) << "paid gems arrive while the shop is open";
    EXPECT_THAT(Texts(Row(3)), testing::IsSupersetOf({"未解锁", "荣耀5级可购买"}));
    Press(Row(1), "sellButton");
    // Remove all offers while one is open, as when the shop's period ends.
    const auto cards = std::exchange(MSShopUIModel::addDataDic(), {});
    Press("MapObjectMsgUI/buyButton");
    EXPECT_EQ(Tip(), L10NMgr::GetText(93700000));
    MSShopUIModel::addDataDic() = cards;
    // The first purchase used up all 50 stones. The next one therefore lacks its whole price, for
    // which the window asks 5 gems.
    ASSERT_EQ(Stones(), 0);
    Choose(1);
    EXPECT_EQ(Text("costGemReplaceButton"), "5");
    Press("costGemReplaceButton");
    TakeGoods();
    Picture("island_shop");
    EXPECT_EQ(Gems(), gems - 5);
    EXPECT_EQ(Text("MSShopUI/gemBar/text"), TextOf(Gems()));
    EXPECT_EQ(Text("MSShopUI/spiritStoneBar/text"), "0");
    // The sum of three gains: 10 from the free goods and 20 from each of the two purchases of row
    // 1, so 10 + 20 + 20 = 50.
    EXPECT_EQ(MSModel::strengthCount, stamina + 50);

    Press("otherShopBtn");
    Picture("island_shop_other");
    Press("purchaseShopBtn");
    Picture("island_shop_gems");
    // The dot of a tab goes out with its own free goods. The one on the main screen stays until
    // those of the materials tab have been taken, too.
    EXPECT_FALSE(IsShown("strengthShopBtn/tabDot"));
    EXPECT_TRUE(IsShown("materialsShopBtn/tabDot"));
    Press("materialsShopBtn");
    const int seeds = CountOf(95301);
    Press(Row(0), "freeButton");
    TakeGoods();
    EXPECT_EQ(CountOf(95301), seeds + 3);
    Press("MSShopUI/closeButton");
    EXPECT_FALSE(IsShown("shopRedDot"));
    EXPECT_EQ(Text("strengthBarText"), Format("{0}/{1}", MSModel::strengthCount, MSModel::StrengthUpperLimit()));
    EXPECT_EQ(IsShown("strengthTimeBarText"), MSModel::strengthCount < MSModel::StrengthUpperLimit());
    EXPECT_EQ(Text("MSUI/gemBar/text"), TextOf(Gems()));

    Touch(At({7, 6}));
    Picture("island_detail");
    EXPECT_THAT(Texts(Find("mapObjectDetail")), testing::IsSupersetOf({"竹亭", "Lv.1"}));
    // The same button folds the sheet and unfolds it, so the content is expected to be hidden
    // first and shown after the second press.
    for (const bool isOpen : {false, true}) {
        Press("mapObjectDetail/backButton");
        Wait(0.6);
        EXPECT_EQ(IsShown("mapObjectDetail/content"), isOpen) << "the sheet folds away and back";
    }
    Press("mapObjectDetail/handbookButton");
    // Noted before the gift is opened, because the later checks expect exactly one less.
    const int waiting = MSHandBookModel::GetAllRedDotCount().first;
    EXPECT_EQ(Text("handBookRedCountText"), TextOf(waiting));
    EXPECT_TRUE(IsShown("homeBtn/tabDot"));
    const std::size_t gifts = FindAll("openBoxSkeleton").size();
    // The second press must not open another gift: one box disappears, and the stones rise from 0
    // to 5 only.
    PressTwice("entry/button");
    EXPECT_EQ(FindAll("openBoxSkeleton").size(), gifts - 1);
    EXPECT_FALSE(IsShown("homeBtn/tabDot"));
    Picture("island_handbook");
    EXPECT_EQ(Stones(), 5);
    EXPECT_EQ(MSHandBookModel::GetAllRedDotCount().first, waiting - 1);
    EXPECT_THAT(Texts(Row(0)), testing::ElementsAre("竹楼", "竹亭", "？？？", "？？？")) << "two of four are known";
    EXPECT_EQ(PictureOf(Find(Row(0), "iconImage")), TextOf(kHut));
    EXPECT_TRUE(IsShown("helpImage"));
    Press("plantBtn");
    EXPECT_THAT(Texts(Row(0)), testing::Contains("灵谷"));
    Press(Find("MSHandBookUI/closeButton"));
    EXPECT_EQ(Text("handBookRedCountText"), TextOf(waiting - 1));
    EXPECT_EQ(Text("MSUI/currencyBar/text"), "5");
    // The button acts on the selected piece, which is still the hut touched before the handbook
    // was opened.
    Press("destroyButton");
    Wait(1);
    EXPECT_FALSE(MapMgr::GetMapGridData(7, 6)->Entity());
    EXPECT_FALSE(IsShown("destroyButton")) << "nothing is selected any more";
    ExpectSameIslandAfterRestart();

    Press("strenghtBarButton");
    Skip(8h);
    // Accepts 08:00 as well as 07:59, since a moment may pass between the skip and the reading.
    EXPECT_THAT(Text("refreshTimeText"), testing::ContainsRegex("0[78]:"))
        << "the countdown to the next goods has begun";
    EXPECT_TRUE(IsShown("MSUI/shopRedDot"));
    EXPECT_TRUE(IsShown("strengthShopBtn/tabDot"));
    EXPECT_TRUE(IsShown("materialsShopBtn/tabDot"));
    WaitFor("full stamina", [] { return MSModel::strengthCount == MSModel::StrengthUpperLimit(); });
    // Takes only the free stamina. The free materials keep the dot lit, and they decide which tab
    // the shop opens with next.
    Press(Row(0), "freeButton");
    TakeGoods();
    Press("MSShopUI/closeButton");
    EXPECT_TRUE(IsShown("shopRedDot"));
    Press("shopButton");
    EXPECT_EQ(UIMgr::GetUI<MSShopUICtrl>("MSShopUI")->currentTag, MountainsShopTag::Materials)
        << "the shop opens where free goods wait";
    Press("MSShopUI/closeButton");
    // Entry 101 was taken again after the first eight hours, so finding it for sale now proves a
    // second renewal.
    Skip(8h);
    EXPECT_FALSE(MSShopUIModel::Find(101)->IsSoldOut()) << "new goods come again and again";
    ExpectIslandAgreement();
}

TEST_F(IslandRewards, ThePassPaysBothTracksOnceAndProductsOutliveARestart) {
    Order("island-glory 6");
    Server().Visit([](Server::Call& call) {
        // Puts a ball with one sheaf over the board before the client loads it. The drag further
        // down needs a ball at hand.
        auto& ball = *Server::Island(call).board.add_floating();
        (*ball.mutable_content())[kSheaf] = 1;
        const Vec3 place = MiddleOf({8, 6});
        ball.mutable_position()->set_x(place.x);
        ball.mutable_position()->set_y(place.y);
    });
    Enter();
    // Taken before any reward is claimed, so that the balls can be compared by their increase.
    const std::size_t inBalls = InBalls().size();
    EXPECT_EQ(Text("prestigeReadCountText"), "2");
    Press("prestigeButton");
    EXPECT_THAT(Texts(Row(0)), testing::Contains("5")) << "the first level with a reward";
    EXPECT_THAT(FindAll("skeleton1"), testing::SizeIs(2)) << "the rewards that can be claimed glow";
    EXPECT_THAT(Texts(Find("specialRewardItem")), testing::Contains("10")) << "the next special level";
    // Moving the list to row 10 changes the special level from 10 to 20. Row 0 is brought back
    // before the rewards are claimed.
    Row(10);
    EXPECT_THAT(Texts(Find("specialRewardItem")), testing::Contains("20"));
    Row(0);
    // Pressed twice to show that the two open rewards are paid once: the balls may grow by 2, not
    // by 4.
    PressTwice("receiveButton");
    TakeGoods();
    EXPECT_EQ(InBalls().size(), inBalls + 2);
    EXPECT_FALSE(CanPress("receiveButton"));
    EXPECT_FALSE(IsShown("prestigeReadCountText"));
    EXPECT_FALSE(IsShown("skeleton1"));
    EXPECT_EQ(PictureOf(Find("prestigeIconImage")), "icon_normol");

    Press("activateButton");
    EXPECT_THAT(Texts(), testing::IsSupersetOf({"1400", "¥68"})) << "the pass's worth and price";
    PayWith("MSActivateGloryUI/buyButton");
    // The pass's own window is looked at after this short wait. The longer wait below comes before
    // the glory window is examined again.
    Wait(1.5);
    EXPECT_EQ(Top(), "MSAdvancedGloryUI");
    Picture("island_pass");
    Wait(5);
    CloseVipLevel();
    Picture("island_glory");
    EXPECT_FALSE(IsShown("activateButton"));
    EXPECT_EQ(PictureOf(Find("prestigeIconImage")), "icon_hight");
    EXPECT_THAT(FindAll("receiveIcon1"), testing::SizeIs(2));
    EXPECT_FALSE(IsShown("receiveIcon2"));
    // The count on the main screen has to match the model's 4, although the free rewards were
    // claimed before the pass was bought.
    EXPECT_EQ(MSGloryModel::GetRedCountPoint(), 4);
    EXPECT_EQ(Text("MSUI/prestigeReadCountText"), "4");
    EXPECT_EQ(MapMgr::GetMapGridData(18, 4)->sealLockId, 0);
    const Vec2 view = CameraGestureMgr::Instance()->CameraPosition().XY();
    // The cell lies in the area that the pass has opened. The camera must have come within 9 units
    // of its middle.
    EXPECT_LT(Distance(view, MiddleOf({18, 4}).XY()), 9) << "the view shows the new area";
    Press("receiveButton");
    TakeGoods();
    EXPECT_THAT(FindAll("receiveIcon2"), testing::SizeIs(2));
    Press("MSGloryUI/closeButton");
    WaitFor("the closed window", [] { return Top() == "MSUI"; });
    CutConnection();
    EXPECT_FALSE(Reconnect());
    CatchUp();
    EXPECT_EQ(Top(), "MSUI") << "no order is left whose goods may be missing";

    const MapObject& ball = *TrophyBallMgr::allTrophyBallList().front();
    // The finger takes hold 12 and 8 pixels beside the ball's aim point. If the finger's place
    // were sent instead of the ball's, this offset would show in the message.
    const Vec2 edge = Aim(ball).value() + Vec2(12, 8);
    // Earlier messages are dropped, so the single move expected below can come only from this
    // drag.
    ForgetSent();
    Pan(edge, edge + Vec2(90, 40));
    CatchUp();
    const auto moves = Sent<GameProto::Davidiv_move_floating_event>(CmdProto::MoveFloating);
    ASSERT_EQ(moves.size(), 1u);
    EXPECT_NEAR(moves[0].position().x(), ball.Object().Position().x, 0.01f)
        << "the ball's own position, not the finger's";

    Order("buy 4 502");
    EXPECT_EQ(MSModel::GetFoxCount(), 3);
    ExpectIslandAgreement();

    // The second product is bought away from the island and followed by a restart. Its area is
    // checked only after entering again, so the purchase must have been kept until then.
    Leave();
    Order("buy 4 503");
    CloseVipLevel();
    ExpectSameAfterRestart();
    Enter();
    EXPECT_EQ(MapMgr::GetMapGridData(4, 14)->sealLockId, 0);
    ExpectIslandAgreement();
}

TEST_F(IslandRewards, ALevelMayBeReachedWhileItsRewardsAreShown) {
    constexpr Point kRuin{8, 6};
    Put(kBramble, kRuin);
    Server().Visit([](Server::Call& call) {
        auto& player = *Server::Island(call).data.mutable_player_data();
        player.set_level(4);
        // The work on the bramble carries the player over the limit of level 4, and what exceeds
        // it counts for level 5. That is why 3 points are expected afterwards.
        player.set_exp(149);
    });
    Enter();
    EXPECT_TRUE(IsShown("taoHuaEffect"));
    Touch(At(kRuin));
    Press(At(kRuin).Object(), "button");
    // The window is opened while the work is still going on. Its button is disabled at first and
    // must become usable without the window being opened again.
    Press("prestigeButton");
    EXPECT_FALSE(CanPress("receiveButton"));
    Wait(21);
    EXPECT_THAT(MusicTitle(), testing::StartsWith("Davidiv"));
    EXPECT_THAT(Texts(), testing::Contains(testing::HasSubstr("3/")));
    EXPECT_THAT(Text("currentLevel"), testing::HasSubstr("5"));
    // The floating-point 3.0f keeps the division from being cut to a whole number.
    EXPECT_FLOAT_EQ(Find("MSGloryUI/expProgress").Get<QelSlider>()->Value(), 3.0f / MSGloryModel::MaxExp());
    Press("receiveButton");
    TakeGoods();
    Press("MSGloryUI/closeButton");
    EXPECT_EQ(Text("prestigeLevelText"), "5");
    EXPECT_FALSE(IsShown("prestigeReadCountText"));
    EXPECT_FALSE(IsShown("taoHuaEffect")) << "blossoms fall only at the arrival";
}

TEST_F(IslandRewards, OffersTurnOnTheScreenAndAreDelivered) {
    Enter();
    Merge({6, 5}, {5, 6});
    Press("okButton");
    Server().Visit(
        [](Server::Call& call) { Server::Island(call).data.mutable_role_data()->mutable_list(0)->set_id(92703); });
    MSModel::sendOldCount = 0;
    ActivityTaskUIModel::SendServerToGetAllActivityData();
    Wait(1);
    Picture("island_offer_card");

    EXPECT_GT(Find("middleItem/timeText").Get<CountdownLabel>()->SecondsLeft(), 0);
    const std::string firstOffer = PictureOf(Find("middleItem/iconImage"));
    // Gives the position of the first dot with an active highlight, counted from 0. If none is
    // highlighted, the result is the number of dots.
    const auto chosenDot = [] {
        const auto dots = FindAll("mSActivityPanel/dot");
        return std::ranges::find_if(dots, [](SceneObject* dot) { return dot->Child("highlight")->IsActive(); }) -
               dots.begin();
    };
    EXPECT_EQ(chosenDot(), 0);
    const Vec2 card = Simulated::ScreenPointOf(Find("middleItem")).value();
    // A swipe of 120 pixels to the left, from 50 right of the card's middle to 70 left of it.
    Pan(card + Vec2(50, 0), card - Vec2(70, 0));
    ActivityTaskUIModel::Event_ActivitiesReplaced();  // as when a web service sends its offer during the swipe
    Wait(1);
    ActivityTaskUIModel::SendServerToGetAllActivityData();  // the new list must not turn back to the first offer
    Wait(1);
    EXPECT_EQ(chosenDot(), 1);
    EXPECT_NE(PictureOf(Find("middleItem/iconImage")), firstOffer);
    Press("middleItem");
    EXPECT_EQ(Text("MSAllActivityUI/titleText"), "小荷的礼篮");
    Wait(1);
    Press(Row(0), "choiceButton");
    Wait(1);
    Picture("island_supplies");
    EXPECT_EQ(Text("oldPriceText"), "￥12");
    EXPECT_EQ(Text("MSAllActivityUI/priceText"), "￥6");
    EXPECT_THAT(Texts(), testing::Contains(testing::HasSubstr("300"))) << "the goods";
    // Noted before both payments. The first must add 300 stones, and the second 120 gems, so the
    // gem check also shows that the first payment left the gems alone.
    const int stones = Stones(), gems = Gems();
    PayWith("MSAllActivityUI/buyButton");
    TakeGoods();
    CloseVipLevel();
    EXPECT_EQ(Stones(), stones + 300);
    EXPECT_EQ(Text("surplusCountText"), "1/3");

    MSModel::ShowMSActivityAppearUI();
    // Asks for the last entry of the list, so the list must not be empty here.
    ActivityTaskUIModel::RequestOneActivityData(MSModel::allMSActivityData.back()->OnlyId());
    Wait(1);
    EXPECT_GT(Find("MSActivityAppearUI/timeText").Get<CountdownLabel>()->SecondsLeft(), 0);
    EXPECT_THAT(Texts(), testing::IsSupersetOf({"小荷的礼篮", "¥30", "¥12", "x120", "x3"}));
    PayWith("MSActivityAppearUI/buyButton");
    TakeGoods();
    CloseVipLevel();
    EXPECT_EQ(Gems(), gems + 120);
    EXPECT_FALSE(IsOpen("MSActivityAppearUI"));
    EXPECT_TRUE(IsShown("MSAllActivityUI/buyButton")) << "another offer takes the place of the one that is sold out";
    Restart();
    Enter();
    EXPECT_TRUE(IsShown("mSActivityPanel"));

    // After 49 hours the offers have run out, and the panel has to disappear by itself.
    Skip(49h);
    EXPECT_FALSE(IsShown("mSActivityPanel"));
    Leave();
    Wait(5, kIdleFrameSeconds);  // until the land that the first payment unlocked at home has opened
    ExpectAgreement();
}

TEST_F(IslandRewards, RequestsOfALostConnectionAreBookedAfterARestart) {
    constexpr int kStaminaForGems = 103;
    Order("island-glory 6");
    // Counted at home before entering. The later count is also made without entering the island,
    // so both describe the same place.
    const auto atHome = InBalls();
    Enter();
    const int gems = Gems();
    // Both requests are made while the server is deaf. The client takes the 20 gems at once,
    // before it can have an answer.
    Server().Control("deaf 1");
    MSGloryModel::ReceiveReward();
    MSShopUIModel::BuyMSShopData(MSShopUIModel::Find(kStaminaForGems));
    EXPECT_EQ(Gems(), gems - 20);
    NetMgr::CloseSocketSliently();
    // The server must listen again before the restart, which is when the two waiting requests can
    // reach it.
    Server().Control("deaf 0");
    Restart();
    EXPECT_EQ(Gems(), gems - 20);
    EXPECT_EQ(InBalls().size(), atHome.size() + 2);
    // One more restart must change nothing. A request that was sent again and booked a second time
    // would show up here or in the two counts above.
    ExpectSameAfterRestart();
}
