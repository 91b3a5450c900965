#pragma once

#include <span>
#include <vector>

#include "core/basics/point.h"
#include "engine/motion/tween.h"
#include "engine/scene/object.h"

class MapObject;

/// A group on its way to where it merges. Nobody else can have its members meanwhile. It gives results only if all of
/// them arrive: when one has left the board, the others go back to their cells.
class MergeGathering {
public:
    using Objects = std::span<MapObject* const>;
    using Finish = void (*)(MergeGathering&);

    /// Several may run side by side; their records are used again.
    static Sequence Start(MapObject& merging, Objects group, Objects pushed, Vec3 place, Point cell, Finish finish);
    /// Lets an object take part in the game again, on its own cells.
    static void Release(MapObject& object);

    MapObject* merging = nullptr;
    std::vector<MapObject*> group;
    std::vector<MapObject*> pushed;  ///< at the end: those that are still in the way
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
