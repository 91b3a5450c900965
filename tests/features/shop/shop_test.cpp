/*
 * Plays through the shop as a player would, by pressing buttons, and checks balances, cards,
 * messages to the server and the state after a restart. The fixture gives short access to the live
 * offers and buys a timed offer with all its checks. Some tests call the models directly where
 * only the result on the board matters. Since the models return live references, the tests read
 * prices, counts and balances before the purchase that changes them. Time is skipped by hand to
 * reach midnight or the end of an offer.
 */
#include "config/rows/map_rows.h"
#include "config/rows/shop_rows.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/text/label.h"
#include "engine/ui/image.h"
#include "features/main/vip/vip_model.h"
#include "features/shop/common_shop_game_data.h"
#include "features/shop/limited_time_package_model.h"
#include "features/shop/shop_ui_ctrl.h"
#include "features/shop/shop_ui_model.h"
#include "game/game.h"
#include "game/shown_look.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/objects/map_object.h"
#include "map/removal/object_removal.h"
#include "protocol/messages.h"
#include "server/feature.h"
#include "server/game_server.h"
#include "storage/local_cache.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/rewards/get_object_ui_ctrl.h"
#include "ui/windows/common_object_mgr.h"
#include "ui/windows/ui_mgr.h"

using GameProto::Shop_event;

class Shops : public VeteranGame {
protected:
    // The site is what the purchase of shop row 101 puts on the board; the row number and the
    // object id are different things.
    static constexpr int kSite = 73201, kGoldenChest = 40401, kEggForGems = 50301;
    static constexpr int kBought = 24300002, kPiecesLeft = 24700001;  // texts

    static int Gold() { return PlayerModel::Data().CurrentGold(); }
    static int Gems() { return PlayerModel::Data().CurrentGem(); }
    // Slots count from 1 and the dictionary from 0, so slot 4 is element 3. The reference is live
    // and shows later purchases.
    static LimitShopData& Offer(int slot) { return *ShopUIModel::limitDataDic().At(slot - 1).second; }
    // Puts the id, building, counts and state of all offers into one string, so that a single
    // comparison shows whether anything changed over a restart or a failed purchase.
    static std::string Offers() {
        std::string all;
        for (const auto& [id, offer] : ShopUIModel::limitDataDic())
            all += Format("{0}:{1} {2}/{3} {4}; ", id, offer->buildingID, offer->buyCount, offer->totalCount,
                          static_cast<int>(offer->state));
        return all;
    }
    static void Open(const std::string& tab) {
        Press("shopButton");
        WaitForWindow("ShopUI");
        Wait(0.5);
        // A tab whose button cannot be pressed is left as the window shows it.
        if (CanPress(tab + "/tabButton")) Press(tab + "/tabButton");
    }
    /// Buys one piece, and expects that the card names the price and the number of pieces before.
    static void BuyOffer(int slot) {
        const LimitShopData& offer = Offer(slot);
        // Both values are taken before the press, because offer is a live reference and its price
        // may be another one afterwards.
        const int price = offer.Price(), held = PlayerModel::GetCurrencyCountByType(offer.Currency());
        const SceneObject& card = Row(slot - 1, "limitTagComponent/scrollComponent");
        EXPECT_THAT(Texts(card), testing::Contains(Format(L10NMgr::GetText(kPiecesLeft), offer.CurrentCount())));
        // A free offer has no price on its card to look for.
        if (price > 0) EXPECT_THAT(Texts(card), testing::Contains(testing::EndsWith(Format(" {0}", price))));
        Press(card, "buyBtn");
        // Some goods open a window with details first, and the purchase is then made from there.
        if (IsOpen("MapObjectMsgUI")) Press("MapObjectMsgUI/buyButton");
        EXPECT_EQ(Tip(), L10NMgr::GetText(kBought));
        EXPECT_EQ(PlayerModel::GetCurrencyCountByType(offer.Currency()), held - price);
    }
};

