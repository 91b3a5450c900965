/*
 * Plays the curing and dying of cells, the tidying of objects and the loading of a raided map on
 * small boards, then checks the cells, the experience or score and the reports. A test loads a map
 * drawn as text, in which the column is x, the row is y, a dot is a cured cell and a digit is the
 * level of a dead one. It then launches powers or calls MapMgr directly, and runs the scene where
 * the effect needs time. Terrain reports are taken out when read, so a later check sees only newer
 * ones.
 */
#include <gmock/gmock.h>

#include "config/rows/map_rows.h"
#include "config/rows/row_values.h"
#include "config/table_data_mgr.h"
#include "engine/base/log.h"
#include "features/chapters/chapter_model.h"
#include "features/handbook/handbook_model.h"
#include "features/plunder/plunder_initial_prompt_ui_model.h"
#include "frames.h"
#include "map/board_scene.h"
#include "map/land/player_level.h"
#include "map/land/released_powers.h"
#include "protocol/messages.h"

using enum MapGridState;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::UnorderedElementsAre;

namespace {

constexpr int kSpark = 70101, kCrystal = 10101, kSprout = 20101, kHouse = 30101, kStoneShed = 30201, kPurifier = 70004,
              kDew = 10301, kSpruce = 20202;

// The fixture is also the board, so test bodies call Load, At and Cell directly. GoogleTest builds
// a new fixture for each test, which puts the player back at level 1, while experience adds up
// over the loads within one test.
struct Land : testing::Test, BoardScene {
    Land() { PlayAtLevel(1); }
    static void Launch(Point from, int value) {
        MapMgr::CreatPurificationPowerLogic(from, MapMgr::GetWorldPosByPoint(from), kSpark, GameProto::MATERIAL_EXP,
                                            GameProto::ECMT_SYNTHESIS_THINGS, PurificationPowerSourceType::None, value);
    }
    static auto Exp() { return PlayerModel::Data().CurrentExp(); }

    /// Returns one text for each message: "type: x,y state/level/count ...".
    std::vector<std::string> TerrainSent(int cmd = CmdProto::UpdateTerrainState) {
        std::vector<std::string> texts;
        for (const auto& event : TakeSent<GameProto::Update_terrain_event>(cmd)) {
            // The type of the first cell stands for the whole message, so an event must list at
            // least one cell. A cure of the cell 2,0 gives "7: 2,0 2/0/0".
            std::string& text = texts.emplace_back(Format("{0}:", event.list(0).type()));
            for (const auto& cell : event.list()) {
                text += Format(" {0},{1} {2}/{3}/{4}", cell.coord().x(), cell.coord().y(),
                               static_cast<int>(cell.state()), cell.dead_level(), cell.cure_count());
            }
        }
        return texts;
    }
};

}  // namespace

TEST_F(Land, SurplusPowersBecomeExperience) {
    Load(TestMap{"..11"}.With({2, 0}, kDew));
    EXPECT_FALSE(TimerMgr::IsTimerOpen(At(2, 0)->SurvivalTimer()));
    Launch({0, 0}, 3);
    Launch({0, 0}, 3);
    EXPECT_TRUE(MapMgr::IsPurifying());
    RunUntil([] { return !MapMgr::IsPurifying(); });
    EXPECT_THAT(MapMgr::GetAllUnlockAnNoCureList(), IsEmpty());
    EXPECT_THAT(TerrainSent(), UnorderedElementsAre("7: 2,0 2/0/0", "7: 3,0 2/0/0"));
    EXPECT_TRUE(TimerMgr::IsTimerOpen(At(2, 0)->SurvivalTimer())) << "the object on the cured cell becomes active";
    // The two cells use up both powers of 3, so nothing is left over and the 2 points come from
    // the cures, one for each cell.
    EXPECT_EQ(Exp(), 2);

    Launch({0, 0}, 3);
    EXPECT_FALSE(MapMgr::IsPurifying());
    EXPECT_EQ(Exp(), 5) << "everything that the power carries";

    Load(TestMap{"..1"});
    Launch({0, 0}, 4);
    RunUntil([] { return !MapMgr::IsPurifying(); });
    // Starting from 5, the cell takes 3 of the 4 points, the remaining 1 becomes experience and
    // the cure itself gives 1, which makes 7.
    EXPECT_EQ(Exp(), 7) << "the surplus counts once";

    TestMap hopeless{"..1"};
    // The player is at level 1, so this cell cannot take the power and all 4 points must turn up
    // in the score.
    hopeless.At({2, 0}).purificationLevel = 99;
    Load(hopeless, GameState::LevelModel);
    const int score = ChapterModel::ChapterScore();
    Launch({0, 0}, 4);
    RunUntil([] { return !MapMgr::IsPurifying(); });
    EXPECT_EQ(ChapterModel::ChapterScore(), score + 4) << "a chapter gives points instead";
}

