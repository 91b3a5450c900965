/*
 * Declares the static state of the lottery: a ticket count behind accessors, and two timer ids
 * that together tell whether it is open and whether it has started.
 */
#pragma once

#include "core/time/timer_mgr.h"
#include "engine/base/event.h"
#include "protocol/forward.h"

/// The firework lottery.
class FireworkActivityModel {
public:
    static void Initialize() {}  // STUB: hears GetOpenedActivityModel::Event_Fireworks_activity_config
    static void Clear() {}       // STUB
    static void PurchaseSucceedCallBack(const GameProto::Server_send_purchase_reward& purchase);

    static int FireworkIcon();  ///< tickets held
    static void SetFireworkIcon(int count);

    static bool IsOpen() { return TimerMgr::IsTimerOpen(waitTimer) || TimerMgr::IsTimerOpen(overTimer); }
    // A running wait timer wins: with both timers open, IsOpen is true but IsStart is still false.
    static bool IsStart() { return !TimerMgr::IsTimerOpen(waitTimer) && TimerMgr::IsTimerOpen(overTimer); }
    static constinit inline int waitTimer = 0, overTimer = 0;
    static constinit inline Event<void()> Event_RefreshData;
    static constinit inline bool showSignRedDot = false, showConsumptionRedDot = false;
};
