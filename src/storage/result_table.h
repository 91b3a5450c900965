#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

/// What was read from a local database: rows whose values are found by the names of their columns.
class ResultTable {
public:
    using Value = std::variant<std::monostate, std::int64_t, double, std::string>;

    ResultTable() = default;
    ResultTable(std::vector<std::string> columns, std::vector<std::vector<Value>> rows)
        : columns(std::move(columns)), rows(std::move(rows)) {}

    std::size_t RowCount() const { return rows.size(); }
    bool HasColumn(std::string_view column) const;
    /// Monostate for a value that is missing, also because there is no such column.
    const Value& At(std::size_t row, std::string_view column) const;
    /// The whole part. A text that holds a number counts as one; 0 when there is none.
    std::int64_t Integer(std::size_t row, std::string_view column) const;
    double Real(std::size_t row, std::string_view column) const;
    std::string Text(std::size_t row, std::string_view column) const;

private:
    std::vector<std::string> columns;
    std::vector<std::vector<Value>> rows;
};
