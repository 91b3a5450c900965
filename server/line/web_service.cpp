/*
 * Answers one HTTP request per connection, each in a coroutine of its own. Serve reads the
 * request, asks the PageSource for a page, waits while that page is held, then sends it or a 404.
 * An exception at any step ends only that coroutine and, with it, the connection.
 */
#include "server/line/web_service.h"

#include <boost/asio/co_spawn.hpp>
#include <boost/asio/detached.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/core/tcp_stream.hpp>
#include <boost/beast/http/read.hpp>
#include <boost/beast/http/string_body.hpp>
#include <boost/beast/http/write.hpp>

namespace asio = boost::asio;
namespace http = boost::beast::http;

namespace {
// Time limit for receiving a request, and for sending the reply. After that, the connection is closed.
constexpr std::chrono::minutes kLongestWait(2);

asio::awaitable<void> Serve(asio::ip::tcp::socket socket, PageSource answer) {
    boost::beast::tcp_stream stream(std::move(socket));
    boost::beast::flat_buffer buffer;
    http::request<http::string_body> request;
    stream.expires_after(kLongestWait);
    co_await http::async_read(stream, buffer, request, asio::use_awaitable);
    // Called before the wait below, so a held request still takes effect at once and only its
    // answer is late.
    const auto page = answer(std::string(request.target()), request.body());
    asio::steady_timer pause(stream.get_executor());
    while (page && page->isHeld && page->isHeld()) {
        pause.expires_after(std::chrono::milliseconds(5));
        co_await pause.async_wait(asio::use_awaitable);
    }
    http::response<http::string_body> reply(page ? http::status::ok : http::status::not_found, 11);
    reply.keep_alive(false);
    if (page) reply.body() = page->text;
    // A missing page gets length 0. A page without a length gets no header, and the client reads
    // until the connection closes.
    if (!page || page->length) reply.content_length(page ? *page->length : 0);
    // The limit is a point in time, so after a long hold the one set for the read may already have
    // passed.
    stream.expires_after(kLongestWait);
    co_await http::async_write(stream, reply, asio::use_awaitable);
}
}  // namespace

void ServeWeb(asio::ip::tcp::socket socket, PageSource answer) {
    const auto executor = socket.get_executor();
    asio::co_spawn(executor, Serve(std::move(socket), std::move(answer)), asio::detached);
}
