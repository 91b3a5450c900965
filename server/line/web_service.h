#pragma once

#include <boost/asio/ip/tcp.hpp>
#include <functional>
#include <optional>
#include <string>
#include <utility>

/// A web page as it is sent, which may be spoiled on purpose.
struct WebPage {
    WebPage(std::string page) : text(std::move(page)), length(text.size()) {}

    std::string text;
    /// Size that the client is told; if larger than the text, the connection seems to break.
    std::optional<std::size_t> length;
    std::function<bool()> isHeld;  ///< delays the page while it returns true
};

/// Answers a web request; nullopt means that the page does not exist.
using PageSource = std::function<std::optional<WebPage>(const std::string& path, const std::string& body)>;

/// Serves one request, then closes the connection.
void ServeWeb(boost::asio::ip::tcp::socket socket, PageSource answer);
