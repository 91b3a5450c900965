#pragma once

#include <string>

#include "server/frame/call.h"

namespace Server {

/// Describes the garden that a player has built up, as text: the land, creatures, tasks, chapters and handbook. The
/// text holds no times, money or account data, so another player can begin with it on any date.
std::string Describe(const Player& player);
/// Replaces a new player's garden by one that `Describe` has written.
void MoveInto(Call& call, const std::string& garden);

}  // namespace Server