TEST_F(Land, AnObjectEntersTheHandbookWhenAllItsCellsAreCured) {
    HandbookModel::LoadGameDataFromServer({}, {});
    Load(TestMap{".11", ".11"}.With({1, 0}, kStoneShed));
    // The shed covers these four cells. The status is checked before each cure, so it must still
    // be Locked with three cells cured and may change only after the fourth.
    for (const Point cell : {Point{1, 0}, Point{2, 0}, Point{1, 1}, Point{2, 1}}) {
        EXPECT_EQ(HandbookModel::GetHandbookStatus(kStoneShed), HandbookStatus::Locked);
        MapMgr::GetMapGridData(cell)->SetCurPurificationValue(999);
    }
    EXPECT_EQ(HandbookModel::GetHandbookStatus(kStoneShed), HandbookStatus::UnlockButNoClick);
}

TEST_F(Land, CureCountsAreReportedAfterTheLastPowerExceptInChapters) {
    // Imitates two powers in flight without launching them: the count goes from 2 to 1 to 0 while
    // the changes are recorded by hand. Returns the reports with "last" placed between those sent
    // before the final power landed and those sent after it.
    const auto play = [&](GameState map, int cmd) {
        Load({".33"}, map);
        MapMgr::SetPurificationCount(2);
        MapMgr::SetPurificationPowerGridCureValueChangeList({.point = {1, 0}, .cure_count = 1});
        MapMgr::SetPurificationPowerGridCureValueChangeList({.point = {2, 0}, .cure_count = 4});
        // A second count for the same cell replaces the first, so 6 is reported and not 1 or 7.
        MapMgr::SetPurificationPowerGridCureValueChangeList({.point = {1, 0}, .cure_count = 6});
        MapMgr::SetPurificationPowerGridAllChangeList(
            {.point = {2, 0}, .state = GameProto::GRID_STATE_UNLOCK_AND_CURED, .exp = 2});
        MapMgr::purifyingExp = 1;
        MapMgr::SetPurificationCount(1);
        auto sent = TerrainSent(cmd);
        sent.emplace_back("last");
        MapMgr::SetPurificationCount(0);
        std::ranges::copy(TerrainSent(cmd), std::back_inserter(sent));
        return sent;
    };
    // The cure goes out while a power is still in flight, the count only after the last one. The
    // count of 4 for 2,0 never appears, because that cell has been cured in the meantime.
    const auto both = ElementsAre("7: 2,0 2/0/0", "last", "4: 1,0 0/0/6");
    EXPECT_THAT(play(GameState::LevelModel, CmdProto::UpdateTerrainState), ElementsAre("last"));
    EXPECT_THAT(play(GameState::AnniversaryScene, CmdProto::AnniversaryCmdUpdateTerrain), both);
    // Experience is not reset between the plays, so this 0 covers both maps above. The home map
    // must come last: its 3 points are 2 from the cured cell and 1 from purifyingExp.
    EXPECT_EQ(Exp(), 0);
    EXPECT_THAT(play(GameState::MainSceneMode, CmdProto::UpdateTerrainState), both);
    EXPECT_EQ(Exp(), 3);
}

TEST_F(Land, ADelayedCureCountDoesNotOverwriteANewerOne) {
    Load({".3"});
    MapMgr::SetPurificationCount(1);
    MapMgr::SetPurificationPowerGridCureValueChangeList({.point = {1, 0}, .cure_count = 1});
    // Sends a count of 9 while the older count of 1 still waits for the last power. When the
    // counter reaches 0, the 1 must not follow and set the cell back.
    MapMgr::SendGridStatusChange(UpdateTerrainEventType::CureCountChange,
                                 {{{1, 0}, {.point = {1, 0}, .cure_count = 9}}});
    MapMgr::SetPurificationCount(0);
    EXPECT_THAT(TerrainSent(), ElementsAre("4: 1,0 0/0/9"));
}

TEST_F(Land, LeavingTheMapSpendsAndReportsAllPowersAtOnce) {
    Load({"..31.3"});
    for (const int power : {2, 2, 22, 1}) Launch({1, 0}, power);
    RunSeconds(0.1);
    ReleasedPowers::Book();
    EXPECT_FALSE(MapMgr::IsPurifying());
    int left = 0;
    // Adds up what the dead cells still need, with 0 for a cured one, so the result does not
    // depend on which cell each power hits. The needs are 20, 3 and 20, the powers carry 27, and
    // 16 must remain. A smaller loss would show that surplus points vanished.
    for (const int x : {2, 3, 5})
        left += Cell(x, 0).IsCured() ? 0 : Cell(x, 0).deadLandData->pureNeed1 - Cell(x, 0).CurPurificationValue();
    EXPECT_EQ(left, 20 + 3 + 20 - 27);
    EXPECT_THAT(TerrainSent(), ElementsAre(testing::StartsWith("7: "), testing::StartsWith("4: ")));
}

