/*
 * Players enter a league at once through Join or Create, or by an application that waits in the
 * league's data until a leader agrees or LetBotsAccept does so for a bot. On each of these ways,
 * EndApplications withdraws the player's other applications before the player becomes a member.
 * The commands for leading a league find it through Led, which checks the player's rank.
 * LetBotsAct plays the bots' side: it has them accept a waiting player, or sends a leader new
 * applicants. The player's LeagueMembership record carries expulsions and waiting times from one
 * call to the next.
 */
#include "config/rows/const_values.h"
#include "engine/base/text.h"
#include "server/features/league/league.h"
#include "server/features/league/league.pb.h"
#include "server/world/leagues.pb.h"

// Finding, founding, joining and leading a league.

namespace Server::League {
namespace {

using namespace GameProto;

constexpr int kMostViceLeaders = 3;
// Both are in seconds, like the times that they are added to or compared with.
constexpr std::int64_t kBotsHesitate = 10, kLeaderIsGone = 30 * kDay;

bool IsVice(const SharedLeague& league, unsigned userId) {
    return std::ranges::count(league.data().member_data().vice_leader_list(), userId) > 0;
}

/// Returns the league that the player leads, or null. With `viceMay`, vice leaders count as leaders.
SharedLeague* Led(Call& call, bool viceMay = false) {
    // Own also brings the leagues up to date, so the commands that start with Led need no catch-up
    // of their own.
    SharedLeague* league = Own(call);
    if (!league) return nullptr;
    // The whole condition before the question mark decides, so the leader passes whatever
    // `viceMay` says.
    return league->base().leader_id() == call.player.Id() || (viceMay && IsVice(*league, call.player.Id())) ? league
                                                                                                            : nullptr;
}

// The limit grows or shrinks with the league's level, so a league can already have more members
// than it allows. It then counts as full too.
bool IsFull(World& world, const SharedLeague& league) {
    return league.data().member_data().list_size() >= LimitsOf(world, league).Number("memberCeiling");
}

auto& Applications(SharedLeague& league) {
    return *league.mutable_data()->mutable_apply_data()->mutable_list();
}

// The result points into the list of applications. Don't use it after an application has been
// removed.
Apply_item* ApplicationOf(SharedLeague& league, unsigned userId) {
    return FindIf(Applications(league), [userId](const Apply_item& each) { return each.apply_user_id() == userId; });
}

// This tells nobody. The caller has to follow it with TellOfApplications, once all its changes are
// made.
void DropApplication(SharedLeague& league, unsigned userId) {
    EraseIf(Applications(league), [userId](const Apply_item& each) { return each.apply_user_id() == userId; });
}

// Nothing happens if the user is no vice leader, so callers needn't check first.
void DropVice(SharedLeague& league, unsigned userId) {
    EraseIf(*league.mutable_data()->mutable_member_data()->mutable_vice_leader_list(),
            [userId](unsigned id) { return id == userId; });
}

/// Describes the league to a player. Only the leader and the vice leaders see the applications.
Alliance_response_data DescribeTo(World& world, unsigned userId, const SharedLeague& league) {
    Alliance_response_data data = Describe(world, league);
    if (league.base().leader_id() != userId && !IsVice(league, userId)) data.clear_apply_list();
    return data;
}

// The description depends on who reads it, so it is built anew for each recipient.
void Tell(World& world, unsigned userId, Active_push_type type, const SharedLeague& league) {
    Active_push_response push;
    push.set_type(type);
    push.mutable_any_data()->PackFrom(DescribeTo(world, userId, league));
    world.Push(userId, CmdProto::CommonActivePush, push);
}

/// Sends the current applications to the leader and the vice leaders. Call this after adding or removing an
/// application.
void TellOfApplications(World& world, const SharedLeague& league) {
    Tell(world, league.base().leader_id(), ACTIVE_PUSH_TYPE_APPLY_LIST, league);
    for (const unsigned vice : league.data().member_data().vice_leader_list())
        Tell(world, vice, ACTIVE_PUSH_TYPE_APPLY_LIST, league);
}

void AddApplication(World& world, SharedLeague& league, unsigned userId) {
    // A second application changes nothing and keeps the time of the first. Otherwise, a player
    // who applies again and again would restart the wait in LetBotsAccept each time.
    if (ApplicationOf(league, userId)) return;
    Apply_item& application = *Applications(league).Add();
    application.set_apply_user_id(userId);
    application.set_apply_time(world.Now());
    TellOfApplications(world, league);
}

/// Withdraws all applications of a player who joins a league. Otherwise, another league could let the player in much
/// later, after the player has left this one.
void EndApplications(World& world, Player& player) {
    // Without this flag, LetBotsAct no longer searches the leagues for the player's applications.
    player.Saved<ServerSave::LeagueMembership>().clear_has_applied();
    for (SharedLeague* league : Leagues(world)) {
        // Leagues without an application from this player are passed over, so that their leaders
        // get no needless push.
        if (!ApplicationOf(*league, player.Id())) continue;
        DropApplication(*league, player.Id());
        TellOfApplications(world, *league);
    }
}

// The caller must have checked that the player is in no league and that this one has room. The
// push comes last, so that the description already lists the player as a member. It is needed
// because the player made no request that a reply could answer.
void LetIn(World& world, SharedLeague& league, Player& player) {
    EndApplications(world, player);
    JoinLeague(world, player, league);
    Tell(world, player.Id(), ACTIVE_PUSH_TYPE_AGREE_APPLY, league);
}

/// Remembers a bot that the leader does not want, so that it does not apply again. People may. If the bot is in no
/// league now, it joins the smallest one of the bots, which can then spare another bot for the leader.
void TurnAway(World& world, SharedLeague& league, unsigned userId) {
    if (!IsBot(userId)) return;
    // LetBotApply only asks whether the id occurs here, so it does no harm if a bot is added
    // twice.
    league.add_turned_away(userId);
    Player& bot = *world.Find(userId);
    if (bot.Profile().alliance_id() != 0) return;
    std::vector<SharedLeague*> others = Leagues(world);
    // The league that turns the bot away is left out, even if it is one of the bots' own. At least
    // one other league of bots must remain, because `min` needs an element.
    std::erase_if(others, [&](const SharedLeague* each) { return !IsOfBots(*each) || each == &league; });
    const auto sizeOf = [](const SharedLeague* each) { return each->data().member_data().list_size(); };
    JoinLeague(world, bot, *std::ranges::min(others, {}, sizeOf));
}

// The name, the id, the level and the leader are not copied, so a client can't change them by way
// of the settings.
void CopySettings(const Alliance_base_data& from, Alliance_base_data& to) {
    to.set_language(from.language());
    to.set_alliance_icon(from.alliance_icon());
    *to.mutable_condition() = from.condition();
    to.set_need_apply(from.need_apply());
    to.set_notice(from.notice());
}

// --- finding

Recommend_alliance_response Recommend(Call& call, const Recommend_alliance_event& event) {
    std::vector<SharedLeague*> leagues = Leagues(call.world);
    // Leagues in the player's language come first, and the others follow. Both groups keep their
    // order, and no league is left out.
    std::ranges::stable_partition(
        leagues, [&](const SharedLeague* each) { return each->base().language() == event.language(); });
    Recommend_alliance_response reply;
    for (const SharedLeague* league : leagues) *reply.add_base_list() = league->base();
    return reply;
}

Search_alliance_response Search(Call& call, const Search_alliance_event& event) {
    Search_alliance_response reply;
    for (const SharedLeague* league : Leagues(call.world)) {
        // Both sides are put in lower case, so "fox" finds "Red Foxes". An empty search text finds
        // all leagues.
        if (LowerCase(league->base().alliance_name()).find(LowerCase(event.name())) != std::string::npos)
            *reply.add_base_list() = league->base();
    }
    return reply;
}

Alliance_data_response Data(Call& call, const Alliance_data_event& event) {
    // The player may ask for any league, even while in none, so this can't rely on Own for the
    // catch-up.
    CatchUpAll(call.world);
    SharedLeague* league = FindLeague(call.world, event.alliance_id());
    // The client gets no push when the player is expelled. Refuse its next request for the old league's data, so that
    // it notices.
    auto& membership = call.Saved<ServerSave::LeagueMembership>();
    // The id 0 is excluded because a cleared `put_out_of` is 0 as well and would look like an
    // expulsion.
    const bool wasPutOut = event.alliance_id() != 0 && membership.put_out_of() == event.alliance_id();
    if (wasPutOut) {
        // The refusal happens once: the next request for the same league is answered as usual. The
        // wait in LetBotsAccept starts here, when the client learns of the expulsion, and not when
        // it took place.
        membership.clear_put_out_of();
        membership.set_left_at(call.Now());
    }
    if (!league || wasPutOut) return Refusal(GAME_COMMON_STATUS_NOT_EXIST);

    Alliance_data_response reply;
    *reply.mutable_data() = DescribeTo(call.world, call.player.Id(), *league);
    // These two values exist for members only. Someone who looks at a league from outside gets a
    // reply without them.
    if (const auto* member = MemberOf(*league, call.player.Id())) {
        reply.set_display_level_up(member->display_level_up());
        reply.set_join_time(member->join_time());
    }
    return reply;
}

/// Returns why the player cannot join, or `GAME_COMMON_STATUS_NIL`.
Game_common_status Obstacle(Call& call, const SharedLeague* league) {
    // This comes first, so a player who is already in a league gets this answer even if the other
    // league does not exist.
    if (call.player.Profile().alliance_id() != 0) return GAME_COMMON_STATUS_ALREADY_IN_ALLIANCE;
    if (!league || league->base().condition().type() == CONDITION_TYPE_FORBID) return GAME_COMMON_STATUS_FORBID_JOIN;
    // Meeting the condition exactly is enough: if it asks for 300 trophies, a player with 300 may
    // join, and one with 299 may not.
    const bool lacksTrophies = call.player.Essential().trophy() < league->base().condition().value();
    return lacksTrophies ? GAME_COMMON_STATUS_FORBID_JOIN : GAME_COMMON_STATUS_NIL;
}

void Apply(Call& call, const Apply_alliance_event& event) {
    SharedLeague* league = FindLeague(call.world, event.alliance_id());
    call.refusal = Obstacle(call, league);
    // The league can't be null here, because Obstacle finds an obstacle if there is no league.
    if (call.refusal == 0 && !league->base().need_apply()) call.refusal = GAME_COMMON_STATUS_NOT_NEED_APPLY;
    if (call.refusal != 0) return;
    // A full league still takes applications. Whether there is room is decided when somebody
    // accepts them.
    AddApplication(call.world, *league, call.player.Id());
    call.Saved<ServerSave::LeagueMembership>().set_has_applied(true);
}

Join_alliance_response Join(Call& call, const Join_alliance_event& event) {
    CatchUpAll(call.world);
    SharedLeague* league = FindLeague(call.world, event.alliance_id());
    // `GAME_COMMON_STATUS_NIL` is 0, so the condition holds only if there is an obstacle.
    if (const auto obstacle = Obstacle(call, league)) return Refusal(obstacle);
    if (league->base().need_apply()) return Refusal(GAME_COMMON_STATUS_NEED_APPLY);
    if (IsFull(call.world, *league)) return Refusal(GAME_COMMON_STATUS_MORE_THAN_MAX_MEMBER);
    // The checks are over at this point. A refused player keeps the applications to other leagues.
    EndApplications(call.world, call.player);
    JoinLeague(call.world, call.player, *league);
    Join_alliance_response reply;
    *reply.mutable_data() = DescribeTo(call.world, call.player.Id(), *league);
    return reply;
}

Create_alliance_response Create(Call& call, const Create_alliance_event& event) {
    const std::string& name = event.base_data().alliance_name();
    const Items price{{kDiamond, call.tables.Constant(ConstValues::CreateAllianceDiamondCount)}};
    const auto hasName = [&](const SharedLeague* each) { return each->base().alliance_name() == name; };
    if (Own(call)) return Refusal(GAME_COMMON_STATUS_ALREADY_IN_ALLIANCE);
    if (name.empty()) return Refusal(GAME_COMMON_STATUS_NAME_ERROR);
    // Names are compared exactly, unlike in Search, so two names may differ in capital letters
    // alone.
    if (std::ranges::any_of(Leagues(call.world), hasName)) return Refusal(GAME_COMMON_STATUS_ALLIANCE_NAME_EXIST);
    // This is the last check, and nothing has been changed before it, so a refusal leaves the
    // diamonds and the applications as they were.
    if (!CanPay(call, price)) return Refusal(GAME_COMMON_STATUS_LESS_DIAMOND);

    Pay(call, price);
    EndApplications(call.world, call.player);
    SharedLeague& league = FoundLeague(call.world, call.player, name);
    CopySettings(event.base_data(), *league.mutable_base());
    // The first bot may apply to the new league after 10 seconds. From then on, LetBotsAct sets
    // the time an hour ahead.
    call.Saved<ServerSave::LeagueMembership>().set_next_applicant(call.Now() + kBotsHesitate);
    Create_alliance_response reply;
    *reply.mutable_data() = Describe(call.world, league);
    return reply;
}

void Quit(Call& call) {
    auto& membership = call.Saved<ServerSave::LeagueMembership>();
    membership.clear_put_out_of();  // otherwise, bots would wait until the client knows of the expulsion
    // LetBotsAccept counts from here if the player had applied to another league earlier than
    // this.
    membership.set_left_at(call.Now());
    LeaveLeague(call.world, call.player);
}

// --- leading

Alliance_update_response Update(Call& call, const Alliance_update_event& event) {
    // Vice leaders may not change the settings, so Led is called without `viceMay`.
    SharedLeague* league = Led(call);
    if (!league) return Refusal(GAME_COMMON_STATUS_NOT_HAVE_POWER);
    CopySettings(event.base_data(), *league->mutable_base());
    Alliance_update_response reply;
    *reply.mutable_base_data() = league->base();
    return reply;
}

Alliance_agree_apply_response Agree(Call& call, const Alliance_agree_apply_event& event) {
    using Reply = Alliance_agree_apply_response;
    SharedLeague* league = Led(call, true);
    Player* applicant = call.world.Find(event.user_id());
    if (!league || !applicant) return Refusal(GAME_COMMON_STATUS_NOT_HAVE_POWER);
    Reply reply;
    // An application can outlive its reason: LetBotApply and TurnAway move a bot into a league
    // without a call to EndApplications. The stale entry is removed here, and the reply still
    // carries the member list along with the status.
    if (applicant->Profile().alliance_id() != 0) {
        DropApplication(*league, event.user_id());
        TellOfApplications(call.world, *league);
        reply.set_status(GAME_COMMON_STATUS_ALREADY_IN_ALLIANCE);
    } else {
        // Without an application, a leader could draw in any player who is in no league.
        if (!ApplicationOf(*league, event.user_id())) return Refusal(GAME_COMMON_STATUS_NOT_EXIST_APPLY_LIST);
        // The application stays in the list, so the leader can accept it once there is room.
        if (IsFull(call.world, *league)) return Refusal(GAME_COMMON_STATUS_MORE_THAN_MAX_MEMBER);
        LetIn(call.world, *league, *applicant);
    }
    *reply.mutable_user_list() = Describe(call.world, *league).user_list();
    return reply;
}

Alliance_delete_apply_response Refuse(Call& call, const Alliance_delete_apply_event& event) {
    SharedLeague* league = Led(call, true);
    if (!league) return Refusal(GAME_COMMON_STATUS_NOT_HAVE_POWER);
    // TurnAway changes the list of unwanted bots and perhaps another league, but not the
    // applications that this loop walks through. They are removed only after the loop.
    for (const Apply_item& application : Applications(*league)) {
        const unsigned applicant = application.apply_user_id();
        if (event.delete_all_apply() || applicant == event.user_id()) TurnAway(call.world, *league, applicant);
    }
    if (event.delete_all_apply()) Applications(*league).Clear();
    // If all applications have just been cleared, this finds nothing and does no harm.
    DropApplication(*league, event.user_id());
    TellOfApplications(call.world, *league);
    Alliance_delete_apply_response reply;
    *reply.mutable_apply_list() = Describe(call.world, *league).apply_list();
    return reply;
}

Alliance_kick_out_user_response KickOut(Call& call, const Alliance_kick_out_user_event& event) {
    const SharedLeague* own = Own(call);
    // The rank that is needed depends on the victim: a vice leader may expel ordinary members, but
    // only the leader may expel a vice leader. That is why the league is fetched once before the
    // rank is checked.
    SharedLeague* league = own ? Led(call, !IsVice(*own, event.user_id())) : nullptr;
    // The leader can't be expelled, not even by himself. So at least one member remains, and the
    // league isn't deleted as an empty one while `league` is in use below.
    if (!league || event.user_id() == league->base().leader_id()) {
        return Refusal(GAME_COMMON_STATUS_NOT_HAVE_POWER);
    }
    if (MemberOf(*league, event.user_id())) {
        Player& member = *call.world.Find(event.user_id());
        // Data compares this id with the league that the client asks for, and so lets the client
        // notice the expulsion.
        member.Saved<ServerSave::LeagueMembership>().set_put_out_of(league->base().alliance_id());
        // Leaving must come before TurnAway, which finds a new league only for a bot that is in
        // none.
        LeaveLeague(call.world, member);
        TurnAway(call.world, *league, member.Id());
    }
    Alliance_kick_out_user_response reply;
    *reply.mutable_user_list() = Describe(call.world, *league).user_list();
    return reply;
}

// Both ways to a new leader end here and differ only in the type of their reply. The new leader
// leaves the list of vice leaders, which frees a place there. The old leader becomes an ordinary
// member and is not made a vice leader.
template <class Reply>
Reply MakeLeader(SharedLeague& league, unsigned userId) {
    league.mutable_base()->set_leader_id(userId);
    DropVice(league, userId);
    Reply reply;
    *reply.mutable_base_data() = league.base();
    return reply;
}

Alliance_appoint_leader_response AppointLeader(Call& call, const Alliance_appoint_leader_event& event) {
    using Reply = Alliance_appoint_leader_response;
    SharedLeague* league = Led(call);
    // The new leader must be a member already, as MakeLeader does not check this.
    if (!league || !MemberOf(*league, event.user_id())) return Refusal(GAME_COMMON_STATUS_NOT_HAVE_POWER);
    return MakeLeader<Reply>(*league, event.user_id());
}

Alliance_take_over_leader_response TakeOver(Call& call) {
    using Reply = Alliance_take_over_leader_response;
    // With `viceMay`, vice leaders can take over, but ordinary members can't.
    SharedLeague* league = Led(call, true);
    if (!league) return Refusal(GAME_COMMON_STATUS_NOT_HAVE_POWER);
    const auto left =
        static_cast<std::int64_t>(call.world.Find(league->base().leader_id())->Essential().offline_time());
    // A time of 0 says nothing about an absence, so it doesn't count as one. Exactly 30 days are
    // enough.
    if (left == 0 || call.Now() - left < kLeaderIsGone) return Refusal(GAME_COMMON_STATUS_NOT_HAVE_POWER);
    return MakeLeader<Reply>(*league, call.player.Id());
}

Alliance_appoint_vice_leader_response AppointVice(Call& call, const Alliance_appoint_vice_leader_event& event) {
    using Reply = Alliance_appoint_vice_leader_response;
    SharedLeague* league = Led(call);
    if (!league || !MemberOf(*league, event.user_id())) return Refusal(GAME_COMMON_STATUS_NOT_HAVE_POWER);
    // Removing the user first keeps the list free of duplicates and lets a vice leader be
    // appointed again when the list is full: of three, two remain, and the third is added anew.
    DropVice(*league, event.user_id());
    auto& vices = *league->mutable_data()->mutable_member_data()->mutable_vice_leader_list();
    if (vices.size() >= kMostViceLeaders) return Refusal(GAME_COMMON_STATUS_VICE_LEADER_COUNT_GREAT_THAN_MAX);
    vices.Add(event.user_id());
    Reply reply;
    *reply.mutable_vice_leader_list() = vices;
    return reply;
}

Alliance_remove_vice_leader_response RemoveVice(Call& call, const Alliance_remove_vice_leader_event& event) {
    SharedLeague* league = Led(call);
    if (!league) return Refusal(GAME_COMMON_STATUS_NOT_HAVE_POWER);
    // The user need not be a vice leader or even a member. The list then stays as it is, and the
    // reply shows it.
    DropVice(*league, event.user_id());
    Alliance_remove_vice_leader_response reply;
    *reply.mutable_vice_leader_list() = league->data().member_data().vice_leader_list();
    return reply;
}

// --- bots

/// Lets a league whose leader is a bot accept the player's application, a few seconds after the player has applied and
/// left any earlier league.
void LetBotsAccept(Call& call) {
    const std::int64_t freeSince = call.Saved<ServerSave::LeagueMembership>().left_at();
    for (SharedLeague* league : Leagues(call.world)) {
        const Apply_item* application = ApplicationOf(*league, call.player.Id());
        // A league that is full is skipped, but the application remains and can succeed at a later
        // catch-up.
        if (!application || !call.world.Find(league->base().leader_id())->IsBot() || IsFull(call.world, *league))
            continue;
        const auto appliedAt = static_cast<std::int64_t>(application->apply_time());
        // The later of the two times counts: a player who applied at 100 and left a league at 130
        // is let in from 140 on.
        const std::int64_t end = std::max(appliedAt, freeSince) + kBotsHesitate;
        // Stop after the first league that accepts. The player is now a member, and LetIn has
        // withdrawn the other applications.
        if (!IsWaiting(call, end, kBotsHesitate)) return LetIn(call.world, *league, call.player);
    }
}

/// True if the bot is in no league, or in one without people that can spare it. The bots' own leagues keep their leader
/// and enough members. A league that all people have left keeps one member: an empty league is deleted at once, and
/// would not mail the prizes that it still owes.
bool IsFree(World& world, const Player& bot) {
    constexpr int kFewestOfBots = 4;
    const SharedLeague* league = FindLeague(world, bot.View().player_data().alliance_id());
    if (!league) return true;
    // A league with people keeps all its bots, so no leader loses one to another league.
    if (HasPeople(*league)) return false;
    const int members = league->data().member_data().list_size();
    if (!IsOfBots(*league)) return members > 1;
    // With five members, a bot that isn't the leader may go. With four, none may.
    return members > kFewestOfBots && league->base().leader_id() != bot.Id();
}

/// Lets a bot of any strength apply that meets the league's condition. If the league needs no approval, the bot joins
/// at once.
void LetBotApply(World& world, SharedLeague& league) {
    std::vector<Player*> bots = world.Bots();
    // This leaves out bots that can't be spared, have applied here already, were turned away by
    // this league or have too few trophies.
    std::erase_if(bots, [&](Player* bot) {
        return !IsFree(world, *bot) || ApplicationOf(league, bot->Id()) ||
               std::ranges::count(league.turned_away(), bot->Id()) > 0 ||
               bot->Essential().trophy() < league.base().condition().value();
    });
    // With no bot left, the range of the random index below would be empty. A full league gets no
    // applicants from the bots.
    if (bots.empty() || IsFull(world, league)) return;
    Player& bot = *bots[world.Random(0, static_cast<int>(bots.size()) - 1)];
    // The bot leaves its league even if it only applies, because Agree refuses applicants who are
    // in a league.
    LeaveLeague(world, bot);
    if (league.base().need_apply()) return AddApplication(world, league, bot.Id());
    JoinLeague(world, bot, league);
}

void LetBotsAct(Call& call) {
    auto& membership = call.Saved<ServerSave::LeagueMembership>();
    // A player without a league may be waiting for bots to accept an application. A player with a
    // league may be a leader for whom bots should apply.
    if (call.player.Profile().alliance_id() == 0) {
        // Wait until the client knows that the player was expelled, or it would mistake the new league for the old one.
        if (membership.has_applied() && membership.put_out_of() == 0) LetBotsAccept(call);
        return;
    }
    // The player is in a league again, so an earlier expulsion no longer matters.
    membership.clear_put_out_of();
    if (IsWaiting(call, membership.next_applicant(), kHour)) return;
    // The time is set before the rank is checked, so ordinary members also pass this point only
    // once an hour and don't cause a search each time.
    membership.set_next_applicant(call.Now() + kHour);
    // Only the leader attracts bots. Otherwise, each vice leader would bring further applicants on
    // a timer of his own.
    SharedLeague* league = Led(call);
    if (league && league->base().condition().type() != CONDITION_TYPE_FORBID) LetBotApply(call.world, *league);
}

void OnLogin(Call& call, Login_data&) {
    auto& membership = call.Saved<ServerSave::LeagueMembership>();
    // A login ends the wait for the client to notice an expulsion, so LetBotsAct may look at the
    // player's applications again.
    membership.clear_put_out_of();
    // in older saves, members of a league may still have applications
    if (membership.has_applied() && call.player.Profile().alliance_id() != 0) EndApplications(call.world, call.player);
}

void ArrangeMembers(Call& call, Words& words) {
    SharedLeague* league = Own(call);
    // Errors are thrown here and not returned as a refusal, because these words come from a
    // control command and not from the game's client.
    if (!league) throw std::runtime_error("the player is in no league");
    const std::string what = words.Word();
    if (what == "applicant") return LetBotApply(call.world, *league);
    if (what == "vice") return league->mutable_data()->mutable_member_data()->add_vice_leader_list(call.player.Id());
    if (what != "leader-away") throw std::runtime_error("unknown: " + what);
    // This is the shortest absence that TakeOver accepts. If the leader is a bot, the next hourly
    // catch-up gives him a recent time again, so the takeover has to follow within the hour.
    call.world.Find(league->base().leader_id())->Essential().set_offline_time(call.Now() - kLeaderIsGone);
}

}  // namespace

// Apply and Quit return nothing, and Apply reports its refusals through `call.refusal`. The other
// commands return their reply or a refusal.
void RegisterMembers(Registry& on) {
    on.Command(CmdProto::AllianceCmdRecommend, Recommend);
    on.Command(CmdProto::AllianceCmdSearch, Search);
    on.Command(CmdProto::AllianceCmdGetData, Data);
    on.Command(CmdProto::AllianceCmdApply, Apply);
    on.Command(CmdProto::AllianceCmdJoin, Join);
    on.Command(CmdProto::AllianceCmdCreate, Create);
    on.Command(CmdProto::AllianceCmdQuit, Quit);
    on.Command(CmdProto::AllianceCmdUpdate, Update);
    on.Command(CmdProto::AllianceCmdAgreeApply, Agree);
    on.Command(CmdProto::AllianceCmdDeleteApply, Refuse);
    on.Command(CmdProto::AllianceCmdKickOut, KickOut);
    on.Command(CmdProto::AllianceCmdAppointLeader, AppointLeader);
    on.Command(CmdProto::AllianceCmdTakeOverLeader, TakeOver);
    on.Command(CmdProto::AllianceCmdAppointViceLeader, AppointVice);
    on.Command(CmdProto::AllianceCmdRemoveViceLeader, RemoveVice);
    on.Login(OnLogin);
    on.CatchUp(LetBotsAct);
    on.Control("league applicant|vice|leader-away",
               "a bot applies; the player becomes a vice leader; his leader has been away for 30 days", ArrangeMembers);
}

}  // namespace Server::League
