#pragma once

#include "engine/input/events.h"

/// The part of the frame that turns input into gestures.
class Recogniser {
public:
    static void Take(const InputEvent& event);
    /// For what depends on time: long presses and the end of a turn of the wheel.
    static void Wait(float seconds);
};
