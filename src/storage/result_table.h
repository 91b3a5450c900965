#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

/// Rows that were read from a local database. Values are found by the names of their columns.
class ResultTable {
public:
    using Value = std::variant<std::monostate, std::int64_t, double, std::string>;

    ResultTable() = default;
    ResultTable(std::vector<std::string> columns, std::vector<std::vector<Value>> rows)
        : columns(std::move(columns)), rows(std::move(rows)) {}

    std::size_t RowCount() const { return rows.size(); }
    bool HasColumn(std::string_view column) const;
    /// Returns monostate if the value is missing, or if there is no such column.
    const Value& At(std::size_t row, std::string_view column) const;
    /// Converts the value to a whole number; 0 if it is not a number.
    std::int64_t Integer(std::size_t row, std::string_view column) const;
    double Real(std::size_t row, std::string_view column) const;
    std::string Text(std::size_t row, std::string_view column) const;

private:
    std::vector<std::string> columns;
    std::vector<std::vector<Value>> rows;
};
