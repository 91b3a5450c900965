/*
 * Fills the table's list and id map from one set of rows, and logs an error when a getter finds
 * them empty, without stopping the call.
 */
#include "config/rows/banned_respons_table.h"

#include "config/describe_record.h"
#include "engine/base/debug.h"

CONFIG_RECORD(BannedResponsTable, tempList, dataList, dataDic)

namespace {
void CheckFilled(bool filled) {
    if (!filled) Debug::LogError("BannedResponsTable未导入asset");
}
}  // namespace

void BannedResponsTable::SetData(std::vector<Row> rows) {
    dataDic.emplace();
    // Must run before `rows` is moved from. Rows must not be null; of rows with equal ids, the map
    // keeps the first.
    for (const Row& row : rows) dataDic->emplace(row->id, row);
    dataList = std::move(rows);
}

const RowList<BannedResponsTable::Row>& BannedResponsTable::GetAllData() {
    tempList = GetAllReadonlyData();
    return tempList;
}

const std::vector<BannedResponsTable::Row>& BannedResponsTable::GetAllReadonlyData() const {
    CheckFilled(!dataList.empty());
    return dataList;
}

BannedResponsTable::Row BannedResponsTable::GetData(int id) const {
    CheckFilled(dataDic && !dataDic->empty());
    if (!dataDic) return nullptr;
    const auto found = dataDic->find(id);
    return found == dataDic->end() ? nullptr : found->second;
}
