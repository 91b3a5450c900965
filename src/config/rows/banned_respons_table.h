/*
 * Keeps the same shared rows as a list and as a map by id; before `SetData`, both are empty and
 * `GetData` returns null.
 */
#pragma once

#include <map>
#include <optional>

#include "config/rows/player_rows.h"

/// Unused.
struct BannedResponsTable {
    using Row = std::shared_ptr<BannedRespons>;

    RowList<Row> tempList;
    RowList<Row> dataList;
    std::optional<std::map<int, Row>> dataDic{std::in_place};

    void SetData(std::vector<Row> rows);
    const RowList<Row>& GetAllData();
    const std::vector<Row>& GetAllReadonlyData() const;
    Row GetData(int id) const;
};
