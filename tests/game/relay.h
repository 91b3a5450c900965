#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "protocol/msg_data.h"

/// Stands between the client and the game server, on a thread of its own. It sees every message, and can lose, delay or
/// answer single ones, as a bad connection or another server would.
class Relay {
public:
    /// Send this command to learn when all earlier messages have been answered. The game itself does not use it.
    static constexpr int kProbe = 1;

    Relay();
    ~Relay();

    int Port() const;
    /// Sets the server's port for new connections.
    void LeadTo(int serverPort);

    /// Returns what the client has sent since the last `ForgetSent`, oldest first, without heartbeats and probes.
    std::vector<MsgData> Sent() const;
    void ForgetSent();
    /// Returns the number of messages so far, in both directions and without probes.
    int Traffic() const;

    /// Makes the relay answer the next request with this command, so that the request does not reach the server.
    void AnswerNext(int cmd, std::optional<std::string> body);
    /// Ends the connection instead of passing on the next message with this command.
    void CutAt(int cmd);
    /// Holds back replies to this command until `Release`. They are lost if their connection ends.
    void Hold(int cmd);
    /// Pass this to `Hold` to hold back everything that the server sends, pushes included.
    static constexpr int kEveryCommand = 0;
    void Release();
    /// Holds back all messages of the current connection, in both directions, until `Release`.
    void Stall();
    bool IsStalled() const;
    bool IsHolding() const;  ///< true while `Hold`, `AnswerNext` or `CutAt` is in effect
    /// Sends the server the next `count` messages that `Stall` has held back. Its replies are still held back.
    void PassOn(int count);
    void Push(int cmd, const std::string& body);
    void Cut();

private:
    class Loop;
    std::unique_ptr<Loop> loop;
};