TEST_F(Land, APurifierNextToCuredLandReportsEveryCellThatItCures) {
    Load(TestMap{".1S.",  //
                 "121.",  //
                 ".S.."}
             .With({1, 1}, kPurifier));
    // Gives the purifier a cured neighbour, which starts its work. The cell is changed directly,
    // and no report for it is expected below.
    Cell(0, 1).SetStatus(UnlockAndCured);
    Skip(11);
    RunSeconds(2);
    // The purifier's own cell comes first, in a report of its own, and its dead neighbours follow
    // together in a second one.
    EXPECT_THAT(TerrainSent(), ElementsAre("7: 1,1 2/0/0", "7: 2,1 2/0/0 1,0 2/0/0"));
    EXPECT_EQ(Cell(1, 2).Status(), Locked);
    EXPECT_EQ(At(1, 1), nullptr);
    EXPECT_EQ(Exp(), 2);
}

TEST_F(Land, AChapterIsLostWhenItsLastCuredCellDies) {
    Load({"..1"}, GameState::LevelModel);
    MapMgr::ChangeMapGridStatusToDead({0, 0}, 2);
    EXPECT_EQ(Cell(0, 0).deadLandData->id, 2);
    EXPECT_NE(ChapterModel::ChapterStatus(), ChapterState::ChapterFailed);
    // The cell is already dead, so this call must only log a failure. One cured cell is left at
    // 1,0, and its death then loses the chapter.
    MapMgr::ChangeMapGridStatusToDead({0, 0}, 2);
    EXPECT_THAT(TakeLoggedFailures(), ElementsAre(testing::HasSubstr("存储的净化地形有误")));
    MapMgr::ChangeMapGridStatusToDead({1, 0}, 1);
    EXPECT_EQ(ChapterModel::ChapterStatus(), ChapterState::ChapterFailed);
}

TEST_F(Land, TidyingGroupsEqualObjectsWithoutOverlaps) {
    Load(TestMap{"......",  //
                 "1.....",  //
                 "......",  //
                 "......"}
             .With({5, 3}, kCrystal)
             .With({3, 3}, kCrystal)
             .With({0, 3}, kSprout)
             .With({0, 1}, kSprout)
             .With({2, 0}, kStoneShed)
             .With({4, 0}, kHouse));
    const MapObject* house = At(4, 0);
    MapMgr::SortOutAllGrid();
    EXPECT_EQ(At(4, 0), house);
    EXPECT_EQ(IdAt(0, 1), kSprout) << "objects on dead land stay";
    const auto reports = TakeReports();
    ASSERT_EQ(reports.size(), 1u);
    // Of the six objects, the house keeps its place and the sprout on dead land is left alone, so
    // four are removed and four added.
    EXPECT_EQ(reports[0].remove_coord_size(), 4);
    ASSERT_EQ(reports[0].add_object_size(), 4);
    EXPECT_EQ(IdAt(0, 0), kCrystal);
    EXPECT_TRUE(IdAt(1, 0) == kCrystal || IdAt(1, 1) == kCrystal);
    for (const auto& added : reports[0].add_object()) {
        const MapObject* object = At(static_cast<int>(added.coord().x()), static_cast<int>(added.coord().y()));
        ASSERT_EQ(object->Id(), static_cast<int>(added.object().id()));
        EXPECT_TRUE(object->IsPurified());
        // A cell holds one object, so if two objects overlapped, one of them would find the other
        // in a shared cell.
        for (const auto& cell : object->StaticMapGridList()) EXPECT_EQ(cell->Entity(), object);
    }
}

TEST_F(Land, TidyingPutsObjectsWithoutRoomIntoABall) {
    // The shed fills the whole two by two block at the left. Once the crystal has moved to 0,0, no
    // such block is free, so the shed has to go into the ball.
    Load(TestMap{"..~.", "..~~"}.With({0, 0}, kStoneShed).With({3, 0}, kCrystal));
    MapMgr::SortOutAllGrid();
    EXPECT_EQ(IdAt(0, 0), kCrystal);
    const auto report = TakeReports().at(0);
    EXPECT_EQ(report.remove_coord_size(), 2);
    EXPECT_EQ(report.add_object_size(), 1);
    ASSERT_EQ(report.add_floating_size(), 1);
    EXPECT_EQ(static_cast<int>(report.add_floating(0).include_objects().at(0).id()), kStoneShed);
}

