/*
 * Times the ways in which the game saves: everything, a festival board after a booking, ten
 * changed cells, and the record of one request. Prepare builds one board and one save file, which
 * the benchmarks share, so a benchmark that changes the board's layout has to put it back. The
 * whole save is compared with plain inserts of the same rows, which are read from the save file
 * itself. The two small saves also report how often they would have waited for the disk.
 */
#include <SQLiteCpp/SQLiteCpp.h>
#include <benchmark/benchmark.h>

#include <filesystem>
#include <variant>

#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/player/account_data.h"
#include "engine/base/debug.h"
#include "engine/base/files.h"
#include "engine/device/preferences.h"
#include "engine/scene/object.h"
#include "features/festival/major_festivals_chapter_model.h"
#include "features/festival/monthly_activity_base_data.h"
#include "features/festival/monthly_activity_model.h"
#include "lifecycle/login/login_ui_model.h"
#include "map/board/map_grid.h"
#include "map/board/map_index.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "map/saves/base_camp_model.h"
#include "map/saves/map_data_cache.h"
#include "net/reports/own_board.h"
#include "net/unanswered/unanswered.h"
#include "promises.h"
#include "storage/game_scene_data.h"
#include "storage/local_cache.h"

// Measures saving the game. The files are kept in memory, so that the speed of the disk does not matter. Instead, the
// two functions that wait for the disk count their calls.

static int waitsForDisk = 0;
// A definition in the program takes the place of the C library's function when the linker resolves
// the name. The result 0 tells the caller that the data has reached the disk.
extern "C" int fsync(int) {
    return ++waitsForDisk, 0;
}
extern "C" int fdatasync(int) {
    return ++waitsForDisk, 0;
}

