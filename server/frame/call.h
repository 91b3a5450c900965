#pragma once

#include "server/frame/world.h"

namespace Server {

/// Whom a command is about, and where. To act for somebody else, make another: `Call other{call.world, *bot}`.
struct Call {
    World& world;
    Player& player;
    Tables& tables = world.tables;
    /// Set by a handler without a reply of its own, to refuse; a `Game_common_status`. 0 is success.
    int refusal = 0;

    std::int64_t Now() const { return world.Now(); }
    void Push(int cmd, const google::protobuf::Message& message) { world.Push(player.Id(), cmd, message); }
    /// The feature's own message for this player.
    template <class Message>
    Message& Saved() {
        return player.Saved<Message>();
    }
};

}  // namespace Server
