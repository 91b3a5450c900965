#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>

/// When a table is created.
enum class TableOrigin : std::uint8_t {
    NewFile,   ///< created together with the player's cache database, or when an older one is opened
    OnDemand,  ///< created when it is first read
    Scene,     ///< created after the table's map is first loaded
};

/// One table of the local databases. The names of the table and its columns, and the key, must not change, because
/// saved files contain them. New columns are added to these files when they are opened, and are empty in older rows.
struct TableLayout {
    std::string_view name;
    TableOrigin origin;
    std::string_view key;      ///< columns of the primary key, separated by spaces; empty if there is none
    std::string_view columns;  ///< separated by spaces; INTEGER unless ":TEXT" or ":REAL" follows
};

std::span<const TableLayout> TableLayouts();
/// Returns null if there is no such table.
const TableLayout* FindTableLayout(std::string_view name);
/// Throws if there is no such table.
const TableLayout& TableLayoutOf(std::string_view name);

/// Returns the statement that creates the table. If the table has a row for each cell of a map, also creates an index
/// on `x` and `y`.
std::string CreateStatement(const TableLayout& table);
/// Returns statements that add the table's columns which are not `present`; empty if there are none.
std::string AddColumnsStatement(const TableLayout& table, std::span<const std::string> present);
/// Returns a REPLACE INTO statement with a parameter for each column.
std::string ReplaceStatement(const TableLayout& table);
/// Returns a DELETE statement for the rows in which `column` equals the statement's parameter.
std::string DeleteStatement(const TableLayout& table, std::string_view column);
/// Returns an INSERT statement for the row of a cell. Its parameters are `delete_flag`, `x` and `y`.
std::string InsertCellStatement(const TableLayout& table);
/// Returns an UPDATE statement for the row of a cell. Its parameters are the new values of `columns`, then `x` and `y`.
std::string UpdateCellStatement(const TableLayout& table, std::string_view columns);
