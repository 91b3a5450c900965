#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "net/line/msg_data.h"

/// Stands between the client and the game server, on a thread of its own. It sees every message, and can lose, delay or
/// answer single ones, as a bad connection or another server would.
class Relay {
public:
    /// Command of a probe, which is no command of the game. Its reply arrives after the replies to all earlier
    /// messages, even before a login.
    static constexpr int kProbe = 1;

    Relay();
    ~Relay();

    int Port() const;
    /// Sets the server for connections from now on.
    void LeadTo(int serverPort);

    /// Returns what the client has sent, oldest first, without heartbeats and probes.
    std::vector<MsgData> Sent() const;
    void ForgetSent();
    /// Counts the messages in both directions.
    int Traffic() const;

    /// Answers the next request of this command with this body; it does not reach the server.
    void AnswerNext(int cmd, std::optional<std::string> body);
    /// Ends the connection instead of passing on the next message of this command.
    void CutAt(int cmd);
    /// Holds back replies to this command from now on. They are lost if their connection ends.
    void Hold(int cmd);
    static constexpr int kEveryCommand = 0;  ///< for `Hold`; holds back pushes, too
    void Release();
    /// Holds back all messages of this connection, in both directions, until `Release`.
    void Stall();
    bool IsStalled() const;
    bool IsHolding() const;  ///< true while `Hold`, `AnswerNext` or `CutAt` is in effect
    /// Passes the next messages of a stalled connection to the server. The server's replies are held back.
    void PassOn(int count);
    void Push(int cmd, const std::string& body);
    void Cut();

private:
    class Loop;
    std::unique_ptr<Loop> loop;
};
