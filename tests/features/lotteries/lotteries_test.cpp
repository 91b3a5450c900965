/*
 * Plays the calendar, the fireworks and the roulette through their windows, as a player would, and
 * compares what is shown with the models, the balances and the requests sent. The tests hold, cut
 * or fail single replies to see what a second press, a lost connection or a refusal does, and skip
 * time to reach later days and the end of a round. `Lotteries` holds the steps they share, such as
 * paying and closing popups. Within a test the steps build on each other: a balance or a day
 * expected late comes from what was bought, drawn or skipped before. Several tests end by
 * comparing the game with itself after a restart.
 */
#include "config/rows/shop_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/login_state.h"
#include "core/player/account_data.h"
#include "core/player/com_util.h"
#include "core/time/time_form_data.h"
#include "core/time/timer_mgr.h"
#include "engine/input/simulate.h"
#include "engine/ui/image.h"
#include "engine/ui/slider.h"
#include "features/activities/activities_game.h"
#include "features/activities/chain_gift/marathon_activity_model.h"
#include "features/anniversary/calendar/year_attendance_model.h"
#include "features/anniversary/firework/firework_info_windows.h"
#include "features/creatures/skin_pieces/skin_lottery.h"
#include "features/player/payment/purchase_mgr.h"
#include "features/social/mail_data.h"
#include "features/social/mail_model.h"
#include "game/alliance_task.h"
#include "game/relay.h"
#include "net/net_mgr.h"
#include "net/requests/reload_after_reconnect.h"
#include "protocol/messages.h"
#include "ui/widgets/qel_slider.h"

using namespace CmdProto;
using namespace std::chrono_literals;
using Calendar = YearAttendanceModel;
using Firework = FireworkActivityModel;

TEST(FireworkOdds, HaveTwoDecimalsAtMost) {
    // Trailing zeros are dropped, so 2 of 8 is "25%" and not "25.00%". The share 1 of 32 is
    // exactly 3.125 % and must not be rounded up to 3.13. A total of zero must give "0%" instead
    // of a division by zero.
    const struct {
        unsigned weight;
        int total;
        const char* text;
    } cases[] = {{1, 8, "12.5%"}, {2, 8, "25%"}, {5, 8, "62.5%"}, {1, 3, "33.33%"}, {1, 32, "3.12%"}, {0, 0, "0%"}};
    for (const auto& each : cases) EXPECT_EQ(FireProbabilityDetailItem::ChanceText(each.weight, each.total), each.text);
}

class Lotteries : public ActivitiesGame {
protected:
    static void PayInTheStore() {
        CatchUp();
        // The choice of payment does not open for each purchase, so it is confirmed only if it is
        // there. The confirmation after it is expected every time.
        if (IsOpen("ChoicePaymentUI")) Press("ChoicePaymentUI/confirmButton");
        Press("ConfirmUI/yesButton");
        // The goods are checked right after this method, so it returns only when the order has
        // ended and the game has caught up.
        Until("the end of the order", [] { return !PurchaseMgr::IsPurchasing(); });
        CatchUp();
    }
    /// Closes the popups, including those that open after the first ones.
    static void ClosePopups() {
        do {
            // At least one popup must be on its way when this is called, because the first step
            // waits for it.
            WaitFor("the popup", ShowsPopup, 15);
            Press(CommonObjectMgr::GetObjectCtrl()->Object(), "confirmButton");
            // The next popup needs a moment to open. Without the wait the loop could end between
            // two popups and leave the second one over the window.
            Wait(2);
        } while (ShowsPopup());
        if (IsOpen("VIPLevelUpUI")) UIMgr::HideUI("VIPLevelUpUI");
    }
    static void OpenRoulette() {
        OpenHub("consumptionActivityButton");
        // The roulette is expected in the last row of the hub, whatever the number of resident
        // activities.
        Press(Row(static_cast<int>(ActivityTaskUIModel::residentActivityData.size()) - 1, "wrapContent"),
              "enterButton");
        Wait(1);
    }
    /// Counts the prizes that the wheel shows as won.
    static int PrizesTaken() { return static_cast<int>(FindAll("rouletteActivityUI/cellReceived").size()); }
    static GameProto::Firing_fireworks_activity_event LastDraw() {
        // At least one draw must have been sent before, since the last element of the list is
        // taken.
        return Sent<GameProto::Firing_fireworks_activity_event>(FiringFireworksActivity).back();
    }
};

