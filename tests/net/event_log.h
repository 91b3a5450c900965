/*
 * Collects what a socket reports, so that a test can wait for an event and then compare the whole
 * sequence. The handlers that Hear() adds write under `lock` and wake the waiting test; bytes go
 * into `received` and the other events into `lines`.
 */
#pragma once

#include <gmock/gmock.h>

#include <condition_variable>
#include <mutex>
#include <string>
#include <vector>

#include "net/line/socket_base.h"

/// Records the events of a socket in their order. The log must outlive the socket.
class EventLog {
public:
    void Hear(SocketBase& socket) {
        socket.Connected.Add([this](SocketBase&, const EndPoint&) { Add("connected"); });
        socket.Disconnected.Add([this](SocketBase&, const std::string& reason) { Add("disconnected: " + reason); });
        socket.StateChanged.Add([this](SocketBase&, SocketState state) { Add(NameOf(state)); });
        // Bytes get no line of their own, because a stream may deliver one Send() in several
        // pieces or several in one.
        socket.DataArrived.Add([this](SocketBase&, std::string_view bytes) {
            std::lock_guard guard(lock);
            received += bytes;
            changed.notify_all();
        });
        socket.ErrorReceived.Add([this](SocketBase&, const std::string& step, const std::string& error) {
            Add("error: " + step + ": " + error);
        });
    }

    void Add(std::string line) {
        std::lock_guard guard(lock);
        lines.push_back(std::move(line));
        changed.notify_all();
    }
    // Also finds a line that came before the call, unless Take() has removed it.
    bool WaitFor(const std::string& line) {
        return Wait([&] { return std::ranges::count(lines, line) > 0; });
    }
    bool WaitForBytes(std::size_t count) {
        return Wait([&] { return received.size() >= count; });
    }
    std::string Received() {
        std::lock_guard guard(lock);
        return received;
    }
    std::vector<std::string> Take() {
        std::lock_guard guard(lock);
        return std::exchange(lines, {});
    }

private:
    template <class F>
    bool Wait(F isTrue) {
        std::unique_lock guard(lock);
        // Returns false if the condition isn't met within 20 seconds. It is evaluated with the
        // lock held.
        return changed.wait_for(guard, std::chrono::seconds(20), isTrue);
    }
    std::mutex lock;
    std::condition_variable changed;
    std::vector<std::string> lines;
    std::string received;
};
