#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/math.h"

class SceneObject;

/// Something that reacts to touches, in a window or on the board.
struct Control {
    SceneObject* object = nullptr;
    unsigned uses = 0;    ///< flags of `PointerUse`
    std::string name;     ///< such as "ShopUI/closeButton"; all rows of a list have the same name
    bool isSign = false;  ///< true if the control stands on the map and moves with it
};

/// The tap or drag that a guide shows with a picture of a hand. A tap has no `dragsTo`.
struct GuidePointer {
    Vec2 from;
    std::optional<Vec2> dragsTo;
};

/// Finds what a player sees and could touch, without knowing any window or button by name.
class Sight {
public:
    /// Returns all active and enabled controls, even if they are covered or outside the screen.
    static std::vector<Control> Controls();
    /// Returns the point at which a finger reaches the control now, if there is one.
    static std::optional<Vec2> Reach(const Control& control);

    /// True if a touch near the middle of the screen reaches the map.
    static bool IsBoardInReach();
    /// True if the board is in reach, and no guide blocks taps, drags or the camera.
    static bool IsBoardFree();
    static std::optional<GuidePointer> Guide();
    /// True if a control or the board can be reached, or a guide shows what to do next.
    static bool CanTouchAnything();

    /// True if the client is connected, the main screen is open over the home map, and no guide prevents the player
    /// from moving the map.
    static bool IsAtHome();
    /// Describes the screen for a failure: the top window, the map, and what covers the middle of the screen.
    static std::string Describe();
};
