#include "storage/database.h"

#include <SQLiteCpp/Backup.h>
#include <SQLiteCpp/SQLiteCpp.h>
#include <sqlite3.h>

#include <cctype>
#include <filesystem>
#include <stdexcept>

#include "engine/base/log.h"
#include "storage/result_table.h"
#include "storage/table_layout.h"

namespace {

constexpr const char* kInMemory = ":memory:";

/// Returns the path as a URI for SQLite, to which options can be added.
std::string FileAddress(const std::string& path) {
    std::string address = "file:";
    for (const char byte : path) {
        const bool special = byte == '%' || byte == '?' || byte == '#';
        address += special ? (byte == '%' ? "%25" : byte == '?' ? "%3f" : "%23") : std::string(1, byte);
    }
    return address;
}

void Check(SQLite::Database& database) {
    const std::string finding = database.execAndGet("PRAGMA quick_check(1)").getString();
    if (finding != "ok") throw SQLite::Exception(finding, SQLITE_CORRUPT);
}

/// Adds the columns that are new since an older version of the game created the tables.
void AddNewColumns(SQLite::Database& file) {
    for (const TableLayout& table : TableLayouts()) {
        std::vector<std::string> present;
        SQLite::Statement columns(file, "SELECT name FROM pragma_table_info(?)");
        columns.bind(1, std::string(table.name));
        while (columns.executeStep()) present.push_back(columns.getColumn(0).getString());
        if (!present.empty()) file.exec(AddColumnsStatement(table, present));
    }
}

/// Opens the file with a write-ahead log, so that a commit does not wait for the disk.
std::unique_ptr<SQLite::Database> OpenToWrite(const std::string& path) {
    auto file = std::make_unique<SQLite::Database>(path, SQLite::OPEN_READWRITE | SQLite::OPEN_CREATE);
    file->exec("PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL;");
    Check(*file);
    AddNewColumns(*file);
    return file;
}

void CopyTables(const std::string& address, SQLite::Database& copy) {
    SQLite::Database file(address, SQLite::OPEN_READONLY | SQLite::OPEN_URI);
    SQLite::Backup(copy, file).executeStep();
    Check(copy);
    AddNewColumns(copy);
}

/// Returns a copy of the file in memory, or an empty database if the file is missing or can't be read. Use this if the
/// disk can't be written. Changes are then lost when the game ends.
std::unique_ptr<SQLite::Database> OpenInMemory(const std::string& path) {
    // The first try also reads the write-ahead log, which needs an index file on the disk. If that can't be written,
    // the second try reads only the database file, without the latest changes.
    for (const std::string& address : {path, FileAddress(path) + "?immutable=1"}) {
        auto copy = std::make_unique<SQLite::Database>(kInMemory, SQLite::OPEN_READWRITE | SQLite::OPEN_CREATE);
        try {
            CopyTables(address, *copy);
            return copy;
        } catch (const SQLite::Exception&) {  // there is no file yet, or it is damaged
        }
    }
    return std::make_unique<SQLite::Database>(kInMemory, SQLite::OPEN_READWRITE | SQLite::OPEN_CREATE);
}

/// Renames a damaged file, so that it can be examined later. Deletes its log, which must not be applied to the new
/// file.
bool SetAside(const std::string& path) {
    std::error_code error;
    std::filesystem::rename(path, path + ".damaged", error);
    if (error) return false;
    for (const char* companion : {"-wal", "-shm"}) std::filesystem::remove(path + companion, error);
    return true;
}

std::unique_ptr<SQLite::Database> OpenFile(const std::string& path) {
    try {
        return OpenToWrite(path);
    } catch (const SQLite::Exception& error) {
        const bool isDamaged = error.getErrorCode() == SQLITE_NOTADB || error.getErrorCode() == SQLITE_CORRUPT;
        if (isDamaged && SetAside(path)) {
            LogError(path + " is damaged and begins anew: " + error.what());
            return OpenFile(path);
        }
        LogError("Can't write to " + path + ": " + error.what());
    }
    return OpenInMemory(path);
}

ResultTable::Value ReadValue(const SQLite::Column& value, std::string_view type) {
    if (value.isNull()) return {};
    if (type == "REAL" || (type == "INTEGER" && value.isFloat())) return value.getDouble();
    // `getInt64` also converts text to a number.
    if (type == "INTEGER") return value.getInt64();
    return value.getString();
}

}  // namespace

Database::Database(const std::string& path) : file(OpenFile(path)) {}
Database::~Database() = default;

bool Database::IsKept() const {
    return file->getFilename() != kInMemory;
}

void Database::Run(const std::string& statements) {
    file->exec(statements);
}

bool Database::HasTable(std::string_view name) const {
    return file->tableExists(std::string(name));
}

void Database::Create(const TableLayout& table) {
    Run(CreateStatement(table));
}
void Database::Drop(const TableLayout& table) {
    Run("DROP TABLE IF EXISTS `" + std::string(table.name) + "`");
}
void Database::Clear(const TableLayout& table) {
    Run("DELETE FROM `" + std::string(table.name) + "`");
}

ResultTable Database::Load(const TableLayout& table) const {
    SQLite::Statement query(*file, "SELECT * FROM `" + std::string(table.name) + "`");
    std::vector<std::string> names, types;
    for (int i = 0; i < query.getColumnCount(); ++i) {
        names.emplace_back(query.getColumnName(i));
        std::string& type = types.emplace_back(query.getColumnDeclaredType(i));
        for (char& letter : type) letter = static_cast<char>(std::toupper(static_cast<unsigned char>(letter)));
    }
    std::vector<std::vector<ResultTable::Value>> rows;
    while (query.executeStep()) {
        auto& row = rows.emplace_back();
        row.reserve(types.size());
        for (std::size_t i = 0; i < types.size(); ++i) {
            row.push_back(ReadValue(query.getColumn(static_cast<int>(i)), types[i]));
        }
    }
    return {std::move(names), std::move(rows)};
}

Command::Command(Database& database, const std::string& text)
    : statement(std::make_unique<SQLite::Statement>(*database.file, text)) {}
Command::Command(Command&&) noexcept = default;
Command::~Command() = default;

void Command::BindInteger(int index, std::int64_t value) {
    statement->bind(index, value);
}
void Command::BindReal(int index, double value) {
    statement->bind(index, value);
}
void Command::BindText(int index, std::string_view value) {
    statement->bind(index, std::string(value));
}
void Command::BindNothing(int index) {
    statement->bind(index);
}

void Command::Run() {
    statement->exec();
    statement->reset();
}

Transaction::Transaction(Database& database) : database(database) {
    if (database.openTransactions == 0) {
        database.Run("BEGIN IMMEDIATE");
        database.failed = false;
    }
    ++database.openTransactions;
}

void Transaction::Commit() {
    if (database.failed) throw std::logic_error("a part of this transaction has failed");
    if (database.openTransactions == 1) database.Run("COMMIT");
    committed = true;
}

Transaction::~Transaction() {
    if (!committed) database.failed = true;
    if (--database.openTransactions > 0 || !database.failed) return;
    // Roll back only if the transaction is still open: SQLite may have ended it, for example because the disk is full.
    const bool open = sqlite3_get_autocommit(database.file->getHandle()) == 0;
    if (open) Guarded([&] { database.Run("ROLLBACK"); });
}
