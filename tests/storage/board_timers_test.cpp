/*
 * Checks how the cells of a board reach the SQLite table of their map: when the table is created,
 * after a recorded change, in a periodic write of the whole board and in an explicit save. A test
 * creates the table, changes objects or their timers, and compares rows as text. Time passes
 * through Wait, which is given LocalCache::Update to run.
 */
#include "storage/board_timers.h"

#include "lifecycle/interruptions.h"
#include "storage/local_cache.h"
#include "storage/storage_test.h"

using testing::ElementsAre;

namespace {
constexpr std::string_view kHome = "map_object_local_data";

class BoardTimersTest : public BoardTest {
protected:
    BoardTimersTest() { LocalCache::Init(kPlayer); }
    static std::vector<std::string> Rows(const std::string& table = "map_object_local_data") {
        return Query("SELECT * FROM " + table);
    }
};
}  // namespace

// Rows are ordered by x, then y, so on this board of 3 by 2 cells the row of (x, y) is Rows()[2 *
// x + y]. A row starts with a flag, which is 1 for a cell without an object of its own, then x, y
// and the object's id. The producer covers two cells, but its id 101 stands in the row of (1, 0)
// alone.
TEST_F(BoardTimersTest, BeginWithARowForEachCell) {
    PlaceProducer({{1, 0}, {1, 1}});
    LocalCache::CreateMapObjectLocalDataTable(kHome);
    const std::string empty = "|0|999999|999999|999999|999999|999999";
    EXPECT_THAT(Rows(), ElementsAre("1|0|0" + empty, "1|0|1" + empty, "0|1|0|101|12.6999998092651|20|30.5|40|0",
                                    "1|1|1" + empty, "1|2|0" + empty, "1|2|1" + empty));
    EXPECT_THAT(Query("SELECT name FROM sqlite_master WHERE type = 'index' AND sql NOT NULL"),
                ElementsAre("map_object_local_data_index"));

    // The house arrives after the table was made. If the second call rebuilt the rows, row 4 would
    // show it.
    Place(kHouse, {{2, 0}});
    LocalCache::CreateMapObjectLocalDataTable(kHome);
    EXPECT_EQ(Rows()[4], "1|2|0" + empty) << "an existing table is left alone";
}

TEST_F(BoardTimersTest, WriteChangedCellsOnceASecond) {
    MapObject& producer = PlaceProducer({{1, 0}});
    LocalCache::CreateMapObjectLocalDataTable(kHome);
    const auto before = Rows();

    producer.SetPausedSeconds(MapObjectSignStateEnum::Collect, 8.9f);
    // Both records are for the same cell. The later one counts, so the row must show the producer.
    LocalCache::RecordDirtyMapObject({1, 0}, nullptr);
    LocalCache::RecordDirtyMapObject({1, 0}, &producer);
    // After exactly one second nothing is written; 0.01 s more is enough. The row then has whole
    // seconds, cut and not rounded: 8.9 becomes 8 and 30.5 becomes 30.
    Wait(1, LocalCache::Update);
    EXPECT_EQ(Rows(), before);
    Wait(0.01, LocalCache::Update);
    EXPECT_EQ(Rows()[2], "0|1|0|101|8|20|30|40|0");

    LocalCache::RecordDirtyMapObject({1, 0}, nullptr);
    Wait(1.01, LocalCache::Update);
    EXPECT_EQ(Rows()[2], "1|1|0|101|8|20|30|40|0") << "the row keeps the values of an object that has left";
}

TEST_F(BoardTimersTest, WriteTheWholeBoardNowAndThen) {
    // The table is made from an empty board and no change is recorded, so an id can come only from
    // the write of the whole board, which is due after more than 360 s.
    LocalCache::CreateMapObjectLocalDataTable(kHome);
    PlaceProducer({{0, 0}, {0, 1}});
    Place(kHouse, {{2, 1}});
    Cell(2, 1).SetStatus(MapGridState::Locked);
    Wait(360, LocalCache::Update);
    EXPECT_EQ(Rows()[0].front(), '1');
    Wait(0.01, LocalCache::Update);
    EXPECT_EQ(Rows()[0], "0|0|0|101|12|20|30|40|0");
    EXPECT_EQ(Rows()[1].front(), '1') << "only the anchor cell has the object";
    EXPECT_EQ(Rows()[5].front(), '1') << "a locked cell is skipped";
}

TEST_F(BoardTimersTest, AreNotSavedFromADiscardedGame) {
    MapObject& producer = PlaceProducer({{1, 0}});
    LocalCache::CreateMapObjectLocalDataTable(kHome);
    const auto before = Rows();
    const auto change = [&] {
        producer.SetPausedSeconds(MapObjectSignStateEnum::Collect, 0);
        LocalCache::RecordDirtyMapObject({1, 0}, &producer);
        LocalCache::SaveAllMapObject();
    };
    // From here on neither a record nor a full save reaches the table, until Init is called again.
    Interruptions::DropTimers();
    change();
    EXPECT_EQ(Rows(), before);
    LocalCache::Init(kPlayer);
    change();
    EXPECT_NE(Rows(), before);
}

TEST_F(BoardTimersTest, AreSavedForTheHomeMapAndTheAnniversaryMapOnly) {
    LocalCache::CreateMapObjectLocalDataTable(kHome);
    LocalCache::CreateMapObjectLocalDataTable("anniversary_map_object_local_data");
    LocalCache::CreateMapObjectLocalDataTable("MountainsSeas_map_object_local_data");
    MapObject& house = Place(kHouse, {{0, 0}});

    const auto recordAndSave = [&] {
        LocalCache::RecordDirtyMapObject({0, 0}, &house);
        LocalCache::SaveDirtyMapObjects();
    };
    GlobalVariable::SetGameState(GameState::AnniversaryScene);
    recordAndSave();
    EXPECT_EQ(Rows("anniversary_map_object_local_data")[0].substr(0, 10), "0|0|0|102|");

    GlobalVariable::SetGameState(GameState::MountainsSeas);
    recordAndSave();
    GlobalVariable::SetGameState(GameState::MainSceneMode);
    // A change recorded while the map is being cleared is dropped, not postponed: the save after
    // the flag is reset still writes nothing.
    MapMgr::isMapClearing = true;
    recordAndSave();
    MapMgr::isMapClearing = false;
    LocalCache::SaveDirtyMapObjects();
    EXPECT_EQ(Rows("MountainsSeas_map_object_local_data")[0].front(), '1');
    EXPECT_EQ(Rows()[0].front(), '1');
}
