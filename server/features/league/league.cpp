/*
 * CatchUpAll drives the leagues' time: it compares the saved hour, day and week with the present,
 * settles what is over and then lets the bots act in the current day and week. It works once per
 * clock hour and otherwise returns at once, so requests can call it freely, and Own does so before
 * it hands out a league. The other functions serve the league's features in common: they choose
 * bots, measure their progress, describe and rank leagues, and mail prizes.
 */
#include "server/features/league/league.h"

#include "server/features/league/league.pb.h"
#include "server/world/leagues.pb.h"

namespace Server::League {
namespace {

/// Sets the time when each bot was last online, as if the bot played once a day at its own hour.
void LetBotsComeBy(World& world) {
    const std::int64_t now = world.Now();
    for (Player* bot : world.Bots()) {
        // Bot 5 comes at 5 * 7 % 24 = 11 o'clock. As 7 and 24 share no factor, 24 successive ids
        // get 24 different hours. If the hour is still ahead today, yesterday's visit is the last
        // one.
        const std::int64_t today = StartOfDay(now) + bot->Id() * 7 % 24 * kHour,
                           last = today > now ? today - kDay : today;
        const auto seen = static_cast<std::int64_t>(bot->View().essential_data().offline_time());
        // A later visit that is already saved stays. Because this runs with each catch-up, a
        // leader who is a bot does not count as long gone in TakeOver.
        if (seen < last || seen > now) bot->Essential().set_offline_time(last);
    }
}

/// Corrects times that lie in the future, because they were saved while the computer's date was wrong. New members
/// would otherwise have to wait until then before they can take part in tasks.
void CorrectTimes(SharedLeague& league, std::int64_t now) {
    // The founding time matters to the bots too: DoneByBots counts from it, and a founding in the
    // future would leave them with nothing done.
    GameProto::Alliance_base_data& base = *league.mutable_base();
    base.set_register_time(std::min(base.register_time(), now));
    for (auto& member : *league.mutable_data()->mutable_member_data()->mutable_list())
        member.set_join_time(std::min(member.join_time(), now));
    league.set_level_reached_at(std::min(league.level_reached_at(), now));
}

// The user must exist in the world. The donations and the time of joining belong to the
// membership, so Describe adds them for members, while applicants go without.
GameProto::Alliance_user_data UserData(World& world, unsigned userId) {
    const GameProto::Login_data& home = world.Find(userId)->View();
    GameProto::Alliance_user_data user;
    user.set_user_id(userId);
    *user.mutable_player() = home.player_data();
    *user.mutable_essential() = home.essential_data();
    return user;
}

/// Mails the prizes of a past day before the client asks for its mails, a second after midnight.
void EndPastDay(Call& call) {
    // A day of 0 means that the clock has never run, so there is no past day to settle.
    if (call.world.Saved<ServerSave::LeagueClock>().day() != 0) CatchUpAll(call.world);
}

void Register(Registry& on) {
    on.NewDay(EndPastDay);
    RegisterMembers(on);
    RegisterGoods(on);
    RegisterBosses(on);
    RegisterTasks(on);
}
// Constructing this object during static initialization passes Register on, so nothing here has to
// call it.
const Feature feature("league", Register);

}  // namespace

void CatchUpAll(World& world) {
    auto& clock = world.Saved<ServerSave::LeagueClock>();
    const std::int64_t now = world.Now(), hour = now / kHour;
    // This tests for a different hour and not for a later one, so that a clock that was set back
    // is also put right. The hours passed then count as 0.
    if (clock.hour() == hour) return;
    // in a new world, the bots have already donated for some days
    constexpr std::int64_t kFirstHours = 4 * 24, kMostHours = 30 * 24;
    // From hour 100 to hour 103, the bots save for 3 hours. After 800 hours they save for 720, the
    // most that counts.
    const std::int64_t hours =
        clock.hour() == 0 ? kFirstHours : std::clamp<std::int64_t>(hour - clock.hour(), 0, kMostHours);
    // The hour is stored before the work begins, so a further call in the same hour returns at
    // once, even from one of the steps below.
    clock.set_hour(hour);
    LetBotsComeBy(world);
    const std::vector<SharedLeague*> leagues = Leagues(world);
    // Before a past day or week is settled, the bots do the rest of their part in it.
    if (clock.day() != StartOfDay(now)) {
        for (SharedLeague* league : leagues) LetBotsDoTasks(world, *league, clock.day(), clock.day() + kDay);
        EndTaskDay(world);
    }
    // The day changes only now, because the bots' last tasks above need the old day, and those in
    // the loop below need the new one.
    clock.set_day(StartOfDay(now));
    if (clock.week_end() <= now) {
        // The week's end also serves as the present time, so the bots' work counts up to the end
        // and not beyond it.
        for (SharedLeague* league : leagues) LetBotsFight(world, *league, clock.week_end(), clock.week_end());
        EndBossWeek(world);
    }
    clock.set_week_end(PeriodOf(world, "week").end);  // corrects a later end, saved while the computer's date was wrong
    for (SharedLeague* league : leagues) {
        CorrectTimes(*league, now);
        LetBotsDonate(world, *league, hours);
        // What the bots leave out here is not lost: a later call does what is left of their part
        // as of its own time.
        if (!IsUnderAttack(world, *league)) LetBotsFight(world, *league, clock.week_end(), now);
        LetBotsDoTasks(world, *league, clock.day(), now);
    }
}

std::vector<unsigned> BotsOf(const SharedLeague& league) {
    std::vector<unsigned> bots;
    for (const auto& member : league.data().member_data().list()) {
        if (IsBot(member.user_id())) bots.push_back(member.user_id());
    }
    return bots;
}

// A league without members has no people either, as 0 is not less than 0.
bool HasPeople(const SharedLeague& league) {
    return std::ssize(BotsOf(league)) < league.data().member_data().list_size();
}

// The smaller of two draws favours the bots that come first in the member list: of four bots, they
// are chosen with chances of 7, 5, 3 and 1 in 16. The league must have a bot, or `at` throws.
unsigned ActiveBot(World& world, const SharedLeague& league) {
    const std::vector<unsigned> bots = BotsOf(league);
    const int last = static_cast<int>(bots.size()) - 1;
    return bots.at(std::min(world.Random(0, last), world.Random(0, last)));
}

double DoneByBots(const SharedLeague& league, std::int64_t begin, std::int64_t duration, std::int64_t now) {
    constexpr double kEnough = 4;  // fewer bots do less
    // A league founded during the goal starts late and doesn't catch up: if it is founded 3 days
    // into a week, its bots reach 4/7 at most.
    const std::int64_t passed = now - std::max(begin, league.base().register_time());
    // Two bots at half time have done 0.5 * 0.5 = 0.25.
    const double done = static_cast<double>(std::clamp<std::int64_t>(passed, 0, duration)) / duration *
                        std::min(std::size(BotsOf(league)) / kEnough, 1.0);
    if (HasPeople(league)) return done;
    // The mood depends only on the day of the start and on the league, so repeated calls for one
    // goal agree. The percentage lies between 60 and 109: day 100 and league 2 give a mood of 3822
    // % 100 = 22 and thus 71 percent.
    const std::int64_t mood = (begin / kDay * 37 + league.base().alliance_id() * 61) % 100;
    const std::int64_t percent = 60 + mood / 2;
    return done * static_cast<double>(percent) / 100;
}

SharedLeague* Own(Call& call) {
    if (call.player.Profile().alliance_id() == 0) return nullptr;
    CatchUpAll(call.world);
    return LeagueOf(call.world, call.player);
}

// The row belongs to the league's present level, so fetch it again after the league has risen.
Row LimitsOf(World& world, const SharedLeague& league) {
    return world.tables.Find("LeagueLevelDataTable", league.base().level());
}

// The result includes the applications, which not every member may see. DescribeTo removes them
// where needed.
GameProto::Alliance_response_data Describe(World& world, const SharedLeague& league) {
    GameProto::Alliance_response_data data;
    *data.mutable_base_data() = league.base();
    *data.mutable_black_tech() = league.data().black_tech();
    *data.mutable_vice_leader_list() = league.data().member_data().vice_leader_list();
    for (const auto& member : league.data().member_data().list()) {
        GameProto::Alliance_user_data& user = *data.add_user_list() = UserData(world, member.user_id());
        *user.mutable_donate_list() = member.donate_list();
        user.set_join_time(member.join_time());
    }
    for (const auto& apply : league.data().apply_data().list())
        *data.add_apply_list() = UserData(world, apply.apply_user_id());
    return data;
}

GameProto::Alliance_rank_response Ranking(World& world, std::uint64_t (*scoreOf)(const SharedLeague&)) {
    GameProto::Alliance_rank_response reply;
    for (const SharedLeague* league : Leagues(world)) {
        if (scoreOf(*league) == 0) continue;
        GameProto::Alliance_rank_item& item = *reply.add_data();
        item.set_alliance_id(league->base().alliance_id());
        item.set_alliance_name(league->base().alliance_name());
        item.set_alliance_icon(league->base().alliance_icon());
        item.set_score(scoreOf(*league));
    }
    // Of two leagues with equal scores, the one with the higher id comes first, so the order is
    // the same each time.
    std::sort(reply.mutable_data()->begin(), reply.mutable_data()->end(), [](const auto& a, const auto& b) {
        return std::pair(a.score(), a.alliance_id()) > std::pair(b.score(), b.alliance_id());
    });
    return reply;
}

// Both ends of a range belong to it: 4 and 10 both match a range of 4 to 10. The first match wins,
// rows without exactly two numbers are passed over, and without a match the row is empty.
Row PrizeOf(const std::vector<Row>& rows, int place) {
    for (const Row& row : rows) {
        const std::vector<int> range = row.Numbers("range");
        if (range.size() == 2 && range[0] <= place && place <= range[1]) return row;
    }
    return Row();
}

void MailPrize(World& world, unsigned userId, const std::string& titleCn, const std::string& titleEn, int place,
               const Items& gifts) {
    Player* player = world.Find(userId);
    if (!player || player->IsBot() || gifts.empty()) return;
    // The prize goes out in a call of its own for the recipient, who need not be the player whose
    // request is running.
    Call call{world, *player};
    const std::string number = std::to_string(place);
    SendMail(call, {titleCn, titleEn, "恭喜获得第" + number + "名！", "Well done: rank " + number + "!", gifts});
}

}  // namespace Server::League
