/*
 * Registers the window's class during static initialization and stores the success callback.
 */
#include "account/real_name_ui_ctrl.h"

#include "engine/scene/register.h"

static const RegisterClass<RealNameUICtrl> registration;

void RealNameUICtrl::SetCerifySuccessCallback(std::function<void()> callback) {
    confirmCallBack = std::move(callback);
}
