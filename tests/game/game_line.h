#pragma once

#include <string>
#include <vector>

namespace google::protobuf {
class Message;
}

/// Lets a test read the messages between client and server, and make them fail. Except in `Push`, `cmd` is the command
/// of a request, not of its reply.
class GameLine {
public:
    /// Returns the commands that the client has sent since `LogIn` or the last `ForgetSent`, oldest first.
    static std::vector<int> Sent();
    static int CountSent(int cmd) { return static_cast<int>(BodiesSent(cmd).size()); }
    template <class Message>
    static std::vector<Message> Sent(int cmd) {
        std::vector<Message> messages;
        for (const std::string& body : BodiesSent(cmd)) messages.emplace_back().ParseFromString(body);
        return messages;
    }
    static std::vector<std::string> BodiesSent(int cmd);
    static void ForgetSent();

    /// Runs a control command on the server, and waits for the pushes that it causes. Fails the test if the server
    /// refuses the command.
    static void Order(const std::string& line);
    /// Sends the client this message, as if the server had pushed it.
    static void Push(int cmd, const google::protobuf::Message& message);

    // These intercept the next request with this command, so that it does not reach the server. Earlier requests are
    // still answered. To make the server refuse a report, use `Order("status N")`.
    static void AnswerNext(int cmd, const google::protobuf::Message& reply);
    /// Replies with only this status. The default is the "failed" status of the reply's type.
    static void FailNext(int cmd, int status = -1);
    /// Sends an unreadable reply. The client logs an error, which the test must accept with `TakeLoggedFailures`.
    static void GarbleNext(int cmd);
    static void CutAtNext(int cmd);

    /// Holds back the server's replies to this command until `ReleaseReplies`. The server still carries out the
    /// requests. The replies are lost if the connection ends.
    static void HoldReplies(int cmd);
    static void ReleaseReplies();

    /// Ends the connection; the game notices in its next frame.
    static void CutConnection();
    /// Ends the connection, so that the replies held back by `HoldReplies` are lost.
    static void LoseReplies();
    /// Ends the connection. The window "AutoReconnectUI" then covers the game until `ReleaseReplies` lets the reconnect
    /// continue.
    static void StayCovered();
    /// Waits after a lost connection until the player can play again. Returns true if the map had to be loaded again.
    static bool Reconnect();

protected:
    /// Remembers a lost connection for `Reconnect`, even if the game has already reconnected by itself.
    static constinit inline bool isLineLost = false;
};
