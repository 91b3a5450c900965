/*
 * Tests fights on the board: creatures that shoot at rocks, enemies that pollute land, and the
 * bonuses and skins that change a creature in battle. The tests wait for a status such as
 * `AttackAnimation`, `ShootWait` or `AttackRear` and then interfere at that moment, for example by
 * selecting the creature or removing its target. Afterwards they check that hit points, sliders,
 * effects and reports fit together, and that nothing stays behind on a target that is no longer
 * attacked.
 */
#include "engine/motion/skeleton.h"
#include "features/league/tasks/league_activity_task_data.h"
#include "game/alliance_task.h"
#include "map/battle/bullet_base.h"
#include "map/creatures/creature_scene.h"
#include "map/creatures/yoke_helper.h"
#include "protocol/messages.h"
#include "ui/effects/vfx_mgr.h"

using enum StatusName;

TEST(Fight, CreaturesBreakARockWhichDropsItsLoot) {
    CreatureScene scene;
    scene.Load(TestMap::Lawn(5, 5).With({3, 3}, kRock).With(SavedCreature(1)).With(SavedCreature(2)));
    MapObject& rock = *scene.At(3, 3);
    const auto& task = BeginAllianceTask(TaskType::Destroy, 9, kRock);
    scene.TakeSent();
    // Nobody sends the creatures here. They must find the rock by themselves, although harvesting
    // is switched off in the scene.
    ASSERT_TRUE(scene.RunUntil([&] { return rock.CurrentHP() < rock.MaxHP(); }));
    EXPECT_EQ(rock.CurrentItemStatus(), ItemStatus::BeAttacking);
    EXPECT_TRUE(rock.HpSlider());

    ASSERT_TRUE(scene.RunUntil([&] { return scene.IdAt(3, 3) != kRock; }));
    EXPECT_FALSE(rock.HpSlider());
    EXPECT_EQ(task.CurrentCount(), 1);
    EXPECT_EQ(scene.StateOf(1), Idle);
    EXPECT_EQ(scene.StateOf(2), Idle);
    scene.RunSeconds(2);
    const auto reports = scene.TakeReports();
    ASSERT_EQ(reports.size(), 1u);
    ASSERT_EQ(reports[0].remove_coord_size(), 1);
    EXPECT_EQ(reports[0].remove_coord(0).id(), unsigned{kRock});
    EXPECT_THAT(reports[0].add_object_size(), testing::AnyOf(2, 3));
    // The rock's plot becomes free and each drop takes one, so two drops leave 23 of the 25 plots
    // empty.
    EXPECT_EQ(MapMgr::GetEmptyPlotCount(), 25 - reports[0].add_object_size());
    // Every drop must lie on the cell that was reported for it, and all drops are of the same
    // kind.
    for (const auto& drop : reports[0].add_object()) {
        EXPECT_EQ(scene.IdAt(drop.coord().x(), drop.coord().y()),
                  static_cast<int>(reports[0].add_object(0).object().id()));
    }
}

TEST(Fight, LootWithoutRoomIsPutIntoOneBall) {
    CreatureScene scene;
    auto& loot = Edit(TableDataMgr::GetSingleDestructEventData(kRock));
    // The extra loot uses the same items as the normal loot, and the range {1, 1} adds exactly
    // one. This gives 2 + 1 or 3 + 1 objects in the ball.
    loot.extraOutputItems = loot.outputItems, loot.extraOutputCount = {1, 1};
    // The rock stands on the one open cell, and its neighbour still has to be cured, so the loot
    // finds no place on the board.
    scene.Load(TestMap{".1"}.With({0, 0}, kRock));
    scene.TakeSent();
    // Far more than the rock's 60 hit points, so that one blow destroys it.
    scene.At(0, 0)->DeductionHP(1000);
    const auto reports = scene.TakeReports();
    ASSERT_EQ(reports.size(), 1u);
    EXPECT_EQ(reports[0].add_object_size(), 0);
    ASSERT_EQ(reports[0].add_floating_size(), 1);
    EXPECT_THAT(reports[0].add_floating(0).include_objects_size(), testing::AnyOf(2 + 1, 3 + 1));
}

