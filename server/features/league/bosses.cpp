/*
 * Keeps each league's bosses, the damage done to them and the prizes for it. Players and bots both
 * strike through Hurt, which caps the damage, keeps the attackers ranked, and calls Beat when no
 * life is left; Beat mails the prizes and may raise the league's level, which can allow further
 * bosses. A player's fight takes two requests: the first checks and notes the start, the second
 * brings the damage and settles the price. Bosses are created when first needed, so EndBossWeek
 * only has to clear them after rewarding the ranking.
 */
#include "server/features/league/league.h"
#include "server/features/league/league.pb.h"
#include "server/world/leagues.pb.h"

// The league's bosses. All bosses return each week, and a player's first attack of a day is free.

namespace Server::League {
namespace {

using namespace GameProto;
using BossReply = Alliance_boss_level_response;

// Also serves as the score by which Ranking orders the leagues.
std::uint64_t TotalHurt(const SharedLeague& league) {
    return league.data().level_data().total_hurt();
}

/// Adds the bosses that the league's level newly allows, and returns all bosses.
auto& Bosses(World& world, SharedLeague& league) {
    // The list holds levels 1, 2, 3 and so on without gaps, so its size tells the next level to
    // add: with 3 bosses and a ceiling of 5, levels 4 and 5 follow. Bosses already present keep
    // their life.
    auto& bosses = *league.mutable_data()->mutable_level_data()->mutable_level_list();
    for (int level = bosses.size() + 1; level <= LimitsOf(world, league).Number("bossLevelCeiling"); ++level) {
        const Row row = world.tables.Find("BossAttributesDataTable", level);
        if (!row) break;
        Boss_level_data& boss = *bosses.Add();
        boss.set_level(level);
        boss.set_boss_id(row.Id());
        boss.set_total_hd(static_cast<std::uint64_t>(row.Real("bloodVolume")));
        boss.set_cur_hd(boss.total_hd());
    }
    return bosses;
}

// The list is in order of level, so this is the lowest boss still alive, and the only one that
// Attack accepts. Null if all are dead.
Boss_level_data* Target(World& world, SharedLeague& league) {
    return FindIf(Bosses(world, league), [](const Boss_level_data& boss) { return !boss.is_dead(); });
}

bool IsLastAllowed(World& world, const SharedLeague& league, const Boss_level_data& boss) {
    return std::cmp_equal(boss.level(), LimitsOf(world, league).Number("bossLevelCeiling"));
}

// Expects the attack list sorted by damage, as Hurt leaves it, because the position in the list is
// the place that decides the prize.
void Beat(World& world, SharedLeague& league, Boss_level_data& boss, std::int64_t now) {
    boss.set_is_dead(true);
    const int group = world.tables.Find("BossLevelDataTable", boss.level()).Number("rankRewardID");
    std::vector<Row> prizes = world.tables.Rows("LeagueBossRankDataTable");
    std::erase_if(prizes, [group](const Row& row) { return row.Number("rankID") != group; });
    int place = 0;
    for (const Attack_boss_data& attack : boss.attack_list()) {
        ++place;
        MailPrize(world, attack.user_id(), "首领伤害奖励", "Boss damage reward", place,
                  PrizeOf(prizes, place).Goods("reward1"));
    }
    const unsigned next = league.base().level() + 1;
    // Must be tested before the level is raised, since the ceiling depends on the league's level.
    // Beating a lower boss, or having no further level in the table, brings prizes but no rise.
    if (!IsLastAllowed(world, league, boss) || !world.tables.Find("LeagueLevelDataTable", next)) return;
    league.mutable_base()->set_level(next);
    // LetBotsFight measures the bots' pace from this time if it falls within the current week.
    league.set_level_reached_at(now);
    for (auto& member : *league.mutable_data()->mutable_member_data()->mutable_list())
        member.set_display_level_up(true);
}

void Hurt(World& world, SharedLeague& league, Boss_level_data& boss, unsigned userId, std::uint64_t damage,
          std::int64_t now) {
    // Only life that is really taken counts: a blow of 500 against 120 left adds 120 to the
    // attacker, the boss and the league. A blow of zero adds no attacker to the list.
    damage = std::min(damage, boss.cur_hd());
    if (damage == 0) return;
    auto& attacks = *boss.mutable_attack_list();
    Attack_boss_data* own = FindIf(attacks, [userId](const auto& each) { return each.user_id() == userId; });
    if (!own) own = attacks.Add();
    own->set_user_id(userId);
    own->set_attack_value(own->attack_value() + damage);
    // Sorting moves the entries, so the pointer to the attacker's own entry must not be used after
    // this. Being stable, it keeps the earlier order among equals. It has to be done before Beat
    // reads the places.
    std::stable_sort(attacks.begin(), attacks.end(),
                     [](const auto& a, const auto& b) { return a.attack_value() > b.attack_value(); });

    league.mutable_data()->mutable_level_data()->set_total_hurt(TotalHurt(league) + damage);
    boss.set_total_hurt(boss.total_hurt() + damage);
    boss.set_cur_hd(boss.cur_hd() - damage);
    if (boss.cur_hd() == 0) Beat(world, league, boss, now);
}

// Only opens the fight. The diamonds are checked here but taken when the result arrives.
BossReply Attack(Call& call, SharedLeague& league, const Boss_level_data& boss,
                 const Alliance_boss_level_event& event) {
    if (boss.is_dead()) return Refusal(GAME_COMMON_STATUS_BOSS_ALREADY_DEAD);
    // Both point into the same list, so comparing addresses is enough to tell whether this boss is
    // the one whose turn it is.
    if (&boss != Target(call.world, league)) return Refusal(GAME_COMMON_STATUS_PRE_BOSS_NOT_DEAD);
    if (!CanPay(call, {{kDiamond, event.use_diamond()}})) return Refusal(GAME_COMMON_STATUS_LESS_DIAMOND);
    // PayForAttack later uses this time to tell which day the attack belongs to, and IsUnderAttack
    // to see whether a fight may still be going on.
    call.Saved<ServerSave::LeagueMembership>().set_attack_begun_at(call.Now());
    BossReply reply;
    *reply.mutable_boss_data() = boss;
    return reply;
}

/// Takes the price of an attack and grants the loot. The client does the same even if the server refuses its report, so
/// call this also if the player has just been expelled from the league. Leaves out the league coins, because the client
/// reports them itself.
void PayForAttack(Call& call, const Alliance_boss_level_event& event) {
    Pay(call, kDiamond, event.use_diamond());
    for (const char* column : {"output3", "output4"}) {
        Items loot = call.tables.Find("BossLevelDataTable", event.attack_level()).Goods(column);
        std::erase_if(loot, [](const Item& item) { return item.id == kLeagueCoins; });
        GrantWithoutBall(call, loot);
    }
    // An attack that began yesterday does not use up today's free attack.
    auto& attacker = call.Saved<ServerSave::LeagueMembership>();
    if (StartOfDay(attacker.attack_begun_at()) == StartOfDay(call.Now())) attacker.set_attacks(attacker.attacks() + 1);
}

BossReply Result(Call& call, SharedLeague& league, Boss_level_data& boss, const Alliance_boss_level_event& event) {
    // Others may have beaten the boss during the fight. Then the damage is dropped, but ActOnBoss
    // has already settled price and loot.
    if (boss.is_dead()) return Refusal(GAME_COMMON_STATUS_BOSS_DEAD);

    Hurt(call.world, league, boss, call.player.Id(), event.attack_value(), call.Now());
    BossReply reply;
    *reply.mutable_boss_data() = boss;
    return reply;
}

/// Adds today's number of attacks to the reply, so that the client can tell whether its last attack was counted.
void TellAttacks(Call& call, BossReply& reply) {
    // The end of the current day, when the count of attacks starts again.
    reply.set_refresh_time(static_cast<std::uint32_t>(StartOfDay(call.Now()) + kDay));
    reply.set_attack_count(call.Saved<ServerSave::LeagueMembership>().attacks());
}

BossReply ActOnBoss(Call& call, const Alliance_boss_level_event& event) {
    SharedLeague* league = Own(call);
    // Has to come before the test for a league and before TellAttacks, which reports the count
    // that this may raise.
    if (event.type() == ACT_BOSS_LEVEL_TYPE_ATTACK_RESULT) PayForAttack(call, event);
    if (!league) {
        BossReply refusal = Refusal(GAME_COMMON_STATUS_NOT_IN_ALLIANCE);
        TellAttacks(call, refusal);
        return refusal;
    }
    // Bosses also adds the newly allowed bosses, so the data sent below includes them even if the
    // requested level matches none.
    Boss_level_data* boss =
        FindIf(Bosses(call.world, *league), [&](const auto& each) { return each.level() == event.attack_level(); });

    BossReply reply;
    if (event.type() == ACT_BOSS_LEVEL_TYPE_GET_DATA) {
        *reply.mutable_data() = league->data().level_data();
        // This time, inside the data, is the end of the week, when the bosses return. The one that
        // TellAttacks sets on the reply itself is the end of the day.
        reply.mutable_data()->set_refresh_time(call.world.Saved<ServerSave::LeagueClock>().week_end());
        TellAttacks(call, reply);
        return reply;
    }
    if (!boss) return Refusal(GAME_COMMON_STATUS_BOSS_LEVEL_ERROR);
    if (event.type() == ACT_BOSS_LEVEL_TYPE_ATTACK) return Attack(call, *league, *boss, event);
    if (event.type() == ACT_BOSS_LEVEL_TYPE_ATTACK_RESULT) return Result(call, *league, *boss, event);
    *reply.mutable_attack_list() = boss->attack_list();
    return reply;
}

// The mark is kept for each member, so one player's confirmation does not hide the news from the
// others.
Alliance_extend_response LevelUpShown(Call& call) {
    if (SharedLeague* league = Own(call)) MemberOf(*league, call.player.Id())->set_display_level_up(false);
    return {};
}

Alliance_rank_response RankByDamage(Call& call) {
    CatchUpAll(call.world);
    Alliance_rank_response reply = Ranking(call.world, TotalHurt);
    reply.set_settlement_time(call.world.Saved<ServerSave::LeagueClock>().week_end());
    return reply;
}

/// True if the last boss that the league's level allows, whose defeat raises the level, falls only if people help. A
/// free attack a day is enough for a typical player. Leagues without people rise slowly to `kHighestOfBots`. If nobody
/// can donate before the next level, the bots bring it about.
bool LeavesRestToPeople(World& world, const SharedLeague& league) {
    constexpr unsigned kHighestOfBots = 5;
    const unsigned level = league.base().level();
    // Without this, a league that cannot donate would wait for people although a higher level
    // exists.
    if (!CanDonate(world, league) && world.tables.Find("LeagueLevelDataTable", level + 1)) return false;
    // A league without people gets true only from level 5 on; at level 3 its bots may finish all
    // bosses.
    return HasPeople(league) || level >= kHighestOfBots;
}

/// Forgets the attacks of earlier days, which older versions kept until the player looked at the bosses.
void ForgetOldAttacks(Call& call) {
    auto& attacker = call.Saved<ServerSave::LeagueMembership>();
    if (attacker.attacks_end() != 0 && !IsWaiting(call, attacker.attacks_end(), kDay)) attacker.clear_attacks();
    // Cleared in either case, so that later starts leave the newer count alone.
    attacker.clear_attacks_end();
}

void SetLife(Call& call, Words& words) {
    SharedLeague* league = Own(call);
    Boss_level_data* boss = league ? Target(call.world, *league) : nullptr;
    if (!boss) throw std::runtime_error("the player has no boss to fight");
    // At least 1, because only Hurt declares a boss dead. One with no life but no mark of death
    // would stay the target, and no blow could finish it.
    boss->set_cur_hd(std::max<std::int64_t>(words.Number(), 1));
}

}  // namespace

bool HasFreeAttack(Call& call, SharedLeague& league) {
    return call.Saved<ServerSave::LeagueMembership>().attacks() == 0 && Target(call.world, league);
}

bool IsUnderAttack(World& world, const SharedLeague& league) {
    return std::ranges::any_of(league.data().member_data().list(), [&](const auto& member) {
        // Bots are passed over before the lookup, whose result is used without a test for null.
        if (IsBot(member.user_id())) return false;
        Call call{world, *world.Find(member.user_id())};
        return MayStillFight(call, call.Saved<ServerSave::LeagueMembership>().attack_begun_at());
    });
}

// Brings the bots' damage up to what is due by now. Their earlier damage is subtracted, so
// frequent calls do not add up to more than one late call would.
void LetBotsFight(World& world, SharedLeague& league, std::int64_t weekEnd, std::int64_t now) {
    constexpr std::int64_t kActiveDays = 5;
    double life = 0, lifeLeft = 0, done = 0;
    for (const Boss_level_data& boss : Bosses(world, league)) {
        life += static_cast<double>(boss.total_hd());
        lifeLeft += static_cast<double>(boss.cur_hd());
        for (const Attack_boss_data& attack : boss.attack_list())
            done += IsBot(attack.user_id()) ? static_cast<double>(attack.attack_value()) : 0;
    }
    // The share left to people shrinks as the league grows: a quarter of all life at level 1, a
    // tenth at level 4.
    const double part = LeavesRestToPeople(world, league) ? life - life / (2 + 2 * league.base().level()) : life;
    const std::int64_t begin = std::max(weekEnd - kWeek, league.level_reached_at());
    // If 750 is the bots' part, 0.4 of it is due and 250 is done, then 50 is left for this call.
    // It never exceeds the life that remains, since people strike too.
    double left = std::min(part * DoneByBots(league, begin, kActiveDays * kDay, now) - done, lifeLeft);
    // The target is looked up anew for each blow, because the last one may have killed the boss or
    // raised the level. Bosses added that way do not enlarge the amount computed above.
    while (Boss_level_data* boss = Target(world, league)) {
        const std::uint64_t damage = std::min(boss->total_hd() * world.Random(1, 8) / 100, boss->cur_hd());
        left -= static_cast<double>(damage);
        // A blow too big for the rest is not struck: with 50 left, one of 60 ends the loop and
        // waits for a later call.
        if (left < 0) return;
        Hurt(world, league, *boss, ActiveBot(world, league), damage, now);
    }
}

void EndBossWeek(World& world) {
    // The ranking is complete before the loop clears any damage, so the places stay fixed while
    // prizes go out.
    const Alliance_rank_response ranking = Ranking(world, TotalHurt);
    int place = 0;
    for (const Alliance_rank_item& item : ranking.data()) {
        SharedLeague& league = *FindLeague(world, item.alliance_id());
        const Items prize = PrizeOf(world.tables.Rows("LeagueRankDataTable"), ++place).Goods("reward1");
        for (const auto& member : league.data().member_data().list()) {
            // All members get the prize of their league's place, whether or not they attacked.
            MailPrize(world, member.user_id(), "联盟伤害排行奖励", "Alliance damage ranking reward", place, prize);
        }
        // Drops the bosses together with the total damage. The next call of Bosses creates them
        // again with full life.
        league.mutable_data()->clear_level_data();
    }
}

void RegisterBosses(Registry& on) {
    // With the count back at zero, HasFreeAttack can be true again.
    on.NewDay([](Call& call) { call.Saved<ServerSave::LeagueMembership>().clear_attacks(); });
    on.EachStart(ForgetOldAttacks);
    on.Command(CmdProto::AllianceCmdActLevelBoss, ActOnBoss);
    on.Command(CmdProto::AllianceCmdExtendEvent, LevelUpShown);
    on.Command(CmdProto::RankSerCmdAllianceRank, RankByDamage);
    on.Control("boss-life POINTS", "sets what is left of the boss that the player's league fights", SetLife);
}

}  // namespace Server::League
