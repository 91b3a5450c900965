// Tests what the bots contribute to alliances, and what they leave to people.

#include <functional>
#include <set>

#include "server/features/league/league.h"
#include "server/world/leagues.pb.h"
#include "small_world.h"

using namespace Server;

namespace {

// Starts every test at kWeekStart, so that days and hours counted from there fall into a fresh
// week of the bosses. The alliances that the helpers return are those of the world itself, so a
// test can change one before a step and read the result after it.
class Alliances : public SmallWorld {
protected:
    Alliances() { ClockControl::SetDate(kWeekStart * 1000); }

    // Turns the world's first alliance into one of this level and lets the player join it. The
    // bosses' data is dropped because it belongs to the former level. A later call resets the same
    // alliance again, even if the player is still a member.
    ServerSave::SharedLeague& JoinOneOfLevel(unsigned level) {
        ServerSave::SharedLeague& league = *Leagues(*world).front();
        league.mutable_base()->set_level(level);
        league.mutable_data()->clear_level_data();
        for (auto& technology : *league.mutable_data()->mutable_black_tech()->mutable_list())
            technology.set_level(level);
        JoinLeague(*world, Me(), league);
        return league;
    }
    // Takes seconds, whereas the clock counts in milliseconds. CatchUpAll then works through the
    // time that has passed, so a test can read the alliance right afterwards without sending a
    // command.
    void GoTo(std::int64_t time) {
        ClockControl::SetDate(static_cast<double>(time) * 1000);
        League::CatchUpAll(*world);
    }
    // Strikes the first boss that is still alive and does nothing once all are dead, so callers
    // need not count. By default it reports the result of a fight; another step can be passed, for
    // example to begin a fight only.
    void Attack(const ServerSave::SharedLeague& league, std::uint64_t damage,
                GameProto::ACT_BOSS_LEVEL_DATA_TYPE step = GameProto::ACT_BOSS_LEVEL_TYPE_ATTACK_RESULT) {
        const auto& bosses = league.data().level_data().level_list();
        const auto boss = std::ranges::find_if(bosses, [](const auto& each) { return !each.is_dead(); });
        if (boss == bosses.end()) return;
        GameProto::Alliance_boss_level_event result;
        result.set_type(step);
        result.set_attack_level(boss->level());
        result.set_attack_value(damage);
        Send(CmdProto::AllianceCmdActLevelBoss, result);
    }
    // Returns whether the server has accepted the gift. Gold and stone are granted anew before
    // each attempt, so that a long series of gifts does not end because the purse is empty.
    bool Donate(GameProto::Black_tech_type type, std::uint64_t count) {
        Call call{*world, Me()};
        Grant(call, {{kGold, 100'000}, {kStone, 100'000}});
        GameProto::Alliance_donate_event gift;
        gift.set_black_type(type);
        gift.set_count(count);
        GameProto::Alliance_donate_response reply;
        reply.ParseFromString(Send(CmdProto::AllianceCmdDonate, gift));
        return reply.status() == GameProto::GAME_COMMON_STATUS_SUCCESS;
    }

