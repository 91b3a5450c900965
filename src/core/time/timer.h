#pragma once

#include <cstdint>
#include <memory>

#include "engine/base/delegate.h"

class MapGrid;

/// An action that runs once, after a short delay. Two actions are equal if they call the same function at the same
/// time.
struct DelayAction {
    std::int64_t endTimeStamp = 0;
    Delegate<void()> action;
    Delegate<void(const std::shared_ptr<MapGrid>&)> param_action;
    std::shared_ptr<MapGrid> grid;
    friend bool operator==(const DelayAction&, const DelayAction&) = default;
};

/// Runs actions after short delays. Pausing or clearing the timers of `TimerMgr` does not affect them.
class Timer {
public:
    /// Runs the action after `time` seconds. If `_isUnTime` is true, delays run on the server clock, else on the local
    /// one. The latest call decides this for all pending actions.
    static DelayAction AddDelayFunc(float time, Delegate<void()> action, bool _isUnTime = true);
    static DelayAction AddDelayFunc(float time, Delegate<void(const std::shared_ptr<MapGrid>&)> action,
                                    std::shared_ptr<MapGrid> grid, bool _isUnTime = true);
    /// Cancels an action that `AddDelayFunc` has returned.
    static void Remove(const DelayAction& ac);
    static void Update();
};
