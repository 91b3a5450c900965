#pragma once

#include "engine/input/events.h"

/// Turns the input of each frame into gestures.
class Recogniser {
public:
    static void Take(const InputEvent& event);
    /// Call once a frame, to detect long presses and the end of a pinch by the mouse wheel.
    static void Wait(float seconds);
};
