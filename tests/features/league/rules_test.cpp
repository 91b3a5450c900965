/*
 * Checks the rules of the league against protobuf messages built in memory: member order, boss
 * progress, attack prices, rankings and the counting of alliance tasks. The models are reached
 * through their class names, so their state is shared and outlives a single test. The fixture
 * therefore loads LeagueModel anew for each test, and a test that needs members or technologies
 * adds them to the fixture's message and loads it again. The boss and ranking models are instead
 * fed a reply directly, after which their lists are read back. Most tests walk through a small
 * table of inputs and expected results.
 */
#include <gmock/gmock.h>

#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/time/timer_mgr.h"
#include "features/league/boss/league_war_settlement.h"
#include "features/league/league_boss_ready_model.h"
#include "features/league/league_boss_ui_model.h"
#include "features/league/league_model.h"
#include "features/league/rankings/alliance_damage_ranking_model.h"
#include "features/league/rankings/league_points_ranking_model.h"
#include "features/league/single_contribution_ranking_model.h"
#include "game/alliance_task.h"
#include "protocol/messages.h"
#include "windows/window_scene.h"

using testing::ElementsAre, testing::ElementsAreArray;

namespace {

/// Loads an alliance of level 3, without a server.
class LeagueRules : public testing::Test, WindowScene {
protected:
    LeagueRules() {
        LeagueModel::InitializeTableData();
        data.mutable_base_data()->set_alliance_id(7);
        data.mutable_base_data()->set_level(3);
        LeagueModel::InitializeLeagueData(data, false);
    }

