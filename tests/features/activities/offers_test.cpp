/*
 * Presses the buttons of the activity window, the shop and the chain gift, then checks texts,
 * models and balances against amounts worked out from the start of the test. Purchases arrive in
 * two ways: through the payment dialogs, or through an order sent directly to stand for one that
 * completes at an awkward moment. Replies are held, lost or refused and connections cut between
 * two steps, to separate what the client does by itself from what the server's data brings. Such a
 * hold has to be set before the press or delivery that sends the request. Several tests end by
 * comparing the state with the one after a restart, so changes made to a model by hand must agree
 * with the server again by then.
 */
#include "activities_game.h"
#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/login_state.h"
#include "core/player/account_data.h"
#include "core/player/com_util.h"
#include "core/text/l10n_mgr.h"
#include "engine/motion/tween.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/image.h"
#include "features/activities/activity_task_ui_model.h"
#include "features/activities/chain_gift/marathon_activity_model.h"
#include "features/activities/list/offer_parts.h"
#include "features/chapters/chapter_model.h"
#include "features/player/payment/purchase_mgr.h"
#include "features/social/mail_model.h"
#include "game/shown_look.h"
#include "map/board/map_mgr.h"
#include "protocol/messages.h"
#include "server/feature.h"
#include "server/frame/dispatch.h"
#include "server/game_server.h"
#include "ui/windows/ui_mgr.h"

using namespace GameProto;
using Model = ActivityTaskUIModel;

