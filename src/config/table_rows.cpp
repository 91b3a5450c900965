/*
 * Keeps a table's rows in file order, plus an index from id to row for fast lookups. The free
 * functions at the end just forward to the class.
 */
#include "config/table_rows.h"

#include "config/record_format.h"
#include "engine/base/debug.h"

void TableRows::Set(std::vector<AnyRow> newRows, const RecordFormat& format) {
    // An empty list leaves the earlier rows and index untouched.
    if (newRows.empty()) return;
    // Must happen before rows is overwritten, so that pointers to old rows stay valid.
    replaced.insert(replaced.end(), rows.begin(), rows.end());
    rows = std::move(newRows);
    byId.clear();
    for (const AnyRow& row : rows) {
        const int* id = format.IdOf(row.get());
        // Rows without an id stay reachable through All, but not through Find.
        if (!id) return;
        if (!byId.emplace(*id, row.get()).second) Debug::LogError("表T中存在重复的id:" + std::to_string(*id));
    }
}

const std::vector<AnyRow>& TableRows::All() const {
    if (rows.empty()) Debug::LogError("T未导入asset");
    return rows;
}

TablePtr MakeTable() {
    return boost::make_local_shared<TableRows>();
}
void SetRows(TableRows& table, std::vector<AnyRow> rows, const RecordFormat& format) {
    table.Set(std::move(rows), format);
}
const std::vector<AnyRow>& AllRows(const TableRows& table) {
    return table.All();
}
const void* FindRow(const TableRows& table, int id) {
    return table.Find(id);
}
