#include "features/activities/all_activity_ui_ctrl.h"

#include "engine/scene/register.h"

static const RegisterClass<AllActivityUICtrl> registration;

void AllActivityUICtrl::RefreshUI(ContentType, bool) {}  // STUB
ActivityTaskUI* AllActivityUICtrl::ActivityTaskContent() const {
    return nullptr;  // STUB
}
