#pragma once

#include "engine/motion/tween.h"

/// Actions that take effect when their animation ends, such as a merge or a sale. If the player leaves a map or quits,
/// they are completed at once, before the map is saved. This is not done in chapters and festivals, whose boards are
/// saved earlier.
class Unfinished {
public:
    /// Registers an animation whose end changes the board.
    static void Add(Tween motion);
    /// Completes all unfinished actions at once. Call this when the player leaves the board.
    static void Finish();
};
