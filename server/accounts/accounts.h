#pragma once

#include <string>

#include "server/frame/world.h"

struct ServerOptions;

namespace GameProto {
class Login_bind_event;
class Login_event;
class Login_response;
}  // namespace GameProto

namespace Server {

/// How somebody becomes a player, and comes back.
class Accounts {
public:
    Accounts(World& world, const ServerOptions& options) : world(world), options(options) {}

    /// Fills the answer; null unless the player is let in.
    Player* Register(const GameProto::Login_event& event, GameProto::Login_response& answer);
    Player* Login(const GameProto::Login_event& event, GameProto::Login_response& answer);
    Player* PlatformLogin(const GameProto::Login_event& event, GameProto::Login_response& answer);
    /// From now on the player comes in with this account of a platform, unless it is somebody else's.
    GameProto::Login_response Bind(Player& player, const GameProto::Login_bind_event& event);

    std::string garden;  ///< see `MoveInto`; unless it is empty, new players begin there

private:
    Player& Add(const GameProto::Login_event& event, const std::string& password);

    World& world;
    const ServerOptions& options;
};

}  // namespace Server
