#pragma once

#include <string>

#include "server/frame/call.h"

namespace Server {

/// What a player has made of his home map, as text: the land, the spirits, his tasks, chapters and handbook. It holds
/// no time, purse or account, so that somebody else can begin with it at any date.
std::string Describe(const Player& player);
/// Gives a new player this garden in place of the one that he has.
void MoveInto(Call& call, const std::string& garden);

}  // namespace Server
