#pragma once

#include "engine/draw/drawable.h"

/// Shows triangles that other code provides. Their positions are in local space.
class Mesh : public Drawable {
public:
    const Geometry& Triangles() const { return triangles; }
    /// Returns the triangles for the caller to change. Call it again before each later change, or the screen keeps
    /// showing the old triangles. Take texture coordinates and page numbers from a `Picture`.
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
