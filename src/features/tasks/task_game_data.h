#pragma once

#include "config/row.h"

struct TaskData;

/// A task that the player works on.
struct TaskGameData {
    const RowPtr<TaskData>& TableData() const { return tableData; }

    RowPtr<TaskData> tableData;
};
