/*
 * Announces the closing of the window after the base class has handled it.
 */
#include "features/main/underage_tip_ui_ctrl.h"

#include "engine/scene/register.h"
#include "engine/ui/button.h"

template class RegisterClass<UnderageTipUICtrl>;

void UnderageTipUICtrl::OnHide() {
    UIBase::OnHide();
    Event_Closed();
    Event_Closed.Clear();
}
