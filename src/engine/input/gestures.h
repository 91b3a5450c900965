#pragma once

#include <cstdint>

#include "engine/base/event.h"
#include "engine/base/math.h"
#include "engine/base/ref.h"

class SceneObject;

enum class GesturePhase : int { Started = 1, Updated = 2, Ended = 3 };

/// One report of the gesture recogniser. Points are in pixels.
struct Gesture {
    int finger = 0;
    GesturePhase phase = GesturePhase::Started;  ///< drag and pinch
    Vec2 position{};                             ///< of the finger, or the middle between two
    Vec2 movement{};      ///< since the last report; at the end of a drag the last movement, which tells a flick
    float gapChange = 0;  ///< pinch: how much further apart the fingers are than before
    Ref<SceneObject> selection{};         ///< the object under the finger, or none; a drag keeps the one of its start
    std::int64_t earliest = 0, time = 0;  ///< finger down: those of its `InputEvent`, which may be some frames old
};

/// Turns fingers and the mouse into gestures on the board. Windows do not stand in the way: who listens asks what lies
/// under the point. The mouse wheel is a pinch at the pointer.
class Gestures {
public:
    static Event<void(const Gesture&)>& FingerDown();  ///< once for each finger, before any drag
    static Event<void(const Gesture&)>& FingerUp();    ///< before the end of its drag, in the same frame
    static Event<void(const Gesture&)>& Drag();        ///< of a single finger
    static Event<void(const Gesture&)>& Pinch();
    static Event<void(const Gesture&)>& LongPress();  ///< once, by a single finger that has not moved

    /// This object is selected wherever a finger meets it, whatever lies in front; null: none is.
    static void Prefer(SceneObject* object);

    static constexpr float kDragThreshold = 10;   ///< pixels
    static constexpr float kPinchThreshold = 10;  ///< pixels that the gap must change
    static constexpr float kLongPressSeconds = 1;
    static constexpr float kPixelsPerWheelStep = 60;
};
