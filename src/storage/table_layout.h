#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>

/// When a table is created.
enum class TableOrigin : std::uint8_t {
    NewFile,   ///< created together with the player's cache database
    OnDemand,  ///< created when it is first read
    Both,      ///< like `NewFile`, and on demand in older files
    Scene,     ///< created when the board of its map is first built
};

/// One table of the local databases. Its names must not change, because old files and the code of all features use
/// them.
struct TableLayout {
    std::string_view name;
    TableOrigin origin;
    std::string_view key;      ///< the columns of the key; empty if rows can repeat
    std::string_view columns;  ///< in order; of type INTEGER unless ":TEXT" or ":REAL" follows
};

std::span<const TableLayout> TableLayouts();
/// Returns null if there is no such table.
const TableLayout* FindTableLayout(std::string_view name);
/// Throws if there is no such table. So no other text can get into a statement as a table's name.
const TableLayout& TableLayoutOf(std::string_view name);

/// CREATE TABLE; for the table of a map, also an index on the cells.
std::string CreateStatement(const TableLayout& table);
/// REPLACE INTO with one parameter for each column.
std::string ReplaceStatement(const TableLayout& table);
/// DELETE FROM with the value of one column as its parameter.
std::string DeleteStatement(const TableLayout& table, std::string_view column);
/// INSERT for the row of a cell, with only its flag and position.
std::string InsertCellStatement(const TableLayout& table);
/// UPDATE of some columns in the row of a cell. The parameters are these columns, then x and y.
std::string UpdateCellStatement(const TableLayout& table, std::string_view columns);
