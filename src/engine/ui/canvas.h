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
    Overlay,  ///< what some templates ask for; the same as Window
};
BOOST_DESCRIBE_ENUM(CanvasKind, Window, World, Overlay)

/// The sheet that images and labels stand on. It takes one place in the common drawing order; below it the tree
/// decides, later siblings on top. A canvas inside another one has a layer and an order of its own.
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
    /// Above all canvases of the same layer and order.
    void BringToFront();

    /// The camera that shows it: its own, the outer canvas's, or else the first one that sees its render layer.
    Camera* GetCamera() const;
    void SetCamera(Camera* camera);

    /// In canvas units, 100 to a world unit. A window canvas is at least 1334 x 750 and covers the screen.
    Vec2 Size() const;
    /// Screen pixels for a canvas unit of window canvases.
    static float PixelsPerUnit();
    static Vec2 WindowSize();

    /// On, as are all canvases around it: whoever switches off a window's canvas hides the ones inside, too.
    bool IsShown() const;
    /// Neither below another canvas nor one of the world.
    bool CoversWindow() const;

    /// What it shows looks different as a whole: an element came or went, a group around it faded.
    void PartsChanged();
    /// Tells every canvas that shows something on or below the object that this looks different.
    static void PartsChanged(const SceneObject& object);
    /// The canvases that a camera shows, front-most first.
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
    std::unique_ptr<CanvasGroup> group;  ///< how the renderer sees it

    BOOST_DESCRIBE_CLASS(Canvas, (Component), (kind, sortingLayer, sortingOrder, camera), (), ())
};
