#pragma once

#include <string>
#include <vector>

#include "server/frame/world.h"

namespace ServerSave {
class SharedLeague;  // of "server/world/leagues.pb.h"
}

namespace Server {

/// By id. The bots have founded the first ones.
std::vector<ServerSave::SharedLeague*> Leagues(World& world);
/// Null for an unknown id, and for 0.
ServerSave::SharedLeague* FindLeague(World& world, unsigned id);
ServerSave::SharedLeague* LeagueOf(World& world, Player& player);

/// A league of level 1 that anybody may join, with the founder as its leader.
ServerSave::SharedLeague& FoundLeague(World& world, Player& founder, const std::string& name);
/// These two keep the list of members, their count and the player's profile in step. They check no rule.
void JoinLeague(World& world, Player& player, ServerSave::SharedLeague& league);
/// The oldest member follows a leader; a league ends with its last member.
void LeaveLeague(World& world, Player& player);

}  // namespace Server
