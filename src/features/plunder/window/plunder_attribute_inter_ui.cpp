/*
 * Registers the window's class, which adds no behaviour to `UIBase`.
 */
#include "features/plunder/window/plunder_attribute_inter_ui.h"

#include "engine/scene/register.h"

static const RegisterClass<PlunderAttributeInterUI> registration;
