#pragma once

#include "server/feature.h"

namespace GameProto {
class Plunder_history;
class Plunder_history_list;
}  // namespace GameProto

namespace ServerSave {
class Plunder;  // declared in "server/features/plunder/plunder.pb.h"
}

namespace Server {

constexpr unsigned kGuideOpponent = 80008888;

/// Returns the player or bot with this id, or null. `kGuideOpponent`, the opponent of the guided raid, is the weakest
/// bot.
Player* FindOpponent(World& world, unsigned id);
/// Picks a random bot near the player's level, with a similar number of trophies.
Player& DrawRival(Call& call, unsigned except);
/// True if a fight against this opponent has begun and has no result yet.
bool IsFighting(const ServerSave::Plunder& plunder, unsigned opponentId);
void EndFight(ServerSave::Plunder& plunder);
/// Adds a record about the other player, and removes the oldest one if there are more than ten.
GameProto::Plunder_history& AddRecord(GameProto::Plunder_history_list& history, Player& other, std::int64_t time,
                                      int change);

/// Returns the row of RankData for this number of trophies.
Row RankOf(Tables& tables, unsigned trophies);
/// Returns how many trophies the attacker gains, or loses if negative, by the same rule as the client.
int TrophyChange(Tables& tables, int own, int enemy, unsigned stars, unsigned streak);

/// Ends the last season if that has not been done yet: players who fought in it lose some trophies. Call this only
/// before sending a reply that contains the player's trophies, because the client compares the next fight's result with
/// the number it knows.
void EndSeason(Call& call);

/// Returns the player's record, with the wins of an earlier day removed.
ServerSave::Plunder& PlunderOfToday(Call& call);

}  // namespace Server
