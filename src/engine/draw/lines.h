#pragma once

#include <vector>

#include "engine/draw/drawable.h"

/// Draws separate straight lines of the same width, in local space.
class LineSegments : public Drawable {
public:
    void Add(Vec2 from, Vec2 to);
    void Clear();
    void SetWidth(float newWidth);

    void Build(Geometry& out, const Affine& place) override;
    Rect LocalBounds() const override;

private:
    struct Segment {
        Vec2 from, to;
    };
    std::vector<Segment> segments;
    float width = 0.1f;

    BOOST_DESCRIBE_CLASS(LineSegments, (Drawable), (width), (), ())
};
