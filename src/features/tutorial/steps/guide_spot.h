#pragma once

#include <optional>
#include <vector>

#include "core/basics/point.h"
#include "engine/base/math.h"
#include "engine/scene/component.h"
#include "features/tutorial/steps/tutorial_ui_data.h"

class Rectangle;
class UIBase;
enum class GameState : int;

/// The current position of a step's target, on the canvas of the step's window.
struct GuideSpot {
    Vec2 middle, size;               ///< a `size` of 0 means that the step has no target
    Vec2 from, to;                   ///< where the finger presses, and where it drags to
    SceneObject* element = nullptr;  ///< set if the target is a UI element, in a window or on the board
    std::optional<Vec3> onBoard;     ///< world position of the target's middle; set if the target moves with the map

    bool IsOnScreen(const Rectangle& canvas) const;
    /// True if a window that does not belong to a guide covers the target.
    bool IsCovered(const Rectangle& canvas) const;
};

/// Follows the target of one step. To save time, searches for the target only a few times per second, and when the top
/// window changes.
class GuideAim {
public:
    GuideAim() = default;
    /// `hasFrame` is true if the step shows a frame. A step with neither a frame nor a target never counts as covered.
    GuideAim(GuideTarget target, bool hasFrame);

    /// Returns the target's current position, or nullopt while the target does not exist or is hidden.
    std::optional<GuideSpot> Follow(const Rectangle& canvas, float seconds);
    bool IsCovered() const { return isCovered; }
    /// Returns the element whose click finishes the step. Returns null if the step does not end with a click on an
    /// element, or if the element cannot be touched now.
    SceneObject* EndingElement() const;
    const GuideTarget& Target() const { return target; }

private:
    void Search(const Rectangle& canvas);
    std::optional<GuideSpot> Measure(const Rectangle& canvas) const;

    GuideTarget target;
    std::optional<GameState> map;
    std::vector<Point> cells;
    bool hasFrame = false;

    Ref<SceneObject> element;
    bool isOnTheWay = false;  ///< true if `element` is not the target, but leads to it (`target.via`)
    bool isCovered = false;
    const UIBase* topWindow = nullptr;  ///< top window at the last search; only compared, never dereferenced
    float secondsToSearch = 0;
};
