#pragma once

#include <string>
#include <vector>

namespace google::protobuf {
class Message;
}

/// Lets a test read the messages between client and server, and make them fail. The parameter `cmd` is always the
/// command of a request, never that of its reply.
class GameLine {
public:
    /// Returns the commands that the client has sent since the login or the last `ForgetSent`, oldest first.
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

    /// Runs a control command of the server; fails the test if the server refuses it. Its pushes arrive before this
    /// returns.
    static void Order(const std::string& line);
    /// Sends the client a message of the test's own, as if the server had pushed it.
    static void Push(int cmd, const google::protobuf::Message& message);

    // In these names, "Next" means the next request from now on: all earlier ones are answered first.

    // Each of these intercepts the next request of the command, so that it does not reach the server. To refuse
    // reports, use `Order("status N")`.
    static void AnswerNext(int cmd, const google::protobuf::Message& reply);
    /// Replies with nothing but this status, by default with the "failed" status of the reply's type.
    static void FailNext(int cmd, int status = -1);
    /// Sends an unreadable reply. The client logs that as an error: see `TakeLoggedFailures`.
    static void GarbleNext(int cmd);
    static void CutAtNext(int cmd);

    /// From now on the server receives and books requests of this command, but its replies wait. They are lost if the
    /// connection ends.
    static void HoldReplies(int cmd);
    static void ReleaseReplies();

    /// Ends the connection; the game notices in its next frame.
    static void CutConnection();
    /// Ends the connection, so that the held replies are lost.
    static void LoseReplies();
    /// Ends the connection, and keeps the game under the cover of its silent reconnect until `ReleaseReplies`.
    static void StayCovered();
    /// Call this after the connection has ended: waits until the player can play again. Returns true if the map had to
    /// be loaded again.
    static bool Reconnect();

protected:
    /// True if a connection has ended since the player was last known to play. On a busy machine, the game may have
    /// reconnected before the test looks.
    static constinit inline bool isLineLost = false;
};
