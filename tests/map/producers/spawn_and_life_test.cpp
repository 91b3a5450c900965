/*
 * Checks objects that produce others on a timer and objects whose life ends. The tests write a
 * table row, load a small map, let time pass and compare the reports or the board with what should
 * have happened. The row has to be set before the map is loaded. In the expected texts, a minus
 * marks an object that left a cell and a plus one that came.
 */
#include "producer_scene.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class Spawning : public ProducerScene {
protected:
    // Equal lower and upper bounds make the amount and the interval fixed, so the outcome does not
    // depend on chance. A value of -1 for `spawns` gives a nest that is never used up.
    static void SetNest(int spawns, int atATime) {
        SpawnEventData row;
        row.outputItems = Always(kEgg);
        row.count = {atATime, atATime}, row.interval = {30, 30};
        row.cooldown = spawns, row.radius = 1, row.showProgressBar = true;
        SetRow(TableDataMgr::SpawnEventDataTable(), kNest, row);
    }
};

TEST_F(Spawning, ASpawnIsOnlyUsedUpIfItFindsRoom) {
    SetNest(2, 3);
    Load(TestMap::Lawn(4, 1).With({1, 0}, kNest));
    MapObject& nest = *At(1, 0);
    Skip(30);
    // The row asks for three eggs, but within radius 1 only the cells 0 and 2 are free, so two
    // appear. The nest itself is reported as removed and added again.
    EXPECT_THAT(Reports(), ElementsAre("8: -72801@1,0 +72801@1,0 +50101@0,0 +50101@2,0"));
    Skip(30);
    EXPECT_THAT(Reports(), IsEmpty());
    // The second interval found no free cell, so one of the two spawns is still left.
    EXPECT_EQ(nest.DerivativeCurrentMount(), 1);
    EXPECT_TRUE(nest.ShowProgressbar());

    MapMgr::RemoveMapObjectEntity(2, 0);
    Skip(30);
    const auto reports = TakeReports();
    ASSERT_EQ(reports.size(), 1u);
    EXPECT_EQ(reports[0].add_object(0).object().left_spawn_count(), 0);
    EXPECT_FALSE(nest.ShowProgressbar());
    // Room alone is not enough now: the last spawn has been used, so the free cell stays empty.
    MapMgr::RemoveMapObjectEntity(2, 0);
    Skip(30);
    EXPECT_THAT(Reports(), IsEmpty());
}

TEST_F(Spawning, BeginsWhenItsLandIsCured) {
    SetNest(-1, 1);
    Load(TestMap({".1"}).With({1, 0}, kNest));
    Skip(100);
    EXPECT_EQ(IdAt(0, 0), 0);
    Cell(1, 0).SetStatus(MapGridState::UnlockAndCured);
    Skip(30);
    EXPECT_EQ(IdAt(0, 0), kEgg);
    // The egg has not reduced the number of spawns, because this nest has no limit.
    EXPECT_EQ(At(1, 0)->DerivativeCurrentMount(), MapObject::INFINITE_VALUE);
}

class ShortLife : public ProducerScene {
protected:
    static void SetDew(int remains) {
        MapObjectData row = *TableDataMgr::GetSingleMapObjectData(kDew);
        row.liveTime = {10, 10};
        // With 0 as `remains` the row gets no output, and the object leaves nothing behind.
        row.deadOutput = remains ? Always(remains) : nullptr;
        SetRow(TableDataMgr::MapObjectDataTable(), kDew, row);
    }
};

TEST_F(ShortLife, AnExpiredObjectIsReplacedByItsRemains) {
    SetDew(kSprout);
    Load(TestMap::Lawn(9, 9).With({5, 3}, kDew));
    RunSeconds(9.3);
    // After 9.3 of 10 seconds the delete time already equals the current second, yet nothing may
    // be reported. The next run brings the total to 10.8.
    EXPECT_EQ(DataConvert::ToMapObjectGameData(*At(5, 3))->delete_time, TimerMgr::GetSeconds());
    EXPECT_THAT(Reports(), IsEmpty());
    RunSeconds(1.5);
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
    // The visitor's time ran out one second before the map is loaded, so it must go at once,
    // without living through another full term.
    visitor.x = 1, visitor.delete_time = TimerMgr::GetSeconds() - 1;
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
    // The first dew is now 10.2 seconds old and the other two only 5.2, so only the first may
    // expire in the next second.
    RunSeconds(5.2);
    held.DragStartChangePosition(Cell(2, 0));
    ASSERT_EQ(At(0, 0)->PlayingEnityIdleAnimation, IdleAnimType::pause);
    RunSeconds(1);
    EXPECT_THAT(Reports(), ElementsAre("7: -10301@0,0"));
}

}  // namespace
