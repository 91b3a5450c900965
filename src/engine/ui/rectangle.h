#pragma once

#include <array>
#include <optional>

#include "engine/base/math.h"
#include "engine/scene/component.h"

class AutoLayout;
class Camera;
class Canvas;
class SizedContent;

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
    void SetWidth(float width) { SetSize({width, Size().y}); }
    void SetHeight(float height) { SetSize({Size().x, height}); }
    /// Size minus the distance of the anchors.
    Vec2 SizeDelta() const;
    void SetSizeDelta(Vec2 delta);
    /// Distances from the stretched edges.
    Padding Insets() const;
    void SetInsets(Padding insets);

    /// The rectangle in its own space: the pivot is at 0, 0.
    Rect Local() const;
    /// The upright box around it in the space of an object that it stands below.
    Rect BoxIn(const SceneObject& ancestor) const;
    /// Bottom-left, top-left, top-right, bottom-right, in the world.
    std::array<Vec3, 4> WorldCorners() const;
    /// The local point under a screen point, none when the plane stands edge-on. Without a camera the point's x and y
    /// are taken as world x and y.
    std::optional<Vec2> ScreenToLocal(Vec2 screenPoint, const Camera* camera) const;
    bool ContainsScreenPoint(Vec2 screenPoint, const Camera* camera) const;

    /// The parent's layout leaves this rectangle where it is.
    bool IsOutOfLayout() const { return outOfLayout; }
    void SetOutOfLayout(bool out);

    /// The canvas that draws it; null outside of one.
    Canvas* GetCanvas() const;

    /// The wishes of the content on this object may have changed: another text, another font size.
    void ContentChanged();

    // --- told by the scene object
    void LocalPositionWasSet();  ///< by somebody else: the anchored position follows
    void ParentWasSet();         ///< anchored values stay, the real place follows the new parent
    void ChildrenChanged();      ///< one came, went, changed its index or its active flag
    /// Brings size and place up to date. To be called before the local position is read.
    void Settle() const {
        if (fresh || waiting != 0) SettleNow();
    }
    /// Settles everything that the placement of an object hangs on. Costs nothing while no layout waits.
    static void SettleAround(const SceneObject& object) {
        if (waiting != 0) SettleAncestors(object);
    }
    /// Runs all layouts that wait; once a frame, before drawing.
    static void SettleAll();

    ~Rectangle() override;

private:
    friend class AutoLayout;
    friend class Canvas;
    friend struct WindowFitting;

    Rectangle* ParentRectangle() const;
    Rect AnchorArea() const;  ///< between the anchors, in the parent's space
    void SettleNow() const;
    static void SettleAncestors(const SceneObject& object);
    void ValuesChanged();
    void WorkOut();
    void EdgesMoved();
    void ApplySize(Vec2 newSize);
    void ApplyPlace(Vec2 local);
    void TakeArea(Vec2 corner, Vec2 newSize);  ///< from the parent's bottom-left corner; for layouts
    void Wait();
    void RunLayout();
    void MeasureAndArrange();

    static constinit inline int waiting = 0;  ///< how many rectangles wait for their layout

    Vec2 anchorMin{0.5f, 0.5f}, anchorMax{0.5f, 0.5f}, pivot{0.5f, 0.5f};
    Vec2 position, sizeDelta{100, 100};
    bool outOfLayout = false;

    Vec2 size;
    bool fresh = true;     ///< values were written from outside, so size and place must be worked out first
    bool waits = false;    ///< its content must be measured or arranged
    bool running = false;  ///< that happens just now

    BOOST_DESCRIBE_CLASS(Rectangle, (Component), (anchorMin, anchorMax, pivot, position, sizeDelta, outOfLayout), (),
                         ())
};
