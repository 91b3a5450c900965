#include "features/activities/activity_task_ui.h"

#include "engine/scene/register.h"

static const RegisterClass<ActivityTaskUI> registration;

void ActivityTaskUI::ShowActivity(int) {}  // STUB
