/*
 * Checks how a saved scene is filled from server cells and the map's layout, completed with
 * countdowns from a local table, and written back from the live board. The fixture holds the three
 * parts: layout is the fixed 2 x 2 map, server is the message that a test fills, and scene is the
 * result that the calls under test change in place. Cells() turns that result into text and pairs
 * each cell with the purification entry of the same index. The tests call Load() before they merge
 * or save, because both work on the scene that it leaves.
 */
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/base/format.h"
#include "features/island/ms_glory_model.h"
#include "features/island/ms_model.h"
#include "map/land/next_seal.h"
#include "map/saves/game_scene_model_util.h"
#include "map/saves/map_data_cache.h"
#include "protocol/messages.h"
#include "storage/entity_and_monster_data_cache.h"
#include "storage/game_scene_data.h"
#include "storage/local_cache.h"
#include "storage/map_mode.h"
#include "storage/storage_test.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

class GameScene : public BoardTest {
protected:
    GameScene() {
        LocalCache::Init(kPlayer);
        layout.width = 2;
        layout.height = 2;
        // Vegetation and seal encode the position, so an expected line shows where a value came
        // from: cell (1, 0) has vegetation 10 and seal 210, cell (0, 1) has 1 and 201.
        for (const Point cell : {Point(0, 0), Point(1, 0), Point(0, 1), Point(1, 1)}) {
            auto saved = std::make_shared<MapGridGameData>();
            saved->x = cell.x;
            saved->y = cell.y;
            saved->hasVegetation = 10 * cell.x + cell.y;
            saved->sealLockId = 200 + 10 * cell.x + cell.y;
            layout.playerDataList.push_back(saved);
        }
        layout.Init();
    }

    // Serves the cells of both the scene message and the island message. An entity of 0 leaves the
    // field untouched instead of clearing it, so a cell that is filled twice keeps its earlier
    // entity.
    template <class Cell>
    static void Fill(Cell& cell, int x, int y, int cureCount, int sealLock, int entity) {
        cell.mutable_coord()->set_x(static_cast<std::uint32_t>(x));
        cell.mutable_coord()->set_y(static_cast<std::uint32_t>(y));
        cell.set_cure_count(static_cast<std::uint32_t>(cureCount));
        cell.set_seallock_id(static_cast<std::uint32_t>(sealLock));
        cell.mutable_terrain()->set_id(1);
        if (entity > 0) cell.mutable_entity()->set_id(static_cast<std::uint32_t>(entity));
    }
    void Load(LowestSeals seals = {}) {
        const auto& cells = server.grid();
        GameSceneModelUtil::LoadDataFromServer(scene, 2, 2, layout,
                                               {cells.data(), static_cast<std::size_t>(cells.size())}, seals);
    }
    /// Returns the cells as "x y: terrain vegetation level seal entity, purification".
    std::vector<std::string> Cells() const {
        std::vector<std::string> lines;
        for (std::size_t i = 0; i < scene.mapData->playerDataList.size(); ++i) {
            const auto& cell = *scene.mapData->playerDataList[i];
            lines.push_back(Format("{0} {1}: {2} {3} {4} {5} {6}, {7}", cell.x, cell.y, cell.hasTerrain,
                                   cell.hasVegetation, cell.purificationLevel, cell.sealLockId, cell.entityId,
                                   scene.purificationData->purificationList[i].value));
        }
        return lines;
    }
    std::vector<std::shared_ptr<MapObjectGameData>>& Objects() { return scene.entityAndMonsterData->entityList; }

    GameSceneData scene;
    MapDataCache layout;
    GameProto::Camp_data server;
};

}  // namespace

