/*
 * Forwards messages between a client and the game server over loopback, and answers, holds back or
 * drops some of them as a test asks. An accepted client gets its own connection to the server, and
 * the two sockets close together. Arriving messages go through `FromClient` or `FromServer`, which
 * decide whether to write them to the other side. This state belongs to one thread, so the public
 * methods that use it post their work there and wait. Held commands, prepared answers and cuts
 * apply to the whole relay, while a stall and the messages held back belong to one connection.
 */
#include "game/relay.h"

#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/post.hpp>
#include <boost/asio/write.hpp>
#include <future>
#include <random>
#include <thread>

#include "protocol/messages.h"
#include "protocol/msg_header.h"
#include "protocol/msg_tool.h"

namespace asio = boost::asio;
using asio::ip::tcp;
using boost::system::error_code;

namespace {

tcp::endpoint Here(int port) {
    return {asio::ip::address_v4::loopback(), static_cast<std::uint16_t>(port)};
}

/// One end of a relayed connection: the socket to the client or to the server.
class End : public std::enable_shared_from_this<End> {
public:
    explicit End(tcp::socket connected) : socket(std::move(connected)) {
        error_code ignored;
        socket.set_option(tcp::no_delay(true), ignored);
    }

    // Reads until the socket fails or closes, then calls `ended` once. The pending read holds this
    // object and both callbacks, so they live on without another owner until reading ends.
    void Read(std::function<void(const MsgData&)> heard, std::function<void()> ended) {
        socket.async_read_some(asio::buffer(buffer),
                               [=, self = shared_from_this()](error_code error, std::size_t size) {
                                   if (error) return ended();
                                   self->AcknowledgeAtOnce();
                                   for (const MsgData& frame : self->codec.Decode({self->buffer.data(), size}, true)) {
                                       // One read can bring several messages. If `heard` closes
                                       // the connection on the first, the rest are dropped.
                                       if (!self->isClosing) heard(frame);
                                   }
                                   self->Read(heard, ended);
                               });
    }
    void Write(const MsgData& frame) {
        if (isClosing) return;
        outbox.push_back(MsgTool::Encode(MsgHeader(frame.cmd, frame.flow), frame.data, true));
        // Only one write may run at a time, or the bytes of two messages could mix. A size of 1
        // means that no write was running; otherwise its completion sends this message later.
        if (outbox.size() == 1) WriteOldest();
    }
    /// Closes the connection after writing the rest of the outbox.
    void Close() {
        isClosing = true;
        error_code ignored;
        if (outbox.empty()) socket.close(ignored);
    }

private:
    void WriteOldest() {
        asio::async_write(socket, asio::buffer(outbox.front()), [self = shared_from_this()](error_code, std::size_t) {
            // The running write uses the string's memory, so the string must stay in the outbox
            // until now. Adding to the back of a deque does not move it.
            self->outbox.pop_front();
            if (!self->outbox.empty()) return self->WriteOldest();
            if (self->isClosing) self->Close();
        });
    }
    /// Acknowledges received data at once, or the sender's next message could be delayed by 40 ms.
    void AcknowledgeAtOnce() {
        // Linux does not keep this option set, so it is set again after each read.
        const int yes = 1;
        setsockopt(socket.native_handle(), IPPROTO_TCP, TCP_QUICKACK, &yes, sizeof yes);
    }

    tcp::socket socket;
    MsgTool codec;
    std::array<char, 16384> buffer;
    std::deque<std::string> outbox;
    bool isClosing = false;
};

struct Connection {
    std::shared_ptr<End> client, server;
    std::set<int> probes;  ///< flow numbers of `kProbe` messages that have no reply yet
    std::vector<MsgData> held;
    bool isStalled = false;
    std::deque<MsgData> unheard;  ///< the client's messages that are held back while the connection is stalled

