/*
 * Listens on a port and turns one accepted client into the connection of this object. `Listen`
 * opens an acceptor, and `AcceptNext` offers one client after another through
 * `ConnectionRequested`, until a handler calls `Accept`. That drops the listener and attaches the
 * client's socket while the state is still `Listening`, as `Attach` demands. The acceptor is used
 * on the network thread once listening has begun.
 */
#include "net/line/socket_server.h"

#include <boost/asio/post.hpp>

#include "net/line/open_socket.h"

namespace asio = boost::asio;
using asio::ip::tcp;
using boost::system::error_code;

struct SocketServer::Listener {
    tcp::acceptor system{Network()};
    std::atomic<bool> isDropped = false;
};

SocketServer::~SocketServer() {
    // Has to happen here: in the base destructor, virtual calls no longer reach this class's
    // `Drop`, and the listener is gone.
    Finish();
}

void SocketServer::Listen(int port) {
    Attempt("Listen", [&] {
        CloseSliently();
        const auto open = std::make_shared<Listener>();
        const tcp::endpoint place(tcp::v4(), static_cast<std::uint16_t>(port));
        open->system.open(place.protocol());
        open->system.set_option(tcp::acceptor::reuse_address(true));
        open->system.bind(place);
        open->system.listen(1);
        // Asks the system for the port, because `port` may be 0.
        localPort = open->system.local_endpoint().port();
        {
            std::lock_guard guard(listenerLock);
            listener = open;
        }
        ChangeState(nullptr, SocketState::Closed, SocketState::Listening);
        asio::post(Network(), [this, open] { AcceptNext(open); });
    });
}

void SocketServer::AcceptNext(const std::shared_ptr<Listener>& open) {
    if (open->isDropped) return;
    open->system.async_accept([this, open](error_code error, tcp::socket accepted) {
        // Closing the acceptor ends this wait with an error, which must not be reported as a
        // failure.
        if (open->isDropped) return;
        if (error) {
            Close("Listen Socket Exception");
            return Fail("Listen Socket", error.message());
        }
        Attempt("Listen Socket",
                [&] { ConnectionRequested(*this, std::make_shared<OpenSocket>(std::move(accepted))); });
        // If the handler has accepted the client, `isDropped` is set by now and this call returns
        // at once.
        AcceptNext(open);
    });
}

void SocketServer::Accept(const std::shared_ptr<OpenSocket>& accepted) {
    Attempt("Accept", [&] {
        if (State() != SocketState::Listening) {
            throw std::runtime_error("Cannot accept socket is " + NameOf(State()));
        }
        Drop(nullptr);
        Attach(accepted, SocketState::Listening);
        ChangeState(accepted.get(), SocketState::Listening, SocketState::Connected);
        Begin(accepted);
    });
}

void SocketServer::Drop(const std::shared_ptr<OpenSocket>& open) {
    SocketBase::Drop(open);
    std::shared_ptr<Listener> ended;
    {
        std::lock_guard guard(listenerLock);
        // The swap hands the listener to one caller; a second `Drop` finds null and returns.
        ended.swap(listener);
    }
    if (!ended) return;
    ended->isDropped = true;
    asio::post(Network(), [ended] {
        error_code ignored;
        ended->system.close(ignored);
    });
}
