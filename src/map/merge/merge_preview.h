#pragma once

#include <span>

#include "engine/base/math.h"

class MapObject;

/// The group that waits for the object in the player's hand, and how it shows that it would merge. There is one at a
/// time. A group may fill the board and changes with every cell, so its members on cells share one clock in place of
/// having tweens of their own.
class MergePreview {
public:
    /// The others stop what they are doing and wait for the holder.
    static void Hold(MapObject& holder, std::span<MapObject* const> others);
    static MapObject* Holder();

    static void LeanTowards(Vec3 target);
    static void SlideAside(std::span<MapObject* const> objects);

    /// Everybody goes back, but the group goes on waiting, for the next cell may have the same one. `Hold` or `Release`
    /// follows at once.
    static void LeaveCell();
    /// Everybody goes back and is free again.
    static void Release();
    /// The merge takes them as they are.
    static void HandOver();
};
