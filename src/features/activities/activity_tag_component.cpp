/*
 * Registers the component class through a static object when the program loads.
 */
#include "features/activities/activity_tag_component.h"

#include "engine/scene/register.h"

static const RegisterClass<ActivityTagComponent> registration;