TEST_F(Lotteries, TheCalendarSellsPackagesAndMissedDays) {
    Press("yearAttendanceActivityButton");
    Wait(0.5);
    Picture("calendar");
    Press("YearAttendanceUI/diamondBar/button");
    Press("ShopUI/closeButton");
    EXPECT_FALSE(CanPress("rewardItemA/button"));
    // While the reply is held, the second press meets a request that is still open. The count
    // below shows that it sent nothing.
    HoldReplies(CheckInSignInActivity);
    PressTwice("signButton");
    ReleaseReplies();
    ClosePopups();
    EXPECT_EQ(CountSent(CheckInSignInActivity), 1);
    Wait(1);
    EXPECT_FALSE(CanPress("signButton")) << "today's present has been taken";
    EXPECT_FALSE(IsShown("packagesLock"));
    EXPECT_FALSE(IsShown("rewardItemA/maskImage"));
    EXPECT_TRUE(IsShown("rewardItemB/maskImage")) << "the packages are sold one after the other";
    EXPECT_THAT(FindAll("rewardItemA/cellFrame"), testing::SizeIs(3)) << "the goods of the first package";
    EXPECT_EQ(Text("rewardItemA/button"), "¥6");
    // Kept for the loop over the days below, where each new day must take one lock away.
    const std::size_t daysToCome = FindAll("lockedMark").size();
    EXPECT_EQ(Text("rewardItemC/buttonText"), "???") << "a surprise until the first package is bought";
    EXPECT_FALSE(IsShown("prograssItemValue/mask"));

    int gems = Gems();
    // The order matters: B is still locked at this point, and buying A is what opens the way to
    // it.
    for (const char* package : {"rewardItemA/button", "rewardItemB/button", "rewardItemC/button"}) {
        Press(package);
        PayInTheStore();
        ClosePopups();
    }
    // The three packages bring 60, 120 and 300 gems, and the progress prize adds 50, so 530 in
    // all.
    EXPECT_EQ(Gems(), gems + 60 + 120 + 300 + 50) << "with the gems for the first package bought";
    EXPECT_EQ(CountInBalls(50201), 2) << "from the third package";
    EXPECT_THAT(FindAll("soldOutButton"), testing::SizeIs(3));
    EXPECT_GT(Find("progressSlider").Get<QelSlider>()->Value(), 0) << "each package moves the bar";
    EXPECT_TRUE(IsShown("prograssItemValue/mask")) << "the bar's first prize is ticked off";

    for (const int day : {1, 2}) {
        Skip(24h);
        // The day index counts from zero: after one skipped day it is 1, which the window calls
        // the second day.
        EXPECT_EQ(Calendar::dayIndex(), day);
        EXPECT_EQ(FindAll("lockedMark").size(), daysToCome - day) << "the open window shows the new day";
    }
    // This is the tab of the second day, index 1. The player was there only on the first day, so
    // this day can be made up for gems.
    PressText("第2天");
    EXPECT_THAT(Text("retroactiveButton"), testing::HasSubstr(TextOf(Calendar::FillSignInCost())));
    std::vector<std::shared_ptr<::Picture>> tabs;
    for (const SceneObject* tab : FindAll("attendanceTag")) tabs.push_back(tab->Get<Image>()->GetPicture());
    // The chosen tab has a picture of its own. If the old tab kept the mark, the picture would be
    // counted twice.
    EXPECT_EQ(std::ranges::count(tabs, tabs.at(1)), 1) << "only the chosen day is marked";
    gems = Gems();
    // The connection breaks at the request. The gems must be untouched after the reconnect, and
    // the same press, made again from the main screen, must then charge the price once.
    CutAtNext(CheckInSignInActivity);
    Press("retroactiveButton");
    EXPECT_TRUE(Reconnect()) << "the server may have booked the request";
    EXPECT_EQ(Gems(), gems);
    Press("yearAttendanceActivityButton");
    PressText("第2天");
    Press("retroactiveButton");
    ClosePopups();
    EXPECT_EQ(Gems(), gems - Calendar::FillSignInCost());
    EXPECT_TRUE(Calendar::Day(1)->hasNormolReward());
    EXPECT_FALSE(IsShown("retroactiveButton"));
    EXPECT_EQ(Text("diamondBar/text"), TextOf(Gems()));

    gems = Gems();
    // Empty the list of presents: at login, the goods of an earlier purchase can arrive before this list is loaded.
    Calendar::allRewardReceiveStateList.clear();
    // Package 21 is the first of the second day, so its 60 gems must arrive and `Day(1)` must show
    // it as taken, although the list was empty when the order came.
    Order("buy 7 21");
    ClosePopups();
    EXPECT_EQ(Gems(), gems + 60);
    EXPECT_TRUE(YearAttendanceRewardData::IsTaken(Calendar::Day(1)->aReward));
    Press("YearAttendanceUI/closeButton");
    WaitForWindow("MainUI");

    // Deliver a package of the third day, on which the player has not signed in yet. The game concludes that the order
    // is from an earlier round.
    Order("buy 7 31");
    ClosePopups();
    EXPECT_FALSE(Calendar::Day(2)->hasNormolReward()) << "today's present is still to come";
    Press("yearAttendanceActivityButton");
    Press("signButton");
    ClosePopups();
    EXPECT_TRUE(Calendar::Day(2)->hasNormolReward());
    Press("YearAttendanceUI/closeButton");
    ExpectSameAfterRestart();
}

