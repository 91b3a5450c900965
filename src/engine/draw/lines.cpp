/*
 * Keeps a list of segments and turns them into tinted rectangles of the white pixel when the
 * drawable is built.
 */
#include "engine/draw/lines.h"

#include "engine/draw/picture.h"
#include "engine/scene/register.h"

template class RegisterClass<LineSegments>;

void LineSegments::Add(Vec2 from, Vec2 to) {
    segments.push_back({from, to});
    MarkChanged();
}

void LineSegments::Clear() {
    if (segments.empty()) return;
    segments.clear();
    MarkChanged();
}

void LineSegments::SetWidth(float newWidth) {
    if (width == newWidth) return;
    width = newWidth;
    MarkChanged();
}

void LineSegments::Build(Geometry& out, const Affine& place) {
    for (const Segment& s : segments) {
        const Vec2 along = s.to - s.from;
        const float length = Length(along);
        // A segment without length has no direction, and the division below would give NaN.
        if (length == 0) continue;
        // At right angles to the line and `width` long. From (0, 0) to (3, 4) with width 0.1, it
        // is (-0.08, 0.06).
        const Vec2 across{-along.y / length * width, along.x / length * width};
        Affine line = place;  // maps a unit square onto the segment
        line.t = place.Apply(Vec3(s.from - across / 2));
        const Vec2 x = place.ApplyDirection(along), y = place.ApplyDirection(across);
        line.a = x.x, line.b = x.y, line.c = y.x, line.d = y.y;
        out.AddRectangle({0, 0, 1, 1}, line, Picture::White(), GetColor());
    }
}

Rect LineSegments::LocalBounds() const {
    Geometry shape;
    for (const Segment& s : segments) {
        // Half the width on each side of both ends is enough whatever the direction.
        const Vec2 half{width / 2, width / 2};
        for (const Vec2 end : {s.from, s.to})
            shape.vertices.insert(shape.vertices.end(), {{end - half, {}, 0}, {end + half, {}, 0}});
    }
    return shape.Bounds();
}
