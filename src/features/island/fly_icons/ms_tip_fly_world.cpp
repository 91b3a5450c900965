/*
 * Registers the component for flights over the map during static initialization.
 */
#include "features/island/fly_icons/ms_tip_fly_world.h"

#include "engine/scene/register.h"

static const RegisterClass<MSTipFlyWorld> registration;
