#pragma once

#include "server/frame/world.h"

namespace Server {

/// The player whose request or report is being handled, and the world. To act for another player, use `Call{call.world,
/// *other}`.
struct Call {
    World& world;
    Player& player;
    Tables& tables = world.tables;
    /// A `Game_common_status`; 0 is success. A handler that returns no reply sets this to refuse the request; others
    /// return a `Refusal`.
    int refusal = 0;
    /// The command, if the client sends it again after a lost reply. Such a request must not pay or grant anything.
    int question = 0;

    std::int64_t Now() const { return world.Now(); }
    void Push(int cmd, const google::protobuf::Message& message) { world.Push(player.Id(), cmd, message); }
    /// Returns the message in which a feature saves its data about this player.
    template <class Message>
    Message& Saved() {
        return player.Saved<Message>();
    }
};

/// Becomes a reply with only this status: `return Refusal(GAME_COMMON_STATUS_LESS_DIAMOND);`.
template <class Status>
struct Refusal {
    Status status;

    explicit Refusal(Status status) : status(status) {}
    template <class Reply>
    operator Reply() const {
        Reply reply;
        reply.set_status(status);
        return reply;
    }
};

}  // namespace Server