TEST(Fight, AVolleyFiresAllBulletsAndNeverHitsAReusedTarget) {
    CreatureScene scene;
    auto& row = Edit(TableDataMgr::GetSingleMonsterAttributesData(kSpirit));
    // The long `rearTime` keeps the creature from starting a second volley during the two seconds
    // below. The damage is therefore that of one volley: 3 bullets of 10 points.
    row.bulletCount = 3, row.spineShootTime = 0.6f, row.rearTime = 5;
    scene.Load(TestMap::Lawn(5, 5).With({3, 3}, kRock).With(SavedCreature(1)));
    MapObject& rock = *scene.At(3, 3);
    scene.Creature(1).SpecifiedTargetObject(&rock);
    ASSERT_TRUE(scene.RunUntil([&] { return scene.StateOf(1) == AttackRear; }));
    scene.RunSeconds(2);
    EXPECT_EQ(rock.CurrentHP(), 60 - 3 * 10);

    ASSERT_TRUE(scene.RunUntil([&] { return scene.StateOf(1) == ShootWait; }));
    scene.Run(2);
    // The target disappears while the volley is under way. `Put` must then return the same object
    // again, because the test proves nothing unless a bullet that still holds the old pointer
    // would meet the new rock. The new rock has to keep its 60 hit points.
    MapMgr::RemoveMapObjectEntity(rock);
    ASSERT_EQ(&scene.Put({0, 0}, kRock), &rock);
    scene.RunSeconds(2);
    EXPECT_EQ(rock.CurrentHP(), 60);
}

TEST(Fight, SelectionWaitsForTheAttackAndNewWorkDoesNot) {
    CreatureScene scene;
    scene.Load(TestMap::Lawn(5, 5).With({3, 3}, kRock).With({0, 4}, kHerb).With(SavedCreature(1)));
    MapObject &rock = *scene.At(3, 3), &creature = scene.Creature(1);
    const auto swings = [&] { return scene.StateOf(1) == AttackAnimation; };
    ASSERT_TRUE(scene.RunUntil(swings));
    // A selection during the swing does not interrupt it. The status changes to `Select` once the
    // attack is over, and the rock is released then.
    creature.SetIsSelected(true);
    EXPECT_TRUE(swings());
    ASSERT_TRUE(scene.RunUntil([&] { return scene.StateOf(1) == Select; }, 1.5));
    EXPECT_EQ(rock.CurrentItemStatus(), ItemStatus::None);

    creature.SetIsSelected(false);
    ASSERT_TRUE(scene.RunUntil(swings));
    // A new target, in contrast, ends the attack without waiting for it. The rock must lose its
    // attacker and its slider, or it would look besieged for good.
    creature.SpecifiedTargetObject(scene.At(0, 4));
    scene.RunSeconds(0.9);
    EXPECT_EQ(scene.StateOf(1), MoveToCollect);
    EXPECT_FALSE(rock.IsUnderAttack());
    EXPECT_FALSE(rock.HpSlider());
}

