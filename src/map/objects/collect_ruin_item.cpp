/*
 * Registers the component with the engine, so that scenes can contain it.
 */
#include "map/objects/collect_ruin_item.h"

#include "engine/scene/register.h"

static const RegisterClass<CollectRuinItem> registration;
