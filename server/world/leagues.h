#pragma once

#include <string>
#include <vector>

#include "server/frame/world.h"

namespace ServerSave {
class SharedLeague;  // declared in "server/world/leagues.pb.h"
}

namespace Server {

/// Returns all leagues by id. Bots have founded the first ones.
std::vector<ServerSave::SharedLeague*> Leagues(World& world);
/// Returns the league with this id, or null if there is none.
ServerSave::SharedLeague* FindLeague(World& world, unsigned id);
ServerSave::SharedLeague* LeagueOf(World& world, Player& player);

/// Founds a league of level 1 that anybody may join, and makes the founder its leader.
ServerSave::SharedLeague& FoundLeague(World& world, Player& founder, const std::string& name);
/// `JoinLeague` and `LeaveLeague` update the list of members, their number and the player's profile. They do not check
/// whether the player may join or leave.
void JoinLeague(World& world, Player& player, ServerSave::SharedLeague& league);
/// If the leader leaves, the member who joined first takes over. A league without members is removed.
void LeaveLeague(World& world, Player& player);

}  // namespace Server
