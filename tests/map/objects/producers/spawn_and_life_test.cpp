/*
 * Covers two things that happen without the player: nests that place eggs around them, and objects
 * that expire. Both fixtures replace table rows with fixed values, equal lower and upper bounds,
 * so that chance plays no part and the times can be worked out exactly. Time is then moved on, and
 * the reports to the server are compared with the board.
 */
#include "engine/audio/sound_source.h"
#include "engine/text/label.h"
#include "features/plunder/plunder_initial_prompt_ui_model.h"
#include "map/objects/producers/producer_scene.h"
#include "map/objects/widgets/survival_slider.h"
#include "ui/widgets/qel_slider.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class Spawning : public ProducerScene {
protected:
    // The number of spawns is held in `cooldown`, and -1 means without end. The time between
    // spawns is `interval`, here always 30 seconds. A radius of 1 reaches the neighbouring cells.
    static void SetNest(int spawns, int atATime) {
        SpawnEventData row;
        row.outputItems = Always(kEgg);
        row.count = {atATime, atATime}, row.interval = {30, 30};
        row.cooldown = spawns, row.radius = 1, row.showProgressBar = true;
        SetRow(TableDataMgr::SpawnEventDataTable(), kNest, row);
    }
};

// Three eggs are due, but only cells 0 and 2 are in reach; cell 3 is too far. Placing two still
// uses up one spawn. The next interval finds no room, so the count stays at 1 until a cell is
// cleared. With the last spawn used, a free cell stays empty.
TEST_F(Spawning, ASpawnIsOnlyUsedUpIfItFindsRoom) {
    SetNest(2, 3);
    Load(TestMap::Lawn(4, 1).With({1, 0}, kNest));
    MapObject& nest = *At(1, 0);
    const auto sounds = CountPlayingSounds();
    Skip(30);
    EXPECT_GT(CountPlayingSounds(), sounds);
    EXPECT_THAT(Reports(), ElementsAre("8: -72801@1,0 +72801@1,0 +50101@0,0 +50101@2,0"));
    Skip(30);
    EXPECT_THAT(Reports(), IsEmpty());
    EXPECT_EQ(nest.DerivativeCurrentMount(), 1);
    EXPECT_TRUE(nest.ShowProgressbar());

    MapMgr::RemoveMapObjectEntity(2, 0);
    Skip(30);
    const auto reports = TakeReports();
    ASSERT_EQ(reports.size(), 1u);
    EXPECT_EQ(reports[0].add_object(0).object().left_spawn_count(), 0);
    EXPECT_FALSE(nest.ShowProgressbar());
    MapMgr::RemoveMapObjectEntity(2, 0);
    Skip(30);
    EXPECT_THAT(Reports(), IsEmpty());
}

TEST_F(Spawning, BeginsWhenItsLandIsCured) {
    SetNest(-1, 1);
    Load(TestMap({".1"}).With({1, 0}, kNest));
    // Long enough for three intervals, so an empty cell shows that the nest is waiting for its
    // land.
    Skip(100);
    EXPECT_EQ(IdAt(0, 0), 0);
    Cell(1, 0).SetStatus(MapGridState::UnlockAndCured);
    Skip(30);
    EXPECT_EQ(IdAt(0, 0), kEgg);
    EXPECT_EQ(At(1, 0)->DerivativeCurrentMount(), MapObject::INFINITE_VALUE);
}

TEST_F(Spawning, ProducersPauseOnLandThatRaidersHaveDarkened) {
    SetNest(-1, 1);
    SetTapRow(kTree, TreeRow());
    HarvestEventData harvest;
    harvest.harvestAtSameTime = 1, harvest.outputItems = Always(kCrystal);
    harvest.time = 10, harvest.cooldown = 60, harvest.count = 5;
    SetRow(TableDataMgr::HarvestEventDataTable(), kHerb, harvest);
    MapObjectGameData herb(kHerb), tree(kTree);
    herb.left_collect_count = 2, herb.collect_recharge_time = 20;
    tree.x = 1, tree.left_tap_count = 1, tree.tap_max_mount = 2, tree.tap_recharge_time = 20, tree.signState = 3;
    PlunderInitialPromptUIModel::pointList = {{0, 0}, {1, 0}, {2, 0}};
    Load(TestMap::Lawn(4, 1).With({0, 0}, kHerb).With(herb).With({1, 0}, kTree).With(tree).With({2, 0}, kNest));

    const auto stocks = [] {
        return std::tuple(At(0, 0)->CurrentCollectMount(), At(1, 0)->ClickOutPutCurrentMount(), IdAt(3, 0));
    };
    Skip(100);
    EXPECT_EQ(stocks(), std::tuple(2, 1, 0));
    for (int x = 0; x < 3; ++x) Cell(x, 0).SetStatus(MapGridState::UnlockAndCured);
    // Longer than the 60-second cooldowns and the 30-second interval, so each producer advances:
    // the herb from 2 to 3, the tree from 1 to its maximum of 2, and the nest fills its one free
    // neighbour. The 100 seconds before the cure add nothing.
    Skip(61);
    EXPECT_EQ(stocks(), std::tuple(3, 2, kEgg)) << "they go on once the land is cured";
}

