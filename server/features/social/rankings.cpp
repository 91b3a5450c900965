/*
 * Answers two social requests: a ranking of the world's players by one kind of score, and the
 * details of a single player. A ranking is computed afresh from the players' data on each request,
 * so no sorted list is stored here that other features would have to keep up to date. Both
 * handlers are reached through the commands they are registered for.
 */
#include "server/feature.h"
#include "server/world/leagues.h"
#include "server/world/leagues.pb.h"

namespace Server {
namespace {

constexpr int kLongestList = 100;

/// Returns the player's score in this ranking, or nullopt if the ranking belongs to another feature.
std::optional<unsigned> ScoreOf(Tables& tables, const Player& player, GameProto::RANK_TYPE type) {
    const GameProto::Login_data& home = player.View();
    unsigned sum = 0;
    switch (type) {
        case GameProto::RANK_TYPE_MONSTER:
            for (const auto& kind : home.game_data().monster_list()) {
                // Each creature of the kind counts: three of a kind worth 50 add 150. A kind whose
                // list has become empty adds 0.
                sum += kind.list_size() *
                       tables.Find("MonsterAttributesDataTable", kind.monster_id()).Number("fightingValue");
            }
            return sum;
        case GameProto::RANK_TYPE_SIGN:
            for (const auto& entry : home.game_data().sign_data()) {
                // only viewed handbook entries count, except for bots, which never view any
                if (!entry.is_view() && !player.IsBot()) continue;
                sum += tables.Find("MapObjectDataTable", entry.id()).Number("chainScore");
            }
            return sum;
        case GameProto::RANK_TYPE_TASK:
            return home.game_data().camp_data().star();
        case GameProto::RANK_TYPE_LEVEL:
            return home.essential_data().level();
        default:
            // Without a score for anyone, Ranking replies with the type alone: no entries and no
            // rank.
            return {};
    }
}

GameProto::Rank_response Ranking(Call& call, const GameProto::Rank_event& event) {
    // among players with the same score, for example at the last level, the one with more trophies comes first
    std::vector<Player*> players = call.world.Everybody();
    std::ranges::stable_sort(players, std::greater(),
                             [](const Player* player) { return player->View().essential_data().trophy(); });
    std::vector<GameProto::Rank_info> entries;
    for (const Player* player : players) {
        const auto score = ScoreOf(call.tables, *player, event.type());
        // Tests whether there is a score, not whether it is above 0, so players with 0 points are
        // ranked too.
        if (score) entries.push_back(RankEntry(call.world, *player, *score));
    }
    // This sort must be stable as well, or the trophy order from the first one would be lost. With
    // level/trophies of A 50/900, B 50/1200 and C 60/100, the first sort gives B, A, C and this
    // one C, B, A.
    std::ranges::stable_sort(entries, std::greater(), &GameProto::Rank_info::score);

    GameProto::Rank_response reply;
    reply.mutable_data()->set_type(event.type());
    int rank = 0;
    for (const GameProto::Rank_info& entry : entries) {
        // The count goes on after the list is full, so a caller in place 250 still gets their own
        // entry and rank 250.
        if (++rank <= kLongestList) *reply.mutable_data()->add_info() = entry;
        if (entry.user_id() != call.player.Id()) continue;
        *reply.mutable_my_info() = entry;
        reply.set_my_rank(rank);
    }
    return reply;
}

GameProto::Get_more_info_response Profile(Call& call, const GameProto::Get_more_info_event& event) {
    GameProto::Get_more_info_response reply;
    reply.set_dst_user_id(event.dst_user_id());
    Player* other = call.world.Find(event.dst_user_id());
    if (!other) {
        // The reply then holds only this status and the requested id.
        reply.set_status(GameProto::GAME_COMMON_STATUS_NOT_EXIST);
        return reply;
    }
    *reply.mutable_player() = other->Profile();
    reply.mutable_essential()->set_level(other->Level());
    reply.mutable_essential()->set_trophy(other->Essential().trophy());
    *reply.mutable_plunder_army_data() = other->Army();
    *reply.mutable_plunder_army_data()->mutable_skin_map() =
        other->View().game_data().extend_data().monster_skin().equip_map();
    // For a player without a league, both league fields stay unset.
    if (const ServerSave::SharedLeague* league = LeagueOf(call.world, *other)) {
        *reply.mutable_alliance_base() = league->base();
        *reply.mutable_black_tech() = league->data().black_tech();
    }
    return reply;
}

void RegisterRankings(Registry& on) {
    on.Command(CmdProto::RankSerCmdRank, Ranking);
    on.Command(CmdProto::FriendCmdGetUserMoreInfo, Profile);
}
const Feature rankingsPart("social", RegisterRankings);

}  // namespace
}  // namespace Server
