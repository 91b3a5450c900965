/*
 * Runs requests against a scripted peer and checks what their handlers hear when a reply arrives,
 * cannot be parsed, or is cut off by the end of the connection. Handlers append short words to one
 * string, which Told() waits for, returns and empties, so an expected text fixes both the outcomes
 * and their order. On a new connection the requests are numbered 1, 3, 5, and the peer's replies
 * repeat these numbers.
 */
#include "net/request.h"

#include "account/login/login_ui_model.h"
#include "engine/base/log.h"
#include "peer.h"
#include "protocol/messages.h"

using GameProto::Game_common_response;

class Requests : public Connection {
protected:
    // False means that nothing was sent: either an earlier request still waits, or there is no
    // connection. Without a connection the handler still runs and notes "lost ".
    bool Press() {
        return guard.Send(CmdProto::EnterLevel, [this](const auto& answer) {
            EXPECT_FALSE(guard.IsWaiting()) << "a handler may send the next one";
            told += answer ? "yes " : answer.IsLost() ? "lost " : answer.Message() ? "no " : "unreadable ";
        });
    }
    std::string Told() {
        RunUntil([&] { return !told.empty(); });
        // Five more frames give a handler that runs twice the time to show itself.
        for (int i = 0; i < 5; ++i) Frame();
        return std::exchange(told, "");
    }

    Request<Game_common_response> guard;
    std::string told;
};

TEST_F(Requests, OneAtATimeAndEachHearsOfItsReply) {
    // An empty body is a valid message whose fields have their defaults, so it counts as a
    // refusal; the lone byte FF cannot be parsed.
    const std::pair<std::string, std::string> cases[] = {{kSuccess, "yes "}, {"", "no "}, {"\xFF", "unreadable "}};
    int flow = 1;
    for (const auto& [body, expected] : cases) {
        EXPECT_TRUE(Press());
        EXPECT_FALSE(Press());
        EXPECT_EQ(Heard(1), std::to_string(flow) + ":12805 ");
        const std::string reply = Peer::Frame(CmdProto::EnterLevelResponse, flow, body);
        peer.Say(body == kSuccess ? reply + reply : reply);
        EXPECT_EQ(Told(), expected);
        flow += 2;
    }
    EXPECT_EQ(TakeLoggedFailures().size(), 1u);
}

TEST_F(Requests, FailOnceWhenTheConnectionEnds) {
    NetMgr::OnDisconnected.Add([&] { told += "disconnected "; });
    Press();
    Ask(CmdProto::UpdateSign, [&](const Answer<>& answer) { told += answer.IsLost() ? "too " : "? "; });
    peer.ListenAgain();
    RunUntil([&] { return told.ends_with("disconnected "); });
    EXPECT_EQ(Told(), "lost too disconnected ");

    EXPECT_FALSE(Press());
    EXPECT_EQ(Told(), "lost ");

    Connect();
    EXPECT_TRUE(Press());
    NetMgr::CloseSocketSliently();
    peer.ListenAgain();
    Connect();
    EXPECT_EQ(Told(), "lost ");
}

TEST_F(Requests, ALostBookingLoadsTheGameAnew) {
    const struct {
        int cmd;
        GameProto::ACT_TASK_TYPE type;
        DisconnectStatus status;
    } cases[] = {
        {CmdProto::GetExtendData, GameProto::ACT_TASK_TYPE_NIL, DisconnectStatus::NormalPlayGaming},
        {CmdProto::MergeSkin, GameProto::ACT_TASK_TYPE_NIL, DisconnectStatus::SocketClosedWhenSending},
        {CmdProto::AllianceCmdActTask, GameProto::ACT_TASK_TYPE_GET_DATA, DisconnectStatus::NormalPlayGaming},
        {CmdProto::AllianceCmdActTask, GameProto::ACT_TASK_TYPE_FINISH, DisconnectStatus::SocketClosedWhenSending},
    };
    for (const auto& [cmd, type, status] : cases) {
        // The status is static, so without this reset the second case would make the third one
        // fail.
        LoginUIModel::StatusWhenDisconnected = DisconnectStatus::NormalPlayGaming;
        GameProto::Alliance_task_event event;
        event.set_type(type);
        Ask(cmd, event, [this](const auto& answer) { told += answer.IsLost() ? "lost " : "? "; });
        peer.ListenAgain();
        EXPECT_EQ(Told(), "lost ");
        EXPECT_EQ(LoginUIModel::StatusWhenDisconnected, status) << cmd << " " << type;
        Connect();
    }
}

TEST_F(Requests, AReplyThatArrivedBeforeTheLossStillApplies) {
    // No frame runs until Told(), so the reply is handled only after the connection has ended, and
    // it must still win over the loss.
    Press();
    Heard(1);
    peer.Say(Peer::Frame(CmdProto::EnterLevelResponse, 1, "\x08\x02"));  // this refusal closes the connection
    while (NetMgr::GetClientState() == SocketState::Connected) std::this_thread::yield();
    std::this_thread::sleep_for(std::chrono::milliseconds(100));
    EXPECT_EQ(Told(), "no ");
}
