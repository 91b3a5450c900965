#include "core/time/timer.h"

#include <algorithm>
#include <iterator>
#include <limits>
#include <utility>
#include <vector>

#include "core/time/date_timer.h"
#include "core/time/timer_mgr.h"
#include "engine/base/log.h"

namespace {
/// Placeholder for a finished or cancelled action in the list. It is never due.
const DelayAction kDone{.endTimeStamp = std::numeric_limits<std::int64_t>::max()};

constinit bool isUnTime = true;  // if true, delays run on the server clock, else on the local one
constinit std::vector<DelayAction> m_delayActoinList;
// actions that were added since the last `Update`
constinit std::vector<DelayAction> willAddActionList;

/// Total milliseconds by which the server clock has been set back. `Now` adds them, so that running delays keep their
/// length. The delays' end times must not change, because `Timer::Remove` compares them.
constinit std::int64_t setBack = 0;

std::int64_t Now() {
    return isUnTime ? TimerMgr::MServerTimestampLong() + setBack : TimerMgr::MLocalTimestampLong();
}

DelayAction Add(float time, bool onServerClock, DelayAction added) {
    isUnTime = onServerClock;
    added.endTimeStamp = Now() + static_cast<int>(ToMilliseconds(time));
    return willAddActionList.emplace_back(std::move(added));
}

void Run(const DelayAction& due) {
    due.action();
    if (due.param_action) due.param_action(due.grid);
}
}  // namespace

DelayAction Timer::AddDelayFunc(float time, Delegate<void()> action, bool _isUnTime) {
    return Add(time, _isUnTime, {.action = std::move(action)});
}

DelayAction Timer::AddDelayFunc(float time, Delegate<void(const std::shared_ptr<MapGrid>&)> action,
                                std::shared_ptr<MapGrid> grid, bool _isUnTime) {
    return Add(time, _isUnTime, {.param_action = std::move(action), .grid = std::move(grid)});
}

void MoveDelays(std::int64_t milliseconds) {
    setBack -= milliseconds;
}

/// Cancels an action, but keeps its entry, because `Update` may be going through the list.
static void Cancel(std::vector<DelayAction>& list, const DelayAction& action) {
    const auto found = std::find(list.begin(), list.end(), action);
    if (found != list.end()) *found = kDone;
}

void Timer::Remove(const DelayAction& ac) {
    Cancel(m_delayActoinList, ac);
    Cancel(willAddActionList, ac);
}

void Timer::Update() {
    std::move(willAddActionList.begin(), willAddActionList.end(), std::back_inserter(m_delayActoinList));
    willAddActionList.clear();
    for (DelayAction& pending : m_delayActoinList) {
        if (pending.endTimeStamp >= Now()) continue;
        const DelayAction due = std::exchange(pending, kDone);
        Guarded([&due] { Run(due); });
    }
    std::erase(m_delayActoinList, kDone);
}