TEST(Fight, EnemiesPolluteACellAndAPowerCuresItWithoutAReport) {
    CreatureScene scene;
    scene.Load({"."}, GameState::LevelModel);
    scene.TakeSent();
    MapObject &first = MapMgr::AddMapObjectOnPosition(Point(0, 0), kShade), &turf = *scene.Cell(0, 0).Vegetation();
    ASSERT_TRUE(scene.RunUntil([&] { return first.CurrentStatusName() == Polluting; }));
    EXPECT_TRUE(turf.ShownPolluteSlider());
    EXPECT_EQ(VFXMgr::LiveCount(), 1) << "signs of pollution";
    first.SwitchStatus(Idle);
    EXPECT_FALSE(turf.ShownPolluteSlider()) << "the enemy has left";
    EXPECT_EQ(VFXMgr::LiveCount(), 0);
    // The enemy starts again from the beginning after its interruption, and a second one joins it
    // on the same cell.
    first.SpecifiedTargetObject(&turf);
    ASSERT_TRUE(scene.RunUntil([&] { return first.CurrentStatusName() == Polluting; }));
    MapObject& second = MapMgr::AddMapObjectOnPosition(Point(9, 9), kShade);
    second.SpecifiedTargetObject(&turf);

    // The cell still holds 7.8 seconds after the first enemy began and has fallen by 8.1 seconds.
    // Both enemies must then stop, as must the slider and the effect.
    scene.RunSeconds(7.8);
    EXPECT_TRUE(scene.Cell(0, 0).IsCured());
    scene.RunSeconds(0.3);
    EXPECT_EQ(scene.Cell(0, 0).Status(), MapGridState::UnlockButDead);
    EXPECT_EQ(first.CurrentStatusName(), Idle);
    EXPECT_EQ(second.CurrentStatusName(), Idle);
    EXPECT_FALSE(turf.ShownPolluteSlider());
    EXPECT_EQ(VFXMgr::LiveCount(), 0);

    MapMgr::AddMapObjectOnPosition(Point(0, 0), 70101).PurificationPowerMoveTo(scene.Cell(0, 0), 3, {});
    ASSERT_TRUE(scene.RunUntil([&] { return scene.Cell(0, 0).IsCured(); }));
    first.DeductionHP(1000);
    EXPECT_EQ(first.CurrentStatusName(), DeadAnimationStatus);
    // The dead enemy stays in the list for its animation and is gone about a second later.
    scene.RunSeconds(1.1);
    EXPECT_THAT(MapMgr::zombieList(), testing::ElementsAre(&second));
    EXPECT_EQ(scene.IdAt(0, 0), 10101);
    // Nothing may have been sent since the map was loaded, neither for the pollution and the cure
    // nor for the death.
    EXPECT_THAT(scene.TakeSent(), testing::IsEmpty());
}

TEST(Fight, BondsHandbookAndSkinsStrengthenCreaturesInBattles) {
    CreatureScene scene;
    scene.Load(TestMap::Lawn(3, 3).With(SavedCreature(1, 10, 50102)));
    MapObject& creature = scene.Creature(1);  // 150 hit points
    YokeHelper::ResetYoke();
    // These two creatures together form a bond that raises 150 hit points by a tenth, to 165.
    for (const int id : {50102, 50202}) YokeHelper::AddOneMonster_Attacker(id);
    creature.SetOwnerHpAddon();
    EXPECT_EQ(creature.MaxHP(), 165);

    creature.InitializeOtherPlayerAttackData(*TableDataMgr::GetSingleMonsterAttributesData(50102), {{501, 5011}});
    // The defender's bonus starts from the basic value: 150 * 1.2 = 180. If the bond still
    // counted, the result would be higher.
    creature.SetEnemyHpAddon(nullptr, 0.2f);
    EXPECT_EQ(creature.MaxHP(), 180) << "the attacker's bonds don't help the defender";
    EXPECT_EQ(creature.FightingValue(), 110);
    EXPECT_EQ(creature.CurrentSkinId(), 5011);
}

TEST(Fight, ANewSkinContinuesTheAttackAnimation) {
    CreatureScene scene;
    scene.Load(TestMap::Lawn(5, 5).With({3, 3}, kRock).With(SavedCreature(1, 10, 50102)));
    MapObject& creature = scene.Creature(1);
    // The change of skin replaces `skeletonAnimation`, so the old skeleton is kept here to check
    // that it gets hidden.
    const Ref<Skeleton> usual = creature.skeletonAnimation;
    ASSERT_TRUE(scene.RunUntil([&] { return scene.StateOf(1) == AttackAnimation; }));
    MonsterMgr::RefreshMonsterSkin(501, 5011);
    EXPECT_EQ(creature.CurrentSkinId(), 5011);
    EXPECT_FALSE(usual->Object().IsActive());
    EXPECT_TRUE(creature.skeletonAnimation->IsOn());
    // The new skeleton must carry the running attack on to its shot. If it started idle, the
    // creature would stay in `AttackAnimation`.
    EXPECT_TRUE(scene.RunUntil([&] { return scene.StateOf(1) == ShootWait; }, 1));
}