TEST_F(Shops, ABuildingCostsGoldAndItsSiteCanBeFinishedWithGems) {
    Press("limitedPackageButton");
    Press("exchangeButton");
    Press(CommonObjectMgr::GetObjectCtrl()->Object(), "confirmButton");
    EXPECT_FALSE(IsShown("limitedPackageButton")) << "it is sold only once";
    // The balances are read after the package has been bought, so its price does not enter the
    // sums below.
    const int gold = Gold(), gems = Gems();
    Open("buildingTab");
    Picture("shop_buildings");
    Press(Row(0, "commonTagComponent/scrollComponent"), "buyButton");
    EXPECT_EQ(Gold(), gold - 100);
    EXPECT_EQ(Tip(), L10NMgr::GetText(kBought));
    EXPECT_EQ(Text("commonTagComponent/itemPrice"), "110");
    // The package was bought with a command of its own, so the building is the one message counted
    // here.
    ASSERT_EQ(CountSent(CmdProto::ActShop), 1);
    EXPECT_EQ(Sent<Shop_event>(CmdProto::ActShop)[0].operate(), GameProto::SHOP_BUY);
    // The building and egg tabs share this list. It is scrolled to item 3 so that the change of
    // tab has an offset to reset.
    auto& list = *Find("commonTagComponent/scrollComponent").Get<QelWrapContent>();
    const Vec2 start = list.ContentOffset();
    EXPECT_NE(list.MoveToTargetPosition(3, true).x, start.x);
    Press("eggTab/tabButton");
    EXPECT_EQ(list.ContentOffset().x, start.x) << "each tab begins with its first goods";
    const auto head = [](const std::string& tab) { return Find(tab + "/buttonImage").Get<Image>()->GetPicture(); };
    EXPECT_NE(head("eggTab"), head("buildingTab"));
    EXPECT_EQ(head("buildingTab"), head("limitTab")) << "only the open tab is marked";
    Picture("shop_eggs");
    // This is a copy, not a reference: the purchase raises the count of the live entry, and the
    // check below needs the price that was paid.
    const CommonShopGameData egg = *ShopUIModel::EggShopList().at(0);
    Press(Row(0, "commonTagComponent/scrollComponent"), "buyButton");
    EXPECT_EQ(Gold(), gold - 100 - egg.Price());
    EXPECT_TRUE(MapMgr::GetMapObjectEntityByID(egg.id));

    const auto& eggs = ShopUIModel::EggShopList();
    // The row on the page equals the place in the list, so the egg is looked up by id and does not
    // depend on the order of the goods.
    const auto dearest = std::ranges::find(eggs, kEggForGems, &CommonShopGameData::id);
    // The place is computed once, but the row is fetched anew at each call, since the card is
    // needed again after the purchase has refreshed it.
    const auto card = [place = static_cast<int>(dearest - eggs.begin())]() -> SceneObject& {
        return Row(place, "commonTagComponent/scrollComponent");
    };
    Press(card(), "buyButton");
    Press("MapObjectMsgUI/buyButton");
    EXPECT_EQ(Gems(), gems - 20);
    EXPECT_THAT(Texts(card()), testing::Contains("25")) << "the next one is dearer";
    Press("ShopUI/closeButton");
    Wait(0.5);
    EXPECT_EQ(Text("MainUI/goldBar/text"), TextOf(Gold()));
    EXPECT_EQ(Text("MainUI/gemBar/text"), TextOf(Gems()));

    // Finishing the site costs 5 gems on top of the 20 for the egg, and the site then leaves the
    // board under its old id.
    UIMgr::ShowUI("SkipTimeUI", Ref(MapMgr::GetMapObjectEntityByID(kSite)));
    Press("gemButton");
    EXPECT_EQ(Gems(), gems - 20 - 5);
    EXPECT_FALSE(MapMgr::GetMapObjectEntityByID(kSite));
    ExpectSameAfterRestart();
}

