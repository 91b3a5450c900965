// Implements `SceneObject::BoundsOfAll`, which returns the box around an object and its active descendants.

#include "engine/draw/drawable.h"
#include "engine/scene/object.h"
#include "engine/ui/rectangle.h"

namespace {
// Skips a box only if both sides are 0, so that an empty drawable does not stretch the result to
// its position. A line with one side of 0 still counts.
void AddCorners(Geometry& corners, const Rect& box, const Affine& place) {
    if (box.width == 0 && box.height == 0) return;
    // All four corners are needed because `place` may rotate the box.
    for (const Vec2 corner : {box.Min(), Vec2{box.x, box.y + box.height}, box.Max(), Vec2{box.x + box.width, box.y}}) {
        corners.vertices.push_back({place.Apply(corner), {}, 0});
    }
}

// A rectangle takes precedence over a drawable's bounds. Inactive children are skipped with their
// whole subtree, but the starting object itself is not checked.
void AddBoxes(Geometry& corners, const SceneObject& object, const Affine& toSpace) {
    const Affine place = toSpace * object.Placement();
    if (const Rectangle* rectangle = object.GetRectangle()) {
        AddCorners(corners, rectangle->Local(), place);
    } else if (const Drawable* drawable = object.Get<Drawable>()) {
        AddCorners(corners, drawable->LocalBounds(), place);
    }
    for (const SceneObject* child : object.Children()) {
        if (child->IsActive()) AddBoxes(corners, *child, toSpace);
    }
}
}  // namespace

Rect SceneObject::BoundsOfAll() const {
    Geometry corners;
    AddBoxes(corners, *this, Inverse(Placement()));
    return corners.Bounds();
}
