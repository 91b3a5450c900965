/*
 * Counts the active objects: the first one saves the time scale and sets it to 0, and the last one
 * restores it.
 */
#include "core/time/time_stop.h"

#include <utility>

#include "engine/scene/frame.h"

namespace {
constinit int activeStops = 0;
constinit float scaleBefore = 1;
}  // namespace

void TimeStop::Begin() {
    // Repeated calls on one object count once, so a single `End` balances them.
    if (std::exchange(isActive, true)) return;
    if (activeStops++ > 0) return;
    scaleBefore = FrameClock::TimeScale();
    FrameClock::SetTimeScale(0);
}

void TimeStop::End() {
    if (!std::exchange(isActive, false)) return;
    if (--activeStops == 0 && FrameClock::TimeScale() == 0) FrameClock::SetTimeScale(scaleBefore);
}
