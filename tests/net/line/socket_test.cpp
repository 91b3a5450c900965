/*
 * Runs the socket client and server against each other on the loopback address and compares the
 * events that they report. The fixture attaches a log to each side before the server listens; a
 * test then acts and waits for lines or bytes, because the other side learns of an action later.
 * Where a server that accepts everything would be in the way, a plain Listener leaves connections
 * waiting or lets the test reset them.
 */
#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <thread>

#include "net/event_log.h"
#include "net/line/socket_client.h"
#include "net/line/socket_server.h"

using testing::ElementsAre;

namespace {

/// A client, and a server that accepts every connection.
class Sockets : public testing::Test {
protected:
    void SetUp() override {
        atServer.Hear(server);
        atClient.Hear(client);
        server.ConnectionRequested.Add([](SocketServer& self, const auto& accepted) { self.Accept(accepted); });
        // Port 0 lets the system choose a free port, which Here() reads.
        server.Listen(0);
    }
    EndPoint Here() const { return {"127.0.0.1", server.LocalPort()}; }
    void Connect() {
        client.Connect(Here());
        ASSERT_EQ(client.State(), SocketState::Connected);
        // The client is connected as soon as its Connect() returns, but the server may hear of it
        // later.
        ASSERT_TRUE(atServer.WaitFor("connected"));
    }

    // Declared before the sockets and therefore destroyed after them, since their handlers write
    // into the logs.
    EventLog atServer, atClient;
    SocketServer server;
    SocketClient client;
};

/// A port on which connections wait until the test accepts them.
struct Listener {
    int socket = ::socket(AF_INET, SOCK_STREAM, 0);
    EndPoint place{"127.0.0.1", 0};

    explicit Listener(int longestQueue) {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof address;
        EXPECT_EQ(bind(socket, reinterpret_cast<sockaddr*>(&address), size), 0);
        // Reads back the port that the system chose for port 0.
        getsockname(socket, reinterpret_cast<sockaddr*>(&address), &size);
        listen(socket, longestQueue);
        place.port = ntohs(address.sin_port);
    }
    ~Listener() { close(socket); }
    Listener(const Listener&) = delete;
    Listener& operator=(const Listener&) = delete;
};

}  // namespace

TEST_F(Sockets, CarryBytesInOrderBothWays) {
    Connect();
    EXPECT_THAT(atClient.Take(), ElementsAre("Connecting", "Connected", "connected"));
    EXPECT_GT(client.LocalPort(), 0);
    std::string expected;
    for (int i = 0; i < 2000; ++i) {
        // Sizes run from 1 to 900 and letters from a to z, so that a lost or swapped part shows:
        // for i = 27 the part is 28 times "b".
        const std::string part(static_cast<std::size_t>(1 + i % 900), static_cast<char>('a' + i % 26));
        expected += part;
        client.Send(part);
    }
    ASSERT_TRUE(atServer.WaitForBytes(expected.size()));
    EXPECT_EQ(atServer.Received(), expected);
    server.Send("answer");
    ASSERT_TRUE(atClient.WaitForBytes(6));

    client.Connect(Here());  // has no effect while connected
    client.Send("");
    EXPECT_THAT(atClient.Take(), ElementsAre("error: Send: data cannot be empty"));
    EXPECT_EQ(client.State(), SocketState::Connected);
}

TEST_F(Sockets, ReportOnceWhyAConnectionEnded) {
    Connect();
    server.Close("enough");
    ASSERT_TRUE(atClient.WaitFor("disconnected: Receive 0 byte data"));
    // The connection has ended already, so this call adds neither an event nor a new reason.
    client.Close("again");
    EXPECT_THAT(atClient.Take(), ElementsAre("Connecting", "Connected", "connected", "Closing", "Closed",
                                             "disconnected: Receive 0 byte data"));
    EXPECT_EQ(client.LocalPort(), -1);
    client.Send("into nothing");
    EXPECT_THAT(atClient.Take(), ElementsAre("error: Sending: Cannot send socket is Closed"));

    // Removes the earlier "connected", which Connect() would otherwise find at once instead of
    // waiting for the new one.
    atServer.Take();
    server.Listen(0);
    Connect();  // the same sockets must work again
    client.Send("hello");
    EXPECT_TRUE(atServer.WaitForBytes(5));
    atClient.Take();
    client.CloseSliently();
    EXPECT_EQ(client.State(), SocketState::Closed);
    EXPECT_THAT(atClient.Take(), ElementsAre());
}