    static constexpr std::int64_t kWeekStart = StartOfDay(kNoon) + kWeek;  ///< the bosses return at this time
};

/// The damage is that of one attack by a typical player in an alliance of this level.
TEST_F(Alliances, TheLastBossFallsWithinTheWeekOnlyIfAPersonHelps) {
    const std::pair<unsigned, std::uint64_t> players[] = {{1, 1600}, {2, 2200},   {4, 4700},
                                                          {6, 8000}, {7, 10'000}, {8, 15'000}};
    // Each of the twelve cases gets a week of its own: the sum grows before it is used, so the
    // first case begins one week after kWeekStart.
    std::int64_t week = kWeekStart;
    for (const auto& [level, damage] : players) {
        for (const bool helps : {false, true}) {
            SCOPED_TRACE("level " + std::to_string(level) + (helps ? ", with help" : ""));
            GoTo(week += kWeek);
            const ServerSave::SharedLeague& league = JoinOneOfLevel(level);
            for (int day = 0; day < 6; ++day) {
                GoTo(week + day * kDay + 12 * kHour);
                // The attacks stop once the level has risen, because they would then hit the
                // bosses of the next level.
                if (helps && league.base().level() == level) Attack(league, damage);
            }
            GoTo(week + 6 * kDay + 12 * kHour);
            EXPECT_EQ(league.base().level() > level, helps);
            if (helps) continue;
            // The last boss must survive without help, but with less than a third of its health:
            // of 900 points, at most 299 may be left.
            const auto& boss = *league.data().level_data().level_list().rbegin();
            EXPECT_LT(boss.cur_hd(), boss.total_hd() / 3) << "almost";
        }
    }
}

TEST_F(Alliances, BotsDoNotBeatABossThatAPersonIsFighting) {
    const std::int64_t noon = kWeekStart + 12 * kHour;
    ServerSave::SharedLeague& league = JoinOneOfLevel(4);
    GoTo(noon - 20);
    // Begins a fight without damage 20 seconds before noon. The boss then has one point left, so
    // any blow by a bot would kill it: its survival at 20 seconds past noon shows that the bots
    // hold back, and its death later that they do not wait forever.
    Attack(league, 0, GameProto::ACT_BOSS_LEVEL_TYPE_ATTACK);
    auto& bosses = *league.mutable_data()->mutable_level_data()->mutable_level_list();
    GameProto::Boss_level_data& boss = *std::ranges::find(bosses, false, &GameProto::Boss_level_data::is_dead);
    boss.set_cur_hd(1);
    GoTo(noon + 20);
    EXPECT_FALSE(boss.is_dead());
    GoTo(noon + kHour);
    EXPECT_TRUE(boss.is_dead());
}

TEST_F(Alliances, TheLastChestOpensIfAPersonDoesTasksEvenInTheMorning) {
    ServerSave::SharedLeague& league = JoinOneOfLevel(3);
    std::int64_t day = kWeekStart;
    // The day advances here and at the end of the loop. The first pass begins on day 1 at 8:00 and
    // looks at the mails at the start of day 3; the second begins on day 3 at 8:00, so the clock
    // never runs backwards.
    for (const unsigned points : {0u, 100u}) {
        GoTo((day += kDay) + 8 * kHour);
        auto& round = *league.mutable_data()->mutable_task_data();
        auto& record = *round.add_member_data();
        record.set_user_id(Me().Id());
        record.set_total_score(points);
        record.set_individual_stage(4);
        // The record is written past the server, so the total of the round has to be raised by
        // hand as well.
        round.set_total_score(round.total_score() + points);
        std::set<std::uint64_t> scores;
        // The player's record adds at most one value, so more than two different scores mean that
        // at least two bots differ.
        for (const auto& member : round.member_data()) scores.insert(member.total_score());
        EXPECT_GT(scores.size(), 2u) << "the members' scores differ";

        Me().Mail().clear_common_list();
        GoTo(day + 2 * kDay);  // after a day without a visit
        std::set<unsigned> gifts;
        for (const auto& mail : Me().Mail().common_list().list()) {
            for (const auto& gift : mail.reward_list()) gifts.insert(gift.id());
        }
        constexpr unsigned kOfTheLastChest = 10105;
        EXPECT_EQ(gifts.contains(kOfTheLastChest), points > 0);
        day += kDay;
    }
}

TEST_F(Alliances, ACompletedTaskCountsAtMidnightIfItsMemberIsStillThere) {
    constexpr unsigned kFourMerges = 5, kCrystal = 10103;
    constexpr int kInChest = 2, kForOwnPoints = 1;
    // The task needs four merges. Only the first case pays: 2 crystals from the chest and 1 for
    // the member's own points, so 3 in all.
    const struct {
        unsigned merges;
        bool hasLeft, isCounted;
    } cases[] = {{4, false, true}, {3, false, false}, {4, true, false}};
    std::int64_t day = kWeekStart;
    for (const auto& [merges, hasLeft, isCounted] : cases) {
        GoTo((day += kDay) + 12 * kHour);
        ServerSave::SharedLeague& league = JoinOneOfLevel(3);
        auto& record = *league.mutable_data()->mutable_task_data()->add_member_data();
        record.set_user_id(Me().Id());
        record.set_task_id(kFourMerges);
        record.set_process(merges);
        if (hasLeft) LeaveLeague(*world, Me());
        Me().Mail().clear_common_list();
        GoTo(day + kDay);
        // The client's report arrives after midnight and must be refused in each case: the task is
        // paid already, is incomplete, or belongs to an alliance that the player has left.
        GameProto::Alliance_task_event late;
        late.set_type(GameProto::ACT_TASK_TYPE_FINISH);
        late.set_task_id(kFourMerges);
        GameProto::Alliance_task_response reply;
        reply.ParseFromString(Send(CmdProto::AllianceCmdActTask, late));
        EXPECT_NE(reply.status(), GameProto::GAME_COMMON_STATUS_SUCCESS) << "must not be paid twice";
        int crystals = 0;
        for (const auto& mail : Me().Mail().common_list().list()) {
            for (const auto& gift : mail.reward_list())
                crystals += gift.id() == kCrystal ? static_cast<int>(gift.count()) : 0;
        }
        EXPECT_EQ(crystals, isCounted ? kInChest + kForOwnPoints : 0) << merges << (hasLeft ? ", has left" : "");
    }
}

TEST_F(Alliances, NewMembersDoTasksAtOnceButWinPointsInOneAllianceADay) {
    ServerSave::SharedLeague &first = *Leagues(*world)[0], &second = *Leagues(*world)[1];
    const auto tasksOf = [this](ServerSave::SharedLeague& league) {
        JoinLeague(*world, Me(), league);
        GameProto::Alliance_task_event question;
        question.set_type(GameProto::ACT_TASK_TYPE_GET_DATA);
        GameProto::Alliance_task_response reply;
        reply.ParseFromString(Send(CmdProto::AllianceCmdActTask, question));
        return reply;
    };
    const auto isOpen = [&](ServerSave::SharedLeague& league) {
        constexpr std::int64_t kSlowClock = 10;
        // Has to come first, because tasksOf also makes the player a member, whom MemberOf then
        // finds. The tasks must have begun after the founding and the joining, but at least ten
        // seconds ago, so that a client with a slow clock sees them as begun too.
        const std::int64_t begin = tasksOf(league).begin_time();
        return league.base().register_time() < begin && MemberOf(league, Me().Id())->join_time() < begin &&
               begin <= world->Now() - kSlowClock;
    };
    const std::int64_t midnight = kWeekStart + kDay;
    GoTo(midnight - 12 * kHour);
    EXPECT_TRUE(isOpen(FoundLeague(*world, Me(), "Mine")));
    EXPECT_TRUE(isOpen(second));
    EXPECT_TRUE(isOpen(first));
    // Until here the player has changed alliances without points, and each was open. These 20
    // points bind the player to the first one: the second stays closed until midnight, while a
    // return to the first finds it open.
    auto& record = *first.mutable_data()->mutable_task_data()->add_member_data();
    record.set_user_id(Me().Id());
    record.set_total_score(20);
    EXPECT_FALSE(isOpen(second));
    EXPECT_EQ(tasksOf(second).end_time(), midnight);
    EXPECT_TRUE(isOpen(first)) << "the player has returned";
    EXPECT_FALSE(isOpen(second));
    GoTo(midnight + kSlowLine);
    EXPECT_TRUE(isOpen(second));
}

TEST_F(Alliances, ANewMemberCanDonateInEachAllianceOnAnyDay) {
    for (const int days : {0, 5, 60, 365}) {
        GoTo(kWeekStart + days * kDay);
        for (ServerSave::SharedLeague* league : Leagues(*world)) {
            JoinLeague(*world, Me(), *league);
            EXPECT_TRUE(League::CanDonate(*world, *league)) << days << ", " << league->base().alliance_name();
            LeaveLeague(*world, Me());
        }
    }
}

TEST_F(Alliances, MembersWhoHaveDonatedAllTheyCanSoonReachTheNextLevel) {
    ServerSave::SharedLeague& league = JoinOneOfLevel(3);
    GoTo(kWeekStart + kHour);
    for (const auto type : {GameProto::BLACK_TECH_TYPE_ATTACK, GameProto::BLACK_TECH_TYPE_HP}) {
        // The condition does all the work: it gives 500 at a time until the server refuses, so the
        // loop ends only when this technology takes no more.
        while (Donate(type, 500)) {
        }
    }
    LeaveLeague(*world, Me());
    // A new day has begun, so the refusal is not merely a daily limit that midnight lifts. Four
    // days later the rise from level 3 to 4 has made room for gifts.
    GoTo(kWeekStart + kDay);
    EXPECT_FALSE(League::CanDonate(*world, league)) << "what members have donated stays when they leave";
    JoinLeague(*world, Me(), league);
    GoTo(kWeekStart + 5 * kDay);
    EXPECT_EQ(league.base().level(), 4u);
    EXPECT_TRUE(League::CanDonate(*world, league));
}

TEST_F(Alliances, FoundersFindCompanyWhateverTheyAskFor) {
    for (const unsigned trophies : {0u, 600u, 1450u}) {
        SCOPED_TRACE(trophies);
        ServerSave::SharedLeague& league = FoundLeague(*world, Me(), "Mine" + std::to_string(trophies));
        league.mutable_base()->mutable_condition()->set_type(GameProto::CONDITION_TYPE_TROPHY);
        league.mutable_base()->mutable_condition()->set_value(trophies);
        for (int hour = 0; hour < 24; ++hour) {
            ClockControl::Jump(kHour + 1);
            CatchUp(*world, Me());
        }
        // The list includes the founder, so at least three bots must have come within the 24 steps
        // of about an hour.
        EXPECT_GE(league.data().member_data().list_size(), 4);
        for (const unsigned bot : League::BotsOf(league)) EXPECT_GE(world->Find(bot)->Essential().trophy(), trophies);
    }
    for (const auto* league : Leagues(*world)) {
        if (IsOfBots(*league)) EXPECT_GE(league->data().member_data().list_size(), 4);
    }
}

TEST_F(Alliances, EveryWayIntoOneEndsTheApplicationsToAllOthers) {
    const std::vector<ServerSave::SharedLeague*> leagues = Leagues(*world);
    const auto countApplications = [&] {
        return std::ranges::count_if(leagues, [](auto* league) { return !league->data().apply_data().list().empty(); });
    };
    const auto join = [&] {
        // The loop below closes all alliances to direct entry, so this one must be opened again
        // first.
        leagues[0]->mutable_base()->set_need_apply(false);
        GameProto::Join_alliance_event event;
        event.set_alliance_id(leagues[0]->base().alliance_id());
        Send(CmdProto::AllianceCmdJoin, event);
    };
    const auto found = [&] {
        Call call{*world, Me()};
        Grant(call, {{kDiamond, 10'000}});
        GameProto::Create_alliance_event event;
        event.mutable_base_data()->set_alliance_name("Mine");
        Send(CmdProto::AllianceCmdCreate, event);
    };
    const auto waitForApproval = [&] {
        ClockControl::Jump(60);
        CatchUp(*world, Me());
    };
    const auto loadOlderSave = [&] {
        // Joins without the command that would end the applications, so that they are still there
        // at the login, which has to remove them.
        JoinLeague(*world, Me(), *leagues[0]);
        Send(CmdProto::GetGameInfo, GameProto::Login_data());
    };
    for (const auto& enter :
         std::initializer_list<std::function<void()>>{join, found, waitForApproval, loadOlderSave}) {
        for (ServerSave::SharedLeague* league : leagues) {
            league->mutable_base()->set_need_apply(true);
            GameProto::Apply_alliance_event application;
            application.set_alliance_id(league->base().alliance_id());
            Send(CmdProto::AllianceCmdApply, application);
        }
        // With fewer than two applications, the zero after entering would say nothing about the
        // other alliances.
        ASSERT_GE(countApplications(), 2);
        enter();
        EXPECT_NE(Me().Profile().alliance_id(), 0u);
        EXPECT_EQ(countApplications(), 0);
        LeaveLeague(*world, Me());
    }
}

TEST_F(Alliances, BotsThatWereRefusedOrExpelledStayAway) {
    ServerSave::SharedLeague& league = FoundLeague(*world, Me(), "Mine");
    std::set<unsigned> unwanted;
    for (int hour = 0; hour < 40; ++hour) {
        // In even hours bots have to apply and are refused; in odd hours they can join and are
        // expelled. The set reports a bot that comes a second time, whichever way it was turned
        // away.
        const bool needsApproval = hour % 2 == 0;
        league.mutable_base()->set_need_apply(needsApproval);
        ClockControl::Jump(kHour + 1);
        CatchUp(*world, Me());
        // A copy, because each refusal changes the alliance's own list during the loop.
        const auto applicants = league.data().apply_data().list();
        for (const auto& applicant : applicants) {
            EXPECT_TRUE(unwanted.insert(applicant.apply_user_id()).second);
            GameProto::Alliance_delete_apply_event refusal;
            refusal.set_user_id(applicant.apply_user_id());
            Send(CmdProto::AllianceCmdDeleteApply, refusal);
        }
        for (const unsigned bot : League::BotsOf(league)) {
            EXPECT_TRUE(unwanted.insert(bot).second);
            GameProto::Alliance_kick_out_user_event expulsion;
            expulsion.set_user_id(bot);
            Send(CmdProto::AllianceCmdKickOut, expulsion);
        }
    }
    EXPECT_GT(unwanted.size(), 20u) << "others still come";
}

TEST_F(Alliances, MembersWereLastSeenAtDifferentTimesAfterAnAbsence) {
    const ServerSave::SharedLeague& league = JoinOneOfLevel(1);
    for (const int days : {1, 10}) {
        GoTo(world->Now() + days * kDay);
        std::set<std::uint64_t> times;
        // A set keeps equal times only once, so its size matches the number of bots only if no two
        // were last seen at the same second.
        for (const unsigned bot : League::BotsOf(league)) times.insert(world->Find(bot)->Essential().offline_time());
        EXPECT_EQ(times.size(), League::BotsOf(league).size()) << days;
    }
}

}  // namespace
