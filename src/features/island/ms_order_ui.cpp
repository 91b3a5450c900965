/*
 * Registers the `MSOrderUI` window with the scene engine during static initialization.
 */
#include "features/island/ms_order_ui.h"

#include "engine/scene/register.h"

static const RegisterClass<MSOrderUI> registration;
