#pragma once

#include <array>
#include <string>
#include <string_view>

namespace google::protobuf {
class Message;
}

/// A reply of the server, and the results of the `ReplyRule` that checks it.
struct ReplyCase {
    /// Null if the reply's row in the table has no message type. With the rule `GameData`, also null if the reply has
    /// no body.
    const google::protobuf::Message* message;
    std::array<int, 4> alsoSucceeds;

    bool isSucceed = false;
    /// Status code. A failure with a code other than 0 closes the connection and loads the game again, unless
    /// `closesOnFailure` is false.
    int code = 0;
    bool closesOnFailure = true;
    /// shown to the player if the failure loads the game again; if empty, the name of the code is shown
    std::string errorText;
};

using ReplyRule = void (*)(ReplyCase&);

/// Says what the client does if the answer to a request is lost. The constructor is explicit, so that a row of the
/// reply table does not compile without this value.
struct LostAnswer {
    using Types = std::array<int, 2>;  ///< values of the field `type` in the requests' messages
    static constexpr Types kAll{-1};

    constexpr explicit LostAnswer(Types bookings = {}, Types questions = {}, std::string_view settledBy = {})
        : bookings(bookings), questions(questions), settledBy(settledBy) {}

    /// Requests of these types are bookings: they move money or goods. If the answer is lost, the game is loaded again.
    Types bookings;
    /// Requests of these types can safely be repeated. If the answer is lost while the game loads, the request is sent
    /// again.
    Types questions;
    /// Names the data from which the feature can tell whether the server has carried out a lost request; empty if there
    /// is none. A request with such data does not wait for other bookings.
    std::string_view settledBy;
};

/// Describes one command that the server can send.
struct ReplyRow {
    int cmd;
    std::string_view message;  ///< type of the body; empty if nobody reads it
    ReplyRule rule;
    LostAnswer lost;
    std::array<int, 4> alsoSucceeds{};  ///< status values that mean success, besides 1

    /// True if the request is a booking, which moves money or goods. `type` is the value of the field `type` in its
    /// message, or 0 if there is none.
    bool Books(int type) const;
    bool Asks(int type) const;
};

/// Returns the table's row for a command of the server, or null if the client does not know this command.
const ReplyRow* FindReplyRow(int cmd);

namespace ReplyRules {
void Always(ReplyCase& reply);    ///< always a success; the handler reads the details
void Reported(ReplyCase& reply);  ///< keeps the connection open after a failure; the handler deals with it
void Strict(ReplyCase& reply);    ///< closes the connection unless the status is 0 or a success
// The next three rules keep the connection open if the activity has ended.
void ServerMessage(ReplyCase& reply);  ///< like `Strict`, but the player sees the server's own text after a failure
/// like `Strict`, but a failure with status 0 also closes the connection; the player reads the name of the status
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
void AboutConnection(ReplyCase& reply);  ///< does nothing, because `NetAPI` handles these messages itself
}  // namespace ReplyRules
