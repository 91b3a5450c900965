/*
 * Plays purchases through the running game, a pretend payment platform and the server, and checks
 * that paid goods arrive once and unpaid ones not at all. An order asks how to pay, gets a ticket,
 * goes through the store and sends a receipt, and a push from the server brings the goods. The
 * tests break this path by cutting the connection, holding replies back or giving web requests an
 * empty answer. The last leaves an order paid but without its goods, so that a restore has to
 * fetch them. The end of an order therefore does not prove a delivery, and the tests check the
 * goods separately.
 */
#include "config/rows/shop_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/account_data.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/device/device.h"
#include "engine/device/web.h"
#include "engine/scene/life.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/activities/activity_task_data.h"
#include "features/activities/activity_task_ui_model.h"
#include "features/player/monthly_card_model.h"
#include "features/player/payment/purchase_mgr.h"
#include "features/shop/common_shop_game_data.h"
#include "features/shop/shop_ui_ctrl.h"
#include "features/shop/shop_ui_model.h"
#include "features/social/mail_model.h"
#include "game/game.h"
#include "game/relay.h"
#include "lifecycle/login/login_ui_model.h"
#include "lifecycle/zorv_native_call_game.h"
#include "map/board/map_mgr.h"
#include "map/panels/map_unlock_slider.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "server/game_server.h"
#include "ui/rewards/get_object_ui_ctrl.h"
#include "ui/windows/common_object_mgr.h"
#include "ui/windows/ui_mgr.h"

using namespace CmdProto;

// The helpers are static so that the lambdas in the tables of cases, which are stored as plain
// function pointers and cannot capture anything, can call them.
class Orders : public Game {
protected:
    static constexpr int kSixtyGems = 1, kStarterBundle = 7, kEgg = 55001, kStillRestoring = 31500021,
                         kDaysLeft = 23800027;

    static int Gems() { return PlayerModel::Data().CurrentGem(); }
    static void PaymentsWill(PretendPayment outcome) { Platform().payment = outcome; }
    static void CloseRewards() {
        CommonObjectMgr::GetObjectCtrl()->Clear();
        Frame();
    }
    /// Starts an order, and confirms the way to pay if the game asks for it.
    static void Start(int row = kSixtyGems) {
        CloseRewards();
        PurchaseMgr::StartPurchase(RechargeProto::RECHARGE_TYPE_NORMAL, row,
                                   TableDataMgr::GetSinglePurchaseData(row)->productId, "");
        Confirm();
    }
    static void Confirm() {
        // The question how to pay depends on a reply of the server, so the game must catch up
        // before the window is looked for. If it does not open, as with a refused order or a web
        // page, there is nothing to confirm.
        CatchUp();
        if (IsOpen("ChoicePaymentUI")) Press("ChoicePaymentUI/confirmButton");
    }
    // Orders land through its activity, a different way than Start. It does not confirm the way to
    // pay, which is left to the caller.
    static void TakeTheOfferOfLand() {
        const auto offer =
            std::ranges::find(ActivityTaskUIModel::allActivityData, GameProto::ACTIVITY_BUY_RECHARGE_AREA,
                              [](const auto& each) { return each->Data().activity_type(); });
        if (offer == ActivityTaskUIModel::allActivityData.end()) throw std::runtime_error("no land is offered");
        ActivityTaskUIModel::Event_RechargeOneActivity((*offer)->Data());
    }
    static void UntilEnded() {
        // The flag also falls after a failed payment or a lost receipt, so this says nothing about
        // success.
        Until("the end of the order", [] { return !PurchaseMgr::IsPurchasing(); });
        CatchUp();
    }
    static void Buy(int row = kSixtyGems) {
        PaymentsWill(PretendPayment::Succeed);
        Start(row);
        UntilEnded();
    }
    /// Starts an order, and waits until the store asks the player to confirm the payment.
    static void StartAndWaitInTheStore(int row = kSixtyGems) {
        PaymentsWill(PretendPayment::Ask);
        Start(row);
        WaitForWindow("ConfirmUI");
    }
    // Runs the button's handler directly and waits for nothing afterwards, so the caller controls
    // what happens between the payment and the answer to the receipt.
    static void PayUnheard() { Find("ConfirmUI/yesButton").Get<Button>()->clicked(); }
    /// Taps the ball, and expects that it opens only after the paid goods have arrived. Call after the payment, while
    /// the server's replies are held back.
    static void ExpectGoodsBeforeOpening(const MapObject& ball) {
        // The replies are still held back here, so a ball that opened at once would take its place
        // in the list before the paid goods do. The server has the goods first, and the comparison
        // after the restart would show the difference.
        ASSERT_TRUE(Tap(ball));
        Wait(2);
        ReleaseReplies();
        Wait(2);
        // The egg is gone once the ball has been opened, while the balls of the bundle must still
        // be there.
        EXPECT_THAT(InBalls(), testing::Not(testing::Contains(kEgg)));
        EXPECT_THAT(InBalls(), testing::Not(testing::IsEmpty()));
        ExpectSameAfterRestart();
    }
};

