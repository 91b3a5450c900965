#pragma once

#include <span>

#include "engine/base/math.h"

enum class TouchPhase : int { Began, Moved, Held, Ended };

/// A finger on the screen; on a desktop the left mouse button is finger 0. Points are in pixels.
struct Touch {
    int finger = 0;
    Vec2 position;
    Vec2 movement;  ///< since the last frame
    TouchPhase phase = TouchPhase::Began;
};
/// All fingers of this frame, in the order in which they came down. One that was lifted is listed for one more frame.
std::span<const Touch> Touches();
int TouchCount();  ///< without lifted ones

/// The first finger or the mouse, for code that asks every frame. A release never comes in the frame of its press.
class PrimaryPointer {
public:
    static Vec2 Position();  ///< stays after the release
    static bool IsHeld();
    static bool WasPressed();
    static bool WasReleased();
};
