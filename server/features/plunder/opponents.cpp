// Finding opponents for raids and arena fights. The client reports the price of a search separately, so nothing is
// charged here.

#include <algorithm>
#include <cstdlib>
#include <ranges>
#include <set>

#include "server/features/plunder/plunder.h"
#include "server/features/plunder/plunder.pb.h"
#include "server/world/leagues.h"
#include "server/world/leagues.pb.h"

namespace Server {
namespace {

void Describe(World& world, Player& opponent, GameProto::Plunder_response& reply) {
    reply.set_level(opponent.Level());
    *reply.mutable_player_data() = opponent.Profile();
    reply.mutable_rank_data()->set_trophy(opponent.Essential().trophy());
    *reply.mutable_defense_army() = opponent.Army().defense_army();
    reply.set_handbook_bonus(opponent.Army().handbook_bonus());
    *reply.mutable_skin_map() = opponent.View().game_data().extend_data().monster_skin().equip_map();
    if (const ServerSave::SharedLeague* league = LeagueOf(world, opponent)) {
        *reply.mutable_alliance_tech() = league->data().black_tech();
    }
}

/// Removes defenders from the front of the line-up until the player's team can win. In the tutorial's raid, three
/// creatures are enough to win.
void SpareWeakRaider(Call& call, GameProto::Plunder_response& reply) {
    const bool isGuided = reply.dest_user_id() == kGuideOpponent;
    // the defenders may have at most `mostShare` percent of the power of the player's first `raiders` creatures
    const int raiders = isGuided ? 3 : 5, mostShare = isGuided ? 70 : 90;
    const auto powerOf = [&](auto&& army) {
        int power = 0;
        for (const GameProto::Monster_data& spirit : army) {
            const Row row = call.tables.Find("MonsterAttributesDataTable", spirit.identity().monster_id());
            power += row.Number("fightingValue");
        }
        return power;
    };
    // The line-up keeps creatures that the player has merged or sold since.
    const auto isStillOwned = [&](const GameProto::Monster_data& spirit) {
        return FindMonster(call.player, spirit.identity().only_id()) != nullptr;
    };
    auto team = call.player.Army().attack_army() | std::views::filter(isStillOwned) | std::views::take(raiders);
    const int most = powerOf(team) * mostShare / 100;
    auto& defenders = *reply.mutable_defense_army();
    while (defenders.size() > 1 && powerOf(defenders) > most) defenders.DeleteSubrange(0, 1);
}

void DropShield(Call& call) {
    call.player.Home().mutable_plunder_data()->set_shield_break_time(0);
}

GameProto::Plunder_response Begin(Call& call, unsigned opponentId, bool withMap) {
    GameProto::Plunder_response reply;
    Player* opponent = FindOpponent(call.world, opponentId);
    if (!opponent || opponent == &call.player) return reply;
    if (static_cast<std::int64_t>(opponent->View().plunder_data().shield_break_time()) > call.Now()) {
        reply.set_state(GameProto::PLUNDER_WAR_STATE_ENEMY_PROTECTED);
        return reply;
    }

    auto& plunder = call.Saved<ServerSave::Plunder>();
    if (plunder.opponent() != 0) plunder.add_skipped_opponents(plunder.opponent());
    plunder.set_opponent(opponentId);
    plunder.set_last_rival(opponent->Id());
    plunder.set_found_at(call.Now());
    reply.set_state(opponentId == kGuideOpponent ? GameProto::PLUNDER_WAR_STATE_MATCH_AI
                                                 : GameProto::PLUNDER_WAR_STATE_SUCCESS);
    reply.set_dest_user_id(opponentId);
    reply.set_winning_streak(RewardedStreak(plunder));
    Describe(call.world, *opponent, reply);
    if (withMap) {
        *reply.mutable_grid() = opponent->Camp().grid();
        SpareWeakRaider(call, reply);
    }
    plunder.set_defenders(static_cast<unsigned>(reply.defense_army_size()));
    return reply;
}

/// Begins a fight in the arena, and ends the player's shield.
GameProto::Plunder_response Challenge(Call& call, unsigned opponentId) {
    GameProto::Plunder_response reply = Begin(call, opponentId, false);
    if (reply.state() == GameProto::PLUNDER_WAR_STATE_SUCCESS) DropShield(call);
    return reply;
}

GameProto::Plunder_response Trophies(Call& call) {
    const auto& plunder = call.Saved<ServerSave::Plunder>();
    GameProto::Plunder_response reply;
    reply.set_state(GameProto::PLUNDER_WAR_STATE_SUCCESS);
    reply.set_trophy(call.player.Essential().trophy());
    reply.mutable_last_week_data()->set_trophy(plunder.last_week_trophy());
    reply.mutable_last_week_data()->set_is_display(plunder.shows_last_week());
    return reply;
}

/// Returns the trophies that the player would have after a loss, and after a win with one star. More stars bring more.
GameProto::Plunder_response Stake(Call& call, const GameProto::Plunder_check_data& check) {
    const int own = static_cast<int>(call.player.Essential().trophy());
    const unsigned streak = RewardedStreak(call.Saved<ServerSave::Plunder>());
    GameProto::Plunder_response reply;
    reply.set_state(GameProto::PLUNDER_WAR_STATE_SUCCESS);
    for (const unsigned stars : {0u, 1u}) {
        const int change = TrophyChange(call.tables, own, check.enemy_trophy(), stars, streak);
        reply.add_star_data()->set_my_trophy(std::max(own + change, 0));
    }
    return reply;
}

/// Returns a new opponent: neither the last one found, nor one of the last three that the player has beaten.
Player& Search(Call& call) {
    constexpr std::size_t kBeatenLeftOut = 3;
    std::set<unsigned> beaten;
    for (const auto& fight : call.player.View().game_data().attack_data().history_info() | std::views::reverse) {
        if (fight.win_flag() && beaten.size() < kBeatenLeftOut) beaten.insert(fight.enemy_id());
    }
    beaten.insert(call.Saved<ServerSave::Plunder>().last_rival());
    return DrawRival(call, beaten);
}

GameProto::Plunder_response Operate(Call& call, const GameProto::Plunder_event& event) {
    auto& plunder = call.Saved<ServerSave::Plunder>();
    switch (event.operate()) {
        case GameProto::PLUNDER_NEXT_MATCH:
            plunder.set_streak(0);
            [[fallthrough]];
        case GameProto::PLUNDER_OPERATE_MATCH:
            return Begin(call, Search(call).Id(), true);
        case GameProto::PLUNDER_OPERATE_GET_CHECK:
            // The client sends this request when the raid's screen opens. End the shield only now, because the player
            // could cancel the search until then.
            DropShield(call);
            if (IsFighting(plunder, event.enemy_id())) {
                plunder.set_opponent(event.enemy_id());
                plunder.clear_skipped_opponents();
            }
            return Stake(call, event.check_data());
        case GameProto::PLUNDER_OPERATE_CONTINUE:
            return IsFighting(plunder, event.enemy_id()) ? Begin(call, event.enemy_id(), true)
                                                         : GameProto::Plunder_response();
        case GameProto::PLUNDER_OPERATE_QUIT:
            EndFight(plunder);
            return Trophies(call);
        case GameProto::PLUNDER_OPERATE_PK:
            return Challenge(call, event.enemy_id());
        case GameProto::PLUNDER_OPERATE_REVENGE:
            return Begin(call, event.enemy_id(), true);
        case GameProto::PLUNDER_OPERATE_DISPLAY:
            plunder.set_shows_last_week(false);
            return Trophies(call);
        case GameProto::PLUNDER_OPERATE_GET_TROPHY:
            EndSeason(call);
            [[fallthrough]];
        case GameProto::PLUNDER_CREATE_INIT_DATA:
            return Trophies(call);
        default:
            return {};
    }
}

void RegisterOpponents(Registry& on) {
    on.Command(CmdProto::PlunderCmdEvent, Operate);
}
const Feature opponentsPart("plunder", RegisterOpponents);

}  // namespace

Player* FindOpponent(World& world, unsigned id) {
    return id == kGuideOpponent ? world.Bots().front() : world.Find(id);
}

Player& DrawRival(Call& call, const std::set<unsigned>& except) {
    using GameProto::Essential_data;
    constexpr std::size_t kNearInLevel = 6, kNearInTrophies = 5;
    std::vector<Player*> bots = call.world.Bots(), strangers = bots;
    const auto leagueOf = [](const Player& player) { return player.View().player_data().alliance_id(); };
    std::erase_if(strangers,
                  [&](const Player* bot) { return leagueOf(*bot) != 0 && leagueOf(*bot) == leagueOf(call.player); });
    if (strangers.size() > except.size()) bots = strangers;
    std::erase_if(bots, [&](const Player* bot) { return except.contains(bot->Id()); });
    // Among bots of the same level, the last one is the strongest. Reverse the list, so that the stable sort below
    // prefers the strongest.
    std::ranges::reverse(bots);
    const auto keepNearest = [&](std::size_t count, auto value) {
        const auto valueOf = [value](const Player& player) {
            return static_cast<int>((player.View().essential_data().*value)());
        };
        // sort by the distance from the player's value; at equal distance, the lower value comes first
        std::ranges::stable_sort(bots, {}, [&](const Player* bot) {
            const int ahead = valueOf(*bot) - valueOf(call.player);
            return std::pair(std::abs(ahead), ahead > 0);
        });
        bots.resize(std::min(count, bots.size()));
    };
    keepNearest(kNearInLevel, &Essential_data::level);
    keepNearest(kNearInTrophies, &Essential_data::trophy);
    return *bots.at(static_cast<std::size_t>(call.world.Random(0, static_cast<int>(bots.size()) - 1)));
}

bool IsFighting(const ServerSave::Plunder& plunder, unsigned opponentId) {
    return opponentId != 0 &&
           (plunder.opponent() == opponentId || std::ranges::count(plunder.skipped_opponents(), opponentId) > 0);
}

void EndFight(ServerSave::Plunder& plunder) {
    plunder.set_opponent(0);
    plunder.clear_skipped_opponents();
}

}  // namespace Server