TEST_F(Shops, AChestThatWasPaidForOpensAtTheFirstTap) {
    constexpr int kItsRow = 2003;
    // Two chests are needed: one is opened as it was bought, the other after it has been locked on
    // the server.
    ShopUIModel::BuyGoods(*ShopUIModel::CommonShopDic().at(kItsRow));
    ShopUIModel::BuyGoods(*ShopUIModel::CommonShopDic().at(kItsRow));
    CatchUp();
    // The gems are read after both purchases are settled, so that a difference at the end could
    // come from the opening alone.
    const int gems = Gems();
    Tap(Usable(kGoldenChest));
    Wait(1);
    EXPECT_EQ(MapMgr::GetMapObjectEntityCountByID(kGoldenChest), 1);

    Server().Visit([](Server::Call& call) {  // locks the chest, as in some old saves
        for (auto& cell : *call.player.Camp().mutable_grid()) {
            if (cell.entity().id() == kGoldenChest)
                cell.mutable_entity()->set_status(GameProto::MAP_OBJECT_STATUS_LOCK);
        }
    });
    // The client still holds the board as it was before the change, so it has to load the locked
    // chest from the server.
    Restart();
    Tap(Usable(kGoldenChest));
    Wait(1);
    EXPECT_EQ(MapMgr::GetMapObjectEntityCountByID(kGoldenChest), 0);
    EXPECT_EQ(Gems(), gems);
}

TEST_F(Shops, ABoughtEggDoesNotLandBehindATree) {
    constexpr int kTallTree = 20206;
    const std::vector<Point> free = MapMgr::GetEnptyPlotList();
    const auto isFree = [&](Point cell) { return std::ranges::count(free, cell) > 0; };
    // Looks for a free cell whose neighbour at (1, 1) is free as well: the first takes the tree,
    // the second is the cell that the tree covers.
    const auto place = std::ranges::find_if(free, [&](Point cell) { return isFree(cell + Point(1, 1)); });
    ASSERT_NE(place, free.end());
    const Point behind = *place + Point(1, 1);
    MapMgr::AddMapObjectOnGrid(*place, kTallTree);
    // The hidden cell is put in the middle of the view, which makes it the nearest free place to
    // what the player is looking at.
    CameraGestureMgr::Instance()->MoveCameraInstant(MapMgr::GetWorldPosByPointCenter(behind));
    // If the camera stopped short of the cell, for example at the edge of the map, the test could
    // pass without having tried anything.
    ASSERT_EQ(MapMgr::GetPointByWorldPos(CameraGestureMgr::Instance()->CameraPosition()), behind);
    CommonShopGameData& egg = *ShopUIModel::EggShopList().at(0);
    const int before = MapMgr::GetMapObjectEntityCountByID(egg.id);
    ShopUIModel::BuyGoods(egg);
    // The count shows that the egg did land on the board; an empty cell alone would also fit a
    // purchase that failed.
    EXPECT_EQ(MapMgr::GetMapObjectEntityCountByID(egg.id), before + 1);
    EXPECT_FALSE(MapMgr::GetMapGridData(behind)->Entity()) << "the tree would hide the egg";
}

TEST_F(Shops, AFullBoardPacksTheSiteIntoABallAndTheServerAgrees) {
    // Each call places one more object on the board. The loop ends with the first reward that is
    // stored elsewhere, which means that no cell is left.
    while (ShopUIModel::IncreaseReward(0, 10101).kind == ButItemStorageType::InGrid) {
    }
    ShopUIModel::BuyGoods(*ShopUIModel::BuildingShopDic().at(101));
    CatchUp();
    const auto bought = Sent<Shop_event>(CmdProto::ActShop).back().object_list(0);
    // The message tells the server that the object floats in a ball, and so it carries no
    // coordinates.
    EXPECT_TRUE(bought.floating_flag());
    EXPECT_FALSE(bought.has_coord());
    Open("eggTab");
    const auto news = FindAll("ShopUI/unlockButton").size();
    // The press marks one egg as seen. The restart follows at once, so the lower number below has
    // to come from what was saved.
    Press("ShopUI/unlockButton");
    Restart();
    EXPECT_THAT(InBalls(), testing::Contains(kSite));
    Open("eggTab");
    EXPECT_EQ(FindAll("ShopUI/unlockButton").size(), news - 1) << "the player has seen one of the new eggs";
    // One purchase has raised the price from 100 to 110, and the count behind it has survived the
    // restart.
    EXPECT_EQ(ShopUIModel::BuildingShopDic().at(101)->Price(), 110);
}

