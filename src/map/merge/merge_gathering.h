#pragma once

#include <span>
#include <vector>

#include "core/basics/point.h"
#include "engine/motion/tween.h"
#include "engine/scene/object.h"

class MapObject;

/// Moves a group of objects to the place where they merge. If one of them leaves the board on the way, or the results
/// would find no room, all go back to their cells without merging.
class MergeGathering {
public:
    using Objects = std::span<MapObject* const>;
    using Finish = void (*)(MergeGathering&);

    /// Moves the group to `place`, then calls `finish`. If the merge is no longer possible by then, releases the
    /// objects instead.
    static Sequence Start(MapObject& merging, Objects group, Objects pushed, Vec3 place, Point cell, Finish finish);
    /// Makes an object selectable again and moves it back to its cells. Floating objects stay where they are.
    static void Release(MapObject& object);

    MapObject* merging = nullptr;
    std::vector<MapObject*> group;
    /// Objects in the drop area that must make room. Filled just before `finish` is called.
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
