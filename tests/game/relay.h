#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "net/line/msg_data.h"

/// Stands between the client and the game server, on a thread of its own. It sees every message, and does to single
/// ones what a bad line or another server would.
class Relay {
public:
    /// No command of the game. Its answer comes after those to all that was sent before, also before a login.
    static constexpr int kProbe = 1;

    Relay();
    ~Relay();

    int Port() const;
    /// For connections from now on.
    void LeadTo(int serverPort);

    /// What the client has sent, oldest first, without heartbeats and probes.
    std::vector<MsgData> Sent() const;
    void ForgetSent();
    /// Counts the messages of both ways.
    int Traffic() const;

    /// The next request of this command does not reach the server, and gets this body as its reply.
    void AnswerNext(int cmd, std::optional<std::string> body);
    /// The connection ends in place of the next message of this command.
    void CutAt(int cmd);
    /// Replies to this command wait from now on. They are lost with their connection.
    void Hold(int cmd);
    static constexpr int kEveryCommand = 0;  ///< for `Hold`; pushes wait, too
    void Release();
    /// On this connection nothing arrives any more, at either end, until `Release`.
    void Stall();
    bool IsStalled() const;
    bool IsHolding() const;  ///< replies to any command
    /// The server hears the next messages that wait, and its replies wait in their place.
    void PassOn(int count);
    void Push(int cmd, const std::string& body);
    void Cut();

private:
    class Loop;
    std::unique_ptr<Loop> loop;
};
