/*
 * Registers the `NoviceWelfareItem` component class through a static object at startup.
 */
#include "features/activities/novice_welfare_item.h"

#include "engine/scene/register.h"
#include "engine/ui/image.h"

static const RegisterClass<NoviceWelfareItem> registration;
