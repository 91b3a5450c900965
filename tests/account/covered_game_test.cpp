// What the player finds when a silent reconnect is over.
#include "core/time/timer_mgr.h"
#include "features/activities/get_opened_activity_model.h"
#include "features/main/vip/vip_shop.h"
#include "features/plunder/plunder_arena_ui_model.h"
#include "features/social/chat_ui_model.h"
#include "game/game.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "protocol/messages.h"

namespace {

class CoveredGame : public Game {};

TEST_F(CoveredGame, TheWindGoesOnBringingThings) {
    constexpr int kDrifting[] = {70014, 70015};
    int count = 0;
    MapMgr::Event_MapObjectOutPool.Add([&](MapObject& made) { count += std::ranges::count(kDrifting, made.Id()) > 0; });
    CutConnection();
    Reconnect();
    Skip(241s);
    Wait(6);
    EXPECT_GT(count, 0);
}

TEST_F(CoveredGame, WhatRunsAtPresentIsAskedForAgain) {
    // The first request is lost with the connection, so the reconnect has to repeat it.
    CutAtNext(CmdProto::GetOpenActivity);
    GetOpenedActivityModel::Event_MapInitialzeLoadFinishHandler();
    ForgetSent();
    EXPECT_FALSE(Reconnect());
    EXPECT_EQ(CountSent(CmdProto::GetOpenActivity), 1);
    CutConnection();
    EXPECT_FALSE(Reconnect());
    // The count still holds the repeat from the first reconnect, so 1 means that the second one
    // sent nothing more.
    EXPECT_EQ(CountSent(CmdProto::GetOpenActivity), 1) << "it has been answered";
}

TEST_F(CoveredGame, WhatTheServerSaidOfOnePlayerIsNotToldTheNext) {
    StayCovered();
    GameProto::Chat_event line;
    line.set_user_id(5001);
    line.set_msg_buf("hello");
    Push(CmdProto::MessageCmdWorldChatMsg, line);
    // The player leaves while the line is still held back, so it must not reach the chat data.
    SignOut();
    Wait(1);
    EXPECT_THAT(ChatUIModel::allWorldChatData, testing::IsEmpty());
    ReleaseReplies();
}

class CoveredVeteran : public VeteranGame {};

TEST_F(CoveredVeteran, DatesOfTheServerAreNotPutOff) {
    const auto dates = [] {
        // Keeping nine digits of the milliseconds leaves less than 1,000,000 seconds, which a
        // float holds to about 0.06 s.
        const auto now = static_cast<float>(TimerMgr::MServerTimestampLong() % 1'000'000'000) / 1000;
        // Present time plus remaining time gives the end date, which stays the same while a
        // countdown runs: 100 s left at 5000 and 92 s left at 5008 both give 5100.
        return std::array{now + static_cast<float>(VIPShop::CurrentTime()), now + PlunderArenaUIModel::WeekTime()};
    };
    VIPShop::RefreshVipData(0);
    ASSERT_GT(VIPShop::CurrentTime(), 0);
    ASSERT_GT(PlunderArenaUIModel::WeekTime(), 0);
    const auto before = dates();
    StayCovered();
    Wait(8);
    ReleaseReplies();
    UntilPlaying();
    EXPECT_THAT(dates(), testing::Pointwise(testing::FloatNear(1.5f), before));
}

}  // namespace
