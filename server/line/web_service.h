#pragma once

#include <boost/asio/ip/tcp.hpp>
#include <functional>
#include <optional>
#include <string>
#include <utility>

/// A page as it leaves the server, for better or worse.
struct WebPage {
    WebPage(std::string page) : text(std::move(page)), length(text.size()) {}

    std::string text;
    std::optional<std::size_t> length;  ///< what the client is told; more than there is looks like a broken line
    std::function<bool()> isHeld;       ///< then it does not leave yet
};

/// Answers requests of the web; none means that the page does not exist.
using PageSource = std::function<std::optional<WebPage>(const std::string& path, const std::string& body)>;

/// Serves one connection, which then ends.
void ServeWeb(boost::asio::ip::tcp::socket socket, PageSource answer);
