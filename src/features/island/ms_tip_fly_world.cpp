/*
 * Registers `MSTipFlyWorld` with the scene system while static objects are initialized.
 */
#include "features/island/ms_tip_fly_world.h"

#include "engine/scene/register.h"

static const RegisterClass<MSTipFlyWorld> registration;
