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
    Window,  ///< as large as the screen, shown by the window camera
    World,   ///< on the board, with any size; a scale of 0.01 makes 100 canvas units one world unit
};
BOOST_DESCRIBE_ENUM(CanvasKind, Window, World)

/// Shows the images and labels on and below its object; later siblings are in front. The sorting layer and order decide
/// which of several canvases is in front, even if they are nested.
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
    /// Moves the canvas in front of all others with the same layer, order and depth.
    void BringToFront();

    /// Returns the camera that shows the canvas: the one set here or on an outer canvas, otherwise the first camera
    /// that sees its layer and has the same `SceneObject::Origin`; null if there is none.
    Camera* GetCamera() const;
    void SetCamera(Camera* camera);

    /// The size in canvas units. A window canvas covers the screen and is at least 1334 x 750 units large; 100 of its
    /// units are one world unit.
    Vec2 Size() const;
    /// Screen pixels per unit of a window canvas.
    static float PixelsPerUnit();
    static Vec2 WindowSize();

    /// True if this canvas and all canvases around it are on.
    bool IsShown() const;
    /// True if the canvas always fills the window: its kind is not `World`, and no other canvas is around it.
    bool CoversWindow() const;

    /// Call this after adding a drawable component to an existing object. The canvas itself notices added and removed
    /// objects, and `AlphaGroup` reports its changes.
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
    std::unique_ptr<CanvasGroup> group;  ///< lists the elements of this canvas for the renderer

    BOOST_DESCRIBE_CLASS(Canvas, (Component), (kind, sortingLayer, sortingOrder, camera), (), ())
};