TEST_F(Sockets, KeepTheNextConnectionWhileTheLastOneEnds) {
    EventLog atNext;
    SocketServer next;
    atNext.Hear(next);
    next.ConnectionRequested.Add([](SocketServer& self, const auto& accepted) { self.Accept(accepted); });
    next.Listen(0);
    Connect();
    atClient.Take();
    // Runs inside Close(), between "Closing" and "Closed". The rest of Close() must leave the new
    // connection alone, so neither "Closed" nor "disconnected" may follow. The flag lets only the
    // first closing start a connection; a later one may come when `next` no longer exists.
    client.StateChanged.Add([&, isFirst = true](SocketBase&, SocketState state) mutable {
        if (state != SocketState::Closing || !std::exchange(isFirst, false)) return;
        client.CloseSliently();  // as another thread might do at this moment
        client.BeginConnect({"127.0.0.1", next.LocalPort()}, [] {});
    });
    client.Close("the last one");
    ASSERT_TRUE(atNext.WaitFor("connected"));
    next.Send("hello");
    EXPECT_TRUE(atClient.WaitForBytes(5));
    EXPECT_THAT(atClient.Take(), ElementsAre("Closing", "Connecting", "Connected", "connected"));
}

TEST_F(Sockets, EndTheConnectionWhenAHandlerFails) {
    client.DataArrived.Add([](SocketBase&, std::string_view) { throw std::runtime_error("no such message"); });
    Connect();
    server.Send("!");
    ASSERT_TRUE(atClient.WaitFor("error: Socket Receive: no such message"));
    EXPECT_TRUE(atClient.WaitFor("disconnected: Socket Receive Exception"));
    EXPECT_TRUE(atServer.WaitFor("disconnected: Receive 0 byte data"));
}

TEST_F(Sockets, NoticeThatThePeerHasDisconnected) {
    server.Close("only its port was wanted");
    const Listener listener(1);
    client.Connect(listener.place);
    const int peer = accept(listener.socket, nullptr, nullptr);
    // Lingering for zero seconds makes close() reset the connection instead of ending it in order,
    // so the client gets an error rather than a read of 0 bytes.
    const linger reset{1, 0};
    setsockopt(peer, SOL_SOCKET, SO_LINGER, &reset, sizeof reset);
    close(peer);
    EXPECT_TRUE(atClient.WaitFor("disconnected: Remote Socket Closed"));
}

TEST_F(Sockets, GiveUpAnAddressThatDoesNotAnswer) {
    server.Close("nobody is there");
    const EndPoint deserted{"127.0.0.1", 1};
    client.Connect(deserted);
    EXPECT_THAT(atClient.Take(),
                ElementsAre("Connecting", "Closing", "Closed", "disconnected: Socket Connect Exception",
                            "error: Socket Connect: Connection refused"));
    client.Connect({"no address", 1});
    EXPECT_THAT(atClient.Take(), testing::Contains("disconnected: Connect Exception"));

    // Once the queue of waiting connections is full, further ones wait for ever.
    const Listener listener(0);
    const EndPoint busy = listener.place;
    EventLog atHasty;
    SocketClient first, hasty(300);
    atHasty.Hear(hasty);
    // Even with a queue length of 0, Linux keeps one connection waiting. This one takes that
    // place.
    first.Connect(busy);
    hasty.Connect(busy);
    EXPECT_THAT(atHasty.Take(), ElementsAre("Connecting", "error: Connect: Timeout", "Closing", "Closed",
                                            "disconnected: Connect Timeout"));
}
