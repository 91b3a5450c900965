#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>

class ResultTable;
struct TableLayout;

namespace SQLite {
class Database;
class Statement;
}  // namespace SQLite

/// One local SQLite file. Committed data survives a crash of the game. All functions throw if they fail. Main thread
/// only.
class Database {
public:
    /// Opens the file, or creates a new one. If the disk can't be written, works on a copy in memory.
    explicit Database(const std::string& path);
    ~Database();

    bool IsKept() const;  ///< false if the data is only in memory

    bool HasTable(std::string_view name) const;
    void Create(const TableLayout& table);
    void Drop(const TableLayout& table);
    void Clear(const TableLayout& table);
    ResultTable Load(const TableLayout& table) const;
    bool InTransaction() const { return openTransactions > 0; }

private:
    friend class Command;
    friend class Transaction;
    void Run(const std::string& statements);

    std::unique_ptr<SQLite::Database> file;
    int openTransactions = 0;
    bool failed = false;  ///< true if one of the open transactions has failed; then none of them is committed
};

/// An SQL statement that can run many times. Each call binds its values to the statement's parameters, in order.
class Command {
public:
    Command(Database& database, const std::string& text);
    Command(Command&&) noexcept;
    ~Command();

    /// Runs the statement with these values: numbers, flags, enums and texts, or nullptr for a missing value.
    template <class... Values>
    void operator()(const Values&... values) {
        int index = 0;
        (Bind(++index, values), ...);
        Run();
    }

private:
    template <class Value>
    void Bind(int index, const Value& value) {
        if constexpr (std::is_floating_point_v<Value>) {
            BindReal(index, value);
        } else if constexpr (std::is_integral_v<Value> || std::is_enum_v<Value>) {
            BindInteger(index, static_cast<std::int64_t>(value));
        } else if constexpr (std::is_null_pointer_v<Value>) {
            BindNothing(index);
        } else {
            BindText(index, value);
        }
    }
    void BindInteger(int index, std::int64_t value);
    void BindReal(int index, double value);
    void BindText(int index, std::string_view value);
    void BindNothing(int index);
    void Run();

    std::unique_ptr<SQLite::Statement> statement;
};

/// Saves everything that is written before `Commit`, or nothing. Transactions can be nested: only the outermost
/// `Commit` saves, and only if no inner transaction has failed.
class Transaction {
public:
    explicit Transaction(Database& database);
    ~Transaction();
    Transaction(const Transaction&) = delete;
    Transaction& operator=(const Transaction&) = delete;
    void Commit();

private:
    Database& database;
    bool committed = false;
};