namespace {

constexpr int kSide = 35, kObjects = 600, kPlayer = 123;
constexpr int kFestivalWidth = 13, kFestivalHeight = 10;  ///< the largest festival map
constexpr int kRepetitions = 9;                           ///< enough for a steady ratio beside other programs
const std::string kGrid = "map_object_local_data";

// CopySave opens this file, so the name must match the one that LocalCache uses for kPlayer.
std::string FilePath() {
    return Folders::persistent + "/" + std::to_string(kPlayer) + ".db";
}

// Creates 35 x 35 = 1,225 cells with their saved data, and puts an object on the first 600. As y
// runs fastest, these are the 17 full columns x = 0 to 16, which hold 595, and five cells of the
// column x = 17.
void BuildBoard() {
    // Added before any object asks for its row. The object table gets the single row 7, which
    // RefreshTableData(7) needs below, and other tables are empty.
    TableDataMgr::Event_LoadTable.Add([](const std::string& name) {
        return std::string(name == "MapObjectDataTable" ? R"([{"id": 7, "canHarvest": true, "canClick": true}])"
                                                        : "[]");
    });
    MapMgr::MapGrids() = {kSide, kSide};
    int left = kObjects;
    for (int x = 0; x < kSide; ++x) {
        for (int y = 0; y < kSide; ++y) {
            auto& cell = MapMgr::MapGrids()[{x, y}] = std::make_shared<MapGrid>();
            cell->point = {x, y};
            cell->SetStatus(MapGridState::UnlockAndCured);
            auto saved = std::make_shared<MapGridGameData>();
            saved->x = x;
            saved->y = y;
            BaseCampModel::SceneData().mapData->playerDataList.push_back(saved);
            BaseCampModel::SceneData().purificationData->purificationList.push_back({x, y, 0});
            if (left-- <= 0) continue;
            auto& object = SceneObject::Create("object").Add<MapObject>();
            object.RefreshTableData(7);
            object.SetStaticPos(cell->point);
            object.StaticMapGridList().push_back(cell);
            // The cell and the object refer to each other, and the dictionary lists the object
            // under its table id, where the benchmarks find it.
            cell->SetEntity(&object);
            MapMgr::entityMapObjectDic()[7].push_back(&object);
        }
    }
}

/// Sets up a player with 600 objects on the home map, and a temporary folder for the saves. Later calls do nothing.
void Prepare() {
    // The initializer of a static variable runs once, however often the library calls the
    // benchmarks.
    static const bool once = [] {
        Debug::Enabled = false;
        // /dev/shm is a file system in memory. The process id keeps two runs at the same time
        // apart.
        Folders::persistent = "/dev/shm/bench_storage" + std::to_string(getpid());
        std::filesystem::create_directories(Folders::persistent);
        std::atexit([] { std::filesystem::remove_all(Folders::persistent); });
        auto account = std::make_shared<AccountData>();
        account->userID = kPlayer;
        LoginUIModel::SetUserAccount(std::move(account));
        GlobalVariable::SetGameState(GameState::MainSceneMode);
        MapMgr::isMapInitializeLoading = false;
        BuildBoard();
        LocalCache::Init(kPlayer);
        LocalCache::CreateMapObjectLocalDataTable(kGrid);
        // Writes the file once before anything is measured, so that BM_PlainInserts finds rows to
        // copy even when it runs alone.
        LocalCache::SaveAllData();
        return true;
    }();
    static_cast<void>(once);
}

void BM_SaveAll(benchmark::State& state) {
    Prepare();
    float seconds = 0;
    for (auto _ : state) {
        for (const auto& [id, objects] : MapMgr::entityMapObjectDic()) {
            // A new value in each iteration changes the objects, because a save of unchanged rows
            // would cost less.
            for (MapObject* object : objects) object->SetPausedSeconds(MapObjectSignStateEnum::Collect, seconds);
        }
        ++seconds;
        LocalCache::SaveAllData();
    }
}
BENCHMARK(BM_SaveAll)->Unit(benchmark::kMillisecond)->Repetitions(kRepetitions);

/// Measures saving a festival's full board. The game does this after each booking: a request that moves money or goods.
void BM_SaveAfterBooking(benchmark::State& state) {
    Prepare();
    // Swaps in an empty grid of the festival's size and keeps the home grid for the end. The 13 x
    // 10 cells copied from it lie in the columns that BuildBoard filled, so each of the 130 cells
    // holds an object.
    const auto home = std::exchange(MapMgr::MapGrids(), {kFestivalWidth, kFestivalHeight});
    MapMgr::mapWidth = kFestivalWidth;
    MapMgr::mapHeight = kFestivalHeight;
    for (int x = 0; x < kFestivalWidth; ++x) {
        for (int y = 0; y < kFestivalHeight; ++y) MapMgr::MapGrids()[{x, y}] = home[{x, y}];
    }
    auto& festival = MonthlyActivityModel::allMonthActivityDic()[MonthlyActivityType::MaojorFestival];
    festival = std::make_shared<MonthlyActivityBaseData>();
    festival->SetIsHaveFestivals(true);
    MapIndex::CurrentChapterIndex = MajorFestivalsChapterModel::CurrentChapterIndex();
    GlobalVariable::SetGameState(GameState::EventTemplate);
    // The first save happens outside the timing, so that the loop measures only the saves that
    // follow a change.
    OwnBoard::Save();
    Preferences::Save();
    float seconds = 0;
    for (auto _ : state) {
        home[{0, 0}]->Entity()->SetPausedSeconds(MapObjectSignStateEnum::Collect, ++seconds);
        OwnBoard::Save();
        Preferences::SaveChanges();
    }
    state.counters["bytes"] =
        static_cast<double>(Preferences::GetText(MajorFestivalsChapterModel::StorageKey()).size());
    // Prepare does not build the board again, so the benchmarks that run later need the home grid
    // and the game state back.
    GlobalVariable::SetGameState(GameState::MainSceneMode);
    MapMgr::MapGrids() = home;
}
BENCHMARK(BM_SaveAfterBooking)->Unit(benchmark::kMillisecond);

using Value = std::variant<std::int64_t, double, std::string>;

/// The rows of one table, and the SQL that inserts a row into an empty copy of it.
struct TableCopy {
    std::string name, insert;
    std::vector<std::vector<Value>> rows;
};

// Keeps the storage type of the value, so that the plain insert binds the same type. Anything that
// is neither an integer nor a float, such as NULL, is read as a string.
Value ReadValue(const SQLite::Column& value) {
    if (value.isInteger()) return value.getInt64();
    if (value.isFloat()) return value.getDouble();
    return value.getString();
}

/// Creates empty copies of the saved game's tables in `plain`, and returns the rows to insert.
std::vector<TableCopy> CopySave(SQLite::Database& plain) {
    const SQLite::Database saved(FilePath());
    std::vector<TableCopy> tables;
    // The table sqlite_master also lists indexes. Those that SQLite makes by itself for a key have
    // no SQL text and are left out, because they come into being with their table.
    SQLite::Statement parts(saved, "SELECT type, name, sql FROM sqlite_master WHERE sql NOT NULL");
    while (parts.executeStep()) {
        // Runs for indexes too, so that the plain inserts also pay for keeping them up to date.
        // Only tables go on to have their rows read.
        plain.exec(parts.getColumn(2).getString());
        if (parts.getColumn(0).getString() != "table") continue;
        const std::string name = parts.getColumn(1);
        SQLite::Statement rows(saved, "SELECT * FROM `" + name + "`");
        TableCopy& table = tables.emplace_back(TableCopy{name, "INSERT INTO `" + name + "` VALUES (?", {}});
        // The text already holds the first question mark, so the loop starts at 1. Three columns
        // give "VALUES (?, ?, ?)".
        for (int i = 1; i < rows.getColumnCount(); ++i) table.insert += ", ?";
        table.insert += ")";
        while (rows.executeStep()) {
            auto& row = table.rows.emplace_back();
            for (int i = 0; i < rows.getColumnCount(); ++i) row.push_back(ReadValue(rows.getColumn(i)));
        }
    }
    return tables;
}

// The baseline for BM_SaveAll: it inserts the rows in one transaction, with one prepared statement
// for each table.
void BM_PlainInserts(benchmark::State& state) {
    Prepare();
    const std::string path = Folders::persistent + "/plain.db";
    // The library can call this function several times. Creating the tables would fail if the file
    // of an earlier call were still there.
    std::filesystem::remove(path);
    SQLite::Database plain(path, SQLite::OPEN_READWRITE | SQLite::OPEN_CREATE);
    // With a write-ahead log and this setting, SQLite syncs at checkpoints and not at each commit.
    plain.exec("PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL;");
    const std::vector<TableCopy> tables = CopySave(plain);
    std::size_t count = 0;
    for (const TableCopy& table : tables) count += table.rows.size();
    for (auto _ : state) {
        SQLite::Transaction transaction(plain);
        for (const TableCopy& table : tables) {
            SQLite::Statement insert(plain, table.insert);
            for (const auto& row : table.rows) {
                int index = 0;
                for (const Value& value : row) {
                    // SQLite counts parameters from 1, so the index is raised before it is used.
                    std::visit([&](const auto& plainValue) { insert.bind(++index, plainValue); }, value);
                }
                insert.exec();
                // A statement that has run must be reset before it can take new values.
                insert.reset();
            }
        }
        // Without the commit, the destructor of the transaction would roll the inserts back.
        transaction.commit();
        // Emptying the tables is not timed. It lets each iteration insert the same keys again
        // without a conflict.
        state.PauseTiming();
        for (const TableCopy& table : tables) plain.exec("DELETE FROM `" + table.name + "`");
        state.ResumeTiming();
    }
    state.counters["rows"] = static_cast<double>(count);
}
BENCHMARK(BM_PlainInserts)->Unit(benchmark::kMillisecond)->Repetitions(kRepetitions);

void BM_FlushTenCells(benchmark::State& state) {
    Prepare();
    auto& objects = MapMgr::entityMapObjectDic()[7];
    std::size_t next = 0;
    float seconds = 0;
    const int before = waitsForDisk;
    for (auto _ : state) {
        for (int i = 0; i < 10; ++i) {
            // Goes round the 600 objects, ten in each iteration, so the first ten come up again
            // after 60 iterations.
            MapObject& object = *objects[next++ % objects.size()];
            object.SetPausedSeconds(MapObjectSignStateEnum::Collect,
                                    ++seconds);  // SQLite does not write unchanged rows
            LocalCache::RecordDirtyMapObject(object.StaticPos(), &object);
        }
        LocalCache::SaveDirtyMapObjects();
    }
    // Waits for each 100 saves: 3 waits in 200 iterations give 1.5. The count before the loop is
    // subtracted because the counter runs through the whole process.
    state.counters["waits"] = 100.0 * (waitsForDisk - before) / static_cast<double>(state.iterations());
}
BENCHMARK(BM_FlushTenCells)->Unit(benchmark::kMicrosecond);

/// Measures saving the record of a request, and removing it once the request is answered.
void BM_KeepUntilAnswered(benchmark::State& state) {
    Prepare();
    const int before = waitsForDisk;
    for (auto _ : state) {
        const int number = UnansweredRecords::Keep("Progress", R"({"task":12,"count":345})");
        // Settling the record in the same iteration keeps the records from piling up, which could
        // make later iterations slower.
        UnansweredRecords::Settle(number, [] {});
    }
    state.counters["waits"] = 100.0 * (waitsForDisk - before) / static_cast<double>(state.iterations());
}
BENCHMARK(BM_KeepUntilAnswered)->Unit(benchmark::kMicrosecond);

}  // namespace

// Finds the results by name, so renaming a benchmark or a counter needs the same change here. A
// limit of 5 waits in 100 saves allows one wait for every 20.
int main(int count, char** words) {
    const Results results(count, words);
    Promise("the whole save of a full home map, against plain inserts of its rows",
            results.Ratio("BM_SaveAll", "BM_PlainInserts"), 1.5, "x");
    Promise("the save after a booking, of a festival's full board", results.Milliseconds("BM_SaveAfterBooking"), 1,
            "ms");
    Promise("saving ten changed cells", results.Milliseconds("BM_FlushTenCells"), 0.5, "ms");
    Promise("  waits for the disk in 100 saves", results.Counter("BM_FlushTenCells", "waits"), 5);
    Promise("keeping a request until it is answered", results.Milliseconds("BM_KeepUntilAnswered"), 0.5, "ms");
    Promise("  waits for the disk in 100 requests", results.Counter("BM_KeepUntilAnswered", "waits"), 5);
}
