#pragma once

#include <array>

#include "engine/base/math.h"
#include "engine/scene/component.h"

class Canvas;

/// The place of an object inside its parent's rectangle: anchors as fractions of the parent, a pivot as a fraction of
/// itself, and a position and size relative to the anchors. Whatever stands in a canvas has one.
class Rectangle : public Component {
public:
    Vec2 AnchorMin() const { return anchorMin; }
    Vec2 AnchorMax() const { return anchorMax; }
    void SetAnchors(Vec2 min, Vec2 max);  ///< keeps position and size values, so the rectangle moves with its anchors
    void SetAnchorsInPlace(Vec2 min, Vec2 max);
    Vec2 Pivot() const { return pivot; }
    void SetPivot(Vec2 pivot);
    void SetPivotInPlace(Vec2 pivot);

    /// Pivot relative to the anchors' middle (weighted by the pivot).
    Vec2 AnchoredPosition() const;
    void SetAnchoredPosition(Vec2 position);
    void SetAnchoredX(float x) { SetAnchoredPosition({x, AnchoredPosition().y}); }
    void SetAnchoredY(float y) { SetAnchoredPosition({AnchoredPosition().x, y}); }

    /// Real size, up to date even when a layout decides it or the window is hidden.
    Vec2 Size() const;
    float Width() const { return Size().x; }
    float Height() const { return Size().y; }
    void SetSize(Vec2 size);
    void SetWidth(float width);
    void SetHeight(float height);
    /// Size minus the distance of the anchors.
    Vec2 SizeDelta() const;
    void SetSizeDelta(Vec2 delta);
    /// Distances from the stretched edges.
    Padding Insets() const;
    void SetInsets(Padding insets);

    /// The rectangle in its own space: the pivot is at 0, 0.
    Rect Local() const;
    /// Bottom-left, top-left, top-right, bottom-right, in the world.
    std::array<Vec3, 4> WorldCorners() const;

    /// The canvas that draws it; null outside of one.
    Canvas* GetCanvas() const;

private:
    friend class SceneObject;
    friend class Layouter;
    void LocalPositionWasSet();  ///< SceneObject tells: the anchored position follows

    Vec2 anchorMin{0.5f, 0.5f}, anchorMax{0.5f, 0.5f}, pivot{0.5f, 0.5f};
    Vec2 position, sizeDelta{100, 100};

    BOOST_DESCRIBE_CLASS(Rectangle, (Component), (anchorMin, anchorMax, pivot, position, sizeDelta), (), ())
};
