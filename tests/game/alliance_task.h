#pragma once

#include "config/rows/league_rows.h"
#include "config/rows/row_values.h"
#include "core/time/timer_mgr.h"
#include "features/league/league_model.h"

/// Gives the player a task of the alliance, without a server. It asks for `count` events of this kind, with the object
/// `objectId` or the tag `tag`, if that is not 0.
inline LeagueActivity_TaskData& BeginAllianceTask(TaskType kind, int count, int objectId = 0, int tag = 0) {
    LeagueTaskData row;
    row.targetType = static_cast<int>(kind);
    row.count = count;
    row.tragetIndex = objectId;
    row.targetTag = tag;
    row.describe = 12100002;  // the main screen shows the progress with this text
    LeagueModel::SetCurTask(std::make_shared<LeagueActivity_TaskData>(boost::make_local_shared<LeagueTaskData>(row)));
    LeagueModel::ActivityTaskIsOpen = true;
    LeagueModel::ActivityCurTaskTimer = TimerMgr::OpenOneTimerWithSecond(100);
    return *LeagueModel::CurTask();
}
