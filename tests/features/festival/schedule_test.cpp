/*
 * Runs the game client through the festival calendar: the announcement, the beginning, the end and
 * the change to the next festival. A test first sets the festival, and where needed the clock,
 * with Order, then has the client fetch that state through Restart or AskAgain. After that it
 * moves time with Skip or SkipTo and checks both the static state of MonthlyActivityModel and the
 * windows on screen. The orders must come before the fetch, since the fetch is what the first
 * checks rest on.
 */
#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/text/label.h"
#include "engine/ui/image.h"
#include "features/festival/happiness/happy_forward_model.h"
#include "features/festival/month_main_contrl.h"
#include "features/festival/monthly_activity_model.h"
#include "game/game.h"
#include "game/relay.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "ui/windows/ui_mgr.h"

namespace {

using Festivals = MonthlyActivityModel;
using Type = MonthlyActivityType;
// One window announces the different festivals, but its close button differs: gloryCloseButton for
// MaojorFestival, exchangeCloseButton for Exchange.
constexpr const char* kInvitation = "InGameMajorFestivalsAccouncementUI";

class Schedule : public VeteranGame {
protected:
    // The half second leaves time for the reply, because callers read the festival state straight
    // afterwards.
    static void AskAgain() {
        Festivals::RequestMajorDestivalsBaseData();
        Wait(0.5);
    }
};

TEST_F(Schedule, TheNextFestivalIsAnnouncedBeginsAndEnds) {
    Order("festival 5");
    // 518400 is 6 × 86400 seconds.
    Order("clock 518400");  // six days later, on the day before the next festival
    Restart();
    Wait(0.5);
    EXPECT_FALSE(Festivals::HaveActivityIsOpen());
    EXPECT_FALSE(CanPress("majorFestival/festivalButton")) << "the festival begins in more than eight hours";

    SkipTo(23h);
    Wait(0.5);
    EXPECT_TRUE(CanPress("majorFestival/festivalButton"));
    // From 23:00 there are 3600 seconds to midnight, so about 3670 puts the beginning some 70
    // seconds into the new day.
    EXPECT_NEAR(Festivals::WaitMonthlyActivityCountDownTime(Type::MaojorFestival), 3670, 3);
    // A material on the icon means grey, so it must be set before the festival begins and null
    // once it is open.
    UIMgr::GetUI("MainUI")->OnShow();
    EXPECT_NE(Find("majorFestival").Get<MonthMainContrl>()->majorFestivalsIcon->GetMaterial(), nullptr)
        << "the icon is grey";

    // This stops about ten seconds short of the 3670, so the festival must still be closed here
    // and then open by itself during the wait.
    Skip(3660s);
    EXPECT_FALSE(Festivals::HaveActivityIsOpen());
    WaitForWindow(kInvitation);
    Picture("festival_invitation");
    EXPECT_TRUE(Festivals::GetState(Type::MaojorFestival));
    Press("gloryCloseButton");
    AskAgain();
    EXPECT_EQ(Top(), "MainUI") << "the invitation is shown only once";
    EXPECT_EQ(Find("majorFestival").Get<MonthMainContrl>()->majorFestivalsIcon->GetMaterial(), nullptr);

    Skip(6 * 24h);
    WaitForWindow("MonthActivityOverUI");
    EXPECT_FALSE(Festivals::HaveActivityIsOpen());
    EXPECT_EQ(Festivals::GetAcitivtyOverSec(), 0);

    Press("MonthActivityOverUI/closeButton");
    Skip(2 * 24h);
    WaitForWindow(kInvitation);
    EXPECT_TRUE(Festivals::GetState(Type::Exchange)) << "the next festival begins in the same session";
    Press("exchangeCloseButton");
    // One skip of seven days passes both the end of this festival and the beginning of the next,
    // so the two windows must follow each other with no further skip.
    Skip(7 * 24h);
    WaitForWindow("MonthActivityOverUI");
    Press("MonthActivityOverUI/closeButton");
    WaitForWindow(kInvitation);
    EXPECT_TRUE(Festivals::GetState(Type::Task)) << "this one began while the device slept";
}

TEST_F(Schedule, AFestivalBeginsForAPlayerWhoHasReachedItsLevelSinceTheLastOne) {
    Order("festival 5");
    Order("clock 518400");  // six days later, on the day before the next festival
    Order("level 9");
    Restart();
    Wait(0.5);
    PlayerModel::Data().SetCurrentExp(TableDataMgr::GetSingleRoleExpData(9)->exp);
    // No restart or new request follows, so the running session itself has to take the new level
    // into account when the festival begins.
    Order("level 10");
    Wait(0.5);
    // 80 seconds into the day is just past the beginning at about 70.
    SkipTo(80s);
    WaitForWindow(kInvitation);
    EXPECT_TRUE(Festivals::GetState(Type::MaojorFestival));
}

TEST_F(Schedule, TheButtonOfACancelledFestivalDisappears) {
    Order("festival 5");
    Order("clock 518400");
    Restart();
    SkipTo(23h);
    Wait(0.5);
    ASSERT_TRUE(CanPress("majorFestival/festivalButton"));
    Order("close festival");
    // 3680 seconds from 23:00 goes past the planned beginning, so a button that merely waited for
    // the countdown would be caught too.
    Skip(3680s);
    Wait(0.5);
    EXPECT_FALSE(CanPress("majorFestival/festivalButton"));
}

TEST_F(Schedule, TheServerEndsOneFestivalAndTheNextIsFetchedAtOnce) {
    Order("festival 1");
    AskAgain();
    ASSERT_TRUE(Festivals::GetState(Type::MaojorFestival));
    // The client is not asked to fetch again: it has to notice the end and load the Exchange
    // festival on its own.
    Order("festival 2");
    Order("clock 0");
    WaitForWindow("MonthActivityOverUI");
    Wait(0.5);
    EXPECT_FALSE(Festivals::GetState(Type::MaojorFestival));
    EXPECT_TRUE(Festivals::GetState(Type::Exchange));
}

TEST_F(Schedule, TheEndClosesOnlyWhatBelongsToTheFestival) {
    // ShopUI stays when opened alone but goes when it lies over a festival window, while
    // ChoicePaymentUI stays even then.
    const struct {
        std::vector<const char*> open;
        const char* top;  // the top window after the festival's end
    } cases[] = {{{"ShopUI"}, "ShopUI"},
                 {{"ReConnectUI"}, "ReConnectUI"},
                 {{"MajorFestivalsEntranceUI", "MajorFestivalsLotteryUI"}, "MainUI"},
                 {{"MajorFestivalsLotteryUI", "ShopUI"}, "MainUI"},
                 {{"MajorFestivalsLotteryUI", "ShopUI", "ChoicePaymentUI"}, "ChoicePaymentUI"}};
    for (const auto& [open, top] : cases) {
        SCOPED_TRACE(open.back());
        Order("festival 1");
        AskAgain();
        ASSERT_TRUE(Festivals::GetState(Type::MaojorFestival));
        for (const char* window : open) UIMgr::ShowUI(window);
        Festivals::CloseAllActivityAction(Type::MaojorFestival);
        EXPECT_EQ(Top(), top);
        Wait(0.5);
        // The top window is read again after the wait, so nothing is hidden if another window has
        // come up meanwhile.
        if (Top() == top) UIMgr::HideUI(top);
        WaitForWindow("MonthActivityOverUI");
        Press("MonthActivityOverUI/closeButton");
    }
}

TEST_F(Schedule, RequestsAtTheEndOfAFestivalCostNothing) {
    const struct {
        int festival;
        void (*ask)();
    } cases[] = {{5, &HappyForwardModel::TenLottery},
                 {5, [] { HappyForwardModel::RefreshReward(false); }},
                 {5, [] { HappyForwardModel::AdjustTask(HappyForwardActionEnum::FiveMerge, 0, 5); }},
                 {1, [] { Press("bundle2/BuyButton"); }}};
    // Read once before the loop, so the gems must be unchanged across all the cases together.
    const int gems = PlayerModel::Data().CurrentGem();
    for (const auto& [festival, ask] : cases) {
        Order(Format("festival {0}", festival));
        AskAgain();
        if (festival == 1) {
            for (const char* door : {"majorFestival/festivalButton", "luckyChallengeEnterButton", "lotteryTenButton"})
                Press(door);
        }
        // With two seconds left and replies held back, the request goes out before the end, and
        // the wait of four seconds carries it about two seconds past.
        Skip(std::chrono::seconds(Festivals::GetAcitivtyOverSec() - 2));
        TheRelay().Stall();
        ask();
        Wait(4);
        ReleaseReplies();
        Press("MonthActivityOverUI/closeButton");
        EXPECT_EQ(NetMgr::GetClientState(), SocketState::Connected);
        EXPECT_EQ(PlayerModel::Data().CurrentGem(), gems);
    }
    ExpectSameAfterRestart();
}

TEST_F(Schedule, FailedRequestsShowNoFestivalAndNoButton) {
    Order("festival 1");
    FailNext(CmdProto::FestivalGetEventData, GameProto::LARGE_FESTIVAL_EVENT_STATUS_NOT_OPEN);
    AskAgain();
    EXPECT_EQ(Festivals::CurrentStatus, InteractingStatus::RequestBaseDataFailed);
    EXPECT_FALSE(CanPress("festivalButton"));

    CutAtNext(CmdProto::FestivalGetOpenData);
    // Called directly instead of through AskAgain, so that Reconnect follows without the
    // half-second wait. The test sends no second request, so the festival has to arrive as a
    // result of reconnecting.
    Festivals::RequestMajorDestivalsBaseData();
    Reconnect();
    WaitFor("the festival", [] { return Festivals::GetState(Type::MaojorFestival); });
}

}  // namespace
