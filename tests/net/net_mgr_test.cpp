/*
 * Checks how NetMgr pairs requests with replies and what it does when a connection is lost,
 * replaced or silent. The tests send through NetMgr, let the peer answer with frames of their
 * choice, and run frames until the handlers have been called. Much of the state is static and
 * outlasts a connection, such as the flow numbers, the event handlers and the chosen server, so
 * several tests connect a second time to see what is carried over and what must be forgotten.
 */
#include <set>

#include "account/notices/re_connect_ui.h"
#include "account/web/server_choice.h"
#include "core/app/running_game.h"
#include "core/time/real_time.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/worker.h"
#include "hung_lookup.h"
#include "lifecycle/login/login_ui_model.h"
#include "net/peer.h"
#include "net/requests/request.h"
#include "protocol/messages.h"

using testing::ElementsAre;
using testing::HasSubstr;

TEST_F(Connection, DeliversEachReplyToItsSender) {
    std::vector<std::string> order;
    std::set<int> inFrames;
    const auto note = [&](int flow, const Reply& reply, bool isSucceed) {
        const auto status = reply.As<GameProto::Game_common_response>().status();
        order.push_back(std::to_string(flow) + std::any_cast<std::string>(NetMgr::CurrentCallbackParam) +
                        std::to_string(status) + (isSucceed ? " yes" : " no"));
        inFrames.insert(frame);
    };
    EXPECT_EQ(NetMgr::Send(CmdProto::EnterLevel, note, std::string(" a ")), 1);
    // The client's requests take the flow numbers 1, 3 and so on, and a reply repeats the number
    // of its request.
    EXPECT_EQ(NetMgr::Send(CmdProto::UpdateSign, GameProto::Sign_data(), note, std::string(" b ")), 3);
    EXPECT_EQ(Heard(2), "1:12805 3:12803 ");

    // Answers in reverse order and in one piece. Replies find their handlers by flow number, and
    // the empty body gives status 0, a failure.
    peer.Say(Peer::Frame(CmdProto::UpdateSignResponse, 3, "") + Peer::Frame(CmdProto::EnterLevelResponse, 1, kSuccess));
    ASSERT_TRUE(RunUntil([&] { return order.size() == 2; }));
    EXPECT_THAT(order, ElementsAre("3 b 0 no", "1 a 1 yes"));
    EXPECT_THAT(inFrames, testing::SizeIs(2)) << "one of them runs in each frame";
}

TEST_F(Connection, DeliversPushesToTheirHandlers) {
    std::string got;
    constexpr int kPush = CmdProto::PushApplyData;
    NetMgr::RegisterServerPushMessage(kPush, [&](int cmd, const Reply&, bool isSucceed) {
        got += std::to_string(cmd) + (isSucceed ? " yes " : " no ");
    });
    NetMgr::RegisterServerPushMessage(kPush, [&](int, const Reply&, bool) { FAIL() << "the first one stays"; });
    // A reply without a status would be a failure, but a push needs none.
    peer.Say(Peer::Frame(kPush, 0, "") + Peer::Frame(kPush, 0, kSuccess));
    // One entry such as "12550 yes " has 10 characters, so more than 15 means that both pushes
    // have come.
    ASSERT_TRUE(RunUntil([&] { return got.size() > 15; }));
    EXPECT_EQ(got, "12550 yes 12550 yes ");
}

TEST_F(Connection, ContinuesWhenAHandlerFails) {
    bool isNextCalled = false;
    // Asks for the wrong type, so As() throws, and the exception comes out of RunUntil() below.
    NetMgr::Send(CmdProto::EnterLevel, [](int, const Reply& reply, bool) { reply.As<GameProto::Login_data>(); });
    NetMgr::Send(CmdProto::EnterLevel, [&](int, const Reply& reply, bool isSucceed) {
        isNextCalled = !reply && !isSucceed;  // must be a failure, because the body can't be read
    });
    // The second body, a lone 0xFF, is a varint without its end and can't be read.
    peer.Say(Peer::Frame(CmdProto::EnterLevelResponse, 1, kSuccess) +
             Peer::Frame(CmdProto::EnterLevelResponse, 3, "\xFF"));
    std::string error;
    try {
        RunUntil([] { return false; });
    } catch (const std::exception& failure) {
        error = failure.what();
    }
    EXPECT_THAT(error, HasSubstr("Game_common_response instead of GameProto::Login_data"));
    EXPECT_TRUE(RunUntil([&] { return isNextCalled; }));
    // The unreadable body is what gets logged; the exception of the handler has gone to the
    // caller.
    EXPECT_EQ(TakeLoggedFailures().size(), 1u);
    EXPECT_EQ(NetMgr::GetClientState(), SocketState::Connected);
}

TEST_F(Connection, IgnoresRepliesToRequestsOfTheLastConnection) {
    int connects = 0, losses = 0;
    NetMgr::Event_CompleteConnect.Add([&] { ++connects; });
    NetMgr::OnDisconnected.Add([&] { ++losses; });
    // The event can come in a later frame than the state that SetUp() has waited for.
    ASSERT_TRUE(RunUntil([&] { return connects == 1; }));
    NetMgr::Send(CmdProto::EnterLevel, [](int, const Reply&, bool) { FAIL() << "its connection has ended"; });

    peer.ListenAgain();
    ASSERT_TRUE(RunUntil([&] { return losses == 1; }));
    EXPECT_EQ(NetMgr::Send(CmdProto::EnterLevel), -1);
    Connect();
    ASSERT_TRUE(RunUntil([&] { return connects == 2; }));
    peer.Take();
    bool isAnswered = false;
    // Numbers go on after a reconnect instead of starting at 1 again, so the late reply to 1 can't
    // be taken for the answer to this request.
    EXPECT_EQ(NetMgr::Send(CmdProto::EnterLevel, [&](int, const Reply&, bool) { isAnswered = true; }), 3);
    peer.Say(Peer::Frame(CmdProto::EnterLevelResponse, 1, kSuccess) +
             Peer::Frame(CmdProto::EnterLevelResponse, 3, kSuccess));
    EXPECT_TRUE(RunUntil([&] { return isAnswered; }));
    EXPECT_EQ(losses, 1);
}

