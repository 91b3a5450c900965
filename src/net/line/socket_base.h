#pragma once

#include <atomic>
#include <functional>
#include <memory>
#include <mutex>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/event.h"

enum class SocketState : int { Closed = 0, Closing = 1, Connected = 2, Connecting = 3, Listening = 4 };
std::string NameOf(SocketState state);

/// An IP address (not a host name) and a port.
struct EndPoint {
    std::string address;
    int port = 0;
    std::string ToString() const { return address + ":" + std::to_string(port); }
};

/// A TCP connection that reports everything by events, most of them on the network thread. After closing, the same
/// object can connect again. Any thread may send and close.
class SocketBase {
public:
    Event<void(SocketBase&, const EndPoint& remote)> Connected;
    Event<void(SocketBase&, const std::string& reason)> Disconnected;  ///< raised at most once for each connection
    Event<void(SocketBase&, SocketState)> StateChanged;
    /// Passes the bytes that have arrived. They are valid only during the call. If a handler throws, the connection is
    /// closed.
    Event<void(SocketBase&, std::string_view bytes)> DataArrived;
    Event<void(SocketBase&, const std::string& step, const std::string& error)> ErrorReceived;

    SocketBase() = default;
    SocketBase(const SocketBase&) = delete;
    virtual ~SocketBase();

    /// Queues the bytes and returns at once.
    void Send(std::string bytes);
    /// Closes the connection. Bytes that are still queued are lost.
    void Close(const std::string& reason);
    /// Closes the connection without raising an event.
    void CloseSliently();

    SocketState State() const { return state; }
    int LocalPort() const { return localPort; }  ///< -1 if neither connected nor listening
    /// Lets the operating system detect a dead connection.
    void SetKeepAlive();

    /// Looks up the addresses of a host, and passes them to `found` on a worker thread. The list is empty if the name
    /// is unknown. A lookup can take a minute, and can't be cancelled.
    static void Resolve(const std::string& host, std::function<void(const std::vector<std::string>&)> found);
    /// Returns the addresses of this device.
    static std::vector<std::string> LocalIP();

protected:
    struct OpenSocket;  ///< a Boost.Asio socket with its buffers

    /// Changes the state from `from` to `to`. Does nothing and returns false if the state is not `from`, or if `open`
    /// is not the current socket. `open` is null if there is no current socket.
    bool ChangeState(const OpenSocket* open, SocketState from, SocketState to);
    /// Makes `open` the current socket. Throws if the state is no longer `expected`, for example because `Close` was
    /// called.
    void Attach(std::shared_ptr<OpenSocket> open, SocketState expected);
    /// Raises `Connected`, and starts to read from the socket.
    void Begin(const std::shared_ptr<OpenSocket>& open);
    /// Closes the connection if `open` is null or still the current socket.
    void End(const OpenSocket* open, const std::string& reason);
    /// Closes a socket that is no longer the current one.
    virtual void Drop(const std::shared_ptr<OpenSocket>& open);
    /// Runs `action`. If it throws, raises `ErrorReceived` with the name in `step`, and returns false.
    bool Attempt(const std::string& step, const std::function<void()>& action);
    void Fail(const std::string& step, const std::string& error);
    /// Closes the connection and waits until no event of this object is running. A derived class whose members the
    /// network thread uses must call this first in its destructor.
    void Finish();

    std::atomic<int> localPort = -1;

private:
    /// Clears and returns `socket`, and sets `state` to `next`. Call this with `lock` held.
    std::shared_ptr<OpenSocket> Detach(SocketState next);
    void Read(const std::shared_ptr<OpenSocket>& open);
    void SendNext(const std::shared_ptr<OpenSocket>& open);

    mutable std::mutex lock;  ///< guards changes of `localPort`, `state` and `socket`, which belong together
    std::atomic<SocketState> state = SocketState::Closed;
    std::shared_ptr<OpenSocket> socket;
};
