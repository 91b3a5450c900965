#pragma once

#include "engine/draw/drawable.h"

class Camera;

/// A drawable that fills a rectangle and may catch touches: images, labels, touch areas.
class Touchable : public Drawable {
public:
    /// True if this element catches touches. Otherwise they reach what is behind it.
    bool CatchesTouch() const { return catchesTouch; }
    void SetCatchesTouch(bool catches) { catchesTouch = catches; }

    Rect LocalBounds() const override;

protected:
    bool catchesTouch = true;

    BOOST_DESCRIBE_CLASS(Touchable, (Drawable), (catchesTouch), (), ())
};

/// Catches touches and draws nothing.
class TouchArea : public Touchable {
public:
    void Build(Geometry&, const Affine&) override {}

    BOOST_DESCRIBE_CLASS(TouchArea, (Touchable), (), (), ())
};

/// A component that can refuse touches on its object, such as a mask with a hole.
class TouchFilter {
public:
    virtual bool AcceptsTouch(Vec2 screenPoint, const Camera* camera) const = 0;

protected:
    ~TouchFilter() = default;
};
