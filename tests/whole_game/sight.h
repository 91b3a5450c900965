#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/math.h"

class SceneObject;

/// Something in a window, or on a sign of the board, that takes fingers.
struct Control {
    SceneObject* object = nullptr;
    unsigned uses = 0;    ///< of `PointerUse`
    std::string name;     ///< "ShopUI/closeButton"; the rows of a list share theirs
    bool isSign = false;  ///< it moves with the board
};

/// What a guide shows with its hand.
struct GuidePointer {
    Vec2 from;
    std::optional<Vec2> dragsTo;
};

/// What a player sees that he could touch. It knows no window and no button by name.
class Sight {
public:
    /// All that are shown and switched on, covered or not.
    static std::vector<Control> Controls();
    /// Where a finger gets it now.
    static std::optional<Vec2> Reach(const Control& control);

    /// Somewhere on the screen a finger gets through to a map.
    static bool IsBoardInReach();
    /// There, and no guide keeps taps, drags or the view from him.
    static bool IsBoardFree();
    static std::optional<GuidePointer> Guide();
    /// A control or the board can be reached, or a guide shows where to go on.
    static bool CanTouchAnything();

    /// The main screen lies open over the home map, and no guide holds the player.
    static bool IsAtHome();
    /// For a report: the top window, the map, and what lies over the middle of the screen.
    static std::string Describe();
};
