#pragma once

#include <string>

#include "server/frame/registry.h"

namespace GameProto {
class Login_response;
}

namespace Server {

/// Handles a report or request, and returns the body of the reply. Unknown commands are logged and answered with
/// success.
std::string Dispatch(World& world, Player& player, int cmd, const std::string& body);
/// Runs the `CatchUp` functions of all features. They handle things that have become due, such as a new day's free
/// raids.
void CatchUp(World& world, Player& player);
void Greet(World& world, Player& player, GameProto::Login_response& answer);
/// Sets up the game of a new player. Veterans start at a high level, with all tutorials completed.
void StartNewGame(World& world, Player& player, bool isVeteran);

/// Delivers a purchase and tells the client. Returns false if no feature delivers this type.
bool Deliver(Call& call, Purchase purchase);

}  // namespace Server
