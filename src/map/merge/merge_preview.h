#pragma once

#include <span>

#include "engine/base/math.h"

class MapObject;

/// Shows which objects would merge with the one that the player drags (the holder). A single tween moves all members on
/// cells, because groups can be large.
class MergePreview {
public:
    /// Starts a preview: `others` stop what they are doing and wait until `Release` or `HandOver` is called.
    static void Hold(MapObject& holder, std::span<MapObject* const> others);
    static MapObject* Holder();

    static void LeanTowards(Vec3 target);
    static void SlideAside(std::span<MapObject* const> objects);

    /// Moves all objects back, but keeps the group waiting. Call `Hold` or `Release` right after this.
    static void LeaveCell();
    /// Moves all objects back and ends the preview.
    static void Release();
    /// Call this when the merge starts. Ends the preview, but does not let the group go back to work.
    static void HandOver();
};
