#pragma once

#include <boost/smart_ptr/local_shared_ptr.hpp>
#include <boost/unordered/unordered_flat_map.hpp>
#include <vector>

class RecordFormat;

/// The rows of one config table, whatever their type: all in file order, and the first of each id.
class TableRows {
public:
    using AnyRow = boost::local_shared_ptr<const void>;

    /// Replaces the rows; an empty list changes nothing.
    void Set(std::vector<AnyRow> rows, const RecordFormat& format);
    /// Logs when there is no row.
    const std::vector<AnyRow>& All() const;
    const void* Find(int id) const {
        const auto found = byId.find(id);
        return found == byId.end() ? nullptr : found->second;
    }
    bool IsEmpty() const { return rows.empty(); }

private:
    std::vector<AnyRow> rows;
    boost::unordered_flat_map<int, const void*> byId;
};

using TablePtr = boost::local_shared_ptr<TableRows>;
