/*
 * Tests the board: how maps load and are restored, how damaged maps are repaired, how objects are
 * moved and removed, how free cells are found, and how a logged report is sent again. Most tests
 * draw a small map as text or as a lawn, load it, act through `MapMgr`, and compare cells, objects
 * and reports. `MapMgr` keeps its state in static members, so loading a map replaces the one
 * before. Tests that provoke errors or messages collect them with `TakeLoggedFailures`,
 * `TakeReports` or `TakeSent`.
 */
#include <gmock/gmock.h>

#include "config/rows/map_rows.h"
#include "config/rows/row_values.h"
#include "config/table_data_mgr.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/base/log.h"
#include "engine/draw/drawable.h"
#include "features/handbook/handbook_model.h"
#include "map/board/map_index.h"
#include "map/board_scene.h"
#include "map/creatures/monster_mgr.h"
#include "map/reports/data_convert.h"
#include "map/tilemap/tile_scene_object_renderer.h"
#include "protocol/messages.h"
#include "ui/windows/ui_base.h"
#include "ui/windows/ui_mgr.h"

using namespace testing;
using enum MapGridState;

namespace {

// Rows of the game's tables. Crystal and sprout cover one cell and the house 2 by 2 cells. The jar
// raises the coin limit, and the spirit is a creature, which is told from others by its `only_id`.
constexpr int kCrystal = 10101, kSprout = 20101, kHouse = 30101, kGoldJar = 30301, kSpirit = 55002;

// Keeps the order of the cells, because several tests check the order in which cells are found.
std::vector<Point> PointsOf(const MapGridList& cells) {
    std::vector<Point> points;
    for (const auto& cell : cells) points.push_back(cell->point);
    return points;
}

// Adds to `BoardScene` short ways to make records and to reduce the whole board to values that can
// be compared.
class Board : public Test, public BoardScene {
protected:
    // The id must exist in the table, as the result is dereferenced unchecked.
    static const MapObjectData& Row(int id) { return *TableDataMgr::GetSingleMapObjectData(id); }
    // `onlyId` identifies the individual, so two creatures on a map need different ones even if
    // their kinds differ.
    static MapObjectGameData Creature(int id, int onlyId) {
        MapObjectGameData record(id);
        record.only_id = onlyId;
        return record;
    }
    // Adds up both dictionaries, objects that are saved and objects that are not. Bridges are in
    // neither of them.
    static int CountRegistered() {
        std::size_t count = 0;
        for (const auto& [id, objects] : MapMgr::entityMapObjectDic()) count += objects.size();
        for (const auto& [id, objects] : MapMgr::noSaveEntityMapObjectDic()) count += objects.size();
        return static_cast<int>(count);
    }
    /// Checks that cells and objects match, and that the renderer shows each object on its cell.
    static void ExpectAgreement() {
        for (const auto& cell : MapMgr::MapGrids()) {
            SCOPED_TRACE(cell->point.ToString());
            MapObject* entity = cell->entity;
            // An empty cell must have no picture either, so a picture left behind by a move is
            // found here.
            EXPECT_EQ(MapMgr::entityRenderer->GetTileSceneObject(cell->point), entity ? &entity->Object() : nullptr);
            if (!entity) continue;
            // The object's own list must equal the area computed from its position, and must
            // contain this cell. This finds a cell that still points to an object that has moved
            // away.
            EXPECT_EQ(entity->StaticMapGridList(), MapMgr::GetMapGridDatas(entity->StaticPos(), entity->Area()));
            EXPECT_THAT(entity->StaticMapGridList(), Contains(cell));
        }
    }
    /// Describes the states and objects of all cells.
    static std::string Describe() {
        // Writes state, object id (0 if empty), cure value and seal for each cell, so that two
        // moments can be compared as one string.
        std::string text;
        for (const auto& cell : MapMgr::MapGrids()) {
            text += Format("{0}/{1}/{2}/{3} ", static_cast<int>(cell->Status()), cell->entity ? cell->entity->Id() : 0,
                           cell->CurPurificationValue(), cell->sealLock != nullptr);
        }
        return text;
    }
};

// --- loading

TEST_F(Board, CellsStartInTheStatesThatTheMapGives) {
    // The characters are the cells (0,0) to (8,0): "." is cured, a digit is dead land of that
    // level, "~" is locked, "=" is a bridge and "S" is sealed.
    TestMap map{".2~=S==11"};
    map.At({4, 0}).purificationLevel = 1;  // has no effect, because the cell's seal has priority
    // this cell is a bridge ('='), but becomes dead land, because `purificationLevel` has priority
    map.At({5, 0}).purificationLevel = 1;
    // Each entry is x, y and points. Cell 7 gets 2 points and stays dead, while cell 8 gets 3 and
    // is cured, both at level 1. The 99 points do not open the sealed cell 4.
    map.cureCounts->purificationList = {{7, 0, 2}, {8, 0, 3}, {4, 0, 99}};
    Load(map, GameState::LevelModel);
    std::vector<MapGridState> states;
    for (const auto& cell : MapMgr::MapGrids()) states.push_back(cell->Status());
    EXPECT_THAT(states, ElementsAre(UnlockAndCured, UnlockButDead, Locked, Locked, Locked, UnlockButDead, Locked,
                                    UnlockButDead, UnlockAndCured));
    EXPECT_EQ(Cell(4, 0).sealLockId, 100);
    EXPECT_TRUE(Cell(4, 0).sealLock);
    EXPECT_FALSE(Cell(2, 0).wall || Cell(2, 0).vegetation);
    EXPECT_TRUE(At(3, 0)) << "the bridge";
    EXPECT_EQ(Cell(7, 0).CurPurificationValue(), 2);
    // The bridge stands on its cell, but is not registered.
    EXPECT_EQ(CountRegistered(), 0);
}

TEST_F(Board, TheHomeMapLoadsOverSeveralFramesAndIsRestoredUnchanged) {
    // `frames` starts at 1, so it exceeds 1 only if the map was still loading when `ShowUI`
    // returned.
    int cells = 0, finishes = 0, frames = 1;
    // The event must report 1, 2, 3 and so on, once for each cell.
    const auto counting = MapMgr::Event_LoadingMapContent.Add([&](int count, int) { EXPECT_EQ(count, ++cells); });
    MapMgr::Event_MapInitialzeLoadFinish.Add([&] { ++finishes; });
    Keep(TestMap::Named("Map_BaseCamp").With(Creature(kSpirit, 7)), BaseCampModel::SceneData());
    UIMgr::ShowUI("MainUI");
    for (; MapMgr::isMapInitializeLoading && frames < 99; ++frames) RunFrame();
    EXPECT_GT(frames, 1);
    EXPECT_EQ(std::pair(cells, finishes), std::pair(1225, 1));
    MapMgr::Event_LoadingMapContent.Remove(counting);
    ExpectAgreement();

    const std::vector<Point> free = MapMgr::GetEnptyPlotList();
    // Changes the map before it is left: a moved crystal, one cell with far more points than it
    // needs, and one with a single point. `Describe` then covers both complete and partial cures.
    MapMgr::MoveMapObject(free[1], Put(free[0], kCrystal));
    const MapGridList dead = MapMgr::GetUnLockButDeadMapGrids(free[0]);
    dead[0]->SetCurPurificationValue(999);
    dead[1]->SetCurPurificationValue(1);
    const std::string left = Describe();
    const int objects = CountRegistered(), power = MapMgr::biologicalPower;

    UIMgr::HideUI("MainUI");
    EXPECT_EQ(CountRegistered(), 0);
    EXPECT_TRUE(MapMgr::MapGrids().IsEmpty() && MapMgr::sleepBuildingList().empty());
    // Loads another map in between, so that nothing of the home map can survive in the shared
    // state by chance.
    Load(TestMap::Named("1"), GameState::LevelModel);
    UIMgr::ShowUI("MainUI");
    FinishLoad();
    EXPECT_EQ(Describe(), left);
    EXPECT_EQ(std::pair(CountRegistered(), MapMgr::biologicalPower), std::pair(objects, power));
    // The creature has kept its `only_id`.
    EXPECT_TRUE(MonsterMgr::HasMonster(7));
    ExpectAgreement();
}

TEST_F(Board, PooledCreaturesAreNotListedInTheHandbook) {
    constexpr int kPrepared = 50802;
    // Empties the handbook, so that an entry can be unlocked by this test alone.
    HandbookModel::LoadGameDataFromServer({}, {});
    Load(TestMap::Named("1"), GameState::LevelModel);  // a chapter, from which the player then comes home
    Keep(TestMap::Lawn(2, 2), BaseCampModel::SceneData());
    UIMgr::ShowUI("MainUI");
    FinishLoad();
    // Without a pool the next check would prove nothing. Preparing a creature leaves it locked,
    // and creating one unlocks it.
    ASSERT_TRUE(MapMgr::HasPool(kPrepared));
    EXPECT_EQ(HandbookModel::GetHandbookStatus(kPrepared), HandbookStatus::Locked);
    MapMgr::CreateMapObject(kPrepared);
    EXPECT_EQ(HandbookModel::GetHandbookStatus(kPrepared), HandbookStatus::UnlockButNoClick);
}

TEST_F(Board, ClosingAMapsWindowDoesNotClearTheNextMap) {
    Keep(TestMap::Lawn(3, 3).With({0, 0}, kCrystal), BaseCampModel::SceneData());
    Keep(TestMap::Lawn(2, 2), AnniversaryModel::SceneData());
    UIMgr::ShowUI("MainUI");
    FinishLoad();
    UIBase& other = SceneObject::Create("AnniversaryUI").Add<UIBase>();
    other.SetName("AnniversaryUI");
    // This window is built by hand, so the map is told directly that it is shown, while the window
    // of the first map is still open.
    MapMgr::EventUIShow(other);
    UIMgr::HideUI("MainUI");
    FinishLoad();
    // The 4 free cells are those of the second map, 2 by 2. The first one would have 9.
    EXPECT_EQ(MapMgr::GetEmptyPlotCount(), 4);
    EXPECT_EQ(MapIndex::CurrentChapterIndex, 4000);
    // The stored home map is still there with its width of 3, although its window was closed while
    // another map was shown.
    EXPECT_EQ(BaseCampModel::SceneData().mapData->width, 3);
}

TEST_F(Board, ClearingTheMapStopsItsLoad) {
    // A first load and a later one must both stop.
    for (const bool isFirstLoad : {false, true}) {
        MapMgr::isInitialzeLoad = isFirstLoad;
        BeginLoad(TestMap::Lawn(20, 20).With({0, 0}, kHouse));
        MapMgr::ClearAllMapData();
        BoardScene::Run(6);
        // The flag stays set after clearing, so it does not tell that a load is still at work. The
        // count shows that no object arrives afterwards.
        EXPECT_TRUE(MapMgr::isMapInitializeLoading);
        EXPECT_EQ(CountRegistered(), 0);
    }
    // A stopped load must not disturb the next one.
    Load(TestMap::Lawn(2, 2).With({0, 0}, kHouse));
    ExpectAgreement();
}

TEST_F(Board, TimersPauseDuringALoadAndAlwaysResume) {
    // Lets time pass with each object taken from a pool, so that even a map of 4 cells is still
    // loading when it is checked below.
    MapMgr::Event_MapObjectOutPool.Add([](MapObject&) { ClockControl::Jump(0.1); });
    const TestMap map = TestMap::Lawn(2, 2).With(Creature(kSpirit, 1)).With(Creature(kSpirit, 2));
    for (const bool isCutShort : {true, false}) {
        BeginLoad(map);
        EXPECT_TRUE(MapMgr::isMapInitializeLoading && TimerMgr::IsPaused());
        // Timers have to resume on both ways out of a load, by clearing the map and by finishing.
        isCutShort ? MapMgr::ClearAllMapData() : FinishLoad();
        EXPECT_FALSE(TimerMgr::IsPaused());
        EXPECT_EQ(CountRegistered(), isCutShort ? 0 : 2);
    }
}

// --- bad input

TEST_F(Board, ADamagedMapIsLoggedButStaysPlayable) {
    // Combines unknown ids, a creature placed on a cell, two creatures with the same `only_id`,
    // and unknown values for vegetation and level. Damaged cell records follow below.
    TestMap map = TestMap::Lawn(4, 4);
    map.With({0, 0}, 424242).With({0, 1}, kSpirit).With({2, 2}, kCrystal).With(MapObjectGameData(424243));
    map.With(Creature(kSpirit, 3)).With(Creature(kSpirit + 1, 3));
    map.At({1, 0}).hasVegetation = 77;
    map.At({1, 1}).purificationLevel = 77;
    auto& records = map.layout->playerDataList;
    // Takes away the record of cell (3,3), then adds an empty record, a duplicate and one outside
    // the map.
    records.pop_back();
    records.insert(records.end(), {nullptr, records[5], std::make_shared<MapGridGameData>(MapGridGameData{-1, 9, 1})});
    map.cureCounts->purificationList = {{50, 50, 1}};
    Load(map);
    EXPECT_THAT(TakeLoggedFailures(), SizeIs(9));
    EXPECT_EQ(Cell(3, 3).Status(), Locked) << "the missing cell";
    EXPECT_EQ(IdAt(2, 2), kCrystal);
    // Two of the six objects remain, and the crystal is one of them.
    EXPECT_EQ(CountRegistered(), 2);
    EXPECT_TRUE(UIMgr::IsOpen("ConfirmUI"));
    EXPECT_EQ(Put({0, 0}, kSprout).Id(), kSprout);
    // The cell with the unknown level can still be cured, so the player is not stuck.
    Cell(1, 1).SetCurPurificationValue(999);
    EXPECT_TRUE(Cell(1, 1).IsCured());
    ExpectAgreement();
}

TEST_F(Board, AnInvalidMapSizeIsReplacedByThatOfTheCells) {
    // Zero, a negative width, and sides that fit into an int while their product does not. Each
    // time the 3 by 2 cells decide, which leaves 6 free plots.
    for (const Point size : {Point(0, 0), Point(-3, 2), Point(2'000'000'000, 2'000'000'000)}) {
        const TestMap map = TestMap::Lawn(3, 2);
        map.layout->width = size.x, map.layout->height = size.y;
        Load(map);
        EXPECT_THAT(TakeLoggedFailures(), SizeIs(1));
        EXPECT_EQ(MapMgr::GetEmptyPlotCount(), 6);
    }
    // A load without map data must log a failure and must not leave the board in its loading
    // state.
    MapMgr::LoadMapInitialzeData(nullptr, false, nullptr, nullptr, "");
    EXPECT_FALSE(MapMgr::isMapInitializeLoading);
    EXPECT_THAT(TakeLoggedFailures(), Not(IsEmpty()));
}

TEST_F(Board, ObjectsOnOccupiedCellsMoveToFreeCells) {
    // An object on the same cell as another one, one that overlaps another, and one that reaches beyond the map.
    const std::pair<Point, int> misfits[] = {{{1, 2}, kCrystal}, {{1, 0}, kHouse}, {{5, 5}, kHouse}};
    // The first house covers (0,1) to (1,2). The crystal lies on its corner (1,2), the second
    // house would share (1,1), and the third would need row and column 6, while the map ends at 5.
    for (const auto& [cell, id] : misfits) {
        Load(TestMap::Lawn(6, 6).With({0, 1}, kHouse).With(cell, id));
        EXPECT_THAT(TakeLoggedFailures(), SizeIs(2));
        // The object that was there first keeps its cells.
        EXPECT_EQ(At(1, 1), At(0, 1));
        EXPECT_EQ(MapMgr::GetMapObjectEntityCountByID(id), id == kHouse ? 2 : 1);
        const auto reports = TakeReports();
        // The repair is recognised by its one floating object. The coordinate it removes has to
        // carry the id of the misfit.
        const auto isRepair = [](const auto& report) { return report.add_floating_size() == 1; };
        const auto repair = std::ranges::find_if(reports, isRepair);
        ASSERT_NE(repair, reports.end());
        EXPECT_EQ(repair->remove_coord(0).id(), static_cast<unsigned>(id));
        ExpectAgreement();
    }
}

// --- objects on cells

TEST_F(Board, MovingAnObjectUpdatesOnlyItsOwnCells) {
    Load(TestMap::Lawn(6, 6));
    MapObject &first = Put({1, 1}, kCrystal), &second = Put({2, 1}, kCrystal);
    // These references show that neither object is given up when the other one moves or a new
    // crystal is created.
    const UseRef firstUse = &first.Object(), secondUse = &second.Object();
    MapMgr::MoveMapObject({5, 5}, second);
    Put({1, 2}, kCrystal);
    EXPECT_TRUE(firstUse && secondUse);
    EXPECT_EQ(std::tuple(At(1, 1), At(2, 1), At(5, 5)), std::tuple(&first, nullptr, &second));

    MapObject& house = Put({3, 3}, kHouse);
    // The position is the corner with the smallest coordinates, and the cells are listed column by
    // column.
    EXPECT_THAT(PointsOf(house.StaticMapGridList()), ElementsAre(Point(3, 3), Point(3, 4), Point(4, 3), Point(4, 4)));
    EXPECT_EQ(house.Object().Name(), "[3,3]_30101");
    EXPECT_THAT(MapMgr::sleepBuildingList(), ElementsAre(&house));
    ExpectAgreement();

    // The house is lifted first, so that the crystal can take (4,4), one of its four cells, before
    // the house is removed.
    MapMgr::TakeOutMapObjectEntity(house);
    MapMgr::MoveMapObject({4, 4}, first);
    MapMgr::RemoveMapObjectEntity(house);
    EXPECT_EQ(At(4, 4), &first) << "removing the lifted house must not clear a cell that is occupied again";
    EXPECT_THAT(MapMgr::sleepBuildingList(), IsEmpty());
    ExpectAgreement();
}

TEST_F(Board, AMovedObjectAndItsShadowReturnToTheirLayers) {
    Load(TestMap::Lawn(3, 3));
    MapObject& crystal = Put({0, 0}, kCrystal);
    const auto layers = [&] {
        // Collects every drawable below the crystal, so the shadow is compared as well.
        std::vector<int> all;
        for (const Drawable* part : crystal.Object().GetAllBelow<Drawable>()) all.push_back(part->SortingLayer());
        return all;
    };
    const std::vector<int> before = layers();
    MapMgr::MoveMapObject({2, 2}, crystal);
    EXPECT_EQ(layers(), before);
}

TEST_F(Board, ADraggedObjectSlidesAlongForbiddenCells) {
    Load(TestMap{".1S", "~..", "~.~"}, GameState::LevelModel);
    // Each entry is start, wanted cell and reached cell. From (0,0) the object gets to (1,0). From
    // there the seal at (2,0) blocks the way to the right, so it slides to (1,1). From (2,1) the
    // map's edge and the locked (2,2) leave it where it is.
    const std::tuple<Point, Point, Point> steps[] = {
        {{0, 0}, {2, 2}, {1, 0}}, {{1, 0}, {2, 2}, {1, 1}}, {{2, 1}, {3, 2}, {2, 1}}};
    for (const auto& [from, wanted, reached] : steps) {
        MapGridList cells;
        EXPECT_TRUE(MapMgr::IsLegalMovementOptimization(wanted, from, Point::one, cells));
        EXPECT_THAT(PointsOf(cells), ElementsAre(reached));
    }
}

TEST_F(Board, VaultsRaiseTheCoinLimitOnlyDuringPlay) {
    const int before = PlayerModel::Data().GoldCeiling();
    // A jar that comes with the loaded map does not change the limit, but one placed afterwards
    // does. Clearing the map does not lower the limit again.
    Load(TestMap::Lawn(6, 6).With({0, 0}, kGoldJar));
    EXPECT_EQ(PlayerModel::Data().GoldCeiling(), before);
    Put({3, 3}, kGoldJar);
    const int raised = PlayerModel::Data().GoldCeiling();
    EXPECT_GT(raised, before);
    MapMgr::ClearAllMapData();
    EXPECT_EQ(PlayerModel::Data().GoldCeiling(), raised);
}

TEST_F(Board, RemovingByIdRemovesAndReportsAllObjectsOfTheKind) {
    Load(TestMap{"..1"}.With({0, 0}, kCrystal).With({1, 0}, kSprout).With({2, 0}, kCrystal));
    EXPECT_EQ(MapMgr::GetMapObjectEntityCountByID(kCrystal), 1) << "the other stands on dead land";
    // This count includes the crystal on dead land.
    EXPECT_EQ(MapMgr::GetSaveEntityMapObjectCount(101), 2);
    TakeSent();
    // A repeated id and an unknown one must do no harm: one report lists both crystals once, and
    // the sprout stays.
    MapMgr::RemoveALLMapObjectByID(std::array{kCrystal, kCrystal, 424242});
    const auto reports = TakeReports();
    ASSERT_THAT(reports, SizeIs(1));
    EXPECT_EQ(reports[0].remove_coord_size(), 2);
    EXPECT_EQ(CountRegistered(), 1);
}

// --- room

TEST_F(Board, FreeCellsAreSearchedInASpiral) {
    Load(TestMap::Lawn(10, 10));
    MapMgr::SpiralOrder(MapMgr::MapGrids(), {5, 5}, {2, 2}, 10, 10, 1);
    // The start comes first, then the 12 cells around the 2 by 2 area from (5,5) to (6,6),
    // starting at (4,5).
    const std::vector<Point> aroundLarge{{5, 5}, {4, 5}, {4, 6}, {4, 7}, {5, 7}, {6, 7}, {7, 7},
                                         {7, 6}, {7, 5}, {7, 4}, {6, 4}, {5, 4}, {4, 4}};
    EXPECT_EQ(PointsOf(MapMgr::placedGridList()), aroundLarge);

    MapGridList cells;
    // Each crystal occupies the cell just found, so the next search has to go one step further:
    // the start, the 8 cells around it, then (3,4) in the second ring.
    for (const Point expected : {Point(5, 5), {4, 5}, {4, 6}, {5, 6}, {6, 6}, {6, 5}, {6, 4}, {5, 4}, {4, 4}, {3, 4}}) {
        ASSERT_TRUE(MapMgr::GetPlacableGrids(Point(5, 5), Row(kCrystal), nullptr, cells));
        EXPECT_EQ(cells[0]->point, expected);
        Put(expected, kCrystal);
    }
    // Crystals stand on these four cells, but the search treats them as free, as when they are
    // about to be vacated.
    const MapGridList vacated = MapMgr::GetMapGridDatas({5, 5}, {2, 2});
    ASSERT_TRUE(MapMgr::GetPlacableGrids(Point(5, 5), Row(kHouse), nullptr, cells, false, false, &vacated));
    EXPECT_EQ(cells, vacated);
    // The start lies outside the map, so the search begins at its edge, (0,0). That cell and (0,1)
    // are ignored, which makes (1,1) the next in the spiral.
    const MapGridList ignored = MapMgr::GetMapGridDatas({0, 0}, {1, 2});
    ASSERT_TRUE(MapMgr::GetPlacableGrids(Point(-9, 0), Row(kSprout), &ignored, cells));
    EXPECT_EQ(cells[0]->point, Point(1, 1));
    // The crystal nearest to (0,4) is at (3,4), and the spiral around it begins at (2,4).
    ASSERT_TRUE(MapMgr::GetPlacableGrids(Point(0, 4), Row(kCrystal), nullptr, cells, true));
    EXPECT_EQ(cells[0]->point, Point(2, 4)) << "beside the nearest equal";

    // Within distance 1 all cells are occupied. Within distance 2 a single cell is free, but a 2
    // by 2 area would need an occupied cell or one at distance 3.
    EXPECT_FALSE(MapMgr::GetDerivativedArea({5, 5}, Point::one, Point::one, 1, cells));
    EXPECT_FALSE(MapMgr::GetDerivativedArea({5, 5}, Point::one, {2, 2}, 2, cells))
        << "otherwise it would extend too far";
    EXPECT_TRUE(MapMgr::GetDerivativedArea({5, 5}, Point::one, Point::one, 2, cells));
}

TEST_F(Board, PlacingAnOutputFailsWithoutAFreeCell) {
    // Just (1,0) is free, as dead and locked cells do not count. The first output takes it, so the
    // second must fail.
    Load(TestMap{"1.~"});
    const auto findsNoCell = [] { return MapMgr::OutPutOneMapObject({}, Row(kCrystal), 0, {}); };
    EXPECT_FALSE(findsNoCell());
    EXPECT_EQ(DataConvert::currentAddMapObject, At(1, 0));
    EXPECT_TRUE(findsNoCell());
    // A failed output must not leave the previous object here.
    EXPECT_EQ(DataConvert::currentAddMapObject, nullptr);
    EXPECT_FALSE(MapMgr::HasEmptyPlot());
}

// --- support

TEST_F(Board, ALoggedReportIsSentAgainIfItIsReadable) {
    Load(TestMap::Lawn(3, 3).With({0, 0}, kCrystal));
    TakeSent();
    // "one" is not a number. The text is rejected as a whole, before anything is sent.
    GlobalVariable::ServerUpdateMapObjectLogData = "add_object { coord { x: one } object { id: 1 } }";
    EXPECT_THROW(MapMgr::RestorePlayerDataByServerUpdataMapobjectLog(), std::invalid_argument);
    EXPECT_THAT(TakeReports(), IsEmpty());

    GlobalVariable::ServerUpdateMapObjectLogData =
        "type: 1 add_object { coord { y: 2 } object { id: 30101 left_tap_count: -1 shop_id: 4 building_data { "
        "timestamp: 5 monster_list { only_id: 6 monster_id: 7 } } status: MAP_OBJECT_STATUS_LOCK } }";
    MapMgr::RestorePlayerDataByServerUpdataMapobjectLog();
    const auto reports = TakeReports();
    // The first report removes the crystal that is on the board, and the second adds the logged
    // object.
    ASSERT_THAT(reports, SizeIs(2));
    EXPECT_EQ(reports[0].remove_coord_size(), 1);
    const auto& added = reports[1].add_object(0);
    // The log leaves out x, which is therefore read as 0. The tap count keeps its negative sign.
    EXPECT_EQ(std::tuple(added.coord().x(), added.coord().y(), added.object().id(), added.object().left_tap_count()),
              std::tuple(0u, 2u, 30101u, -1));
    EXPECT_EQ(added.object().building_data().monster_list(0).monster_id(), 7u);
    EXPECT_EQ(added.object().status(), GameProto::MAP_OBJECT_STATUS_LOCK);
}

}  // namespace
