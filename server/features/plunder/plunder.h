#pragma once

#include <set>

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

/// Returns the player or bot with this id, or null. For `kGuideOpponent`, returns the weakest bot.
Player* FindOpponent(World& world, unsigned id);
/// Picks a random bot with a similar level and a similar number of trophies, but neither a member of the player's
/// league nor one of the bots with the ids `except`. Members of the player's league are only picked if nearly all bots
/// are members.
Player& DrawRival(Call& call, const std::set<unsigned>& except);
/// True if the player may be fighting this opponent. This includes opponents that the player has skipped for another
/// one, because the reply with the new opponent may have been lost.
bool IsFighting(const ServerSave::Plunder& plunder, unsigned opponentId);
void EndFight(ServerSave::Plunder& plunder);
/// Returns how many of the player's wins in a row earn extra trophies: at most `AgreedValues::MostRewardedWins`.
unsigned RewardedStreak(const ServerSave::Plunder& plunder);
/// Adds a fight against the other player to the history, which keeps only the last ten.
GameProto::Plunder_history& AddRecord(GameProto::Plunder_history_list& history, Player& other, std::int64_t time,
                                      int change);

/// Returns the row of RankData for this number of trophies.
Row RankOf(Tables& tables, unsigned trophies);
/// Returns how many trophies the attacker gains, or loses if negative, by the same rule as the client.
int TrophyChange(Tables& tables, int own, int enemy, unsigned stars, unsigned streak);

/// If a season has ended, mails the player's reward and may take away trophies. Call this only before a reply that
/// contains the player's trophies, because the client must learn the new number.
void EndSeason(Call& call);

}  // namespace Server
