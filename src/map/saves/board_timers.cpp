#include "storage/board_timers.h"

#include <memory_resource>
#include <unordered_map>

#include "core/app/global_variable.h"
#include "core/time/real_time.h"
#include "engine/base/debug.h"
#include "engine/scene/object.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "net/net_mgr.h"
#include "storage/local_cache.h"
#include "storage/map_object_timer_control.h"
#include "storage/storage_notices.h"
#include "storage/table_layout.h"

namespace {

struct Board {
    GameState map;
    std::string_view table;
    std::pmr::unsynchronized_pool_resource spareEntries{};
    /// Changed objects by cell. An empty handle means that the object has left the cell.
    std::pmr::unordered_map<Point, UseRef> dirty{&spareEntries};
    float sinceFlush = 0, sinceFullSave = 0;
};
struct Boards {
    Board home{GameState::MainSceneMode, "map_object_local_data"};
    Board anniversary{GameState::AnniversaryScene, "anniversary_map_object_local_data"};
};
Boards& TheBoards() {
    static auto* boards = new Boards;
    return *boards;
}

bool CanSave(GameState map) {
    return LocalCache::KnowsCountdowns() && MapMgr::IsInPlay() && GlobalVariable::GetGameState() == map;
}

/// Returns the current map's board, or null if it can't be saved now.
Board* PresentBoard() {
    auto& [home, anniversary] = TheBoards();
    return CanSave(home.map) ? &home : CanSave(anniversary.map) ? &anniversary : nullptr;
}

/// Returns the object whose anchor is this cell, or null.
const MapObject* AnchoredAt(const MapGrid& cell) {
    const MapObject* object = cell.Entity();
    return object && object->BasicData() && object->StaticPos() == cell.point ? object : nullptr;
}

UseRef HandleOf(const MapObject* object) {
    return object ? &object->Object() : nullptr;
}
const MapObject* ObjectOf(const UseRef& handle) {
    const SceneObject* found = handle.Get();
    return found ? found->Get<MapObject>() : nullptr;
}

void FillTable(std::string_view name) {
    static constexpr int kNoObject = 999999;
    Database& database = LocalCache::Connection();
    const TableLayout& table = TableLayoutOf(name);
    // Fill the table completely or not at all: later updates would not find their rows in a half-filled table.
    Transaction transaction(database);
    database.Create(table);
    Command insert(database, ReplaceStatement(table));
    for (const auto& cell : MapMgr::MapGrids()) {
        const auto [x, y] = cell->point;
        if (const MapObject* object = AnchoredAt(*cell)) {
            insert(0, x, y, object->Id(), object->CollectChargeTime(), object->DerivativeTimeLeft(),
                   object->ClickOutPutCooldownCurrentTime(), object->SurvivalTime(), object->SavedBuildProgress());
        } else {
            insert(1, x, y, 0, kNoObject, kNoObject, kNoObject, kNoObject, kNoObject);
        }
    }
    transaction.Commit();
}

void WriteBoard(const Board& board) {
    Database& database = LocalCache::Connection();
    const TableLayout& table = TableLayoutOf(board.table);
    Transaction transaction(database);
    if (!database.HasTable(board.table)) FillTable(board.table);
    Command update(database, UpdateCellStatement(table,
                                                 "delete_flag id collect_recharge_time spawn_recharge_time "
                                                 "tap_recharge_time dead_time foundation_progress"));
    Command markEmpty(database, UpdateCellStatement(table, "delete_flag"));
    for (const auto& [cell, handle] : board.dirty) {
        const MapObject* object = ObjectOf(handle);
        if (!object) {
            markEmpty(1, cell.x, cell.y);
            continue;
        }
        const Point anchor = object->StaticPos();
        update(0, object->Id(), static_cast<int>(object->CollectChargeTime()),
               static_cast<int>(object->DerivativeTimeLeft()),
               static_cast<int>(object->ClickOutPutCooldownCurrentTime()), static_cast<int>(object->SurvivalTime()),
               object->SavedBuildProgress(), anchor.x, anchor.y);
    }
    transaction.Commit();
}

}  // namespace

bool BoardTimers::CanSaveBaseCampMapObjectDataChange() {
    return CanSave(GameState::MainSceneMode);
}
bool BoardTimers::CanSaveAnniversaryMapObjectDataChange() {
    return CanSave(GameState::AnniversaryScene);
}

void BoardTimers::CreateMapObjectLocalDataTable(std::string_view tableName) {
    WriteToCache([&] {
        if (!LocalCache::CheckHasTable(tableName) && LocalCache::IsOpen()) FillTable(tableName);
    });
}

void BoardTimers::RecordDirtyMapObject(Point cell, MapObject* object) {
    if (Board* board = PresentBoard()) board->dirty.insert_or_assign(cell, HandleOf(object));
}

void BoardTimers::Update() {
    Board* board = PresentBoard();
    if (!board) return;
    const float seconds = RealTime::DeltaSeconds();
    board->sinceFullSave += seconds;
    if (board->sinceFullSave > BATCH_UPDATE_ALL_INTERVAL) SaveAllMapObject();
    board->sinceFlush += seconds;
    if (board->sinceFlush > BATCH_UPDATE_INTERVAL) {
        board->sinceFlush = 0;
        SaveDirtyMapObjects();
    }
}

void BoardTimers::SaveAllMapObject() {
    Board* board = PresentBoard();
    if (!board) return;
    Debug::Log("保存大本营所有物体属性");
    board->sinceFullSave = 0;
    for (const auto& cell : MapMgr::MapGrids()) {
        if (cell->Status() == MapGridState::Locked) continue;
        const MapObject* object = cell->Entity();
        if (object && !object->BasicData()) continue;  // bridges have no basic data and are not saved
        // Mark the cell as empty first, because its row in the table may describe an earlier object. The next line then
        // records the current object at its anchor cell.
        board->dirty.insert_or_assign(cell->point, UseRef());
        if (object) board->dirty.insert_or_assign(object->StaticPos(), HandleOf(object));
    }
    SaveDirtyMapObjects();
}

void BoardTimers::SaveDirtyMapObjects() {
    Board* board = PresentBoard();
    if (!board || board->dirty.empty() || !LocalCache::IsOpen()) return;
    // Don't save changes whose reports are held back: the server may never receive these reports.
    if (NetMgr::IsHolding()) return;
    WriteToCache([&] {
        WriteBoard(*board);
        board->dirty.clear();
        // The saved countdowns now include the time away. The home map resets its own time when it has loaded.
        if (board->map == GameState::AnniversaryScene) MapObjectTimerControl::EnterAnniversary();
    });
}

void BoardTimers::SaveAllSoon() {
    if (Board* board = PresentBoard()) board->sinceFullSave = 2 * BATCH_UPDATE_ALL_INTERVAL;
}