TEST_F(Shops, ThreeSoldOutOffersUnlockTheFourthAndMidnightRenewsThem) {
    constexpr int kSellOutOthers = 24700005, kTapToReveal = 24800001;  // texts
    Open("limitTab");
    Picture("shop_timed");
    // The fourth row can be tapped while it is locked, but it answers with the condition and stays
    // locked.
    Press(Row(3, "limitTagComponent/scrollComponent"), "lockedObj");
    EXPECT_EQ(Text("lockeDes"), L10NMgr::GetText(kSellOutOthers));
    EXPECT_EQ(Offer(4).state, ShopItemState::Locked);
    for (int slot = 1; slot <= 3; ++slot) {
        // The number of pieces is read once at the start and counted down here, because each
        // purchase lowers the live count.
        for (int left = Offer(slot).CurrentCount(); left > 0; --left) BuyOffer(slot);
        ASSERT_EQ(Offer(slot).state, ShopItemState::SoldOut);
        // The fourth row has a button too, although it is still locked: 3 buttons are left after
        // the first slot and 1 after the third.
        EXPECT_EQ(FindAll("limitTagComponent/buyBtn").size(), 4 - slot) << "an offer that is sold out shows no price";
    }
    Wait(1);
    Picture("shop_sold_out");
    EXPECT_EQ(Text("lockeDes"), L10NMgr::GetText(kTapToReveal));
    Press(Row(3, "limitTagComponent/scrollComponent"), "lockedObj");
    // These balances are taken before the fourth purchase and must be the same after the restart,
    // so that offer costs neither gold nor gems. Its single piece also sells it out.
    const int gold = Gold(), gems = Gems();
    BuyOffer(4);
    EXPECT_EQ(Offer(4).state, ShopItemState::SoldOut);

    const std::string offers = Offers();
    Restart();
    EXPECT_EQ(Offers(), offers);
    EXPECT_EQ(Gold(), gold);
    EXPECT_EQ(Gems(), gems);
    // The local cache is checked apart from the restart: the offers are written and read back, and
    // must come out the same.
    LocalCache::SaveAllShopData();
    ShopUIModel::LoadGameDataFromCache();
    EXPECT_EQ(Offers(), offers);

    Open("limitTab");
    // Stops three seconds before midnight with the shop open and forgets what was sent so far. The
    // wait of six seconds then crosses midnight, and the one message counted is the renewal of all
    // four offers.
    SkipTo(24h - 3s);
    ForgetSent();
    Wait(6);
    ASSERT_EQ(CountSent(CmdProto::ActShop), 1);
    EXPECT_EQ(Sent<Shop_event>(CmdProto::ActShop)[0].object_list_size(), 4);
    EXPECT_FALSE(IsShown("soldoutPanel")) << "the rows are those of the new day";
    EXPECT_THAT(Text("limitTimeText"), testing::StartsWith("23")) << "hours until the next offers";
}

