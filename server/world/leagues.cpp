/*
 * Keeps the leagues and the record of who belongs to them. Membership is stored twice, as
 * alliance_id in the player's profile and as an entry in the league's member list, and JoinLeague
 * and LeaveLeague change both together. CheckMembers is registered to run at each start and
 * removes whatever exists on one side only. Apart from that check, the saved map is reached
 * through ById, which calls world.Bots() first, so the bots' leagues exist before a lookup or a
 * new id.
 */
#include "server/world/leagues.h"

#include "server/feature.h"
#include "server/frame/save.pb.h"
#include "server/world/leagues.pb.h"

using ServerSave::SharedLeague;

namespace Server {

namespace {
constexpr unsigned kFirstLeague = 101, kLeaguesOfBots = 4;
/// When a player founds or joins a league, the saved time is this many seconds early. The client lets members take part
/// only in a round that began after both times, and its clock may be a few seconds slow.
constexpr std::int64_t kDatedBack = 60;

auto& ById(World& world) {
    // creates the bots and their leagues, if they don't exist yet
    world.Bots();
    return *world.Saved<ServerSave::SharedLeagues>().mutable_by_id();
}

/// Removes the member, and replaces a leader by the first person who joined, or the first bot if no person is left.
/// Returns true if nobody is left.
bool RemoveMember(SharedLeague& league, unsigned userId) {
    GameProto::Alliance_base_data& base = *league.mutable_base();
    GameProto::Alliance_member_data& members = *league.mutable_data()->mutable_member_data();
    EraseIf(*members.mutable_list(), [&](const auto& each) { return each.user_id() == userId; });
    // The count and the leader are not updated on this path, so a caller that gets true has to
    // delete the league.
    if (members.list().empty()) return true;
    base.set_member_count(members.list_size());
    if (base.leader_id() == userId) {
        // JoinLeague appends to the list, so the first match is the person who joined earliest. If
        // the leader leaves a bot, person A and person B, in this order, A takes over.
        const auto* person =
            FindIf(*members.mutable_list(), [](const auto& member) { return member.user_id() >= World::kFirstUser; });
        base.set_leader_id((person ? *person : members.list(0)).user_id());
    }
    // The new leader is dropped here too, so that nobody is leader and vice leader at once.
    EraseIf(*members.mutable_vice_leader_list(), [&](unsigned id) { return id == userId || id == base.leader_id(); });
    return false;
}

const Feature leaguesPart(Feature::kBasics, [](Registry& on) { on.EachStart(CheckMembers); });
}  // namespace

void CheckMembers(World& world) {
    // Takes the map directly instead of through ById, so this function does not itself call
    // world.Bots().
    auto& leagues = *world.Saved<ServerSave::SharedLeagues>().mutable_by_id();
    const auto isLost = [&](unsigned userId) {
        if (userId < World::kFirstUser) return false;
        const Player* player = world.Find(userId);
        return !player || player->Record().is_deleted();
    };
    for (auto each = leagues.begin(); each != leagues.end();) {
        SharedLeague& league = each->second;
        EraseIf(*league.mutable_data()->mutable_apply_data()->mutable_list(),
                [&](const auto& application) { return isLost(application.apply_user_id()); });
        // Ids are collected first because RemoveMember changes the list that this loop walks
        // through.
        std::vector<unsigned> strangers;
        for (const auto& member : league.data().member_data().list()) {
            const unsigned id = member.user_id();
            if (id < World::kFirstUser) continue;
            // isLost comes first: it is true for a missing player, so the result of Find is not
            // null when it is used.
            if (isLost(id) || world.Find(id)->View().player_data().alliance_id() != each->first)
                strangers.push_back(id);
        }
        bool isEmpty = false;
        // Removals only shrink the list, so the last result tells whether the league is empty.
        for (const unsigned id : strangers) isEmpty = RemoveMember(league, id);
        each = isEmpty ? leagues.erase(each) : std::next(each);
    }
    // Runs after the leagues are cleaned, so deleted ones count as missing. A player listed in 105
    // whose profile says 106, where nobody lists him, loses the entry in 105 above and gets
    // alliance_id 0 here.
    for (Player* player : world.People()) {
        const unsigned id = player->View().player_data().alliance_id();
        if (id == 0) continue;
        const auto league = leagues.find(id);
        if (league == leagues.end() || !MemberOf(league->second, player->Id())) player->Profile().set_alliance_id(0);
    }
}

std::vector<SharedLeague*> Leagues(World& world) {
    std::vector<SharedLeague*> leagues;
    for (auto& [id, league] : ById(world)) leagues.push_back(&league);
    // The map has no fixed order. FoundLeague relies on the highest id being last.
    std::ranges::sort(leagues, {}, [](const SharedLeague* each) { return each->base().alliance_id(); });
    return leagues;
}

SharedLeague* FindLeague(World& world, unsigned id) {
    // 0 in a profile means no league.
    if (id == 0) return nullptr;
    auto& leagues = ById(world);
    return leagues.contains(id) ? &leagues.at(id) : nullptr;
}

SharedLeague* LeagueOf(World& world, Player& player) {
    return FindLeague(world, player.Profile().alliance_id());
}

GameProto::Alliance_member_item* MemberOf(SharedLeague& league, unsigned userId) {
    return FindIf(*league.mutable_data()->mutable_member_data()->mutable_list(),
                  [userId](const auto& member) { return member.user_id() == userId; });
}

bool IsOfBots(const SharedLeague& league) {
    // Covers ids 101 to 104, as 101 + 4 = 105 is the first id beyond them.
    return league.base().alliance_id() < kFirstLeague + kLeaguesOfBots;
}

SharedLeague& FoundLeague(World& world, Player& founder, const std::string& name) {
    const std::vector<SharedLeague*> others = Leagues(world);
    // One above the highest id, so gaps are not filled: 101, 102 and 104 give 105. If the highest
    // league is deleted, its id is given out again.
    const unsigned id = others.empty() ? kFirstLeague : others.back()->base().alliance_id() + 1;
    SharedLeague& league = ById(world)[id];
    GameProto::Alliance_base_data& base = *league.mutable_base();
    base.set_alliance_id(id);
    base.set_alliance_name(name);
    base.set_language("Chinese");
    base.set_leader_id(founder.Id());
    base.set_level(1);
    // The bots' leagues are older than the world, so that their members are already busy when the first player comes.
    base.set_register_time(world.Now() - (founder.IsBot() ? kWeek : kDatedBack));
    for (const auto type : {GameProto::BLACK_TECH_TYPE_ATTACK, GameProto::BLACK_TECH_TYPE_HP}) {
        league.mutable_data()->mutable_black_tech()->add_list()->set_type(type);
    }
    // Must come after the base data is set, because JoinLeague copies the id into the profile and
    // may use the register time.
    JoinLeague(world, founder, league);
    return league;
}

void JoinLeague(World& world, Player& player, SharedLeague& league) {
    // Without this, a sole member joining again would delete the league that the reference points
    // to, and a leader would lose the post.
    if (LeagueOf(world, player) == &league) return;
    LeaveLeague(world, player);
    GameProto::Alliance_member_data& members = *league.mutable_data()->mutable_member_data();
    GameProto::Alliance_member_item& member = *members.add_list();
    member.set_user_id(player.Id());
    GameProto::Alliance_base_data& base = *league.mutable_base();
    member.set_join_time(player.IsBot() && IsOfBots(league) ? base.register_time() : world.Now() - kDatedBack);
    base.set_member_count(members.list_size());
    player.Profile().set_alliance_id(base.alliance_id());
    if (!player.IsBot() && !IsOfBots(league) && base.leader_id() < World::kFirstUser) base.set_leader_id(player.Id());
}

void LeaveLeague(World& world, Player& player) {
    // Has to be looked up before the profile is reset, since LeagueOf reads the id from there.
    SharedLeague* league = LeagueOf(world, player);
    player.Profile().set_alliance_id(0);
    // Erasing destroys the league, so pointers to it from Leagues or FindLeague must not be used
    // afterwards.
    if (league && RemoveMember(*league, player.Id())) ById(world).erase(unsigned{league->base().alliance_id()});
}

GameProto::Rank_info RankEntry(World& world, const Player& player, unsigned score) {
    GameProto::Rank_info info;
    info.set_user_id(player.Id());
    *info.mutable_player_data() = player.View().player_data();
    info.set_score(score);
    // Without a league the icon and name stay unset.
    if (const SharedLeague* league = FindLeague(world, info.player_data().alliance_id())) {
        info.set_alliance_icon(league->base().alliance_icon());
        info.set_alliance_name(league->base().alliance_name());
    }
    return info;
}

}  // namespace Server
