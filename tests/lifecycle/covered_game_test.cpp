// Tests how the game continues after a silent reconnect, and which requests it repeats.
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/time/timer_mgr.h"
#include "features/island/ms_model.h"
#include "features/main/vip/vip_shop.h"
#include "features/plunder/plunder_arena_ui_model.h"
#include "features/social/chat_ui_model.h"
#include "game/game.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "net/requests/reload_after_reconnect.h"
#include "protocol/messages.h"

namespace {

// Adds nothing to Game. It gives the tests below a suite of their own, as CoveredVeteran does for
// those that need VeteranGame.
class CoveredGame : public Game {};

TEST_F(CoveredGame, TheWindKeepsBringingThings) {
    constexpr int kDrifting[] = {70014, 70015};
    int count = 0;
    // The comparison turns the search in kDrifting into 0 or 1, so an object with either id adds
    // one and other objects add nothing.
    MapMgr::Event_MapObjectOutPool.Add([&](MapObject& made) { count += std::ranges::count(kDrifting, made.Id()) > 0; });
    CutConnection();
    Reconnect();
    Skip(241s);
    Wait(6);
    EXPECT_GT(count, 0);
}

TEST_F(CoveredGame, RepeatsUnansweredQuestionsOfTheLoadOnce) {
    constexpr std::pair<int, void (*)()> kQuestions[] = {
        {CmdProto::GetOpenActivity,
         [] {
             const LoadQuestions none(false);  // the player can reach a new level long after the load
             PlayerModel::Data().Event_LevelChanged();
         }},
        {CmdProto::LoginCmdGetIslandStatusConfig, &MSModel::MS_GetIslandStatusConfig},
        {CmdProto::LoginCmdGetChatConfig, &ChatUIModel::Get_Chat_Config_Event}};
    int chatAnswers = 0;
    ChatUIModel::Event_ChatSwitchStatus.Add([&] { ++chatAnswers; });
    for (const auto& [cmd, ask] : kQuestions) {
        // Must come before `ask`, so that the connection breaks at this very command and the
        // question stays unanswered.
        CutAtNext(cmd);
        {
            const LoadQuestions questions;
            ask();
        }
        // Removes the first, unanswered sending from the count. The 1 expected below is therefore
        // the repeat alone.
        ForgetSent();
        EXPECT_FALSE(Reconnect());
        EXPECT_EQ(CountSent(cmd), 1);
        CutConnection();
        // The count is not cleared again before this second reconnect, so it must stay at 1.
        // Another repeat would make it 2.
        EXPECT_FALSE(Reconnect());
        EXPECT_EQ(CountSent(cmd), 1) << "an answered question must not be repeated";
    }
    // Three rounds with two reconnects each raise this event once, for the one answered chat
    // question.
    EXPECT_EQ(chatAnswers, 1);
}

TEST_F(CoveredGame, DropsHeldPushesWhenThePlayerSignsOut) {
    StayCovered();
    GameProto::Chat_event line;
    line.set_user_id(5001);
    line.set_msg_buf("hello");
    Push(CmdProto::MessageCmdWorldChatMsg, line);
    SignOut();
    Wait(1);
    EXPECT_THAT(ChatUIModel::allWorldChatData, testing::IsEmpty());
    ReleaseReplies();
}

class CoveredVeteran : public VeteranGame {};

TEST_F(CoveredVeteran, RepeatsTheQuestionsOfTheLoadThatGotNoReply) {
    using namespace CmdProto;
    constexpr int kQuestions[] = {GetTotalConsumeDiamond,
                                  GetExtendData,
                                  LoginCmdGetChatConfig,
                                  AllianceCmdRecommend,
                                  AllianceCmdActTask,
                                  PlunderCmdRankEvent,
                                  MessageCmdGetDealData,
                                  MessageCmdGetMailList,
                                  ActivityCmdGetSigInData,
                                  ActivityCmdGetActivityInfo,
                                  ActivityCmdGetLimitedTimePackage,
                                  RankSerCmdRank,
                                  FestivalGetOpenData,
                                  GetSkinPieceData,
                                  GetOpenActivity};
    // Replies to these are not held. ForgetSent clears their count too, so they must be sent anew
    // after the reconnect.
    constexpr int kLedTo[] = {FestivalGetTaskActivityEventData, GetSignInActivityData, GetRouletteLotteryActivityData,
                              GetFireworksActivityData, GetChainGiftActivityData};
    // The hold must be in place before Restart, or the load would get its answers and leave
    // nothing to repeat.
    for (const int cmd : kQuestions) HoldReplies(cmd);
    Restart();
    LoseReplies();
    ForgetSent();
    EXPECT_FALSE(Reconnect());
    Wait(1);
    for (const int cmd : kQuestions) EXPECT_GE(CountSent(cmd), 1) << cmd;
    for (const int cmd : kLedTo) EXPECT_GE(CountSent(cmd), 1) << cmd;
    ExpectSameAfterRestart();
}

TEST_F(CoveredVeteran, DoesNotPostponeDatesOfTheServer) {
    // Returns points in time, not remaining times: the server's clock plus what is left. While the
    // remaining time falls as it should, the sum stays the same.
    const auto dates = [] {
        // The remainder keeps the number small enough for a float. For 1'748'736'000'000 ms it
        // gives 736'000 s, where floats are 1/16 s apart; the full 1'748'736'000 s would be
        // rounded to steps of 128 s.
        const auto now = static_cast<float>(TimerMgr::MServerTimestampLong() % 1'000'000'000) / 1000;
        return std::array{now + static_cast<float>(VIPShop::CurrentTime()), now + PlunderArenaUIModel::WeekTime()};
    };
    VIPShop::RefreshVipData(0);
    // With nothing left to run down, the comparison at the end would say nothing about a postponed
    // date.
    ASSERT_GT(VIPShop::CurrentTime(), 0);
    ASSERT_GT(PlunderArenaUIModel::WeekTime(), 0);
    const auto before = dates();
    StayCovered();
    // Much longer than the tolerance of 1.5 s below, so a remaining time that starts to run only
    // when its reply is released would fail the test.
    Wait(8);
    ReleaseReplies();
    UntilPlaying();
    EXPECT_THAT(dates(), testing::Pointwise(testing::FloatNear(1.5f), before));
}

}  // namespace
