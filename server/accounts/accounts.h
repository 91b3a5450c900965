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

/// Registers players and logs them in.
class Accounts {
public:
    Accounts(World& world, const ServerOptions& options) : world(world), options(options) {}

    /// `Register`, `Login` and `PlatformLogin` fill the answer, and return null if the player is refused.
    Player* Register(const GameProto::Login_event& event, GameProto::Login_response& answer);
    Player* Login(const GameProto::Login_event& event, GameProto::Login_response& answer);
    Player* PlatformLogin(const GameProto::Login_event& event, GameProto::Login_response& answer);
    /// Lets the player log in with this platform account from now on, unless it belongs to another player.
    GameProto::Login_response Bind(Player& player, const GameProto::Login_bind_event& event);

    /// The garden of new players, as text from `Describe`. If empty, they begin with the usual home map.
    std::string garden;

private:
    Player& Add(const GameProto::Login_event& event, const std::string& password);

    World& world;
    const ServerOptions& options;
};

}  // namespace Server
