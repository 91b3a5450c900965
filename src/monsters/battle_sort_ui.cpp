/*
 * Registers the BattleSortUI component class during the program's static initialisation.
 */
#include "monsters/battle_sort_ui.h"

#include "engine/scene/register.h"

static const RegisterClass<BattleSortUI> registration;
