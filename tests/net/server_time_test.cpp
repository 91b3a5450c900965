/*
 * Checks that the server's time is fetched over the connection and sets the clock, and that a
 * login reply which cannot be read closes the connection instead of letting the login go on.
 */
#include "core/time/timer_mgr.h"
#include "engine/base/log.h"
#include "net/peer.h"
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

TEST_F(Connection, IsClosedWhenTheLoginCannotReadAReply) {
    SceneObject::Create("timers").Add<TimerMgr>();
    TimerMgr::RequestTimeStamp([] { ADD_FAILURE() << "the login went on without the time"; });
    // "noon" is no number, "-1" is negative, and the third is the largest signed 64-bit value, to
    // which nothing can be added without overflow.
    const std::pair<int, std::string> replies[] = {{4100, "noon"},  {4100, "-1"},    {4100, "9223372036854775807"},
                                                   {16386, "\xff"}, {16394, "\xff"}, {12292, "\xff"}};
    for (const auto& [cmd, garbage] : replies) {
        // Each command is tried with a garbled body and with none at all.
        for (const std::string& frame :
             {Peer::Frame(cmd, 1, garbage), MsgTool::Encode(MsgHeader(cmd, 1), std::nullopt, true)}) {
            peer.Say(frame);
            ASSERT_TRUE(RunUntil([] { return NetMgr::GetClientState() == SocketState::Closed; })) << cmd;
            peer.ListenAgain();
            Connect();
        }
    }
    TakeLoggedFailures();
}
