#pragma once

#include <array>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/steady_timer.hpp>
#include <deque>
#include <mutex>

#include "net/line/socket_base.h"

/// Returns the context of the network thread. Once a system socket is in use, only the network thread may touch this
/// socket.
boost::asio::io_context& Network();

struct SocketBase::OpenSocket {
    OpenSocket() : system(Network()) {}
    explicit OpenSocket(boost::asio::ip::tcp::socket accepted) : system(std::move(accepted)) {}

    boost::asio::ip::tcp::socket system;
    std::array<char, 8192> byteBuffer;

    std::mutex lock;
    std::deque<std::string> sendBuffer;  ///< the first entry is being sent
    bool isSending = false;

    std::atomic<bool> isDropped = false;  ///< true if everything that still arrives must be ignored
};

EndPoint ToEndPoint(const boost::asio::ip::tcp::endpoint& endPoint);
