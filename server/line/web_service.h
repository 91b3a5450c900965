#pragma once

#include <boost/asio/ip/tcp.hpp>
#include <functional>
#include <optional>
#include <string>
#include <utility>

/// A web page as it is sent. Tests can damage or delay it.
struct WebPage {
    WebPage(std::string page) : text(std::move(page)), length(text.size()) {}

    std::string text;
    /// The Content-Length of the reply; nullopt omits it. If it is larger than the text, the transfer seems to break
    /// off.
    std::optional<std::size_t> length;
    std::function<bool()> isHeld;  ///< the page is not sent while this returns true
};

/// Answers a web request; nullopt means that the page does not exist.
using PageSource = std::function<std::optional<WebPage>(const std::string& path, const std::string& body)>;

/// Serves one request, then closes the connection.
void ServeWeb(boost::asio::ip::tcp::socket socket, PageSource answer);
