/*
 * Hands the window's parameter on to the list; `any_cast` throws if it holds another type than
 * `ActivityTaskUI::Activity`.
 */
#include "features/island/offers/ms_all_activity_ui.h"

#include "engine/scene/register.h"
#include "features/activities/activity_task_ui.h"

template class RegisterClass<MSAllActivityUI>;

void MSAllActivityUI::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    activityTaskUI->Init(true, std::any_cast<ActivityTaskUI::Activity>(param1));
}
