/*
 * Checks the database that mirrors the event map during play. InitializeDataTabel writes one row
 * for each cell of the board, later changes are handed over one by one, and SaveInTime::Update
 * writes them once enough time has passed. Tests therefore call Flush before they read a change.
 * Cells() and Monsters() query the database file itself, so they show what has really been written
 * and not what is still waiting.
 */
#include "map/saves/save_in_time.h"

#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "storage/result_table.h"
#include "storage/storage_test.h"

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

namespace {
class SaveInTimeTest : public BoardTest {
protected:
    SaveInTimeTest() {
        GlobalVariable::SetGameState(GameState::EventTemplate);
        SaveInTime::Init(kPlayer);
    }
    static std::vector<std::string> Cells() { return Query("SELECT * FROM map_object_data", "123_in_time.db"); }
    static std::vector<std::string> Monsters() { return Query("SELECT * FROM map_monster_data", "123_in_time.db"); }
    static void Flush() { Wait(0.11, SaveInTime::Update); }
};
}  // namespace

TEST_F(SaveInTimeTest, BeginsWithTheWholeBoard) {
    MapObject& producer = PlaceProducer({{0, 1}, {1, 1}});
    // This is more than 32 bits can hold (at most 4,294,967,295), so the value must stay 64 bits
    // wide on its way into the table.
    producer.SetCurrentHP(5'000'000'000);
    producer.SetMapObjectSignState(static_cast<int>(MapObjectSignStateEnum::Collect));
    producer.CollectInit(2, 0, 0, false);
    // 12.7 is stored as 12: the fraction is cut off, not rounded.
    producer.SetPausedSeconds(MapObjectSignStateEnum::Collect, 12.7f);
    Cell(2, 0).deadLandData = TableDataMgr::GetSingleDeadLandData(2);
    Cell(2, 0).SetCurPurificationValue(7);
    // A seal id without a seal object is written as 0 by the first fill, while (1, 0), which has
    // both, keeps its 100. UpdateMapGridTable writes the id even without the object, as the next
    // test shows.
    Cell(2, 1).sealLockId = 100;
    Cell(1, 0).sealLockId = 100;
    Cell(1, 0).sealLock = &Place(kHouse);
    SaveInTime::InitializeDataTabel();
    EXPECT_THAT(
        Cells(),
        ElementsAre("1|0|0|0|0|0|0|0|0|0|0|0|0|0|0|0|0|0|0|0", "0|101|0|1|40|2|0|12|0|0|20|0|0|30|0|5000000000|0|0|0|1",
                    "1|0|1|0|0|0|0|0|0|0|0|0|0|0|0|0|100|0|0|0", "1|0|1|1|0|0|0|0|0|0|0|0|0|0|0|0|0|0|0|0",
                    "1|0|2|0|0|0|0|0|0|0|0|0|0|0|0|0|0|7|2|0", "1|0|2|1|0|0|0|0|0|0|0|0|0|0|0|0|0|0|0|0"));

    EnterMap(GameState::EventTemplate, 4, 4);
    SaveInTime::InitializeDataTabel();
    EXPECT_THAT(Cells(), SizeIs(6)) << "another map leaves the tables as they are";
    // The tables must be deleted before the new size counts: afterwards there are 4 x 4 = 16 rows.
    SaveInTime::DeleteDataTable();
    SaveInTime::InitializeDataTabel();
    EXPECT_THAT(Cells(), SizeIs(16));
}

TEST_F(SaveInTimeTest, FollowsTheBoard) {
    SaveInTime::InitializeDataTabel();
    MapObject& producer = PlaceProducer({{0, 1}});
    // the object must be stored at its anchor {0, 1}, not at the given cell
    SaveInTime::UpdateMapObjectTable({1, 1}, &producer);
    Cell(2, 1).sealLockId = 100;
    SaveInTime::UpdateMapGridTable({2, 1});
    MapObject& spirit = Place(kSpirit);
    SaveInTime::UpdateMonsterTable(9, &spirit);
    // 0.1 s is not yet enough for a write, but together with the 0.11 s of Flush it is.
    Wait(0.1, SaveInTime::Update);
    EXPECT_THAT(Monsters(), IsEmpty());
    Flush();
    EXPECT_EQ(Cells()[1], "0|101|0|1|40|0|0|12|0|0|20|0|0|30|0|0|0|0|0|1");
    EXPECT_EQ(Cells()[5], "1|0|2|1|0|0|0|0|0|0|0|0|0|0|0|0|100|0|0|0");
    EXPECT_THAT(Monsters(), ElementsAre("9|0|103"));

    // Null marks the cell as empty by setting the first column to 1. The other columns keep their
    // old values.
    SaveInTime::UpdateMapObjectTable({0, 1}, nullptr);
    // A second update with the same id adds another row instead of replacing the first, and the
    // null below removes both.
    SaveInTime::UpdateMonsterTable(9, &spirit);
    Flush();
    EXPECT_EQ(Cells()[1], "1|101|0|1|40|0|0|12|0|0|20|0|0|30|0|0|0|0|0|1");
    EXPECT_THAT(Monsters(), ElementsAre("9|0|103", "9|0|103"));
    SaveInTime::UpdateMonsterTable(9, nullptr);
    Flush();
    EXPECT_THAT(Monsters(), IsEmpty());
}

TEST_F(SaveInTimeTest, SavesNothingOnOtherMaps) {
    SaveInTime::InitializeDataTabel();
    const auto before = Cells();
    MapObject& house = Place(kHouse, {{0, 0}});
    GlobalVariable::SetGameState(GameState::MainSceneMode);
    SaveInTime::UpdateMapObjectTable({0, 0}, &house);
    // One flush runs on the other map and one after the return. Neither writes anything, so the
    // update was dropped and not kept for later.
    Flush();
    GlobalVariable::SetGameState(GameState::EventTemplate);
    Flush();
    EXPECT_EQ(Cells(), before);
    EXPECT_EQ(SaveInTime::LoadTable("map_object_data").RowCount(), 6u);
    SaveInTime::DeleteDataTable();
    EXPECT_EQ(SaveInTime::LoadTable("map_object_data").RowCount(), 0u);
    EXPECT_FALSE(SaveInTime::haveCache());
}
