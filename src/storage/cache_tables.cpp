/*
 * Holds the current player's one database connection and sends table reads and writes through it.
 * Until `Init` has opened a file, and after `CloseDBConnection`, `Connection` throws, while
 * `CheckHasTable` reports the absence and returns false. Writes to rows run in transactions that
 * can nest, so the outermost one decides whether they are kept.
 */
#include "storage/cache_tables.h"

#include <memory>
#include <stdexcept>

#include "core/app/running_game.h"
#include "engine/base/debug.h"
#include "engine/base/files.h"
#include "storage/result_table.h"
#include "storage/storage_notices.h"
#include "storage/table_layout.h"

constinit bool CacheTables::isGameDropped = false;
constinit Event<void()> CacheTables::Event_Opening;
static constinit std::unique_ptr<Database> connection;

void CacheTables::Init(int userId) {
    isGameDropped = false;
    // Closes the old file first, so that handlers of `Event_Opening` find no database, and a
    // failed opening can't leave the previous player's file in use.
    connection.reset();
    try {
        Event_Opening();
        connection = std::make_unique<Database>(Folders::persistent + "/" + std::to_string(userId) + ".db");
        InitializeDatabase();
    } catch (const std::exception& error) {
        Debug::Log("LocalCache: " + std::string(error.what()));
    }
}

bool CacheTables::KnowsCountdowns() {
    return !isGameDropped && !RunningGame::IsAutoReconnecting;
}

void CacheTables::InitializeDatabase() {
    Transaction all(Connection());  // create all missing tables or none
    for (const TableLayout& table : TableLayouts()) {
        if (table.origin == TableOrigin::NewFile) CreateTable(table.name);
    }
    all.Commit();
}

bool CacheTables::IsOpen() {
    return connection != nullptr;
}

Database& CacheTables::Connection() {
    if (connection) return *connection;
    throw std::logic_error("the player's database is not open");
}

bool CacheTables::CheckHasTable(std::string_view name) {
    if (connection) return connection->HasTable(name);
    TellDatabaseMissing();
    return false;
}

ResultTable CacheTables::LoadTable(std::string_view name) {
    const TableLayout& table = TableLayoutOf(name);
    // A missing table of another origin is not created, so `Load` then throws.
    if (!CheckHasTable(name) && table.origin == TableOrigin::OnDemand) CreateTable(name);
    return Connection().Load(table);
}

void CacheTables::CreateTable(std::string_view name) {
    if (!Connection().HasTable(name)) Connection().Create(TableLayoutOf(name));
}

void CacheTables::DropAndCreate(std::string_view name) {
    // If `Create` fails, the rollback brings back the dropped table with its rows.
    Transaction both(Connection());
    Connection().Drop(TableLayoutOf(name));
    Connection().Create(TableLayoutOf(name));
    both.Commit();
}

void CacheTables::CloseDBConnection() {
    connection.reset();
}

void CacheTables::UpdateTable(std::string_view name, const Fill& fill) {
    WriteToCache([&] {
        Transaction transaction(Connection());
        Command write(Connection(), ReplaceStatement(TableLayoutOf(name)));
        fill(write);
        transaction.Commit();
    });
}

void CacheTables::RewriteTable(std::string_view name, const Fill& fill) {
    WriteToCache([&] {
        Transaction transaction(Connection());
        Connection().Clear(TableLayoutOf(name));
        // Opens a nested transaction. If the fourth row fails after three were written, the outer
        // one can't commit either, and its rollback restores the cleared rows.
        UpdateTable(name, fill);
        transaction.Commit();
    });
}
