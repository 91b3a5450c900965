/*
 * Reports the closing of the window once to each handler that is waiting.
 */
#include "lifecycle/login_screen/age_grade_ui.h"

#include "engine/scene/register.h"
#include "engine/ui/button.h"

template class RegisterClass<AgeGradeUI>;

void AgeGradeUI::OnHide() {
    UIBase::OnHide();
    Event_Closed();
    Event_Closed.Clear();
}
