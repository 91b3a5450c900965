#pragma once

#include <string>
#include <vector>

namespace google::protobuf {
class Message;
}

/// What client and server say to each other, and what can go wrong between them. A command is always that of the
/// request, never that of its reply.
class GameLine {
public:
    /// The commands that the client has sent, oldest first, since the player came home or `ForgetSent`.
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

    /// A control command of the server; fails the test when the server objects. Its pushes arrive before this returns.
    static void Order(const std::string& line);
    /// A message of the test's own, as if the server had pushed it.
    static void Push(int cmd, const google::protobuf::Message& message);

    // "Next" is what the game does from now on: all that it has asked before is answered first.

    // The server never hears the next request of this command. Reports are refused with `Order("status N")`.
    static void AnswerNext(int cmd, const google::protobuf::Message& reply);
    /// The reply holds nothing but this status; without one, its kind's "failed".
    static void FailNext(int cmd, int status = -1);
    /// The reply cannot be read. The client logs that as an error: see `TakeLoggedFailures`.
    static void GarbleNext(int cmd);
    static void CutAtNext(int cmd);

    /// The server hears and books, but its replies to this command wait, and are lost if the connection ends.
    static void HoldReplies(int cmd);
    static void ReleaseReplies();

    /// The game notices it in its next frame.
    static void CutConnection();
    /// The connection ends, and with it the replies that were held.
    static void LoseReplies();
    /// The connection ends, and the game stays below the cover of its silent reconnect until `ReleaseReplies`.
    static void StayCovered();
    /// After the connection has ended, until the player plays again. True when the map had to be fetched anew.
    static bool Reconnect();

protected:
    /// A connection has ended since the player was last known to play. On a busy machine he may be back before a test
    /// has looked.
    static constinit inline bool isLineLost = false;
};
