/*
 * Opens an outgoing TCP connection with a time limit. `BeginConnect` claims the state, attaches a
 * new socket and leaves the rest to the network thread, where a timer runs against the connect;
 * `EndConnect` then starts the reading or reports the failure. `Connect` makes the same call and
 * waits, so it relies on `whenEnded` being run on failure too.
 */
#include "net/line/socket_client.h"

#include <boost/asio/post.hpp>
#include <future>

#include "net/line/open_socket.h"

namespace asio = boost::asio;
using asio::ip::tcp;
using boost::system::error_code;

// Must not be called on the network thread: it would wait for a handler that needs this very
// thread.
void SocketClient::Connect(const EndPoint& endPoint) {
    const auto ended = std::make_shared<std::promise<void>>();
    BeginConnect(endPoint, [ended] { ended->set_value(); });
    ended->get_future().wait();
}

void SocketClient::BeginConnect(const EndPoint& endPoint, std::function<void()> whenEnded) {
    if (State() == SocketState::Connected) return whenEnded();
    const bool begun = Attempt("Connect", [&] {
        if (!ChangeState(nullptr, SocketState::Closed, SocketState::Connecting)) {
            throw std::runtime_error("Cannot connect socket is " + NameOf(State()));
        }
        const tcp::endpoint target(asio::ip::make_address(endPoint.address), static_cast<std::uint16_t>(endPoint.port));
        const auto open = std::make_shared<OpenSocket>();
        open->system.open(target.protocol());
        open->system.set_option(tcp::socket::receive_buffer_size(20480));
        Attach(open, SocketState::Connecting);

        const auto timer = std::make_shared<asio::steady_timer>(Network(), std::chrono::milliseconds(connectTimeout));
        asio::post(Network(), [=, this] {
            timer->async_wait([=, this](error_code stopped) {
                if (stopped || open->isDropped) return;
                Fail("Connect", "Timeout");
                End(open.get(), "Connect Timeout");
            });
            open->system.async_connect(target, [=, this](error_code error) {
                timer->cancel();
                // Dropping the socket, as the timeout does, also ends the connect with an error.
                // `whenEnded` still has to run then, because `Connect` may be waiting for it.
                if (!open->isDropped) EndConnect(open, error ? error.message() : "");
                whenEnded();
            });
        });
    });
    if (begun) return;
    // The setup threw before the connect was started, so its handler can't run `whenEnded`; the
    // line below does.
    Close("Connect Exception");
    whenEnded();
}

void SocketClient::EndConnect(const std::shared_ptr<OpenSocket>& open, const std::string& error) {
    try {
        if (!error.empty()) throw std::runtime_error(error);
        // Returns false if the socket was closed in the meantime; `Connected` is not raised then.
        if (ChangeState(open.get(), SocketState::Connecting, SocketState::Connected)) Begin(open);
    } catch (const std::exception& failure) {
        End(open.get(), "Socket Connect Exception");
        Fail("Socket Connect", failure.what());
    }
}
