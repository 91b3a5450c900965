/*
 * Registers `MSActivityPanel` as a component through a static object.
 */
#include "features/island/ms_activity_panel.h"

#include "engine/scene/register.h"

static const RegisterClass<MSActivityPanel> registration;
