#pragma once

#include "protocol/messages.h"
#include "server/feature.h"
#include "server/world/leagues.h"

// Functions that the league's sources share.

namespace Server::League {

using ServerSave::SharedLeague;

constexpr unsigned kLeagueCoins = 13;

/// Returns the player's league, brought up to date by `CatchUpAll`, or null if the player is in none.
SharedLeague* Own(Call& call);
/// Brings all leagues up to date: mails the prizes of days and weeks that are over, and lets the bots donate, fight and
/// do tasks.
void CatchUpAll(World& world);
Row LimitsOf(World& world, const SharedLeague& league);
GameProto::Alliance_response_data Describe(World& world, const SharedLeague& league);
/// Ranks all leagues with a score above 0, the best first.
GameProto::Alliance_rank_response Ranking(World& world, std::uint64_t (*scoreOf)(const SharedLeague&));
/// Returns the row whose range of ranks contains `place`.
Row PrizeOf(const std::vector<Row>& rows, int place);
/// Mails a ranking's prize to a player. Does nothing if the player is a bot or `gifts` is empty.
void MailPrize(World& world, unsigned userId, const std::string& titleCn, const std::string& titleEn, int place,
               const Items& gifts);

/// True if there is a boss that the player can still attack for free today.
bool HasFreeAttack(Call& call, SharedLeague& league);

/// True if a person has begun to fight a boss in the last minutes. The bots then wait for the next hour: if they beat
/// the boss, the fight would have cost diamonds for nothing.
bool IsUnderAttack(World& world, const SharedLeague& league);

void RegisterMembers(Registry& on);
void RegisterGoods(Registry& on);
void RegisterBosses(Registry& on);
void RegisterTasks(Registry& on);

// --- bots

constexpr bool IsBot(unsigned userId) {
    return userId < World::kFirstUser;
}
std::vector<unsigned> BotsOf(const SharedLeague& league);
bool HasPeople(const SharedLeague& league);
/// Returns a random bot of the league. Some bots are more active than others.
unsigned ActiveBot(World& world, const SharedLeague& league);
/// Returns how much of their part in a common goal the bots have done by `now`, 1 being all of it. They work evenly
/// from `begin` for `duration` seconds. In leagues without people, the result varies from goal to goal and may
/// exceed 1.
double DoneByBots(const SharedLeague& league, std::int64_t begin, std::int64_t duration, std::int64_t now);

/// True if a technology can rise before the league's next level.
bool CanDonate(World& world, const SharedLeague& league);
/// Lets the bots donate what they have saved in this many hours.
void LetBotsDonate(World& world, SharedLeague& league, std::int64_t hours);
/// Lets the bots do what is left of their part in the bosses' week or in the day's tasks, as of the time `now`.
void LetBotsFight(World& world, SharedLeague& league, std::int64_t weekEnd, std::int64_t now);
void LetBotsDoTasks(World& world, SharedLeague& league, std::int64_t day, std::int64_t now);
void EndBossWeek(World& world);
void EndTaskDay(World& world);

}  // namespace Server::League
