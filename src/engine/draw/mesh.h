#pragma once

#include "engine/draw/drawable.h"

/// Triangles made by code, in local space.
class Mesh : public Drawable {
public:
    const Geometry& Triangles() const { return triangles; }
    /// Returns the triangles, which may be edited at any time. Take their texture coordinates and page numbers from the
    /// pictures that they show.
    Geometry& Edit() {
        MarkChanged();
        return triangles;
    }

    void Build(Geometry& out, const Affine& place) override;
    Rect LocalBounds() const override;

private:
    Geometry triangles;

    BOOST_DESCRIBE_CLASS(Mesh, (Drawable), (), (), ())
};
