#include "core/time/timer_mgr.h"
#include "peer.h"
#include "protocol/messages.h"

TEST_F(Connection, AsksForTheServersTime) {
    SceneObject::Create("timers").Add<TimerMgr>();
    bool isKnown = false;
    TimerMgr::RequestTimeStamp([&] { isKnown = true; });
    EXPECT_EQ(Heard(1), "1:4099 ");
    peer.Say(Peer::Frame(CmdProto::AccessCmdGetServerTimeResponse, 1, "1700000000000"));
    ASSERT_TRUE(RunUntil([&] { return isKnown; }));
    EXPECT_GE(TimerMgr::GetMillisecond(), 1'700'000'000'000);
    EXPECT_LT(TimerMgr::GetMillisecond(), 1'700'000'060'000);
}
