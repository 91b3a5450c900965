#include "features/main/underage_tip_ui_ctrl.h"

#include "engine/scene/register.h"
#include "engine/ui/button.h"

static const RegisterClass<UnderageTipUICtrl> registration;

void UnderageTipUICtrl::OnHide() {
    UIBase::OnHide();
    Event_Closed();
    Event_Closed.Clear();
}