TEST_F(Orders, GoAllTheWayFromATapToTheGoods) {
    const int gems = Gems();
    Press("shopButton");
    Press("purchaseTab/tabButton");
    Picture("shop_gems");
    const auto& goods = *ShopUIModel::PaidGoodsList().at(0)->tableData;
    // This text is offered only until the first purchase; the same row is checked again below.
    const std::string makesVip = L10NMgr::GetText(23800022);
    EXPECT_THAT(Texts(Row(0, "wrapContent")),
                testing::IsSupersetOf({L10NMgr::GetText(goods.productName), L10NMgr::GetText(goods.priceText),
                                       std::string("<sprite name=icon_diamond>60"), std::string("60"), makesVip}));
    EXPECT_THAT(Texts(Row(6, "wrapContent")), testing::IsSupersetOf({"x3", "x1", "x2"})) << "what is in the bundle";
    Press(Row(0, "wrapContent"), "goodsButton");
    EXPECT_EQ(Text("ChoicePaymentUI/priceText"), "￥6");
    Press("weChatButton");
    const auto isHighlighted = [](const char* mark) { return Find(mark).Get<Image>()->IsEnabled(); };
    EXPECT_TRUE(isHighlighted("weChatToggleBg"));
    EXPECT_FALSE(isHighlighted("alibabaToggleBg"));
    Press("ChoicePaymentUI/confirmButton");
    Wait(0.5);
    Picture("shop_pretend_store");
    Press("ConfirmUI/yesButton");
    UntilEnded();
    EXPECT_EQ(Gems(), gems + 60);
    EXPECT_EQ(Sent<RechargeProto::Create_ticket_request>(LoginCmdCreateTicket)[0].info().platform(),
              RechargeProto::RECHARGE_PLATFORM_WECHAT);
    EXPECT_TRUE(CommonObjectMgr::GetObjectCtrl()->Object().IsActive());
    EXPECT_FALSE(IsOpen("LinkServerUI"));
    EXPECT_THAT(Texts(Row(0, "wrapContent")), testing::Not(testing::Contains(makesVip))) << "the player is one now";

    // Buy only confirms and does not choose a way to pay, so the platform of the second ticket
    // shows what the game had preselected.
    Buy(ShopUIModel::ShopDataID_SeniorMonthCard);
    EXPECT_TRUE(MonthlyCardModel::IsSeniorMonthCardValid());
    EXPECT_EQ(Sent<RechargeProto::Create_ticket_request>(LoginCmdCreateTicket)[1].info().platform(),
              RechargeProto::RECHARGE_PLATFORM_WECHAT)
        << "the next order offers the last way to pay first";
    // The gift mail of the first card gets time to arrive, so that the count below rises only by
    // the gift of the second.
    CommonObjectMgr::GetObjectCtrl()->Clear();
    Wait(2);
    const int mails = MailModel::MailCount();
    Buy(ShopUIModel::ShopDataID_JuniorMonthCard);
    EXPECT_EQ(MailModel::MailCount(), mails + 1) << "the first gift comes at once";
    Row(8, "wrapContent");
    Picture("shop_month_cards");
    const auto left = [](int days) { return Format(L10NMgr::GetText(kDaysLeft), days); };
    // Both cards were bought moments ago. Depending on how much of the day counts as passed, 30 or
    // 29 days are left.
    for (const SceneObject* card : FindAll("monthCardContent"))
        EXPECT_THAT(Texts(*card), testing::Contains(testing::AnyOf(left(30), left(29))));
    EXPECT_EQ(FindAll("monthCardContent").size(), 2);
    // Taken while the bundle is still on sale. The new player at the end must see the same number
    // again, because for that player the bundle has not been sold.
    const std::size_t listed = ShopUIModel::PaidGoodsList().size();
    Buy(kStarterBundle);
    EXPECT_EQ(ShopUIModel::PaidGoodsList().size(), listed - 1);
    for (const int item : {50301, 40301, 10103}) EXPECT_THAT(InBalls(), testing::Contains(item));
    const int afterAll = Gems();
    // The order is turned down, so there is nothing to wait for, and the bundle must not be
    // charged in the total below either.
    Buy(kStarterBundle);
    EXPECT_EQ(Gems(), afterAll) << "the bundle is sold only once";
    UIMgr::HideUI("ShopUI");
    CloseRewards();
    Wait(1);
    EXPECT_EQ(Text("MainUI/gemBar/text"), TextOf(Gems()));
    ExpectSameAfterRestart();

    SignOut();
    SignInAgain();
    EXPECT_TRUE(MonthlyCardModel::IsSeniorMonthCardValid());
    // The gems, the two month cards and one bundle, in the order of purchase: 111 in all. The
    // value is read after a new sign-in, so it comes from the server.
    EXPECT_EQ(LoginState::UserAccount()->MothlyRecharge, 6 + 68 + 25 + 12);
    SignOut();
    // A new player in the same process shows whether the models still hold anything of the
    // previous one.
    SignInAsNewPlayer();
    EXPECT_FALSE(MonthlyCardModel::IsSeniorMonthCardValid());
    EXPECT_EQ(ShopUIModel::PaidGoodsList().size(), listed);
}

