/*
 * Registers the group item's class through a static object.
 */
#include "features/handbook/handbook_group_item.h"

#include "engine/scene/register.h"
#include "engine/ui/alpha_group.h"

static const RegisterClass<Handbook_GroupItem> registration;
