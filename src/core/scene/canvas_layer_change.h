#pragma once

#include <string_view>

#include "core/time/timer.h"
#include "engine/scene/component.h"

class Canvas;

/// Lifts a currency bar above everything while an icon flies into it. Its button rests meanwhile.
class CanvasLayerChange : public Component {
public:
    Ref<Canvas> canvas;
    int endSortingOrder = 0;  ///< where it stands afterwards

    /// The bar always goes to the same place, whatever layer and order the caller names.
    void ChangeLayer(std::string_view layerName, int order);

private:
    void MoveBack();
    void SetButtonInteractable(bool interactable);
    DelayAction ending;

    BOOST_DESCRIBE_CLASS(CanvasLayerChange, (Component), (canvas, endSortingOrder), (), ())
};
