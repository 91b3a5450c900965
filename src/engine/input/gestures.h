#pragma once

#include <cstdint>

#include "engine/base/event.h"
#include "engine/base/math.h"
#include "engine/base/ref.h"

class SceneObject;

enum class GesturePhase : int { Started = 1, Updated = 2, Ended = 3 };

/// An event of the gesture recogniser. Points are in pixels.
struct Gesture {
    int finger = 0;
    GesturePhase phase = GesturePhase::Started;  ///< only for drags and pinches
    Vec2 position{};                             ///< of the finger, or the middle between two fingers
    /// Pixels since the previous event. At the end of a drag: the last movement if the finger was still moving (a
    /// flick), otherwise 0.
    Vec2 movement{};
    float gapChange = 0;  ///< pinch: change in the distance between the fingers, in pixels
    /// object under `position`, or null; for a drag or long press, the object that was pressed
    Ref<SceneObject> selection{};
    /// only for `FingerDown`: the finger came down between these two times, in milliseconds since an arbitrary start
    std::int64_t earliest = 0, time = 0;
};

/// Turns touches and mouse input into gestures on the board. Windows do not block gestures, so handlers have to check
/// whether a window covers the point. The mouse wheel acts as a pinch at the pointer, except over a list, which it
/// scrolls.
class Gestures {
public:
    static Event<void(const Gesture&)>& FingerDown();  ///< once for each finger, before its drag begins
    /// Raised when a finger is lifted. If the finger was dragging, its drag ends just after this, in the same frame.
    static Event<void(const Gesture&)>& FingerUp();
    static Event<void(const Gesture&)>& Drag();  ///< by a single finger
    static Event<void(const Gesture&)>& Pinch();
    static Event<void(const Gesture&)>& LongPress();  ///< once, by a single finger that has not begun to drag

    /// From now on, gestures select this object wherever a finger touches it, even if others are in front. Null: no
    /// object is preferred.
    static void Prefer(SceneObject* object);

    static constexpr float kLongPressSeconds = 1;

    // Distances in pixels, for a window with a height of 750 pixels. `PixelsOf` converts them.
    static constexpr float kDragThreshold = 10;
    /// The same for a finger that has pressed an object. It usually taps, and fingers tremble.
    static constexpr float kDragObjectThreshold = 20;
    /// A pinch begins when the distance between the fingers has changed, or their middle has moved, this far.
    static constexpr float kPinchThreshold = 10;
    static constexpr float kWheelStep = 60;  ///< a step of the mouse wheel acts like fingers that spread this far

    /// Converts a distance in a window with a height of 750 pixels to pixels of the actual window. Fingers need the
    /// same room on each screen, so the distance grows with the window's height. It is never less than `distance`.
    static float PixelsOf(float distance);
};