class ShortLife : public ProducerScene {
protected:
    // The row is a changed copy, so the dew keeps its other properties. It lives for exactly ten
    // seconds; 0 leaves it without remains.
    static void SetDew(int remains) {
        MapObjectData row = *TableDataMgr::GetSingleMapObjectData(kDew);
        row.liveTime = {10, 10};
        row.deadOutput = remains ? Always(remains) : nullptr;
        SetRow(TableDataMgr::MapObjectDataTable(), kDew, row);
    }
};

TEST_F(ShortLife, AnExpiredObjectIsReplacedByItsRemains) {
    SetDew(kSprout);
    Load(TestMap::Lawn(9, 9).With({5, 3}, kDew));
    RunSeconds(5);
    const SurvivalSlider& life = *At(5, 3)->survivalActivityItemSlider;
    EXPECT_NEAR(life.progress->Value(), 0.5f, 0.05f);
    EXPECT_EQ(life.remainTimeText->Text(), "00:00:05");
    RunSeconds(4.3);
    // At 9.3 of 10 seconds less than a whole second is left. It is saved as zero seconds, so the
    // end time equals the present one.
    EXPECT_EQ(DataConvert::ToMapObjectGameData(*At(5, 3))->delete_time, TimerMgr::GetSeconds());
    EXPECT_THAT(Reports(), IsEmpty());
    RunSeconds(1.5);
    EXPECT_GT(CountPlayingSounds(), 0);
    EXPECT_THAT(Reports(), ElementsAre("7: -10301@5,3 +20101@5,3"));
}

TEST_F(ShortLife, RemainsTooLargeForTheBoardGoIntoABall) {
    SetDew(30101);
    Load(TestMap::Lawn(1, 1).With({0, 0}, kDew));
    RunSeconds(11);
    EXPECT_THAT(Reports(), ElementsAre("7: -10301@0,0 (30101)"));
}

TEST_F(ShortLife, AnObjectThatExpiredWhileThePlayerWasAwayDisappears) {
    SetDew(0);
    MapObjectGameData visitor(70027);
    visitor.x = 1, visitor.delete_time = TimerMgr::GetSeconds() - 1;
    // The visitor's end time is a second past. The dew's record has none, and it goes as well,
    // although a new dew would live for ten seconds. The two leave with different report types.
    Load(TestMap::Lawn(2, 1).With({0, 0}, kDew).With(MapObjectGameData(kDew)).With({1, 0}, 70027).With(visitor));
    RunSeconds(1);
    EXPECT_THAT(Reports(), ElementsAre("3: -70027@1,0", "7: -10301@0,0"));
}

TEST_F(ShortLife, AnObjectExpiresEvenDuringAMergePreview) {
    SetDew(0);
    Load(TestMap::Lawn(5, 1).With({0, 0}, kDew));
    RunSeconds(5);
    Put({1, 0}, kDew);
    MapObject& held = Put({4, 0}, kDew);
    // At 10.2 seconds the first dew's life is over, but it is still on its cell when the drag
    // pauses its animation. It must go all the same. The other two were placed 5 seconds later and
    // stay.
    RunSeconds(5.2);
    held.DragStartChangePosition(Cell(2, 0));
    ASSERT_EQ(At(0, 0)->EnityIdleAnimation(), IdleAnimType::pause);
    RunSeconds(1);
    EXPECT_THAT(Reports(), ElementsAre("7: -10301@0,0"));
}

}  // namespace
