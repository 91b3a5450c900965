#pragma once

#include <string_view>

#include "core/time/timer.h"
#include "engine/scene/component.h"

class Canvas;

/// Draws a currency bar above everything else while an icon flies to it. The bar's button is disabled meanwhile.
class CanvasLayerChange : public Component {
public:
    Ref<Canvas> canvas;
    int endSortingOrder = 0;  ///< sorting order of the canvas after the icon has arrived

    /// Raises the bar above all windows for a few seconds. Ignores both parameters.
    void ChangeLayer(std::string_view layerName, int order);

private:
    void MoveBack();
    void SetButtonInteractable(bool interactable);
    DelayAction ending;

    BOOST_DESCRIBE_CLASS(CanvasLayerChange, (Component), (canvas, endSortingOrder), (), ())
};
