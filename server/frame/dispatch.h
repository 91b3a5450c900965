#pragma once

#include <string>

#include "server/frame/registry.h"

namespace GameProto {
class Login_response;
}

namespace Server {

/// Books one report or request and gives the body of its reply. An unknown one is logged and acknowledged.
std::string Dispatch(World& world, Player& player, int cmd, const std::string& body);
/// Lets every feature book what has become due.
void CatchUp(World& world, Player& player);
void Greet(World& world, Player& player, GameProto::Login_response& answer);
/// Gives an empty player the game as a new player finds it, or as a veteran does.
void StartNewGame(World& world, Player& player, bool isVeteran);

/// Has the purchase booked by the features that deliver its type, and pushes PurchaseNotify. False, and no push, if no
/// feature does.
bool Deliver(Call& call, Purchase purchase);

}  // namespace Server
