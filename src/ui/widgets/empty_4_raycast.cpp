/*
 * Registers a touch area whose behaviour is all inherited from `TouchArea`.
 */
#include "ui/widgets/empty_4_raycast.h"

#include "engine/scene/register.h"

template class RegisterClass<Empty4Raycast>;