TEST_F(Orders, TheFirstOpensItsOwnAreaBeforeTheFreeOne) {
    constexpr int kOrder = 303, kBoughtArea = 504, kFreeArea = 501;
    // The function returns true while the area is still locked, contrary to what its name
    // suggests.
    const auto isSealed = [](int area) { return MapMgr::IsUnlockHighEndArea(area); };
    Buy(kOrder);
    WaitFor("the bought area", [&] { return !isSealed(kBoughtArea); }, 10);
    EXPECT_TRUE(isSealed(kFreeArea)) << "the camera can show only one area at a time";
    WaitForWindow("VIPLevelUpUI");
    // The test closes this window itself before it waits for the free area, as a player would.
    UIMgr::HideUI("VIPLevelUpUI");
    WaitFor("the free area", [&] { return !isSealed(kFreeArea); }, 10);
    ExpectSameAfterRestart();
}

TEST_F(Orders, AreDeliveredOnceIfPaidAndNeverIfUnpaid) {
    // All cases run one after the other in the same game. Each must leave it ready for the next
    // order, which the checks after each case make sure of.
    const struct {
        const char* what;
        bool isPaid;
        void (*play)();
    } cases[] = {
        {"cut while asking how to pay", false,
         [] {
             // Cuts and failures have to be arranged before Start, because Start already runs
             // through the question and the ticket.
             CutAtNext(LoginCmdGetThirdPayFlag);
             Start();
             Reconnect();
         }},
        {"cut while the ticket is made", false,
         [] {
             CutAtNext(LoginCmdCreateTicket);
             Start();
             Reconnect();
         }},
        {"ticket refused", false,
         [] {
             FailNext(LoginCmdCreateTicket, 0);
             Start();
         }},
        {"payment declined", false,
         [] {
             PaymentsWill(PretendPayment::Fail);
             Start();
             UntilEnded();
         }},
        {"the store's question is closed", false,
         [] {
             StartAndWaitInTheStore();
             // Closing the question without an answer must end the order like a refusal, or the
             // game would wait for the store forever.
             UIMgr::HideUI("ConfirmUI");
             UntilEnded();
         }},
        {"game ended while the store hangs", false,
         [] {
             PaymentsWill(PretendPayment::Hang);
             // The store never answers here, so UntilEnded would not return. Only the new sign-in
             // frees the game for the next order.
             Start();
             SignOut();
             SignInAgain();
         }},
        {"paid without a connection", true,
         [] {
             StartAndWaitInTheStore();
             NetMgr::CloseSocketSliently();
             PayUnheard();
             UntilEnded();
             NetMgr::SetDisconnectFlag(true);
             // Reconnect returns false if the game went on silently and true if it loaded
             // everything again. The silent one does not bring the goods, so a second one follows.
             EXPECT_FALSE(Reconnect());
             EXPECT_TRUE(Reconnect()) << "a load brings the goods";
         }},
        {"paid, and the game ends before the push", true,
         [] {
             StartAndWaitInTheStore();
             NetMgr::CloseSocketSliently();
             PayUnheard();
             UntilEnded();
             LoginState::StatusWhenDisconnected = DisconnectStatus::BeforeLogin;  // prevents a silent reconnect
             Restart();
         }},
        {"the receipt is lost, and the server restarts", true,
         [] {
             // The payment succeeds, but the receipt gets an empty answer. The order stays open
             // until a restore, which needs the normal answers that are set again below.
             WebRequest::AnswerWith([](const WebCall&) { return WebAnswer(); });
             Buy();
             WebRequest::AnswerWith(nullptr);
             const int before = Gems();
             Restart();
             SignOut();
             // Keeps the restore after the sign-in unfinished, so that the new order meets it and
             // has to be refused with a tip.
             HoldReplies(LoginCmdGetTicketStatus);
             SignInAgain();
             Start();
             EXPECT_EQ(Tip(), L10NMgr::GetText(kStillRestoring)) << "the old order may be for the same goods";
             ReleaseReplies();
             Until("the goods", [&] { return Gems() > before; });
         }},
        {"the connection is cut during the next payment", true,
         [] {
             WebRequest::AnswerWith([](const WebCall&) { return WebAnswer(); });
             Buy();
             WebRequest::AnswerWith(nullptr);
             // Two orders are now open: the older is paid and lacks its goods, the newer waits in
             // the store. The reconnect must not settle the older one while the player is still
             // deciding.
             StartAndWaitInTheStore(kStarterBundle);
             CutConnection();
             Reconnect();
             Wait(1);
             EXPECT_TRUE(PurchaseMgr::IsPurchasing()) << "the result of the older order would end the payment";
             const int before = Gems();
             // The newer order ends unpaid, which makes room for the restore of the older one. So
             // the case brings 60 gems and no bundle.
             Press("ConfirmUI/noButton");
             Until("the goods", [&] { return Gems() > before; });
             Until("the end of the restore", &PurchaseMgr::CanStartPurchase);
         }},
        {"the receipt is answered while the player signs in again", true,
         [] {
             StartAndWaitInTheStore();
             PayUnheard();
             const auto account = LoginState::UserAccount();
             // Puts an empty account in place while the receipt is under way, as during a sign-in.
             // The order must end all the same, and `account` keeps the real one alive until it is
             // put back.
             LoginUIModel::SetUserAccount(std::make_shared<AccountData>());
             UntilEnded();
             LoginUIModel::SetUserAccount(account);
         }},
        {"the push comes twice", true,
         [] {
             Buy();
             GameProto::Server_send_purchase_reward again;
             again.set_status(GameProto::GAME_COMMON_STATUS_SUCCESS);
             again.set_recharge_type(RechargeProto::RECHARGE_TYPE_NORMAL);
             again.set_product_id(kSixtyGems);
             // The order has ended, but its item still holds the ticket. The push thus repeats a
             // delivery that has already been counted, and must not add another 60 gems.
             again.set_ticket_id(PurchaseMgr::currentItem().ticketId);
             Push(PurchaseNotify, again);
         }},
    };
    int expected = Gems();
    for (const auto& [what, isPaid, play] : cases) {
        SCOPED_TRACE(what);
        play();
        Wait(1);
        // The sum runs through all cases, so goods that arrive too late or twice also show up in a
        // later case.
        expected += isPaid ? 60 : 0;
        ASSERT_EQ(Gems(), expected);
        ASSERT_TRUE(PurchaseMgr::CanStartPurchase());
        ASSERT_FALSE(IsOpen("LinkServerUI"));
    }
    ExpectSameAfterRestart();
}

