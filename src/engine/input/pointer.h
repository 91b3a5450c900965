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
/// Returns all fingers on the screen, in the order in which they came down. A finger that was lifted in this frame is
/// still listed.
std::span<const Touch> Touches();
int TouchCount();  ///< does not count lifted fingers

/// The first finger or the mouse, for code that checks it every frame. A press and its release are never in the same
/// frame.
class PrimaryPointer {
public:
    static Vec2 Position();  ///< after a release, the last known position
    static bool IsHeld();
    static bool WasPressed();
    static bool WasReleased();
};
