#pragma once

#include <algorithm>

#include "features/activities/qitianle_model.h"

/// Returns how often the seven-day event has counted this kind of deed, or -1 if no task of a day that has begun asks
/// for it.
inline int CountedForSevenDays(Qitianle_TaskType type) {
    int most = -1;
    for (const auto& day : QitianleModel::DailyItemList()) {
        if (day.state == Qitianle_DailyItemState::Lock) continue;
        for (const auto& task : QitianleModel::GetTaskListByDay(day.id)) {
            if (task.type == type) most = std::max(most, task.curCount);
        }
    }
    return most;
}