TEST_F(Orders, AreNotPaidTwiceWhileTheGoodsOfTheFirstAreMissing) {
    static constexpr int kLand = 503;
    // Static, so that the lambdas without captures can read it. It is set when the test first gets
    // here, before any purchase.
    static const int gems = Gems();
    const struct {
        const char* what;
        void (*order)();
        void (*orderAgain)();  // the same goods; land is sold in two ways
        bool (*hasCome)();
    } cases[] = {
        {"gems", [] { Start(); }, [] { Start(); }, [] { return Gems() == gems + 60; }},
        {"land", &TakeTheOfferOfLand,
         [] {
             MapMgr::ShowUnlockHighEndArea(*MapMgr::mapUnlockCacheDict().at(kLand).slider);
             Press("AdvancedAreaUnlockTipUI/buyButton");
         },
         [] { return !MapMgr::IsUnlockHighEndArea(kLand); }},
    };
    PaymentsWill(PretendPayment::Succeed);
    for (const auto& [what, order, orderAgain, hasCome] : cases) {
        SCOPED_TRACE(what);
        CloseRewards();
        ForgetSent();
        // The first order is paid but gets no goods, and the web stays silent for the first
        // repetition as well.
        WebRequest::AnswerWith([](const WebCall&) { return WebAnswer(); });
        order();
        Confirm();
        UntilEnded();
        orderAgain();
        // The repetition must look for the paid order instead of making a new ticket. With the web
        // still silent this fails, and the player may try again.
        EXPECT_TRUE(PurchaseMgr::IsRestoring());
        Until("the failure", [] { return PurchaseMgr::CanStartPurchase(); });
        EXPECT_FALSE(IsOpen("LinkServerUI"));

        WebRequest::AnswerWith(nullptr);
        orderAgain();
        Until("the end of the restore", [] { return PurchaseMgr::CanStartPurchase(); });
        WaitFor("the goods", hasCome, 10);
        // Three attempts, but one ticket: the first order made it, and both repetitions used the
        // restore.
        EXPECT_EQ(CountSent(LoginCmdCreateTicket), 1);
        EXPECT_FALSE(IsOpen("AdvancedAreaUnlockTipUI")) << "it would sell the land again";
    }
    // The tickets have not been forgotten since the land was ordered, so this one is the second.
    // The gems are 60 from the first case and 60 from now.
    Buy();
    EXPECT_EQ(Gems(), gems + 120) << "after the delivery, the same goods can be bought again";
    EXPECT_EQ(CountSent(LoginCmdCreateTicket), 2);
    ExpectSameAfterRestart();
}

