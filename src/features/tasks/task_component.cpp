#include "features/tasks/task_component.h"

#include "engine/scene/register.h"
#include "engine/ui/button.h"

static const RegisterClass<TaskComponent> registration;

void TaskComponent::Created() {
    taskButton->clicked.Add({this, [this] { Event_OnTaskButtonClick(); }});
}
