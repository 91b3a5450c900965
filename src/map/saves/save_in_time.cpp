/*
 * Collects changes to the board in memory and writes them in batches to a database file that
 * belongs to one user. The `Update...Table` functions only note what has changed; `Update` adds up
 * the frame times and, once the interval has passed, lets `SQLExecuteNonQuery` write the notes in
 * one transaction. Notes are keyed by cell or creature id, so repeated changes between two writes
 * end up as one note. The connection, the timer and the notes are shared by all functions here,
 * and nothing can be saved until `Init` has opened the connection.
 */
#include "map/saves/save_in_time.h"

#include <memory>
#include <unordered_map>
#include <unordered_set>

#include "config/rows/map_rows.h"
#include "core/app/is_in.h"
#include "core/time/real_time.h"
#include "engine/base/debug.h"
#include "engine/base/files.h"
#include "engine/scene/object.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "storage/database.h"
#include "storage/result_table.h"
#include "storage/storage_notices.h"
#include "storage/table_layout.h"

namespace {

constinit std::unique_ptr<Database> ownConnection;
constinit float sinceFlush = 0;

/// The cells, objects and creatures that have changed since the last write. A null `UseRef` means that the object is
/// gone.
struct Changes {
    std::unordered_map<Point, UseRef> objects;
    // Holds positions only. The values are read from the board when the batch is written, so the
    // row gets the newest state.
    std::unordered_set<Point> cells;
    std::unordered_map<int, UseRef> monsters;

    bool IsEmpty() const { return objects.empty() && cells.empty() && monsters.empty(); }
};
Changes& TheChanges() {
    // Never deleted, so the notes stay usable while other static objects are destroyed at exit.
    static auto* changes = new Changes;
    return *changes;
}

int LevelOf(const MapGrid& cell) {
    return cell.deadLandData ? cell.deadLandData->id : 0;
}

/// Saves an object in the row of its anchor cell.
class ObjectCommand {
public:
    // The order of these columns must match the order of the arguments in both functions below.
    // The cell's x and y follow last and select the row.
    explicit ObjectCommand(Database& database)
        : update(database,
                 UpdateCellStatement(TableLayoutOf(SaveInTime::MapGridTableName),
                                     "delete_flag id dead_time left_collect_count current_max_collect_mount "
                                     "collect_recharge_time left_spawn_count spawn_max_mount spawn_recharge_time "
                                     "left_tap_count tap_max_mount tap_recharge_time remain_amount hp lock_status")) {}

    void operator()(const MapObject& object) {
        // Drops the fraction: 12.9 seconds are saved as 12.
        const auto seconds = [](float left) { return static_cast<int>(left); };
        // The row is chosen by the object's present anchor, not by the cell under which the change
        // was noted.
        const Point anchor = object.StaticPos();
        update(0, object.Id(), seconds(object.SurvivalTime()), object.CurrentCollectMount(),
               object.CurrentMaxCollectMount(), seconds(object.CollectChargeTime()), object.DerivativeCurrentMount(),
               object.DerivativeCurrentMaxMount(), seconds(object.DerivativeTimeLeft()),
               object.ClickOutPutCurrentMount(), object.ClickOutPutMaxMount(),
               seconds(object.ClickOutPutCooldownCurrentTime()), object.Remain_amount(), object.CurrentHP(),
               object.MapObjectStatus(), anchor.x, anchor.y);
    }
    // Sets the delete flag and clears the other columns, so that nothing of a former object
    // remains in the row.
    void Empty(Point cell) { update(1, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, cell.x, cell.y); }

private:
    Command update;
};

Command CellCommand(Database& database) {
    return {database, UpdateCellStatement(TableLayoutOf(SaveInTime::MapGridTableName),
                                          "seal_lock purification_value purification_level")};
}

// Replaces or adds the row of a creature that still exists, and deletes the row of one that is
// gone.
void WriteMonsters(Database& database, const Changes& changes) {
    const TableLayout& table = TableLayoutOf(SaveInTime::MonsterTableName);
    Command insert(database, ReplaceStatement(table));
    Command remove(database, DeleteStatement(table, "id"));
    for (const auto& [onlyId, monster] : changes.monsters) {
        if (const SceneObject* living = monster.Get()) {
            insert(onlyId, 0, living->Get<MapObject>()->Id());
        } else {
            remove(onlyId);
        }
    }
}

void WriteChanges(const Changes& changes) {
    Transaction transaction(*ownConnection);
    WriteMonsters(*ownConnection, changes);
    ObjectCommand writeObject(*ownConnection);
    Command markEmpty(*ownConnection, UpdateCellStatement(TableLayoutOf(SaveInTime::MapGridTableName), "delete_flag"));
    for (const auto& [cell, object] : changes.objects) {
        if (const SceneObject* present = object.Get()) {
            writeObject(*present->Get<MapObject>());
        } else {
            // Changes only the flag. The other columns keep their old values, unlike after
            // `ObjectCommand::Empty`, so a reader must check the flag first.
            markEmpty(1, cell.x, cell.y);
        }
    }
    Command writeCell = CellCommand(*ownConnection);
    for (const Point point : changes.cells) {
        // the cell no longer exists if a smaller map was loaded in the meantime
        if (!MapMgr::MapGrids().Contains(point)) continue;
        const MapGrid& cell = *MapMgr::MapGrids()[point];
        writeCell(cell.sealLockId, cell.CurPurificationValue(), LevelOf(cell), point.x, point.y);
    }
    transaction.Commit();
}

void MakeTables() {
    const TableLayout& table = TableLayoutOf(SaveInTime::MapGridTableName);
    Transaction transaction(*ownConnection);
    ownConnection->Create(table);
    ownConnection->Create(TableLayoutOf(SaveInTime::MonsterTableName));
    // Each cell gets its row here first, because the commands that save objects and cells
    // afterwards are updates.
    Command insert(*ownConnection, InsertCellStatement(table));
    for (const auto& cell : MapMgr::MapGrids()) insert(1, cell->point.x, cell->point.y);
    // This call opens a second transaction inside the present one, so `Transaction` has to allow
    // nesting.
    SaveInTime::InitSaveMapObjects();
    transaction.Commit();
}

}  // namespace

