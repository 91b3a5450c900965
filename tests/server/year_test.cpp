// Simulates people who play among the server's bots: their places in the rankings, and what their alliance leaves them
// to do. They send the same requests as the client; only their progress in the garden comes from a table. scripts/year
// prints what they see in a year.

#include <iomanip>
#include <iostream>
#include <list>

#include "server/world/leagues.h"
#include "server/world/leagues.pb.h"
#include "small_world.h"

using namespace GameProto;
using Server::kDay, Server::kHour, Server::Row;

namespace {

/// What a player reaches with an hour a day, half as fast as the simulated player of scripts/pace. The rows after day
/// 32 are estimates. `handbook` and `spirits` are scores of the rankings, `team` is the power of the
/// line-up.
struct Progress {
    int days, level, stars, handbook, spirits, team;
};
constexpr Progress kProgress[] = {
    {0, 5, 30, 200, 800, 500},         {2, 10, 67, 422, 2140, 840},       {4, 15, 99, 662, 3270, 1030},
    {6, 18, 107, 827, 4470, 1310},     {10, 24, 117, 1050, 7000, 1750},   {12, 26, 118, 1100, 7700, 2070},
    {16, 28, 121, 1150, 9250, 2130},   {20, 31, 121, 1167, 10300, 2500},  {32, 36, 123, 1230, 14000, 3280},
    {60, 42, 123, 1500, 22000, 4700},  {90, 47, 125, 1700, 29000, 6000},  {120, 51, 126, 1900, 36000, 7000},
    {180, 56, 126, 2200, 50000, 9000}, {270, 60, 126, 2500, 70000, 12000}};

/// What a person sees at the end of a visit, by these names. "level" to "trophies" are ranks; "1st", "10th" and "own"
/// are numbers of trophies; "won" to "visits" count since the first day.
using View = std::map<std::string, int>;
constexpr const char* kViewed[] = {"day",    "level",  "stars",  "book",    "spirits", "trophies", "1st",
                                   "10th",   "own",    "won",    "donated", "chest1",  "chest2",   "chest3",
                                   "visits", "league", "attack", "life",    "members"};

struct Habits {
    int everyDays = 1;
    bool helps = true;            ///< donates, fights the boss and does tasks
    bool fightsOnlyOnce = false;  ///< raids on the first day only
    bool founds = false;          ///< founds an alliance, instead of joining the first one
    unsigned trophiesNeeded = 0;  ///< condition of the founded alliance
    int wrongYearOn = -1;         ///< on this day, the computer's date is a year ahead
};

struct Person {
    unsigned id;
    Habits habits;
    std::vector<View> seen{{}};

    /// Returns the last view up to this day.
    const View& On(int day) const {
        return *std::prev(std::ranges::find_if(seen, [day](View each) { return each["day"] > day; }));
    }
};

class Year : public SmallWorld {
protected:
    Person& Add(const Habits& habits) {
        const unsigned id = Server::World::kFirstUser + static_cast<unsigned>(people.size());
        if (!world->Find(id)) Server::StartNewGame(*world, world->Add(id), false);
        people.push_back({id, habits});
        return people.back();
    }

    void Live(int days) {
        for (int day = 0; day < days; ++day) {
            std::int64_t begin = kNoon + day * kDay + (day * 5 % 15 - 6) * kHour;  // between 6:00 and 20:00
            for (Person& each : people) {
                const bool isMissed = each.habits.everyDays == 1 && day % 11 == 10;
                if (day % each.habits.everyDays != 0 || isMissed) continue;
                Visit(each, day, begin + (day == each.habits.wrongYearOn ? 365 * kDay : 0));
                begin += 2 * kHour;
            }
        }
    }

    std::list<Person> people;
    /// The server starts again after so many visits, and the bots grow. Real servers start for each visit; this is
    /// faster.
    int visitsPerStart = 7;

private:
    static constexpr const char *kSpirits = "MonsterAttributesDataTable", *kTasks = "LeagueTaskDataTable";