TEST_F(Land, RaidersDarkenTheHomeMapButNotBelowAHouse) {
    // Must be set before Load, which applies the raid. The list holds a repeated cell, a cell
    // under the house and one beyond the map's edge.
    PlunderInitialPromptUIModel::pointList = {{0, 0}, {1, 0}, {1, 0}, {2, 0}, {40, 0}};
    const TestMap home = TestMap{"....", "...."}.With({1, 0}, kSpruce).With({2, 0}, kHouse);
    home.cureCounts->purificationList.push_back({.x = 0, .y = 0, .value = 8});
    Load(home);
    EXPECT_EQ(Cell(0, 0).CurPurificationValue(), 0) << "the cell must be cured again";
    // The repeated cell 1,0 is listed once, and both cells are now dead at level 1 with a count of
    // 0, despite the 8 points stored for 0,0.
    EXPECT_THAT(TerrainSent(), ElementsAre("3: 0,0 1/1/0 1,0 1/1/0"));
    EXPECT_TRUE(At(2, 0)->IsPurified());
    EXPECT_EQ(Cell(2, 0).deadLandData, nullptr);
    EXPECT_THAT(TakeLoggedFailures(), ElementsAre(testing::HasSubstr("outside the map")));
}

TEST_F(Land, TheRaidMapShowsTheLootAndSkipsInvalidCells) {
    const auto rows = TableDataMgr::GetAllMapObjectDatas();
    const auto loot = std::ranges::find_if(rows, [](const auto& row) { return row->canScramble; });
    ASSERT_NE(loot, rows.end());
    std::vector<GameProto::Grid_data> cells;
    const auto add = [&](Point at, int entity, unsigned deadLevel = 0, unsigned seal = 0) {
        GameProto::Grid_data& cell = cells.emplace_back();
        cell.mutable_coord()->set_x(static_cast<unsigned>(at.x));
        cell.mutable_coord()->set_y(static_cast<unsigned>(at.y));
        cell.mutable_terrain()->set_id(1);
        cell.mutable_entity()->set_id(static_cast<unsigned>(entity));
        cell.set_dead_level(deadLevel);
        cell.set_seallock_id(seal);
    };
    add({3, 1}, (*loot)->id);
    add({6, 2}, 50101);
    add({7, 1}, 999'999);
    add({8, 2}, 0, 3);
    add({9, 2}, kCrystal, 0, 502);
    add({10, 2}, 0, 0, 150);
    add({5, 4}, kHouse);
    add({6, 4}, kCrystal);
    add({700, 2}, kCrystal);
    GameProto::Sky_data sky;
    // Sky positions are sent in thousandths of a map unit: 12500 and -3000 become 12.5 and -3.
    sky.set_x(12'500);
    sky.set_y(-3'000);
    sky.mutable_object()->set_id(70014);
    MapObject* cloud = nullptr;
    // Every object that is made overwrites the pointer, so the position check below relies on the
    // sky object being made last.
    MapMgr::Event_MapObjectOutPool.Add([&](MapObject& made) { cloud = &made; });

    MapMgr::LoadPlunderData(cells, {sky}, true);
    FinishLoad();
    EXPECT_THAT(TakeLoggedFailures(),
                ElementsAre(testing::HasSubstr("outside the map"), testing::HasSubstr("No room")));
    EXPECT_EQ(Cell(3, 1).Status(), UnlockAndCured);
    // The cell was listed with dead level 0, yet it ends up dead at level 1, unlike the loot's
    // cell, which is open.
    EXPECT_EQ(Cell(6, 2).deadLandData->id, 1);
    EXPECT_EQ(IdAt(7, 1), 70052);
    EXPECT_EQ(Cell(8, 2).deadLandData->id, 3);
    EXPECT_EQ(At(9, 2), nullptr);
    EXPECT_NE(Cell(9, 2).sealLock->Object().Name(), Cell(10, 2).sealLock->Object().Name());
    EXPECT_EQ(Cell(5, 4).Status(), UnlockAndCured);
    // The house at 5,4 also covers this cell, so the crystal listed here finds no room and causes
    // the second logged failure.
    EXPECT_EQ(IdAt(6, 4), kHouse);
    EXPECT_EQ(Cell(11, 2).Vegetation(), nullptr) << "not listed";
    EXPECT_EQ(cloud->Object().Position().XY(), Vec2(12.5f, -3));

    MapMgr::SealOneLand({3, 1});
    MapMgr::SealOneLand({10, 2});
    EXPECT_EQ(Cell(3, 1).Status(), UnlockButDead);
    EXPECT_EQ(Cell(10, 2).Status(), Locked);
    // Sealing has changed a cell of the raided map, but this must not be reported as a change of
    // terrain.
    EXPECT_THAT(TerrainSent(), IsEmpty());
}
