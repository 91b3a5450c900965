#pragma once

#include <array>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/steady_timer.hpp>
#include <deque>
#include <mutex>

#include "net/line/socket_base.h"

/// Only its one thread touches sockets of the operating system once they are in use.
boost::asio::io_context& Network();

struct SocketBase::OpenSocket {
    OpenSocket() : system(Network()) {}
    explicit OpenSocket(boost::asio::ip::tcp::socket accepted) : system(std::move(accepted)) {}

    boost::asio::ip::tcp::socket system;
    std::array<char, 8192> byteBuffer;

    std::mutex lock;
    std::deque<std::string> sendBuffer;  ///< the first is on its way
    bool isSending = false;

    std::atomic<bool> isDropped = false;  ///< what still arrives for it is nobody's
};

EndPoint ToEndPoint(const boost::asio::ip::tcp::endpoint& endPoint);
