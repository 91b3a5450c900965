/*
 * Registers the component and lets `ShowUI` return the object it is called on.
 */
#include "ui/get_object_ui_ctrl.h"

#include "engine/scene/register.h"

static const RegisterClass<GetObjectUICtrl> registration;

GetObjectUICtrl* GetObjectUICtrl::ShowUI(std::vector<ShowObjectData>, std::function<void()>, bool, GetObjectUIType) {
    return this;
}