TEST_F(Shops, GoodsThatThePlayerCannotPayAreNotSold) {
    const struct {
        const char* what;
        // A plain function pointer takes lambdas without captures, so each case has to find its
        // buttons by itself.
        void (*tap)();
        const char* window;
    } cases[] = {
        {"a building",
         [] {
             Open("buildingTab");
             Press(Row(0, "commonTagComponent/scrollComponent"), "buyButton");
         },
         "CurrencyNotEnoughUI"},
        {"an egg",
         [] {
             Open("eggTab");
             Press(Row(0, "commonTagComponent/scrollComponent"), "buyButton");
         },
         "CurrencyNotEnoughUI"},
        {"a timed offer",
         [] {
             Open("limitTab");
             Press(Row(0, "limitTagComponent/scrollComponent"), "buyBtn");
             if (IsOpen("MapObjectMsgUI")) Press("MapObjectMsgUI/buyButton");
         },
         "CurrencyNotEnoughUI"},
        {"the package",
         [] {
             Press("limitedPackageButton");
             Press("exchangeButton");
         },
         "CurrencyNotEnoughUI"},
        {"new articles in the VIP shop",
         [] {
             VIPModel::RefreshVipData(0);
             Press("vipButton");
             Press("diamondRefreshButton");
         },
         "ShopUI"},
        {"gems", [] { Press("gemBar"); }, "ShopUI"},
    };
    Open("buildingTab");
    const auto colour = [] { return ColourOf(Find("commonTagComponent/itemPrice")); };
    // The colour of a price that the player can pay is taken while there is still gold, and serves
    // as the reference for all later checks.
    const Color payable = colour();
    UIMgr::HideUI("ShopUI");
    using enum PlayerDataType;
    // Adding the negative of the present count brings each currency to exactly zero.
    for (const auto currency : {CurrentGold, CurrentStone, CurrentGem})
        PlayerModel::ChangePlayerData(currency, -PlayerModel::GetCurrencyCountByType(static_cast<int>(currency)));
    Open("buildingTab");
    EXPECT_NE(colour(), payable);
    for (const char* tab : {"eggTab", "limitTab", "activityTab"}) {
        Press(std::string(tab) + "/tabButton");
        Wait(0.5);
        // Looks through all labels of the window, so one single label in the payable colour is
        // enough for a yes.
        const auto isOnePayable = [payable] {
            const auto labels = Find("ShopUI").GetAllBelow<Label>();
            return std::ranges::any_of(labels, [payable](const Label* text) { return text->GetColor() == payable; });
        };
        EXPECT_FALSE(isOnePayable()) << tab;
        PlayerModel::ChangePlayerData(CurrentGem, 1000);
        EXPECT_TRUE(isOnePayable()) << tab << ": paid gems arrive while the shop is open";
        // The gems are taken back so that the next tab starts from zero again.
        PlayerModel::ChangePlayerData(CurrentGem, -1000);
    }
    UIMgr::HideUI("ShopUI");

    const std::string offers = Offers();
    for (const auto& [what, tap, window] : cases) {
        SCOPED_TRACE(what);
        tap();
        EXPECT_EQ(Top(), window);
        // Where the shop itself is the answer, it must show the page on which gems are paid for.
        if (Top() == "ShopUI") EXPECT_TRUE(IsShown("payTagComponent"));
        // Each case starts from the main window, whatever the one before has left open.
        UIMgr::BackwardToUI("MainUI");
    }
    Open("buildingTab");
    Press(Row(0, "commonTagComponent/scrollComponent"), "buyButton");
    Press("gotoShopBtn");
    EXPECT_THAT(Texts(Find("commonTagComponent")), testing::Contains("金宝箱")) << "chests may hold what is missing";
    UIMgr::BackwardToUI("MainUI");
    EXPECT_EQ(Offers(), offers);
    // Counts cannot be negative, so a sum of zero means that neither kind of purchase was sent.
    EXPECT_EQ(CountSent(CmdProto::ActShop) + CountSent(CmdProto::ActivityCmdBuyLimitedTimePackage), 0);
    EXPECT_EQ(Gold() + Gems(), 0);
}

TEST_F(Shops, EachSlotHasAnOfferAtEveryStarCount) {
    // Starts at the player's own number of stars and goes up to 199. The first gap ends the test
    // and names the stars at which it occurred.
    for (int stars = PlayerModel::Data().TaskStar(); stars < 200; ++stars) {
        PlayerModel::Data().SetTaskStar(stars);
        for (int slot = 1; slot <= 4; ++slot) {
            const LimitShopData offer = ShopUIModel::ReturnLimitShopData(slot);
            ASSERT_TRUE(offer.pos == slot && offer.buildingID != 0 && offer.totalCount > 0) << stars << " stars";
        }
    }
    // The player now has 199 stars, which must be enough for every building.
    for (const auto& entry : ShopUIModel::BuildingShopList()) EXPECT_NE(entry->state, ShopItemState::Locked);
}

// A new player starts with no stars, which the first assertion in the loop relies on.
class FirstShop : public Game {};

