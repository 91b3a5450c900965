#include "server/world/leagues.h"

#include "server/frame/lists.h"
#include "server/world/leagues.pb.h"

using ServerSave::SharedLeague;

namespace Server {

namespace {
constexpr unsigned kFirstLeague = 101;

auto& ById(World& world) {
    // creates the bots and their leagues, if they don't exist yet
    world.Bots();
    return *world.Saved<ServerSave::SharedLeagues>().mutable_by_id();
}
}  // namespace

std::vector<SharedLeague*> Leagues(World& world) {
    std::vector<SharedLeague*> leagues;
    for (auto& [id, league] : ById(world)) leagues.push_back(&league);
    std::ranges::sort(leagues, {}, [](const SharedLeague* each) { return each->base().alliance_id(); });
    return leagues;
}

SharedLeague* FindLeague(World& world, unsigned id) {
    if (id == 0) return nullptr;
    auto& leagues = ById(world);
    return leagues.contains(id) ? &leagues.at(id) : nullptr;
}

SharedLeague* LeagueOf(World& world, Player& player) {
    return FindLeague(world, player.Profile().alliance_id());
}

SharedLeague& FoundLeague(World& world, Player& founder, const std::string& name) {
    const std::vector<SharedLeague*> others = Leagues(world);
    const unsigned id = others.empty() ? kFirstLeague : others.back()->base().alliance_id() + 1;
    SharedLeague& league = ById(world)[id];
    GameProto::Alliance_base_data& base = *league.mutable_base();
    base.set_alliance_id(id);
    base.set_alliance_name(name);
    base.set_language("Chinese");
    base.set_leader_id(founder.Id());
    base.set_level(1);
    base.set_register_time(world.Now());
    for (const auto type : {GameProto::BLACK_TECH_TYPE_ATTACK, GameProto::BLACK_TECH_TYPE_HP}) {
        league.mutable_data()->mutable_black_tech()->add_list()->set_type(type);
    }
    JoinLeague(world, founder, league);
    return league;
}

void JoinLeague(World& world, Player& player, SharedLeague& league) {
    if (LeagueOf(world, player) == &league) return;
    LeaveLeague(world, player);
    GameProto::Alliance_member_data& members = *league.mutable_data()->mutable_member_data();
    GameProto::Alliance_member_item& member = *members.add_list();
    member.set_user_id(player.Id());
    member.set_join_time(world.Now());
    league.mutable_base()->set_member_count(members.list_size());
    player.Profile().set_alliance_id(league.base().alliance_id());
}

void LeaveLeague(World& world, Player& player) {
    SharedLeague* league = LeagueOf(world, player);
    player.Profile().set_alliance_id(0);
    if (!league) return;
    GameProto::Alliance_base_data& base = *league->mutable_base();
    GameProto::Alliance_member_data& members = *league->mutable_data()->mutable_member_data();
    EraseIf(*members.mutable_list(), [&](const auto& each) { return each.user_id() == player.Id(); });
    if (members.list().empty()) {
        ById(world).erase(unsigned{base.alliance_id()});
        return;
    }
    base.set_member_count(members.list_size());
    if (base.leader_id() == player.Id()) base.set_leader_id(members.list(0).user_id());
    EraseIf(*members.mutable_vice_leader_list(),
            [&](unsigned id) { return id == player.Id() || id == base.leader_id(); });
}

}  // namespace Server