void SaveInTime::Init(int userId) {
    // Closes the former connection before trying the new one. If opening fails, the pointer stays
    // null, and the other functions test for that instead of writing to the former user's file.
    ownConnection.reset();
    try {
        ownConnection = std::make_unique<Database>(Folders::persistent + "/" + std::to_string(userId) + "_in_time.db");
    } catch (const std::exception& error) {
        Debug::Log("SaveInTime: " + std::string(error.what()));
    }
}

bool SaveInTime::IsDisable() {
    return !MapMgr::IsInPlay() || !IsIn(GameState::EventTemplate);
}

void SaveInTime::InitializeDataTabel() {
    if (IsDisable()) return;
    WriteOrTell([] {
        // Without a connection, `haveCache` reports the missing database and returns false. The
        // second test then keeps `MakeTables` from using a null connection.
        if (!haveCache() && ownConnection) MakeTables();
    });
}

void SaveInTime::InitSaveMapObjects() {
    if (IsDisable() || !ownConnection) return;
    Transaction transaction(*ownConnection);
    ObjectCommand writeObject(*ownConnection);
    Command writeCell = CellCommand(*ownConnection);
    for (const auto& cell : MapMgr::MapGrids()) {
        const MapObject* object = cell->Entity();
        // An object that covers several cells is saved once, at its anchor. For an object on four
        // cells, one row holds its data and the other three are marked as empty.
        if (object && object->BasicData() && object->StaticPos() == cell->point) {
            writeObject(*object);
        } else {
            writeObject.Empty(cell->point);
        }
        writeCell(cell->sealLock ? cell->sealLockId : 0, cell->CurPurificationValue(), LevelOf(*cell), cell->point.x,
                  cell->point.y);
    }
    transaction.Commit();
}

void SaveInTime::UpdateMapObjectTable(Point cell, MapObject* object) {
    // The latest note replaces an earlier one: if an object is placed and then removed before the
    // next write, only the null remains and the cell is marked as empty.
    if (!IsDisable()) TheChanges().objects.insert_or_assign(cell, object ? &object->Object() : nullptr);
}
void SaveInTime::UpdateMapGridTable(Point cell) {
    if (!IsDisable()) TheChanges().cells.insert(cell);
}
void SaveInTime::UpdateMonsterTable(int onlyId, MapObject* monster) {
    if (!IsDisable()) TheChanges().monsters.insert_or_assign(onlyId, monster ? &monster->Object() : nullptr);
}

void SaveInTime::Update() {
    if (IsDisable()) return;
    sinceFlush += RealTime::DeltaSeconds();
    // With frames of 0.03 seconds, the sum passes 0.1 on the fourth frame, at 0.12.
    if (sinceFlush <= BATCH_UPDATE_INTERVAL) return;
    // Reset to zero before writing, so a long frame causes one write instead of several, and a
    // failed write is tried again after the next interval rather than on the next frame.
    sinceFlush = 0;
    if (!TheChanges().IsEmpty()) WriteOrTell(SQLExecuteNonQuery);
}

void SaveInTime::SQLExecuteNonQuery() {
    if (IsDisable() || !ownConnection) return;
    // the tables are missing if the disk was full when the map was built
    if (!ownConnection->HasTable(MapGridTableName)) MakeTables();
    WriteChanges(TheChanges());
    TheChanges() = {};  // cleared last, so that a failed write is repeated
}

bool SaveInTime::CheckHasTable(std::string_view name) {
    if (ownConnection) return ownConnection->HasTable(name);
    // Tells about the missing database as well as returning false, so even a plain query through
    // `haveCache` can have this effect.
    TellDatabaseMissing();
    return false;
}

ResultTable SaveInTime::LoadTable(std::string_view name) {
    return CheckHasTable(name) ? ownConnection->Load(TableLayoutOf(name)) : ResultTable();
}

void SaveInTime::DeleteDataTable() {
    if (!ownConnection) return;
    // `haveCache` looks only at the map table, so both tables have to disappear together.
    Transaction both(*ownConnection);
    for (const std::string_view name : {MapGridTableName, MonsterTableName}) ownConnection->Drop(TableLayoutOf(name));
    both.Commit();
}
