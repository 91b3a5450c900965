/*
 * Registers the component that holds a hit number's label.
 */
#include "features/plunder/fighting_tip.h"

#include "engine/scene/register.h"
#include "engine/text/label.h"

static const RegisterClass<FightingTip> registration;
