#pragma once

#include "server/frame/world.h"

namespace Server {

/// The player whose request or report is being handled, and the world. To act for another player, use `Call{call.world,
/// *other}`.
struct Call {
    World& world;
    Player& player;
    Tables& tables = world.tables;
    /// A `Game_common_status`; 0 is success. A handler that returns no reply sets this to refuse the request.
    int refusal = 0;

    std::int64_t Now() const { return world.Now(); }
    void Push(int cmd, const google::protobuf::Message& message) { world.Push(player.Id(), cmd, message); }
    /// Returns the message in which a feature saves its data about this player.
    template <class Message>
    Message& Saved() {
        return player.Saved<Message>();
    }
};

}  // namespace Server
