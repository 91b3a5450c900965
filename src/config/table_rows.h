#pragma once

#include <boost/unordered/unordered_flat_map.hpp>

#include "config/data_table.h"

/// All rows of a table in file order. If several rows have the same id, `Find` returns the first.
class TableRows {
public:
    void Set(std::vector<AnyRow> newRows, const RecordFormat& format);
    /// Logs an error if there are no rows.
    const std::vector<AnyRow>& All() const;
    bool IsEmpty() const { return rows.empty(); }
    const void* Find(int id) const {
        const auto found = byId.find(id);
        return found == byId.end() ? nullptr : found->second;
    }

private:
    std::vector<AnyRow> rows;
    // Rows that `Set` has replaced. They are kept because a `RowPtr` may still point to them: it keeps the table alive,
    // but not the row.
    std::vector<AnyRow> replaced;
    boost::unordered_flat_map<int, const void*> byId;
};