    /// Lets the person play for an hour.
    void Visit(Person& who, int day, std::int64_t begin) {
        now = begin;
        Pass(0);
        if (visits++ % visitsPerStart == 0) Restart();
        me = who.id;
        Grow(day / who.habits.everyDays);
        Login_response greeting;
        Server::Greet(*world, Me(), greeting);
        Ask<Login_data>(CmdProto::GetGameInfo, Login_event());
        if (Me().Profile().alliance_id() == 0) FindLeague(who.habits);

        View view = who.seen.back();
        view["day"] = day + 1;
        ++view["visits"];
        for (const unsigned chest : {1, 2, 3}) view["chest" + std::to_string(chest)] += WasMailed(chest) ? 1 : 0;
        Me().Mail().Clear();
        const int raids = day > 0 && who.habits.fightsOnlyOnce ? 0 : 3;
        for (int raid = 0; raid < raids; ++raid) view["won"] += Raid() ? 1 : 0;
        if (who.habits.helps) {
            view["donated"] += Donate() ? 1 : 0;
            FightBoss();
            DoTasks();
        }
        Pass(begin + kHour - now);
        Look(view);
        who.seen.push_back(view);
    }

    void Pass(std::int64_t seconds) {
        now += seconds;
        ClockControl::SetDate(now * 1000);
    }

    template <class Reply>
    Reply Ask(int cmd, const google::protobuf::Message& event) {
        Reply reply;
        reply.ParseFromString(Send(cmd, event));
        return reply;
    }

    int Value(const char* table, unsigned id, const char* column) {
        return world->tables.Find(table, id).Number(column);
    }

    // --- the garden and the raids

