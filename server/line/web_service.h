#pragma once

#include <boost/asio/ip/tcp.hpp>
#include <functional>
#include <optional>
#include <string>

/// Answers requests of the web; none means that the page does not exist.
using PageSource = std::function<std::optional<std::string>(const std::string& path, const std::string& body)>;

/// Serves one connection, which then ends.
void ServeWeb(boost::asio::ip::tcp::socket socket, PageSource answer);
