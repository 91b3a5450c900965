#pragma once

#include "net/line/socket_base.h"

/// The side that waits for one connection.
class SocketServer : public SocketBase {
public:
    struct Listener;
    /// Somebody wants to connect: the handler calls `Accept`, or the server waits for the next one.
    Event<void(SocketServer&, const std::shared_ptr<OpenSocket>& accepted)> ConnectionRequested;

    ~SocketServer() override;

    /// On every address of this device; port 0 takes a free one.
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
