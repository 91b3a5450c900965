/*
 * Tells from two timers whether the sign-in calendar is open, and whether it has already started.
 */
#pragma once

#include "core/time/timer_mgr.h"
#include "engine/base/event.h"
#include "protocol/forward.h"

/// The sign-in calendar of the anniversary.
class YearAttendanceModel {
public:
    static void Initialize() {}  // STUB: hears GetOpenedActivityModel::Event_Sign_in_activity_config
    static void Clear() {}       // STUB
    static void ActivityRechargeSuccess(const GameProto::Server_send_purchase_reward& purchase);

    static bool IsOpen() { return TimerMgr::IsTimerOpen(waitTimer) || TimerMgr::IsTimerOpen(overTimer); }
    // While waitTimer runs, the calendar is open but not started; once it has ended and overTimer
    // still runs, both checks give true.
    static bool IsStart() { return !TimerMgr::IsTimerOpen(waitTimer) && TimerMgr::IsTimerOpen(overTimer); }
    static constinit inline int waitTimer = 0, overTimer = 0;
    static constinit inline Event<void()> Event_RefreshData;
};
