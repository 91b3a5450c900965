#pragma once

#include <boost/unordered/unordered_flat_map.hpp>

#include "config/data_table.h"

/// All rows of a table in file order, and the first of each id.
class TableRows {
public:
    void Set(std::vector<AnyRow> newRows, const RecordFormat& format);
    /// Logs when there is no row.
    const std::vector<AnyRow>& All() const;
    bool IsEmpty() const { return rows.empty(); }
    const void* Find(int id) const {
        const auto found = byId.find(id);
        return found == byId.end() ? nullptr : found->second;
    }

private:
    std::vector<AnyRow> rows;
    std::vector<AnyRow> replaced;  // whoever holds a row holds the whole table
    boost::unordered_flat_map<int, const void*> byId;
};
