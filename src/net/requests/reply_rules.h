#pragma once

#include <array>
#include <string>
#include <string_view>

struct MsgData;

namespace google::protobuf {
class Message;
}

/// One reply of the server while it is judged.
struct ReplyCase {
    const MsgData& frame;
    const google::protobuf::Message* message;  ///< none in rows without a message
    std::array<int, 4> alsoSucceeds;

    bool isSucceed = false;
    /// A failure with a code closes the connection, and the game is loaded again.
    int code = 0;
    bool closesOnFailure = true;
    std::string errorText;  ///< for the player; else the name of the code
};

using ReplyRule = void (*)(ReplyCase&);

/// What becomes of a request whose answer is lost. There is no default, so each row of the table has to say it.
struct LostAnswer {
    using Types = std::array<int, 2>;  ///< of requests: those with this `type`
    static constexpr Types kAll{-1};

    constexpr explicit LostAnswer(Types bookings = {}, Types questions = {}, std::string_view settledBy = {})
        : bookings(bookings), questions(questions), settledBy(settledBy) {}

    Types bookings;   ///< they book something: nobody knows whether the server has, so the game is loaded anew
    Types questions;  ///< they change nothing, or can come twice: what a load asks is asked again
    std::string_view settledBy;  ///< the record of the feature that sees from the server's state what has become of it
};

/// What the client knows about one command of the server.
struct ReplyRow {
    int cmd;
    std::string_view message;  ///< type of the body; empty: nobody reads it
    ReplyRule rule;
    LostAnswer lost;
    std::array<int, 4> alsoSucceeds{};  ///< besides status 1

    /// Whether such a request books something. `type` is that of its message, or 0.
    bool Books(int type) const;
    bool Asks(int type) const;
};

/// Null for a command that the client does not know.
const ReplyRow* FindReplyRow(int cmd);

namespace ReplyRules {
void Always(ReplyCase& reply);    ///< the handler reads what it needs
void Reported(ReplyCase& reply);  ///< a failure reaches the handler and closes nothing
void Strict(ReplyCase& reply);    ///< any status but 0 and the good ones closes
// With these three, a refusal because the activity has ended closes nothing.
void ServerMessage(ReplyCase& reply);  ///< as `Strict`, with the server's own words
void Named(ReplyCase& reply);          ///< any status but 1 closes, and the player reads its name
void Fixed(ReplyCase& reply);          ///< the same, and the player reads "Failed"

void Activity(ReplyCase& reply);
void Deal(ReplyCase& reply);  ///< only a price that the server does not find in the purse closes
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
