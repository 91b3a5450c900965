/*
 * Provides the two fixtures on which the storage tests build. The first creates a folder, fixes
 * the clock and logs a player in, then removes the folder and demands that no logged failure is
 * left. The second adds table texts and a small board, on which tests place objects and let time
 * pass. Tests change the game's global state through these helpers, save, and then look into the
 * files with `Query`, past the storage code's own caches.
 */
#pragma once

#include <SQLiteCpp/SQLiteCpp.h>
#include <gmock/gmock.h>

#include <filesystem>
#include <string>
#include <vector>

#include "config/tables.h"
#include "core/app/global_variable.h"
#include "core/player/account_data.h"
#include "core/time/real_time.h"
#include "engine/base/clock.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/scene/object.h"
#include "lifecycle/login/login_ui_model.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"

/// An empty folder for all saved data, and a player who has logged in.
class StorageTest : public testing::Test {
protected:
    StorageTest() {
        // Use a folder in memory if possible, because it is faster than a disk.
        const std::filesystem::path memory = "/dev/shm";
        const auto parent = std::filesystem::exists(memory) ? memory : std::filesystem::temp_directory_path();
        // The process number keeps test programs that run at the same time out of each other's
        // folders.
        Folders::persistent = (parent / ("storage" + std::to_string(getpid()))).string();
        std::filesystem::create_directories(Folders::persistent);
        ClockControl::UseFixedStep(0, 1'700'000'000'000);
        LogIn(kPlayer);
    }
    ~StorageTest() override {
        std::filesystem::remove_all(Folders::persistent);
        // A test that expects failures has to take them from the log itself before it ends;
        // whatever remains makes it fail here.
        EXPECT_THAT(TakeLoggedFailures(), testing::IsEmpty());
    }

    static void LogIn(int userId) {
        auto account = std::make_shared<AccountData>();
        account->userID = userId;
        LoginUIModel::SetUserAccount(std::move(account));
    }

    /// Returns the rows of a player's database as texts such as "1|2|name".
    static std::vector<std::string> Query(const std::string& sql, const std::string& file = "123.db") {
        // Opens a connection of its own, which SQLiteCpp makes read-only by default. It therefore
        // sees committed data alone, and a missing file throws instead of being created.
        const SQLite::Database database(Folders::persistent + "/" + file);
        SQLite::Statement query(database, sql);
        std::vector<std::string> rows;
        while (query.executeStep()) {
            std::string& row = rows.emplace_back();
            for (int i = 0; i < query.getColumnCount(); ++i) row += (i > 0 ? "|" : "") + query.getColumn(i).getString();
        }
        return rows;
    }

    // The default file name of `Query` contains this number, so both have to change together.
    static constexpr int kPlayer = 123;
};

/// A board of 3 x 2 cured cells on the home map.
class BoardTest : public StorageTest {
protected:
    // These numbers must match the ids in the table texts below, where `Place` makes an object
    // look up its row.
    static constexpr int kProducer = 101, kHouse = 102, kSpirit = 103, kCloud = 104;

    BoardTest() {
        const std::string objects = R"([
            {"id": 101, "canClick": true, "canHarvest": true, "canSpawn": true, "liveTime": [1, 900]},
            {"id": 102, "canHarvest": true},
            {"id": 103, "illustration": 5, "detachGrid": true},
            {"id": 104, "detachGrid": true, "save": 3, "liveTime": [1, 900]}])";
        const std::string harvests = R"([{"id": 101, "cooldown": 300}, {"id": 102, "cooldown": -1}])";
        // The home map and the event map get the same texts, so an object can be placed under
        // either game state.
        UseTableTexts({{"MapObjectDataTable", objects},
                       {"EventTemplateMapObjectDataTable", objects},
                       {"HarvestEventDataTable", harvests},
                       {"EventTemplateHarvestEventDataTable", harvests},
                       {"BuildShopDataTable", R"([{"id": 1}])"},
                       {"SpawnEventDataTable", R"([{"id": 101, "interval": [120, 180]}])"},
                       {"TapEventDataTable", R"([{"id": 101, "cooldown": 60}])"},
                       {"DeadLandDataTable", R"([{"id": 1, "pureNeed1": 50}, {"id": 2, "pureNeed1": 50}])"}});
        RealTime::StartTime();
        EnterMap(GameState::MainSceneMode, 3, 2);
    }

    // Replaces the whole grid by new, unlocked cells. It does not itself remove objects that were
    // placed before, so a test that enters another map has to place its objects afterwards.
    static void EnterMap(GameState map, int width, int height) {
        GlobalVariable::SetGameState(map);
        MapMgr::isMapInitializeLoading = false;
        MapMgr::MapGrids() = {width, height};
        for (int x = 0; x < width; ++x) {
            for (int y = 0; y < height; ++y) {
                auto& cell = MapMgr::MapGrids()[{x, y}] = std::make_shared<MapGrid>();
                cell->point = {x, y};
                cell->SetStatus(MapGridState::UnlockAndCured);
            }
        }
    }
    // The cell must lie inside the grid that `EnterMap` has filled.
    static MapGrid& Cell(int x, int y) { return *MapMgr::MapGrids()[{x, y}]; }

    /// Creates an object on these cells, the first of which is its anchor. Without cells, the object is outside the
    /// grid.
    static MapObject& Place(int id, std::vector<Point> cells = {}) {
        auto& object = SceneObject::Create("object").Add<MapObject>();
        object.RefreshTableData(id);
        for (const Point cell : cells) {
            // Cell and object must know each other, so each link is made in both directions. The
            // cells have to exist already.
            MapMgr::MapGrids()[cell]->SetEntity(&object);
            object.StaticMapGridList().push_back(MapMgr::MapGrids()[cell]);
        }
        if (!cells.empty()) object.SetStaticPos(cells.front());
        MapMgr::entityMapObjectDic()[id].push_back(&object);
        return object;
    }
    static MapObject& PlaceProducer(std::vector<Point> cells) {
        MapObject& object = Place(kProducer, std::move(cells));
        // Each timer gets a different value, so that two of them swapped in a save would be
        // noticed.
        object.SetPausedSeconds(MapObjectSignStateEnum::Collect, 12.7f);
        object.SetPausedSeconds(MapObjectSignStateEnum::Derivative, 20);
        object.SetPausedSeconds(MapObjectSignStateEnum::Click, 30.5f);
        object.SetPausedSeconds(MapObjectSignStateEnum::Survival, 40);
        return object;
    }

    /// Lets this time pass in a single frame, and calls `update`.
    static void Wait(double seconds, void (*update)()) {
        // The clock has to move before `RealTime` reads it, and both before `update`, which would
        // otherwise still see the old time. Two seconds give one update, not many short ones.
        ClockControl::Jump(seconds);
        RealTime::StaticUpdate();
        update();
    }
};
