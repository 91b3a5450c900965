// Tests the opponents that the server chooses for raids.

#include <set>

#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "engine/base/files.h"
#include "engine/base/format.h"
#include "features/battle/logic_battle.h"
#include "server/features/plunder/plunder.h"
#include "server/world/leagues.h"
#include "server/world/leagues.pb.h"
#include "small_world.h"

namespace {

using Team = std::vector<int>;

// Fixture for raids on the server's rivals. Raid asks the server for an opponent, Fight plays the
// battle locally and sends nothing, and Win reports a victory. The two are independent: a won
// Fight counts for the server only after Win, and Win needs no Fight before it.
class Rivals : public SmallWorld {
protected:
    Rivals() {
        // LogicBattle gets no world, so the tables for it come through TableDataMgr, straight from
        // the source tree.
        TableDataMgr::Event_LoadTable.Set(
            [](const std::string& name) { return ReadFile(SOURCE_DIR "/content/tables/" + name + ".json"); });
    }

    // Replaces the line-up, keeping the order of the ids. Only the attack army is cleared;
    // whatever else AddNewMonster did for an earlier team stays.
    void SendOut(const Team& team) {
        Me().Army().clear_attack_army();
        Server::Call call{*world, Me()};
        for (const int id : team)
            *Me().Army().add_attack_army() = Server::AddNewMonster(call, static_cast<unsigned>(id));
    }

    /// Returns how many creatures of the team survive the fight; 0 if the team loses.
    static int Fight(const Team& team, const GameProto::Plunder_response& rival) {
        LogicBattle battle;
        for (const int id : team) battle.AddSpirit(true, id);
        // Only the monster ids enter the battle, so other fields of the rival's creatures have no
        // effect on the result.
        for (const auto& spirit : rival.defense_army())
            battle.AddSpirit(false, static_cast<int>(spirit.identity().monster_id()));
        battle.Begin();
        battle.Finish();
        // Both lists must be read before Clear. If neither side has anyone left, the result is 0
        // too, so callers can take "more than 0" as a win.
        const bool isWon = battle.logic.activeDefenderList.empty();
        const std::size_t left = battle.logic.activeAttackerList.size();
        battle.Clear();
        return isWon ? static_cast<int>(left) : 0;
    }

    /// Reports a win, and returns the player's new number of trophies.
    int Win(unsigned rival, unsigned stars = 3) {
        GameProto::Report_plunder_result_event event;
        event.set_user_id(rival);
        event.set_star(stars);
        GameProto::Report_plunder_result_response reply;
        reply.ParseFromString(Send(CmdProto::PlunderCmdReportPlunderResult, event));
        return reply.trophy();
    }

