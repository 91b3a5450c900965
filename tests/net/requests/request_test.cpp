/*
 * Checks requests from the price that a handler holds back, through sending and replies, to the
 * loss of the connection or a sign-out. Press() sends through a guard that lets one request wait
 * at a time, while Ask() and the booking tests show how independent requests share the numbers 1,
 * 3, 5. Handlers write to told, and Heard() lists what reached the peer as number:command, so the
 * tests can compare the order on both sides. Bookings wait for each other; questions pass them
 * unless they belong to a load.
 */
#include "net/requests/request.h"

#include "core/app/login_state.h"
#include "core/app/player_wait.h"
#include "core/player/com_util.h"
#include "core/player/unanswered/reserved.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "net/bookings/booking_queue.h"
#include "net/peer.h"
#include "net/requests/reload_after_reconnect.h"
#include "protocol/messages.h"

using GameProto::Game_common_response;

template <class Handler>
constexpr bool kCanAsk = requires(Handler handler) { Ask(0, handler); } ||
                         requires(Handler handler, Game_common_response message) { Ask(0, message, handler); };
constexpr auto kHandler = [](const Answer<>&) {};
static_assert(kCanAsk<decltype(kHandler)>);
static_assert(!kCanAsk<decltype(Paying(DMDataID::Gem, 1, kHandler))>, "a second tap would pay again");
static_assert(kCanAsk<decltype(Awaited(Paying(DMDataID::Gem, 1, kHandler)))>);

TEST(Prices, AreTakenBeforeTheHandlerRunsIfTheServerAgrees) {
    using enum GameProto::Game_common_status;
    for (const DMDataID currency : {DMDataID::Gem, DMDataID::Lingshi}) {
        const auto held = [=] { return ComUtil::GetDirectModificationDataCount(currency); };
        // Returns the amount that the handler sees. With 10 held and a price of 4, the amount is 6
        // as soon as Paying has built the handler; a refusal brings it back to 10 before the
        // handler runs, and a success leaves it at 6.
        const auto buy = [&](auto status, bool isSucceed) {
            int whenHandled = 0;
            const auto handler = Paying(currency, 4, [&](const auto&) { whenHandled = held(); });
            EXPECT_EQ(held(), 6);
            const auto reply = std::make_shared<Game_common_response>();
            reply->set_status(status);
            handler(Answer<>{1, Reply(reply), isSucceed});
            return whenHandled;
        };
        ComUtil::ChangeDirectModificationData(currency, 10 - held());
        EXPECT_EQ(buy(GAME_COMMON_STATUS_FAILED, false), 10);
        EXPECT_EQ(buy(GAME_COMMON_STATUS_NOT_IN_ALLIANCE, true), 10) << "a refusal that counts as a success";
        EXPECT_EQ(buy(GAME_COMMON_STATUS_SUCCESS, true), 6);
        // The handler from buy() is destroyed by now, and its end must neither return the price
        // nor take it again.
        EXPECT_EQ(held(), 6);
    }
}

class Requests : public Connection {
protected:
    void SetUp() override {
        // a slow clock: after half a second without a reply, the game would open a waiting sign, which does not exist
        // in this test
        ClockControl::UseFixedStep(0.001, 1'748'750'400'000);
        Connection::SetUp();
    }
    bool Press() {
        return guard.Send(CmdProto::EnterLevel, [this](const auto& answer) {
            EXPECT_FALSE(guard.IsWaiting()) << "a handler can send the next request";
            told += answer ? "yes " : answer.IsLost() ? "lost " : answer.Message() ? "no " : "unreadable ";
        });
    }
    std::string Told() {
        RunUntil([&] { return !told.empty(); });
        for (int i = 0; i < 5; ++i) Frame();
        return std::exchange(told, "");
    }

    Request<Game_common_response> guard;
    std::string told;
};

