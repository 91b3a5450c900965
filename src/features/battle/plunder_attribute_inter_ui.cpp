/*
 * Registers the window's class with the scene engine by instantiating `RegisterClass`.
 */
#include "features/battle/plunder_attribute_inter_ui.h"

#include "engine/scene/register.h"

template class RegisterClass<PlunderAttributeInterUI>;
