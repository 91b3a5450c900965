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

/// The current position of a step's target, on the canvas of the step's window. If the player cannot move the view to a
/// target off screen, `TutorialUIDataEditor` does so.
struct GuideSpot {
    Vec2 middle, size;               ///< a `size` of 0 means that the step has no target
    Vec2 from, to;                   ///< where the finger presses, and where it drags to
    SceneObject* element = nullptr;  ///< set if the target is part of a window or a sign
    std::optional<Vec3> onBoard;     ///< world position of the target's middle; set if the target moves with the map

    bool IsOnScreen(const Rectangle& canvas) const;
    /// True if a window that does not belong to a guide covers the target.
    bool IsCovered(const Rectangle& canvas) const;
};

/// Follows the target of one step. The search for the target, and for windows that cover it, runs a few times per
/// second and when the top window changes. In all other frames, only the position is updated.
class GuideAim {
public:
    GuideAim() = default;
    /// If `hasFrame` is true, a step without a target counts as covered by any window in the middle of the screen.
    GuideAim(GuideTarget target, bool hasFrame);

    /// Returns the target's current position, or nullopt if the target is not there.
    std::optional<GuideSpot> Follow(const Rectangle& canvas, float seconds);
    bool IsCovered() const { return isCovered; }
    /// Returns the element whose click finishes the step, or null if it cannot be touched.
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
    bool isOnTheWay = false;  ///< true if `element` only leads to the target
    bool isCovered = false;
    const UIBase* topWindow = nullptr;  ///< top window at the last search; only compared, never dereferenced
    float secondsToSearch = 0;
};
