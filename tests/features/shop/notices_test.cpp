// The server opens a ball by its place in the list, so paid goods must stand where the server has booked them.

#include "game/game.h"
#include "game/relay.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/reports/data_convert.h"
#include "protocol/messages.h"
#include "server/game_server.h"

namespace {

constexpr int kMonthCard = 201, kOfCard = 10101, kOwn = 10102;

class Notices : public VeteranGame {
protected:
    /// The game has heard nothing of it when this returns.
    static void Pay() { EXPECT_EQ(Server().Control(Format("buy 1 {0}", kMonthCard)), ""); }
    /// As a harvest without room.
    static void Fill() {
        std::vector<int> ids{kOwn};
        DataConvert::addTrophyBallList().push_back(TrophyBallMgr::AddTrophyBall(Point{8, 4}, ids));
        DataConvert::ConverUpdateObjectToSendServer(GameProto::OBJECT_ACT_TYPE_ADD);
    }
};

TEST_F(Notices, PutPaidGoodsWhereTheServerHasThem) {
    const struct {
        const char* what;
        void (*play)();
        std::vector<int> balls;
    } cases[] = {
        {"the server has heard of the own ball, but not answered yet",
         [] {
             HoldReplies(Relay::kEveryCommand);
             Fill();
             TheRelay();
             Until("the report", [] { return CountSent(CmdProto::UpdateObject) > 0; });
             Pay();
             ReleaseReplies();
         },
         {kOwn, kOfCard}},
        {"the own ball was filled while the notice was on its way",
         [] {
             Pay();
             Fill();
         },
         {kOfCard, kOwn}},
        {"two notices, and a ball after them",
         [] {
             Pay();
             Pay();
             Fill();
         },
         {kOfCard, kOfCard, kOwn}},
        {"the answer to the report was lost, and the notice waits below the cover",
         [] {
             HoldReplies(CmdProto::UpdateObject);
             Fill();
             StayCovered();
             Pay();
             ReleaseReplies();
         },
         {kOwn, kOfCard}},
        {"the report waits below the cover, too",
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
        const std::size_t before = InBalls().size();
        ForgetSent();
        play();
        UntilPlaying();
        Wait(1);
        const std::vector<int> all = InBalls();
        EXPECT_EQ(std::vector(all.begin() + static_cast<std::ptrdiff_t>(before), all.end()), balls);
        ExpectAgreement();
        if (HasFailure()) return;
    }
    ExpectSameAfterRestart();
}

}  // namespace