TEST_F(GameScene, TakesItsCellsFromTheServer) {
    Fill(*server.add_grid(), 1, 0, 3, 12, kHouse);
    Fill(*server.add_grid(), 0, 1, 0, 7, 0);
    // With a width of 2 the valid x are 0 and 1, so this cell is logged as a failure and left out
    // while the other two still load.
    Fill(*server.add_grid(), 2, 0, 0, 5, 0);
    server.mutable_grid(0)->set_dead_level(2);
    Load();
    // Vegetation 10 and 1 come from the layout, the other values from the server. In cell (1, 0)
    // the level 2 is the dead level and the last number 3 is the cure count. With the default
    // seals, cells that the server did not send are absent.
    EXPECT_THAT(Cells(), ElementsAre("1 0: 1 10 2 12 102, 3", "0 1: 1 1 0 7 0, 0"));
    EXPECT_THAT(TakeLoggedFailures(), ElementsAre(HasSubstr("outside the map")));

    // Drops the cell outside the map. Otherwise the next loads would log it again, and the count
    // of one failure at the end would not hold.
    server.mutable_grid()->DeleteSubrange(2, 1);
    // Both pointers name the same variable, so it ends as the lowest seal of all four cells: 12,
    // 7, 200 and 211 give 7.
    const LowestSeals seals{&NextSeal::SeallockId, &NextSeal::SeallockId};
    Load(seals);
    EXPECT_THAT(Cells(), ElementsAre("1 0: 1 10 2 12 102, 3", "0 1: 1 1 0 7 0, 0", "0 0: 0 0 0 200 0, 0",
                                     "1 1: 0 11 0 211 0, 0"));
    EXPECT_EQ(NextSeal::SeallockId, 7);
    // A value that is already lower than the seals of the cells stays: 5 is below 7.
    NextSeal::SeallockId = 5;
    Load(seals);
    EXPECT_EQ(NextSeal::SeallockId, 5);
    // A negative width is refused with one logged failure. The scene then has the layout's width
    // and no cells, so nothing of the previous load is left.
    GameSceneModelUtil::LoadDataFromServer(scene, -1, 2, layout, {});
    EXPECT_EQ(scene.mapData->width, layout.width);
    EXPECT_THAT(Cells(), IsEmpty());
    EXPECT_THAT(TakeLoggedFailures(), testing::SizeIs(1));
}

TEST_F(GameScene, ReadsTheIslandFromItsOwnCells) {
    GameProto::Davidiv_island_data island;
    island.mutable_map_size()->set_width(2);
    island.mutable_map_size()->set_height(2);
    // The island reads the cure count in its own way: 3 gives level 1 and purification 0, while
    // the 0 of the second load gives level 0 and purification 1.
    Fill((*island.mutable_grid())[0], 0, 0, 3, 9, kHouse);
    const LowestSeals seals{&MSModel::SeallockId, &MSGloryModel::SeallockId};
    GameSceneModelUtil::MSLoadDataFromServer(scene, layout, island, seals);
    EXPECT_THAT(Cells(), ElementsAre("0 0: 1 0 1 9 102, 0", "1 0: 0 10 0 210 0, 0", "0 1: 0 1 0 201 0, 0",
                                     "1 1: 0 11 0 211 0, 0"));
    EXPECT_EQ(MSModel::SeallockId, 9);
    // The second variable gets the lowest seal among the cells taken from the layout, here the
    // lowest of 210, 201 and 211. The first one gets that of the cell the server sent.
    EXPECT_EQ(MSGloryModel::SeallockId, 201);
    Fill((*island.mutable_grid())[0], 0, 0, 0, 9, 0);
    GameSceneModelUtil::MSLoadDataFromServer(scene, layout, island, seals);
    EXPECT_EQ(Cells()[0], "0 0: 1 0 0 9 102, 1");
}

