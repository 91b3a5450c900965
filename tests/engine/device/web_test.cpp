/*
 * Sends web requests to a small server on this computer and checks both what it heard and what the
 * caller got. Server answers on a thread of its own, one connection after the other. Ask sends a
 * request and runs frames until the callback has been called, because answers are delivered during
 * frames. Status 0 means that no reply came. Some tests set proxy variables, which stay set for
 * the rest of the process.
 */
#include "engine/device/web.h"

#include <gmock/gmock.h>
#include <unistd.h>

#include <boost/asio.hpp>
#include <chrono>
#include <filesystem>
#include <thread>

#include "engine/base/files.h"
#include "engine/base/worker.h"
#include "frames.h"
#include "hung_lookup.h"

namespace asio = boost::asio;
using asio::ip::tcp;
using testing::AllOf;
using testing::HasSubstr;

namespace {

/// Sends the same reply to each connection, and stores the request.
class Server {
public:
    explicit Server(std::string answer) : answer(std::move(answer)), thread([this] { Serve(); }) {}
    // The flag must be set before the connection is made. Serve waits in accept, and the
    // connection wakes it to look at the flag; in the other order it could wait again, and join
    // would never return.
    ~Server() {
        stopped = true;
        tcp::socket(io).connect(acceptor.local_endpoint());
        thread.join();
    }
    std::string Address() const { return "http://127.0.0.1:" + std::to_string(acceptor.local_endpoint().port()); }
    std::string heard;  ///< the last request; read this only after its answer has arrived
    // Atomic because a test waits for it while the server's thread counts.
    std::atomic<int> calls = 0;

private:
    void Serve() {
        while (true) {
            tcp::socket socket = acceptor.accept();
            if (stopped) return;
            boost::system::error_code error;
            std::string text;
            asio::read_until(socket, asio::dynamic_buffer(text), "\r\n\r\n", error);
            const auto length = text.find("Content-Length: ");
            // The size of the whole request: the header, the 4 bytes of the empty line and the
            // length of the body. 16 is the length of "Content-Length: ".
            const std::size_t size =
                text.find("\r\n\r\n") + 4 + (length == text.npos ? 0 : std::stoul(text.substr(length + 16)));
            // The first read may already have taken a part of the body. With a header of 100
            // bytes, a body of 3 and 101 bytes read, 2 are still to come.
            if (text.size() < size)
                asio::read(socket, asio::dynamic_buffer(text), asio::transfer_exactly(size - text.size()), error);
            // Stored before the reply is written, so a caller that has the answer can read it.
            heard = text;
            ++calls;
            asio::write(socket, asio::buffer(answer), error);
        }
    }

    std::string answer;
    std::atomic<bool> stopped = false;
    asio::io_context io;
    // Port 0 lets the system choose a free one, which Address then asks for.
    tcp::acceptor acceptor{io, tcp::endpoint(asio::ip::address_v4::loopback(), 0)};
    // Must stay the last member: the thread starts in the constructor and uses the members above
    // at once.
    std::thread thread;
};

// Each header must end with its own line break, as the next one follows directly. The server
// closes the connection after one reply, and the reply says so.
std::string Reply(const std::string& status, const std::string& headers, const std::string& body) {
    return "HTTP/1.1 " + status + "\r\nConnection: close\r\n" + headers +
           "Content-Length: " + std::to_string(body.size()) + "\r\n\r\n" + body;
}

/// Sends a request, and runs frames until the answer arrives.
WebAnswer Ask(WebCall call) {
    std::optional<WebAnswer> answer;
    WebRequest::Send(std::move(call), [&](const WebAnswer& got) { answer = got; });
    const auto isAnswered = [&] {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        return answer.has_value();
    };
    RunUntil(isAnswered, 5000);
    // No answer within the limit gives -1, which differs from the 0 of a failed request.
    return answer.value_or(WebAnswer{-1, "no answer"});
}

}  // namespace