    /// Gives the player what a person has after so many days of play.
    void Grow(int days) {
        const Progress& reached = *std::prev(std::ranges::upper_bound(kProgress, days, {}, &Progress::days));
        Me().Essential().set_level(static_cast<unsigned>(reached.level));
        Me().Essential().set_coin(50'000);
        Me().Essential().set_stone(50'000);
        Me().Essential().set_diamond(1000);
        Me().Camp().set_star(static_cast<unsigned>(reached.stars));
        Me().Game().clear_sign_data();
        int handbook = 0;
        for (const Row& row : world->tables.Rows("MapObjectDataTable")) {
            if (row.Number("chainScore") == 0 || handbook >= reached.handbook) continue;
            handbook += row.Number("chainScore");
            Sign_data& entry = *Me().Game().add_sign_data();
            entry.set_id(row.Id());
            entry.set_is_view(true);
        }
        Server::Call call{*world, Me()};
        Me().Game().clear_monster_list();
        Me().Army().clear_attack_army();
        for (int place = 0; place < 5; ++place)
            *Me().Army().add_attack_army() = Server::AddNewMonster(call, SpiritOf(reached.team / 5));
        for (int power = reached.team; power < reached.spirits; power += reached.team / 10)
            Server::AddNewMonster(call, SpiritOf(reached.team / 10));
        *Me().Army().mutable_defense_army() = Me().Army().attack_army();
        Me().Army().set_attack_power(static_cast<unsigned>(reached.team));
        Me().Army().set_defend_power(static_cast<unsigned>(reached.team));
    }

    unsigned SpiritOf(int power) {
        const auto distance = [&](unsigned id) { return std::abs(Value(kSpirits, id, "fightingValue") - power); };
        return std::ranges::min({50102u, 50103u, 50104u, 50105u, 50107u, 50108u, 50109u, 50110u}, {}, distance);
    }

    /// Returns true if the person wins.
    bool Raid() {
        Pass(180);
        const Plunder_response rival = SmallWorld::Raid(PLUNDER_OPERATE_MATCH);
        int defence = 0;
        for (const Monster_data& each : rival.defense_army())
            defence += Value(kSpirits, each.identity().monster_id(), "fightingValue");
        const int attack = static_cast<int>(Me().Army().attack_power()) * world->Random(85, 115) / 100;
        Report_plunder_result_event result;
        result.set_user_id(rival.dest_user_id());
        result.set_star(attack < defence ? 0 : 2);
        result.set_drop_reward(true);
        Ask<Report_plunder_result_response>(CmdProto::PlunderCmdReportPlunderResult, result);
        return result.star() > 0;
    }

    // --- the alliance

    void FindLeague(const Habits& habits) {
        if (habits.founds) {
            Create_alliance_event event;
            event.mutable_base_data()->set_alliance_name(std::to_string(Me().Id()));
            event.mutable_base_data()->mutable_condition()->set_type(CONDITION_TYPE_TROPHY);
            event.mutable_base_data()->mutable_condition()->set_value(habits.trophiesNeeded);
            Ask<Create_alliance_response>(CmdProto::AllianceCmdCreate, event);
        } else {
            Join_alliance_event event;
            event.set_alliance_id(Server::Leagues(*world).front()->base().alliance_id());
            Ask<Join_alliance_response>(CmdProto::AllianceCmdJoin, event);
        }
        ASSERT_NE(Me().Profile().alliance_id(), 0u);
    }

    Alliance_response_data League() {
        Alliance_data_event event;
        event.set_alliance_id(Me().Profile().alliance_id());
        return Ask<Alliance_data_response>(CmdProto::AllianceCmdGetData, event).data();
    }

    /// Makes a small donation. Returns false if no technology can rise.
    bool Donate() {
        const Alliance_response_data league = League();
        return std::ranges::any_of(league.black_tech().list(), [this](const Black_tech_data& technology) {
            Alliance_donate_event event;
            event.set_black_type(technology.type());
            event.set_count(100 * (technology.level() + 1));
            const auto reply = Ask<Alliance_donate_response>(CmdProto::AllianceCmdDonate, event);
            return reply.status() == GAME_COMMON_STATUS_SUCCESS;
        });
    }

    /// Makes the day's free attack.
    void FightBoss() {
        Alliance_boss_level_event event;
        event.set_type(ACT_BOSS_LEVEL_TYPE_GET_DATA);
        const auto reply = Ask<Alliance_boss_level_response>(CmdProto::AllianceCmdActLevelBoss, event);
        const auto& bosses = reply.data().level_list();
        const auto target = std::ranges::find(bosses, false, &Boss_level_data::is_dead);
        if (target == bosses.end()) return;
        event.set_attack_level(target->level());
        // typical teams do about as much damage in battles by the client's rules
        event.set_attack_value(static_cast<std::uint64_t>(std::pow(Me().Army().attack_power(), 1.5) / 18));
        for (const auto type : {ACT_BOSS_LEVEL_TYPE_ATTACK, ACT_BOSS_LEVEL_TYPE_ATTACK_RESULT}) {
            event.set_type(type);
            Ask<Alliance_boss_level_response>(CmdProto::AllianceCmdActLevelBoss, event);
        }
    }

    Alliance_task_data Task(ACT_TASK_TYPE type, unsigned id = 0, int progress = 0) {
        Alliance_task_event event;
        event.set_type(type);
        event.set_task_id(id);
        event.set_add_process(static_cast<unsigned>(progress));
        return Ask<Alliance_task_response>(CmdProto::AllianceCmdActTask, event).data();
    }

    /// Does the best tasks on offer until the person has earned all personal rewards.
    void DoTasks() {
        for (int points = 0; points < 180;) {
            const Alliance_task_data round = Task(ACT_TASK_TYPE_GET_DATA);
            const auto pointsOf = [&](unsigned task) { return Value(kTasks, task, "obtainPoint"); };
            const unsigned id = std::ranges::max(round.task_list(), {}, pointsOf);
            Task(ACT_TASK_TYPE_ACCEPT_NEW, id);
            Pass(300);
            Task(ACT_TASK_TYPE_UPDATE_PROCESS, id, Value(kTasks, id, "count"));
            Task(ACT_TASK_TYPE_FINISH, id);
            points += pointsOf(id);
        }
    }

    /// True if the alliance's chest of the last visit came by mail, as it does if the person has not opened it.
    bool WasMailed(unsigned chest) {
        const int content = world->tables.Find("LeagueGroupRewardDataTable", chest).Numbers("ItemList").at(2);
        return std::ranges::any_of(Me().Mail().common_list().list(), [content](const Mail_data& mail) {
            return mail.title_en() == "Your unclaimed rewards" &&
                   std::ranges::count(mail.reward_list(), static_cast<unsigned>(content), &Common_item::id) > 0;
        });
    }

    void Look(View& view) {
        for (const auto& [name, type] : {std::pair("level", RANK_TYPE_LEVEL),
                                         {"stars", RANK_TYPE_TASK},
                                         {"book", RANK_TYPE_SIGN},
                                         {"spirits", RANK_TYPE_MONSTER},
                                         {"trophies", RANK_TYPE_PLUNDER}}) {
            Rank_event event;
            event.set_type(type);
            const auto list = Ask<Rank_response>(CmdProto::RankSerCmdRank, event).data().info();
            view[name] = 1 + static_cast<int>(std::ranges::find(list, Me().Id(), &Rank_info::user_id) - list.begin());
            view["1st"] = static_cast<int>(list.at(0).score());
            view["10th"] = static_cast<int>(list.at(9).score());
        }
        view["own"] = static_cast<int>(Me().Essential().trophy());
        const Alliance_response_data league = League();
        view["league"] = static_cast<int>(league.base_data().level());
        view["attack"] = static_cast<int>(league.black_tech().list(0).level());
        view["life"] = static_cast<int>(league.black_tech().list(1).level());
        view["members"] = league.user_list_size();
    }

    std::int64_t now = kNoon;
    int visits = 0;
};

TEST_F(Year, ADailyPlayerClimbsSlowlyAndIsNeeded) {
    const Person& player = Add({});
    Live(100);
    View start = player.On(7), month = player.On(30), end = player.On(100);
    for (const char* ranking : {"level", "stars", "book", "spirits", "trophies"}) {
        EXPECT_GT(month[ranking], 1) << ranking;
        EXPECT_LT(end[ranking], start[ranking]) << ranking;
    }
    EXPECT_GT(end["own"], end["10th"] / 2);
    EXPECT_LT(end["1st"], end["10th"] * 2);
    EXPECT_GE(end["donated"], end["visits"] * 9 / 10);
    EXPECT_GE(end["chest3"], end["visits"] * 9 / 10);
    EXPECT_GE(end["league"], 9);
}

TEST_F(Year, AnAllianceWithoutHelpStaysBehind) {
    const Person& player = Add({.helps = false});
    Live(60);
    EXPECT_LE(player.On(60).at("league"), 3);
}

TEST_F(Year, FoundersFindCompany) {
    const Person &first = Add({.founds = true}), &second = Add({.founds = true, .trophiesNeeded = 600});
    Live(10);
    EXPECT_GE(first.On(10).at("members"), 5);
    EXPECT_GE(second.On(10).at("members"), 5);
}

// --- the tables

struct Case {
    const char* name;
    std::vector<Habits> people;
};
const Case kCases[] = {{"Daily", {{}}},
                       {"Idle", {{.helps = false}}},
                       {"Weekly", {{.everyDays = 7}}},
                       {"DailyAndWeekly", {{}, {.everyDays = 7}}},
                       {"Founder", {{.founds = true}}},
                       {"FounderWithCondition", {{.founds = true, .trophiesNeeded = 600}}},
                       {"FoughtOnce", {{.fightsOnlyOnce = true}}},
                       {"WrongYear", {{.wrongYearOn = 20}}}};
class People : public Year, public testing::WithParamInterface<Case> {};

TEST_P(People, DISABLED_LiveForAYear) {
    visitsPerStart = 1;
    for (const Habits& habits : GetParam().people) Add(habits);
    Live(365);
    for (const Person& each : people) {
        std::cout << "\n" << GetParam().name << "\n";
        for (const char* column : kViewed) std::cout << std::setw(9) << column;
        for (const int day : {1, 7, 14, 30, 60, 90, 120, 180, 270, 365}) {
            std::cout << "\n";
            View view = each.On(day);
            for (const char* column : kViewed) std::cout << std::setw(9) << view[column];
        }
        std::cout << std::endl;
    }
}
INSTANTIATE_TEST_SUITE_P(Year, People, testing::ValuesIn(kCases),
                         [](const auto& each) { return std::string(each.param.name); });

}  // namespace
