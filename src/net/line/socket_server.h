#pragma once

#include "net/line/socket_base.h"

/// The server side of a single TCP connection. Stops listening once a client is accepted; call `Listen` again for the
/// next one.
class SocketServer : public SocketBase {
public:
    struct Listener;
    /// Raised when a client wants to connect. The handler may call `Accept`; if it doesn't, the server waits for the
    /// next client.
    Event<void(SocketServer&, const std::shared_ptr<OpenSocket>& accepted)> ConnectionRequested;

    ~SocketServer() override;

    /// Listens on every IPv4 address of this device. Port 0 picks a free one.
    void Listen(int port);
    void Accept(const std::shared_ptr<OpenSocket>& accepted);

protected:
    /// Closes the connection, and stops listening for others.
    void Drop(const std::shared_ptr<OpenSocket>& open) override;

private:
    void AcceptNext(const std::shared_ptr<Listener>& open);
    std::mutex listenerLock;
    std::shared_ptr<Listener> listener;
};