    void Close() {
        client->Close();
        server->Close();
    }
};

/// With JITTER=N, delays one message in eight by up to N milliseconds, as on a busy machine.
void Dawdle() {
    static const int most = std::getenv("JITTER") ? std::atoi(std::getenv("JITTER")) : 0;
    static std::minstd_rand dice(std::random_device{}());
    // With JITTER=20 the delay is 0 to 19 ms. Sleeping here blocks the relay's only thread, so all
    // other messages and calls to `Do` wait too, and the order of messages stays the same.
    if (most > 0 && dice() % 8 == 0) std::this_thread::sleep_for(std::chrono::milliseconds(dice() % most));
}

std::string ProbeAnswer() {
    GameProto::Get_extend_data_response answer;
    answer.set_status(GameProto::GAME_COMMON_STATUS_SUCCESS);
    return answer.SerializeAsString();
}

}  // namespace

class Relay::Loop {
public:
    Loop() {
        // The pending accept must exist before the thread starts, because `run` returns as soon as
        // it has no work.
        Accept();
        thread = std::thread([this] { context.run(); });
    }
    ~Loop() {
        context.stop();
        thread.join();
    }

    /// Runs the action on the relay's thread, and waits for it. Other threads may use the members below only in this
    /// way, except `traffic` and the port of `acceptor`.
    void Do(const std::function<void()>& action) {
        // Must not be called on the relay's own thread, which would then wait for itself. Waiting
        // also lets actions capture the caller's local variables by reference.
        std::promise<void> done;
        asio::post(context, [&] {
            action();
            done.set_value();
        });
        done.get_future().wait();
    }

    /// Passes the message to the server, unless `AnswerNext` has provided a reply.
    void PassOn(Connection& connection, const MsgData& frame) {
        // Equal keys keep their order of insertion, so two answers for one command are used in the
        // order of the `AnswerNext` calls. `lower_bound` may also find a greater command, hence
        // the second check.
        const auto answer = answers.lower_bound(frame.cmd);
        if (answer == answers.end() || answer->first != frame.cmd) return connection.server->Write(frame);
        // The reply to command 7 is command 8 with the same flow number. It takes the path of a
        // real reply, so it is counted, and can be held back or stalled. Extracting the answer
        // makes it serve only once.
        FromServer(connection, {.cmd = frame.cmd + 1, .flow = frame.flow, .data = answers.extract(answer).mapped()});
    }

    asio::io_context context{1};
    // Port 0 lets the system choose a free port, which `Port` then reports.
    tcp::acceptor acceptor{context, Here(0)};
    std::atomic<int> traffic = 0;
    int serverPort = 0, cutAt = 0;
    // The newest connection, even after it has closed. Older ones live on through their pending
    // reads.
    std::shared_ptr<Connection> current;
    std::vector<MsgData> sent;
    std::multimap<int, std::optional<std::string>> answers;
    std::set<int> heldCommands;

private:
    void Accept() {
        acceptor.async_accept([this](error_code error, tcp::socket client) {
            tcp::socket server(context);
            // If the server cannot be reached, the client's socket is destroyed at the end of this
            // handler, so the client sees its connection end.
            if (!error) server.connect(Here(serverPort), error);
            if (!error) Join(std::move(client), std::move(server));
            Accept();
        });
    }

    void Join(tcp::socket client, tcp::socket server) {
        const auto joined = current = std::make_shared<Connection>();
        joined->client = std::make_shared<End>(std::move(client));
        joined->server = std::make_shared<End>(std::move(server));
        const auto close = [joined] { joined->Close(); };
        joined->client->Read([this, joined](const MsgData& frame) { FromClient(*joined, frame); }, close);
        joined->server->Read([this, joined](const MsgData& frame) { FromServer(*joined, frame); }, close);
    }

    void FromClient(Connection& connection, const MsgData& frame) {
        Dawdle();
        // Probes come first, so they are neither counted nor recorded, and pass even a stalled
        // connection. The server gets a request for its time instead, and the flow number
        // identifies the reply.
        if (frame.cmd == kProbe) {
            connection.probes.insert(frame.flow);
            return connection.server->Write({.cmd = CmdProto::AccessCmdGetServerTime, .flow = frame.flow});
        }
        ++traffic;
        // Recorded before the cut and the stall, so `Sent` includes messages that never reach the
        // server.
        if (frame.cmd != CmdProto::AccessCmdHeart) sent.push_back(frame);
        if (frame.cmd == cutAt) {
            cutAt = 0;
            return connection.Close();
        }
        if (connection.isStalled) return connection.unheard.push_back(frame);
        PassOn(connection, frame);
    }

