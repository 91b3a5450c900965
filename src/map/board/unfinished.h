#pragma once

#include "engine/motion/tween.h"

/// Actions that take effect only when their animation ends: a merge, a sale, the camera's way to an area that was paid
/// for, a flight to a miracle, or purification powers. If the player leaves the map, signs out or quits, they are
/// completed at once, before the map is saved. This is not done in chapters and festivals, whose boards have been saved
/// earlier, without the effects of these actions.
class Unfinished {
public:
    /// Registers an animation whose end changes the board.
    static void Add(Tween motion);
    /// Completes all unfinished actions at once. Call this when the player leaves the board. Actions that the game
    /// itself has started are not counted as the player's, even if this call is the result of a tap.
    static void Finish();
};
