/*
 * Registers TipFly, which adds no fields to those of Component.
 */
#include "ui/tip_fly.h"

#include "engine/scene/register.h"

static const RegisterClass<TipFly> registration;