TEST_F(FirstShop, EachNewStarUnlocksItsGoods) {
    Press("shopButton");
    Press("eggTab/tabButton");
    const auto locked = FindAll("ShopUI/lockedContent").size();
    for (int stars = 1; stars <= 4; ++stars) {
        PlayerModel::ChangePlayerData(PlayerDataType::TaskStar, 1);
        ASSERT_EQ(PlayerModel::Data().TaskStar(), stars);
        for (const auto& [id, ware] : ShopUIModel::CommonShopDic())
            EXPECT_EQ(ware->State() == ShopItemState::Locked, ware->UnlockStart() > stars) << id << ", star " << stars;
    }
    EXPECT_LT(FindAll("ShopUI/lockedContent").size(), locked) << "the open page shows the unlocked goods, too";

    const auto news = FindAll("ShopUI/unlockButton").size();
    Press("ShopUI/unlockButton");
    EXPECT_EQ(FindAll("ShopUI/unlockButton").size(), news - 1) << "seen goods are no longer marked as new";
}

TEST_F(Shops, APackageThatExpiresDuringItsPurchaseIsDeliveredOnce) {
    ASSERT_TRUE(LimitedTimePackageModel::CurrentData());
    const int gems = Gems();
    // The package lasts eight hours, so about a minute is left. The short waits below use up a few
    // seconds, and the clock must still show fifty-odd.
    Skip(8h - 60s);
    Press("limitedPackageButton");
    WaitForWindow("LimitedTimePackageUI");
    Wait(0.5);
    Picture("shop_package");
    EXPECT_EQ(Text("LimitedTimePackageUI/exchangeButton"), "60");
    EXPECT_THAT(Text("LimitedTimePackageUI/remainingTime"), testing::HasSubstr(":5"));
    EXPECT_THAT(Text("MainUI/countdown"), testing::StartsWith("00:00:5"));
    EXPECT_EQ(Text("LimitedTimePackageUI/itemCount_2"), "x3");
    // The reply is held back so that the package can run out while its purchase is on the way.
    HoldReplies(CmdProto::ActivityCmdBuyLimitedTimePackage);
    Press("exchangeButton");
    // The rest of the minute passes and the window closes, although the purchase has not been
    // answered.
    Skip(60s);
    EXPECT_FALSE(IsOpen("LimitedTimePackageUI"));
    // The player goes to the gallery, and so the reply arrives while the board is not on the
    // screen.
    Press("chapterButton");
    WaitFor("the gallery", [] { return CanPress("backBaseCampButton"); });
    ReleaseReplies();
    CommonObjectMgr::GetObjectCtrl()->Clear();
    Press("backBaseCampButton");
    UntilPlaying();
    EXPECT_EQ(CountSent(CmdProto::ActivityCmdBuyLimitedTimePackage), 1);
    EXPECT_EQ(Gems(), gems - 60);
    // The reward of three pieces must arrive as three balls, neither lost nor doubled by the late
    // reply.
    EXPECT_THAT(InBalls(), testing::Contains(50301).Times(3));
    ExpectSameAfterRestart();
}

TEST_F(Shops, ObjectsThatLeftTheBoardAreNeitherSoldNorFinished) {
    // Each round buys a new site, since the one before has been removed from the board.
    for (const std::string window : {"SellGoodWindowUI", "SkipTimeUI"}) {
        ShopUIModel::BuyGoods(*ShopUIModel::BuildingShopDic().at(101));
        MapObject& site = *MapMgr::GetMapObjectEntityByID(kSite);
        // The window holds a reference to the site, and must close by itself when the site goes
        // away underneath it.
        UIMgr::ShowUI(window, Ref(&site));
        ObjectRemoval::Remove(site);
        EXPECT_FALSE(IsOpen(window));
    }
    ShopUIModel::BuyGoods(*ShopUIModel::CommonShopDic().at(3001));
    MapObject& egg = *MapMgr::GetMapObjectEntityByID(50101);
    // The price is read before the sale, while the egg is still on the board.
    const int gold = Gold(), price = egg.BasicData()->price;
    UIMgr::ShowUI("SellGoodWindowUI", Ref(&egg));
    Wait(0.5);
    // The second press comes before the window has gone, and must not bring the price a second
    // time.
    PressTwice("okButton");
    EXPECT_EQ(Gold(), gold + price);
    ExpectSameAfterRestart();
}