TEST_F(Orders, ArriveAfterTheGameHasBeenLoadedAgain) {
    const int gems = Gems();
    WebRequest::AnswerWith([](const WebCall&) { return WebAnswer(); });
    Buy();
    WebRequest::AnswerWith(nullptr);
    LoginState::StatusWhenDisconnected = DisconnectStatus::BeforeLogin;  // prevents a silent reconnect
    CutConnection();
    EXPECT_TRUE(Reconnect());
    // No further order is started here, so the load itself must set off the restore. It takes a
    // while after the reconnect, hence the wait.
    Until("the goods", [=] { return Gems() == gems + 60; });
}

TEST_F(Orders, BringTheirGoodsBeforeABallThatWaitsForTheConnection) {
    MapObject& ball = Receive({kEgg});
    StartAndWaitInTheStore(kStarterBundle);
    // Stalls the connection before the payment. The receipt goes out as a web request and can
    // still be answered, while the push with the goods gets stuck, so the order ends before the
    // game knows of its goods.
    TheRelay().Stall();
    PayUnheard();
    UntilEnded();
    ExpectGoodsBeforeOpening(ball);
}

TEST_F(Orders, AreLeftToTheWebPageOfAStoreThatHasOne) {
    std::string opened;
    Device::OpenAddressesWith([&](const std::string& address) {
        opened = address;
        return true;
    });
    RechargeProto::Third_party_pay_flag_response store;
    store.set_is_on(true);
    store.set_url("https://pay.example.org/?");
    AnswerNext(LoginCmdGetThirdPayFlag, store);
    Start();
    // The function above refers to the local `opened` and must not outlive the test.
    Device::OpenAddressesWith(nullptr);
    EXPECT_TRUE(opened.starts_with(Format("https://pay.example.org/?user_id={0}&package=", LoginState::UserID())));
    EXPECT_THAT(opened, testing::HasSubstr(Format("&product_id={0}&", PurchaseMgr::currentItem().productIdentifier)));
    // The web page takes over the payment, so the game makes no ticket and is free for another
    // order at once.
    EXPECT_EQ(CountSent(LoginCmdCreateTicket), 0);
    EXPECT_TRUE(PurchaseMgr::CanStartPurchase());

    CutConnection();
    // the game must load everything again: the server may have delivered goods while the connection was cut
    WaitForWindow("ReConnectUI");
    EXPECT_TRUE(Reconnect());
}

