/*
 * Stores a sorting layer and order, and sets them on the list's canvas each time the base class
 * has shown the list.
 */
#include "ui/widgets/drop_down_extend.h"

#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/canvas.h"

template class RegisterClass<DropDownExtend>;

// Takes effect when the list is next shown.
void DropDownExtend::SetSortOrderLayer(std::string_view layer, int order) {
    sortLayer = layer;
    orderLayer = order;
}

SceneObject& DropDownExtend::ShowList() {
    SceneObject& shown = DropDown::ShowList();
    Canvas& canvas = *shown.Get<Canvas>();
    canvas.SetSortingLayer(sortLayer);
    canvas.SetSortingOrder(orderLayer);
    return shown;
}