    void FromServer(Connection& connection, const MsgData& frame) {
        Dawdle();
        // Replies to the game's own time requests have no flow number in `probes`, so they are
        // treated like others.
        if (frame.cmd == CmdProto::AccessCmdGetServerTimeResponse && connection.probes.erase(frame.flow) > 0) {
            return connection.client->Write(
                {.cmd = CmdProto::GetExtendData + 1, .flow = frame.flow, .data = ProbeAnswer()});
        }
        ++traffic;
        if (connection.isStalled || heldCommands.contains(frame.cmd - 1) || heldCommands.contains(kEveryCommand))
            return connection.held.push_back(frame);
        connection.client->Write(frame);
    }

    std::thread thread;
};

Relay::Relay() : loop(std::make_unique<Loop>()) {}
Relay::~Relay() = default;

int Relay::Port() const {
    return loop->acceptor.local_endpoint().port();
}

void Relay::LeadTo(int serverPort) {
    loop->Do([&] { loop->serverPort = serverPort; });
}

std::vector<MsgData> Relay::Sent() const {
    std::vector<MsgData> sent;
    loop->Do([&] { sent = loop->sent; });
    return sent;
}

void Relay::ForgetSent() {
    loop->Do([&] { loop->sent.clear(); });
}

int Relay::Traffic() const {
    return loop->traffic;
}

void Relay::AnswerNext(int cmd, std::optional<std::string> body) {
    loop->Do([&] { loop->answers.emplace(cmd, std::move(body)); });
}

void Relay::CutAt(int cmd) {
    loop->Do([&] { loop->cutAt = cmd; });
}

void Relay::Hold(int cmd) {
    loop->Do([&] { loop->heldCommands.insert(cmd); });
}

void Relay::Release() {
    loop->Do([&] {
        // Holding and stalling end first, or prepared answers to the waiting requests would be
        // held back again. Older replies are written before those requests are passed on. Unused
        // answers and a pending cut stay in effect.
        loop->heldCommands.clear();
        if (!loop->current) return;
        Connection& connection = *loop->current;
        connection.isStalled = false;
        for (const MsgData& frame : std::exchange(connection.held, {})) connection.client->Write(frame);
        for (const MsgData& frame : std::exchange(connection.unheard, {})) loop->PassOn(connection, frame);
    });
}

void Relay::Stall() {
    loop->Do([&] {
        if (loop->current) loop->current->isStalled = true;
    });
}

bool Relay::IsStalled() const {
    bool isStalled = false;
    loop->Do([&] { isStalled = loop->current && loop->current->isStalled; });
    return isStalled;
}

bool Relay::IsHolding() const {
    bool isHolding = false;
    loop->Do([&] { isHolding = !loop->heldCommands.empty() || !loop->answers.empty() || loop->cutAt != 0; });
    return isHolding;
}

void Relay::PassOn(int count) {
    loop->Do([&] {
        std::deque<MsgData>& unheard = loop->current->unheard;
        // With a count of 3 and two waiting messages, sends both and stops. The connection stays
        // stalled, so prepared answers go to `held` too.
        for (; count > 0 && !unheard.empty(); --count) {
            loop->PassOn(*loop->current, unheard.front());
            unheard.pop_front();
        }
    });
}

void Relay::Push(int cmd, const std::string& body) {
    loop->Do([&] {
        // Goes straight to the client, past any hold or stall, and does not count as traffic.
        if (loop->current) loop->current->client->Write({.cmd = cmd, .data = body});
    });
}

void Relay::Cut() {
    loop->Do([&] {
        if (loop->current) loop->current->Close();
    });
}