TEST_F(GameScene, ContinuesSavedCountdowns) {
    static constexpr std::string_view kTable = "map_object_local_data";
    const auto times = [&](std::size_t i) {
        const MapObjectGameData& object = *Objects()[i];
        return std::vector{object.collect_recharge_time, object.spawn_recharge_time, object.tap_recharge_time,
                           object.dead_time, object.delete_time};
    };
    // The clock is in milliseconds, so this is 50 s. Without saved countdowns the producer's
    // delete time is therefore 50 + 900 = 950.
    TimerMgr::MServerTimestampLong(50'000);
    Fill(*server.add_grid(), 1, 0, 0, 0, kProducer);
    Fill(*server.add_grid(), 1, 0, 0, 0, kProducer);  // a duplicate: only one of the two may get the saved countdowns
    Fill(*server.add_grid(), 1, 1, 0, 0, kHouse);
    Load();
    GameSceneModelUtil::MergeLocalData(scene, kTable);
    EXPECT_THAT(times(0), ElementsAre(300, 180, 60, 900, 950));
    EXPECT_THAT(times(2), ElementsAre(0, 0, 0, 0, 0));

    PlaceProducer({{1, 0}});
    // Created after the producer was placed, so the table holds its countdowns 12, 20, 30 and 40.
    // The first object at (1, 0) takes them, and its duplicate starts with the full ones.
    LocalCache::CreateMapObjectLocalDataTable(kTable);
    Load();
    GameSceneModelUtil::MergeLocalData(scene, kTable);
    EXPECT_THAT(times(0), ElementsAre(12, 20, 30, 40, 0));
    EXPECT_THAT(times(1), ElementsAre(300, 180, 60, 900, 950));

    MapObject& house = Place(kHouse, {{1, 1}});
    house.InitialzieFoundationData(1, 0.5f);
    LocalCache::RecordDirtyMapObject({1, 1}, &house);
    LocalCache::SaveDirtyMapObjects();
    // There is no new Load here: the merge changes the objects that are already in the scene.
    GameSceneModelUtil::MergeLocalData(scene, kTable);
    EXPECT_EQ(Objects()[2]->foundation_progress, 0.5f) << "a house that is half built stays so";
}

TEST_F(GameScene, SavesTheCurrentBoard) {
    LocalCache::CreateMapObjectLocalDataTable("map_object_local_data");
    Fill(*server.add_grid(), 0, 0, 0, 0, kHouse);
    Fill(*server.add_grid(), 1, 0, 0, 0, 0);
    Fill(*server.add_grid(), 1, 1, 0, 0, 0);
    Load();
    // The spirit and the cloud are placed without cells, so they appear in the object list after
    // the save, but no cell carries their id.
    Place(kSpirit).SetMonsterOnlyId(9);
    Place(kCloud);
    Place(kProducer, {{1, 0}, {1, 1}});
    Cell(1, 1).deadLandData = TableDataMgr::GetSingleDeadLandData(2);
    Cell(1, 1).SetCurPurificationValue(4);

    // While this flag is set, saving leaves the scene as it was loaded, so the one object is still
    // the server's house.
    MapMgr::isMapInitializeLoading = true;
    GameSceneModelUtil::SaveSceneData(scene);
    EXPECT_EQ(Objects().size(), 1u) << "not while it is being built";
    MapMgr::isMapInitializeLoading = false;
    GameSceneModelUtil::SaveSceneData(scene);
    // The board replaces what was loaded: the house does not stand on it and disappears from (0,
    // 0). The producer's id is written at its first cell (1, 0), while its second cell (1, 1) gets
    // 0. Cell (0, 1) was not loaded and is not added.
    EXPECT_THAT(Cells(), ElementsAre("0 0: 1 0 0 0 0, 0", "1 0: 1 10 0 0 101, 0", "1 1: 1 11 2 0 0, 4"));
    std::vector<int> ids;
    for (const auto& object : Objects()) ids.push_back(object->id);
    EXPECT_THAT(ids, ElementsAre(kProducer, kSpirit, kCloud));
    EXPECT_THAT(Query("SELECT id FROM map_object_local_data WHERE x = 1 AND y = 0"), ElementsAre("101"));
}
