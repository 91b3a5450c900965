#pragma once

#include <string>
#include <vector>

#include "server/frame/world.h"

namespace GameProto {
class Alliance_member_item;
class Rank_info;
}  // namespace GameProto
namespace ServerSave {
class SharedLeague;  // declared in "server/world/leagues.pb.h"
}

namespace Server {

/// The number of bots that are in no league at first; they are the weakest.
constexpr int kLoners = 6;

/// Returns all leagues, sorted by id.
std::vector<ServerSave::SharedLeague*> Leagues(World& world);
/// Returns the league with this id, or null if there is none.
ServerSave::SharedLeague* FindLeague(World& world, unsigned id);
ServerSave::SharedLeague* LeagueOf(World& world, Player& player);
/// Returns the league's entry about the player, or null if the player is no member.
GameProto::Alliance_member_item* MemberOf(ServerSave::SharedLeague& league, unsigned userId);

/// True for the leagues that the bots have founded.
bool IsOfBots(const ServerSave::SharedLeague& league);

/// Founds a league of level 1 that anybody may join, and makes the founder its leader.
ServerSave::SharedLeague& FoundLeague(World& world, Player& founder, const std::string& name);
/// Moves the player to this league, without checking whether the player may join. If all people had left a league that
/// a person founded, the next person to join it becomes its leader.
void JoinLeague(World& world, Player& player, ServerSave::SharedLeague& league);
/// Removes the player from the league, if any. A leader is replaced by the member who joined first; bots come last. An
/// empty league is deleted.
void LeaveLeague(World& world, Player& player);

/// Makes the leagues agree with the players' saves. They differ if an account is deleted, if a player's save is lost,
/// or if the server was killed after writing the player but before writing the leagues. Bots are not checked: lost ones
/// are created again.
void CheckMembers(World& world);

/// Returns the player's line in a ranking, with the icon and name of the player's league.
GameProto::Rank_info RankEntry(World& world, const Player& player, unsigned score);

}  // namespace Server
