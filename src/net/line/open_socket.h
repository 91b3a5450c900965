#pragma once

#include <array>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/steady_timer.hpp>
#include <deque>
#include <mutex>

#include "net/line/socket_base.h"

/// Returns the context of the network thread. Only this thread may read from, write to or close a connected socket.
boost::asio::io_context& Network();

struct SocketBase::OpenSocket {
    OpenSocket() : system(Network()) {}
    explicit OpenSocket(boost::asio::ip::tcp::socket accepted) : system(std::move(accepted)) {}

    boost::asio::ip::tcp::socket system;
    std::array<char, 8192> byteBuffer;

    std::mutex lock;
    std::deque<std::string> sendBuffer;  ///< the first entry is being sent
    bool isSending = false;

    /// true once the socket is being closed: everything that still arrives is ignored
    std::atomic<bool> isDropped = false;
};

EndPoint ToEndPoint(const boost::asio::ip::tcp::endpoint& endPoint);