TEST_F(Requests, AreSentOneAtATimeAndGetTheirReplies) {
    const std::pair<std::string, std::string> cases[] = {{kSuccess, "yes "}, {"", "no "}, {"\xFF", "unreadable "}};
    int flow = 1;
    for (const auto& [body, expected] : cases) {
        EXPECT_TRUE(Press());
        EXPECT_FALSE(Press());
        EXPECT_EQ(Heard(1), std::to_string(flow) + ":12805 ");
        const std::string reply = Peer::Frame(CmdProto::EnterLevelResponse, flow, body);
        // The success is sent twice in one go; the second copy finds no waiting request, and "yes
        // " must appear once.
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
    // Handlers hear of the loss in the order of sending, and before the listeners of the
    // disconnect.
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

// Whether a lost request counts as a booking depends on its command, and for AllianceCmdActTask
// also on the type in the message: GET_DATA leaves the status alone, FINISH changes it.
TEST_F(Requests, ALostBookingReloadsTheGame) {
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
        LoginState::StatusWhenDisconnected = DisconnectStatus::NormalPlayGaming;
        GameProto::Alliance_task_event event;
        event.set_type(type);
        Ask(cmd, event, [this](const auto& answer) { told += answer.IsLost() ? "lost " : "? "; });
        peer.ListenAgain();
        EXPECT_EQ(Told(), "lost ");
        EXPECT_EQ(LoginState::StatusWhenDisconnected, status) << cmd << " " << type;
        Connect();
    }
}

TEST_F(Requests, AReplyThatArrivedBeforeTheLossStillApplies) {
    Press();
    Heard(1);
    peer.Say(Peer::Frame(CmdProto::EnterLevelResponse, 1, "\x08\x02"));  // this refusal closes the connection
    while (NetMgr::GetClientState() == SocketState::Connected) std::this_thread::yield();
    EXPECT_EQ(Told(), "no ");
}

TEST_F(Requests, AllEndAtOnceWhenThePlayerSignsOut) {
    Ask(CmdProto::UpdateSign, [](const Answer<>&) { throw std::runtime_error("must not stop the next handlers"); });
    Press();
    Ask(CmdProto::GetExtendData, [this](const Answer<>& answer) { told += answer.IsLost() ? "lost " : "? "; });
    Heard(3);
    // the refusal closes the connection, so all that comes before it has arrived
    peer.Say(Peer::Frame(CmdProto::UpdateSignResponse, 1, kSuccess) +
             Peer::Frame(CmdProto::EnterLevelResponse, 3, "\x08\x02"));
    while (NetMgr::GetClientState() == SocketState::Connected) std::this_thread::yield();
    NetMgr::FinishRequests();
    // told is read directly because FinishRequests() must have run all three handlers before it
    // returns, with no frame in between. The first handler throws and leaves the one logged
    // failure; the third request, which got no reply, hears of its loss before the second hears
    // its refusal.
    EXPECT_EQ(told, "lost no ");
    EXPECT_EQ(TakeLoggedFailures().size(), 1u);
}

TEST_F(Requests, BookingsAreSentOneAfterTheOther) {
    const auto book = [this](const std::string& name) {
        const auto answered = [=, this](const auto& answer) { told += name + (answer ? "+ " : "- "); };
        // The guard is a temporary, so the request must live on without it. The last argument runs
        // when the booking is really sent, which is how "!" marks the end of its wait.
        Request<>().Send(CmdProto::MergeSkin, GameProto::Alliance_task_event(), answered,
                         [=, this] { told += name + "! "; });
    };
    book("a");
    book("b");
    Ask(CmdProto::GetExtendData, [](const auto&) {});
    EXPECT_EQ(told, "a! ");
    EXPECT_EQ(Heard(2), "1:90115 3:13349 ") << "questions do not wait for bookings";
    peer.Say(Peer::Frame(CmdProto::MergeSkinResponse, 1, kSuccess));
    // b takes its number only when it is sent: the question already has 3, so b becomes 5.
    EXPECT_EQ(Heard(1), "5:90115 ");
    EXPECT_EQ(Told(), "a! a+ b! ");

    book("c");
    BookingQueue::Wait([this](bool isLost) { told += isLost ? "lost " : "? "; });
    peer.ListenAgain();
    RunUntil([&] { return told.ends_with("lost "); });
    EXPECT_EQ(Told(), "b- c- lost ") << "only b was sent, and may have been booked";
    Connect();
    book("d");
    EXPECT_EQ(told, "d! ");
}

TEST_F(Requests, QuestionsOfALoadFollowWaitingBookings) {
    const auto book = [] { Ask(CmdProto::MergeSkin, [](const auto&) {}); };
    const auto load = [] {
        // Questions asked while this object lives belong to the load; it must therefore be a named
        // local and not a temporary, which would end before Ask runs.
        const LoadQuestions questions;
        Ask(CmdProto::GetExtendData, [](const auto&) {});
    };
    book();
    load();
    EXPECT_EQ(Heard(2), "1:90115 3:13349 ") << "the server answers in order";
    // This booking waits for the reply to 1, and the question behind it must not overtake it: the
    // booking becomes 5 and the question 7.
    book();
    load();
    peer.Say(Peer::Frame(CmdProto::MergeSkinResponse, 1, kSuccess));
    EXPECT_EQ(Heard(1), "5:90115 ");
    peer.Say(Peer::Frame(CmdProto::MergeSkinResponse, 5, kSuccess));
    EXPECT_EQ(Heard(1), "7:13349 ");
}