TEST_F(Connection, DoesNotWaitForALookupOfAnEarlierAttempt) {
    int connects = 0;
    NetMgr::Event_CompleteConnect.Add([&] { ++connects; });
    ASSERT_TRUE(RunUntil([&] { return connects == 1; }));
    peer.ListenAgain();
    ASSERT_TRUE(RunUntil([] { return NetMgr::GetClientState() == SocketState::Closed; }));

    // The lookup of this name hangs until LetOneFail(), and Connect() starts the real connection
    // meanwhile.
    NetMgr::StartConnect("hung.test", 1);
    hung_lookup::WaitFor(hung_lookup::begun, 1);
    Connect();
    ASSERT_TRUE(RunUntil([&] { return connects == 2; })) << "the connection waits for an abandoned lookup";
    NetMgr::CloseSocketSliently();
    NetMgr::StartConnect("hung.test", 1);
    NetMgr::GiveUpLookup();
    // Ends both hanging lookups, the replaced one and the one given up. The 50 frames afterwards
    // give their failures time to show.
    for (int i = 0; i < 2; ++i) hung_lookup::LetOneFail();
    int frames = 0;
    RunUntil([&] { return ++frames > 50; });
    EXPECT_THAT(TakeLoggedFailures(), testing::IsEmpty()) << "failures of abandoned lookups must not be logged";

    NetMgr::StartConnect("hung.test", 1);
    hung_lookup::WaitFor(hung_lookup::begun, 3);
    StopWorkers();  // must not wait for the hanging lookup, or the program could not end
}

TEST_F(Connection, ReportsALossInTheBackgroundWhenTheGameResumes) {
    NetMgr::OnDisconnected.Add([] { FAIL() << "the game is in the background"; });
    RunningGame::IsPaused = true;
    bool isTold = false;
    Ask(CmdProto::GetExtendData, [&](const auto& answer) { isTold = answer.IsLost(); });
    // No frame runs until the loss has been taken, so the request must hear of it without the
    // NetMgr::Update() of a frame.
    peer.Hang();
    while (!NetMgr::TakeLossDuringPause()) std::this_thread::yield();
    EXPECT_TRUE(isTold) << "the request must fail even in the background";
    RunningGame::IsPaused = false;
    Frame();
    // A loss is handed out once, and the first frame after the pause must not report it through
    // OnDisconnected either.
    EXPECT_FALSE(NetMgr::TakeLossDuringPause());
}

TEST_F(Connection, EndsWhenTheServerStopsAnswering) {
    ClockControl::UseFixedStep(1, 0);
    RealTime::StartTime();
    // One frame counts as one second here, so minutes pass without real waiting.
    const auto runSeconds = [&](int count) {
        for (int i = 0; i < count; ++i) {
            RunFrame();
            RealTime::StaticUpdate();
            NetMgr::Update();
        }
    };
    NetMgr::ResetHeartbeat();
    runSeconds(31);
    EXPECT_THAT(Heard(1), HasSubstr(":4097"));
    bool isRead = false;
    NetMgr::Send(CmdProto::EnterLevel, [&](int, const Reply&, bool) { isRead = true; });
    // The heartbeat took flow number 1, so the request after it has 3. The silence begins once
    // this reply has been read.
    peer.Say(Peer::Frame(CmdProto::AccessCmdHeartResponse, 0, "") +
             Peer::Frame(CmdProto::EnterLevelResponse, 3, kSuccess));
    for (int i = 0; i < 2; ++i) RealTime::StaticUpdate();  // twice, so that the time since the last update is 0
    while (!isRead) NetMgr::Update();

    ReConnectUI::ErrorTextLocalizeKey = 0;
    // After 85 seconds of silence the connection still stands, and ten more end it, so the limit
    // lies in between.
    runSeconds(85);
    EXPECT_EQ(NetMgr::GetClientState(), SocketState::Connected);
    runSeconds(10);
    EXPECT_EQ(NetMgr::GetClientState(), SocketState::Closed);
    EXPECT_EQ(ReConnectUI::ErrorTextLocalizeKey, 30700004);
}

TEST_F(Connection, ChoosesAServerAgainAfterAFailure) {
    ServerChoice::UseCachedGameServer = true;
    // Read while the server still listens. Later nobody answers at this port, so the new attempt
    // fails and counts as the second loss.
    const int port = peer.Port();
    int losses = 0;
    NetMgr::OnDisconnected.Add([&] { ++losses; });
    peer.Hang();
    ASSERT_TRUE(RunUntil([&] { return losses == 1; }));
    EXPECT_EQ(NetMgr::GetClientState(), SocketState::Closed);
    EXPECT_TRUE(ServerChoice::UseCachedGameServer) << "a loss alone is no reason to change the server";
    NetMgr::StartConnect("127.0.0.1", port);
    EXPECT_TRUE(RunUntil([&] { return losses == 2; }));
    EXPECT_FALSE(ServerChoice::UseCachedGameServer);
}
