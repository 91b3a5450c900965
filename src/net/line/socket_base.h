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

/// An address, not a name, and a port.
struct EndPoint {
    std::string address;
    int port = 0;
    std::string ToString() const { return address + ":" + std::to_string(port); }
};

/// One TCP connection. Whatever happens to it is told by events, most of them on the network's own thread. The object
/// serves for any number of connections, one after another. Any thread may send and close.
class SocketBase {
public:
    Event<void(SocketBase&, const EndPoint& remote)> Connected;
    Event<void(SocketBase&, const std::string& reason)> Disconnected;  ///< once for each connection
    Event<void(SocketBase&, SocketState)> StateChanged;
    /// The bytes of one read, which are gone after the call. An error of the handler closes the connection.
    Event<void(SocketBase&, std::string_view bytes)> DataArrived;
    Event<void(SocketBase&, const std::string& step, const std::string& error)> ErrorReceived;

    SocketBase() = default;
    SocketBase(const SocketBase&) = delete;
    virtual ~SocketBase();

    /// Queues the bytes and returns at once.
    void Send(std::string bytes);
    /// What is still queued is lost.
    void Close(const std::string& reason);
    /// Raises no event.
    void CloseSliently();

    SocketState State() const { return state; }
    int LocalPort() const { return localPort; }  ///< -1 without a connection
    /// Lets the operating system watch a silent connection; the game's own connection has its heartbeat.
    void SetKeepAlive();

    /// Hands the addresses of a host to a worker; an address is its own. None when the name is unknown. A lookup may
    /// hang for a minute and nothing can end it, so nobody waits for it, not even the end of the program.
    static void Resolve(const std::string& host, std::function<void(const std::vector<std::string>&)> found);
    /// Addresses of this device.
    static std::vector<std::string> LocalIP();

protected:
    struct OpenSocket;  ///< of the operating system, with all that must end with it

    /// Only for the one that is the current one; none: before there is one.
    bool ChangeState(const OpenSocket* open, SocketState from, SocketState to);
    /// Makes it the current one, as long as nobody has closed meanwhile.
    void Attach(std::shared_ptr<OpenSocket> open, SocketState expected);
    /// Starts work on a socket that is connected.
    void Begin(const std::shared_ptr<OpenSocket>& open);
    /// Closes unless this socket is no longer the current one.
    void End(const OpenSocket* open, const std::string& reason);
    /// Closes what is no longer the current one.
    virtual void Drop(const std::shared_ptr<OpenSocket>& open);
    /// Runs a step whose failure is told by an event, and is no failure of the caller.
    bool Attempt(const std::string& step, const std::function<void()>& action);
    void Fail(const std::string& step, const std::string& error);
    /// Ends everything; afterwards no event of this object is running. Every destructor calls it first.
    void Finish();

    std::atomic<int> localPort = -1;

private:
    /// The current one, of which there is none from now on. Under the lock.
    std::shared_ptr<OpenSocket> Detach(SocketState next);
    void Read(const std::shared_ptr<OpenSocket>& open);
    void SendNext(const std::shared_ptr<OpenSocket>& open);

    mutable std::mutex lock;  ///< for changes of `localPort` and of the next two, which belong together
    std::atomic<SocketState> state = SocketState::Closed;
    std::shared_ptr<OpenSocket> socket;
};