namespace {

class Offers : public ActivitiesGame {
protected:
    // Orders a purchase without passing through the payment dialogs. The meaning of `value`
    // depends on `type`: the tests pass the id of an offer for activities, but the number of the
    // step, counted from one, for chain packages.
    static void Deliver(int type, int value) { Order(Format("buy {0} {1}", type, value)); }
};

// Follows one player through several offers in a row, so the expected gems add up: 60 for the
// package, 2 * 20 for the first jar and 9 * 20 for the second, 280 in all. A new purchase in the
// middle changes the sums below it.
TEST_F(Offers, PackagesAndPoolsAreDeliveredOnceEvenAfterTheirEnd) {
    // Both values are read before the hub opens. The count of dots must be the one from before the
    // first offer is looked at, because choosing the offer is expected to take away exactly one.
    const int dots = ActivityTaskUIModel::GetActivityShowMount(), gems = Gems();
    OpenHub();
    const int badge = std::stoi(Text("checkableRewardCountText"));
    const auto marks = FindAll("activityList/redDotImage").size();
    Choose(ACTIVITY_BUY_ITEM);
    EXPECT_EQ(Model::GetActivityShowMount(), dots - 1);
    EXPECT_EQ(FindAll("activityList/redDotImage").size(), marks - 1);
    EXPECT_EQ(FindAll("activityList/choiceImage").size(), 1) << "only the chosen offer is highlighted";
    EXPECT_THAT(Model::redDotList, testing::Contains(ActivityTaskUI::Instance->CurrentChoiceData()->OnlyId()))
        << "its dot stays away after a restart";
    EXPECT_THAT(Texts(Find("activityList")), testing::IsSupersetOf({"园丁礼包", "6天19小时"}));
    EXPECT_EQ(Text("checkableRewardCountText"), TextOf(badge - 1)) << "on the main screen";
    Wait(0.3);
    EXPECT_EQ(ActivityTaskUI::Instance->detailFade->Alpha(), 1) << "the page has faded in";
    Picture("activity_list");
    EXPECT_THAT(Texts(Find("notExpanded")),
                testing::IsSupersetOf({"园丁礼包", "180%", "0/3", "¥6", "x60", "剩余时间 6天19小时"}));
    // Each offer must be up to date before the server's new data arrives.
    HoldReplies(CmdProto::ActivityCmdGetSingleActivity);
    // This purchase takes the whole way through the dialogs, unlike those made with Deliver. While
    // the reply with the single activity is held, "1/3" can only come from the client's own count.
    Press("rechargeButton");
    Press("ChoicePaymentUI/confirmButton");
    Press("ConfirmUI/yesButton");
    Until("the end of the order", [] { return !PurchaseMgr::IsPurchasing(); });
    ClosePopup();
    EXPECT_EQ(Text("rechargeProgressText"), "1/3");
    ReleaseReplies();
    // A reference into the model, not a copy: the limits set below change the offer on show.
    GameProto::Activity_base_data& record = ActivityTaskUI::Instance->CurrentChoiceData()->Data();
    // One package has been bought by now. A limit of 1 is therefore used up, 0 never is, and 3
    // leaves two. The value 3 comes last because it is the limit shown at the start as "0/3", so
    // the record ends as it began.
    for (const auto& [most, mayBuy] : {std::pair{1u, false}, {0, true}, {3, true}}) {  // 0 means no limit
        record.set_max_count(most);
        // Changing the record does not redraw the page; the event tells it to look at the data
        // again.
        Model::Event_OneActivityDataChange(static_cast<int>(record.only_id()), ActivityUIType::UNTIMED);
        EXPECT_EQ(CanPress("rechargeButton"), mayBuy) << most;
    }
    EXPECT_EQ(Gems(), gems + 60);
    EXPECT_EQ(CountInBalls(10103), 2);

    const int pool = Choose(ACTIVITY_PRIZE_POOL)->OnlyId();
    // An empty jar cannot be bought. The two merges that follow reach two goals, which is what
    // enables the button and brings the progress to "2/".
    EXPECT_FALSE(CanPress("poolRechargeButton"));
    Model::CheckMergeOutput(10101, 5);
    Model::CheckMergeOutput(10102, 7);
    CatchUp();
    EXPECT_TRUE(CanPress("poolRechargeButton"));
    EXPECT_THAT(Text("poolProgress"), testing::HasSubstr("2/"));
    EXPECT_THAT(Texts(Find("detailRoom")), testing::IsSupersetOf({"合成聚宝罐", "¥12"}));
    EXPECT_THAT(Text("poolTime"), testing::StartsWith("剩余时间 163"));
    EXPECT_THAT(Find("sliderSchedule").Get<Image>()->FillAmount(), testing::AllOf(testing::Gt(0), testing::Lt(1)));
    EXPECT_THAT(Texts(Find("showItemPanel")), testing::Contains("x20"));
    Press("showCurrentRewardButton");
    Wait(0.5);
    // Each goal is worth 20 gems, the "x20" seen above, so two goals make 40.
    EXPECT_THAT(Texts(Find("showItemBG")), testing::Contains("x40")) << "what the jar holds after two goals";
    Press(Find("showItemPanel/tip3"), "poolButton");
    EXPECT_FALSE(IsShown("showItemBG"));
    EXPECT_THAT(Text("MapObjectMsgUI/titleText"), testing::StartsWith(ComUtil::GetNameForId(10102)));
    Press("MapObjectMsgUI/closeButton");
    // With the reply held, the empty jar after the purchase is the client's own doing. The same
    // check after the release shows that the server's data agrees and does not bring the old
    // progress back.
    HoldReplies(CmdProto::ActivityCmdGetSingleActivity);
    Deliver(RechargeProto::RECHARGE_TYPE_ACTIVITY, pool);
    ClosePopup();
    EXPECT_FALSE(CanPress("poolRechargeButton"));
    EXPECT_THAT(Text("poolProgress"), testing::HasSubstr("0/"));
    ReleaseReplies();
    EXPECT_THAT(Text("poolProgress"), testing::HasSubstr("0/")) << "the server has emptied the jar, too";
    EXPECT_EQ(Gems(), gems + 60 + 2 * 20);
    // Far more merges than the goals need, to show that the payment is capped: 9 * 20 = 180 gems
    // are added to the 100 won so far.
    Model::CheckMergeOutput(10102, 500);
    CatchUp();
    Deliver(RechargeProto::RECHARGE_TYPE_ACTIVITY, pool);
    ClosePopup();
    EXPECT_EQ(Gems(), gems + 60 + 2 * 20 + 9 * 20) << "no more than nine goals pay";

    const int festive = Choose(ACTIVITY_HAPPINESS)->OnlyId();
    Choose(ACTIVITY_BUY_RECHARGE_AREA);
    Picture("land_offer");
    EXPECT_FALSE(IsShown("discountedPricesText")) << "this offer has no discount";
    // The offer that ends is not the one on show, yet the selection is expected to go to the front
    // of the list. The id was kept in `festive` because the purchase further down needs it after
    // the offer has gone.
    Model::Event_OneActivityTimeOver(festive, ActivityUIType::UNTIMED);
    EXPECT_EQ(ActivityTaskUI::Instance->CurrentChoiceData(), Model::untimedActivityData.front());
    const int turtle = Choose(ACTIVITY_BUY_MONSTER)->OnlyId();
    // Lets the chosen offer itself run out. The null result below proves that the delivery that
    // follows cannot find it among the current offers.
    Skip(3 * 24h);
    EXPECT_EQ(ActivityTaskUI::Instance->CurrentChoiceData(), Model::untimedActivityData.front());
    EXPECT_EQ(Model::GetOneActivity(turtle), nullptr);
    const int spent = LoginState::UserAccount()->MothlyRecharge;
    // delivered although the offer ended while the player was paying
    Deliver(RechargeProto::RECHARGE_TYPE_ACTIVITY, turtle);
    ClosePopup();
    EXPECT_GT(LoginState::UserAccount()->MothlyRecharge, spent);
    EXPECT_EQ(CountInBalls(50502), 1);

    CutConnection();
    Reconnect();
    EXPECT_EQ(ActivityTaskUI::Instance->CurrentChoiceData(), Model::untimedActivityData.front())
        << "the open page shows an offer of the new list";
    // A precondition of the next delivery, hence ASSERT: if the ended offer were still kept in
    // this list, the purchase could be looked up there and the test would prove nothing.
    ASSERT_TRUE(Model::removeActivityData.empty());
    Deliver(RechargeProto::RECHARGE_TYPE_HAPPINESS, festive);  // delivered although the activity is in no list any more
    ClosePopup();
    EXPECT_EQ(CountInBalls(10104), 1);
    CloseHub();

    Model::CheckMergeOutput(10101, 5);
    CatchUp();
    // Takes the offers away after the jar has been filled, so the client cannot tell what the
    // purchase contains. The gems must then come from the server, which the result of Reconnect
    // and the comparison after the restart confirm.
    Model::allActivityData.clear();
    Deliver(RechargeProto::RECHARGE_TYPE_ACTIVITY, pool);
    EXPECT_TRUE(Reconnect()) << "the purchase has emptied the jar, so only a load can bring its contents";
    ExpectSameAfterRestart();
}

class FirstOffers : public ActivitiesGame {
protected:
    // Passes false where the other fixture relies on the default of the base class. The test then
    // gives the player the experience itself.
    FirstOffers() : ActivitiesGame(false) {}
};

TEST_F(FirstOffers, AppearWithTheirButtonAtLevelSix) {
    constexpr int kOpensAt = 6;
    int needed = 0;
    // Adds the experience of levels 1 to 5. Level 6 is left out because its row would count
    // towards the level after it.
    for (int level = 1; level < kOpensAt; ++level) needed += TableDataMgr::GetSingleRoleExpData(level)->exp;
    PlayerModel::Data().SetCurrentExp(needed);
    Wait(1);
    OpenHub();
    Wait(0.5);
    Picture("first_offers");
    EXPECT_EQ(Choose(ACTIVITY_BASIC_DATA_EXCHANGE), Model::untimedActivityData.front())
        << "the first offer takes coins";
    EXPECT_TRUE(Model::marketActivityData);
    // Needs no check of the activity type: protobuf returns a default message for a field that is
    // not set, so the lambda can run over every offer.
    const auto asksForRaids = [](const auto& offer) { return offer->Data().prize_pool_data().type() == 1; };
    EXPECT_TRUE(std::ranges::none_of(Model::allActivityData, asksForRaids)) << "offers for raids begin at level 10";
}

// Reports the same successes twice, once with the offers loaded and once before they have arrived
// after a new login. Neither run may be lost or counted twice.
TEST_F(Offers, EachPoolCountsItsOwnSuccesses) {
    // One run holds two victories but one of each other success. Two runs therefore give 2 * 2 = 4
    // for pools of type 1 and 2 for each of the other types.
    const auto succeed = [] {
        Model::CheckMergeOutput(20102, 3);
        Model::Event_DiamondChange(20);
        for (int victory = 0; victory < 2; ++victory) Model::Event_PlunderResult(1);
        Model::Event_ChapterStateChangeNotice(ChapterState::ChapterSuccess);
    };
    succeed();
    SignOut();
    // Must come before the login, which asks for the list. The second run then meets a client
    // without offers, and its successes have to be kept until the reply is released.
    HoldReplies(CmdProto::ActivityCmdGetActivityInfo);
    SignInAgain();
    succeed();  // before the offers have arrived
    ReleaseReplies();
    CatchUp();
    std::map<int, unsigned> goals;
    for (const auto& offer : Model::allActivityData) {
        const Activity_prize_pool_data& pool = offer->Data().prize_pool_data();
        if (offer->Data().activity_type() == ACTIVITY_PRIZE_POOL) goals[pool.type()] = pool.finish_count();
    }
    // Comparing whole maps also fails if a pool type is absent or an additional one appears, which
    // checks of single entries would not notice.
    EXPECT_EQ(goals, (std::map<int, unsigned>{{1, 4}, {2, 2}, {3, 2}, {4, 2}, {5, 2}}));
}

// The purchase is expected to leave the hub by itself: once the celebration is over, the main
// screen is on top although the test never closes the window.
TEST_F(Offers, LandIsShownAndItsVipLevelCelebratedAtOnce) {
    OpenHub();
    const int land = Choose(ACTIVITY_BUY_RECHARGE_AREA)->OnlyId();
    Deliver(RechargeProto::RECHARGE_TYPE_ACTIVITY, land);
    WaitForWindow("VIPLevelUpUI");
    WaitFor("the end of the celebration", [] { return !IsOpen("VIPLevelUpUI"); });
    EXPECT_EQ(Top(), "MainUI");
    EXPECT_EQ(Model::GetOneActivity(land), nullptr) << "bought land is no longer offered";
    ExpectSameAfterRestart();
}

TEST_F(Offers, AMonthCardFromTheListSendsItsGiftsByMail) {
    const int gems = Gems(), mails = MailModel::MailCount();
    OpenHub();
    const int card = Choose(ACTIVITY_BUY_MONTHLY_CARD)->OnlyId();
    Picture("month_card_offer");
    Deliver(RechargeProto::RECHARGE_TYPE_ACTIVITY, card);
    EXPECT_EQ(Tip(), "购买成功，每日礼物会发到邮箱");
    CatchUp();
    WaitForWindow("VIPLevelUpUI");
    WaitFor("the end of the celebration", [] { return !IsOpen("VIPLevelUpUI"); });
    EXPECT_FALSE(CanPress("rechargeButton"));
    EXPECT_EQ(MailModel::JuniorMonthCardRemain(), 30);
    EXPECT_EQ(MailModel::MailCount(), mails + 3)
        << "the first daily gift, the one that comes with the card, and the present of the new VIP level";
    // The balance stays as it was because the gifts wait in the three new mails; gems added at
    // once would be paid twice when the mails are opened.
    EXPECT_EQ(Gems(), gems);
    ExpectSameAfterRestart();
}

// The first request is lost with the connection, then the offer is bought until it is sold out.
// The count starting at "0/2" after the reconnection shows that the lost request was not booked.
TEST_F(Offers, ExchangesChargeOnceAndSurviveALostRequest) {
    const int gems = Gems(), gold = Gold();
    OpenHub();
    const int deal = Choose(ACTIVITY_DIAMOND_EXCHANGE)->OnlyId();
    // Kept as a copy while the offer exists. Once it is sold out, GetOneActivity returns null and
    // there is nothing left to read the name from.
    const std::string name = Model::GetString(*Model::GetOneActivity(deal))[0];
    EXPECT_THAT(Texts(Find("activityList")), testing::Contains(name));
    CutAtNext(CmdProto::ActivityCmdActDiamondExchange);
    Press("bundle/buyButton");
    EXPECT_TRUE(Reconnect()) << "the server may have booked the request";
    EXPECT_TRUE(IsTweening(*MapMgr::Instance()->dailyReward)) << "the entrances float on";
    OpenHub();
    Choose(ACTIVITY_DIAMOND_EXCHANGE);
    // Drops the lost request from the record, so that the count after the loop covers the two
    // rounds alone.
    ForgetSent();
    for (int times = 0; times < 2; ++times) {
        EXPECT_EQ(Text("bundle/purchasedText"), Format("{0}/2", times));
        EXPECT_EQ(Text("bundle/buyButton"), "60");
        // The second press must not send a request of its own. Two rounds with two presses each
        // give 2 requests and a cost of 2 * 60 = 120 gems.
        PressTwice("bundle/buyButton");
        ClosePopup();
    }
    EXPECT_EQ(CountSent(CmdProto::ActivityCmdActDiamondExchange), 2);
    EXPECT_EQ(Gems(), gems - 2 * 60);
    EXPECT_EQ(Model::GetOneActivity(deal), nullptr) << "sold out";
    EXPECT_THAT(Texts(Find("activityList")), testing::Not(testing::Contains(name)));

    Choose(ACTIVITY_BASIC_DATA_EXCHANGE);
    EXPECT_EQ(Text("exchangeTitle"), "花园换购");
    EXPECT_THAT(Texts(Row(2, "bundleList")), testing::ElementsAre("x1", "x1", "x20", "80", "0/1", "已购买", "40"));
    Press(Row(2, "bundleList"), "buyButton");
    ClosePopup();
    EXPECT_FALSE(Find(Row(2, "bundleList"), "buyButton").Get<Button>()->IsInteractable());
    EXPECT_THAT(Texts(Row(2, "bundleList")), testing::Contains("1/1"));
    Press(Row(0, "bundleList"), "buyButton");
    ClosePopup();
    EXPECT_EQ(Gold(), gold - 150);
    CloseHub();
    ExpectSameAfterRestart();
}

// Buys from one market through its page in the hub and through the tab in the shop, over several
// changes of stock. The egg costs 15 from the first stock and 12 from the next, so both together
// take 27 gems.
TEST_F(Offers, TheMarketSellsOnBothOfItsPagesAndHasNewStockEachDay) {
    constexpr int kEggPrice = 15, kPriceOfNextEgg = 12, kFlowerPrice = 100;
    const int gems = Gems(), gold = Gold(), stone = PlayerModel::Data().CurrentStone();
    OpenHub();
    EXPECT_TRUE(IsShown("consumptionActivityTab/tabRedDot")) << "the player has not looked today";
    CloseHub();
    // Opens the market by way of its card. The waits let the cards and then the page settle before
    // anything is pressed or pictured. It is used a second time after the reconnection, as the hub
    // has to be opened anew then.
    const auto openMarket = [] {
        OpenHub("consumptionActivityButton");
        const auto tab = [](const char* name) { return Find(name).Get<Image>()->GetPicture(); };
        // Compares the pictures of the tabs with each other instead of naming them: the open tab
        // must differ from the first, and the first must look like another tab that is not open.
        EXPECT_NE(tab("consumptionActivityButton"), tab("activityTaskButton")) << "the open tab is marked";
        EXPECT_EQ(tab("activityTaskButton"), tab("checkActivityButton")) << "the first tab is no longer marked";
        Wait(0.5);
        Picture("market_cards");
        Press(Row(0, "ConsumptionActivityUI"));
        Wait(1.5);
    };
    openMarket();
    Picture("market_page");
    EXPECT_THAT(Texts(Row(2, "marketList")), testing::Contains(TextOf(kEggPrice)));
    EXPECT_THAT(Texts(Row(0, "marketList")), testing::Contains(testing::HasSubstr(">3<"))) << "how many are left";
    // `good` is the row in the list, counted from zero. A press on the row opens its details, and
    // the purchase is made there.
    const auto buy = [](int good) {
        Press(Row(good, "marketList"));
        Press("MapObjectMsgUI/buyButton");
    };
    HoldReplies(CmdProto::ActivityCmdDealMarket);
    buy(2);
    // Discards the reply held since the purchase, so the server has taken the 15 gems but the
    // client never hears of it. The balance has to come right through the reconnection.
    LoseReplies();
    EXPECT_TRUE(Reconnect());
    EXPECT_EQ(Gems(), gems - kEggPrice) << "the server had booked the purchase, but its reply was lost";
    OpenHub();
    EXPECT_FALSE(IsShown("consumptionActivityTab/tabRedDot"));
    CloseHub();
    openMarket();
    EXPECT_TRUE(IsShown("marketList/soldOutImage"));
    // Set before the time moves on, so the request for the new list stays unanswered while the
    // flower is bought from the old one. After the release the sold-out sign must be gone and the
    // egg can be bought again.
    HoldReplies(CmdProto::ActivityCmdGetActivityInfo);
    SkipTo(5s);
    buy(1);
    ClosePopup();
    ReleaseReplies();
    EXPECT_EQ(PlayerModel::Data().CurrentStone(), stone - kFlowerPrice)
        << "until the new list arrives, players get what the old one shows";
    EXPECT_FALSE(IsShown("marketList/soldOutImage"));
    buy(2);
    WaitFor("what was bought", [] { return IsShown("GetObjectUI/confirmButton"); });
    Wait(0.5);
    Picture("market_bought");
    EXPECT_NE(Tip(), L10NMgr::GetText(24300002)) << "the tip would cover the picture of the purchase";
    ClosePopup();
    EXPECT_EQ(Gems(), gems - kEggPrice - kPriceOfNextEgg);

    // Moves on until another market has replaced the current one. An ASSERT in a lambda leaves the
    // lambda and not the test, so the steps after a call still run when the market has not
    // changed.
    const auto nextMarket = [] {
        const int ended = Model::marketActivityData->OnlyId();
        Skip(2 * 24h);
        Wait(0.5);
        ASSERT_NE(Model::marketActivityData->OnlyId(), ended);
    };
    // Leaves the details open on purpose, to see that they close when their offer ends.
    Press(Row(2, "marketList"));
    nextMarket();
    EXPECT_FALSE(IsOpen("MapObjectMsgUI")) << "the offer has ended";
    Press(Row(2, "marketList"));  // opens an offer of the new market
    Press("MapObjectMsgUI/closeButton");
    Press("returnButton");
    Wait(1.5);
    EXPECT_FALSE(CanPress("returnButton"));
    // The rows follow the order of residentActivityData, so size - 1 is the last card.
    Press(Row(static_cast<int>(Model::residentActivityData.size()) - 1, "wrapContent"), "enterButton");
    Wait(1);
    EXPECT_TRUE(CanPress("lotteryButton")) << "the other cards have come back";

    CloseHub();
    Press("shopButton");
    Press("activityTab/tabButton");
    Wait(0.5);
    Picture("market_tab");
    EXPECT_THAT(Text("activityShopCountdown"), testing::Not(testing::IsEmpty()));
    EXPECT_THAT(Texts(Row(0, "goodsList")),
                testing::ElementsAre("晨光晶簇", "剩余3", "x1", "一簇晶石，点击后化作光，净化土地。", "200", "120"));
    EXPECT_THAT(Texts(Row(1, "goodsList")),
                testing::ElementsAre("灵花", "剩余2", "x1", "花瓣上总挂着露珠，精灵能采到晶石和小苗。", "100"))
        << "without a list price, because it is not lower";
    ForgetSent();
    // Keeps the first purchase waiting, which must lock the goods until its reply is there. This
    // is the 1 in the count of requests below.
    HoldReplies(CmdProto::ActivityCmdDealMarket);
    Press(Row(1, "goodsList"));
    Wait(1);
    EXPECT_FALSE(CanPress("goodsList/itemButton")) << "no purchase while another one waits";
    ReleaseReplies();
    // Three pieces are left, as the text "剩余3" showed, so the fourth press must not send anything.
    // The gold falls by 3 * 120 = 360: the lower price counts, not the 200 shown beside it.
    for (int times = 0; times < 4; ++times) Press(Row(0, "goodsList"));
    EXPECT_EQ(CountSent(CmdProto::ActivityCmdDealMarket), 1 + 3) << "no purchase of sold-out goods";
    EXPECT_EQ(Gold(), gold - 3 * 120);
    EXPECT_TRUE(IsShown("goodsList/soldOutContent"));

    // The shop stays open during the change, so the new stock has to reach a tab that is already
    // on show.
    nextMarket();
    EXPECT_FALSE(IsShown("goodsList/soldOutContent")) << "in the open shop";
    const int before = Gold();
    Press(Row(0, "goodsList"));
    EXPECT_EQ(Gold(), before - 120);
    ExpectSameAfterRestart();
}

TEST_F(Offers, AMarketItemIsGrantedWithTheReplyUnlessSoldOutMeanwhile) {
    constexpr int kBought = 24300002, kHasChanged = 93700000;
    const int coins = Gold();
    // Makes the price in coins too high while the other currencies stay as they are, so rows 0 and
    // 1 must differ in colour. The old amount is put back before the real purchase.
    PlayerModel::Data().SetCurrentGold(0);
    Press("shopButton");
    Press("activityTab/tabButton");
    Wait(0.5);
    const auto priceColor = [](int row) { return ColourOf(Find(Row(row, "goodsList"), "currentPrice")); };
    EXPECT_NE(priceColor(0), priceColor(1)) << "only the price in coins is too high";
    Press(Row(0, "goodsList"));
    WaitForWindow("CurrencyNotEnoughUI");
    Press("closeBtn");
    PlayerModel::Data().SetCurrentGold(coins);
    // Until the reply is released, neither the message nor the crystal may appear; checking right
    // after the press would be too late without the hold.
    HoldReplies(CmdProto::ActivityCmdDealMarket);
    Press(Row(0, "goodsList"));
    Wait(0.5);
    EXPECT_NE(Tip(), L10NMgr::GetText(kBought));
    EXPECT_EQ(CountInBalls(10103), 0);
    ReleaseReplies();
    EXPECT_EQ(Tip(), L10NMgr::GetText(kBought));
    EXPECT_EQ(CountInBalls(10103), 1);

    const int gold = Gold();
    // Buys on the server in the player's name, behind the client's back. One of the three pieces
    // was bought above, so two purchases use up the rest while the shop still shows stock. The
    // next press must then be refused without a charge.
    Server().Visit([](Server::Call& call) {
        Request_deal_item_event event;
        event.set_activity_id(Model::marketActivityData->OnlyId());
        for (int left = 0; left < 2; ++left) {
            Server::Dispatch(call.world, call.player, CmdProto::ActivityCmdDealMarket, event.SerializeAsString());
        }
    });
    Press(Row(0, "goodsList"));
    EXPECT_EQ(Tip(), L10NMgr::GetText(kHasChanged));
    EXPECT_TRUE(IsShown("goodsList/soldOutContent"));
    EXPECT_EQ(Gold(), gold);
    Press("ShopUI/closeButton");

    OpenHub();
    const int gems = Gems();
    PlayerModel::Data().SetCurrentGem(0);
    Choose(ACTIVITY_DIAMOND_EXCHANGE);
    // A reference to the label itself, read again after the purchase window closes. It needs the
    // button to live on and be recoloured in place.
    const Label& price = *Find("bundle/buyButton").Get<OfferButton>()->caption;
    const Color tooDear = price.GetColor();
    Press("bundle/buyButton");
    WaitForWindow("CurrencyNotEnoughUI");
    // Set while the window about the shortage is open, so closing it is the moment at which the
    // colour of the price has to be renewed.
    PlayerModel::Data().SetCurrentGem(gems);  // as if the player had bought some
    Press("closeBtn");
    EXPECT_NE(price.GetColor(), tooDear) << "the price is no longer red";
    FailNext(CmdProto::ActivityCmdActDiamondExchange);
    Press("bundle/buyButton");
    EXPECT_EQ(Top(), "AllActivityUI") << "a refused purchase leaves the window open";
}

// Goes through the chain in order: two free steps by hand, then steps 3 and 6 as delivered
// purchases, each under a different disturbance of the list request.
TEST_F(Offers, TheChainGiftIsTakenStepByStep) {
    const int gems = Gems();
    constexpr int kTaken = 35507003;
    EXPECT_TRUE(IsShown("marathonRedDotSceneObject")) << "the first step is free";
    Press("marathonActivityButton");
    EXPECT_THAT(Texts(), testing::IsSupersetOf({"礼物小径", "免费", "x2", "¥6"}));
    Press(Row(1), "lockButton");
    EXPECT_EQ(Tip(), L10NMgr::GetText(35507004));
    // Without the list's reply, the second step can only open because the client itself marks the
    // first one as taken. The double press must still count once, which makes 2 requests for two
    // steps.
    HoldReplies(CmdProto::GetChainGiftActivityData);
    PressTwice("buyButton");
    ClosePopup();
    EXPECT_THAT(Texts(Row(0)), testing::Contains(L10NMgr::GetText(kTaken)));
    EXPECT_EQ(FindAll("maskImage").size(), 1) << "only the taken step is dark";
    Press(Row(1), "buyButton");  // the next step is open before the new data arrives
    ClosePopup();
    ReleaseReplies();
    EXPECT_EQ(CountSent(CmdProto::GetRewardChainGiftActivity), 2);
    EXPECT_FALSE(MarathonActivityModel::showRedDot);
    EXPECT_FALSE(IsShown("marathonRedDotSceneObject")) << "the next step costs money";

    // Empty the list of gifts, as it is at a login when an earlier purchase is delivered before the list arrives.
    MarathonActivityModel::allActivityList.clear();
    Deliver(RechargeProto::RECHARGE_TYPE_CHAIN_PACKAGE, 3);
    ClosePopup();
    EXPECT_EQ(LoginState::UserAccount()->MothlyRecharge, 6) << "the purchase counts towards a minor's monthly limit";
    // The two free steps bring 5 gems and the bought one 60.
    EXPECT_EQ(Gems(), gems + 5 + 60);
    // An index from zero: with steps 1 to 3 taken, the view moves to the fourth.
    EXPECT_EQ(MarathonActivityModel::moveIndex, 3);

    CutAtNext(CmdProto::GetChainGiftActivityData);
    Deliver(RechargeProto::RECHARGE_TYPE_CHAIN_PACKAGE, 6);
    // Step 6 is at index 5, since steps are numbered from one and the list from zero. It has to be
    // marked at once, although the request for the new list was cut.
    EXPECT_TRUE(MarathonActivityModel::allActivityList[5].buyState) << "otherwise the step could be bought twice";
    ForgetSent();
    EXPECT_FALSE(Reconnect());
    // The list that was cut off is requested again, once, after the reconnection.
    EXPECT_EQ(CountSent(CmdProto::GetChainGiftActivityData), 1);
    ClosePopup();
    ExpectSameAfterRestart();
    Skip(10 * 24h);
    EXPECT_FALSE(IsOpen("MarathonActivityUI"));
    EXPECT_FALSE(IsShown("marathonActivityButton"));
}

// Here the client has neither the list nor a reply to its request, so it cannot know what step 3
// contains. The 60 gems must come with the data loaded on reconnecting.
TEST_F(Offers, ChainGiftsArriveEvenIfTheRequestForTheirListIsLost) {
    const int gems = Gems();
    MarathonActivityModel::allActivityList.clear();
    CutAtNext(CmdProto::GetChainGiftActivityData);
    Deliver(RechargeProto::RECHARGE_TYPE_CHAIN_PACKAGE, 3);
    EXPECT_TRUE(Reconnect()) << "only the server knows what was bought";
    EXPECT_EQ(Gems(), gems + 60);
    ExpectSameAfterRestart();

    Press("marathonActivityButton");
    // Row 2 is left out because it is the step 3 already delivered. Row 5 costs money and goes
    // through the payment dialogs; the loop waits for its order to end before it closes the popup.
    for (const int step : {0, 1, 3, 4, 5, 6}) {
        Press(Row(step), "buyButton");
        if (step == 5) {
            Press("ChoicePaymentUI/confirmButton");
            Press("ConfirmUI/yesButton");
            Until("the end of the order", [] { return !PurchaseMgr::IsPurchasing(); });
        }
        ClosePopup();
    }
    // 60 are from the delivered step, and 5 + 300 + 20 from the six taken in the loop: 385 in all.
    EXPECT_EQ(Gems(), gems + 60 + 5 + 300 + 20);
    EXPECT_EQ(Top(), "MainUI") << "no gift is left";
    EXPECT_FALSE(IsShown("marathonActivityButton"));
}

// Builds a share offer by hand and puts it into the model, then supplies the server's answer
// itself.
TEST_F(Offers, AShareIsRewardedOnlyAfterTheReply) {
    constexpr int kCrystal = 10103;
    Activity_base_data record;
    record.set_only_id(77);
    record.set_activity_type(ACTIVITY_SHARE);
    Common_item& crystals = *record.add_reward_data_list();
    crystals.set_id(kCrystal);
    crystals.set_count(2);
    const auto share = std::make_shared<ActivityTaskData>();
    share->Init(record);
    share->shareActivitying = true;
    Model::allActivityData.push_back(share);
    Model::Event_RefreshMianUIRedDot();

    Act_activity_data_response success;
    success.set_type(RECEIVE_ACTIVITY_RESPONSE_SUCCESS);
    // Has to be prepared before ShareSuccess, which sends the request. The crystals must still be
    // at zero right after that call and reach the 2 set in the record once the answer is handled.
    AnswerNext(CmdProto::ActivityCmdGetActivityReward, success);
    Model::ShareSuccess();
    EXPECT_EQ(CountInBalls(kCrystal), 0) << "the server opens balls by their index";
    CatchUp();
    EXPECT_EQ(CountInBalls(kCrystal), 2);
}

}  // namespace
