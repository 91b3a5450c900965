#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>

/// When a table comes into being.
enum class TableOrigin : std::uint8_t {
    NewFile,   ///< with the player's cache database
    OnDemand,  ///< when somebody reads it first
    Both,      ///< files from before it have to gain it
    Scene,     ///< when the board of its map is first built
};

/// One table of the local databases. The names are a format: old files and the readers of all features use them.
struct TableLayout {
    std::string_view name;
    TableOrigin origin;
    std::string_view key;      ///< its column or columns; empty: rows can repeat
    std::string_view columns;  ///< in order; whole numbers unless ":TEXT" or ":REAL" follows
};

std::span<const TableLayout> TableLayouts();
/// Null for a name that no table has.
const TableLayout* FindTableLayout(std::string_view name);
/// Throws for a name that no table has, so that no other text gets into a statement.
const TableLayout& TableLayoutOf(std::string_view name);

/// CREATE TABLE, and an index on the cells for the table of a map.
std::string CreateStatement(const TableLayout& table);
/// REPLACE INTO with one parameter for each column.
std::string ReplaceStatement(const TableLayout& table);
/// DELETE FROM with the value of one column as its parameter.
std::string DeleteStatement(const TableLayout& table, std::string_view column);
/// INSERT of the row of a cell, of which only the flag and the place are known.
std::string InsertCellStatement(const TableLayout& table);
/// UPDATE of some columns in the row of a cell; the parameters are these columns, then x and y.
std::string UpdateCellStatement(const TableLayout& table, std::string_view columns);
