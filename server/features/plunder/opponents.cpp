// Whom the player fights. The client reports every fee itself, so nothing is charged here.

#include "server/features/plunder/plunder.h"
#include "server/features/plunder/plunder.pb.h"
#include "server/world/leagues.h"
#include "server/world/leagues.pb.h"

namespace Server {
namespace {

void Describe(World& world, Player& opponent, GameProto::Plunder_response& reply) {
    reply.set_dest_user_id(opponent.Id());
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

/// Whoever attacks gives up his shield.
GameProto::Plunder_response Begin(Call& call, unsigned opponentId, bool withMap) {
    GameProto::Plunder_response reply;
    Player* opponent = call.world.Find(opponentId);
    if (!opponent || opponent == &call.player) return reply;
    if (static_cast<std::int64_t>(opponent->View().plunder_data().shield_break_time()) > call.Now()) {
        reply.set_state(GameProto::PLUNDER_WAR_STATE_ENEMY_PROTECTED);
        return reply;
    }

    auto& plunder = call.Saved<ServerSave::Plunder>();
    plunder.set_opponent(opponentId);
    call.player.Home().mutable_plunder_data()->set_shield_break_time(0);
    reply.set_state(GameProto::PLUNDER_WAR_STATE_SUCCESS);
    reply.set_winning_streak(plunder.streak());
    Describe(call.world, *opponent, reply);
    if (withMap) *reply.mutable_grid() = opponent->Camp().grid();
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

GameProto::Plunder_response Operate(Call& call, const GameProto::Plunder_event& event) {
    switch (event.operate()) {
        case GameProto::PLUNDER_OPERATE_PK:
            return Begin(call, event.enemy_id(), false);
        case GameProto::PLUNDER_OPERATE_REVENGE:
            return Begin(call, event.enemy_id(), true);
        case GameProto::PLUNDER_OPERATE_DISPLAY:
            call.Saved<ServerSave::Plunder>().set_shows_last_week(false);
            return Trophies(call);
        case GameProto::PLUNDER_OPERATE_GET_TROPHY:
            return Trophies(call);
        default:
            return {};  // STUB: matching, the next opponent, the stake, the guide's opponent, going on and giving up
    }
}

void Register(Registry& on) {
    on.Command(CmdProto::PlunderCmdEvent, Operate);
}
const Feature feature("plunder", Register);

}  // namespace
}  // namespace Server
