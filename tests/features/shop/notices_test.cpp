// The server identifies a ball by its index in the list. So the client must insert balls with paid goods at the same
// index as the server.

#include "features/activities/activity_task_ui_model.h"
#include "features/festival/major_festivals_model.h"
#include "game/game.h"
#include "game/relay.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/reports/data_convert.h"
#include "protocol/messages.h"
#include "server/game_server.h"

namespace {

// The two item ids tell in the list of balls which one came from the card and which from the
// player.
constexpr int kMonthCard = 201, kOfCard = 10103, kOwn = 10102;

// Lets a purchase and a harvest compete for places in the list of balls. Neither helper waits for
// the other side to finish, so each case decides by its order of calls, and by the replies it
// holds back, which of the two the server sees first.
class Notices : public VeteranGame {
protected:
    /// Buys a month card. When this returns, the game has not yet received the push about the purchase.
    static void Pay() { EXPECT_EQ(Server().Control(Format("buy 1 {0}", kMonthCard)), ""); }
    /// Adds a ball to the board, as the game does when there is no room for a harvest.
    static void Fill() {
        std::vector<int> ids{kOwn};
        DataConvert::addTrophyBallList().push_back(TrophyBallMgr::AddTrophyBall(Point{8, 4}, ids));
        // Without this report the server would not know the ball, and the indexes of the two lists
        // would drift apart.
        DataConvert::ConverUpdateObjectToSendServer(GameProto::OBJECT_ACT_TYPE_ADD);
    }
};

TEST_F(Notices, PutPaidGoodsWhereTheServerHasThem) {
    const struct {
        const char* what;
        void (*play)();
        // Only the new balls, in the order in which the server must have them.
        std::vector<int> balls;
    } cases[] = {
        {"the server has received the player's ball, but not replied yet",
         [] {
             HoldReplies(Relay::kEveryCommand);
             Fill();
             // The payment may start only when the report has been sent. Otherwise the ball of the
             // card could come first on the server, and the case would test another order.
             Until("the report", [] { return CountSent(CmdProto::UpdateObject) > 0; });
             Pay();
             ReleaseReplies();
         },
         {kOwn, kOfCard}},
        {"the player's ball was filled before the push arrived",
         [] {
             Pay();
             Fill();
         },
         {kOfCard, kOwn}},
        {"two pushes, and a ball after them",
         [] {
             Pay();
             Pay();
             Fill();
         },
         {kOfCard, kOfCard, kOwn}},
        {"the reply to the report was lost, and the push waits during the reconnect",
         [] {
             HoldReplies(CmdProto::UpdateObject);
             Fill();
             StayCovered();
             Pay();
             ReleaseReplies();
         },
         {kOwn, kOfCard}},
        {"the report waits during the reconnect, too",
         [] {
             StayCovered();
             Fill();
             Pay();
             Fill();
             ReleaseReplies();
         },
         {kOfCard, kOwn, kOwn}},
    };
    for (const auto& [what, play, balls] : cases) {
        SCOPED_TRACE(what);
        // The cases share one game and their balls pile up, so each case compares only what lies
        // behind the earlier ones.
        const std::size_t before = InBalls().size();
        // The first case counts reports, and an older one would end its wait too early.
        ForgetSent();
        play();
        UntilPlaying();
        Wait(1);
        const std::vector<int> all = InBalls();
        EXPECT_EQ(std::vector(all.begin() + static_cast<std::ptrdiff_t>(before), all.end()), balls);
        ExpectAgreement();
        // The next case would start from lists that already differ.
        if (HasFailure()) return;
    }
    ExpectSameAfterRestart();
}

TEST_F(Notices, BringPurchasesMadeDuringAReconnectOnce) {
    constexpr int kAdvancedPass = 2, kBundle = 7;
    Order("festival 1");
    SignOut();
    SignInAgain();
    for (const int made : {10101, 10102}) ActivityTaskUIModel::CheckMergeOutput(made, 7);
    CatchUp();
    // A copy, so that `jar` still points to an element if the reconnect fills the model's list
    // anew.
    const auto offers = ActivityTaskUIModel::allActivityData;
    const auto jar = std::ranges::find_if(
        offers, [](const auto& offer) { return offer->Data().prize_pool_data().finish_count() > 0; });
    ASSERT_NE(jar, offers.end());
    const int level = MajorFestivalsModel::FestivalsLevel();

    StayCovered();
    for (const auto& [type, value] : {std::pair{RechargeProto::RECHARGE_TYPE_FESTIVAL, kAdvancedPass},
                                      {RechargeProto::RECHARGE_TYPE_ACTIVITY, (*jar)->OnlyId()},
                                      {RechargeProto::RECHARGE_TYPE_NORMAL, kBundle}}) {
        EXPECT_EQ(Server().Control(Format("buy {0} {1}", int{type}, value)), "");
    }
    ReleaseReplies();
    UntilPlaying();
    Wait(2);
    // The reload and the waiting push may both tell of the pass. If both were counted, the level
    // would rise by 20.
    EXPECT_EQ(MajorFestivalsModel::FestivalsLevel(), level + 10);
    ExpectSameAfterRestart();
}

}  // namespace
