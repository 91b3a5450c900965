/*
 * Registers a component that links a button to a building.
 */
#include "map/panels/building_item.h"

#include "engine/scene/register.h"
#include "engine/ui/button.h"

static const RegisterClass<BuildingItem> registration;
