/*
 * Lifts a canvas to a high sorting order and locks its button, then lets a timer undo both after
 * 2.5 seconds.
 */
#include "ui/currency_bars/canvas_layer_change.h"

#include "core/scene/layer_names.h"
#include "engine/draw/layers.h"
#include "engine/scene/register.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"

template class RegisterClass<CanvasLayerChange>;

void CanvasLayerChange::ChangeLayer(std::string_view, int) {
    constexpr int kAboveWindows = 5801;
    constexpr float kSeconds = 2.5f;
    canvas->SetSorting(SortingLayers().Number(SceneObjectLayerDef::UI), kAboveWindows);
    // Drops the timer of an earlier call, so that a second icon restarts the wait. Otherwise the
    // older timer would lower the bar while the newer icon is still flying.
    Timer::Remove(ending);
    SetButtonInteractable(false);
    ending = Timer::AddDelayFunc(kSeconds, {this, &CanvasLayerChange::MoveBack});
}

void CanvasLayerChange::MoveBack() {
    SetButtonInteractable(true);
    if (canvas) canvas->SetSortingOrder(endSortingOrder);
}

void CanvasLayerChange::SetButtonInteractable(bool interactable) {
    Button* button = canvas ? canvas->Object().GetBelow<Button>(true) : nullptr;
    if (button) button->SetInteractable(interactable);
}
