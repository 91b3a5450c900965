/*
 * Registers the component for flights over windows during static initialization.
 */
#include "features/island/fly_icons/ms_tip_fly_ui.h"

#include "engine/scene/register.h"

static const RegisterClass<MSTipFlyUI> registration;
