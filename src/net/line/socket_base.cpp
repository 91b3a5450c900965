/*
 * Runs TCP connections on one network thread and reports what happens to them through events. The
 * state and the current `OpenSocket` are guarded by `lock`, which is released before events are
 * raised, so that listeners can call the socket again. Handlers share ownership of their
 * `OpenSocket` and check `isDropped` before they touch the `SocketBase`, which may be gone by
 * then. `Begin` starts a chain of reads and `Send` a chain of writes; closing ends both.
 */
#include "net/line/socket_base.h"

#include <boost/asio/executor_work_guard.hpp>
#include <boost/asio/ip/host_name.hpp>
#include <boost/asio/post.hpp>
#include <boost/asio/write.hpp>
#include <future>
#include <thread>

#include "engine/base/log.h"
#include "engine/base/worker.h"
#include "net/line/open_socket.h"

namespace asio = boost::asio;
using asio::ip::tcp;
using boost::system::error_code;

namespace {

class NetworkThread {
public:
    ~NetworkThread() {
        context.stop();
        thread.join();
    }
    asio::io_context context{1};
    std::thread::id Id() const { return thread.get_id(); }

private:
    void Run() {
        // An exception from a handler leaves `run`, so it is called again. After `stop` it returns
        // normally, and the loop ends.
        while (!Guarded([this] { context.run(); })) {
        }
    }
    // Keeps `run` from returning while there is nothing to do.
    asio::executor_work_guard<asio::io_context::executor_type> work{context.get_executor()};
    // Must be the last member: the thread uses `context` as soon as it starts.
    std::thread thread{[this] { Run(); }};
};

NetworkThread& TheNetworkThread() {
    static NetworkThread thread;
    return thread;
}

/// Uses no static objects, because a lookup may still run while the program exits.
std::vector<std::string> LookUp(const std::string& host) {
    std::vector<std::string> addresses;
    asio::io_context context;
    error_code error;
    // Because `error` is passed, a failed lookup gives an empty list instead of an exception.
    for (const auto& entry : tcp::resolver(context).resolve(host, "", error)) {
        addresses.push_back(entry.endpoint().address().to_string());
    }
    return addresses;
}

/// True if the other side has closed the connection. Doesn't check for `eof`, which a read reports after an orderly
/// close.
bool IsRemoteEnd(const error_code& error) {
    return error == asio::error::connection_reset || error == asio::error::broken_pipe;
}

}  // namespace

asio::io_context& Network() {
    return TheNetworkThread().context;
}

EndPoint ToEndPoint(const tcp::endpoint& endPoint) {
    return {endPoint.address().to_string(), endPoint.port()};
}

std::string NameOf(SocketState state) {
    static constexpr const char* kNames[] = {"Closed", "Closing", "Connected", "Connecting", "Listening"};
    return kNames[static_cast<int>(state)];
}

// --- state

SocketBase::~SocketBase() {
    Finish();
}

// When this returns, no handler uses this object any more. The empty task can run only after the
// handler that is running now has returned, and later handlers see `isDropped`. On the network
// thread itself the wait would never end, so it is skipped.
void SocketBase::Finish() {
    CloseSliently();
    if (std::this_thread::get_id() == TheNetworkThread().Id()) return;
    std::promise<void> passed;
    asio::post(Network(), [&] { passed.set_value(); });
    passed.get_future().wait();
}

// Checks and changes the state in one step, so if two threads compete, only one succeeds and
// raises the event. Returns false if the state or the socket is no longer the expected one.
bool SocketBase::ChangeState(const OpenSocket* open, SocketState from, SocketState to) {
    {
        std::lock_guard guard(lock);
        if (state != from || socket.get() != open) return false;
        state = to;
    }
    StateChanged(*this, to);
    return true;
}

void SocketBase::Attach(std::shared_ptr<OpenSocket> open, SocketState expected) {
    std::lock_guard guard(lock);
    if (state != expected) throw std::runtime_error("Cannot connect socket is " + NameOf(state));
    socket = std::move(open);
}

// The caller must hold `lock`, and pass the returned socket to `Drop` after releasing it.
std::shared_ptr<SocketBase::OpenSocket> SocketBase::Detach(SocketState next) {
    state = next;
    localPort = -1;
    return std::exchange(socket, nullptr);
}

void SocketBase::Drop(const std::shared_ptr<OpenSocket>& open) {
    if (!open) return;
    // Takes effect at once, while the close itself has to wait for its turn on the network thread.
    // The task shares ownership of the socket, so it lives until then.
    open->isDropped = true;
    asio::post(Network(), [open] {
        error_code ignored;
        open->system.close(ignored);
    });
}

void SocketBase::Fail(const std::string& step, const std::string& error) {
    Guarded([&] { ErrorReceived(*this, step, error); });
}

bool SocketBase::Attempt(const std::string& step, const std::function<void()>& action) {
    try {
        action();
        return true;
    } catch (const std::exception& error) {
        Fail(step, error.what());
        return false;
    }
}

void SocketBase::Close(const std::string& reason) {
    End(nullptr, reason);
}

