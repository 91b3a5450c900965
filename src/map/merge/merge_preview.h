#pragma once

#include <span>

#include "engine/base/math.h"

class MapObject;

/// Shows which objects would merge with the one in the player's hand (the holder). There is one such group at a time.
/// The group may fill the board, and changes with each cell that the player drags over, so its members on cells share
/// one clock instead of having their own tweens.
class MergePreview {
public:
    /// Makes the others stop what they are doing and wait until `Release` or `HandOver`.
    static void Hold(MapObject& holder, std::span<MapObject* const> others);
    static MapObject* Holder();

    static void LeanTowards(Vec3 target);
    static void SlideAside(std::span<MapObject* const> objects);

    /// Moves all objects back but keeps the group waiting, because the next cell may have the same group. Call `Hold`
    /// or `Release` right after this.
    static void LeaveCell();
    /// Moves all objects back and ends the preview, so that they no longer wait for the holder.
    static void Release();
    /// Ends the preview because the merge takes over the group.
    static void HandOver();
};
