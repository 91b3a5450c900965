/*
 * Checks the life of an offer bubble, from the merge that creates it through purchase or expiry to
 * the item it releases, and the purchase of chests. AlwaysOffer changes a table row so that chance
 * plays no part, a drop then creates the bubbles, and SetGems decides whether a purchase can
 * succeed. Buying and collecting are two steps: UnlockCallback or the buy button pays and stops
 * the countdown, and a later click on the bubble releases the item. If the board is full, bubbles
 * and items wait in trophy balls.
 */
#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "engine/draw/sprite.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "map/board/map_kind.h"
#include "map/merge/content_icon.h"
#include "map/merge/merge_data.h"
#include "map/merge/merge_scene.h"
#include "map/panels/buy_special_ui.h"
#include "protocol/messages.h"
#include "ui/widgets/price_button.h"
#include "ui/windows/ui_def.h"
#include "ui/windows/ui_mgr.h"

using testing::SizeIs;

namespace {

class Bubble : public MergeScene {
protected:
    static constexpr int kPrice = 5;

    /// Makes flowers merge into `target`. Each result comes with two offers, which are bubbles with a price.
    static void AlwaysOffer(int target = kFlower2) {
        MergeMgr::GenerateSpecialDisabled = false;
        auto& row = const_cast<MergeEventData&>(*TableDataMgr::GetSingleMergeEventData(kFlower));
        // The roll for an offer stays below 10'000, so a rate of 10'000 is certain to hit, for the
        // first offer and for the extra one.
        row.specialTriggerRate = row.extraSpecialTriggerRate = 10000;
        row.specialNeedDiamond = kPrice;
        row.targetID = target;
    }
    static void SetGems(int gems) {
        // ChangePlayerData adds to the balance, so the difference is passed: to get from 7 to 5 it
        // is -2.
        PlayerModel::ChangePlayerData(PlayerDataType::CurrentGem, gems - PlayerModel::Data().CurrentGem());
    }
    // Finds a bubble by its kind, so with several on the board it may be any of them. Keep the
    // reference if a test must follow the same one.
    static MapObject& Offer() { return *Ref(MapMgr::GetMapObjectEntityByID(kBubble)); }
    static bool Shows(const MapObject& bubble, const std::string& part) {
        return bubble.Object().Child("SpecialBubbleParts/" + part)->IsActive();
    }
    static void TapAndBuy(MapObject& bubble) {
        // The first click on an unpaid bubble opens its panel; the purchase itself happens through
        // the button in it.
        bubble.OnSpecialBallClick();
        RunSeconds(0.5);
        EXPECT_EQ(bubble.SpecialUI()->buyBtn->price->Text(), TextOf(kPrice));
        bubble.SpecialUI()->buyBtn->clicked();
        RunSeconds(0.5);
    }
};

TEST_F(Bubble, ABoughtBubbleDoesNotExpireAndBecomesItsItem) {
    for (const GameState state : {GameState::MainSceneMode, GameState::AnniversaryScene}) {
        Start({"a.aa"}, state);
        AlwaysOffer();
        // Three flowers give one result, and with it come the two bubbles.
        DropAndWait({0, 0}, {1, 0});
        ASSERT_EQ(Count(kBubble), 2);
        MapObject& bubble = Offer();
        EXPECT_TRUE(Shows(bubble, "specialCountdownUI") && !Shows(bubble, "clickToCollectUI"));
        EXPECT_THAT(bubble.Object().Child("SpecialBubbleParts/specialCountdownUI/countdownText")->Get<Label>()->Text(),
                    testing::StartsWith("00:04:"));
        EXPECT_EQ(ContentIconOf(bubble).GetPicture(), UISpriteAtlasMgr::LoadSprite(TextOf(kFlower2), ""));

        // One gem short: the purchase must fail and open the window for missing currency. With 7
        // gems it succeeds below and leaves 2.
        SetGems(kPrice - 1);
        bubble.UnlockCallback();
        EXPECT_TRUE(UIMgr::IsOpen(UIDef::CurrencyNotEnoughUI));
        UIMgr::HideUI(UIDef::CurrencyNotEnoughUI);
        SetGems(kPrice + 2);
        TapAndBuy(bubble);
        EXPECT_EQ(PlayerModel::Data().CurrentGem(), 2);
        EXPECT_TRUE(!Shows(bubble, "specialCountdownUI") && Shows(bubble, "clickToCollectUI"));
        EXPECT_EQ(bubble.Object().Child("SpecialBubbleParts/clickToCollectUI")->GetBelow<Label>()->Text(),
                  L10NMgr::GetText(23000011));
        Reported();

        // Skips past the countdown, which began below five minutes. The paid bubble must survive
        // this, the unpaid one must not.
        Skip(400), RunSeconds(2);
        ASSERT_EQ(Count(kBubble), 1) << "the other one has burst";
        bubble.OnSpecialBallClick();
        EXPECT_EQ(Count(kBubble), 0);
        // One is the result of the merge, the other comes from the bubble.
        EXPECT_EQ(Count(kFlower2), 2);
        Reported();
    }
}

TEST_F(Bubble, WaitsInABallWithItsTimerPausedIfThereIsNoRoom) {
    Start({"a~aaaa"});
    AlwaysOffer();
    DropAndWait({0, 0}, {2, 0});  // two results and four offers need six cells, but only five are free
    EXPECT_EQ(Count(kBubble), 3);
    ASSERT_THAT(TrophyBallMgr::allTrophyBallList(), SizeIs(1));
    Reported();

    // The same wait bursts the three bubbles on the board, while the fourth is kept in the ball.
    // Its remaining time of more than 290 shows that its countdown did not run in there.
    Skip(400), RunSeconds(2);
    ASSERT_EQ(Count(kBubble), 0);
    TrophyBallMgr::allTrophyBallList()[0]->OnTrophyBallClick();
    EXPECT_EQ(Offer().OfferedData()->originData->id, kFlower2);
    EXPECT_EQ(Offer().SpecialNeedDiamondCount(), kPrice);
    EXPECT_GT(Offer().SurvivalTime(), 290);
    Reported();
}

TEST_F(Bubble, ItsItemGoesIntoABallIfThereIsNoRoom) {
    Start({"a.aa"});
    AlwaysOffer(kHouse);
    DropAndWait({0, 0}, {1, 0});
    // The house and its two offers all go into balls, as the board is a single row of four cells.
    EXPECT_THAT(TrophyBallMgr::allTrophyBallList(), SizeIs(3));
    EXPECT_EQ(Reported().at(0).add_floating_size(), 3);

    TrophyBallMgr::allTrophyBallList()[0]->OnTrophyBallClick();
    SetGems(1000);
    Offer().UnlockCallback();
    Offer().OnSpecialBallClick();
    // The released house finds no room either, so the last update must report it inside a new ball
    // and not on a cell.
    EXPECT_EQ(Reported(CmdProto::UpdateObject).back().add_floating(0).include_objects(0).id(), unsigned{kHouse});
}

TEST_F(Bubble, BoardAndServerAgreeIfTheItemIsMissingInTheTables) {
    Start({"a.aa....", "........"});
    AlwaysOffer();
    DropAndWait({0, 0}, {1, 0});
    SetGems(kPrice);
    MapObject& bubble = Offer();
    bubble.UnlockCallback();
    // Changes the id after the bubble was made, so its item no longer has a row under that id. The
    // click must still remove the bubble and report this, or the server would keep an object that
    // the board has lost.
    const_cast<MapObjectData&>(*TableDataMgr::GetSingleMapObjectData(kFlower2)).id = 987'654;
    bubble.OnSpecialBallClick();
    EXPECT_EQ(Count(kBubble), 1);
    EXPECT_EQ(Reported(CmdProto::UpdateObject).back().remove_coord(0).id(), unsigned{kBubble});
    EXPECT_THAT(TakeLoggedFailures(), testing::Contains(testing::HasSubstr("987654")));
}

TEST_F(Bubble, DoesNotExpireWhileTheServerProcessesItsPurchase) {
    Start({".."}, GameState::EventTemplate);
    // The return type is spelled out because a lambda would otherwise return a copy of the object,
    // not the bubble on the board.
    const auto buy = [](Point cell) -> MapObject& {
        MapObject& bubble = Put(cell, kBubble);
        bubble.SpecialBallInit(MergeData(kFlower2, GameProto::RANDOM_ACTION_MERGE_SPECIAL, kPrice));
        SetGems(kPrice);
        MapKind::Current().BuyOffer(bubble);
        return bubble;
    };
    buy({0, 0});
    const MsgData request = TakeSent().at(0);
    GameProto::Event_buy_special_offer_product_event asked;
    asked.ParseFromString(*request.data);
    EXPECT_EQ(asked.id(), kFlower2 - 1u);
    // The countdown would have run out by now, but the answer is still pending. If the bubble
    // burst here, the player would pay for nothing.
    Skip(400), RunSeconds(1);
    GameProto::Game_common_response reply;
    reply.set_status(GameProto::GAME_COMMON_STATUS_SUCCESS);
    Answer(request, request.cmd + 1, reply);
    EXPECT_EQ(PlayerModel::Data().CurrentGem(), 0);
    Skip(400), RunSeconds(1);
    EXPECT_EQ(IdAt(0, 0), kBubble);

    // With the connection closed the request can't go out, so the purchase must leave both the
    // countdown and the gems as they were.
    NetMgr::CloseSocketSliently();
    EXPECT_TRUE(TimerMgr::IsTimerOpen(buy({1, 0}).SurvivalTimer())) << "an unsent request must not stop the timer";
    EXPECT_EQ(PlayerModel::Data().CurrentGem(), kPrice);
}

TEST_F(Bubble, AChestCostsGemsExceptInAChapter) {
    constexpr int kChest = 40701;
    const int price = TableDataMgr::GetSingleTapEventData(kChest)->needDiamond;
    // Looks up the cell again on each call, as every round loads a new board.
    const auto looksLike = [](std::string_view picture) {
        return At(1, 0)->entitySprite->GetPicture() == UISpriteAtlasMgr::LoadSprite(picture, "");
    };
    for (const GameState state : {GameState::MainSceneMode, GameState::LevelModel, GameState::EventTemplate}) {
        StartOn(TestMap({"~."}).With({1, 0}, kChest), state);
        SetGems(price);
        EXPECT_TRUE(looksLike("40701")) << "locked, even if it was an unlocked chest in the pool";
        At(1, 0)->Event_BuyTreasure();
        EXPECT_TRUE(looksLike("40701_1"));
        EXPECT_EQ(At(1, 0)->MapObjectStatus(), GameProto::MAP_OBJECT_STATUS_NORMAl);
        // A chapter opens the chest for free, so the gems stay. The other two modes take the full
        // price, but only the main scene sends the unlock message.
        EXPECT_EQ(PlayerModel::Data().CurrentGem(), state == GameState::LevelModel ? price : 0);
        EXPECT_THAT(Reported<GameProto::Unlock_object_event>(CmdProto::UnlockPayBox),
                    SizeIs(state == GameState::MainSceneMode ? 1 : 0));
    }
    // A saved chest with the normal status counts as unlocked, so it must come back with the open
    // picture. Its y keeps the default value.
    MapObjectGameData saved(kChest);
    saved.status = GameProto::MAP_OBJECT_STATUS_NORMAl;
    saved.x = 1;
    StartOn(TestMap({"~."}).With({1, 0}, kChest).With(saved));
    EXPECT_TRUE(looksLike("40701_1")) << "after the next start as well";
}

}  // namespace
