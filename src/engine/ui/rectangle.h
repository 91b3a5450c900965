#pragma once

#include <array>
#include <optional>

#include "engine/base/math.h"
#include "engine/scene/component.h"

class AutoLayout;
class Camera;
class Canvas;
class SizedContent;

/// Places an object inside its parent's rectangle. Anchors are fractions of the parent's size, the pivot is a fraction
/// of the rectangle's own size, and position and size are relative to the anchors. All objects in a canvas have a
/// `Rectangle`, except copies of layouts without one, such as effects.
class Rectangle : public Component {
public:
    Vec2 AnchorMin() const { return anchorMin; }
    Vec2 AnchorMax() const { return anchorMax; }
    void SetAnchors(Vec2 min, Vec2 max);  ///< the rectangle moves and stretches with its anchors
    void SetAnchorsInPlace(Vec2 min, Vec2 max);
    Vec2 Pivot() const { return pivot; }
    void SetPivot(Vec2 pivot);
    void SetPivotInPlace(Vec2 pivot);

    /// Position of the pivot relative to the anchors. If the anchors differ, the position is measured from a point
    /// between them: from the middle if the pivot is 0.5.
    Vec2 AnchoredPosition() const;
    void SetAnchoredPosition(Vec2 position);
    void SetAnchoredX(float x) { SetAnchoredPosition({x, AnchoredPosition().y}); }
    void SetAnchoredY(float y) { SetAnchoredPosition({AnchoredPosition().x, y}); }

    /// The actual size. Runs a waiting layout first, so the size is up to date even in a hidden window.
    Vec2 Size() const;
    float Width() const { return Size().x; }
    float Height() const { return Size().y; }
    void SetSize(Vec2 size);
    void SetWidth(float width) { SetSize({width, Size().y}); }
    void SetHeight(float height) { SetSize({Size().x, height}); }
    /// The size minus the distance between the anchors.
    Vec2 SizeDelta() const;
    void SetSizeDelta(Vec2 delta);
    /// How far each edge lies inside the area between the anchors; negative if outside.
    Padding Insets() const;
    void SetInsets(Padding insets);

    /// The rectangle in local coordinates, with the pivot at (0, 0).
    Rect Local() const;
    /// Returns the bounding box in the coordinates of `ancestor`.
    Rect BoxIn(const SceneObject& ancestor) const;
    /// The corners in world space: bottom-left, top-left, top-right, bottom-right.
    std::array<Vec3, 4> WorldCorners() const;
    /// Returns the local point under a screen point, or nullopt if the camera sees the rectangle edge-on. Without a
    /// camera, the point's x and y are taken as world x and y.
    std::optional<Vec2> ScreenToLocal(Vec2 screenPoint, const Camera* camera) const;
    bool ContainsScreenPoint(Vec2 screenPoint, const Camera* camera) const;

    /// True if the parent's layout ignores this rectangle.
    bool IsOutOfLayout() const { return outOfLayout; }
    void SetOutOfLayout(bool out);

    /// The canvas that shows this rectangle, or null.
    Canvas* GetCanvas() const;

    /// Call this when the preferred size of the content may have changed, for example with a new text or font size.
    void ContentChanged();

    // --- called by the scene object
    void LocalPositionWasSet();  ///< updates the anchored position after other code has moved the object
    void ParentWasSet();         ///< places the rectangle in its new parent by its anchors
    void ChildrenChanged();      ///< call after a child was added, removed, reordered, resized, or switched on or off
    /// Brings size and position up to date. Call this before reading the local position.
    void Settle() const {
        if (fresh || waiting != 0) SettleNow();
    }
    /// Settles the rectangles of an object and its parents, because the object's placement depends on them.
    static void SettleAround(const SceneObject& object) {
        if (waiting != 0) SettleAncestors(object);
    }
    /// Runs all waiting layouts. Called once a frame, before drawing.
    static void SettleAll();

    ~Rectangle() override;

private:
    friend class AutoLayout;
    friend class Canvas;
    friend struct WindowFitting;

    Rectangle* ParentRectangle() const;
    Rect AnchorArea() const;  ///< the area between the anchors, in the parent's space
    void SettleNow() const;
    static void SettleAncestors(const SceneObject& object);
    void ValuesChanged();
    void WorkOut();
    void EdgesMoved();
    void ApplySize(Vec2 newSize);
    void ApplyPlace(Vec2 local);
    /// Sets position and size; called by the parent's layout. `corner` is relative to the parent's bottom-left corner.
    void TakeArea(Vec2 corner, Vec2 newSize);
    void Wait();
    void RunLayout();
    void MeasureAndArrange();

    static constinit inline int waiting = 0;  ///< how many rectangles wait for their layout

    Vec2 anchorMin{0.5f, 0.5f}, anchorMax{0.5f, 0.5f}, pivot{0.5f, 0.5f};
    Vec2 position, sizeDelta{100, 100};
    bool outOfLayout = false;

    Vec2 size;
    bool fresh = true;     ///< true until size and position are first calculated
    bool waits = false;    ///< true if the content must still be measured or arranged
    bool running = false;  ///< true while the content is measured and arranged

    BOOST_DESCRIBE_CLASS(Rectangle, (Component), (anchorMin, anchorMax, pivot, position, sizeDelta, outOfLayout), (),
                         ())
};
