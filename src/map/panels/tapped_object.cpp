#include "map/panels/tapped_object.h"

#include <utility>

#include "engine/input/pointer.h"
#include "engine/scene/frame.h"
#include "engine/scene/pooled_ref.h"
#include "map/objects/map_object.h"

namespace {
constexpr double kRestSeconds = 0.15;

struct Waiting {
    PooledRef<MapObject> object;
    std::function<void(MapObject*)> show;
    double since = 0;  ///< time of the press
};
Waiting& TheWaiting() {
    static auto* waiting = new Waiting;
    return *waiting;
}

void ShowIfTapped() {
    const Waiting& waiting = TheWaiting();
    if (!waiting.show) return;
    // If the tap has used up the object, pass null at once, because the panel may still describe the previous one.
    if (waiting.object && TouchCount() > 0 && FrameClock::RealTime() - waiting.since < kRestSeconds) return;
    const Waiting tapped = std::exchange(TheWaiting(), {});
    tapped.show(tapped.object.Get());
}
// In this phase, so that `Glance` sees the panel's buttons as the answer to the tap, and lets a quick player press
// them.
const FrameSystem afterTheTouches{Phase::Pointers, &ShowIfTapped, 1};
}  // namespace

void ShowWhenTapped(MapObject* pressed, std::function<void(MapObject*)> show) {
    if (!pressed) {
        TheWaiting() = {};
        return show(nullptr);
    }
    TheWaiting() = {pressed, std::move(show), FrameClock::RealTime()};
    ShowIfTapped();
}
