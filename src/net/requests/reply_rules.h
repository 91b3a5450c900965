#pragma once

#include <array>
#include <string>
#include <string_view>

struct MsgData;

namespace google::protobuf {
class Message;
}

/// A reply of the server, and what its rule decides about it.
struct ReplyCase {
    const MsgData& frame;
    /// Null if the reply's row in the table has no message type, or if the rule is `GameData` and the reply has no
    /// body.
    const google::protobuf::Message* message;
    std::array<int, 4> alsoSucceeds;

    bool isSucceed = false;
    /// A failure with a code other than 0 closes the connection, and the game is loaded again.
    int code = 0;
    bool closesOnFailure = true;
    std::string errorText;  ///< shown to the player; if empty, the name of the code is shown
};

using ReplyRule = void (*)(ReplyCase&);

/// What happens when the answer to a request is lost. There is no default value, so that each row of the reply table
/// has to state it.
struct LostAnswer {
    using Types = std::array<int, 2>;  ///< the values of `type` in the requests' messages
    static constexpr Types kAll{-1};

    constexpr explicit LostAnswer(Types bookings = {}, Types questions = {}, std::string_view settledBy = {})
        : bookings(bookings), questions(questions), settledBy(settledBy) {}

    /// Types of the requests that book something. If the answer is lost, nobody knows whether the server has booked the
    /// request, so the game is loaded again.
    Types bookings;
    /// Types of the requests that change nothing, or can safely be repeated. If the answer is lost, a request that was
    /// part of loading the game is sent again.
    Types questions;
    /// Names the data of the next load that shows whether a lost request was booked; the feature itself looks there.
    /// Empty if there is no such data. A request with such data need not wait for other bookings.
    std::string_view settledBy;
};

/// What the client knows about one command of the server.
struct ReplyRow {
    int cmd;
    std::string_view message;  ///< type of the body; empty if nobody reads it
    ReplyRule rule;
    LostAnswer lost;
    std::array<int, 4> alsoSucceeds{};  ///< status values that mean success, besides 1

    /// True if a request books something. `type` is that of its message, or 0 if it has none.
    bool Books(int type) const;
    bool Asks(int type) const;
};

/// Returns the table's row for a command of the server, or null if the client does not know this command.
const ReplyRow* FindReplyRow(int cmd);

namespace ReplyRules {
void Always(ReplyCase& reply);    ///< always a success; the handler reads the details
void Reported(ReplyCase& reply);  ///< a failure reaches the handler, and the connection stays open
void Strict(ReplyCase& reply);    ///< closes the connection unless the status is 0 or a success
// The next three rules keep the connection open if the activity has ended.
void ServerMessage(ReplyCase& reply);  ///< like `Strict`, and the player reads the server's own text
/// like `Strict`, but closes the connection even if the status is 0; the player reads the status's name
void Named(ReplyCase& reply);
void Fixed(ReplyCase& reply);  ///< like `Named`, but the player reads "Failed"

void Activity(ReplyCase& reply);
void Deal(ReplyCase& reply);  ///< closes the connection only if the server finds that the player can't pay
void Friend(ReplyCase& reply);
void Rank(ReplyCase& reply);
void Ticket(ReplyCase& reply);
void List(ReplyCase& reply);
void SignIn(ReplyCase& reply);
void GameData(ReplyCase& reply);
void FestivalIsOver(ReplyCase& reply);

void ServerTime(ReplyCase& reply);
void LoginElsewhere(ReplyCase& reply);
void LinkError(ReplyCase& reply);
void IndexError(ReplyCase& reply);
}  // namespace ReplyRules