// Ends the connection if `open` is still the current socket, or whichever is current if `open` is
// null. A late error of an earlier socket thus can't close its successor, and a second call does
// nothing.
void SocketBase::End(const OpenSocket* open, const std::string& reason) {
    std::shared_ptr<OpenSocket> ended;
    {
        std::lock_guard guard(lock);
        if (state == SocketState::Closed || state == SocketState::Closing) return;
        if (open && open != socket.get()) return;
        ended = Detach(SocketState::Closing);
    }
    // If a listener throws, the error is reported and the socket is still dropped below.
    Attempt("Close", [&] { StateChanged(*this, SocketState::Closing); });
    Drop(ended);
    Attempt("Close Cleanup", [&] {
        // Raise no event if `CloseSliently` was called in the meantime.
        if (ChangeState(nullptr, SocketState::Closing, SocketState::Closed)) Disconnected(*this, reason);
    });
}

void SocketBase::CloseSliently() {
    std::shared_ptr<OpenSocket> ended;
    {
        std::lock_guard guard(lock);
        ended = Detach(SocketState::Closed);
    }
    Drop(ended);
}

// --- reading

void SocketBase::Begin(const std::shared_ptr<OpenSocket>& open) {
    const auto bufferSize = static_cast<int>(open->byteBuffer.size());
    open->system.set_option(tcp::socket::receive_buffer_size(bufferSize));
    open->system.set_option(tcp::socket::send_buffer_size(bufferSize));
    const EndPoint remote = ToEndPoint(open->system.remote_endpoint());
    {
        std::lock_guard guard(lock);
        if (socket != open) return;  // the connection was closed in the meantime
        localPort = open->system.local_endpoint().port();
    }
    // Raised before the first read starts, so that listeners hear of the connection before any
    // data.
    Connected(*this, remote);
    asio::post(Network(), [this, open] {
        if (!open->isDropped) Read(open);
    });
}

void SocketBase::Read(const std::shared_ptr<OpenSocket>& open) {
    open->system.async_read_some(asio::buffer(open->byteBuffer), [this, open](error_code error, std::size_t count) {
        if (open->isDropped) return;
        if (error == asio::error::eof) return End(open.get(), "Receive 0 byte data");
        if (IsRemoteEnd(error)) return End(open.get(), "Remote Socket Closed");
        try {
            // Thrown so that other read errors and exceptions from the listeners of `DataArrived`
            // end the connection in the same way.
            if (error) throw boost::system::system_error(error);
            DataArrived(*this, {open->byteBuffer.data(), count});
        } catch (const std::exception& failure) {
            End(open.get(), "Socket Receive Exception");
            return Fail("Socket Receive", failure.what());
        }
        // The next read overwrites the buffer, so it starts only after `DataArrived` has returned.
        // A listener may also have closed the socket.
        if (!open->isDropped) Read(open);
    });
}

// --- sending

void SocketBase::Send(std::string bytes) {
    if (bytes.empty()) return Fail("Send", "data cannot be empty");
    std::shared_ptr<OpenSocket> open;
    {
        std::lock_guard guard(lock);
        open = socket;
    }
    if (!open) return Fail("Sending", "Cannot send socket is " + NameOf(state));
    {
        std::lock_guard guard(open->lock);
        open->sendBuffer.push_back(std::move(bytes));
        // Only the call that finds no write under way starts the chain. If three messages are sent
        // quickly, the first starts it and the others just join the queue.
        if (std::exchange(open->isSending, true)) return;
    }
    asio::post(Network(), [this, open] { SendNext(open); });
}

void SocketBase::SendNext(const std::shared_ptr<OpenSocket>& open) {
    if (open->isDropped) return;
    asio::const_buffer next;
    {
        std::lock_guard guard(open->lock);
        // Cleared under the same lock that `Send` holds to add a message. Otherwise a message
        // could be added just as the chain stops, and stay unsent.
        open->isSending = !open->sendBuffer.empty();
        if (!open->isSending) return;
        // This doesn't copy the bytes, so the entry stays in the queue until it is written. Adding
        // to the end of a deque doesn't move it.
        next = asio::buffer(open->sendBuffer.front());
    }
    asio::async_write(open->system, next, [this, open](error_code error, std::size_t) {
        if (open->isDropped) return;
        if (IsRemoteEnd(error)) return End(open.get(), "Remote Socket Closed");
        if (error) {
            End(open.get(), "Socket Send Exception");
            return Fail("Socket Send", error.message());
        }
        {
            std::lock_guard guard(open->lock);
            open->sendBuffer.pop_front();
        }
        SendNext(open);
    });
}

// --- the operating system

void SocketBase::SetKeepAlive() {
    Attempt("Keep Alive", [&] {
        std::lock_guard guard(lock);
        if (!socket) throw std::runtime_error("Cannot watch socket is " + NameOf(state));
        socket->system.set_option(asio::socket_base::keep_alive(true));
    });
}

void SocketBase::Resolve(const std::string& host, std::function<void(const std::vector<std::string>&)> found) {
    error_code error;
    // An address in numbers needs no lookup, but `found` still goes through `RunOnWorker`, as it
    // does after a lookup.
    if (const auto address = asio::ip::make_address(host, error); !error) {
        return RunOnWorker([found = std::move(found), address] { found({address.to_string()}); });
    }
    // The lookup blocks, so it gets a thread of its own. If it fails, `found` receives an empty
    // list.
    std::thread([host, found = std::move(found)] {
        RunOnWorker([found, addresses = LookUp(host)] { found(addresses); });
    }).detach();
}

std::vector<std::string> SocketBase::LocalIP() {
    return LookUp(asio::ip::host_name());
}