TEST_F(Orders, PaidOnAWebPageArriveBeforeABallIsOpened) {
    MapObject& ball = Receive({kEgg});
    Device::OpenAddressesWith([](const std::string&) { return true; });
    RechargeProto::Third_party_pay_flag_response store;
    store.set_is_on(true);
    AnswerNext(LoginCmdGetThirdPayFlag, store);
    Start(kStarterBundle);
    Device::OpenAddressesWith(nullptr);
    Life::AppPaused(true);
    TheRelay().Stall();
    // Stands for the payment on the web page. The server delivers while the game is paused, and
    // the push is stuck in the stalled connection when the game resumes. There is neither a ticket
    // nor a receipt that could tell the game to expect goods.
    EXPECT_EQ(Server().Control(Format("buy {0} {1}", int{RechargeProto::RECHARGE_TYPE_NORMAL}, kStarterBundle)), "");
    Life::AppPaused(false);
    ExpectGoodsBeforeOpening(ball);
}

TEST_F(Orders, FailOnlyIfTheirOwnTicketFails) {
    Buy();
    // The order has already ended, so this late failure belongs to nothing and must not cancel a
    // ticket.
    ZorvNativeCallGame::Receive("PurchaseFailed", "1:cancelled");
    CatchUp();
    EXPECT_EQ(CountSent(LoginCmdCancelTicket), 0);

    // The reply to the first order's cancellation is held until the second order waits in the
    // store. If it were taken for the current one, it would end a payment that is still open.
    HoldReplies(LoginCmdCancelTicket);
    PaymentsWill(PretendPayment::Cancel);
    Start();
    UntilEnded();
    StartAndWaitInTheStore();
    ReleaseReplies();
    EXPECT_TRUE(PurchaseMgr::IsPurchasing()) << "the reply belonged to the previous order";

    GameProto::Server_send_purchase_reward goods;
    goods.set_status(GameProto::GAME_COMMON_STATUS_SUCCESS);
    goods.set_ticket_id(PurchaseMgr::currentItem().ticketId);
    Push(PurchaseNotify, goods);
    // The goods came by push before the failure of the receipt was reported. The order still has
    // to end, but the player must not read of a failure.
    ZorvNativeCallGame::Receive("SendVerifyDataToServerFailed", "no answer");
    EXPECT_FALSE(PurchaseMgr::IsPurchasing());
    EXPECT_THAT(Tip(), testing::Not(testing::HasSubstr("no answer"))) << "the goods have come";
}

TEST_F(Orders, ARestoreByHandEndsEvenWithNothingToRestore) {
    // There is no open order, so the restore has to finish and close its window by itself, or it
    // would block every later purchase.
    PurchaseMgr::BeginRestore(true);
    Press("restoreButton");
    EXPECT_TRUE(PurchaseMgr::CanStartPurchase());
    EXPECT_EQ(Top(), "MainUI");

    WebRequest::AnswerWith([](const WebCall&) { return WebAnswer(); });
    Buy();
    WebRequest::AnswerWith(nullptr);
    HoldReplies(LoginCmdGetTicketStatus);
    PurchaseMgr::BeginRestore(true);
    Press("restoreButton");
    // Reports that nothing is left to restore while the status of a ticket is still being asked
    // for. The restore must get through both messages in this order and end.
    ZorvNativeCallGame::Receive("HasZeroUnFinishedPurchase", "");  // as after a silent reconnect
    ReleaseReplies();
    Until("the end of the restore", [] { return !IsOpen("RestorePurchaseUI") && PurchaseMgr::CanStartPurchase(); });
    EXPECT_FALSE(IsOpen("LinkServerUI"));
}
