#pragma once

#include "server/feature.h"

namespace GameProto {
class Plunder_history;
class Plunder_history_list;
}  // namespace GameProto

namespace ServerSave {
class Plunder;  // of "server/features/plunder/plunder.pb.h"
}

namespace Server {

constexpr unsigned kGuideOpponent = 80008888;

/// Null for an unknown id. The weakest bot plays the opponent of the guided raid.
Player* FindOpponent(World& world, unsigned id);
/// A bot near the player's level. He who has many trophies meets the stronger ones.
Player& DrawRival(Call& call, unsigned except);
/// A fight against him has begun and has no result yet.
bool IsFighting(const ServerSave::Plunder& plunder, unsigned opponentId);
void EndFight(ServerSave::Plunder& plunder);
/// Adds a record about the other player, and forgets the oldest beyond ten.
GameProto::Plunder_history& AddRecord(GameProto::Plunder_history_list& history, Player& other, std::int64_t time,
                                      int change);

/// The row of RankData that these trophies have reached.
Row RankOf(Tables& tables, unsigned trophies);
/// What the attacker gains or loses by a fight with so many stars; the rule is that of the client.
int TrophyChange(Tables& tables, int own, int enemy, unsigned stars, unsigned streak);

/// If one has ended, and the player has fought in it, he loses some trophies. It must come with an answer that tells
/// him their number: by that he takes the next result for a gain or a loss.
void EndSeason(Call& call);

/// The player's record, with the wins of an earlier day forgotten.
ServerSave::Plunder& PlunderOfToday(Call& call);

}  // namespace Server
