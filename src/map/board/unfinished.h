#pragma once

#include "engine/motion/tween.h"

/// What has begun on a board and is done at the end of its motion: a merge, a sale, a way of the view to an area that
/// was paid for, a flight to a miracle, powers. Who leaves the map, signs out or quits finds it done, and once: it ends
/// before the map is saved. A chapter's or a festival's board is saved earlier, as it was before such a motion.
class Unfinished {
public:
    /// This motion's end changes the board.
    static void Add(Tween motion);
    /// The player leaves the board. What the game began by itself does not become his deed by the tap that leads away.
    static void Finish();
};