TEST_F(Lotteries, TheirWindowsCloseAtTheirEnd) {
    const struct {
        // `deeper` is a button inside the window that opens another one on top, to see that both
        // close at the end.
        const char *door, *window, *deeper;
    } cases[] = {{"yearAttendanceActivityButton", "YearAttendanceUI", nullptr},
                 {"fireFestivalActivityButton", "FireworkActivityUI", "signButton"},
                 {"marathonActivityButton", "MarathonActivityUI", nullptr}};
    for (const auto& [door, window, deeper] : cases) {
        SCOPED_TRACE(window);
        Press(door);
        WaitForWindow(window);
        if (deeper) Press(deeper);
        // The limit of 21 days ends the loop even if the window stays open. The check for the main
        // screen then fails.
        for (int day = 0; day < 21 && IsOpen(window); ++day) Skip(24h);
        EXPECT_EQ(Top(), "MainUI");
        EXPECT_FALSE(CanPress(door));
        Restart(14 * 24h);  // the next round has begun by then
    }
}

TEST_F(Lotteries, RequestsJustBeforeTheEndSucceedOrCostNothing) {
    const std::int64_t calendarEnd = Calendar::serverTimeConfig().end_time();
    // The cases are in order of time, because each skip starts where the case before it stopped.
    // Day index 6 ends together with the calendar, so day index 3 ends three days before that.
    // `overTimeStamp` is in milliseconds and is divided to match the others.
    const struct {
        std::int64_t end;
        bool isInTime;
        void (*ask)();
    } cases[] = {{calendarEnd - 3 * 86'400, true, [] { Calendar::ReceiveReward(3); }},
                 {calendarEnd, true,
                  [] {
                      Firework::BuyTicket(1);  // the fireworks end at the same time as the calendar
                      Calendar::ReceiveReward(6);
                  }},
                 {MarathonActivityModel::Config().end_time(), false,
                  [] { MarathonActivityModel::FreeRecharge(MarathonActivityModel::allActivityList.at(0)); }},
                 {SkinLottery::timeForm().overTimeStamp / 1000, false, &SkinLottery::SingleLottery}};
    const int gems = Gems();
    for (const auto& [end, isInTime, ask] : cases) {
        // The request is made two seconds before the end and held for four, so the reply comes
        // about two seconds after it.
        Skip(std::chrono::seconds(end - TimerMgr::GetSeconds() - 2));
        TheRelay().Stall();
        ask();
        Wait(4);
        ReleaseReplies();
        if (isInTime) {
            ClosePopups();
        } else {
            EXPECT_EQ(Tip(), L10NMgr::GetText(93700000)) << "the tip says that something has changed";
        }
        EXPECT_EQ(NetMgr::GetClientState(), SocketState::Connected);
        // The gems are compared with those from before the first case, so a loss in one case would
        // also show in the later ones unless a prize made up for it.
        EXPECT_GE(Gems(), gems);
    }
    ExpectSameAfterRestart();
}

TEST_F(Lotteries, FireworksAreFreeAtFirstThenCostTickets) {
    CutAtNext(GetFireworksActivityData);
    {
        // `questions` lives only as long as this block, so only this request is made under it. It
        // merely asks for data and books nothing, and `Reconnect` returns false here, unlike after
        // the cut sign-in or spin.
        const LoadQuestions questions;
        Firework::GetActivityData_Server();
    }
    EXPECT_FALSE(Reconnect());
    Press("fireFestivalActivityButton");
    Press("freeOneButton");
    Wait(1.6);
    Picture("firework_burst");
    // The burst plays before the request goes out: after 1.6 seconds the rocket is on the screen
    // and nothing has been sent.
    EXPECT_EQ(CountSent(FiringFireworksActivity), 0);
    ClosePopups();
    // With the new data held back, the window can only hide the free buttons from what it counted
    // itself.
    HoldReplies(GetFireworksActivityData);
    Press("freeTenButton");
    Press("maskButton");
    ClosePopups();
    EXPECT_FALSE(IsShown("freeTenButton")) << "the free draws are used up, even before the new data arrives";
    EXPECT_FALSE(IsShown("maskButton")) << "the dark background closes with the fireworks";
    ReleaseReplies();
    // There are ten free draws. One was used by the first button, so the button for ten asks for
    // the nine that are left, without a ticket cost.
    EXPECT_EQ(LastDraw().ShortDebugString(), "pool_id: 1 firing_count: 9");
    EXPECT_TRUE(IsShown("tenButton"));
    EXPECT_THAT(Texts(Find("poolList")), testing::Contains("10/10"));

    Press("FireworkActivityUI/gemBar/button");
    Press("ShopUI/closeButton");
    Press("FireworkActivityUI/fireworkBar/button");
    EXPECT_EQ(Text("BuyFireUI/countText"), "1/100");
    Press("plusButton");
    EXPECT_EQ(Text("BuyFireUI/costText"), TextOf(2 * Firework::TicketPrice()));
    EXPECT_EQ(Find("BuyFireUI/slider").Get<Slider>()->Value(), 2);
    // The count is 2 here. The first press brings it to 1 and the second must leave it there.
    for (int times = 0; times < 2; ++times) Press("minusButton");
    EXPECT_EQ(Text("BuyFireUI/countText"), "1/100") << "not below one";
    EXPECT_EQ(Text("BuyFireUI/costText"), TextOf(Firework::TicketPrice()));
    Press("BuyFireUI/closeButton");
    // The second pool is shown now, and its draws cost two tickets each. That makes 20 for ten,
    // more than the player has.
    EXPECT_EQ(Text("oneCostText"), "x2");
    EXPECT_EQ(Text("tenCostText"), "x20");
    EXPECT_THAT(FindAll("poolList/highlight"), testing::SizeIs(1)) << "the chosen pool";
    Press("tenButton");  // offers the missing 20 tickets for ten draws from the second pool, which is shown now
    EXPECT_EQ(Text("BuyFireUI/countText"), "20/100");
    // The order credits the gems on the server and the next line does the same in the client, so
    // both sides agree before the purchase.
    Order("give 3 400");
    ComUtil::ChangeDirectModificationData(DMDataID::Gem, 400);
    HoldReplies(BuyTicketFireworksActivity);
    Press("costButton");
    Wait(1);
    EXPECT_FALSE(CanPress("tenButton")) << "the player would buy the tickets again";
    ReleaseReplies();
    ClosePopups();
    EXPECT_EQ(Text("fireworkBar/text"), TextOf(Firework::FireworkIcon()));
    Picture("firework");

    // Look at the third pool, then go back to the first: a step of the wheel moves the list by one pool. New data
    // during the draw must not change the pool.
    Pan({720, 380}, {500, 380});
    Release();
    Wait(1);
    // Two steps back lead from the third pool to the first.
    Simulated::Wheel({600, 380}, 2);
    Wait(1);
    Press("tenButton");
    Firework::GetActivityData_Server();
    ClosePopups();
    // A draw from the first pool costs one ticket, so of the 20 bought 10 are left.
    EXPECT_EQ(LastDraw().ShortDebugString(), "pool_id: 1 firing_count: 10 cost_ticket: 10");

    // The refused draw must leave both the chosen pool and the 10 tickets as they were.
    FailNext(FiringFireworksActivity, GameProto::GAME_COMMON_STATUS_NIL);
    Press("oneButton");
    Press("maskButton");
    Wait(0.5);
    EXPECT_EQ(LastDraw().pool_id(), 1) << "the list stays where the player has left it";
    EXPECT_EQ(Firework::FireworkIcon(), 10);

    EXPECT_TRUE(IsShown("totalRedDot"));
    Press("totalButton");
    EXPECT_EQ(Text("FireworkTotalRewardlUI/totalText"), "x10") << "tickets used so far";
    EXPECT_THAT(Texts(Row(0, "tierList")), testing::IsSupersetOf({"x10", "x300", "x2"}));
    const std::size_t tiers = FindAll("claimButton").size();
    HoldReplies(CumulateCostRewardFireworksActivity);
    // The second press falls on a claim that is still open, so one request is sent and one button
    // disappears, not two.
    PressTwice("claimButton");
    ReleaseReplies();
    ClosePopups();
    EXPECT_EQ(CountSent(CumulateCostRewardFireworksActivity), 1);
    EXPECT_EQ(FindAll("claimButton").size(), tiers - 1);
    EXPECT_EQ(Text("FireworkTotalRewardlUI/stateText"), L10NMgr::GetText(35503005)) << "the first one is claimed";
    Press("FireworkTotalRewardlUI/closeButton");
    // The dot may go out only if no other tier is waiting to be claimed.
    EXPECT_EQ(IsShown("totalRedDot"), tiers > 1);

    Skip(24h);
    EXPECT_TRUE(IsShown("signRedDot"));
    Press("signButton");
    EXPECT_EQ(Firework::allRewardAttendanceList.at(1).userfree.state, FireworkAttendanceState::CanReceived);
    // The paid row is locked until the track is bought, so this press and the next one only bring
    // up a tip.
    Press("pay1/receiveButton");
    EXPECT_EQ(Tip(), "购买激活");
    Press("free3/receiveButton");
    EXPECT_EQ(Tip(), L10NMgr::GetText(35503003)) << "the third day is still to come";
    // The buy button must be blocked by the purchase itself, before the new data confirms it.
    HoldReplies(GetFireworksActivityData);
    Press("buyButton");
    PayInTheStore();
    EXPECT_FALSE(CanPress("buyButton"));
    ReleaseReplies();
    const auto product = TableDataMgr::GetSingleProductIdData(Firework::ActivationProductId());
    // The track is the only thing paid for in this test, so its price is the whole sum on the
    // account.
    EXPECT_EQ(LoginState::UserAccount()->MothlyRecharge, static_cast<int>(product->priceCN));
    for (const char* day : {"free1/receiveButton", "free2/receiveButton", "pay2/receiveButton"}) {
        Press(day);
        ClosePopups();
    }
    EXPECT_TRUE(IsShown("free1/claimedMask"));
    EXPECT_TRUE(IsShown("pay2/claimedMask"));
    EXPECT_FALSE(IsShown("pay1/claimedMask"));
    // The draws left 10 tickets, and the three claims bring 2, 2 and 5, which makes 19.
    EXPECT_EQ(Firework::FireworkIcon(), 10 + 2 + 2 + 5);
    // Of the three claims only the free gift of the first day is late, so only that one is sent as
    // a make-up.
    EXPECT_EQ(CountSent(MakeUpSignInFireworksActivity), 1);
    Press("FireworkDailyattendanceUI/closeButton");
    EXPECT_FALSE(IsShown("signRedDot")) << "nothing is left to claim today";
    EXPECT_EQ(Text("fireworkBar/text"), TextOf(Firework::FireworkIcon()));
    Press("FireworkActivityUI/closeButton");
    ExpectSameAfterRestart();
}

TEST_F(Lotteries, APaidFireworksTrackDeliveredTooLateSendsItsGiftsByMail) {
    // A week later the fireworks are over, and the order reaches a player who can no longer claim
    // the days one by one.
    Skip(7 * 24h);
    const int mails = MailModel::MailCount();
    Order(Format("buy {0} 0", static_cast<int>(RechargeProto::RECHARGE_TYPE_FIREWORKS)));
    CatchUp();
    // The test stops here if no mail came, because the next line reads the first one.
    ASSERT_EQ(MailModel::MailCount(), mails + 1);
    const auto& gifts = MailModel::MailDataList().front()->rewardList;
    const auto tickets =
        std::ranges::find(gifts, static_cast<int>(DMDataID::FireWorkTicket), &MailData::ItemStruct::id);
    ASSERT_NE(tickets, gifts.end());
    // The free days are worth 24 tickets and the paid days 50, so the mail must bring 74.
    EXPECT_EQ(tickets->count, 24 + 50) << "including the free days, which the track would have unlocked";
}

TEST_F(Lotteries, ARefilledWheelChargesItsNewPriceBeforeTheClientKnows) {
    Order("give 10 11");
    ComUtil::ChangeDirectModificationData(DMDataID::Chip, 11);
    OpenRoulette();
    const LeagueActivity_TaskData& allianceTask = BeginAllianceTask(TaskType::LuckyDraw, 9);
    for (int spin = 0; spin < 3; ++spin) {
        // The reply of success is put in place of the server's own, so the client counts the spin
        // for the task.
        FailNext(AllianceCmdActTask, GameProto::GAME_COMMON_STATUS_SUCCESS);  // the server does not know the task
        Press("lotteryButton");
        ClosePopups();
        EXPECT_EQ(allianceTask.CurrentCount(), spin + 1);
    }
    LeagueModel::ResetActivityTasks();
    EXPECT_EQ(Text("needCount"), "x 5");
    Skip(48h);
    SkipTo(1s);
    const int chips = ComUtil::GetDirectModificationDataCount(DMDataID::Chip);
    // Before the time was skipped, the window showed a price of 5. The server has refilled the
    // wheel meanwhile and takes 1, and the client's balance must follow the server.
    Press("lotteryButton");
    ClosePopups();
    EXPECT_EQ(ComUtil::GetDirectModificationDataCount(DMDataID::Chip), chips - 1);
    // One spin on the fresh wheel has been made, and the second costs 2.
    EXPECT_EQ(Text("needCount"), "x 2");
    CloseHub();
    ExpectSameAfterRestart();
}

TEST_F(Lotteries, TheRouletteGivesEachPrizeOnce) {
    // Chips for all eight spins of one round, whose price rises from 1.
    constexpr int kAllSpins = 42;
    Order(Format("give 10 {0}", kAllSpins));
    ComUtil::ChangeDirectModificationData(DMDataID::Chip, kAllSpins);
    const int chips = ComUtil::GetDirectModificationDataCount(DMDataID::Chip), gems = Gems();
    OpenRoulette();
    // The cut spin must win and cost nothing: the loop below still counts its prizes from one, and
    // the final balance has room for eight spins only.
    CutAtNext(ActivityCmdDealRoulette);
    Press("lotteryButton");
    EXPECT_TRUE(Reconnect()) << "the server may have booked the request";
    OpenRoulette();
    for (int spin = 0; spin < 8; ++spin) {
        HoldReplies(ActivityCmdDealRoulette);
        PressTwice("lotteryButton");
        EXPECT_FALSE(CanPress("AllActivityUI/closeButton")) << "the prize would not be shown";
        ReleaseReplies();
        if (spin == 3) Picture("roulette");
        // The hub is closed in the middle of the fifth spin. The prize must still pop up, and the
        // wheel, opened again, must show it as won.
        if (spin == 4) CloseHub();  // while the light still runs
        ClosePopups();
        if (spin == 4) OpenRoulette();
        EXPECT_EQ(Text("currentCount"), TextOf(ComUtil::GetDirectModificationDataCount(DMDataID::Chip)));
        EXPECT_EQ(PrizesTaken(), spin + 1);
        EXPECT_FALSE(IsShown("rouletteActivityUI/light")) << "the light goes out with the popup";
    }
    // With all eight prizes won, a ninth press only gives a tip.
    Press("lotteryButton");
    EXPECT_EQ(Tip(), L10NMgr::GetText(28700025));
    int harvested = 0;  // chips that the creatures at home have found meanwhile
    // Chips found during the test also reach the balance, so they are added up from the requests
    // that reported them.
    for (const auto& find : Sent<GameProto::Update_special_item_event>(UpdateSpecialItem))
        for (const auto& item : find.data_list())
            if (static_cast<DMDataID>(item.id()) == DMDataID::Chip) harvested += item.count();
    EXPECT_EQ(ComUtil::GetDirectModificationDataCount(DMDataID::Chip), chips + harvested - kAllSpins);
    // Each prize was won once, so these totals do not depend on the order of the draws.
    EXPECT_EQ(Gems(), gems + 100);
    EXPECT_EQ(CountInBalls(50302), 1);

    Skip(72h);
    Wait(1);
    EXPECT_EQ(Text("needCount"), "x 1") << "the wheel has been refilled";
    EXPECT_EQ(PrizesTaken(), 0);
    Order("give 10 1");
    ComUtil::ChangeDirectModificationData(DMDataID::Chip, 1);
    EXPECT_EQ(Text("currentCount"), TextOf(ComUtil::GetDirectModificationDataCount(DMDataID::Chip)));
    // A refused spin must give the tip and still leave the button working for the next press.
    FailNext(ActivityCmdDealRoulette);  // as if the wheel's time was up
    Press("lotteryButton");
    EXPECT_EQ(Tip(), L10NMgr::GetText(93700000));
    Press("lotteryButton");
    ClosePopups();
    CloseHub();
    ExpectSameAfterRestart();
}
