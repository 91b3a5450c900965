#pragma once

#include "net/line/socket_base.h"

/// The client side of a TCP connection.
class SocketClient : public SocketBase {
public:
    explicit SocketClient(int connectTimeout = 30000) : connectTimeout(connectTimeout) {}

    /// Waits until the connection is open or has failed.
    void Connect(const EndPoint& endPoint);
    /// Connects without waiting. `whenEnded` runs once the connection is open or has failed, usually on the network
    /// thread.
    void BeginConnect(const EndPoint& endPoint, std::function<void()> whenEnded);

private:
    void EndConnect(const std::shared_ptr<OpenSocket>& open, const std::string& error);
    const int connectTimeout;  ///< milliseconds
};
