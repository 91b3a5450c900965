#pragma once

#include <span>
#include <vector>

#include "core/basics/point.h"
#include "engine/motion/tween.h"
#include "engine/scene/object.h"

class MapObject;

/// Moves a group of objects to the place where they merge. Until then, no other merge can use them. If an object of the
/// group leaves the board on the way, or the results would find no room, nothing is merged and all objects go back to
/// their cells.
class MergeGathering {
public:
    using Objects = std::span<MapObject* const>;
    using Finish = void (*)(MergeGathering&);

    /// Starts a gathering, and calls `finish` when all objects have arrived. Several gatherings can run at the same
    /// time; finished `MergeGathering` objects are reused.
    static Sequence Start(MapObject& merging, Objects group, Objects pushed, Vec3 place, Point cell, Finish finish);
    /// Makes an object selectable again and moves it back to its own cells.
    static void Release(MapObject& object);

    MapObject* merging = nullptr;
    std::vector<MapObject*> group;
    /// Objects that must make room. Those that were removed or merged during the gathering are missing when `finish` is
    /// called.
    std::vector<MapObject*> pushed;
    Vec3 place;
    Point cell;

private:
    static MergeGathering& Unused();
    void Arrive();
    void End();
    void ReleaseAll();

    std::vector<UseRef> groupUses, pushedUses;
    Finish finish = nullptr;
    Sequence motion;
    bool hasArrived = false;
};
