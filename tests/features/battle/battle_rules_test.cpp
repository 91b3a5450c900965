/*
 * Checks the rules of battles against exact numbers, without showing anything. The first two tests
 * call the rule functions directly. The others drive a LogicBattle: they add units, hand them over
 * with Begin(), move the clock with Pass() or Finish(), and then compare counters, timers and
 * results. Begin() takes the added units out of the input, so a further battle needs Clear() and
 * new units. Stars, harm maxima and death events are reached through their classes, not through
 * one battle object.
 */
#include <gmock/gmock.h>

#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "engine/base/files.h"
#include "features/battle/hurt_information_model.h"
#include "features/battle/logic/battle_util.h"
#include "features/battle/logic_battle.h"
#include "map/battle/restraint.h"

using testing::ElementsAre;

namespace {

class Rules : public testing::Test {
protected:
    // The test framework builds a new fixture for each test, so this loader is in place before a
    // test body asks for a table. It turns a table's name into a path in the source tree.
    Rules() {
        TableDataMgr::Event_LoadTable.Set(
            [](const std::string& name) { return ReadFile(SOURCE_DIR "/content/tables/" + name + ".json"); });
    }
};

TEST_F(Rules, DamageIsRoundedUpFromSinglePrecision) {
    using enum RestraintRelationship;
    // The expected values fit 100 * (1 + a) * (1 + b) + flat / shots, rounded up. For three shots
    // with {30, 0.25, 0.5} this is 187.5 + 10 = 197.5, so 198. Berestraint takes three quarters
    // before rounding: 142.00002 * 0.75 gives 107, whereas 143 * 0.75 would give 108.
    const std::tuple<int, AttackIncrease, RestraintRelationship, ShotDamage> cases[] = {
        {1, {}, Restraint, {100, 25}},
        {1, {}, Berestraint, {75, 0}},
        {3, {30, 0.5f, 0.5f}, Restraint, {235, 59}},
        {3, {30, 0.5f, 0.5f}, Berestraint, {177, 0}},
        {3, {30, 0.25f, 0.5f}, Restraint, {198, 50}},
        {5, {50, 0.1f, 0.2f}, None, {143, 0}},  // rounded up from 142.00002
        {5, {50, 0.1f, 0.2f}, Restraint, {143, 36}},
        {5, {50, 0.1f, 0.2f}, Berestraint, {107, 0}},
    };
    for (const auto& [shots, increase, relationship, damage] : cases) {
        EXPECT_EQ(DamageRule::DamageOf(100, shots, increase, relationship), damage) << damage.main;
    }
}

// The shooting time is shared among the bullets: 0.6 s for 3 bullets gives an interval of 200 ms.
// The whole attack lasts 300 + 600 = 900 ms, and the rear time becomes the wait of 500 ms.
TEST_F(Rules, TableSecondsBecomeWholeMilliseconds) {
    MonsterAttributesData row;
    row.spineFrontTime = 0.3f;
    row.spineShootTime = 0.6f;
    row.bulletCount = 3;
    row.rearTime = 0.5f;
    LogicMapObject unit;
    BattleUtil::SetLogicMapObjectData(unit, row);
    const BattleUnitStaticData& data = unit.staticData;
    EXPECT_THAT((std::array{data.attackInterval, data.attackTime, data.attackFowardTime, data.attackWaitTime}),
                ElementsAre(200, 900, 300, 500));
}

TEST_F(Rules, StarsCountTheSurvivors) {
    LogicBattle battle;
    int survivors = 0;
    // The position in this list is the number of survivors, from 0 to 6: two survivors give 1
    // star, five give 3. There are no defenders, so the battle is over after a single step.
    for (const int stars : {0, 1, 1, 2, 2, 3, 3}) {
        for (int i = 0; i < survivors; ++i) battle.Add(true, 1);
        battle.Begin();
        battle.Finish();
        EXPECT_EQ(battle.steps, 1);
        EXPECT_EQ(LogicBattleSystem::StarCount, stars) << survivors;
        ++survivors;
        battle.Clear();
    }
}

TEST_F(Rules, StepsFollowTheRealTimeUntilTheMinuteIsOver) {
    LogicBattle battle;
    // With this many hit points nobody dies: a unit that does 10 damage once a second takes about
    // 600 in a minute. So it is the time that ends the battle.
    battle.Add(true, 100'000);
    battle.Add(false, 100'000);
    battle.Begin();
    battle.logic.ModifyBattleTimescale(2);
    EXPECT_EQ(battle.Pass(0.1), 8);
    EXPECT_EQ(battle.Pass(0), 0);
    // At twice the speed, 0.1 s is 200 ms of battle, which is 10 steps of 20 ms. The call with 0
    // before it shows that no step happens without elapsed time.
    EXPECT_EQ(battle.Pass(0.1), 10);
    // Far more time than is left, to show that the steps stop at the limit: 60 s are 3000 steps of
    // 20 ms, and one more is counted.
    battle.Pass(100);
    EXPECT_EQ(battle.steps, 3001);
    EXPECT_EQ(battle.logic.battleSurplusTimerMS, 0);
    EXPECT_EQ(LogicBattleSystem::StarCount, 1);
}

TEST_F(Rules, ShotsOutliveTheirShooterAndDoNotHurtTheDead) {
    LogicBattle battle;
    LogicMapObject& first = battle.Add(true, 5);
    LogicMapObject& second = battle.Add(true, 1000);
    LogicMapObject& weak = battle.Add(false, 15);
    LogicMapObject& strong = battle.Add(false, 1000);
    first.staticData.generalPower = 100;
    std::vector<std::pair<int, std::int64_t>> deaths;
    LogicBattleSystem::Event_OnCombatUnitDead.Add(
        [&](LogicMapObject& unit) { deaths.emplace_back(unit.index, battle.logic.battleTimerMS); });
    battle.Begin();
    // The first attacker's shots land at 1320 and 2320 ms, so 2.6 s cover both, also the one that
    // arrives after its shooter died at 1500 ms.
    battle.Pass(2.6);

    // A unit's shot hits 1300 ms after the unit begins to attack. The first attacker begins at 20 ms, the first
    // defender at 200 ms.
    EXPECT_THAT(deaths, ElementsAre(std::pair(weak.index, 1320), std::pair(first.index, 1500)));
    EXPECT_EQ(first.shootHitCount, 2) << "the second shot left at 1320, and found its target dead";
    EXPECT_EQ(first.harmValue, 100) << "damage beyond the hit points counts, too";
    EXPECT_EQ(weak.runtimeData.hp, 0);
    EXPECT_EQ(second.harmValue, 0);
    EXPECT_EQ(second.choiceAttackTagert, &strong);

    // The maximum is taken from the first list. The defenders' best is the single hit of 10 on the
    // first attacker, while that attacker itself has reached 100.
    HurtInformationModel::GetHurtInformation(battle.logic.defenderList, battle.logic.attackerList);
    EXPECT_EQ(HurtInformationModel::MaxValue, 10) << "the other side's best does not count";
}

/// The digest must be the same in every build, on every machine and at any frame rate. BATTLES=10000 runs more battles.
TEST_F(Rules, RandomBattlesEndAndAlwaysGoTheSameWay) {
    constexpr int kKnownBattles = 300;
    constexpr std::uint64_t kKnownDigest = 9602208787320078171u;
    const char* wanted = std::getenv("BATTLES");
    // The variable can raise the number of battles, but not lower it below 300, because the digest
    // is compared after exactly that many. Text that is not a number counts as 0.
    const int battles = std::max(wanted ? std::atoi(wanted) : 0, kKnownBattles);
    LogicBattle battle;
    std::mt19937 random(1);
    for (int i = 1; i <= battles; ++i) {
        battle.AddRandom(random);
        battle.Begin();
        // The frame length is random, but does not draw from `random`, so the units stay the same
        // in each run. The digest must come out equal whatever the lengths are.
        battle.Finish(RandomFloat(0.01f, 0.5f));
        ASSERT_LE(battle.steps, 3001);
        battle.Clear();
        // Clear() does not reset the digest, so this one value covers all the battles up to here.
        // Further battles are checked just for their length.
        if (i == kKnownBattles) EXPECT_EQ(battle.digest, kKnownDigest);
    }
}

}  // namespace
