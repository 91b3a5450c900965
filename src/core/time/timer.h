#pragma once

#include <cstdint>
#include <memory>

#include "engine/base/delegate.h"

class MapGrid;

/// Something that runs once, a little later. Equal when it calls the same at the same time.
struct DelayAction {
    std::int64_t endTimeStamp = 0;
    Delegate<void()> action;
    Delegate<void(const std::shared_ptr<MapGrid>&)> param_action;
    std::shared_ptr<MapGrid> grid;
    friend bool operator==(const DelayAction&, const DelayAction&) = default;
};

/// Short delays without an id; unlike timers they survive a change of the map and a pause of the timers.
class Timer {
public:
    /// The clock that is asked for here, the server's or the local one, from then on counts for all pending actions.
    static DelayAction AddDelayFunc(float time, Delegate<void()> action, bool _isUnTime = true);
    static DelayAction AddDelayFunc(float time, Delegate<void(const std::shared_ptr<MapGrid>&)> action,
                                    std::shared_ptr<MapGrid> grid, bool _isUnTime = true);
    /// The action that `AddDelayFunc` returned will not run.
    static void Remove(const DelayAction& ac);
    static void Update();
};
