#pragma once

#include <boost/describe/enum.hpp>
#include <memory>
#include <string_view>
#include <vector>

#include "engine/base/math.h"
#include "engine/scene/component.h"

class Camera;
class CanvasGroup;
class Rectangle;

enum class CanvasKind : int {
    Window,   ///< as large as the screen, shown by the window camera
    World,    ///< any size, among the board's objects; its object is scaled by 0.01
    Overlay,  ///< the same as `Window`; some templates use this name
};
BOOST_DESCRIBE_ENUM(CanvasKind, Window, World, Overlay)

/// Shows the images and labels below its object. In the common drawing order, a canvas counts as one element; inside
/// it, the order of the tree decides, later siblings on top. A canvas inside another one has a sorting layer and order
/// of its own.
class Canvas : public Component {
public:
    static constexpr bool kOptionalRefs = true;

    Canvas();
    ~Canvas() override;

    CanvasKind Kind() const { return kind; }
    void SetKind(CanvasKind kind);
    int SortingLayer() const { return sortingLayer; }
    int SortingOrder() const { return sortingOrder; }
    void SetSorting(int layer, int order);
    void SetSortingLayer(std::string_view name);
    void SetSortingOrder(int order) { SetSorting(sortingLayer, order); }
    /// Moves the canvas in front of all others with the same layer and order.
    void BringToFront();

    /// Returns the camera that shows the canvas: its own, the outer canvas's, or else the first one at the same origin
    /// that sees its render layer.
    Camera* GetCamera() const;
    void SetCamera(Camera* camera);

    /// The size in canvas units, 100 to a world unit. A window canvas is at least 1334 x 750 and covers the screen.
    Vec2 Size() const;
    /// Screen pixels per unit of a window canvas.
    static float PixelsPerUnit();
    static Vec2 WindowSize();

    /// True if this canvas and all canvases around it are on. So switching off a window's canvas also hides the
    /// canvases inside it.
    bool IsShown() const;
    /// True unless the canvas is inside another one or is of the kind `World`.
    bool CoversWindow() const;

    /// Call this when elements were added or removed, or a group around them has faded.
    void PartsChanged();
    /// Calls `PartsChanged` for every canvas that shows something on or below the object.
    static void PartsChanged(const SceneObject& object);
    /// All canvases that are shown by any camera, front-most first.
    static const std::vector<Canvas*>& FrontToBack();

    void Created() override;
    void TurnedOn() override;
    void TurnedOff() override;
    void TreeChanged() override { PartsChanged(); }

    static constexpr Vec2 kReference{1334, 750};
    static constexpr float kUnitsPerWorldUnit = 100;

private:
    friend class Rectangle;
    friend struct WindowFitting;
    void Place(Rectangle& rectangle) const;

    CanvasKind kind = CanvasKind::Window;
    int sortingLayer = 0, sortingOrder = 0;
    Ref<Camera> camera;
    std::unique_ptr<CanvasGroup> group;  ///< the canvas as the renderer sees it

    BOOST_DESCRIBE_CLASS(Canvas, (Component), (kind, sortingLayer, sortingOrder, camera), (), ())
};