TEST(Web, SendsGetAndPostRequests) {
    Server server(Reply("200 OK", "", "hello"));
    const WebAnswer answer = Ask({.address = server.Address() + "/a?b=1", .headers = {"X-Kind: test"}});
    EXPECT_TRUE(answer.IsGood());
    EXPECT_EQ(answer.text, "hello");
    EXPECT_THAT(server.heard, AllOf(testing::StartsWith("GET /a?b=1 "), HasSubstr("X-Kind: test"), HasSubstr("gzip")));

    // The length is given because the text would otherwise end at its zero byte.
    const std::string bytes("a\0b", 3);
    Ask({.address = server.Address(), .body = bytes});
    EXPECT_THAT(server.heard, AllOf(testing::StartsWith("POST / "), testing::EndsWith("\r\n\r\n" + bytes)));

    const std::string file = testing::TempDir() + "web_test" + std::to_string(getpid()) + ".log";
    WriteFile(file, "lines");
    Ask({.address = server.Address(), .form = {{.name = "file", .file = file, .contentType = "application/zip"}}});
    EXPECT_THAT(server.heard, AllOf(HasSubstr("multipart/form-data"), HasSubstr("name=\"file\"; filename=\"web_test"),
                                    HasSubstr("Content-Type: application/zip\r\n\r\nlines")));
    std::filesystem::remove(file);
}

TEST(Web, FailuresGiveTheReason) {
    Server server(Reply("404 Not Found", "", "nothing here"));
    const WebAnswer missing = Ask({.address = server.Address()});
    EXPECT_FALSE(missing.IsGood());
    EXPECT_EQ(missing.status, 404);
    EXPECT_EQ(missing.text, "nothing here");

    // Nothing is expected to listen on port 1, so the connection is refused before any byte of the
    // request is sent.
    const WebAnswer refused = Ask({.address = "http://127.0.0.1:1/"});
    EXPECT_EQ(refused.status, 0);
    EXPECT_THAT(refused.text, HasSubstr("127.0.0.1"));
    EXPECT_TRUE(refused.isUnsent);
    // Reads the request and closes the connection without a reply. The request may have taken
    // effect, so it must not count as unsent.
    Server mute("");
    const WebAnswer unanswered = Ask({.address = mute.Address(), .body = "buy"});
    EXPECT_EQ(unanswered.status, 0);
    EXPECT_FALSE(unanswered.isUnsent) << "the server has received the request";

    bool told = false;
    EXPECT_FALSE(WebRequest::Send({.address = "file:///etc/passwd"},
                                  [&](const WebAnswer& answer) { told = answer.status == 0 && !answer.text.empty(); }));
    EXPECT_TRUE(told) << "a request that cannot start fails immediately";
}

TEST(Web, AProxyIsUsedOnlyForOtherComputers) {
    // Nothing answers at this address, so a request through the proxy fails with the proxy's
    // address in its text.
    setenv("http_proxy", "http://127.0.0.1:1", 1);
    Server server(Reply("200 OK", "", "hello"));
    EXPECT_EQ(Ask({.address = server.Address() + "/"}).text, "hello");
    EXPECT_THAT(Ask({.address = "http://localhost.test/"}).text, HasSubstr("127.0.0.1"));
}

TEST(Web, AnAbortedCallReportsNothing) {
    Server server(Reply("200 OK", "", "late"));
    bool told = false;
    const auto request = WebRequest::Send({.address = server.Address()}, [&](const WebAnswer&) { told = true; });
    while (server.calls == 0) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    request->Abort();
    // Runs frames until a later request is answered, which gives the aborted one time to report if
    // it still could.
    Ask({.address = server.Address()});
    EXPECT_FALSE(told);
    EXPECT_FALSE(request->IsDone());
}

TEST(Web, AHangingLookupDoesNotDelayOtherRequests) {
    setenv("no_proxy", "hung.test", 1);  // a proxy would look up the name itself
    Server server(Reply("200 OK", "", "hello"));
    // The name lookup does not return, so the timeout of a tenth of a second has to end the
    // request.
    EXPECT_EQ(Ask({.address = "http://hung.test/", .timeout = 0.1f}).status, 0);
    EXPECT_EQ(Ask({.address = server.Address()}).text, "hello");
    StopWorkers();  // must not wait for the hanging lookup, or the program could not end
}

TEST(Web, TestsCanProvideTheReplies) {
    WebRequest::AnswerWith([](const WebCall& call) { return WebAnswer{200, "about " + call.address}; });
    const auto request = WebRequest::Send({.address = "https://game/x"});
    // A provided reply also waits for the next frame, as a real one would.
    EXPECT_FALSE(request->IsDone());
    RunFrame();
    EXPECT_TRUE(request->IsDone());
    EXPECT_EQ(request->Answer().text, "about https://game/x");
}

TEST(Web, TextsInAddressesAreEscaped) {
    EXPECT_EQ(EscapeForWeb("a-b & c#\xE8\x8A\xB1"), "a-b%20%26%20c%23%E8%8A%B1");
}
