#pragma once

#include <boost/describe/enum.hpp>
#include <string_view>

#include "engine/base/math.h"
#include "engine/scene/component.h"

class Camera;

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

    /// Elements came, went or changed places.
    void TreeChanged();

    void Created() override;
    void TurnedOn() override;
    void TurnedOff() override;

    static constexpr Vec2 kReference{1334, 750};
    static constexpr float kUnitsPerWorldUnit = 100;

private:
    CanvasKind kind = CanvasKind::Window;
    int sortingLayer = 0, sortingOrder = 0;
    Ref<Camera> camera;

    BOOST_DESCRIBE_CLASS(Canvas, (Component), (kind, sortingLayer, sortingOrder, camera), (), ())
};