    /// Returns the ids of the objects around the rival's house; 0 for an empty cell.
    static Team GardenOf(const GameProto::Plunder_response& rival) {
        constexpr int kWay = 4;
        // Integer division makes every id from 30100 to 30199 a house. The grid must contain one,
        // because the search result is used directly.
        const auto isHouse = [](const auto& cell) { return cell.entity().id() / 100 == 301; };
        const auto house = std::ranges::find_if(rival.grid(), isHouse)->coord();
        Team garden;
        for (const auto& cell : rival.grid()) {
            // The casts come before the subtraction to keep it signed: x = 3 beside a house at 5
            // gives -2, where an unsigned difference would wrap to a huge number.
            const int x = static_cast<int>(cell.coord().x()) - static_cast<int>(house.x());
            const int y = static_cast<int>(cell.coord().y()) - static_cast<int>(house.y());
            // Keeps a square of up to 9 by 9 cells. Positions are not stored, so two gardens
            // compare equal only if the same ids come in the same grid order.
            if (std::abs(x) <= kWay && std::abs(y) <= kWay) garden.push_back(static_cast<int>(cell.entity().id()));
        }
        return garden;
    }
};

/// Most of these teams are the best ones that the simulated player of scripts/pace had at the given level.
TEST_F(Rivals, AreBeatenByTypicalAndWeakTeamsButNotWithoutLosses) {
    const Team weak{50102, 50202, 55002, 50402, 50102};
    const std::pair<unsigned, Team> players[] = {{10, weak},
                                                 {20, weak},
                                                 {10, {50502, 50203, 50203, 50103, 50103}},
                                                 {15, {50204, 50204, 50104, 50104, 50502}},
                                                 {20, {50503, 50503, 50503, 55004, 50304}},
                                                 {29, {50205, 50205, 50503, 50503, 50503}}};
    constexpr int kFights = 40;
    for (const int day : {0, 30, 365}) {
        // The days must ascend and the restart must come before the raids, since the bots of this
        // one world grow only when the server starts.
        RestartOnDay(day);
        for (const auto& [level, team] : players) {
            // Level 20 is tried with 0 and 600 trophies, level 29 with 0 and 1140; at level 10
            // both values are 0. The subtraction is unsigned, so a level below 10 would wrap.
            for (const unsigned trophies : {0u, 60 * (level - 10)}) {
                SCOPED_TRACE(Format("day {0}, level {1}, {2} trophies, a {3} first", day, level, trophies, team[0]));
                SendOut(team);
                Me().Essential().set_level(level);
                Me().Essential().set_trophy(trophies);
                int wins = 0, fallen = 0;
                for (int fight = 0; fight < kFights; ++fight) {
                    // No win is reported, so the player's level and trophies stay the same for all
                    // 40 fights.
                    const int left = Fight(team, Raid(GameProto::PLUNDER_OPERATE_MATCH));
                    wins += left > 0 ? 1 : 0;
                    // A lost fight counts the whole team as fallen, because Fight returns 0 then.
                    fallen += static_cast<int>(team.size()) - left;
                }
                EXPECT_GE(wins, kFights * 6 / 10);
                // At least 20 creatures must fall in 40 fights on day 0, and 13 on later days.
                // This catches rivals that are too easy, which the limit on wins alone would let
                // pass.
                EXPECT_GE(fallen, day == 0 ? kFights / 2 : kFights / 3);
            }
        }
    }
}

TEST_F(Rivals, TheGuidesOpponentIsBeatenByTheFirstThreeCreatures) {
    std::set<int> numbers;
    for (const Team& team : {Team{50102, 50202, 55002, 50402, 50102}, Team{50502, 50203, 50203, 50103, 50103}}) {
        SendOut(team);
        const auto rival = Raid(GameProto::PLUNDER_OPERATE_REVENGE, Server::kGuideOpponent);
        // The rival was chosen for all five creatures, but the first three alone must beat it.
        EXPECT_GT(Fight({team.begin(), team.begin() + 3}, rival), 0);
        numbers.insert(rival.defense_army_size());
        Win(Server::kGuideOpponent);
        const auto& fights = Me().View().game_data().attack_data().history_info();
        // The newest fight is the last entry, so this has to follow Win. The record must show as
        // many defenders as the player met.
        EXPECT_EQ(fights.rbegin()->army_data().defense_army_size(), rival.defense_army_size());
    }
    EXPECT_EQ(numbers.size(), 2u) << "a stronger team meets more opponents";
}

TEST_F(Rivals, AreChosenForTheCreaturesThatAreLeftOfTheLineUp) {
    const Team whole{50502, 50203, 50203, 50103, 50103}, left{50103, 50103};
    const auto countDefenders = [&] {
        return Raid(GameProto::PLUNDER_OPERATE_REVENGE, Server::kGuideOpponent).defense_army_size();
    };
    SendOut(left);
    const int fair = countDefenders();
    SendOut(whole);
    EXPECT_GT(countDefenders(), fair);
    // The index rises with each sale, so this relies on the line-up keeping its entries after
    // RemoveMonster. One 50502 and two 50203 go, and the two 50103 that remain equal `left`. The
    // only_id tells apart creatures of the same kind.
    for (int sold = 0; sold < 3; ++sold)
        Server::RemoveMonster(Me(), Me().Army().attack_army(sold).identity().only_id());
    EXPECT_EQ(countDefenders(), fair);
}

TEST_F(Rivals, SometimesBeatAStrongDefenceButNotMoreOftenInAnOldWorld) {
    constexpr int kRaids = 60;
    const std::pair<unsigned, int> players[] = {{10, 820}, {20, 1400}, {30, 2500}, {60, 6500}};  // level and power
    for (const int day : {0, 30, 100, 365}) {
        RestartOnDay(day);
        for (const auto& [level, power] : players) {
            SCOPED_TRACE(Format("day {0}, level {1}", day, level));
            Me().Essential().set_level(level);
            Me().Essential().set_trophy(60 * (level - 10));
            Me().Army().set_defend_power(static_cast<unsigned>(power));
            int held = 0;
            for (int raid = 0; raid < kRaids; ++raid) {
                Server::Call call{*world, Me()};
                Server::Words one("1");
                // Read before the raid changes it, and as a signed number because the change can
                // be negative.
                const int before = static_cast<int>(Me().Essential().trophy());
                world->Features().controls.at("raided").obey(call, one);
                const auto& record = *Me().View().plunder_data().history_list().history_info().rbegin();
                held += record.win_flag() ? 1 : 0;
                // The record must hold the change that really took place. This matters near 0
                // trophies, where level 10 starts and little can be taken away.
                EXPECT_EQ(before + record.trophy_change(), static_cast<int>(Me().Essential().trophy()));
                EXPECT_EQ(record.trophy_change() > 0, record.win_flag());
            }
            // The player must hold 31 to 59 of the 60 raids, with the same limits on each day, so
            // an older world may not become harder.
            EXPECT_GT(held, kRaids / 2);
            EXPECT_LT(held, kRaids);
        }
    }
}

TEST_F(Rivals, RaidThePlayerWhoHasBeatenThem) {
    std::set<unsigned> beaten, raiders;
    for (int win = 0; win < 3; ++win) {
        const unsigned rival = Raid(GameProto::PLUNDER_OPERATE_MATCH).dest_user_id();
        Win(rival);
        beaten.insert(rival);
    }
    for (int raid = 0; raid < 60; ++raid) {
        Server::Call call{*world, Me()};
        Server::Words one("1");
        world->Features().controls.at("raided").obey(call, one);
        raiders.insert(Me().View().plunder_data().history_list().history_info().rbegin()->enemy_id());
    }
    // Raiders are partly a matter of chance, so one of the beaten rivals among 60 raids is enough.
    EXPECT_TRUE(std::ranges::any_of(beaten, [&](unsigned rival) { return raiders.contains(rival); }))
        << "if only others came, the raiders would be stronger";
}

TEST_F(Rivals, AreNotOfThePlayersOwnLeague) {
    for (ServerSave::SharedLeague* league : Server::Leagues(*world)) {
        Server::JoinLeague(*world, Me(), *league);
        // Puts the player at the leader's level, so that a difference in level is no reason for
        // league members to be absent from the searches.
        Me().Essential().set_level(world->Find(league->base().leader_id())->Level());
        for (int search = 0; search < 20; ++search) {
            const unsigned rival = Raid(GameProto::PLUNDER_OPERATE_MATCH).dest_user_id();
            EXPECT_NE(Server::LeagueOf(*world, *world->Find(rival)), league) << rival;
        }
    }
}

TEST_F(Rivals, ReturnOnlyAfterThreeOthersAreBeaten) {
    ServerSave::SharedLeague& own = Server::FoundLeague(*world, Me(), "Neighbours");
    const std::vector<Server::Player*> bots = world->Bots();
    // Leaves all, five, one and no bots outside the league. Five are enough even with three held
    // back; with one or none, the server must look further and still name a rival.
    for (const std::size_t members : {std::size_t{0}, bots.size() - 5, bots.size() - 1, bots.size()}) {
        SCOPED_TRACE(Format("{0} bots are in the player's league", members));
        for (std::size_t i = 0; i < members; ++i) Server::JoinLeague(*world, *bots[i], own);
        std::vector<unsigned> beaten;
        for (int raid = 0; raid < 20; ++raid) {
            const unsigned rival = Raid(GameProto::PLUNDER_OPERATE_MATCH).dest_user_id();
            ASSERT_NE(rival, 0u);
            EXPECT_EQ(std::ranges::count(beaten, rival), 0);
            Win(rival);
            beaten.push_back(rival);
            // Keeps the last three. After wins over A, B, C and D, A is dropped and may be the
            // fifth rival, while B, C and D may not.
            if (beaten.size() > 3) beaten.erase(beaten.begin());
        }
    }
}

TEST_F(Rivals, EarnABonusForAtMostTenWinsInARow) {
    constexpr int kMostForAWin = 48, kMostBonus = 20;
    for (int win = 0; win < 15; ++win) {
        // Starting from 0 makes the total that Win returns equal to the gain from this one win.
        Me().Essential().set_trophy(0);
        const auto rival = Raid(GameProto::PLUNDER_OPERATE_MATCH);
        // The streak counts earlier wins: 0 at the first search, 10 at the eleventh, and 10 from
        // then on.
        EXPECT_EQ(rival.winning_streak(), std::min(win, 10));
        GameProto::Plunder_event question;
        question.set_operate(GameProto::PLUNDER_OPERATE_GET_CHECK);
        question.set_enemy_id(rival.dest_user_id());
        question.mutable_check_data()->set_enemy_trophy(rival.rank_data().trophy());
        GameProto::Plunder_response stake;
        // The stake must be asked for before Win, which changes the streak and the trophies it
        // depends on.
        stake.ParseFromString(Send(CmdProto::PlunderCmdEvent, question));
        const unsigned stars = 1 + win % 3;
        const int trophies = Win(rival.dest_user_id(), stars), promised = stake.star_data(1).my_trophy();
        EXPECT_LE(trophies, kMostForAWin + kMostBonus);
        EXPECT_GE(trophies, promised) << "the number shown before";
        // Entry 1 of the stake is the promise for one star, so it must match exactly; two or three
        // stars may earn more.
        if (stars == 1) EXPECT_EQ(trophies, promised);
    }
}

TEST_F(Rivals, HaveDifferentGardens) {
    // Visits every level from 10 to 15, then every fifth one up to 60.
    for (unsigned level = 10; level <= 60; level += level < 15 ? 1 : 5) {
        Me().Essential().set_level(level);
        std::map<unsigned, Team> gardens;
        for (int search = 0; search < 20; ++search) {
            const auto rival = Raid(GameProto::PLUNDER_OPERATE_MATCH);
            // A rival that is found again overwrites its entry, so the map counts rivals, not
            // searches.
            gardens[rival.dest_user_id()] = GardenOf(rival);
        }
        std::set<Team> different;
        for (const auto& [id, garden] : gardens) different.insert(garden);
        EXPECT_GE(gardens.size(), 4u);
        // Two rivals with equal gardens would share one entry in the set and make it smaller than
        // the map.
        EXPECT_EQ(different.size(), gardens.size()) << level;
    }
}

}  // namespace
