#pragma once

#include <optional>

#include "engine/base/math.h"

class Rectangle;
class SceneObject;
struct GuideTarget;

/// Where the target of a step is just now, on the canvas of the step's window.
struct GuideSpot {
    Vec2 middle, size;               ///< no size: the step has no place of its own
    Vec2 from, to;                   ///< where the finger goes down, and where it drags to
    SceneObject* element = nullptr;  ///< when the target is part of a window or a sign
    std::optional<Vec3> onBoard;     ///< its middle in the world, when it moves with the map

    /// None while the target is not there.
    static std::optional<GuideSpot> Find(const GuideTarget& target, const Rectangle& canvas);
    bool IsOnScreen(const Rectangle& canvas) const;
    /// A window other than a guide's would take the touch.
    bool IsCovered(const Rectangle& canvas) const;
};
