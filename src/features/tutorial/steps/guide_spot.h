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

/// Where the target of a step is just now, on the canvas of the step's window. When it is out of sight,
/// `TutorialUIDataEditor` moves the view there.
struct GuideSpot {
    Vec2 middle, size;               ///< no size: the step has no place of its own
    Vec2 from, to;                   ///< where the finger goes down, and where it drags to
    SceneObject* element = nullptr;  ///< when the target is part of a window or a sign
    std::optional<Vec3> onBoard;     ///< its middle in the world, when it moves with the map

    bool IsOnScreen(const Rectangle& canvas) const;
    /// A window other than a guide's would take the touch.
    bool IsCovered(const Rectangle& canvas) const;
};

/// Keeps track of the target of one step. A frame only measures what has been found; the search for it, and for what
/// covers it, runs when another window comes on top and a few times a second.
class GuideAim {
public:
    GuideAim() = default;
    /// With `hasFrame`, a step without a place of its own gives way to a window in the middle of the screen.
    GuideAim(GuideTarget target, bool hasFrame);

    /// None while the target is not there.
    std::optional<GuideSpot> Follow(const Rectangle& canvas, float seconds);
    bool IsCovered() const { return isCovered; }
    /// The element whose click finishes the step, if a finger can get at it.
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
    bool isOnTheWay = false;  ///< the element only leads to the target
    bool isCovered = false;
    const UIBase* topWindow = nullptr;  ///< at the last search; only compared
    float secondsToSearch = 0;
};