    // Kept as a member so that a test can extend the message and reload it without losing the id
    // and level set in the constructor.
    GameProto::Alliance_response_data data;
};

// An offline time of 0 ranks as more recent than any real time, and otherwise the larger value is
// the later one. TimeUp thus gives 0, 0, 900, 500, and TimeDown the exact reverse.
TEST_F(LeagueRules, MembersAreOrderedByWhenTheyWereLastSeen) {
    for (const unsigned left : {0, 500, 900, 0}) {
        GameProto::Alliance_user_data& user = *data.add_user_list();
        // Asking for the mutable submessage marks it as present, even though no field of it is
        // set.
        user.mutable_player();
        user.mutable_essential()->set_offline_time(left);
    }
    LeagueModel::InitializeLeagueData(data, false);
    const auto timesBy = [](LeagueModel::SortTag tag) {
        LeagueModel::SortingMemberList(tag);
        std::vector<int> times;
        for (const auto& member : LeagueModel::MemberList()) times.push_back(member.OfflineTime());
        return times;
    };
    EXPECT_THAT(timesBy(LeagueModel::SortTag::TimeUp), ElementsAre(0, 0, 900, 500));
    EXPECT_THAT(timesBy(LeagueModel::SortTag::TimeDown), ElementsAre(500, 900, 0, 0));
}

TEST_F(LeagueRules, MembersAreOrderedBothWaysByEachColumn) {
    using Tag = LeagueModel::SortTag;
    // The order 2, 3, 1 is neither rising nor falling, so a list left unsorted would fail both
    // checks.
    for (const unsigned number : {2, 3, 1}) {
        GameProto::Alliance_user_data& user = *data.add_user_list();
        user.mutable_player();
        user.mutable_essential()->set_level(number);
        user.mutable_essential()->set_trophy(number);
        user.mutable_donate_list()->add_list()->set_count(number);
    }
    LeagueModel::InitializeLeagueData(data, false);
    // std::function wraps the pointers to members, so one loop can read whichever column the pair
    // of tags sorts by.
    const std::tuple<Tag, Tag, std::function<int(const LeaguePlayerData&)>> columns[] = {
        {Tag::LevelUp, Tag::LevelDown, &LeaguePlayerData::Level},
        {Tag::CupUp, Tag::CupDown, &LeaguePlayerData::TrophyCount},
        {Tag::ContributionUp, Tag::ContributionDown, &LeaguePlayerData::donateValue}};
    for (const auto& [up, down, value] : columns) {
        const auto sorted = [&value](Tag tag) {
            LeagueModel::SortingMemberList(tag);
            std::vector<int> values;
            for (const auto& member : LeagueModel::MemberList()) values.push_back(value(member));
            return values;
        };
        EXPECT_THAT(sorted(up), ElementsAre(1, 2, 3));
        EXPECT_THAT(sorted(down), ElementsAre(3, 2, 1));
    }
}

TEST_F(LeagueRules, NumbersWithoutATableRowDoNoHarm) {
    // This fits an unsigned 32-bit number but lies above the largest int, 2'147'483'647; converted
    // to int it would become -294'967'296.
    data.mutable_base_data()->set_level(4'000'000'000);
    data.mutable_base_data()->set_language("Elvish");
    GameProto::Black_tech_data& technology = *data.mutable_black_tech()->add_list();
    technology.set_type(GameProto::BLACK_TECH_TYPE_HP);
    technology.set_level(999);
    LeagueModel::InitializeLeagueData(data, false);
    EXPECT_EQ(LeagueModel::MaxBossLevel(), 10);
    // An unknown language name falls back to the language the game is running in.
    EXPECT_EQ(LeagueModel::BaseData()->Language, L10NMgr::GetGameLanguageType());
    EXPECT_EQ(LeagueModel::GetOwnerTechnologyAddon(GameProto::BLACK_TECH_TYPE_HP), 0);
    EXPECT_EQ(LeagueModel::GetConditionIndex(GameProto::CONDITION_TYPE_TROPHY, 7), 0);
}

TEST_F(LeagueRules, OnlyTheLastAllowedBossRaisesTheLevel) {
    EXPECT_FALSE(LeagueModel::GetPlayAnimation(2));
    EXPECT_TRUE(LeagueModel::GetPlayAnimation(3));
    EXPECT_EQ(LeagueModel::GetMoveIndex(), 1);
    // GetLeagueLevel does more than report: when it returns true, the stored level has gone up.
    // The refused calls come first so that the check for level 3 proves they changed nothing.
    for (const int earlier : {1, 2}) EXPECT_FALSE(LeagueWarSettlement::GetLeagueLevel(3, earlier));
    EXPECT_FALSE(LeagueWarSettlement::GetLeagueLevel(10, 10));
    EXPECT_EQ(LeagueModel::BaseData()->Level, 3);
    EXPECT_TRUE(LeagueWarSettlement::GetLeagueLevel(3, 3));
    EXPECT_EQ(LeagueModel::BaseData()->Level, 4);
}

// The index follows the levels, not the order of arrival: {2, -1} lists the living boss first, yet
// the target is 1. If all are dead the last one stays the target, and a gap in the levels, as in
// {-1, 3}, gives -1 just like an empty reply.
TEST_F(LeagueRules, TheTargetIsTheFirstLivingBoss) {
    // The levels of the bosses, negative if dead, and the index of the target, -1 if unknown.
    const std::pair<std::vector<int>, int> cases[] = {
        {{-1, -2, 3}, 2}, {{2, -1}, 1}, {{-1, -2}, 1}, {{}, -1}, {{-1, 3}, -1}};
    for (const auto& [levels, target] : cases) {
        GameProto::Alliance_boss_level_response reply;
        for (const int level : levels) {
            GameProto::Boss_level_data& boss = *reply.mutable_data()->add_level_list();
            boss.set_level(static_cast<unsigned>(std::abs(level)));
            boss.set_is_dead(level < 0);
        }
        LeagueBossUIModel::Init(reply);
        EXPECT_EQ(LeagueBossUIModel::GetIsAttackingBoss(), target);
    }
}

// The first attack is free, the second costs 20, and each further one doubles that: 3 made gives
// 80, 6 gives 640. From there the price stays put, since doubling on to 90 would overflow an int.
TEST_F(LeagueRules, AttacksDoubleTheirPriceUpToTheSixth) {
    // Only the first pair names its type; the braced ones after it take theirs from it.
    for (const auto& [made, price] : {std::pair(0, 0), {1, 20}, {3, 80}, {6, 640}, {90, 640}}) {
        LeagueBossReadyModel::attackCount = made;
        EXPECT_EQ(LeagueBossReadyModel::GetCostDiamondCount(), price);
    }
}

// A change is the old position minus the new one, and an alliance not seen before counts as coming
// from just past the end. In the second look 3 enters a list of three at the top and gets 3, while
// 1 and 2 each slip by one. Reading the same order again keeps the arrows instead of clearing
// them, and a new round forgets the old positions.
TEST_F(LeagueRules, ArrowsShowTheChangeSinceTheLastLookInTheSameRound) {
    const struct {
        int round;
        std::vector<unsigned> order;
        std::vector<int> changes;
    } looks[] = {{1, {1, 2}, {2, 1}},
                 {1, {3, 1, 2}, {3, -1, -1}},
                 {1, {1, 3, 2}, {1, -1, 0}},
                 {1, {1, 3, 2}, {1, -1, 0}},
                 {2, {1, 3, 2}, {3, 2, 1}}};
    for (const auto& [round, order, changes] : looks) {
        GameProto::Alliance_rank_response reply;
        for (const unsigned id : order) {
            GameProto::Alliance_rank_item& item = *reply.add_data();
            item.set_alliance_id(id);
            // The size has already grown by this item, so scores fall 99, 98, 97 and agree with
            // the intended order.
            item.set_score(static_cast<unsigned>(100 - reply.data_size()));
        }
        // Has to be set before the reading, which uses it to tell whether the earlier positions
        // still belong to the same round.
        LeaguePointsRankingModel::lastEndTime = round;
        LeaguePointsRankingModel::ReadRanking(reply);
        EXPECT_THAT(LeaguePointsRankingModel::rankingChangeList, ElementsAreArray(changes));
    }
}

TEST_F(LeagueRules, RankingsListOnlyParticipantsAndRanksWithAReward) {
    for (const int joined : {10, 10, 50}) {
        GameProto::Alliance_user_data& user = *data.add_user_list();
        user.set_user_id(static_cast<unsigned>(data.user_list_size()));
        user.set_join_time(joined);
    }
    LeagueModel::InitializeLeagueData(data, false);
    GameProto::Alliance_task_response round;
    // Equal to the join time of the third member, who is left out: only those who joined before
    // the round began take part.
    round.set_begin_time(50);
    SingleContributionRankingModel::ReqeustMemberRankDataCallback(round);
    const auto hasId = [](int id) { return testing::Field(&SingleContributionRankingData::id, id); };
    EXPECT_THAT(SingleContributionRankingModel::singleContributionRankingList, ElementsAre(hasId(2), hasId(1)));

    GameProto::Alliance_boss_level_response attacks;
    // Damages arrive in rising order and are not added together, so the ranking must turn them
    // round and keep 15 down to 6.
    for (unsigned damage = 1; damage <= 15; ++damage) attacks.add_attack_list()->set_attack_value(damage);
    AllianceDamageRankingModel::ReadPlayerDamage(1, attacks);
    const auto& ranking = AllianceDamageRankingModel::PlayerDamageRankDict().at(1);
    // An assertion that ends the test, because front() and back() below are undefined on an empty
    // list.
    ASSERT_EQ(ranking.size(), 10u);
    EXPECT_EQ(ranking.front().hurtValue, 15);
    EXPECT_EQ(ranking.front().rewardList.at(0).rewardCount, 60);
    EXPECT_EQ(ranking.back().rewardList.at(0).rewardCount, 20);
}

TEST_F(LeagueRules, EventsCountByKindObjectTagAndMap) {
    using enum TaskType;
    constexpr GameState kHome = GameState::MainSceneMode;
    const struct {
        const char* what;
        TaskType kind;
        // With 0 for both, any object counts; a nonzero value restricts the task to that object or
        // to objects with that tag.
        int index, tag;
        GameState state;
        std::vector<std::pair<int, int>> events;  ///< object and count
        int expected;
    } cases[] = {
        {"at home", AnyMerge, 0, 0, kHome, {{0, 1}, {0, 2}}, 3},
        {"in a chapter", AnyMerge, 0, 0, GameState::LevelModel, {{0, 1}}, 0},
        {"in a raid", PlunderWinCount, 0, 0, GameState::PlunderMode, {{0, 1}}, 1},
        {"kills in a chapter", Kill, 61101, 0, GameState::LevelModel, {{61101, 1}, {99, 1}}, 1},
        {"only the last attack", BossSingleDamage, 0, 0, kHome, {{0, 30}, {0, 20}}, 20},
        {"never below 0", Have, 10102, 0, kHome, {{10102, -1}, {10102, 1}, {10103, 1}}, 1},
        {"by tag", Merge, 0, 1, kHome, {{10101, 1}, {20101, 1}, {99, 1}}, 1},
        {"nothing after the end", BossCumulativeDamage, 0, 0, kHome, {{0, 1}, {0, 2'147'483'647}, {0, -5}}, 50},
    };
    for (const auto& each : cases) {
        GlobalVariable::SetGameState(each.state);
        const LeagueActivity_TaskData& task = BeginAllianceTask(each.kind, 50, each.index, each.tag);
        // An event of a kind that none of the cases asks for, which must leave the count
        // untouched.
        LeagueModel::UpdateTask(Click, 1);
        // Counts are limited after every event, not at the end. For Have, -1 stays at 0 and the
        // next 1 gives 1, where a plain sum would give 0. For BossCumulativeDamage, 1 plus
        // 2'147'483'647 would overflow but stops at the required 50, and the -5 no longer matters.
        for (const auto& [id, count] : each.events) LeagueModel::UpdateTask(each.kind, id, count);
        EXPECT_EQ(task.CurrentCount(), each.expected) << each.what;
        // The task's timer runs exactly as long as the task is unfinished.
        EXPECT_EQ(TimerMgr::IsTimerOpen(LeagueModel::ActivityCurTaskTimer), !task.isCompleted) << each.what;
    }
}

TEST_F(LeagueRules, NoTaskReachesTwoRewardsAtOnce) {
    int most = 0, before = 0;
    for (const auto& task : TableDataMgr::GetAllLeagueTaskDatas()) most = std::max(most, task->obtainPoint);
    for (const auto& stage : TableDataMgr::GetAllLeagueIndividualRewardDatas()) {
        // With at most 30 points per task, stages at 100 and 120 would let a step from 95 to 125
        // pass both. A gap equal to the largest gain is enough, as the step starts below the first
        // stage. The first stage has no predecessor to compare with.
        if (before > 0) EXPECT_GE(stage->achievePoint - before, most) << "a finished task pays only one reward";
        before = stage->achievePoint;
    }
}

// A tenth of 25 is 2.5, so the thresholds 2.5, 5, 7.5 and so on are first met by the whole counts
// 3, 5, 8.
TEST_F(LeagueRules, ATaskShowsATipAtEachTenthOfItsProgress) {
    LeagueActivity_TaskData& task = BeginAllianceTask(TaskType::AnyMerge, 25);
    std::vector<int> told;
    // The handler still sees the threshold that was just reached; it moves on afterwards, which is
    // why count 4 is compared with 5 and not reported.
    task.Event_OnChangeTaskCount.Add([&](LeagueActivity_TaskData& changed, int) {
        if (changed.CurrentTipNeedValue() <= static_cast<float>(changed.CurrentCount()))
            told.push_back(changed.CurrentCount());
    });
    for (int count = 1; count <= 25; ++count) task.SetCurrentCount(count);
    EXPECT_THAT(told, ElementsAre(3, 5, 8, 10, 13, 15, 18, 20, 23, 25));
}

}  // namespace
