#pragma once

#include <string>

#include "server/frame/registry.h"

namespace GameProto {
class Login_response;
}

namespace Server {

/// Books a report or request, and returns the body of the reply. Unknown commands are logged and answered with success.
std::string Dispatch(World& world, Player& player, int cmd, const std::string& body);
/// Runs the `CatchUp` functions of all features, which book what has become due.
void CatchUp(World& world, Player& player);
void Greet(World& world, Player& player, GameProto::Login_response& answer);
/// Gives an empty player the game of a new player, or of a veteran.
void StartNewGame(World& world, Player& player, bool isVeteran);

/// Books a purchase through the features that deliver its type, then pushes PurchaseNotify. Returns false without a
/// push if no feature delivers that type.
bool Deliver(Call& call, Purchase purchase);

}  // namespace Server
